/*
 * Checks what a login, a change of account and a resumed session do to the data the client keeps.
 * Messages go in through Receive or a whole sample login, and the tests then read the manager
 * services and the static GData. That state outlives a single message, so order matters: the login
 * decides whether old data stays, the loads after it bring records, and news gathers until it is
 * taken. FieldsWhere links both sides by naming the message fields whose records the client holds
 * or has let go.
 */
#include "core/platform/QTMHelper.h"
#include "network/Network.h"
#include "network/NetworkHost.h"
#include "protocol/Gifts.h"
#include "protocol/Login.h"
#include "protocol/Teams.h"
#include "server/GameServer.h"
#include "state/managers/ActivityRewardManager.h"
#include "state/managers/Character.h"
#include "state/managers/GiftBoxManager.h"
#include "state/managers/HeroManager.h"
#include "state/managers/IAPShopManager.h"
#include "state/managers/LoginGiftManager.h"
#include "state/managers/QuestManager.h"
#include "state/managers/TeamManager.h"
#include "tests/state/SampleLogin.h"
#include "tests/state/StateClient.h"
#include "tests/state/StrangeMessages.h"

using namespace game;
using game::tests::IsHeld;

namespace {

/// The fields, like "M2C_LoadHero.Heros", with a record that the client holds (`isHeld`) or doesn't hold.
std::set<Text> FieldsWhere(const Array<Ref<ProtocolBase>>& messages, bool isHeld) {
    std::set<Text> names;
    for (const Ref<ProtocolBase>& message : messages) {
        for (const FieldInfo& field : message.Type().Fields) {
            std::span<AnyRef> records;
            // A list and a single reference end up as the same kind of span, the latter with a
            // length of one. A field of another type leaves the span empty, so it is never named.
            if (server::IsListOfRecords(field.Type())) records = server::ListAt(field, message);
            if (field.Type().Kind == TypeKind::Ref) records = {&server::RefAt(field, message), 1};
            // Null records count neither as held nor as dropped, so an empty reference can't fail
            // either check. One matching record is enough to name the field.
            if (std::ranges::any_of(records, [&](const AnyRef& record) { return record && IsHeld(record) == isHeld; }))
                names.insert(Text(message.Type().Name).Split(".").Last() + "." + field.Name);
        }
    }
    return names;
}

}  // namespace

// Logs in one sample account after another on the same client. Each round first looks at the
// moment right after the switch, then at the finished login.
TEST_F(StateClient, EachSamplePlayerFillsEveryManagerAndLeavesNothingToTheNextAccount) {
    SampleLogin::PrepareClient();
    const auto managers = Game::GetServices<ILoginDataWaitable>();
    EXPECT_GT(managers.size(), 30u);
    Array<Ref<ProtocolBase>> before;
    // New comes twice: the second time it follows Mid, so a nearly identical account must also
    // come out right when there is older data to forget.
    for (auto sample : {server::Sample::Large, server::Sample::New, server::Sample::Late, server::Sample::Mid, server::Sample::New}) {
        SCOPED_TRACE(static_cast<int>(sample));
        const SampleLogin login(sample);
        // Stops the login after its first step. By then no record of the previous account may
        // still be held, and exactly one manager may report its data as ready. In the first round
        // `before` is empty, so the check on old records passes by itself.
        login.Run(1);
        EXPECT_EQ(FieldsWhere(before, true), std::set<Text>());
        EXPECT_EQ(std::ranges::count_if(managers, &ILoginDataWaitable::LoginDataReady), 1);

        before = login.Run();
        for (const ILoginDataWaitable* manager : managers) EXPECT_TRUE(manager->LoginDataReady()) << typeid(*manager).name();
        // No field may contain a dropped record, which alone would also pass if the messages
        // carried no records. The next line rules that out by naming a field that must be held.
        EXPECT_EQ(FieldsWhere(before, false), std::set<Text>());
        EXPECT_TRUE(FieldsWhere(before, true).contains("M2C_LoadHero.Heros"));
        EXPECT_EQ(Service<HeroManager>().Datas().Count(), server::MakeSample(sample).Get<M2C_LoadHero>()->Heros.Count());
    }
}

