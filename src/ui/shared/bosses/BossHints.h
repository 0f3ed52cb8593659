#pragma once

// Written in ui/events/BossHints.cpp.

#include "ui/widgets/lists/MoreSlots.h"

namespace game {

enum class ArriveBeforeAfterType : int32_t;
struct ArriveSetting;
class EventBuff;
class HeroObj;

// Whom to take along: a row of up to `places` icons, and a button that lists all. Both classes are pieces of the kit.

/// The recommended heroes of a boss; those that the player lacks are grey.
///
///     <RecommendHeroSet name="_recommendHeros" places="6"/>
class RecommendHeroSet final : public Component {
    COMPONENT(RecommendHeroSet)

public:
    void SetData(const Array<uint32_t>& heros, ArriveBeforeAfterType half);

protected:
    void OnCreated() override;

private:
    uint32_t _iconCount = 5;
    Handle<HeroObj> _heroTemplate;
    Handle<Button> _infoBtn;
    MoreSlots<HeroObj> _heroes;
    Array<uint32_t> _ids;
    ArriveBeforeAfterType _half {};
};

/// The bonuses that heroes bring in one half of an event. Hides without an event, or when no bonus is left.
///
///     <EventBuffSet name="_eventBuffs"/>           _eventBuffs->SetData(_arriveXml, bossXml->BeforeAfterType);
class EventBuffSet final : public Component {
    COMPONENT(EventBuffSet)

public:
    /// With `isGiven`, bonuses on items show only if at least one of their items is given.
    void SetData(Row<ArriveSetting> arriveXml, ArriveBeforeAfterType half, const Func<bool(uint32_t itemId)>& isGiven = {});

protected:
    void OnCreated() override;

private:
    uint32_t _iconCount = 5;
    Handle<EventBuff> _buffTemplate;
    Handle<Button> _infoBtn;
    MoreSlots<EventBuff> _buffs;
    Row<ArriveSetting> _arriveXml;
    ArriveBeforeAfterType _half {};
};

}  // namespace game
