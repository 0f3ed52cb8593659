#include "core/prefs/PlayerPrefsManager.h"
#include "protocol/Banners.h"
#include "protocol/Gifts.h"
#include "protocol/Guides.h"
#include "rules/account/AccountRows.h"
#include "rules/guilds/GuildRows.h"
#include "rules/heroes/HeroRows.h"
#include "settings/SmallRows.h"
#include "state/managers/AccountExtensionManager.h"
#include "state/managers/Character.h"
#include "state/managers/DesignationManager.h"
#include "state/managers/GiftBoxManager.h"
#include "state/managers/GuideManager.h"
#include "state/managers/MarqueeManager.h"
#include "state/managers/StageManager.h"
#include "tests/state/StateClient.h"

using namespace game;

TEST_F(StateClient, TheCharacterHasNeutralValuesBeforeTheLogin) {
    game::Fill(Rows.Parameter, {{ParameterDefine::GuideHero, 7}});
    game::Fill(Rows.Exp, {{.Level = 2, .PlayerExp = 80}});
    game::Fill(Rows.HeroBook, {{.Id = 3}});
    auto& character = Service<Character>();
    EXPECT_EQ(std::tuple(character.Level(), character.BirthdayMonth(), character.BirthdayDay(), character.MainHeroBookId()),
              std::tuple(1, 2u, 8u, 7u));
    EXPECT_EQ(character.LoginTime(), Now);
    EXPECT_EQ(character.ExpRate(), 0);

    character.Initialize(New<AccountData>({.CreateRoleTime = Yesterday, .Level = 1, .Exp = 20, .MainHeroBookId = 3}));
    EXPECT_EQ(character.MainHeroBookId(), 3u);
    EXPECT_EQ(character.ExpRate(), 0.25f);
    EXPECT_EQ(character.GetLevelUpRemainsExp(), 60);
    EXPECT_EQ(character.CreateRoleDays(), 2);
}

TEST_F(StateClient, AnOfferIsMarkedWithinTheTimeOfItsFirstEntry) {
    auto markWith = [&](const Text& json) { game::Fill(Rows.EnvironmentVariable, {{EnvironmentVariableDefine::ShowAPBPBuyOffObj, json}}); };
    markWith(R"({"datas": [{"tag": "AP", "startTime": "2026-06-10T05:00:00", "endTime": "2026-06-11T05:00:00"},
                           {"tag": "AP", "endTime": "2030-01-01T00:00:00"}]})");
    EXPECT_TRUE(Character::ObjShowCheck::ShowAP(Today));
    EXPECT_FALSE(Character::ObjShowCheck::ShowAP(Tomorrow));
    EXPECT_FALSE(Character::ObjShowCheck::ShowBP(Today));
    markWith("{");
    EXPECT_FALSE(Character::ObjShowCheck::ShowAP(Today));
}

TEST_F(StateClient, TheHomeScreensSetsAndRemainingTouchesAreRead) {
    game::Fill(Rows.Parameter, {{ParameterDefine::Main_Touch_Amount, 5}});
    auto& account = Service<AccountExtensionManager>();
    account.UpdateData(New<AccountExtensionData>({.MainTouchDailyAmount = 2,
                                                  .MainTouchDailyUpdateTime = Today,
                                                  .MainWndAniSetStr = R"([{"SetId": 9, "HeroId": 4}, {"HeroId": 5}])"}));
    account.LoadData(nullptr, {}, {}, {});
    EXPECT_EQ(account.Main_Touch_Daily_Amount(), 2);
    EXPECT_EQ(Each(account.GetMainWndAniSet(), &MainWndAniSetData::SetId), (Array<int32_t> {0, 1}));

    account.UpdateData(
        New<AccountExtensionData>({.GuildStickersUse = "[1, x", .MainTouchDailyUpdateTime = Yesterday, .MainWndAniSetStr = "[null]"}));
    EXPECT_EQ(account.Main_Touch_Daily_Amount(), 5);
    EXPECT_TRUE(account.GetMainWndAniSet().IsEmpty());
    EXPECT_TRUE(account.GetGuildStickersUse().IsEmpty());

    auto set = New<MainWndAniSetData>(
        {.AccountId = Id(1), .HeroId = 4, .HeroSets = {New<MainWndAniSetHeroData>({.AccountId = Id(1), .PosX = 3})}});
    auto copy = account.CopyMainWndAniSet(2, set);
    EXPECT_EQ(std::tuple(copy->SetId, copy->HeroId, copy->HeroSets[0]->PosX), std::tuple(2, 4u, 3));
    EXPECT_TRUE(copy->AccountId.IsEmpty() && copy->HeroSets[0]->AccountId.IsEmpty());
    EXPECT_EQ(set->HeroSets[0]->AccountId, Id(1));

    using Par = std::pair<Text, int32_t>;
    for (auto [text, par] :
         std::initializer_list<std::pair<Text, Par>> {{"a#12#3", {"a", 12}}, {"a", {"a", 0}}, {"a#x", {"a", 0}}, {nullptr, {"", 0}}})
        EXPECT_EQ(account.TryTransMainWndAniSetPar(text), par);
}

