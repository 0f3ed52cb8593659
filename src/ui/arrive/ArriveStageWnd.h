#pragma once

#include "state/OpenStageMapInfo.h"

namespace game {

struct BattleOutcome;
struct ArriveSetting;

/// The stages of a story event.
class ArriveStageWnd {
public:
    static void Create(Row<ArriveSetting> arriveXml, const std::optional<OpenStageMapInfo>& info = {});
    /// For `ReturnTo`.
    static void OpenAfterBattle(const BattleOutcome& outcome, Row<ArriveSetting> arriveXml);
};

}  // namespace game
