#include "core/alerts/AlertMessage.h"
#include "protocol/Guilds.h"
#include "rules/guilds/GuildProcess.h"
#include "state/managers/CoinManager.h"
#include "state/managers/GuildManager.h"
#include "tests/state/StateClient.h"

namespace game {

namespace {

class GuildState : public StateClient {
protected:
    GuildManager& Guild = Service<GuildManager>();

    static Ref<GuildMemberClient> Player(uint8_t id, GuildMemberType type) {
        return New<GuildMemberClient>({{.AccountId = Id(id), .MemberType = type, .DonateToday = 7}});
    }
    static Ref<GuildCheckInData> Seat(int32_t place, uint8_t id, DateTime time) {
        return New<GuildCheckInData>({.CheckInPos = place, .AccountId = Id(id), .UpdateTime = time});
    }
    Ref<GuildLoadData> Lanterns() const {
        using enum GuildMemberType;
        return New<GuildLoadData>({.HaveGuild = true,
                                   .Guilds = {New<GuildClient>({{.Name = "Lanterns", .DonateToday = 50, .DonateUpdateTime = Today}})},
                                   .Members = {Player(1, Leader), nullptr, Player(2, ViceLeader), Player(3, Joiner), Player(4, Inviter)},
                                   .CheckIns = {Seat(1, 1, Today), Seat(2, 2, Yesterday)}});
    }
    template <class Reply>
    static Text Refusal(int code) {
        EXPECT_TRUE(GuildManager::CheckShowError(New<Reply>({.Result = static_cast<Reply::ResultType>(code)})));
        return TakeAlert();
    }
};

}  // namespace

TEST_F(GuildState, EachReplyReplacesTheGuildWhole) {
    Receive<M2C_LoadGuild>({.Stickers = {New<GuildSticker>({.StickersId = 1}), nullptr, New<GuildSticker>({.StickersId = 2})}});
    Receive<M2C_CreateGuild>({.UpdateCoinData = New<CoinData>({.Money = 40}), .Data = Lanterns()});
    EXPECT_EQ(Guild.GuildName(), "Lanterns");
    EXPECT_EQ(Service<CoinManager>().Money(), 40u);
    EXPECT_EQ(Guild.MamberAmount(), 2);
    EXPECT_EQ(Guild.ViceLeaderAmount(), 1);
    EXPECT_EQ(Guild.ApplyMemberAmount(), 1);

    Receive<M2C_KickGuild>({.Result = M2C_KickGuild::ResultType::NoAuthor, .Data = New<GuildLoadData>()});
    EXPECT_TRUE(Guild.HaveGuild());

    Ref<GuildLoadData> data = Lanterns();
    data->Guilds = Empty;
    Receive<M2C_EditGuild>({.Data = data});
    EXPECT_FALSE(Guild.Guild());
    EXPECT_EQ(Guild.GuildName(), "");
    EXPECT_EQ(Guild.MamberAmount(), 2);
    EXPECT_EQ(Guild.GetMemberDonateToday(Id(1), Now, kReset), 0);

    data->HaveGuild = false;
    data->ThisRank = 4;
    Receive<M2C_LeaveGuild>({.Data = data});
    EXPECT_TRUE(Guild.Members().IsEmpty());
    EXPECT_EQ(Guild.ThisGuildWarRank(), 4);

    Receive<M2C_LoadGuild>({});
    EXPECT_TRUE(Guild.IsStickersGet(2));
    EXPECT_FALSE(Guild.IsStickersGet(3));
}

TEST_F(GuildState, SeatsPokesAndDonationsLastOneDay) {
    Guild.UpdateData(Lanterns());
    Receive<M2C_CheckInGuild>({.UpdateGuildCheckIns = {Seat(3, 9, Now)}});
    EXPECT_EQ(Guild.CheckInCount(Now, kReset), 2);
    EXPECT_EQ(Guild.CheckInCount(Tomorrow, kReset), 0);
    EXPECT_EQ(Guild.GetCheckInClient(1, Now, kReset).Member, Guild.GetMember(Id(1)));
    EXPECT_FALSE(Guild.GetCheckInClient(2, Now, kReset).IsTaken);
    EXPECT_TRUE(Guild.GetCheckInClient(3, Now, kReset).IsTaken);  // by one who has left
    EXPECT_TRUE(Guild.IsCheckIn(Guild.GetMember(Id(1)), Now, kReset));
    EXPECT_FALSE(Guild.IsCheckIn(Guild.GetMember(Id(2)), Now, kReset));

    EXPECT_EQ(Guild.GetGuildDonateToday(Now, kReset), 50);
    EXPECT_EQ(Guild.GetMemberDonateToday(Id(1), Now, kReset), 7);  // the member's own time was never set
    EXPECT_EQ(Guild.GetMemberDonateToday(Id(1), Tomorrow, kReset), 0);
    EXPECT_EQ(Guild.GetMemberDonateToday(Id(3), Now, kReset), 0);

    Fill(Rows.Parameter, {{ParameterDefine::GuildPickAmountOneDay, 2}});
    auto self = New<GuildMemberData>({.PrickMembers = {Id(2)}, .PrickUpdateTime = Today});
    EXPECT_FALSE(Guild.CheckCanPickMembers(Now, self, Id(2)));
    EXPECT_TRUE(Guild.CheckCanPickMembers(Now, self, Id(3)));
    self->PrickMembers.Add(Id(5));
    EXPECT_FALSE(Guild.CheckCanPickMembers(Now, self, Id(3)));
    EXPECT_TRUE(Guild.CheckCanPickMembers(Tomorrow, self, Id(2)));
    EXPECT_FALSE(Guild.CheckCanPickMembers(Now, nullptr, Id(2)));
}

TEST_F(GuildState, TheLastLoginIsShownInItsLargestUnit) {
    ShowArguments({14043, 14044, 14045, 14046, 14047});
    for (auto [seconds, text] : {std::pair {25 * 3600, "14044: 1"},
                                 {7300, "14045: 2"},
                                 {60, "14046: 1"},
                                 {59, "14047: 59"},
                                 {0, "14047: 1"},
                                 {-90000, "14047: 1"}}) {
        EXPECT_EQ(Guild.GetShowLoginTime(Now - TimeSpan::Seconds(seconds)), Text("14043: ") + text);
    }
}

TEST_F(GuildState, RefusalsHaveTheirTexts) {
    EXPECT_FALSE(Guild.CheckShowError(New<M2C_CreateGuild>()));
    EXPECT_EQ(Refusal<M2C_CreateGuild>(2), "string#14802");
    EXPECT_EQ(Refusal<M2C_CreateGuild>(11), "string#14839");
    EXPECT_EQ(Refusal<M2C_InviteApplyGuild>(5), "string#14913");
    EXPECT_EQ(Refusal<M2C_CheckInGuild>(6), "string#14979");
    EXPECT_EQ(Refusal<M2C_SendGuildMsg>(9), "NoSticker");
    EXPECT_EQ(Refusal<M2C_SearchPlayerForGuild>(4), "");
    EXPECT_TRUE(Shown<AlertMessage>());
}

}  // namespace game
