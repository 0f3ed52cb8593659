#pragma once

#include "server/rules/Battle.h"

// For all modes that are played on rows of the table of stages.

namespace server {

/// Refuses, with a `CreateBattleResultType`, unless the stage can be played that often now; then takes the AP.
void EnterStage(Player& player, const StageSetting& stage, uint32_t times = 1);
/// `barred` refuses a hero whom the stage keeps out, `missing` a team without a hero that it needs.
void CheckHeroes(Player& player, const StageSetting& stage, const Array<Ref<HeroWave>>& waves, Refusal barred, Refusal missing);
/// Stores one win in the records of the stage and its area, and counts it for the quests. It counts for the day on which its battle began.
void RecordWin(Player& player, const StageSetting& stage, uint8_t stars, std::optional<DateTime> began = {});
/// Grants the stage's rewards, with those of the first pass if the reply says that this is one.
void GrantWin(Player& player, const StageSetting& stage, const BattleEndReslutData& end, M2C_BattleEnd& reply);

}  // namespace server
