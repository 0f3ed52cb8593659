#include "libs/utilities/Json.h"
#include "protocol/Account.h"
#include "protocol/Gifts.h"
#include "protocol/GuildWars.h"
#include "protocol/Guilds.h"
#include "protocol/Raids.h"
#include "rules/raids/RaidRows.h"
#include "server/people/GuildDays.h"
#include "server/people/Habits.h"
#include "server/rules/WarHits.h"
#include "tests/server/Asking.h"

#include <gtest/gtest.h>
#include <set>

namespace server {
namespace {

using enum GuildMemberType;
using Join = M2C_JoinGuild::ResultType;

struct GuildRules : testing::Test, Asking<Sample::Mid> {
    Ref<GuildLoadData> Load() { return Ask(C2M_OpenWndLoadGuild())->Data; }
    void Lead(uint32_t guild = 0) {
        Server.Change([&](Player& player) { EnterGuild(player, GuildId(guild), Leader); });
    }
    /// Null for whoever has nothing to do with the guild.
    Ref<GuildMemberClient> Member(const Guid& who) {
        const Ref<GuildLoadData> guild = Load();
        for (const Ref<GuildMemberClient>& member : guild->Members) {
            if (member->AccountId == who) return member;
        }
        return nullptr;
    }
};

TEST_F(GuildRules, AnApplicationIsAnsweredWhenTheLeaderDropsBy) {
    const auto found = Ask(C2M_SearchGuild {.JoinConditionAll = true, .AtmosphereAll = true})->Datas;
    ASSERT_FALSE(found.IsEmpty());
    const Guid guild = found.First()->Guild->Id;
    EXPECT_EQ(Ask(C2M_JoinGuild {.GuildId = guild})->Result, Join::Success);
    EXPECT_EQ(Ask(C2M_JoinGuild {.GuildId = guild})->Result, Join::AlreadyRequest);
    EXPECT_FALSE(Load()->HaveGuild);
    const DateTime answer = NextVisit(PersonId(Known::GuildLeader), Server.Now());
    Server.SetTime(answer);
    const Ref<GuildLoadData> joined = Load();
    EXPECT_TRUE(joined->HaveGuild);
    EXPECT_EQ(joined->Guilds.First()->Id, guild);
    EXPECT_EQ(joined->Guilds.First()->MemberCnt, 29);
    EXPECT_TRUE(Server.Player().Get<M2C_LoadGuild>()->HaveGuild);

    EXPECT_EQ(Ask(C2M_LeaveGuild())->Result, M2C_LeaveGuild::ResultType::Success);
    EXPECT_EQ(Ask(C2M_JoinGuild {.GuildId = guild})->Result, Join::LimitTime);
    Server.Advance(TimeSpan::Days(1));
    EXPECT_EQ(Ask(C2M_JoinGuild {.GuildId = guild})->Result, Join::Success);
}

TEST_F(GuildRules, AnInvitationCanBeTakenOrLeft) {
    const Ref<GuildLoadData> asked = Load();
    ASSERT_EQ(asked->Members.Count(), 1u);
    EXPECT_EQ(asked->Members.First()->MemberType, Inviter);
    const Guid guild = asked->Guilds.First()->Id;
    EXPECT_EQ(Ask(C2M_JoinGuild {.GuildId = guild})->Result, Join::AlreadyInvite);
    EXPECT_TRUE(Ask(C2M_InviteApplyGuild {.GuildId = guild})->Data->HaveGuild);
    Server.Become(Sample::Mid);
    EXPECT_FALSE(Ask(C2M_InviteRejectGuild {.GuildId = guild})->Data->HaveGuild);
    EXPECT_EQ(Ask(C2M_InviteApplyGuild {.GuildId = guild})->Result, M2C_InviteApplyGuild::ResultType::TargetNotExist);
}

TEST_F(GuildRules, AFoundedGuildGrows) {
    const auto founded = Ask(C2M_CreateGuild {.Name = "Teapots", .Announce = "Hello", .JoinConditionType = GuildJoinConditionType::Apply});
    ASSERT_EQ(founded->Result, M2C_CreateGuild::ResultType::Success);
    const Guid newcomer = PersonId(Known::Newcomer);
    EXPECT_EQ(Member(newcomer)->MemberType, Joiner);
    EXPECT_EQ(Ask(C2M_JoinApplyGuild {.AccountId = newcomer})->Result, M2C_JoinApplyGuild::ResultType::Success);
    EXPECT_EQ(Member(newcomer)->MemberType, GuildMemberType::Member);
    EXPECT_EQ(Member(newcomer)->Name, "Sprout");

    Server.Advance(TimeSpan::Days(2));
    const uint32_t candidates = Load()->Members.Count() - 2;
    EXPECT_GT(candidates, 1u);
    Ask(C2M_EditGuild {.Announce = "Come in!"});
    Server.Advance(TimeSpan::Days(2));
    EXPECT_GT(Load()->Guilds.First()->MemberCnt, 3);
    EXPECT_EQ(Ask(C2M_DisbandGuild())->Result, M2C_DisbandGuild::ResultType::GuildHaveOtherMember);
}

TEST_F(GuildRules, WhoeverJoinsHasJustBeenInTheGame) {
    Ask(C2M_CreateGuild {.Name = "Teapots", .JoinConditionType = GuildJoinConditionType::Free});
    for (int day = 0; day < 10; ++day) {
        Server.Advance(TimeSpan::Days(1));
        const Ref<GuildLoadData> guild = Load();
        for (const Ref<GuildMemberClient>& member : guild->Members)
            EXPECT_LT(member->CreateTime - member->LoginTime, TimeSpan::Hours(3)) << member->Name;
    }
    EXPECT_GT(Load()->Members.Count(), 25u);
}

TEST_F(GuildRules, WhoeverHelpsInARaidWasInTheGameToday) {
    Lead();
    Array<uint32_t> bosses;
    for (Row<RaidBossSetting> boss : SampleTables().RaidBoss) bosses.Add(boss->Id);
    int helpers = 0;
    for (int hour = 0; hour < 12; ++hour) {
        Server.Advance(TimeSpan::Hours(1));
        const Ref<GuildLoadData> guild = Load();
        const auto list = Ask(C2M_GetRaidList {.RaidBossSettingIds = bosses});
        for (const Ref<RaidClient>& raid : list->raids) {
            for (const Ref<RaidDmgData>& helper : raid->Dmgs) {
                const auto member = Find(guild->Members, &GuildMemberClient::AccountId, helper->AccountId);
                if (!member) continue;
                ++helpers;
                EXPECT_LT(helper->LastDmgUpdateTime - member->LoginTime, TimeSpan::Hours(13)) << member->Name;
            }
        }
    }
    EXPECT_GT(helpers, 0);
}

TEST_F(GuildRules, NobodysWordsChange) {
    Lead();
    std::map<Guid, Text> words;
    for (int hour = 0; hour < 5 * 24; hour += 8) {
        Ask(C2M_SendGuildMsg {.InfoType = MsgInfoType::Message, .ContentText = "Hello!"});
        Server.Advance(TimeSpan::Hours(8));
        const Ref<GuildLoadData> guild = Load();
        for (const Ref<GuildMsgData>& message : guild->Msgs)
            EXPECT_EQ(words.emplace(message->Id, message->ContentText).first->second, message->ContentText);
    }
}

TEST_F(GuildRules, NobodyAnswersBeforeJoining) {
    Ask(C2M_CreateGuild {.Name = "Teapots", .JoinConditionType = GuildJoinConditionType::Apply});
    Ask(C2M_SendGuildMsg {.InfoType = MsgInfoType::Message, .ContentText = "Hello!"});
    Server.Advance(TimeSpan::Hours(20));
    Ask(C2M_JoinApplyGuild {.AccountId = PersonId(Known::Newcomer)});
    EXPECT_FALSE(Find(Load()->Msgs, &GuildMsgData::AccountId, PersonId(Known::Newcomer)));
    Server.Advance(TimeSpan::Hours(20));
    EXPECT_TRUE(Find(Load()->Msgs, &GuildMsgData::AccountId, PersonId(Known::Newcomer)));
}

TEST_F(GuildRules, AFoundedGuildHasDoneNothingInTheWar) {
    Server.Change([](Player& player) {
        OwnWar& own = player.Kept<OwnWar>();
        own.Start = PeriodStart(player, Period::Weekly);
        own.Score->GuildId = GuildId(0);
        own.Score->TotalGetRes = 900;
        own.Hits = {New<GuildWarBossDmgData>(
            {.GuildId = GuildId(0), .SerialNo = 1, .AccountId = player.Id(), .Dmg = 100, .DmgTime = player.Now.AddMinutes(-1)})};
    });
    Ask(C2M_CreateGuild {.Name = "Teapots", .JoinConditionType = GuildJoinConditionType::Apply});
    Ask(C2M_JoinApplyGuild {.AccountId = PersonId(Known::Newcomer)});
    const auto scores = Ask(C2M_LoadSelfGuildWarRanking())->scores;
    EXPECT_EQ(scores.Count(), 2u);
    for (const Ref<GuildWarPlayerScoreClient>& score : scores)
        EXPECT_EQ(score->Dmg + score->Guerrillas + score->Explores + score->TotalGetRes, 0) << score->DisplayName;
}

TEST_F(GuildRules, EachRankHasItsOwnRights) {
    using enum M2C_KickGuild::ResultType;
    const Guid deputy = PersonId(Known::Veteran), member = PersonId(5);
    struct {
        GuildMemberType Rank;
        const Guid& Whom;
        M2C_KickGuild::ResultType Kick;
        M2C_TransLeaderGuild::ResultType HandOver;
    } const cases[] {
        {GuildMemberType::Member, member, NoAuthor, M2C_TransLeaderGuild::ResultType::OnlyLeaderCan},
        {ViceLeader, member, Success, M2C_TransLeaderGuild::ResultType::OnlyLeaderCan},
        {ViceLeader, deputy, NoAuthor, M2C_TransLeaderGuild::ResultType::OnlyLeaderCan},
        {Leader, member, Success, M2C_TransLeaderGuild::ResultType::TargetNeedViceLeader},
        {Leader, deputy, NoAuthor, M2C_TransLeaderGuild::ResultType::Success},
    };
    for (const auto& [rank, whom, kick, handOver] : cases) {
        Server.Become(Sample::Mid);
        Server.Change([&](Player& player) { EnterGuild(player, GuildId(0), rank); });
        EXPECT_EQ(Ask(C2M_TransLeaderGuild {.AccountId = whom})->Result, handOver);
        if (handOver == M2C_TransLeaderGuild::ResultType::Success) continue;
        EXPECT_EQ(Ask(C2M_KickGuild {.AccountId = whom})->Result, kick);
        EXPECT_EQ(!Member(whom), kick == Success);
    }
}

TEST_F(GuildRules, ALeaderInvitesAndPromotes) {
    Lead();
    Ask(C2M_EditGuild {.LevelLimitStepType = GuildLevelLimitStepType::Setp3});
    const auto found = Ask(C2M_SearchPlayerForGuild())->Datas;  // names only who may be invited
    ASSERT_GT(found.Count(), 1u);
    EXPECT_NE(Ask(C2M_SearchPlayerForGuild())->Datas.Last()->Id, found.Last()->Id);  // a refresh brings others
    const Guid first = found[0]->Id, second = found[1]->Id;
    for (const Guid& who : {first, second})
        EXPECT_EQ(Ask(C2M_InviteGuild {.AccountId = who})->Result, M2C_InviteGuild::ResultType::Success);
    EXPECT_EQ(Ask(C2M_InviteGuild {.AccountId = first})->Result, M2C_InviteGuild::ResultType::AlreadyInvite);
    EXPECT_EQ(Ask(C2M_InviteCancelGuild {.AccountId = first})->Result, M2C_InviteCancelGuild::ResultType::Success);
    EXPECT_FALSE(Member(first));
    EXPECT_EQ(Member(second)->MemberType, Inviter);

    using enum M2C_SetMemberGuild::ResultType;
    auto promote = [&](const Guid& who) { return Ask(C2M_SetMemberGuild {.AccountId = who, .MemberType = ViceLeader})->Result; };
    Array<Guid> members = Empty;
    const Ref<GuildLoadData> guild = Load();
    for (const auto& member : guild->Members) {
        if (member->MemberType == GuildMemberType::Member) members.Add(member->AccountId);
    }
    uint32_t promoted = 0;
    while (promote(members[promoted]) == Success) ++promoted;
    EXPECT_GT(promoted, 0u);
    EXPECT_EQ(promote(members[promoted]), ViceLeaderMax);
    EXPECT_EQ(Ask(C2M_SetMemberGuild {.AccountId = members[0], .MemberType = GuildMemberType::Member})->Result, Success);
    EXPECT_EQ(promote(members[promoted]), Success);
}

TEST_F(GuildRules, WhoeverIsInvitedToAFullGuildJoinsAfterAPlaceIsFree) {
    Lead();  // one place is free
    const auto found = Ask(C2M_SearchPlayerForGuild())->Datas;
    for (const Guid& who : {found[0]->Id, found[1]->Id}) Ask(C2M_InviteGuild {.AccountId = who});
    auto members = [&] { return Load()->Guilds.First()->MemberCnt; };
    Server.Advance(TimeSpan::Days(10));
    ASSERT_EQ(members(), 30);
    ASSERT_EQ(Ask(C2M_KickGuild {.AccountId = PersonId(5)})->Result, M2C_KickGuild::ResultType::Success);
    EXPECT_EQ(members(), 29);
    Server.Advance(TimeSpan::Days(10));
    EXPECT_EQ(members(), 30);
}

TEST_F(GuildRules, DonationsStayWhenTheDonorIsSentAway) {
    Lead();
    const Ref<GuildLoadData> before = Load();
    const auto donor = std::ranges::find_if(before->Members, [](const Ref<GuildMemberClient>& member) {
        return member->MemberType == GuildMemberType::Member && member->DonateToday > 0 && member->DonateYesterday > 0;
    });
    ASSERT_NE(donor, before->Members.end());
    const Ref<GuildClient> guild = before->Guilds.First();
    const Ref<GuildClient> after = Ask(C2M_KickGuild {.AccountId = (*donor)->AccountId})->Data->Guilds.First();
    EXPECT_EQ(after->DonateToday, guild->DonateToday);
    EXPECT_EQ(after->DonateYesterday, guild->DonateYesterday);
    EXPECT_EQ(after->DonateAccumulation, guild->DonateAccumulation);
}

TEST_F(GuildRules, DonationsCanReachTheBestRewards) {
    Lead();
    uint32_t best = 0;
    for (int day = 0; day < 14; ++day) {
        Server.Change([](Player& player) { player.Coins().Money = 10'000; });
        Ask(C2M_DonateGuild {.DonateValue = 10'000});
        Server.Advance(TimeSpan::Days(1));
        Server.Change([&](Player& player) { best = std::max(best, DonationStep(player, GuildId(0))); });
    }
    EXPECT_EQ(best, 4u);
}

TEST_F(GuildRules, NoSeatIsLuckyTwice) {
    Server.Change([](Player& player) {
        ChangeSettings(player, GuildId(0)).DonateAccumulation = player.Parameter(ParameterDefine::GuildCheckIn_5_Pos_Donate);
        for (int day = 0; day < 30; ++day) {
            player.Now = player.Now.AddDays(1);
            const Array<int32_t> lucky = LuckySeatsOf(player, GuildId(0));
            EXPECT_EQ(std::set(lucky.begin(), lucky.end()).size(), 5u) << day;
        }
    });
}

TEST_F(GuildRules, TheOthersPokeThePlayerToo) {
    Lead();
    int32_t pokes = 0;
    for (int week = 0; week < 3; ++week) {
        Server.Advance(TimeSpan::Days(7));
        Ask(C2M_ClientLogin {.ProtocolHash = GameServer::ProtocolHash()});
        const int32_t before = std::exchange(pokes, Server.Player().Get<M2C_LoadDesignation>()->RecordData->GuildPrickBeAmount);
        EXPECT_GT(pokes, before);
    }
    EXPECT_LT(pokes, 150) << "a title asks for 50";
}

TEST_F(GuildRules, SeatsDonationsAndMessagesGoOnThroughTheDay) {
    Lead();
    // Somebody sits already, and nobody moves when another comes.
    const Ref<GuildLoadData> noon = Load();
    ASSERT_FALSE(noon->CheckIns.IsEmpty());
    int32_t seat = 1;
    while (Find(noon->CheckIns, &GuildCheckInData::CheckInPos, seat)) ++seat;
    using CheckIn = M2C_CheckInGuild::ResultType;
    EXPECT_EQ(Ask(C2M_CheckInGuild {.Pos = noon->CheckIns.First()->CheckInPos})->Result, CheckIn::PosIsSelect);
    const auto checkedIn = Ask(C2M_CheckInGuild {.Pos = seat});
    EXPECT_EQ(checkedIn->UpdateGuildCheckIns.First()->CheckInPos, seat);
    EXPECT_EQ(checkedIn->ShowResult.Count(), 1u);
    EXPECT_EQ(Ask(C2M_CheckInGuild {.Pos = seat})->Result, CheckIn::IsCheckIn);
    // There are titles for those who come early.
    Array<int32_t> timesAtPlace(noon->CheckIns.Count());
    timesAtPlace.Add(1);
    EXPECT_EQ(checkedIn->DesignationRecord->GuildCheckInOrderLog, ToJson(timesAtPlace));

    const uint32_t money = Server.Player().Coins().Money;
    const auto donated = Ask(C2M_DonateGuild {.DonateValue = 8'000});
    EXPECT_EQ(donated->UpdateCoin->Money, money - 8'000);
    EXPECT_FALSE(donated->HaveReset);
    EXPECT_EQ(Ask(C2M_DonateGuild {.DonateValue = 8'000})->Result, M2C_DonateGuild::ResultType::OverMaxDonate);
    EXPECT_EQ(Ask(C2M_SendGuildMsg {.InfoType = MsgInfoType::Message, .ContentText = "Hello!"})->Data->Msgs.Last()->ContentText, "Hello!");
    EXPECT_EQ(Ask(C2M_SendGuildMsg {.InfoType = MsgInfoType::Message, .ContentText = "Hello?"})->Result,
              M2C_SendGuildMsg::ResultType::InMinSec);
    for (const uint32_t sticker : {1, 2, 1}) {
        Server.Advance(TimeSpan::Minutes(1));
        EXPECT_EQ(Ask(C2M_SendGuildMsg {.InfoType = MsgInfoType::MessagePic, .StickerId = sticker})->Data->Msgs.Last()->ContentText,
                  Format("sticker_{0}", sticker));
    }
    EXPECT_EQ(Server.Player().Extension().GuildStickersUse, "[1,2]");

    Server.Advance(TimeSpan::Hours(8));
    const Ref<GuildLoadData> evening = Load();
    EXPECT_GT(evening->CheckIns.Count(), noon->CheckIns.Count() + 1);
    for (const Ref<GuildCheckInData>& early : noon->CheckIns)
        EXPECT_EQ(Find(evening->CheckIns, &GuildCheckInData::CheckInPos, early->CheckInPos)->AccountId, early->AccountId);
    EXPECT_GT(evening->Guilds.First()->DonateToday, 8'000);
    EXPECT_GT(evening->Msgs.Last()->CreateTime, Server.Now().AddHours(-8));

    const uint32_t gifts = Server.Player().Get<M2C_LoadGiftBoxs>()->Datas.Count();
    Server.Advance(TimeSpan::Days(1));
    const Ref<GuildLoadData> nextDay = Load();
    EXPECT_GT(nextDay->Guilds.First()->DonateAccumulation, evening->Guilds.First()->DonateAccumulation);
    EXPECT_EQ(Member(Server.Player().Id())->DonateYesterday, 8'000);
    EXPECT_NE(Member(Server.Player().Id())->DonateRewardListId, 0u);
    EXPECT_FALSE(Find(nextDay->CheckIns, &GuildCheckInData::AccountId, Server.Player().Id()));
    const uint32_t rewarded = Server.Player().Get<M2C_LoadGiftBoxs>()->Datas.Count();
    EXPECT_GT(rewarded, gifts);
    Ask(C2M_DonateGuild {.DonateValue = 500});
    Server.Advance(TimeSpan::Days(4));
    Load();
    EXPECT_GT(Server.Player().Get<M2C_LoadGiftBoxs>()->Datas.Count(), rewarded);
    EXPECT_EQ(Ask(C2M_CheckInGuild {.Pos = 31})->Result, CheckIn::PosNumError);
}

}  // namespace
}  // namespace server
