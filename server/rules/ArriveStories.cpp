// The stories of the events, and their books.

#include "protocol/Arrives.h"
#include "protocol/Raids.h"
#include "rules/arrive/ArriveBooks.h"
#include "rules/stages/StageRows.h"
#include "server/Samples.h"
#include "server/rules/Stages.h"

namespace server {
namespace {

bool HasBeaten(Player& player, const ArriveSetting& event, uint32_t bossId) {
    switch (event.Type) {
        case ArriveType::活動: {
            const auto boss = Find(player.Get<M2C_LoadArriveBoss>()->Datas, &ArriveBossData::SettingId, bossId);
            return boss && boss->Pass;
        }
        case ArriveType::活動封印戰: return true;
        default: {
            const auto& shares = player.Get<M2C_LoadRaid>()->ContributionDatas;
            return std::ranges::any_of(shares, [=](const auto& share) { return share->PassBossIds.Contains(bossId); });
        }
    }
}

void ReadStory(Player& player, const C2M_ArriveStory& request, M2C_ArriveStory& reply) {
    using enum M2C_ArriveStory::ResultType;
    Row<ArriveSetting> event = Require(player.Tables.Arrive.Find(request.ArriveId), NoArrive);
    Require(event->IsOpen(player.Now, player.ResetTime()), NoArrive);
    Row<ArriveStorySetting> story = Require(player.Tables.ArriveStoryGroup.GetArriveStory(event->StoryId, request.SerialNo), NoStory);
    const auto record = player.FindOrAdd(player.Get<M2C_LoadArriveStory>()->Datas, &ArriveStroyData::SettingId, event->StoryId);
    Require(record->SerialNo < request.SerialNo, AlreadyGet);
    Require(record->SerialNo + 1 == request.SerialNo, NotMatchSerialNo);
    Require(story->PreStage == 0 || player.HasPassed(story->PreStage), PreStage);
    Row<QuestSetting> quest = player.Tables.Quest.Find(story->PreQuest);
    Require(story->PreQuest == 0 || (quest && player.Quest(*quest)->IsGetAward), PreQuest);
    Require(story->PreBoss == 0 || HasBeaten(player, *event, story->PreBoss), PreBoss);
    record->SerialNo = request.SerialNo;
    player.GrantItems(story->Items);
    reply.ArriveId = request.ArriveId;
    reply.SerialNo = request.SerialNo;
}

void FinishBook(Player& player, const C2M_FinishArriveBook& request, M2C_FinishArriveBook&) {
    using enum M2C_FinishArriveBook::ResultType;
    Row<ArriveSetting> event = Require(player.Tables.Arrive.Find(request.Id), NoData);
    Require(event->IsOpen(player.Now, player.ResetTime()), NoOpen);
    const auto entries = ArriveBooks::Entries(ArriveBooks::PagesOf(player.Tables, *event, player.Now, player.ResetTime()));
    Require(!entries.IsEmpty(), NoData);
    auto& books = player.Get<M2C_LoadArriveBook>()->Datas;
    Require(!Find(books, &ArriveBookData::SettingId, event->Id), AlreadyFinish);
    Require(std::ranges::all_of(entries, [&](const CollectBook& entry) { return bool(player.Hero(entry.CollectHero)); }), NoCollectHero);
    player.FindOrAdd(books, &ArriveBookData::SettingId, event->Id);
    player.GrantItems(ArriveBooks::RewardOf(player.Tables, event->Id));
}

/// The late player has played both halves of the festival, and has most of its story still to read.
void VisitFestival(Player& player, Sample sample) {
    if (sample != Sample::Late) return;
    constexpr uint32_t kFestival = 1;
    const ArriveSetting& festival = *player.Tables.Arrive.Find(kFestival);
    for (Row<StageSetting> stage : player.Tables.Stage) {
        if (stage->AreaStage == festival.StageAreaNormalBefore || stage->AreaStage == festival.StageAreaNormalAfter)
            RecordWin(player, *stage, 3);
    }
    player.FindOrAdd(player.Get<M2C_LoadArriveStory>()->Datas, &ArriveStroyData::SettingId, festival.StoryId)->SerialNo = 1;
}

const Rules rules {ReadStory, FinishBook};
const OnSample onSample {VisitFestival};

}  // namespace
}  // namespace server
