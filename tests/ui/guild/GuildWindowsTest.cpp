#include "core/GData.h"
#include "core/MissedNews.h"
#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextInput.h"
#include "protocol/Account.h"
#include "server/GameServer.h"
#include "server/people/GuildLife.h"
#include "server/people/Guilds.h"
#include "server/people/Habits.h"
#include "state/managers/AccountExtensionManager.h"
#include "tests/client/TestClient.h"
#include "tests/ui/LateReply.h"
#include "tests/ui/Shows.h"
#include "tests/ui/guild/GuildWorld.h"
#include "ui/guild/GuildInfoWnd.h"
#include "ui/guild/GuildWnd.h"
#include "ui/guild/board/PageMsg.h"
#include "ui/guild/checkin/GuildCheckInWnd.h"
#include "ui/guild/donation/GuildDonateSendWnd.h"
#include "ui/guild/donation/GuildDonateShowSuccess.h"
#include "ui/guild/donation/PageDonate.h"
#include "ui/guild/join/CreateGuildWnd.h"
#include "ui/guild/join/GuildNonePage.h"
#include "ui/guild/join/GuildSearchWnd.h"
#include "ui/guild/main/GuildMainPage.h"
#include "ui/guild/members/GuildSetUpSureWnd.h"
#include "ui/guild/members/PageMamber.h"
#include "ui/home/MainWnd.h"
#include "ui/widgets/rewards/AwardOneGet.h"

using namespace game;

namespace {

using enum GuildMemberType;

Ref<GuildMsgData> Message(const GuildWorld& world, const Text& from, const Text& words) {
    return New<GuildMsgData>({.Id = Guid::NewGuid(),
                              .AccountId = world.IdOf(from),
                              .InfoType = MsgInfoType::Message,
                              .ContentText = words,
                              .CreateTime = GData::ServerTime()});
}

TEST_F(HomeClient, TheDailyCheckInComesBeforeTheGuild) {
    GuildWorld world(*this, Member);
    GuildWnd::Create();
    ASSERT_TRUE(Shown<GuildCheckInWnd>());
    Click<GuildCheckInWnd>("_closeBtn");  // leads in, even without a seat
    EXPECT_TRUE(Shown<GuildWnd>());
    PressBack();
    EXPECT_TRUE(Shown<MainWnd>());

    // Who has left a guild today needs no seat in the next.
    Service<AccountExtensionManager>().UpdateData(New<AccountExtensionData>({.GuildLeaveTime = GData::ServerTime()}));
    GuildWnd::Create();
    EXPECT_TRUE(Shown<GuildWnd>());
}

TEST_F(HomeClient, SeatIsTakenOnceADay) {
    GuildWorld world(*this, Member);
    auto seat = [&](int32_t pos, const Guid& who, bool isLucky = false) {
        return New<GuildCheckInData>(
            {.CheckInPos = pos, .AccountId = who, .IsCheckInLuckyPos = isLucky, .UpdateTime = GData::ServerTime()});
    };
    world.Data->CheckIns = {seat(1, world.IdOf("Ann")), seat(2, Guid::NewGuid())};
    world.Tell();
    GuildCheckInWnd::Create();
    Press("Seat1/_btn");
    EXPECT_TRUE(Sees("Ann"));
    PressBack();

    const Ref<ShowGetResult> reward = New<ShowGetResult>({.ShowType = ShowGetType::Item, .ShowId = 102, .ShowAmount = 10});
    Server.Reply<C2M_CheckInGuild>({.UpdateGuildCheckIns = {seat(3, world.Self(), true)}, .ShowResult = {reward}});
    Press("Seat3/_btn");
    Click<AlertYesNoWnd>("_sureBtn");
    EXPECT_EQ(Server.Last<C2M_CheckInGuild>()->Pos, 3);
    EXPECT_TRUE(Shown<AwardOneGet>());
    Pass(2);
    PressBack();
    EXPECT_FALSE(CanPress("Seat4/_btn"));
}

TEST_F(HomeClient, BoardShowsWhatWasWrittenAndKeepsWhatIsRefused) {
    GuildWorld world(*this, Member);
    world.Data->Msgs = {Message(world, "Ann", "<size=90>Hello</size>")};
    world.Tell();
    GuildWnd::CreateWithOutCheckIn();
    EXPECT_TRUE(Sees("<size=90>Hello</size>"));

    Type("_msgInput", "  ");
    Press("_sendMsgBtn");
    EXPECT_FALSE(Server.Last<C2M_SendGuildMsg>());
    Type("_msgInput", "It's me");
    Server.Reply<C2M_SendGuildMsg>({.Result = M2C_SendGuildMsg::ResultType::InMinSec});
    Press("_sendMsgBtn");
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(14967));
    PressBack();
    EXPECT_TRUE(Sees("It's me"));

