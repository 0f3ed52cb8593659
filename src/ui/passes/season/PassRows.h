#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "protocol/records/Rewards.h"
#include "ui/shared/quests/QuestObj.h"

namespace game {

class ItemObj;
class MonthlyActivityContent;
class TabButtonObj;
struct MonthlyActivityQuestSetting;
struct MonthlyActivityRewardSetting;

/// What the player gets in place of an item that unlocks a voice drama, once the drama is unlocked.
class EventActivityAwardChangeUnit final : public Component {
    COMPONENT(EventActivityAwardChangeUnit)

public:
    void SetData(uint32_t itemId, uint32_t amount, bool allLock);

private:
    Asset<SpriteAtlas> _itemSmallAtlas;
    Array<Handle<Image>> _icons;
    Handle<Label> _amopunt;
    Array<Handle<SceneObject>> _masks;
};

/// A reward of a pass, marked as claimed, as claimable, or as part of a tier that the player lacks.
class PassAwardItem final : public Component {
    COMPONENT(PassAwardItem)

public:
    struct Marks {
        bool IsClear = false, CanGet = false, IsLock = false;
    };

    /// Hides if `item` is null.
    void SetItem(const Ref<BaseItem>& item, Marks marks);
    /// `click` runs instead of opening the information on the item.
    void OnClick(Action<> click) { _click = std::move(click); }
    /// Null in the monthly pass.
    const OptionalHandle<EventActivityAwardChangeUnit>& Change() const { return _eventActivityAwardChangeUnit; }

protected:
    void OnCreated() override;

private:
    Handle<ItemObj> _itemObj;
    Handle<SceneObject> _clearObj, _itemGetObj, _lockObj;
    OptionalHandle<EventActivityAwardChangeUnit> _eventActivityAwardChangeUnit;
    Action<> _click;
};

/// A level of a pass, with the rewards of its three tiers.
class MonthlyActivityAwardObj : public ListCell {
    COMPONENT(MonthlyActivityAwardObj)

public:
    virtual void SetData(const MonthlyActivityContent& monthlyActivity, Row<MonthlyActivityRewardSetting> rewardXml);

protected:
    const Array<Handle<PassAwardItem>>& SlotsOf(int tier) const;  // base, elder, higher
    virtual Text LevelText(uint32_t level) const;

private:
    Handle<Label> _lvText;
    Handle<SceneObject> _allLock;
    OptionalHandle<SceneObject> _importantArea;
    Array<Handle<PassAwardItem>> _baseAwardItems, _elderAwardItems, _higherAwardItems;
};

/// A level of an event's pass, which may be linked to a voice drama.
class EventActivityAwardObj final : public MonthlyActivityAwardObj {
    COMPONENT(EventActivityAwardObj)

public:
    void SetData(const MonthlyActivityContent& monthlyActivity, Row<MonthlyActivityRewardSetting> rewardXml) override;

protected:
    Text LevelText(uint32_t level) const override;
};

/// A quest of a pass. Without a quest, the bonus for all quests of the groups.
class MonthlyActivityQuestObj final : public ListCell {
    COMPONENT(MonthlyActivityQuestObj)

public:
    using ActionType = QuestObj::ActionType;

    /// `expItemId` stands for the experience. The callback gets null for the bonus.
    void Initialize(uint32_t expItemId, Action<ActionType, Row<QuestSetting>> callBack);
    void SetData(const Array<Row<MonthlyActivityQuestSetting>>& groups, Row<QuestSetting> xml, float expBonus);

private:
    Handle<ItemObj> _activityItemObj;
    Handle<Label> _content, _questFinCount, _bonusText;
    Handle<Image> _questFinRadio;
    Handle<SceneObject> _completeObj, _getAwardBtnLock, _bonusArea, _isGetObj;
    Handle<Button> _goWndBtn, _getAwardBtn;
    uint32_t _expItemId = 0;
    Row<QuestSetting> _xml;

    void SetObj(const Text& content, uint32_t exp, const QuestCellState& state);
};
using EventActivityQuestObj = MonthlyActivityQuestObj;

/// The tab of a week or a day. One that has not begun is covered and cannot be pressed.
class MonthlyActivityQuestWeekTabBtn final : public Component {
    COMPONENT(MonthlyActivityQuestWeekTabBtn)

public:
    /// Call it once.
    void Init(Action<uint32_t> onClick);
    void SetTab(uint32_t tabTarget, bool isLock);
    /// Shows `caption` instead of the week's number.
    void SetTab(uint32_t tabTarget, bool isLock, const Text& caption);
    /// Selects or deselects the tab.
    void UpdateTab(uint32_t selectTabTarget);
    /// A locked tab never has a badge.
    void SetTip(bool show);

    uint32_t TabTarget() const { return _tabTarget; }
    bool IsLock() const { return _isLock; }

private:
    Handle<TabButtonObj> _btn;
    Handle<SceneObject> _blackMask;
    uint32_t _tabTarget = 0;
    bool _isLock = false;
};

}  // namespace game
