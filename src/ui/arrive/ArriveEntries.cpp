/*
 * Works out what an event's hub shows for its entries: whether an entry is there, has a hint, is
 * done or is locked. ArriveEntries::Of picks the rule by kind and calls a helper where the answer
 * needs several rows or the player's records. The result is a plain ArriveEntryState, which
 * ArriveEntryObj::SetData puts on screen. The caller supplies the time and the raid hint, so one
 * ArriveEntries value judges its entries by the same moment.
 */
#include "ui/arrive/ArriveEntries.h"

#include "core/Widgets.h"
#include "rules/arrive/ArriveHalves.h"
#include "rules/events/ActivityRewardRows.h"
#include "rules/expeditions/ExpeditionRows.h"
#include "rules/quests/QuestRows.h"
#include "rules/raids/RaidRows.h"
#include "rules/stages/StageRows.h"
#include "rules/towers/TowerFloors.h"
#include "settings/RowSearch.h"
#include "state/managers/ActivityRewardManager.h"
#include "state/managers/ArriveBossManager.h"
#include "state/managers/ExpeditionManager.h"
#include "state/managers/ItemManager.h"
#include "state/managers/RaidManager.h"
#include "state/managers/StageManager.h"
#include "state/managers/TowerManager.h"
#include "state/quests/QuestCal.h"
#include "ui/arrive/ArriveBookWnd.h"
#include "ui/arrive/ArriveStoryWnd.h"

