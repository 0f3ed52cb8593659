#include "core/GameDefine.h"
#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "engine/render/Camera.h"
#include "engine/scene/World.h"
#include "engine/skeleton/RigView.h"
#include "engine/ui/AlphaGroup.h"
#include "rules/heroes/HeroRows.h"
#include "rules/shops/ShopRows.h"
#include "rules/stages/StageRows.h"
#include "settings/SmallRows.h"
#include "state/managers/AccountExtensionManager.h"
#include "tests/client/TestClient.h"
#include "tests/rules/Tables.h"
#include "tests/ui/LateReply.h"
#include "tests/ui/home/display/Stored.h"
#include "ui/home/display/ChoiceAreas.h"
#include "ui/home/display/HeroPicObjForMainAni.h"
#include "ui/home/display/MainWndAniSetEditSelectHeroWnd.h"
#include "ui/home/display/MainWndAniSetEditShowWnd.h"
#include "ui/home/display/MainWndAniSetHcgWnd.h"
#include "ui/widgets/icons/HeroObj.h"

using namespace game;
using enum MainAniSetType;

namespace {

constexpr uint32_t kLiese = 10001, kBlaze = 10002, kHibana = 10003, kUnowned = 10024;
constexpr uint32_t kHall = 1, kMorning = 2, kFireflies = 5;
using Wnd = MainWndAniSetWnd;
using Editor = MainWndAniSetEditShowWnd;
using OpenCond = MainBgSetting::OpenContType;

class Display : public TestClient {
protected:
    Owner Caller;
    int Saves = 0;
    Array<bool> CgShown;
    Ref<MainWndAniSetData> Edited;

    static GameSettingContext& Rows() { return Service<GameSettingContext>(); }
    template <class T>
    static Array<Handle<T>> All() {
        return GData::AlertCanvas->AllBelow<T>();
    }
    void Open(const Array<MainWndAniSetData>& sets = {}) {
        StoreSets(*this, sets);
        Wnd::Create({&Caller, [this] { ++Saves; }}, {&Caller, [this](bool shown) { CgShown.Add(shown); }});
        Pass(1);
    }
    void Edit(const MainWndAniSetData& set) {
        Editor::Create(New(set), {&Caller, [this](Ref<MainWndAniSetData> edited) { Edited = edited; }});
        Settle();
    }
    const MainWndAniSetData& Set(int index = 0) { return *All<MainWndAniSetObj>()[index]->Data(); }
    Handle<MainWndAniSetSubObj> Variant(int index) { return All<MainWndAniSetSubObj>()[index]; }
    void PressHero(uint32_t heroId) {
        for (const auto& icon : All<HeroObj>()) {
            if (icon->Xml->Id == heroId) return Press(icon->Object().Parent()->Child(0));
        }
        FAIL() << heroId << " is not listed";
    }
    void PressSlot(int setNum) { Click(All<Editor::HeroSeletObj>()[setNum - 1], "_btn"); }
    void RaiseToTop(uint32_t heroId) {
        Server.Change([&](server::Player& player) { player.Hero(heroId)->RankLevel = GetParameter(ParameterDefine::Hero_Max_Rank_Level); });
        Settle();
    }
};

TEST_F(Display, SavesAllSetsWithOneRequest) {
    Open();
    EXPECT_FALSE(CanPress("BackgroundTab"));
    Click(All<MainWndAniSetObj>()[1], "_btn");
    PressHero(kBlaze);
    EXPECT_EQ(Set(1).MainBgId, kHall);
    Press("BackgroundTab");
    Press("Morning After Rain");
    Press("_useFullBtn");
    EXPECT_TRUE(Service<AccountExtensionManager>().GetMainWndAniSet().IsEmpty());

    Click<Wnd>("_sureBtn");
    EXPECT_FALSE(Shown<Wnd>());
    EXPECT_EQ(Saves, 1);
    auto stored = Service<AccountExtensionManager>().GetMainWndAniSet();
    ASSERT_EQ(stored.Count(), 3u);
    EXPECT_EQ(stored[0]->HeroId, 0u);
    EXPECT_EQ(std::tuple(stored[1]->SetId, stored[1]->HeroId, stored[1]->MainBgId, stored[1]->MainBgFull),
              std::tuple(1, kBlaze, kMorning, true));
}

TEST_F(Display, TheWindowClosesWhenItsSetsAreSavedLate) {
    Open();
    PressHero(kBlaze);
    AnswerLate(*this, [this] { Click<Wnd>("_sureBtn"); });
    EXPECT_FALSE(Shown<Wnd>());
    EXPECT_EQ(Saves, 1);
}

TEST_F(Display, RefusalsAndCancellingSaveNothing) {
    using enum M2C_SetMainWndAniSet::ResultType;
    Open({{.MainBgId = kHall, .HeroId = kLiese}});
    PressHero(kBlaze);
    for (auto [code, text] :
         {std::pair {Load_Db_Fail, 4831}, {Account_Not_Find, 4832}, {No_Hero_Datas, 4833}, {No_HeroBook_Xml_Datas, 4834}}) {
        Server.Reply<C2M_SetMainWndAniSet>({.Result = code});
        Click<Wnd>("_sureBtn");
        EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(text));
        PressBack();
    }
    Server.Reply<C2M_SetMainWndAniSet>({.Result = DateError});
    Click<Wnd>("_sureBtn");
    EXPECT_FALSE(Shown<AlertWnd>());