    world.Data->Msgs.Add(Message(world, "Ann", "Welcome!"));
    Server.Reply<C2M_SendGuildMsg>({.Data = world.Data});
    Press("_sendMsgBtn");
    EXPECT_EQ(Server.Last<C2M_SendGuildMsg>()->ContentText, "It’s me");
    EXPECT_TRUE(Sees("Welcome!"));
    EXPECT_FALSE(Sees("It's me"));
}

TEST_F(HomeClient, JoiningChangesTheRowOrThePage) {
    GuildWorld world(*this, Member);
    const Ref<GuildLoadData> joined = world.Data;
    const Ref<GuildClient> guild = joined->Guilds.First();
    const Ref<GuildMemberClient> asked = New<GuildMemberClient>({{.GuildId = guild->Id, .AccountId = world.Self(), .MemberType = Joiner}});
    world.Data = New<GuildLoadData>({.Guilds = Empty, .Members = Empty});
    world.Tell();
    Server.Reply<C2M_SearchGuild>({.Datas = {New<SearchGuildData>({.Guild = guild})}});
    Server.Reply<C2M_JoinGuild>({.Data = New<GuildLoadData>({.Guilds = {guild}, .Members = {asked}})});
    Server.Reply<C2M_JoinCancelGuild>({.Data = world.Data});
    GuildWnd::Create();
    Settle();
    const Vector2 place = Engine.PlaceOf(Widget(CellOf<GuildNonePage>("_scroller", 0), "_joinBtn"));
    for (int click = 0; click < 2; ++click) {  // a double click does not withdraw the request
        Engine.Press(place);
        Engine.Release();
        while (IsWaiting()) Engine.Step(1, 0);
    }
    Press("_infoBtn");
    EXPECT_FALSE(CanPress(Widget<GuildInfoWnd>("_joinBtn")));  // the player has asked already
    PressBack();
    Press("Withdraw");
    Server.Reply<C2M_JoinGuild>({.Data = joined});
    Press("_infoBtn");
    Click<GuildInfoWnd>("_joinBtn");
    EXPECT_TRUE(Sees(GetString(14301)));
}

TEST_F(HomeClient, LeavingLeadsToOtherGuilds) {
    GuildWorld world(*this, Member);
    const Ref<GuildClient> other = world.Data->Guilds.First();
    GuildWnd::CreateWithOutCheckIn();
    Press("_memberBtn");
    Click(CellOf<PageMamber>("_scroller", 0), "_settingBtn");
    Press("_leaveBtn");
    Server.Reply<C2M_LeaveGuild>({.Data = New<GuildLoadData>({.Guilds = Empty, .Members = Empty})});
    Server.Reply<C2M_SearchGuild>({.Datas = {New<SearchGuildData>({.Guild = other})}});
    Click<AlertYesNoWnd>("_sureBtn");
    EXPECT_TRUE(CanPress("_joinBtn"));
}

TEST_F(HomeClient, NewGuildNeedsAGoodName) {
    Owner caller;
    int founded = 0;
    CreateGuildWnd::Create({&caller, [&] { ++founded; }});
    EXPECT_TRUE(Sees("Guild name"));  // in the empty input
    Click<CreateGuildWnd>("_createSureBtn");
    EXPECT_EQ(TakeAlert(*this), GetString(TextId("Guild.NameFirst")));
    Type("_nameInput", "Night Owls!");
    Click<CreateGuildWnd>("_createSureBtn");
    EXPECT_EQ(TakeAlert(*this), GetString(14833));
    Type("_nameInput", "NightOwls");
    Press("_atmosphereBtn");
    Press(GetString(14008));
    Server.Reply<C2M_CreateGuild>({});
    Click<CreateGuildWnd>("_createSureBtn");

    EXPECT_EQ(Server.Last<C2M_CreateGuild>()->AtmosphereType, GuildAtmosphereType::Best);
    EXPECT_EQ(founded, 1);
}

