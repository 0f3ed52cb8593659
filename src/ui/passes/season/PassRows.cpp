/*
 * Fills the rewards, quests and tabs of a pass screen from the settings tables and the player's
 * progress. A level cell works out marks for its three tiers and hands them, with an item, to the
 * reward slots; the event variant runs that step first, then adds replacements for items that
 * unlock an already unlocked drama. A quest cell shows one quest or the bonus for a set of groups,
 * and both ways end in the same drawing method. Click handlers read the quest or tab target stored
 * by the latest update, so they can stay attached while the data changes.
 */
#include "ui/passes/season/PassRows.h"

#include "core/GData.h"
#include "core/Widgets.h"
#include "protocol/records/MonthlyActivities.h"
#include "rules/asmr/ASMRRows.h"
#include "rules/items/ItemRows.h"
#include "rules/passes/MonthlyActivityRows.h"
#include "rules/quests/QuestRows.h"
#include "settings/RowSearch.h"
#include "state/extensions/QuestExtensions.h"
#include "state/managers/ASMRItemManager.h"
#include "state/managers/MonthlyActivityManager.h"
#include "state/quests/QuestCal.h"
#include "ui/passes/season/MonthlyActivityContent.h"
#include "ui/widgets/icons/ItemObj.h"
#include "ui/widgets/icons/ItemPicture.h"
#include "ui/widgets/rewards/ShowTipInfo.h"
#include "ui/widgets/tabs/TabButtonObj.h"