    Server.Ignore<C2M_SetMainWndAniSet>();
    Click<Wnd>("_sureBtn");
    ASSERT_TRUE(PassUntil([&] { return Sees(GetString(1006)); }, 90));
    PressBack();
    Press("Cancel");
    EXPECT_EQ(Saves, 0);
    EXPECT_EQ(Service<AccountExtensionManager>().GetMainWndAniSet()[0]->HeroId, kLiese);
}

TEST_F(Display, TheServerTakesOnlyWhatThePlayerHas) {
    using enum M2C_SetMainWndAniSet::ResultType;
    const std::pair<MainWndAniSetData, M2C_SetMainWndAniSet::ResultType> cases[] {
        {{.SetId = 3}, DateError},
        {{.MainBgId = 3, .HeroId = kLiese}, DateError},
        {{.MainBgId = 4, .HeroId = kLiese}, DateError},
        {{.HeroId = 7}, No_HeroBook_Xml_Datas},
        {{.HeroId = kLiese, .HeroSets = {Slot(2, kUnowned)}}, No_Hero_Datas},
        {{.MainBgId = kMorning, .HeroId = kLiese, .HeroSets = {Slot(2, kBlaze)}}, Success},
    };
    for (const auto& [set, result] : cases) EXPECT_EQ(Server.Ask(New<C2M_SetMainWndAniSet>({.AniSets = {New(set)}}))->Result, result);
}

TEST_F(Display, HeroesAndFormsToggle) {
    RaiseToTop(kLiese);
    Open({{.MainBgId = kMorning, .HeroId = kLiese, .HeroSets = {Slot(1, kLiese), Slot(2, kBlaze)}}, {.SetId = 1, .HeroId = kUnowned}});
    Click(Variant(1), "_btn");
    Click<Wnd::HeroSetArea>("_order");
    EXPECT_TRUE(Sees("Descending") && Sees("Custom"));
    EXPECT_FALSE(PlayerPrefsManager::MainWndAniSetHeroPositive.Get());
    EXPECT_EQ(Set().AniSetType, Skeleton);
    EXPECT_TRUE(Widget(Variant(1), "_selectObj")->IsShown());

    PressHero(kHibana);
    EXPECT_EQ(All<MainWndAniSetSubObj>().Count(), 1u);
    EXPECT_EQ(std::tuple(Set().HeroId, Set().AniSetType, Set().MainBgId, Set().HeroSets.IsNull()),
              std::tuple(kHibana, Pic, kMorning, true));
    Click(Variant(0), "_btn");
    EXPECT_EQ(std::tuple(Set().HeroId, Set().MainBgId), std::tuple(0u, 0u));
    Click(Variant(0), "_setBtn");
    EXPECT_TRUE(Shown<Editor>());
    PressBack();
    PressHero(kHibana);
    EXPECT_EQ(Set().HeroId, 0u);

    Click(All<MainWndAniSetObj>()[1], "_btn");
    EXPECT_EQ(Set(1).HeroId, 0u);
}

