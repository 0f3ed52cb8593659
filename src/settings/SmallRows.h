#pragma once

#include "rules/items/RewardItems.h"
#include "settings/Solution.h"
#include "settings/TimeWindow.h"

// Rows of small tables that belong to no feature of their own.

namespace game {

/// The experience that each level of a player, hero or equipment takes.
struct ExpSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"exp.xml"}};

    uint32_t Level = 0;
    int64_t PlayerExp = 0;
    int32_t AP = 0;
    int64_t HeroExp = 0, HeroExExp = 0, HeroRank = 0, HeroExRank = 0, HeroFavorability = 0, HeroExFavorability = 0, EquipExp = 0;

    uint32_t Index() const { return Level; }
    bool OnLoadFinished() { return Level != 0; }
    ROW(ExpSetting)
};

enum class CGOpenCondType : int32_t { None, ClearStage, HeroDialogId };
ENUM(CGOpenCondType)

enum class CGPICType : int32_t { CG, SkeletonCG };
ENUM(CGPICType)

/// A picture of the gallery.
struct CGSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"cg.xml"}};

    uint32_t Id = 0, GroupId = 0;
    Text GroupPic;
    Solution NormalOpen = Solution::No;
    CGOpenCondType OpenCondType {};
    uint32_t OpenCondValue = 0;
    CGPICType CGType {};
    Text CGPath;

    uint32_t Index() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    ROW(CGSetting)
};

struct HelpSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"help.xml"}};

    uint32_t Id = 0, GroupId = 0, SubGroupId = 0, PageId = 0;
    bool HelpShow = false;
    Text Title, SubTitle, Info, Pic;

    uint32_t Index() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    ROW(HelpSetting)
};

/// A background of the home screen.
struct MainBgSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"main_bg.xml"}};
    enum class MainBgType : int32_t { 一般, 活動 };  // normal, or of an event
    enum class OpenContType : int32_t { None, ClearStage, BuyShop };

    uint32_t Id = 0;
    Text Title;
    MainBgType Type {};
    OpenContType OpenCond {};
    uint32_t OpenCondPar = 0;
    Text OpenTimeInfo, ShowCommon, BgPic, BgPath, BgPathFull;

    DateTime OpenTime;

    uint32_t Index() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    void TimeInitialize(const Text& timeZone);
    ROW(MainBgSetting)
};
ENUM(MainBgSetting::MainBgType)
ENUM(MainBgSetting::OpenContType)

enum class ReviewDialogType : int32_t { None, Main, Event };
ENUM(ReviewDialogType)

enum class ReviewDialogOpenCondType : int32_t {
    None,
    ClearStage,
    TowerStart,
    TowerStageId_Star,
    TowerStageId_Clear,
    Expedition,
    ActivityRewardGroup,
    ActivityRewardMonopolyCycle,
};
ENUM(ReviewDialogOpenCondType)

/// A story that can be read again once its condition is met.
struct ReviewDialogSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"review_dialog.xml"}};

    uint32_t Id = 0;
    ReviewDialogType ReviewType {};
    ReviewDialogOpenCondType OpenCondType {};
    uint32_t OpenCondValue1 = 0, OpenCondValue2 = 0;
    Text OpenTimeInfo;
    uint32_t GroupId = 0, GroupIdMerge = 0;
    Text Chapter, chapterTitle, DialogChapter, DialogTitle;
    uint32_t DialogId = 0;

    DateTime OpenTime;

    // What the two values of the condition mean, by its type.
    uint32_t StageId() const { return OpenCondValue1; }
    uint32_t TowerId() const { return OpenCondValue1; }
    uint32_t ExpeditionId() const { return OpenCondValue1; }
    uint32_t ActivityRewardGroupId() const { return OpenCondValue1; }
    uint32_t TowerStageId() const { return OpenCondValue2; }
    uint32_t ActivityRewardMonopolyCycle() const { return OpenCondValue2; }
    bool TowerStart() const { return OpenCondValue2 == 0; }
    bool ExpeditionStart() const { return OpenCondValue2 == 1; }
    bool ExpeditionEnd() const { return OpenCondValue2 == 2; }
    bool ActivityRewardGroupStart() const { return OpenCondValue2 == 1; }
    bool ActivityRewardGroupEnd() const { return OpenCondValue2 == 2; }

    uint32_t Index() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    void TimeInitialize(const Text& timeZone);
    ROW(ReviewDialogSetting)
};

/// A reward that a player gets once; the flag remembers it.
struct SetAwardSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"set_award.xml"}};

    uint32_t Id = 0;
    int32_t FlagValue = 0;
    Array<uint32_t> ItemIds, ItemAmounts;

    Array<Ref<BaseItem>> Items;

    uint32_t Index() const { return Id; }
    bool OnLoadFinished();
    ROW(SetAwardSetting)
};

struct WndBgmSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"wnd_bgm.xml"}};

    uint32_t Id = 0;
    Text TarType, Bgm;

    uint32_t Index() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    ROW(WndBgmSetting)
};

/// A feature that is locked at first: guild, gear, strengthening gear, explores, arena, towers, expeditions, permanent raids, damage
/// battles, rooms, work in the hall, work for AP, the arena's relay, hard and very hard main stages, temples. A file can list several;
/// their numbers are then joined bit by bit.
enum class WndOpenType : int32_t {
    None,
    公會,
    裝備,
    裝備強化,
    探索,
    PVP,
    塔,
    地下城,
    常駐RAID,
    極限傷害,
    派駐,
    會館工作,
    會館AP工作,
    PVP3V3,
    主線HARD,
    主線VH,
    神殿,
};
ENUM(WndOpenType)

struct WndOpenSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"wnd_open.xml"}};

    WndOpenType Wnd {};
    uint32_t StageId = 0, PlayerLv = 0;
    int32_t Order = 0;

    WndOpenType Index() const { return Wnd; }
    bool OnLoadFinished() { return static_cast<int32_t>(Wnd) > 0; }
    ROW(WndOpenSetting)
};

enum class WorldInfoOpenCondType : int32_t { None, ClearStage, FavorabilityLevel };
ENUM(WorldInfoOpenCondType)

/// An entry of the book about the game's world.
struct WorldInfoSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"world_info.xml"}};

    uint32_t Id = 0;
    WorldInfoOpenCondType OpenCondType {};
    uint32_t OpenCondValue_1 = 0, OpenCondValue_2 = 0, GroupId = 0;
    Text MainClassification, MainTitle, SerialTitle, Title, Common;

    uint32_t Index() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    ROW(WorldInfoSetting)
};

}  // namespace game