namespace game {

COMPONENT_FIELDS(EventActivityAwardChangeUnit, _itemSmallAtlas, _icons, _amopunt, _masks)
COMPONENT_FIELDS(PassAwardItem, _itemObj, _clearObj, _itemGetObj, _lockObj, _eventActivityAwardChangeUnit)
COMPONENT_FIELDS(MonthlyActivityAwardObj, _lvText, _allLock, _importantArea, _baseAwardItems, _elderAwardItems, _higherAwardItems)
COMPONENT_FIELDS(EventActivityAwardObj)
COMPONENT_FIELDS(MonthlyActivityQuestObj, _activityItemObj, _content, _questFinCount, _bonusText, _questFinRadio, _completeObj,
                 _getAwardBtnLock, _bonusArea, _isGetObj, _goWndBtn, _getAwardBtn)
COMPONENT_FIELDS(MonthlyActivityQuestWeekTabBtn, _btn, _blackMask)

namespace {

constexpr uint32_t kWeek = 23027, kLevel = 23036, kAllFinished = 23071;
constexpr int kTiers = 3;  // base, elder, higher

// Tiers count from 0 in the order base, elder, higher. SlotsOf uses the same order, and the loops
// below pair the two by index, so change both together. Anything other than 0 or 1 yields the
// higher items.
const Array<Ref<BaseItem>>& ItemsOf(const MonthlyActivityRewardSetting& level, int tier) {
    return tier == 0 ? level.BaseItems : tier == 1 ? level.ElderItems : level.HigherItems;
}

/// Null for an item that the drama does not ask for.
const UnlockPar* ConversionOf(const ASMRItemSetting& drama, uint32_t itemId) {
    // The first way that fits wins, so UnlockPar_1 is taken if both name the same item. The result
    // points into `drama` and must not outlive that row.
    for (const UnlockPar* way : {&drama.UnlockPar_1, &drama.UnlockPar_2}) {
        // A matching id is not enough: the way must also be of the type Item.
        if (way->UnlockType == UnlockType::Item && way->UnLockItemId == itemId) return way;
    }
    return nullptr;
}

}  // namespace

void EventActivityAwardChangeUnit::SetData(uint32_t itemId, uint32_t amount, bool allLock) {
    for (const Handle<Image>& icon : _icons) SetItemIcon(icon, _itemSmallAtlas, itemId);
    _amopunt->text = FormatString(TextId("Widgets.Count"), amount);
    for (const Handle<SceneObject>& mask : _masks) mask->Show(allLock);
}

void PassAwardItem::OnCreated() {
    // The handler looks at _click on each press, so OnClick may be called after creation and still
    // takes effect. Once _click is set, action types other than Click do nothing, not even open
    // the tip.
    _itemObj->Initialize({this, [this](Icon::ActionType type, ItemObj& icon) {
        if (!_click) return ItemObj::ShowTip(type, icon);
        if (type == Icon::ActionType::Click) _click();
    }});
}

void PassAwardItem::SetItem(const Ref<BaseItem>& item, Marks marks) {
    const Row<ItemSetting> xml = item ? Tables().Item.Find(item->ItemId) : nullptr;
    // An id that is absent from the item table hides the slot just as a null item does. The return
    // below then leaves the old picture and marks in place, unseen, until the next item.
    Show(bool(xml));
    if (!xml) return;
    _itemObj->SetData(xml, item->Amount);
    _clearObj->Show(marks.IsClear);
    _itemGetObj->Show(marks.CanGet);
    _lockObj->Show(marks.IsLock);
}

const Array<Handle<PassAwardItem>>& MonthlyActivityAwardObj::SlotsOf(int tier) const {
    return tier == 0 ? _baseAwardItems : tier == 1 ? _elderAwardItems : _higherAwardItems;
}

Text MonthlyActivityAwardObj::LevelText(uint32_t level) const {
    return FormatString(kLevel, level);
}

void MonthlyActivityAwardObj::SetData(const MonthlyActivityContent& monthlyActivity, Row<MonthlyActivityRewardSetting> rewardXml) {
    const bool isReached = monthlyActivity.Level() >= rewardXml->Level;
    _lvText->text = LevelText(rewardXml->Level);
    _allLock->Show(!isReached);
    if (_importantArea) _importantArea->Show(rewardXml->Important);

    // Null means that there is no record of a claim for this level, and all three tiers then count
    // as not taken.
    const Ref<MonthlyActivityRewardData> taken = monthlyActivity.TakenOf(*rewardXml);
    const std::array<bool, kTiers> isTaken {taken && taken->GetBase, taken && taken->GetElder, taken && taken->GetHigher};
    const std::array<bool, kTiers> isLock {false, !monthlyActivity.OwnsElder(), !monthlyActivity.OwnsHigher()};
    for (int tier = 0; tier < kTiers; ++tier) {
        const Array<Ref<BaseItem>>& items = ItemsOf(*rewardXml, tier);
        // The marks are independent, and CanGet ignores the lock. On a reached level with the base
        // reward taken and no elder tier, base gets only IsClear, while elder gets both CanGet and
        // IsLock.
        const PassAwardItem::Marks marks {.IsClear = isTaken[tier], .CanGet = isReached && !isTaken[tier], .IsLock = isLock[tier]};
        // The layout decides how many items appear. With 2 slots and 1 item the second slot gets
        // null and hides; with 3 items the third is not shown.
        for (size_t i = 0; i < SlotsOf(tier).Count(); ++i) SlotsOf(tier)[i]->SetItem(i < items.Count() ? items[i] : nullptr, marks);
    }
}

// The base SetData calls this through the virtual method, so an event's level shows as a bare
// number without a second copy of the drawing code.
Text EventActivityAwardObj::LevelText(uint32_t level) const {
    return Format("{0}", level);
}

void EventActivityAwardObj::SetData(const MonthlyActivityContent& monthlyActivity, Row<MonthlyActivityRewardSetting> rewardXml) {
    MonthlyActivityAwardObj::SetData(monthlyActivity, rewardXml);
    // Takes the first drama linked to this pass. Without one, `isUnlocked` stays false and no slot
    // shows a replacement.
    const auto drama = FirstRowWhere(Tables().ASMRItemSettings,
                                     [&](Row<ASMRItemSetting> drama) { return drama->MonthlyActivityId == monthlyActivity.Xml()->Id; });
    const bool isUnlocked = drama && Service<ASMRItemManager>().IsUnlock(drama->Id);
    for (int tier = 0; tier < kTiers; ++tier) {
        const Array<Ref<BaseItem>>& items = ItemsOf(*rewardXml, tier);
        for (size_t i = 0; i < SlotsOf(tier).Count(); ++i) {
            // `isUnlocked` is tested first because it also guarantees that `drama` is not null
            // before it is dereferenced. The index test covers slots beyond the level's items.
            const UnlockPar* way = isUnlocked && i < items.Count() ? ConversionOf(*drama, items[i]->ItemId) : nullptr;
            const auto& change = SlotsOf(tier)[i]->Change();
            // Runs for both outcomes, so that a replacement left by an earlier SetData disappears
            // when the cell moves to another level.
            change->Show(way != nullptr);
            if (way)
                change->SetData(way->UnLockItemConversionItemId, way->Converted(items[i]->Amount),
                                monthlyActivity.Level() < rewardXml->Level);
        }
    }
}

// Call this before SetData, because SetObj draws the experience icon from _expItemId. The button
// handlers pass on whatever _xml holds at the press, which is null while the cell shows the bonus.
void MonthlyActivityQuestObj::Initialize(uint32_t expItemId, Action<ActionType, Row<QuestSetting>> callBack) {
    _expItemId = expItemId;
    _activityItemObj->Initialize({this, [](Icon::ActionType type, ItemObj& icon) {
        if (type == Icon::ActionType::Click) ShowTipInfo::ShowWnd(icon.ItemXml, /*showCount=*/false);
    }});
    _goWndBtn->Click.Add({this, [this, callBack] { callBack(ActionType::GoWnd, _xml); }});
    _getAwardBtn->Click.Add({this, [this, callBack] { callBack(ActionType::GetAward, _xml); }});
}

void MonthlyActivityQuestObj::SetData(const Array<Row<MonthlyActivityQuestSetting>>& groups, Row<QuestSetting> xml, float expBonus) {
    _xml = xml;
    _bonusArea->Show(expBonus > 0);
    // The bonus is a fraction, rounded to whole percent with halves going up: 0.125 becomes
    // "+13%". At 0 the text is still written, but its area is hidden.
    _bonusText->text = Format("+{0}%", std::lround(expBonus * 100));
    if (xml)
        return SetObj(QuestExtensions::GetContentShow(Tables(), xml), xml->MonthlyActivity,
                      QuestStateOf(xml, QuestExtensions::CanGoWnd(xml)));

    // Adds up the bonus of all the groups. With AllFinExp of 100 and 50, seven quest ids of which
    // one is unknown, and five rewards taken, the cell shows 150 experience and a progress of 5
    // out of 6.
    uint32_t exp = 0;
    int32_t claimed = 0, count = 0;
    for (Row<MonthlyActivityQuestSetting> group : groups) {
        exp += group->AllFinExp;
        for (uint32_t id : group->Quests) {
            const Row<QuestSetting> quest = Tables().Quest.Find(id);
            // An id without a row is left out of the total too, so it cannot keep the bonus out of
            // reach.
            if (!quest) continue;
            ++count;
            if (Service<QuestCal>().QuestIsGetAward(quest, GData::ServerTime())) ++claimed;
        }
    }
    // Whether the bonus is taken is read from the first group alone, so `groups` must not be empty
    // when the quest is null.
    SetObj(FormatString(kAllFinished, count), exp,
           QuestStateOf(claimed, count, MonthlyActivityContent::IsBonusTaken(*groups.First()), /*canGo=*/false));
}

void MonthlyActivityQuestObj::SetObj(const Text& content, uint32_t exp, const QuestCellState& state) {
    _activityItemObj->SetData(_expItemId);
    _activityItemObj->SetAmount(exp, /*isZeroShow=*/true);
    _content->text = content;
    _questFinCount->text = state.Progress();
    _questFinRadio->fill = state.Fill;
    _completeObj->Show(state.IsComplete());
    _goWndBtn->Show(state.Go);
    _getAwardBtn->Show(state.Claim);
    _getAwardBtnLock->Show(state.ClaimLocked);
    _isGetObj->Show(state.Claimed);
}

void MonthlyActivityQuestWeekTabBtn::Init(Action<uint32_t> onClick) {
    _btn->Initialization({this, [this, onClick] {
        if (!_isLock) onClick(_tabTarget);
    }});
}

void MonthlyActivityQuestWeekTabBtn::SetTab(uint32_t tabTarget, bool isLock) {
    SetTab(tabTarget, isLock, FormatString(kWeek, tabTarget));
}

// Call this before UpdateTab and SetTip, which rely on the target and lock stored here. It changes
// neither the selection nor the badge, so after a change of lock the badge needs another SetTip.
void MonthlyActivityQuestWeekTabBtn::SetTab(uint32_t tabTarget, bool isLock, const Text& caption) {
    _tabTarget = tabTarget;
    _isLock = isLock;
    _btn->SetText(caption);
    _blackMask->Show(isLock);
}

void MonthlyActivityQuestWeekTabBtn::UpdateTab(uint32_t selectTabTarget) {
    _btn->SetSelect(_tabTarget == selectTabTarget);
}

void MonthlyActivityQuestWeekTabBtn::SetTip(bool show) {
    _btn->SetTip(show && !_isLock);
}

}  // namespace game