TEST_F(Display, LockedBackgroundsAreNeverChosen) {
    game::Fill(Rows().MainBg,
               {{.Id = 1, .Title = "Still", .BgPic = "main_bg_1", .BgPath = "MainBg/bg_1"},
                {.Id = 2, .Title = "Far", .OpenCond = OpenCond::ClearStage, .OpenCondPar = 10308, .BgPath = "BackgroundPreafab/A"},
                {.Id = 3, .Title = "Sold", .OpenCond = OpenCond::BuyShop, .OpenCondPar = 9, .BgPath = "BackgroundPreafab/B"},
                {.Id = 4, .Title = "Later", .BgPath = "BackgroundPreafab/C", .OpenTime = server::kSampleTime + TimeSpan::Days(1)},
                {.Id = 5, .Title = "Moving", .BgPath = "BackgroundPreafab/D"}});
    game::Fill(Rows().Shop, {{.Id = 9, .ShopTabId = 1, .Name = "Frame"}});
    Open({{.MainBgId = 1, .MainBgFull = true, .HeroId = kLiese}});
    Press("BackgroundTab");
    EXPECT_FALSE(Sees("Later"));
    EXPECT_TRUE(Sees(FormatString(4542, Tables().Stage.Find(10308)->Chapter)) && Sees(FormatString(4565, "Frame")));
    Press("Far");
    Press("Sold");
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(4566));
    PressBack();
    EXPECT_EQ(std::tuple(Set().MainBgId, Set().MainBgFull), std::tuple(1u, true));

    Press("_dynamicBgBtn");
    EXPECT_EQ(std::tuple(Set().MainBgId, Set().MainBgFull), std::tuple(kFireflies, false));
    EXPECT_TRUE(PlayerPrefsManager::MainWndAniSetWnd_DynamicBgCheck.Get());

    Click(All<MainWndAniSetObj>()[1], "_setBtn");  // it has no hero
    EXPECT_TRUE(Shown<Wnd::HeroSetArea>());
    EXPECT_FALSE(Shown<Editor>());
}

TEST_F(Display, TheFullScreenSwitchFollowsTheSelectedSet) {
    Open({{.MainBgId = kHall, .HeroId = kLiese}, {.SetId = 1, .MainBgId = kHall, .HeroId = kBlaze}});
    Press("BackgroundTab");
    Press("Visiting Fireflies");  // it has no full-screen picture
    for (int set : {1, 0}) {
        Click(All<MainWndAniSetObj>()[set], "_btn");
        EXPECT_EQ(CanPress("_useFullBtn"), set == 1);
    }
}

TEST_F(Display, ALayoutIsItsOwnWhenASlotDiffers) {
    const std::pair<Array<Ref<MainWndAniSetHeroData>>, bool> cases[] {
        {{Slot(1, kLiese, 50)}, false},
        {{Slot(1, kLiese, 0, 0.9995f), Slot(2, 0, 50)}, false},
        {{Slot(1, kLiese, 0, 1.01f), Slot(2, 0)}, true},
        {{Slot(1, kLiese), Slot(2, kBlaze)}, true},
    };
    for (const auto& [slots, isOwn] : cases) EXPECT_EQ(HasOwnLayout({.HeroId = kLiese, .HeroSets = slots}), isOwn);
}

TEST_F(Display, TheEditorMovesAndSizesTheSelectedSlot) {
    Edit({.HeroId = kLiese, .HeroSets = {Slot(2, kBlaze), Slot(9, kHibana)}});
    EXPECT_TRUE(Widget<Editor>("_changeBtnMask")->IsShown());
    EXPECT_FALSE(Widget<Editor>("_noSetAniBtn")->IsShown());
    Press("_addBtn");
    PressSlot(2);
    auto pictures = All<HeroPicObjForMainAni>();
    EXPECT_EQ(pictures.Last()->Picture().HeroBookXml()->Id, kBlaze);
    EXPECT_EQ(pictures[3]->Object().Below<AlphaGroup>()->alpha, 0.5f);
    Drag("_dragArea", {150, -75});
    Hold("_subBtn", 4);
    PressSlot(2);
    Drag("_dragArea", {150, 0});
    Press("_addBtn");
    Click<Editor>("_sureBtn");

    ASSERT_EQ(Edited->HeroSets.Count(), 5u);
    const MainWndAniSetHeroData &main = *Edited->HeroSets[0], &second = *Edited->HeroSets[1];
    EXPECT_EQ(std::tuple(main.HeroId, main.PosX), std::tuple(kLiese, 0));
    EXPECT_FLOAT_EQ(main.Size, 1.01f);
    EXPECT_NEAR(second.PosX, 200, 5);  // each event of the drag drops a fraction
    EXPECT_NEAR(second.PosY, -100, 5);
    EXPECT_EQ(second.Size, 0.5f);
}

TEST_F(Display, ResetKeepsTheSwitchOfTheEffects) {
    Edit({.HeroId = kLiese, .AniSetType = Skeleton, .HeroSets = {Slot(1, kLiese, 80, 2), Slot(2, kBlaze)}});
    EXPECT_EQ(All<HeroPicObjForMainAni>().Last()->Picture().HeroSkeleton()->Current(), "fp");
    Press("_noSetAniBtn");
    Press("_recoveryBtn");
    Click<Editor>("_sureBtn");
    EXPECT_FALSE(HasOwnLayout(*Edited));
    EXPECT_TRUE(Edited->HeroSets[0]->CloseSkeletonPar);
}

