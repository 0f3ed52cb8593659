#include "core/prefs/PlayerPrefsManager.h"
#include "engine/prefs/Prefs.h"
#include "rules/heroes/HeroRows.h"
#include "settings/SmallRows.h"
#include "state/managers/Character.h"
#include "state/managers/HeroManager.h"
#include "tests/driver/BareClient.h"
#include "tests/rules/Tables.h"

using namespace game;
using Stored = PlayerPrefsManager;

TEST_F(BareClient, PreferencesBelongToTheAccount) {
    EXPECT_EQ(Stored::SelectTeam.Key(), "00000000-0000-0000-0000-000000000000Team");
    EXPECT_EQ(Stored::GetHeroSortType(HeroSortUse::HeroSelectWnd), 1133);
    EXPECT_TRUE(Stored::MainHeroSkeleton.Get());
    EXPECT_EQ(Stored::GetLoginWndInviteId("me"), "-");
    Stored::SelectTeam.Set(3);
    Service<Character>().Initialize(New<AccountData>({.UniqueId = Guid::Parse("00000000-0000-0000-0000-000000000001")}));
    EXPECT_EQ(Stored::SelectTeam.Get(), 1);
    Stored::Set_EditTeamSuggest_HeroValue(EditTeamUse::Tower, 2);
    EXPECT_EQ(Prefs::GetInt("00000000-0000-0000-0000-000000000001TowerEditTeamSuggest_HeroValue"), 2);

    EXPECT_TRUE(Stored::GiftBoxSortDownOrder());
    Stored::SetGiftBoxSortDownOrder(false);
    EXPECT_EQ(Prefs::GetInt("00000000-0000-0000-0000-000000000001GiftBoxSortDownOrderKey"), 1);

    Stored::MainPlayVideos_Add({"a", "a"});
    EXPECT_EQ(Stored::MainPlayVideos_Get(), (Array<Text> {"", "a"}));
}

TEST_F(BareClient, NewMarksKeepTheirOrderAndRefuseWhatIsBroken) {
    Stored::SetGuildGetStikerNew({5, 7});
    Stored::SetGuildGetStikerNew({5});
    Stored::SetGuildGetStikerNew({});
    EXPECT_EQ(Stored::GetGuildGetStikerNew(), (Array<uint32_t> {5, 7, 5}));
    Prefs::SetText("00000000-0000-0000-0000-000000000000DesignationGetNew_Key", "3,x");
    Engine.TakeLog();
    EXPECT_TRUE(Stored::GetDesignationGetNew().IsEmpty());
    EXPECT_EQ(Engine.TakeLog()[0].Message, "GetDesignationGetNew:Error");
    EXPECT_TRUE(Stored::HadDesignationGetNew());
}

TEST_F(BareClient, FavourabilityMarksWhatItUnlocks) {
    auto& tables = Service<GameSettingContext>();
    game::Fill(tables.WorldInfo,
               {{.Id = 4, .OpenCondType = WorldInfoOpenCondType::FavorabilityLevel, .OpenCondValue_1 = 9, .OpenCondValue_2 = 4},
                {.Id = 5, .OpenCondType = WorldInfoOpenCondType::FavorabilityLevel, .OpenCondValue_1 = 9, .OpenCondValue_2 = 5},
                {.Id = 6, .OpenCondType = WorldInfoOpenCondType::ClearStage, .OpenCondValue_1 = 100}});
    game::Fill(tables.HeroBook, {{.Id = 9, .FamiliarUnlockLevel = 5, .HeroStoryUnlockStageIds = {100}}});
    Stored::SetGameNewTagForHeroFavorabilityLevel(9, 5, 5);
    EXPECT_TRUE(Stored::HadReadWorldInfo(5));
    Stored::SetGameNewTagForHeroFavorabilityLevel(9, 4, 5);
    EXPECT_TRUE(Stored::HadReadWorldInfo(4));
    EXPECT_FALSE(Stored::HadReadWorldInfo(5));
    EXPECT_FALSE(Stored::HadReadHeroBook_HeroInfo(9));

    Stored::RemoveHeroBook_HeroInfo_New(9);
    Stored::SetGameNewTagForStageEnd(100);
    EXPECT_FALSE(Stored::HadReadWorldInfo(6));
    EXPECT_TRUE(Stored::HadReadHeroBook_HeroInfo(9));  // the player does not have this hero
    Service<HeroManager>().UpdateHero({New<HeroData>({.HeroId = 9})});
    Stored::SetGameNewTagForStageEnd(100);
    EXPECT_FALSE(Stored::HadReadHeroBook_HeroInfo(9));
}
