#include "state/managers/ActivityRewardManager.h"

#include "core/Tables.h"
#include "rules/events/ActivityRewardProcess.h"
#include "rules/events/ActivityRewardRows.h"

namespace game {

static const ManagerService<ActivityRewardManager> service;

namespace {

Ref<ActivityRewardListData> FindReward(const Ref<ActivityRewardData>& event, uint32_t settingId) {
    if (!event) return nullptr;
    for (const Ref<ActivityRewardListData>& reward : event->RewardLists) {
        if (reward->SettingId == settingId) return reward;
    }
    return nullptr;
}

Array<Row<ActivityRewardListSetting>> RewardsOf(const ActivityRewardGroupSetting& event) {
    Array<Row<ActivityRewardListSetting>> rewards = Tables().ActivityRewardLists.All();
    rewards.RemoveIf([&](auto reward) { return reward->ListId != event.ListId; });
    return rewards;
}

/// True when the last box or grid is empty. Events with a parameter begin again after it, so it is never true for them.
bool IsLastGroupEmpty(const ActivityRewardGroupSetting& event, uint32_t reachedGroup, auto isTaken) {
    if (event.Parameter != 0) return false;
    Array<Row<ActivityRewardListSetting>> rewards = RewardsOf(event);
    if (rewards.IsEmpty()) return reachedGroup >= 1;
    return std::ranges::all_of(
        rewards, [&](auto reward) { return reward->GroupId < reachedGroup || (reward->GroupId == reachedGroup && isTaken(reward)); });
}

}  // namespace

void ActivityRewardManager::LoadData(const Array<Ref<ActivityRewardData>>& datas) {
    _events.Clear();
    UpdateData(datas);
    SetReady();
}

void ActivityRewardManager::UpdateData(const Array<Ref<ActivityRewardData>>& datas) {
    _events.Update(datas);
}

uint32_t ActivityRewardManager::GetDrawAmount(uint32_t activityId, uint32_t settingId) const {
    Ref<ActivityRewardListData> reward = FindReward(GetData(activityId), settingId);
    return reward ? reward->DrawAmount : 0;
}

bool ActivityRewardManager::IsGetAward(uint32_t activityId, uint32_t settingId) const {
    return FindReward(GetData(activityId), settingId) != nullptr;
}

bool ActivityRewardManager::IsActivityAwardFin(uint32_t activityId) const {
    Row<ActivityRewardGroupSetting> event = Tables().ActivityRewardGroups.Find(activityId);
    if (!event) return true;
    Ref<ActivityRewardData> data = GetData(activityId);
    if (!data) return false;
    auto isTaken = [&](auto reward) { return IsGetAward(activityId, reward->Id); };
    auto isDrawnOut = [&](auto reward) { return GetDrawAmount(activityId, reward->Id) >= reward->RewardDrawAmount; };
    switch (event->ActivityType) {
        case ActivityTargetType::Draw: return IsLastGroupEmpty(*event, data->GroupId, isDrawnOut);
        case ActivityTargetType::Poke: return IsLastGroupEmpty(*event, data->GroupId, isTaken);
        case ActivityTargetType::Integral: return std::ranges::all_of(RewardsOf(*event), isTaken);
        default: return true;
    }
}

bool ActivityRewardManager::IsBingoNode(uint32_t nodeNo) {
    return ActivityRewardProcess::IsBingoNode(nodeNo);
}

Array<uint32_t> ActivityRewardManager::BingoLinkNos() {
    return ActivityRewardProcess::BingoLinkNos();
}

Array<uint32_t> ActivityRewardManager::GetBingoNodes(uint32_t linkNo) {
    return ActivityRewardProcess::GetBingoNodes(linkNo);
}

}  // namespace game
