#pragma once

#include "protocol/ActivityRewards.h"
#include "rules/events/ActivityRewardRows.h"
#include "server/Rule.h"

// What the games of the reward events share.

namespace server {

using Event = const ActivityRewardGroupSetting&;
using Prize = Row<ActivityRewardListSetting>;

template <class Result, class Setting>
const Setting& RequireRunning(const Player& player, Row<Setting> event) {
    Require(event, Result::NoXml);
    Require(event->Open && InWindow(player.Now, event->StartTime, DateTime()), Result::NotOpen);
    Require(event->IsTimeOpen(player.Now), Result::TimeEnd);
    return *event;
}

/// The event with this id. Refuses unless it is running and has the game of this type.
template <class Reply>
Event EventOf(const Player& player, uint32_t id, ActivityTargetType type, const Reply&) {
    const Row<ActivityRewardGroupSetting> event = player.Tables.ActivityRewardGroups.Find(id);
    return RequireRunning<typename Reply::ResultType>(player, event && event->ActivityType == type ? event : nullptr);
}

inline Ref<ActivityRewardData> RecordOf(Player& player, Event event) {
    return player.FindOrAdd(player.Get<M2C_LoadActivityReward>()->Datas, &ActivityRewardData::ActivityId, event.Id);
}

inline void PayPlays(Player& player, Event event, uint64_t plays, Refusal tooLittle) {
    player.PayItem(event.CostItemId, plays * event.CostItemAmount, tooLittle);
}

/// Returns the prize as the player sees it alone, not summed with others of its kind.
Ref<ShowGetResult> GrantPrize(Player& player, Prize prize, uint32_t times = 1);
ActivityRewardListData& NoteTaken(Player& player, ActivityRewardData& record, Prize prize);

}  // namespace server
