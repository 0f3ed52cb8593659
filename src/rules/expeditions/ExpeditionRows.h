#pragma once

#include "settings/TimeWindow.h"

namespace game {

enum class ExpeditionEffectType : int32_t { None, Activity };
ENUM(ExpeditionEffectType)

enum class ExpeditionStageActionType : int32_t { Battle, GetAward };
ENUM(ExpeditionStageActionType)

struct ExpeditionSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"expedition.xml"}};

    uint32_t Id = 0;
    ExpeditionEffectType EffectType {};
    uint32_t ActivityResetItemId = 0, ActivityResetItemAmount = 0, ActivityResetItemShopTabId = 0;
    Text ExpeditionName, ExpeditionReportContent, ThemePath;
    uint32_t StartDialog = 0, FinishDialog = 0, LeaveAniMonsterId = 0, OpenStageId = 0;
    Array<uint32_t> AddHeros;
    float AddHerosAddDropAmountRate = 0;
    uint32_t ActivityCoinItemId = 0, ActivityCoinShopTabId = 0, ActivityKeyItemId = 0, ActivityKeyShopTabId = 0;
    Text StartTimeInfo, EndTimeInfo;

    DateTime StartTime, EndTime;

    bool IsTimeOpen(DateTime utcNow) const { return InWindow(utcNow, StartTime, EndTime); }

    uint32_t Index() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    void TimeInitialize(const Text& timeZone);
    ROW(ExpeditionSetting)
};

/// A node of an expedition's route, from which the player goes on to the left or to the right.
struct ExpeditionStageSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"expedition_stage.xml"}};

    uint32_t Id = 0, ExpeditionId = 0, Floor = 0, StageId = 0;
    uint32_t LeftNextId = 0, RightNextId = 0;  // 0 for none
    ExpeditionStageActionType ActionType {};
    uint32_t ActionTypePar1 = 0, ActionTypePar2 = 0, ActionTypePar3 = 0;
    Array<uint32_t> MonsterGroupIds;

    uint32_t CostItemId() const { return ActionTypePar1; }
    uint32_t TreasureId() const { return ActionTypePar2; }
    bool IsFinal() const { return LeftNextId == 0 && RightNextId == 0; }
    bool OnLoadFinished();

    uint32_t Index() const { return Id; }
    ROW(ExpeditionStageSetting)
};

}  // namespace game
