#include "core/Tables.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "engine/platform/Device.h"
#include "engine/ui/DropDown.h"
#include "engine/ui/Image.h"
#include "protocol/Account.h"
#include "rules/battle/BattleUnit.h"
#include "rules/guilds/GuildRows.h"
#include "rules/quests/QuestRows.h"
#include "server/GameServer.h"
#include "state/managers/Character.h"
#include "state/managers/HeroManager.h"
#include "tests/client/TestClient.h"
#include "tests/rules/Tables.h"
#include "tests/ui/Alerts.h"
#include "tests/ui/LateReply.h"
#include "ui/home/MainWnd.h"
#include "ui/profile/PlayerBirthdayChangeWnd.h"
#include "ui/profile/PlayerInfoChangeWnd.h"
#include "ui/profile/PlayerInfoWnd.h"
#include "ui/profile/PointDetailWnd.h"
#include "ui/profile/SelectDisplayPicWnd.h"
#include "ui/profile/SelectHeroMediumWnd.h"
#include "ui/widgets/figures/HeroPicObj.h"

using namespace game;

namespace {

struct Profile : HomeClient {
    Profile() {
        PlayerInfoWnd::Create();
        Settle();
    }
    void Submit(const Text& words) {
        Type("_input", words);
        Click<PlayerInfoChangeWnd>("_sureBtn");
    }
    Text Picture() { return Widget<PlayerInfoWnd>("_heroIcon")->Get<Image>()->SpriteName(); }
};

TEST_F(Profile, RenamesAndThenHasToWait) {
    Press("_editPlayerNameBtn");
    Submit("一二三四五六七八九十一二");  // twelve units, but more bytes
    EXPECT_EQ(TakeAlert(*this), GetString(4524));
    EXPECT_EQ(TextOf<PlayerInfoWnd>("_playerName"), "一二三四五六七八九十一二");

    Press("_editMessageBtn");
    EXPECT_FALSE(Shown<PlayerInfoChangeWnd>());
    EXPECT_TRUE(Sees("2026/06/10 12:01:"));
    Pass(61);
    Press("_editMessageBtn");
    Submit("Tea at five");
    TakeAlert(*this);
    EXPECT_EQ(TextOf<PlayerInfoWnd>("_message"), "Tea at five");
}

TEST_F(Profile, SendsNoNameThatIsBadOrTheSame) {
    Press("_editPlayerNameBtn");
    const std::pair<std::string_view, Text> cases[] {
        {"", GetString(4153)}, {"Thirteen\"more", FormatString(4155, 12)}, {"a\"b", GetString(4154)}};
    for (const auto& [name, alert] : cases) {
        Submit(Text(name));
        EXPECT_EQ(TakeAlert(*this), alert);
    }
    Submit("Juniper");
    EXPECT_FALSE(Shown<PlayerInfoChangeWnd>());
    EXPECT_FALSE(Server.Last<C2M_Rename>());
}

TEST_F(Profile, KeepsTheNameAfterARefusalOrSilence) {
    Press("_editPlayerNameBtn");
    Server.Reply<C2M_Rename>({.Result = M2C_Rename::ResultType::NameLengthError});
    Submit("Ann");
    EXPECT_EQ(TakeAlert(*this), FormatString(4514, 12));
    Server.Ignore<C2M_Rename>();
    Submit("Ann");
    Pass(11);
    EXPECT_EQ(TakeAlert(*this), GetString(1006));
    EXPECT_EQ(Service<Character>().Name(), "Juniper");
}

TEST_F(Profile, SendsTheStockGreetingThatIsConfirmed) {
    Server.Change([](server::Player& player) { player.Account()->Message = ""; });
    Service<Character>().UpdateData(Server.Player().Account());
    Press("_editMessageBtn");
    Click<PlayerInfoChangeWnd>("_sureBtn");
    EXPECT_EQ(Server.Last<C2M_UpdateMessage>()->UpdateMessage, GetString(4418));
}

TEST_F(Profile, TellsWhichSignsAMottoCannotHave) {
    Press("_editMessageBtn");
    Submit("I'm at the stove");
    EXPECT_TRUE(TakeAlert(*this).Contains("Apostrophes"));
}

TEST_F(Profile, OffersTheDaysOfTheChosenMonth) {
    Press("_editBirthdayBtn");
    auto days = Widget<PlayerBirthdayChangeWnd>("_dropdownDay")->Get<DropDown>();
    EXPECT_FALSE(CanPress(Widget<PlayerBirthdayChangeWnd>("_sureBtn")));
    Choose("_dropdownMonth", "6");
    EXPECT_EQ(days->SelectedText(), "12");
    Press("_dropdownMonth");
    PressBack();  // closes only the list
    Choose("_dropdownMonth", "2");
    EXPECT_EQ(days->options.Count(), 29u);
    Press("_sureBtn");
    EXPECT_EQ(TakeAlert(*this), GetString(4537));
    EXPECT_EQ(TextOf<PlayerInfoWnd>("_birthday"), "2/1");
}

TEST_F(Profile, ChangesTheMainHeroButNotToTheSame) {
    Press("_changeMainHeroBtn");
    Press("_sureBtn");
    EXPECT_FALSE(Server.Last<C2M_SetMainHero>());

    Press("_changeMainHeroBtn");
    Handle<HeroMediumObj> card = Shown<SelectHeroMediumWnd>()->Object().AllBelow<HeroMediumObj>()[5];
    const uint32_t heroId = card->Hero()->PicId;
    Press(card);
    Press("_sureBtn");
    EXPECT_EQ(Service<Character>().MainHeroBookId(), heroId);
    EXPECT_EQ(Shown<HeroPicObj>()->HeroBookXml()->Id, heroId);
    EXPECT_FALSE(CanPress("_heroViewChangeBtn"));
}

TEST_F(HomeClient, ProfileSwitchesAHeroOfTheHighestRankBetweenMovingAndStill) {
    Server.Change([](server::Player& player) { player.Hero(10001)->RankLevel = HeroManager::HeroMaxRankLevel(); });
    Settle();
    PlayerInfoWnd::Create();
    Settle();
    EXPECT_TRUE(Shown<HeroPicObj>()->UseSkeleton());
    Press("_heroViewChangeBtn");
    EXPECT_FALSE(Shown<HeroPicObj>()->UseSkeleton());
    EXPECT_FALSE(PlayerPrefsManager::MainHeroSkeleton.Get());
}

TEST_F(Profile, ChangesTheDisplayPicture) {
    EXPECT_EQ(Picture(), "10001");
    Press("_changeDisplayPicBtn");
    Press("_sureBtn");  // nothing is selected
    Press("Stickers First");
    Press(Widget<SelectDisplayPicWnd>("_scolerTrans1")->AllBelow<SelectDisplayPicObj>()[1]);
    Press("Heroes First");
    Press("_sureBtn");
    EXPECT_EQ(Service<Character>().MainStickersId(), 21u);
    EXPECT_EQ(Picture(), "sticker_2");

    Server.TakeRequests();
    const Handle<SceneObject> pencil = Widget<PlayerInfoWnd>("_changeDisplayPicBtn")->Children().Last();
    Engine.Press(Engine.PlaceOf(pencil) + Vector2(pencil->Width() / 3, 0));  // where it stands out of its button
    Engine.Release();
    Press("_sureBtn");
    EXPECT_FALSE(Shown<SelectDisplayPicWnd>());
    EXPECT_TRUE(Server.TakeRequests().IsEmpty());
}

TEST_F(Profile, FollowsWhatIsAnsweredLate) {
    Press("_changeMainHeroBtn");
    const Handle<HeroMediumObj> card = Shown<SelectHeroMediumWnd>()->Object().AllBelow<HeroMediumObj>()[5];
    const uint32_t heroId = card->Hero()->PicId;
    Press(card);
    AnswerLate(*this, [this] { Press("_sureBtn"); });
    EXPECT_EQ(Shown<HeroPicObj>()->HeroBookXml()->Id, heroId);

    Press("_changeDisplayPicBtn");
    Press(Widget<SelectDisplayPicWnd>("_scolerTrans1")->AllBelow<SelectDisplayPicObj>()[1]);
    AnswerLate(*this, [this] { Press("_sureBtn"); });
    EXPECT_FALSE(Shown<SelectDisplayPicWnd>());
    EXPECT_NE(Picture(), "10001");

    Press("_editBirthdayBtn");
    Choose("_dropdownMonth", "2");
    AnswerLate(*this, [this] { Press("_sureBtn"); });
    EXPECT_EQ(TakeAlert(*this), GetString(4537));
    EXPECT_EQ(TextOf<PlayerInfoWnd>("_birthday"), "2/1");

    Pass(61);  // until the next change is allowed
    Press("_editMessageBtn");
    AnswerLate(*this, [this] { Submit("Tea at five"); });
    EXPECT_EQ(TakeAlert(*this), GetString(4524));
    EXPECT_EQ(TextOf<PlayerInfoWnd>("_message"), "Tea at five");
}

TEST_F(Profile, CopiesTheInviteCodeShowsThePointsAndLeadsHome) {
    Press("Copy");
    EXPECT_EQ(TakeAlert(*this), GetString(4424));
    EXPECT_EQ(Device::Clipboard(), Service<Character>().InviteId());
    Press("_openPointDetailBtn");
    EXPECT_EQ(TextOf<PointDetailWnd>("_pointAllAmount"), "3500");
    PressBack();
    PlayerPrefsManager::ThousandsComma.Set(true);
    Press("_openPointDetailBtn");
    EXPECT_EQ(TextOf<PointDetailWnd>("_pointAllAmount"), "3,500");
    EXPECT_EQ(TextOf<PointDetailWnd>("_chargePointHaveAmount"), "500");
    PressBack();
    PressBack();
    EXPECT_TRUE(Shown<MainWnd>());
}

TEST_F(TestClient, OffersTheStickersThatAreOpenAndEarned) {
    using enum GuildStickersCondType;
    Server.Change([](server::Player& player) { player.GrantSticker(5); });
    Settle();
    game::Fill(Service<GameSettingContext>().GuildStickers, {{.Id = 1, .Open = true, .Order = 9},
                                                             {.Id = 2, .Open = false},
                                                             {.Id = 3, .Open = true, .UseCond = ClearStage, .UseCondPar = 10104},
                                                             {.Id = 4, .Open = true, .UseCond = ClearStage, .UseCondPar = 1},
                                                             {.Id = 5, .Open = true, .UseCond = GetComplete},
                                                             {.Id = 6, .Open = true, .UseCond = GetComplete},
                                                             {.Id = 7, .Open = true, .UseCond = BuyShop, .UseCondPar = 6161},
                                                             {.Id = 8, .Open = true, .UseCond = QuestComplete, .UseCondPar = 2103},
                                                             {.Id = 9, .Open = true, .UseCond = NoviceSprintQuest, .UseCondPar = 1},
                                                             {.Id = 10, .Open = true, .UseCond = NoviceSprintQuest, .UseCondPar = 99}});
    Array<uint32_t> ids;
    for (DisplayPic pic : DisplayPic::UsableStickers()) ids.Add(pic.Id);
    EXPECT_EQ(ids, (Array<uint32_t> {3, 5, 10, 1}));
}

TEST_F(TestClient, HeroPickerKeepsItsHeroThroughASortButNotAFilter) {
    const Guid fireHero = Service<HeroManager>().GetHero(10001)->UniqueId;
    for (bool showsFire : {true, false}) {
        Owner caller;
        std::optional<Ref<BattleUnit>> answer;
        SelectHeroMediumWnd::Create(HeroSortUse::PlayerInfoWnd, fireHero, {&caller, [&](Ref<BattleUnit> hero) { answer = hero; }});
        Settle();
        HeroSortFilterData sort;
        sort.IsPositive = true;
        sort.IsElement_Fire = showsFire;
        Shown<SelectHeroMediumWnd>()->SetSort(sort);
        Press("_sureBtn");
        ASSERT_TRUE(answer);
        EXPECT_EQ(*answer ? (*answer)->UniqueId : Guid(), showsFire ? fireHero : Guid());
    }
}

TEST_F(TestClient, HeroPickerSaysWhenNobodyPassesTheFilter) {
    SelectHeroMediumWnd::Create(HeroSortUse::PlayerInfoWnd, {}, {});
    for (const char* press : {"_sortBtn", "R", "Dark", "HeroSortFilterWnd/_sureBtn"}) Press(press);
    EXPECT_TRUE(Sees(GetString(TextId("Roster.Nobody"))));
}

}  // namespace
