/*
 * Ties the columns of several small XML tables to the members of their row types, and the words in
 * their cells to enum values. Each As puts the name used in the file, often Chinese, before the
 * C++ name; a name without As is the same in both. References say which columns point to a row of
 * another table or to an asset, whose path has the cell's value at {0}. A column and value in
 * inner braces limit a reference to rows where that column has that value, since one column can
 * mean a stage in one row and a hero in another. SetAwardSetting alone also builds a member from
 * its raw columns here, once they are loaded.
 */
#include "settings/SmallRows.h"

#include "libs/settings/Zip.h"
#include "protocol/records/Rewards.h"
#include "settings/References.h"

namespace game {

// The first name of a pair must match the attribute in exp.xml exactly: ap_limit fills AP, for
// instance. FindSlips looks cells up by these file names, so a column renamed on one side only is
// reported there as "is no column", while its member keeps the default of 0.
ROW_FIELDS("GameCore.ExpSetting", ExpSetting, As("level", Level), As("player_exp", PlayerExp), As("ap_limit", AP), As("hero_exp", HeroExp),
           As("hero_ex_exp", HeroExExp), As("hero_rank", HeroRank), As("hero_ex_rank", HeroExRank),
           As("hero_favorability", HeroFavorability), As("hero_ex_favorability", HeroExFavorability), As("equip_exp", EquipExp))

ENUM_NAMES("GameCore.CGOpenCondType", CGOpenCondType, None, As("通關指定關卡", ClearStage), As("角色個人劇情ID", HeroDialogId))
ENUM_NAMES("GameCore.CGPICType", CGPICType, As("一般CG", CG), As("動態CG", SkeletonCG))
ROW_FIELDS("GameCore.CGSetting", CGSetting, As("id", Id), As("group_id", GroupId), As("group_pic", GroupPic), As("normal_open", NormalOpen),
           As("open_cond", OpenCondType), As("open_cond_value", OpenCondValue), As("cg_type", CGType), As("cg_path", CGPath))
ROW_REFERENCES(CGSetting, {"OpenCondValue", "HeroDialog", {"OpenCondType", "HeroDialogId"}},
               {"OpenCondValue", "Stage", {"OpenCondType", "ClearStage"}}, {"CGPath", "LoadData/{0}.png", {"CGType", "CG"}},
               {"CGPath", "LoadData/{0}.xml", {"CGType", "SkeletonCG"}}, {"GroupPic", "GUI/HeroBookWnd/Covers.spriteatlas#{0}"})

ROW_FIELDS("GameCore.HelpSetting", HelpSetting, As("id", Id), As("group_id", GroupId), As("sub_group_id", SubGroupId),
           As("page_id", PageId), As("help_show", HelpShow), As("title", Title), As("subtitle", SubTitle), As("info", Info), As("pic", Pic))
ROW_REFERENCES(HelpSetting, {"Pic", "LoadData/{0}.png"})

ENUM_NAMES("GameCore.MainBgSetting+MainBgType", MainBgSetting::MainBgType, 一般, 活動)
ENUM_NAMES("GameCore.MainBgSetting+OpenContType", MainBgSetting::OpenContType, None, As("通過關卡", ClearStage), As("購買商品", BuyShop))
ROW_FIELDS("GameCore.MainBgSetting", MainBgSetting, As("id", Id), As("title", Title), As("type", Type), As("open_cond", OpenCond),
           As("open_cond_par", OpenCondPar), As("open_time", OpenTimeInfo), As("show_common", ShowCommon), As("bg_pic", BgPic),
           As("bg_path", BgPath), As("bg_path_full", BgPathFull))
ROW_REFERENCES(MainBgSetting, {"OpenCondPar", "Shop", {"OpenCond", "BuyShop"}}, {"OpenCondPar", "Stage", {"OpenCond", "ClearStage"}},
               {"BgPath", "LoadData/{0}.png"}, {"BgPathFull", "LoadData/{0}.png"},
               {"BgPic", "DirectLinkData/MainBgPic/MainBgPic.spriteatlas#{0}"})
TIME_FIELDS(MainBgSetting, {OpenTimeInfo, OpenTime})

ENUM_NAMES("GameCore.ReviewDialogType", ReviewDialogType, None, As("主線", Main), As("活動", Event))
ENUM_NAMES("GameCore.ReviewDialogOpenCondType", ReviewDialogOpenCondType, None, As("通關指定關卡", ClearStage), As("塔開始", TowerStart),
           As("塔_鳥籠關卡_開始", TowerStageId_Star), As("塔_鳥籠關卡_過關", TowerStageId_Clear), As("地下城相關", Expedition),
           As("活動獎勵群組相關", ActivityRewardGroup), As("活動獎勵大富翁迴圈", ActivityRewardMonopolyCycle))
ROW_FIELDS("GameCore.ReviewDialogSetting", ReviewDialogSetting, As("id", Id), As("type", ReviewType), As("open_cond", OpenCondType),
           As("open_cond_value_1", OpenCondValue1), As("open_cond_value_2", OpenCondValue2), As("open_time", OpenTimeInfo),
           As("group_id", GroupId), As("group_id_merge", GroupIdMerge), As("chapter", Chapter), As("chapter_title", chapterTitle),
           As("dialog_chapter", DialogChapter), As("dialog_title", DialogTitle), As("dialog_id", DialogId))
ROW_REFERENCES(ReviewDialogSetting, {"OpenCondValue1", "ActivityRewardGroups", {"OpenCondType", "ActivityReward"}},
               {"OpenCondValue1", "Expedition", {"OpenCondType", "Expedition"}},
               {"OpenCondValue1", "Stage", {"OpenCondType", "ClearStage"}}, {"OpenCondValue1", "Tower", {"OpenCondType", "Tower"}},
               {"OpenCondValue2", "TowerStage", {"OpenCondType", "TowerStageId"}}, {"DialogId", "Assets/DialogXml/{0}/dialog_show.xml"})
TIME_FIELDS(ReviewDialogSetting, {OpenTimeInfo, OpenTime})

ROW_FIELDS("GameCore.SetAwardSetting", SetAwardSetting, As("id", Id), As("flag_value", FlagValue), As("item_id", ItemIds),
           As("item_amount", ItemAmounts))
ROW_REFERENCES(SetAwardSetting, {"ItemIds", "Item"})

bool SetAwardSetting::OnLoadFinished() {
    // Id keeps its default of 0 when the row has no id. Leaving before the zip means that no items
    // are built for such a row.
    if (Id == 0) return false;
    // Joins the two lists by position: ids 51 and 52 with amounts 1 and 16 give an entry of item
    // 51 with amount 1 and one of item 52 with amount 16. The ids must come before the amounts.
    // The message for lists that don't match says that the items of this award are set wrongly,
    // and names the Id so that the row can be found.
    Items = Zip<Ref<BaseItem>>(SameLength {"遊戲設定獎勵表 Id:{0} 道具設定有誤，請檢查", Id}, Zeros::SkipFirst, ItemIds, ItemAmounts);
    // The result depends on the Id alone; whether Items has any entries is not tested here.
    return true;
}

// The bgm column holds a bare name without folder or extension: a cell "battle" refers to
// BGM/battle.mp3. TarType is plain text with no reference.
ROW_FIELDS("GameCore.WndBgmSetting", WndBgmSetting, As("id", Id), As("tar_type", TarType), As("bgm", Bgm))
ROW_REFERENCES(WndBgmSetting, {"Bgm", "BGM/{0}.mp3"})

FLAG_NAMES("GameCore.WndOpenType", WndOpenType, None, 公會, 裝備, 裝備強化, 探索, PVP, 塔, 地下城, 常駐RAID, 極限傷害, 派駐, 會館工作,
           會館AP工作, PVP3V3, 主線HARD, 主線VH, 神殿)
ROW_FIELDS("GameCore.WndOpenSetting", WndOpenSetting, As("wnd", Wnd), As("stage_id", StageId), As("player_lv", PlayerLv),
           As("order", Order))
ROW_REFERENCES(WndOpenSetting, {"StageId", "Stage"})

ENUM_NAMES("GameCore.WorldInfoOpenCondType", WorldInfoOpenCondType, None, As("通關指定關卡", ClearStage),
           As("指定角色好感度", FavorabilityLevel))
ROW_FIELDS("GameCore.WorldInfoSetting", WorldInfoSetting, As("id", Id), As("open_cond", OpenCondType),
           As("open_cond_value_1", OpenCondValue_1), As("open_cond_value_2", OpenCondValue_2), As("group_id", GroupId),
           As("main_classification", MainClassification), As("main_title", MainTitle), As("serial_title", SerialTitle), As("title", Title),
           As("common", Common))
ROW_REFERENCES(WorldInfoSetting, {"OpenCondValue_1", "Hero", {"OpenCondType", "FavorabilityLevel"}},
               {"OpenCondValue_1", "Stage", {"OpenCondType", "ClearStage"}})

}  // namespace game