TEST_F(HomeClient, AGuildThatALateReplyHasFoundedIsThere) {
    GuildWnd::Create();
    Press("Found a Guild");
    Type("_nameInput", "NightOwls");
    AnswerLate(*this, [&] { Click<CreateGuildWnd>("_createSureBtn"); });
    EXPECT_FALSE(Shown<CreateGuildWnd>());
    EXPECT_TRUE(Sees(GetString(14301)));
}

TEST_F(HomeClient, GuildsThatThePlayerIsInTouchWithFollowTheServer) {
    GuildWnd::Create();
    Settle();
    AnswerLate(*this, [&] { Click(CellOf<GuildNonePage>("_scroller", 0), "_joinBtn"); });
    EXPECT_TRUE(Sees("Withdraw"));

    Press("Requests, Invites");
    Server.Change([](server::Player& player) {
        const auto invitation = New<GuildMemberData>(
            {.GuildId = server::GuildId(9), .AccountId = player.Id(), .MemberType = Inviter, .CreateTime = player.Now});
        server::TiesOf(player).Asked.Add(invitation);
        player.Extension().GuildLimitTime = player.Now.AddHours(1);
    });
    MissedNews::Note();
    Settle();
    EXPECT_TRUE(Sees("Accept"));

    for (const char* press : {"_filterBtn", "Aiming for the top", "OK"}) Press(press);
    EXPECT_FALSE(Sees("Accept"));
    EXPECT_TRUE(Sees(GetString(TextId("Guild.NoneFound"))));
}

TEST_F(HomeClient, LeaderDecidesAboutMembers) {
    GuildWorld world(*this, Leader);
    world.Member("Cleo")->Name = "<b>Cleo</b>";
    GuildWnd::CreateWithOutCheckIn();
    Press("_memberBtn");

    // By login: the player, Ann, Cleo.
    Click(CellOf<PageMamber>("_scroller", 2), "_settingBtn");
    Server.Reply<C2M_KickGuild>({.Data = world.Data});
    Press("_kickBtn");
    EXPECT_TRUE(TextOf<AlertYesNoWnd>("_commentText").Contains("<b>Cleo</b>") || Sees("<b>Cleo</b>"));
    Click<AlertYesNoWnd>("_sureBtn");
    EXPECT_EQ(Server.Last<C2M_KickGuild>()->AccountId, world.IdOf("<b>Cleo</b>"));

    // There are as many deputies as there may be.
    for (const Text name : {"Dai", "Bo", "Ann"}) world.Member(name)->MemberType = ViceLeader;
    world.Tell();
    Click(CellOf<PageMamber>("_scroller", 2), "_settingBtn");
    Press("_setViceLeaderBtn");
    Click<AlertYesNoWnd>("_sureBtn");
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(14960));
    EXPECT_FALSE(Server.Last<C2M_SetMemberGuild>());
}

TEST_F(HomeClient, WhoHandsTheGuildOverCanNoLongerEditIt) {
    GuildWorld world(*this, Leader);
    world.Member("Ann")->MemberType = ViceLeader;
    GuildWnd::CreateWithOutCheckIn();
    Press("_memberBtn");
    EXPECT_TRUE(CanPress("_editSetBtn"));
    Click(CellOf<PageMamber>("_scroller", 1), "_settingBtn");
    Press("_setLeaderBtn");
    world.Data->Members.First()->MemberType = Member;
    world.Member("Ann")->MemberType = Leader;
    Server.Reply<C2M_TransLeaderGuild>({.Data = world.Data});
    Click<AlertYesNoWnd>("_sureBtn");
    EXPECT_FALSE(CanPress("_editSetBtn"));
    EXPECT_FALSE(CanPress("Applications"));
}

TEST_F(HomeClient, AnAnnouncementIsKeptWhileADeputyIsAppointed) {
    GuildWorld world(*this, Leader);
    GuildWnd::CreateWithOutCheckIn();
    Press("_memberBtn");
    Press("_editSetBtn");
    Type("_infoInput", "Half written");
    Click(CellOf<PageMamber>("_scroller", 2), "_settingBtn");
    Press("_setViceLeaderBtn");
    world.Member("Cleo")->MemberType = ViceLeader;
    Server.Reply<C2M_SetMemberGuild>({.Data = world.Data});
    Click<AlertYesNoWnd>("_sureBtn");
    EXPECT_TRUE(Sees("Half written"));
}