TEST_F(StateClient, GuildTitlesAreMarkedOnceWhenTheyAreEarned) {
    using enum DesignationType;
    auto title = [](uint32_t id, DesignationType type, int32_t needed) {
        return DesignationSetting {.Id = id, .DesignationType = type, .DesignationTypePar = needed, .ItemIds = Empty, .ItemNums = Empty};
    };
    game::Fill(Rows.Designations, {title(1, 得到當日貢獻MVP, 2), title(2, 得到當日貢獻MVP, 3), title(3, 前X個順序進行公會簽到, 4),
                                   title(4, 第X個順序進行公會簽到, 3), title(5, 第X個順序進行公會簽到, 4), title(6, 擁有貼圖張數, 1),
                                   title(7, 擁有貼圖張數, 2)});
    game::Fill(Rows.GuildStickers, {{.Id = 1, .Open = true},
                                    {.Id = 2, .Open = true, .UseCond = GuildStickersCondType::ClearStage, .UseCondPar = 8},
                                    {.Id = 3, .Open = true, .UseCond = GuildStickersCondType::GetComplete},
                                    {.Id = 4}});
    auto& titles = Service<DesignationManager>();
    EXPECT_FALSE(titles.DesignationCanUse(Rows.Designations.Find(6), Now));
    titles.UpdateData(New<DesignationRecordData>({.GuildMVPTimes = 2, .GuildCheckInOrderLog = "broken"}), true);
    for (int i = 0; i < 2; ++i)
        titles.UpdateData(New<DesignationRecordData>({.GuildMVPTimes = 3, .GuildCheckInOrderLog = "[0,0,1]"}), true);
    Service<StageManager>().LoadData({New<StageData>({.StageId = 8, .WinTimes = 1})}, {});
    titles.SetGuildStickersDesignationGetTip(1, Now);
    for (uint32_t worn : {0, 30, 31}) Service<Character>().UpdateData(New<AccountData>({.GuildDesignationId = worn}));
    EXPECT_EQ(PlayerPrefsManager::GetGuildDesignationGetNew(), (Ids {2, 3, 4, 7, 30}));

    ShowArguments({4766});
    EXPECT_EQ(titles.GetContentShow(Rows.Designations.Find(2)), "4766: 3");
}

TEST_F(StateClient, TheGiftBoxListsWhatCanBeTaken) {
    auto& box = Service<GiftBoxManager>();
    Receive<M2C_LoadGiftBoxs>({.Datas = {New<GiftBoxData>({.UniqueId = Id(1)}), New<GiftBoxData>({.UniqueId = Id(2), .GetTime = Today}),
                                         New<GiftBoxData>({.UniqueId = Id(3), .ExpireTime = Now})},
                               .SystemGiftRecords = {New<SystemGiftRecord>({.UniqueId = Id(4)})}});
    EXPECT_FALSE(box.LoginDataReady());
    Receive<M2C_LoadSystemGift>({.Datas = {New<SystemGift>({.UniqueId = Id(4)}), New<SystemGift>({.UniqueId = Id(5)}),
                                           New<SystemGift>({.UniqueId = Id(6), .StartTime = Tomorrow})}});
    EXPECT_TRUE(box.LoginDataReady());
    EXPECT_EQ(Each(box.GetDataNotGet(Now), &GiftBoxData::UniqueId), Array {Id(1)});
    EXPECT_EQ(Each(box.GetSystemDataNotGet(), &SystemGift::UniqueId), Array {Id(5)});

    box.ResetReady();
    Receive<M2C_LoadGiftBoxs>({});
    EXPECT_FALSE(box.LoginDataReady());
}