TEST_F(StateClient, OnlyAnotherAccountMakesTheManagersForget) {
    // The two loads are empty. A team or gift record that is still there after logIn was therefore
    // neither wiped by the login nor brought back by a load.
    auto logIn = [](uint8_t account, ClientLoginResult result = ClientLoginResult::SuccessTaking) {
        Receive<M2C_ClientLogin>({.Result = result, .Data = New<AccountData>({.UniqueId = Id(account)})});
        Receive<M2C_LoadTeam>({});
        Receive<M2C_LoadGiftBoxs>({});
    };
    auto& character = Service<Character>();
    auto& gifts = Service<GiftBoxManager>();
    int updates = 0;
    character.UpdateAction.Add({&Subscriber, [&] { ++updates; }});
    character.SetPlatform(ClientLoginPlatform::Apple);
    logIn(1);
    Service<TeamManager>().UpdateData(New<TeamData>({.Team = 3}));
    gifts.UpdateSystemRecordData({New<SystemGiftRecord>({.UniqueId = Id(9)})});
    gifts.WaitDeleteGiftGet = true;

    // Neither the same account again nor a refused login of account 2 may clear the team and the
    // gift record. The pending flag WaitDeleteGiftGet, however, is down afterwards.
    logIn(1);
    logIn(2, ClientLoginResult::RejectProtocolMismatch);
    EXPECT_TRUE(Service<TeamManager>().GetTeam(3));
    EXPECT_TRUE(gifts.SystemDataHaveGetRecord(Id(9)));
    EXPECT_FALSE(gifts.WaitDeleteGiftGet);

    logIn(2);
    EXPECT_FALSE(Service<TeamManager>().GetTeam(3));
    EXPECT_FALSE(gifts.SystemDataHaveGetRecord(Id(9)));
    // The platform belongs to the device and not to the account, so it survives the switch that
    // removes the team and the gift record.
    EXPECT_EQ(character.Platform, ClientLoginPlatform::Apple);
    // A null update leaves the account id as it is. Over the four logins and this call together,
    // the subscriber has run once.
    character.UpdateData(nullptr);
    EXPECT_EQ(updates, 1);
    EXPECT_EQ(character.AccountId(), Id(2));
}

TEST_F(StateClient, ALoginNeverSetsTheClockBack) {
    // Starts from the default time, so that Now counts as later and is accepted.
    GData::SetServerTime({});
    Receive<M2C_ClientLogin>({.ServerTime = Now});
    EXPECT_EQ(GData::ServerTime(), Now);
    // Both replies carry an earlier time, and the second also a result other than the default. The
    // clock must stay at Now after both.
    Receive<M2C_ClientLogin>({.ServerTime = Yesterday});
    Receive<M2C_GetServerTime>({.ServerTime = Yesterday, .Result = M2C_GetServerTime::ResultType(1)});
    EXPECT_EQ(GData::ServerTime(), Now);
    EXPECT_EQ(TakeAlert(), "string#1018");
    Receive<M2C_ClientLogin>({.ServerTime = Now.AddSeconds(30)});
    EXPECT_EQ(GData::ServerTime(), Now.AddSeconds(30));
    // A plain time reply may move the clock forward as well, here by a day.
    Receive<M2C_GetServerTime>({.ServerTime = Tomorrow});
    EXPECT_EQ(GData::ServerTime(), Tomorrow);
}

