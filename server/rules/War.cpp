#include "server/rules/War.h"

#include "protocol/Gifts.h"
#include "protocol/Guilds.h"
#include "rules/account/AccountRows.h"
#include "rules/guilds/GuildProcess.h"
#include "rules/quests/QuestRows.h"
#include "server/Wording.h"
#include "server/rules/Battle.h"
#include "server/rules/Explores.h"
#include "settings/StringWrap.h"

namespace server {

static constexpr Habit kPatrols {.Name = "GuildWarPatrols", .Amount = 5, .EveryVisits = 3};
static constexpr Habit kFinds {.Name = "GuildWarFinds", .Amount = 5};
static constexpr Habit kGifts {.Name = "GuildWarGifts", .Amount = 8};

/// Sends what the heroes who are still out have found into the gift box.
static void BringHome(Player& player, const OwnWar& own) {
    for (const Ref<GuildWarExploreData>& trip : own.Explores) {
        const Row<GuildWarExploreSetting> explore = player.Tables.GuildWarExplores.Find(trip->ExploreId);
        if (!explore || trip->HeroIds.IsEmpty()) continue;
        for (const AwardItem& item : DrawFinds(player, *explore, trip->HeroIds).Items)
            player.SendGift(GiftBoxType::Item, item.ItemId, item.Amount, CaptionToken("War.GiftFound"));
    }
}

War::War(Player& player, const Guid& guildId) : War(player, guildId, Begin(player, guildId)) {}

DateTime War::Begin(Player& player, const Guid& guildId) {
    const DateTime start = PeriodStart(player, Period::Weekly);
    OwnWar& own = player.Kept<OwnWar>();
    if (own.Start == start && own.Score->GuildId == guildId) return start;
    BringHome(player, own);
    if (!own.Score->GuildId.IsEmpty()) {
        War last(player, own.Score->GuildId, own.Start);
        last.RewardFallen();
        const GuildWarSetting& xml = *last.Xml;
        const bool isHeld = xml.Open && xml.StartTime < last.Record->EndTime && InWindow(own.Start, DateTime(), xml.EndTime);
        const bool wasHeld = isHeld || !own.Hits.IsEmpty();  // the tables may have closed it since
        if (wasHeld && own.Score->GuildId == guildId) last.RewardWinners();
    }
    own.EarlierHits.AddRange(own.Hits);
    own.EarlierHits.RemoveIf([&](const Ref<GuildWarBossDmgData>& hit) { return hit->DmgTime < start.AddDays(-7); });
    own = {.Start = start, .Score = New<GuildWarPlayerScoreData>({.GuildId = guildId}), .EarlierHits = own.EarlierHits};
    // Whoever comes back to a guild is not paid again for the bosses that had fallen before.
    own.Rewarded = War(player, guildId, start).Record->Bosses.Count() - 1;
    return start;
}

War::War(Player& player, const Guid& guildId, DateTime start) : _player(player), _stays(StaysIn(player, guildId)) {
    Record->Id = Xml->Id;
    Record->StartTime = start;
    Record->EndTime = Record->StartTime + kLengthOfWar;
    Record->State = Xml->IsOpenTime(player.Now) && player.Now < Record->EndTime ? GuildWarState::Open : GuildWarState::Closed;
    Record->SelfScore = New<GuildWarScoreClient>();
    Record->SelfScore->GuildId = guildId;
    Record->SelfScore->WarId = Xml->Id;
    Fight();
    Rank();
    CountFinds();
    // Heroes who have fought today may fight the latest boss, too, until the player has attacked it.
    if (const Ref<GuildMemberData> member = OwnMembership(player)) {
        Record->Bosses.Last()->SelfLastLaunchHeros = player.Today(member->TodayWarHero, member->TodayWarUpdateTime);
    }
    Record->Skills = Skills();
    Record->SelfExplores = Own.Explores;
}

Ref<GuildWarBossClient> War::BossOf(uint32_t serialNo) const {
    Ref<GuildWarBossClient> found;
    for (const Ref<GuildWarBossClient>& boss : Record->Bosses) {
        if (RowOf(boss->SerialNo)->SerialNo == RowOf(serialNo)->SerialNo) found = boss;
    }
    return found;
}

bool War::IsBeaten(uint32_t serialNo) const {
    const Ref<GuildWarBossClient> boss = Find(Record->Bosses, &GuildWarBossClient::SerialNo, serialNo);
    return boss && boss->Hp == 0;
}

Ref<GuildWarSkillData> War::SkillOf(const GuildWarSkillSetting& skill) const {
    auto record = New<GuildWarSkillData>({.WarId = Xml->Id, .SkillId = skill.SkillId});
    const Ref<GuildWarSkillData> own = Find(Own.Gifts, &GuildWarSkillData::SkillId, skill.SkillId);
    // The later a skill opens, the less the others care for it.
    record->Exp = Total(kGifts, Record->StartTime) / (1 + 2 * int64_t {skill.PreBossSerialNo}) + (own ? own->Exp : 0);
    int64_t need = 0;
    while (skill.TryGetNextExp(record->Level, need) && record->Exp >= need) {
        record->Exp -= need;
        ++record->Level;
    }
    return record;
}

void War::RewardFallen() {
    for (const Ref<GuildWarBossClient>& boss : Record->Bosses) {
        if (boss->Hp > 0 || boss->SerialNo <= Own.Rewarded) continue;
        Own.Rewarded = boss->SerialNo;
        if (!boss->SelfLastLaunch) continue;
        const Row<GuildWarBossSetting> xml = RowOf(boss->SerialNo);
        CountBeatenGroup(_player, _player.Tables.Stage.Find(xml->StageId)->MonsterGroup);
        for (const AwardItem& item : xml->NormalItems)
            _player.SendGift(GiftBoxType::Item, item.ItemId, item.Amount, CaptionToken("War.GiftPart"));
        const Ref<GuildWarBossDmgClient> own = Find(boss->Dmgs, &GuildWarBossDmgClient::AccountId, _player.Id());
        if (own->DmgTime != boss->EndTime) continue;
        for (const AwardItem& item : xml->KillItems)
            _player.SendGift(GiftBoxType::Item, item.ItemId, item.Amount, CaptionToken("War.GiftKill"));
    }
}

void War::RewardWinners() {
    auto sendAll = [&](const Array<Ref<BaseItem>>& items, const Text& comment) {
        for (const Ref<BaseItem>& item : items) _player.SendGift(GiftBoxType::Item, item->ItemId, item->Amount, comment);
    };
    const int32_t rank = RankInWar(_player, Record->StartTime, Record->SelfScore->GuildId);
    if (const auto prize = _player.Tables.GuildWarRankingRewardGroup.GetGuildWarRankingReward(Xml->Id, rank)) {
        const Text comment = StringWrap::CreateSettingToken(*prize, &GuildWarRankingRewardSetting::RewardContentText);
        sendAll(prize->Items, comment);
        _player.SendHonours(prize->AchievementQuestId, prize->GuildStickersId, comment);
    }

    Array<Ref<GuildWarPlayerScoreData>> scores;
    for (const Ref<GuildWarPlayerScoreClient>& score : Record->PlayerScores) scores.Add(score);
    for (Row<DesignationSetting> title : _player.Tables.Designations) {
        const Ref<GuildWarPlayerScoreData> winner = DesignationSetting::GetGuildDesignationPlayer(scores, title->DesignationType);
        if (!winner || winner->AccountId != _player.Id()) continue;
        _player.GrantGuildTitle(title->Id);
        sendAll(title->Items, CaptionToken("War.GiftTitle"));
    }
}

Ref<GuildWarPlayerScoreClient> War::ScoreOf(const Guid& who) {
    return Find(Record->PlayerScores, &GuildWarPlayerScoreClient::AccountId, who);
}

int64_t War::Total(const Habit& habit, DateTime since) const {
    int64_t total = 0;
    for (const GuildStay& stay : _stays) {
        if (stay.AccountId == _player.Id()) continue;
        total += AmountDone(stay.AccountId, habit, std::max(since, stay.Since), std::min(Until(), stay.Until));
    }
    return total;
}

void War::AddBoss(uint32_t serialNo) {
    auto boss = New<GuildWarBossClient>();
    boss->GuildId = Record->SelfScore->GuildId;
    boss->WarId = Xml->Id;
    boss->SerialNo = serialNo;
    boss->Hp = _hits.FullHp(serialNo);
    boss->Dmgs = Empty;
    boss->SelfLastLaunchHeros = Empty;
    Record->Bosses.Add(boss);
}

void War::Fight() {
    const Guid guildId = Record->SelfScore->GuildId;
    for (const Guid& who : MembersOf(_player, guildId)) Record->PlayerScores.Add(Show<GuildWarPlayerScoreClient>(_player, who));
    AddBoss(1);
    for (const WarHit& hit : _hits.Of(guildId, Record->StartTime, Until())) {
        Count(*Record->Bosses.Last(), hit);
        if (hit.IsLast) AddBoss(hit.SerialNo + 1);
    }
}

void War::Count(GuildWarBossClient& boss, const WarHit& hit) {
    boss.Hp -= hit.Damage;
    Ref<GuildWarBossDmgClient> entry = Find(boss.Dmgs, &GuildWarBossDmgClient::AccountId, hit.AccountId);
    if (!entry) {
        entry = Show<GuildWarBossDmgClient>(_player, hit.AccountId);
        boss.Dmgs.Add(entry);
    }
    entry->Dmg += hit.Damage;
    entry->DmgTime = hit.Time;
    boss.SelfLastLaunch |= hit.AccountId == _player.Id();
    if (hit.IsLast) boss.EndTime = hit.Time;

    auto add = [&](auto& score) {
        score.Dmg += hit.Damage;
        score.Score += hit.Score;
        score.ScoreTime = hit.Time;
    };
    add(*Record->SelfScore);
    const Ref<GuildWarPlayerScoreClient> member = ScoreOf(hit.AccountId);
    if (!member) return;  // has left the guild
    add(*member);
    if (!hit.IsLast) return;
    member->KillTime = hit.Time;
    ++member->Kills;
}

void War::Rank() {
    for (const Ref<GuildWarPlayerScoreClient>& score : Record->PlayerScores) {
        score->GuildId = Record->SelfScore->GuildId;
        score->WarId = Xml->Id;
        const bool isOwn = score->AccountId == _player.Id();
        const DateTime since = std::max(Record->StartTime, MembershipOf(_player, score->AccountId).CreateTime);
        auto fill = [&](auto amount, auto time, const Habit& habit, auto measure) {
            if (isOwn) {
                (*score).*amount = (*Own.Score).*amount;
                (*score).*time = (*Own.Score).*time;
                return;
            }
            const int64_t done = measure(score->AccountId, habit, since, Until());
            (*score).*amount = static_cast<std::remove_reference_t<decltype((*score).*amount)>>(done);
            if (done > 0) (*score).*time = LastVisit(score->AccountId, Until());
        };
        fill(&GuildWarPlayerScoreData::TotalGetRes, &GuildWarPlayerScoreData::TotalGetResTime, kGifts, AmountDone);
        fill(&GuildWarPlayerScoreData::Guerrillas, &GuildWarPlayerScoreData::GuerrillaTime, kPatrols, TimesDone);
        fill(&GuildWarPlayerScoreData::Explores, &GuildWarPlayerScoreData::ExploreTime, kFinds, TimesDone);
        if (isOwn) score->Res = Own.Score->Res;
    }
    std::ranges::stable_sort(Record->PlayerScores, std::greater {}, [](const auto& score) { return score->Score; });
    for (int32_t rank = 0; const Ref<GuildWarPlayerScoreClient>& score : Record->PlayerScores) score->Ranking = ++rank;
}

/// What the members have found around the bosses that are beaten.
void War::CountFinds() {
    for (const Ref<GuildWarBossClient>& boss : Record->Bosses) {
        if (boss->Hp > 0) continue;
        const Ref<GuildWarBossData> own = Find(Own.Finds, &GuildWarBossData::SerialNo, boss->SerialNo);
        boss->Res = static_cast<uint32_t>(Total(kFinds, boss->EndTime)) + (own ? own->Res : 0);
        boss->Res = std::min(boss->Res, RowOf(boss->SerialNo)->ExploreMaxRes);
    }
}

Array<Ref<GuildWarSkillData>> War::Skills() const {
    Array<Ref<GuildWarSkillData>> skills = Empty;
    for (Row<GuildWarSkillSetting> skill : _player.Tables.GuildWarSkillGroup.GetSkill(Xml->Id)) {
        if (skill->PreBossSerialNo == 0 || IsBeaten(skill->PreBossSerialNo)) skills.Add(SkillOf(*skill));
    }
    return skills;
}

Ref<GuildMemberData> MembershipToday(Player& player) {
    const Ref<GuildMemberData> own = OwnMembership(player);
    if (!own) return nullptr;
    const GuildWarToday today = GuildProcess::GetNowTodayWar(player.Now, *own, player.ResetTime());
    own->TodayWarTimes = today.Times;
    own->TodayWarHero = today.Heros.IsEmpty() ? Empty : today.Heros;
    own->TodayCostAP = today.CostAP;
    own->TodayUseRes = today.UseRes;
    own->TodayWarUpdateTime = player.Now;
    return own;
}

Ref<ShowGetResult> GrantSupplies(Player& player, GuildWarPlayerScoreData& score, uint32_t amount) {
    score.Res += amount;
    score.TotalGetRes += amount;
    score.TotalGetResTime = player.Now;
    player.Count(QuestTargetType::GuildWarGetRes, amount);
    return New<ShowGetResult>(
        {.ShowType = ShowGetType::Item, .ShowId = player.Parameter(ParameterDefine::ItemShow_GuildWarResItemId), .ShowAmount = amount});
}

}  // namespace server