TEST_F(StateClient, GuidesAreShownOnce) {
    using Flag = DispersionGuideFlagType;
    auto& guide = Service<GuideManager>();
    Receive<M2C_LoadGuide>(
        {.GuideData = New<GuideData>({.MainGuideFlag = MainGuideFlagType(1 | 2 | 16), .DispersionGuideFlag = Flag::ASMRWnd})});
    EXPECT_EQ(guide.GetNextMainFlag(), MainGuideFlagType::DrawCard);
    EXPECT_EQ(guide.DispersionGuideFlagCheckShow(WndGroupValueType::ASMRWnd), Flag::None);
    EXPECT_EQ(guide.DispersionGuideFlagCheckShow(WndGroupValueType::TempleWnd), Flag::None);
    EXPECT_EQ(guide.DispersionGuideFlagCheckShow(WndGroupValueType(1906)), Flag(1LL << 45));
    EXPECT_EQ(guide.DispersionGuideFlagCheckShow(WndGroupValueType(4)), Flag::None);
}

TEST_F(StateClient, TheMarqueeShowsTheHighestOrderFirst) {
    auto line = [&](uint8_t id, int32_t order, DateTime end) { return New<MarqueeData>({.Id = Id(id), .Order = order, .EndTime = end}); };
    Receive<M2C_LoadMarquee>({.Datas = {line(1, 1, Now), line(2, 1, Tomorrow), line(3, 5, Today), line(4, 9, Tomorrow)}});
    Receive<M2C_UpdateMarquee>({.UpdateDatas = {line(5, 2, Tomorrow)}, .RemoveDataIds = {Id(4)}});
    EXPECT_EQ(Each(Service<MarqueeManager>().GetShowData(), &MarqueeData::Id), (Array {Id(5), Id(1), Id(2)}));
}

TEST_F(StateClient, OnlyThePresentEventMakesAReturningPlayer) {
    using enum ParameterDefine;
    game::Fill(Rows.Parameter, {{LoginDays_7_Day_LoginGift_GroupId, 1},
                                {LoginDays_30_Day_LoginGift_GroupId, 2},
                                {VeteranReturns_7_Day_LoginGift_GroupId, 3},
                                {VeteranReturns_30_Day_LoginGift_GroupId, 4}});
    auto& account = Service<AccountExtensionManager>();
    auto returnTo = [&](uint8_t tag) {
        account.LoadData(New<AccountExtensionData>({.LoginDays_7_DayLoginGiftGet = 10, .LoginDays_30_DayLoginGiftGet = 20}),
                         {New<VeteranReturnData>({.TagId = tag,
                                                  .CreateTime = Yesterday,
                                                  .LoginDays = 5,
                                                  .DayLoginGiftGet_7 = 30,
                                                  .DayLoginGiftGet_30 = 40,
                                                  .ComeBack_Get = true})},
                         {}, {});
        Ids taken;
        for (uint32_t group = 1; group <= 5; ++group) taken.Add(account.GetLoginDaysDayLoginGiftGet(group));
        return std::tuple(account.HaveVeteranReturn(), account.VeteranReturnsCreateDays(), account.VeteranReturnsLoginDays(),
                          account.VeteranReturns_ComeBack_Get(), taken);
    };
    EXPECT_EQ(returnTo(Rows.VeteranReturns.Tag), std::tuple(true, 2, 5, true, Ids {10, 20, 30, 40, 0}));
    EXPECT_EQ(returnTo(Rows.VeteranReturns.Tag + 1), std::tuple(false, 0, 0, false, Ids {10, 20, 0, 0, 0}));
}
