#include "rules/expeditions/ExpeditionRows.h"

#include "libs/settings/Zip.h"
#include "settings/References.h"

namespace game {

ENUM_NAMES("GameCore.Expeditions.ExpeditionEffectType", ExpeditionEffectType, As("常駐", None), As("活動", Activity))
ENUM_NAMES("GameCore.Expeditions.ExpeditionStageActionType", ExpeditionStageActionType, As("戰鬥", Battle), As("寶箱", GetAward))

ROW_FIELDS("GameCore.Expeditions.ExpeditionSetting", ExpeditionSetting, Id, EffectType, ActivityResetItemId, ActivityResetItemAmount,
           ActivityResetItemShopTabId, ExpeditionName, ExpeditionReportContent, ThemePath, StartDialog, FinishDialog, LeaveAniMonsterId,
           OpenStageId, AddHeros, AddHerosAddDropAmountRate, ActivityCoinItemId, ActivityCoinShopTabId, ActivityKeyItemId,
           ActivityKeyShopTabId, StartTimeInfo, EndTimeInfo)
ROW_REFERENCES(ExpeditionSetting, {"ActivityCoinItemId", "Item"}, {"ActivityCoinShopTabId", "ShopTab"}, {"ActivityKeyItemId", "Item"},
               {"ActivityKeyShopTabId", "ShopTab"}, {"ActivityResetItemId", "Item"}, {"ActivityResetItemShopTabId", "ShopTab"},
               {"AddHeros", "Hero"}, {"LeaveAniMonsterId", "Monster"}, {"OpenStageId", "Stage"},
               {"FinishDialog", "Assets/DialogXml/{0}/dialog_show.xml"}, {"StartDialog", "Assets/DialogXml/{0}/dialog_show.xml"},
               {"ThemePath", "LoadData/{0}/"})
TIME_FIELDS(ExpeditionSetting, {StartTimeInfo, StartTime}, {EndTimeInfo, EndTime})

ROW_FIELDS("GameCore.Expeditions.ExpeditionStageSetting", ExpeditionStageSetting, Id, ExpeditionId, Floor, StageId, LeftNextId, RightNextId,
           ActionType, ActionTypePar1, ActionTypePar2, ActionTypePar3, MonsterGroupIds)
ROW_REFERENCES(ExpeditionStageSetting, {"ActionTypePar1", "Item", {"ActionType", "GetAward"}},
               {"ActionTypePar2", "Treasures", {"ActionType", "GetAward"}}, {"ExpeditionId", "Expedition"},
               {"LeftNextId", "ExpeditionStage"}, {"MonsterGroupIds", "MonsterGroup.GroupId"}, {"RightNextId", "ExpeditionStage"},
               {"StageId", "Stage"})

bool ExpeditionStageSetting::OnLoadFinished() {
    if (Id == 0) return false;
    // Ids must grow along the route, or it may never end.
    if ((LeftNextId != 0 && LeftNextId <= Id) || (RightNextId != 0 && RightNextId <= Id)) {
        throw TableError(Format("遠征關卡表 Id:{0} 左右下一關設定有誤，請檢查", Id));
    }
    return true;
}

}  // namespace game
