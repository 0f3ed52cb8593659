#pragma once

// Written in ui/events/BossHints.cpp.

#include "ui/widgets/lists/MoreSlots.h"

namespace game {

enum class ArriveBeforeAfterType : int32_t;
struct ArriveSetting;
class EventBuff;
class HeroObj;

// Whom to take along, in a row of some `places` with a button for the rest. Both are pieces of the kit.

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
    MoreSlots<HeroObj> _heros;
    Array<uint32_t> _ids;
    ArriveBeforeAfterType _half {};
};

/// What heroes add in one half of an event, by its book. Without a book, or when nothing is left of it, this hides.
///
///     <EventBuffSet name="_eventBuffs"/>           _eventBuffs->SetData(_arriveXml, bossXml->BeforeAfterType);
class EventBuffSet final : public Component {
    COMPONENT(EventBuffSet)

public:
    /// With `isGiven`, the bonuses on items count only when one of these items is given at all.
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
