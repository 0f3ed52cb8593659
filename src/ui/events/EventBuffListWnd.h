#pragma once

#include "core/Window.h"
#include "ui/widgets/lists/ListView.h"

namespace game {

enum class ArriveBeforeAfterType : int32_t;
struct ArriveSetting;
class EventBuff;
class HeroObj;

/// A recommended hero, or a bonus.
class EventBuffListObj final : public ListCell {
    COMPONENT(EventBuffListObj)

public:
    void SetRecommendHero(uint32_t heroId);
    void SetEventBuff(uint32_t heroId, uint32_t skillId, uint32_t itemId, uint32_t itemAmount, bool isLock);

protected:
    void OnCreated() override;

private:
    Handle<EventBuff> _eventBuff;
    Handle<HeroObj> _heroObj;
    Handle<Label> _name;
};

/// Lists the recommended heroes of a boss, or the bonuses that heroes bring in one half of an event.
class EventBuffListWnd final : public Window {
    COMPONENT(EventBuffListWnd)

public:
    struct Bonus {
        uint32_t HeroId = 0, SkillId = 0, ItemId = 0, ItemAmount = 0;
        bool IsLock = false;

        bool operator==(const Bonus&) const = default;
    };

    static const WindowSetup Setup;
    static void Create(Array<uint32_t> recommendHeros, ArriveBeforeAfterType beforeAfterType);
    static void Create(Row<ArriveSetting> arriveXml, ArriveBeforeAfterType beforeAfterType);
    void SetData(const Array<uint32_t>& recommendHeros);
    void SetData(Row<ArriveSetting> arriveXml, ArriveBeforeAfterType beforeAfterType);

    /// Skills come first, then items. A bonus is locked while the player lacks its hero.
    static Array<Bonus> BonusesOf(uint32_t arriveId, ArriveBeforeAfterType beforeAfterType);

private:
    Handle<Label> _titleText;
    Handle<ScrollList> _scroller;
    Handle<EventBuffListObj> _cellTemplate;
    ListView<uint32_t, EventBuffListObj> _showRecommendHeroes;
    ListView<Bonus, EventBuffListObj> _showEventBuffs;
};

}  // namespace game
