#include "ui/events/games/DrawItemDetailWnd.h"

#include "core/Widgets.h"
#include "rules/events/ActivityRewardRows.h"
#include "rules/events/EventBoards.h"
#include "state/managers/ActivityRewardManager.h"
#include "ui/widgets/icons/SuperIcon.h"

namespace game {

COMPONENT_FIELDS(DrawItemDetailBoxObj, _superIcon, _numText, _spTag, _getTag)
COMPONENT_FIELDS(DrawItemDetailWnd, _boxNum, _lastTotalNum, _scroller, _slotTemplate)
const WindowSetup DrawItemDetailWnd::Setup {.Template = "Assets/Bundles/GUI/DrawItemDetailWnd/DrawItemDetailWnd", .On = Layer::Front};

static constexpr uint32_t kBoxOf = 19232, kRemainingOf = 19233;

/// Only the boxes of this game hold a reward several times.
static bool IsDraw(const ActivityRewardGroupSetting& event) {
    return event.ActivityType == ActivityTargetType::Draw;
}

Array<BoxReward> BoxReward::AllOf(const ActivityRewardGroupSetting& event, uint32_t groupId) {
    const ActivityRewardManager& records = Service<ActivityRewardManager>();
    Array<BoxReward> rewards;
    for (Row<ActivityRewardListSetting> row : PrizesOf(Tables(), event)) {
        if (row->GroupId != groupId) continue;
        const uint32_t copies = IsDraw(event) ? row->RewardDrawAmount : 1;
        const uint32_t taken = IsDraw(event) ? records.GetDrawAmount(event.Id, row->Id) : uint32_t {records.IsGetAward(event.Id, row->Id)};
        rewards.Add({.Xml = row, .Left = copies - std::min(taken, copies), .Copies = copies});
    }
    std::ranges::sort(rewards, {}, [](const BoxReward& reward) { return std::pair(reward.Left == 0, reward.Xml->Id); });
    return rewards;
}

BoxProgress BoxProgress::Of(const ActivityRewardGroupSetting& event) {
    std::set<uint32_t> boxes;
    for (Row<ActivityRewardListSetting> row : PrizesOf(Tables(), event)) boxes.insert(row->GroupId);
    if (boxes.empty()) boxes.insert(1);
    const Ref<ActivityRewardData> record = Service<ActivityRewardManager>().GetData(event.Id);
    BoxProgress progress {.Box = record ? record->GroupId : *boxes.begin(), .LastBox = *boxes.rbegin()};
    for (const BoxReward& reward : BoxReward::AllOf(event, progress.Box)) progress.Size += reward.Copies;
    uint64_t taken = 0;
    if (record) {
        for (const auto& entry : record->RewardLists) taken += IsDraw(event) ? entry->DrawAmount : 1;
    }
    progress.Left = progress.Size - std::min(taken, progress.Size);
    return progress;
}

void DrawItemDetailBoxObj::SetData(const BoxReward& reward) {
    _superIcon->SetData(reward.Xml);
    _numText->text = Format("{0}/{1}", reward.Left, reward.Copies);
    _getTag->Show(reward.Left == 0);
    _spTag->Show(reward.Xml->SpTag > 0);
}

void DrawItemDetailWnd::Create(Row<ActivityRewardGroupSetting> rewardGroupXml, uint32_t groupId) {
    Open<DrawItemDetailWnd>(rewardGroupXml, groupId);
}

void DrawItemDetailWnd::SetData(Row<ActivityRewardGroupSetting> rewardGroupXml, uint32_t groupId) {
    const BoxProgress progress = BoxProgress::Of(*rewardGroupXml);
    _boxNum->text = FormatString(kBoxOf, progress.Box, progress.LastBox);
    _lastTotalNum->text = FormatString(kRemainingOf, progress.Left, progress.Size);
    _showDatas.Init(_scroller, _slotTemplate, [](const BoxReward& reward, DrawItemDetailBoxObj& slot) { slot.SetData(reward); });
    _showDatas.Show(BoxReward::AllOf(*rewardGroupXml, groupId));
}

}  // namespace game