// The quest ids come with the login or the resume, but the counts come later with M2C_LoadQuest.
// The announcement has to wait for that load, because only then can a quest be seen as finished.
TEST_F(StateClient, ALoginAndAResumeAnnounceTheirQuestsWhenTheseAreLoaded) {
    game::Fill(Rows.Quest, {{.Id = 1, .FinishNum = 2}, {.Id = 2, .FinishNum = 5}, {.Id = 3, .NotShowFinishHint = true, .FinishNum = 2}});
    Array<Ids> told;
    auto& announced = Service<QuestManager>().ShowCompleteCal;
    announced.Clear();
    announced.Add({&Subscriber, [&](const Array<Row<QuestSetting>>& quests) { told.Add(Each(quests, &QuestSetting::Id)); }});
    auto load = [](int32_t count) {
        M2C_LoadQuest reply;
        for (uint32_t id : {1, 2, 3}) reply.Datas.Add(New<QuestData>({.QuestId = id, .FinCount = count}));
        Receive(reply);
    };
    // With a count of 2, just quest 1 is told, and once in spite of its double entry. Quest 2
    // needs 5, quest 3 hides its hint and 77 has no row.
    Receive<M2C_ClientLogin>({.ResultData = New<LoginResultData>({.QuestTargets = {2, 1, 1, 3, 77}})});
    load(2);

    NetworkHost& host = Service<NetworkHost>();
    host.ResetLoginData();
    host.OnResumed(New<LoginResultData>({.QuestTargets = {2}, .NewAddOpenTimeIAP = {8}}));
    // Quest 2 now reaches its 5 and is told. The same load again tells nothing, since the first
    // one has used up the targets.
    load(5);
    load(5);
    EXPECT_EQ(told, (Array<Ids> {Ids {1}, Ids {2}}));
}

TEST_F(StateClient, NewsOfALoginAndItsResumesWaitForTheHomeScreen) {
    // Counts the calls of SetCheckIap in place of the platform's helper.
    struct Publisher final : QTMHelper {
        int Checks = 0;
        void SetCheckIap() override { ++Checks; }
    };
    QTMHelper::Instance = std::make_unique<Publisher>();
    const Ref<AccountData> account = New<AccountData>({.UniqueId = Id(1)});
    auto expired = [](uint32_t item) { return New<ItemExpireConversionData>({.OriItemId = item}); };
    Receive<M2C_ClientLogin>({.Data = account,
                              .ResultData = New<LoginResultData>({.LoginGiftTargets = {1},
                                                                  .ItemExpireConversionDatas = {expired(5)},
                                                                  .NewAddOpenTimeIAP = {7},
                                                                  .IsFirsLogin = true,
                                                                  .NeedCheckIap = true,
                                                                  .ActiveNewReturnCalls = {3}})});
    NetworkHost& host = Service<NetworkHost>();
    // Target 1 comes a second time and must not be listed twice. The other news is added to that
    // of the login, so 7 and 8 both remain.
    host.OnResumed(New<LoginResultData>({.LoginGiftTargets = {1, 2},
                                         .ItemExpireConversionDatas = {expired(6)},
                                         .NewAddOpenTimeIAP = {8},
                                         .NeedCheckIap = true,
                                         .ActiveNewReturnCalls = {4}}));
    // A resume without news must not erase what is waiting.
    host.OnResumed(New<LoginResultData>());
    // While a session is resumed, the server repeats its reply to the login.
    Server();
    Service<game::Network>().WndSendReconnect(false, {});
    // Gift target 3 in the repeated reply must not show up below, or news would be counted again
    // after each reconnect.
    Receive<M2C_ClientLogin>({.Data = account, .ResultData = New<LoginResultData>({.LoginGiftTargets = {3}})});
    EXPECT_EQ(Service<LoginGiftManager>().m_GetGiftTargets, (Ids {1, 2}));
    EXPECT_EQ(Service<IAPShopManager>().GetOpenTimeTargets, (Ids {7, 8}));
    EXPECT_EQ(Each(GData::Arrival.ShowItemExpireConvers, &ItemExpireConversionData::OriItemId), (Ids {5, 6}));
    EXPECT_TRUE(GData::Arrival.IsFirsLogin);
    // One check for the login and one for the first resume. The cast holds because Instance is
    // still the Publisher set above.
    EXPECT_EQ(static_cast<Publisher&>(*QTMHelper::Instance).Checks, 2);
    EXPECT_TRUE(Service<ActivityRewardManager>().ActiveNewReturnCalls().IsEmpty());
    // Instance is static and would carry the Publisher into later tests, so it is released here.
    QTMHelper::Instance = {};

    // News that nobody has taken is dropped when another account logs in.
    Receive<M2C_ClientLogin>({.Data = New<AccountData>({.UniqueId = Id(2)})});
    EXPECT_TRUE(GData::Arrival.ShowItemExpireConvers.IsEmpty());
    EXPECT_FALSE(GData::Arrival.IsFirsLogin);
}
