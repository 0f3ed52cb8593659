#pragma once

#include "server/rules/Battle.h"

// For all modes that are played on rows of the table of stages.

namespace server {

/// Refuses, with a `CreateBattleResultType`, unless the stage can be played that often now; then takes the AP.
void EnterStage(Player& player, const StageSetting& stage, uint32_t times = 1);
/// Refuses unless there are heroes, and they suit the stage.
void CheckHeroes(Player& player, const StageSetting& stage, const Array<Ref<HeroWave>>& waves, Refusal barred, Refusal missing);
/// Stores one win in the records of the stage and its area, and counts it for the quests. It is one of the day on which its battle began.
void RecordWin(Player& player, const StageSetting& stage, uint8_t stars, std::optional<DateTime> began = {});
/// The stage's rewards, with the first ones if the reply says that it is the first pass.
void GrantWin(Player& player, const StageSetting& stage, const BattleEndReslutData& end, M2C_BattleEnd& reply);

}  // namespace server