TEST_F(Display, ThePickerFillsAndEmptiesASlot) {
    using Picker = MainWndAniSetEditSelectHeroWnd;
    RaiseToTop(kLiese);
    Open({{.MainBgId = kHall, .HeroId = kBlaze, .HeroSets = {Slot(3, kHibana)}}});
    auto pickSecondEntry = [&] {
        Click(All<MainWndAniSetObj>()[0], "_setBtn");
        PressSlot(2);
        Press("_changeBtn");
        auto entries = All<MainWndAniSetEditSelectHeroCell>();
        EXPECT_EQ(entries.Count(), 11u);  // of twelve heroes, two are taken and one is listed twice
        EXPECT_TRUE(Widget(entries[0], "LinkTag")->IsShown() && Widget(entries[1], "LinkTag")->IsShown());
        EXPECT_FALSE(Widget(entries[2], "LinkTag")->IsShown());
        Press(entries[1]->Object().Child("Bg"));
        Click<Picker>("_sureBtn");
        Click<Editor>("_sureBtn");
        return std::pair(Set().HeroSets[1]->HeroId, Set().HeroSets[1]->AniSetType);
    };
    EXPECT_EQ(pickSecondEntry(), std::pair(kLiese, Skeleton));
    EXPECT_EQ(pickSecondEntry(), std::pair(0u, Pic));
}

TEST_F(Display, ACgSetBecomesAPictureInTheGeneralEdition) {
    Open({{.HeroId = kLiese, .AniSetType = Hcg, .AniSetPar = "Pond#1"}});
    EXPECT_EQ(std::tuple(Set().HeroId, Set().AniSetType, Set().MainBgId), std::tuple(kLiese, Pic, kHall));
}

TEST_F(Display, ACgIsChosenWithItsAction) {
    Server.Change([](server::Player& player) {
        for (uint32_t id : {1, 2}) player.Get<M2C_LoadHero>()->HeroGetDialogAwards.Add(New<HeroGetDialogAwardData>({.HeroDialogId = id}));
    });
    Settle();
    game::Fill(Rows().HeroDialog, {{.Id = 1, .SpDialog = Solution::Yes, .HeroId = kLiese, .DialogId = 777},
                                   {.Id = 2, .SpDialog = Solution::Yes, .HeroId = kLiese, .DialogId = 777},
                                   {.Id = 3, .SpDialog = Solution::Yes, .HeroId = kLiese, .DialogId = 778}});
    EXPECT_EQ(EarnedCgStories(kLiese), (Array<uint32_t> {777, 777}));
    GameDefine::IsR18 = true;
    MountNeutralCgs();
    Open({{.HeroId = kLiese, .AniSetType = Hcg, .AniSetPar = "Pond2#0"}});
    ASSERT_EQ(All<MainWndAniSetSubObj>().Count(), 3u);
    EXPECT_TRUE(Widget(Variant(2), "_selectObj")->IsShown());

    Click(Variant(1), "_btn");
    EXPECT_FALSE(Shown<Wnd>());
    Press("Pose 2");
    PressBack();
    EXPECT_EQ(Set().AniSetPar, "Pond2#0");

    Click(Variant(1), "_btn");
    Press("Pose 2");
    Handle<RigView> cg = Shown<MainWndAniSetHcgWnd>()->Object().Below<RigView>();
    EXPECT_EQ(cg->Current(), "rock");
    Click<MainWndAniSetHcgWnd>("_sureBtn");
    EXPECT_EQ(Set().AniSetPar, "Pond#1");
    EXPECT_EQ(FieldOf<Image>(All<MainWndAniSetObj>()[0], "_bg")->sprite->Name, "pond_0102");
    EXPECT_FALSE(Widget(Variant(2), "_labelObj")->IsShown());
    EXPECT_FALSE(CanPress("BackgroundTab"));
    EXPECT_EQ(CgShown, (Array<bool> {false, true, false, true}));
}

TEST_F(Display, AMissingCgHasNoActionsAndGivesItsCamerasBack) {
    Handle<SceneObject> eye = World::Make("Eye");
    eye->SetTag("MainCamera");
    const CameraStack& stack = eye->Add<Camera>()->Overlays();
    int32_t answer = -1;
    MainWndAniSetHcgWnd::Create("Nothing", 4, {}, {&Caller, [&](Text, int32_t index) { answer = index; }});
    Settle();
    EXPECT_EQ(stack.Count(), 2);
    EXPECT_FALSE(Sees("Pose"));
    Click<MainWndAniSetHcgWnd>("_sureBtn");
    EXPECT_EQ(answer, 0);
    EXPECT_EQ(stack.Count(), 0);
}

}  // namespace