namespace game {

COMPONENT_FIELDS(ArriveEntryObj, _btn, _nameText, _hint, _clear, _lock)

namespace {

// Floors are compared by number: with floors 1 to 3, a MaxFloor of 2 isn't enough. The check for
// an empty list is needed because all_of is true when there are no floors.
bool HasReachedTop(uint32_t expeditionId) {
    const auto floors = RowsWhere(Tables().ExpeditionStage, [=](auto floor) { return floor->ExpeditionId == expeditionId; });
    const Ref<ExpeditionData> record = Service<ExpeditionManager>().GetData(expeditionId);
    const uint32_t reached = record ? record->MaxFloor : 0;
    return !floors.IsEmpty() && std::ranges::all_of(floors, [=](auto floor) { return floor->Floor <= reached; });
}

// Compares the floor reached with the number of floors on each track: 10 normal and 5 EX floors
// need 10 and 5. A track without floors asks for 0, so a tower without EX floors can still be
// done.
bool HasClimbed(uint32_t towerId) {
    auto floors = [=](DifficultType track) { return std::ssize(TowerFloors::Of(Tables(), towerId, track)); };
    const TowerManager& towers = Service<TowerManager>();
    return towers.GetTowerFloor(towerId) >= floors(DifficultType::Normal) && towers.GetTowerEXFloor(towerId) >= floors(DifficultType::EX);
}

// The held amount is compared, not spent. With 120 held and rewards at 50, 100 and 200, the first
// two count until both are received.
bool HasRewardToClaim(const ActivityRewardGroupSetting& group, int64_t held) {
    return std::ranges::any_of(Tables().ActivityRewardLists, [&](Row<ActivityRewardListSetting> reward) {
        return reward->ListId == group.ListId && reward->RewardParameter <= held &&
               !Service<ActivityRewardManager>().IsGetAward(group.Id, reward->Id);
    });
}

}  // namespace

ArriveEntryState ArriveEntries::Of(Kind kind) const {
    // A default EndTime means that the event has no end. At exactly EndTime it isn't over yet.
    // Only Boss, Story and Draw turn this into a lock.
    const bool isOver = Event.EndTime != DateTime() && Now > Event.EndTime;
    switch (kind) {
        case Kind::Stage: return Stages();
        case Kind::Boss:
            return {.HasHint = IsRaid() && RaidRewardWaits, .IsClear = BossIsClear(), .IsLocked = isOver, .Name = Event.BossBtnText};
        case Kind::Story: {
            ArriveEntryState story = Story();
            story.IsLocked = isOver;
            return story;
        }
        case Kind::Quest: return Quests();
        case Kind::Book: return Book();
        case Kind::Draw: return {.IsThere = Event.DrawId != 0, .IsLocked = isOver};
        case Kind::Shop: return {.IsThere = bool(Event.ShopTab(Tables(), Event.Half(Now)))};
        case Kind::ActivityReward: return ActivityReward();
        case Kind::Score: return {.IsThere = Event.Type == ArriveType::活動RAID || Event.Type == ArriveType::活動封印戰};
        case Kind::Ranking: return {.IsThere = IsRaid() || Event.Type == ArriveType::活動封印戰};
    }
    return {.IsThere = false};
}

bool ArriveEntries::IsRaid() const {
    return Event.Type == ArriveType::常駐RAID || Event.Type == ArriveType::活動RAID;
}

Row<ActivityRewardGroupSetting> ArriveEntries::RewardEvent() const {
    return Tables().ActivityRewardGroups.Find(Event.ActivityRewardId);
}

ArriveEntryState ArriveEntries::Stages() const {
    Array<Row<StageSetting>> stages = Empty;
    // Both halves count whatever the time is, so the entry isn't clear until the stages of the
    // second half are passed as well.
    for (auto half : {ArriveHalves::Half::前半, ArriveHalves::Half::後半}) {
        for (uint32_t area : ArriveHalves::StageAreas(Event, half)) {
            if (Tables().StageArea.Find(area))
                stages.AddRange(RowsWhere(Tables().Stage, [=](Row<StageSetting> stage) { return stage->AreaStage == area; }));
        }
    }
    auto isPassed = [](Row<StageSetting> stage) { return Service<StageManager>().StageIsPass(stage->Id); };
    return {.IsThere = !stages.IsEmpty(), .IsClear = !stages.IsEmpty() && std::ranges::all_of(stages, isPassed)};
}

// For plain events and raids, all_of makes an empty boss list count as beaten. Types without a
// case, such as 活動封印戰, are never clear.
bool ArriveEntries::BossIsClear() const {
    auto isBeaten = [](auto boss) { return Service<ArriveBossManager>().ArriveBossIsPass(boss->Id); };
    auto isRaidBeaten = [](auto boss) { return Service<RaidManager>().RaidBossIsPass(boss->Id); };
    switch (Event.Type) {
        case ArriveType::活動: return std::ranges::all_of(Tables().ArriveBossGroup.GetArriveBossSettings(Event.Id), isBeaten);
        case ArriveType::常駐RAID:
        case ArriveType::活動RAID: return std::ranges::all_of(Tables().RaidBossGroup.GetRaidBossSettings(Event.Id), isRaidBeaten);
        case ArriveType::活動地下城: return HasReachedTop(Event.TypePar1);
        case ArriveType::活動塔: return HasClimbed(Event.TypePar1);
        default: return false;
    }
}

// IsClear starts as true and a single unfinished story turns it off, so it stays true without
// stories. Of adds the lock afterwards.
ArriveEntryState ArriveEntries::Story() const {
    ArriveEntryState entry {.IsClear = true};
    for (Row<ArriveStorySetting> story : Tables().ArriveStoryGroup.GetArriveStory(Event.StoryId)) {
        const ArriveStoryState state = ArriveStoryWnd::CheckStory(Event, *story, Now);
        entry.HasHint |= state.IsNew();
        entry.IsClear &= state.IsClear;
    }
    return entry;
}

ArriveEntryState ArriveEntries::Quests() const {
    ArriveEntryState entry {.IsClear = true};
    QuestCal::Memo memo;
    for (const QuestCal::Listed& quest : Service<QuestCal>().GetShowXml(QuestCal::QuestShowTabType::Activity, Now, memo)) {
        // Skipped before the marks are touched, so a reward that waits in another event gives no
        // hint here.
        if (quest.Xml->ArriveId != Event.Id) continue;
        entry.HasHint |= quest.CanGet;
        entry.IsClear &= quest.IsGet;
    }
    return entry;
}

// Having all heroes isn't enough for IsClear. With 5 of 5 collected the entry shows the hint; once
// the reward is claimed, it shows as clear instead.
ArriveEntryState ArriveEntries::Book() const {
    if (ArriveBooks::Of(Tables(), Event.Id).IsEmpty()) return {.IsThere = false};
    const auto progress = ArriveBookWnd::Progress::Of(Event);
    return {.HasHint = progress.CanClaim(), .IsClear = progress.IsClaimed};
}

ArriveEntryState ArriveEntries::ActivityReward() const {
    const Row<ActivityRewardGroupSetting> group = RewardEvent();
    if (!group) return {.IsThere = false};
    return {.HasHint = CanTakeReward(*group), .Name = group->Name};
}

// Except for Integral, the held items must cover CostItemAmount: if that is 10, holding 9 gives no
// hint. Draw and Poke also stop once the activity's awards are finished, while Integral goes by
// its reward list.
bool ArriveEntries::CanTakeReward(const ActivityRewardGroupSetting& group) {
    const int64_t held = Service<ItemManager>().GetItemAmount(group.CostItemId);
    switch (group.ActivityType) {
        case ActivityTargetType::Draw:
        case ActivityTargetType::Poke:
            return held >= group.CostItemAmount && !Service<ActivityRewardManager>().IsActivityAwardFin(group.Id);
        case ActivityTargetType::Integral: return HasRewardToClaim(group, held);
        case ActivityTargetType::Monopoly:
        case ActivityTargetType::CostBingo:
        case ActivityTargetType::FlopCard: return held >= group.CostItemAmount;
        default: return false;
    }
}

void ArriveEntryObj::Initialize(Action<> click) {
    _btn->Click.Add(std::move(click));
}

void ArriveEntryObj::SetData(const ArriveEntryState& state) {
    Show(state.IsThere);
    // A state without a name leaves the caption alone, even one that an earlier state has set.
    if (state.Name) _nameText->text = *state.Name;
    _hint->Show(state.HasHint);
    _clear->Show(state.IsClear);
    _lock->Show(state.IsLocked);
}

}  // namespace game