TEST_F(HomeClient, WhoIsLetInOrSentAwayMeanwhileSeesThat) {
    GuildWnd::Create();
    Click(CellOf<GuildNonePage>("_scroller", 0), "_joinBtn");
    Server.SetTime(server::NextVisit(server::PersonId(server::Known::GuildLeader), Server.Now()));
    Pass(0.1);
    EXPECT_TRUE(Sees(GetString(14301)));
    Press("_donateBtn");
    EXPECT_TRUE(Sees("Donated Yesterday"));

    Server.Change([](server::Player& player) { server::EnterGuild(player, {}); });
    Pass(0.1);
    EXPECT_TRUE(Sees("Find a Guild"));
    EXPECT_TRUE(CanPress(CellOf<GuildNonePage>("_scroller", 0)));
}

TEST_F(HomeClient, ASearchThatFindsNoGuildSaysSo) {
    GuildWnd::Create();
    const Text note = GetString(TextId("Guild.NoneFound"));
    EXPECT_FALSE(Sees(note));
    Press("_searchGuildBtn");
    Type("_nameInput", "Nowhere");
    Click<GuildSearchWnd>("_sureBtn");
    EXPECT_TRUE(Sees(note));
    Press("_refreshBtn");
    EXPECT_FALSE(Sees(note));
}

TEST_F(HomeClient, ARefusedPokeSaysWhy) {
    GuildWorld world(*this, Member);
    const Ref<GuildMemberClient> self = world.Data->Members.First();
    self->PrickMembers = {world.IdOf("Ann")};
    self->PrickUpdateTime = GData::ServerTime();
    GuildWnd::CreateWithOutCheckIn();
    Press("_memberBtn");
    EXPECT_FALSE(CanPress("Applications"));
    Click(CellOf<PageMamber>("_scroller", 1), "_prickBtn");
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(14974));
    PressBack();
    Server.Reply<C2M_PrickGuildMember>({.Data = world.Data});
    Click(CellOf<PageMamber>("_scroller", 2), "_prickBtn");
    EXPECT_EQ(Server.Last<C2M_PrickGuildMember>()->AccountId, world.IdOf("Cleo"));
}

TEST_F(HomeClient, NobodyIsToBePokedInAGuildOfOne) {
    GuildWorld world(*this, Leader);
    const Array<Ref<GuildMemberClient>> all = world.Data->Members;
    for (bool isAlone : {true, false}) {
        world.Data->Members = isAlone ? Array {all.First()} : all;
        world.Data->CheckIns = {New<GuildCheckInData>({.CheckInPos = 1, .AccountId = world.Self(), .UpdateTime = GData::ServerTime()})};
        world.Tell();
        GuildWnd::CreateWithOutCheckIn();
        Settle();
        EXPECT_EQ(Widget<GuildMainPage>("_memberTip")->IsVisible(), !isAlone);
        MainWnd::Create();
        Settle();
        EXPECT_EQ(Widget<MainWnd>("_guildBtnTip")->IsVisible(), !isAlone);
    }
}

TEST_F(HomeClient, SettingsStartFromWhatTheGuildHas) {
    GuildWorld world(*this, Leader);
    world.Data->Guilds.First()->Announce = "";
    GuildWnd::CreateWithOutCheckIn();
    Press("_memberBtn");
    EXPECT_TRUE(Sees(GetString(14026)));
    Press("_editSetBtn");
    Press("_conditionBtn");
    Press(GetString(14012));
    Press("_ceditSureBtn");
    Server.Reply<C2M_EditGuild>({.Data = world.Data});
    Click<GuildSetUpSureWnd>("_sureBtn");
    EXPECT_EQ(Server.Last<C2M_EditGuild>()->Announce, "");  // not the stand-in text
    EXPECT_EQ(Server.Last<C2M_EditGuild>()->JoinConditionType, GuildJoinConditionType::Apply);
    Press("_editSetBtn");
    PressBack();
    EXPECT_TRUE(CanPress("_editSetBtn"));
}

