/*
 * Describes the two tower tables to the loader: their columns, the tables and assets that these
 * refer to, and which text fills which time. The start and end texts are paired with their times
 * by TIME_FIELDS, where the temple rows read theirs by hand because of their list of resets. Only
 * the floors have lists to join after loading.
 */
#include "rules/towers/TowerRows.h"

#include "libs/settings/Zip.h"
#include "settings/References.h"

namespace game {

ENUM_NAMES("GameCore.Towers.TowerOpenCycle", TowerOpenCycle, 無限制, 不開放, 星期一, 星期二, 星期三, 星期四, 星期五, 星期六, 星期日)
ENUM_NAMES("GameCore.Towers.DifficultType", DifficultType, As("一般難度", Normal), As("EX難度", EX))

ROW_FIELDS("GameCore.Towers.TowerSetting", TowerSetting, Id, Title, TitleEx, Logo, ThemePath, StartDialog, ActivityCoinItemId,
           ActivityCoinShopTabId, HPItemId, HPItemShopTabId, StartTimeInfo, EndTimeInfo, OpenCycle)
ROW_REFERENCES(TowerSetting, {"ActivityCoinItemId", "Item"}, {"ActivityCoinShopTabId", "ShopTab"}, {"HPItemId", "Item"},
               {"HPItemShopTabId", "ShopTab"}, {"StartDialog", "Assets/DialogXml/{0}/dialog_show.xml"}, {"Logo", "LoadData/{0}.png"},
               {"ThemePath", "LoadData/{0}.spriteatlas"})
TIME_FIELDS(TowerSetting, {StartTimeInfo, StartTime}, {EndTimeInfo, EndTime})

ROW_FIELDS("GameCore.Towers.TowerStageSetting", TowerStageSetting, Id, TowerId, DiffType, sort, StageId, ExOpenFloor, ExBossUIIcon,
           StartTimeInfo, EndTimeInfo, StartDialog, EndDialog, FloorDailyAwardItemIds, FloorDailyAwardItemAmounts)
ROW_REFERENCES(TowerStageSetting, {"FloorDailyAwardItemIds", "Item"}, {"StageId", "Stage"}, {"TowerId", "Tower"},
               {"StartDialog", "Assets/DialogXml/{0}/dialog_show.xml"}, {"EndDialog", "Assets/DialogXml/{0}/dialog_show.xml"},
               {"ExBossUIIcon", "LoadData/Tower/Theme1.spriteatlas#{0}"})
TIME_FIELDS(TowerStageSetting, {StartTimeInfo, StartTime}, {EndTimeInfo, EndTime})

bool TowerStageSetting::OnLoadFinished() {
    // Refuses a row without an id before its awards are looked at.
    if (Id == 0) return false;
    // Ids and amounts belong together by position: ids 5 and 7 with amounts 1 and 20 make one of
    // item 5 and twenty of item 7. The message carries the row's Id, so that a faulty floor can be
    // found in the table.
    FloorDailyAwards = Zip<AwardItem>(SameLength {"塔_鳥籠關卡表 Id:{0} 樓層每日獎勵設定有誤，請檢查", Id}, Zeros::Keep,
                                      FloorDailyAwardItemIds, FloorDailyAwardItemAmounts);
    return true;
}

}  // namespace game