TEST_F(HomeClient, DeputyAnswersApplicantsAndInvites) {
    GuildWorld world(*this, ViceLeader);
    GuildWnd::CreateWithOutCheckIn();
    Press("_memberBtn");
    Press("Applications");
    const Guid eve = world.IdOf("Eve");
    world.Member("Eve")->MemberType = Member;
    Server.Reply<C2M_JoinApplyGuild>({.Data = world.Data});
    Press("Accept");
    EXPECT_EQ(Server.Last<C2M_JoinApplyGuild>()->AccountId, eve);
    EXPECT_TRUE(Sees("Nobody is waiting"));

    Press("Invitations");
    EXPECT_TRUE(Sees("Finn"));
    const Guid gus = Guid::NewGuid();
    Server.Reply<C2M_SearchPlayerForGuild>({.Datas = {New<SearchPlayerForGuildData>({.Id = gus, .Name = "Gus", .Lv = 9})}});
    Press("Players");
    world.Data->Members.Add(New<GuildMemberClient>({{.AccountId = gus, .MemberType = Inviter}, "Gus"}));
    Server.Reply<C2M_InviteGuild>({.Data = world.Data});
    Press("Invite");
    EXPECT_EQ(Server.Last<C2M_InviteGuild>()->AccountId, gus);
    EXPECT_TRUE(Sees("Take Back"));

    world.Data->Members.RemoveIf([&](const Ref<GuildMemberClient>& member) { return member->AccountId == gus; });
    MissedNews::Note();
    Window::Outdate();
    Pass(1);
    EXPECT_TRUE(CanPress("_inviteBtn"));
}

TEST_F(HomeClient, DonationRaisesTodaysSum) {
    GuildWorld world(*this, Member);
    world.Member("Ann")->DonateRewardListId = 5;
    world.Member("Ann")->MainStickersId = 0;  // no picture chosen
    GuildWnd::CreateWithOutCheckIn();
    Press("_donateBtn");
    EXPECT_TRUE(Sees("Donated Yesterday"));
    EXPECT_TRUE(Widget(CellOf<PageDonate>("_scroller", 0), "_heroIcon")->Get<Image>()->sprite);
    Click<PageDonate>("_donateBtn");
    EXPECT_TRUE(Sees("still donate 10000"));
    Press("_addBtn");
    const Handle<Slider> slider = Widget<GuildDonateSendWnd>("_amountSlider")->Get<Slider>();
    EXPECT_GT(slider->Value(), 0);
    slider->SetValue(0.015f);
    EXPECT_EQ(slider->Value(), 0.015f);  // dragged a little beyond the step, it does not jump back
    world.Data->Guilds.First()->DonateToday += 600;
    Server.Reply<C2M_DonateGuild>({.Data = world.Data});
    Click<GuildDonateSendWnd>("_sureBtn");
    EXPECT_EQ(Server.Last<C2M_DonateGuild>()->DonateValue, 600u);
    EXPECT_EQ(TextOf<GuildMainPage>("_todayDonate"), "21600");
    Click<GuildWnd>("_closeBtn");
    EXPECT_TRUE(Sees(GetString(14301)));
}

TEST_F(HomeClient, TheDonationShowIsSeenOnlyWithItsHero) {
    GuildDonateShowSuccess::CreateToPlay(10005);
    ExpectWordsOnlyWithHeroes(*this, GetString(TextId("Guild.MvpCheer")));
}

TEST_F(HomeClient, AMessageThatArrivedIsNotWrittenTwice) {
    Server.Change([](server::Player& player) { server::EnterGuild(player, server::GuildId(9)); });
    GuildWnd::CreateWithOutCheckIn();
    const auto send = [&] { Press("_sendMsgBtn"); };
    Type("_msgInput", "Good evening!");
    AnswerLate(*this, send);
    EXPECT_EQ(Widget(Shown<PageMsg>(), "_msgInput")->Get<TextInput>()->Text(), "");
    // The same words again, but these are lost.
    Type("_msgInput", "Good evening!");
    Server.Ignore<C2M_SendGuildMsg>();
    AnswerLate(*this, send);
    EXPECT_EQ(Widget(Shown<PageMsg>(), "_msgInput")->Get<TextInput>()->Text(), "Good evening!");
}

TEST_F(HomeClient, ADonationThatArrivedIsNotAskedForAgain) {
    Server.Change([](server::Player& player) { server::EnterGuild(player, server::GuildId(9)); });
    GuildWnd::CreateWithOutCheckIn();
    Press("_donateBtn");
    Click<PageDonate>("_donateBtn");
    AnswerLate(*this, [&] { Click<GuildDonateSendWnd>("_sureBtn"); });
    EXPECT_FALSE(Shown<GuildDonateSendWnd>());
}

}  // namespace
