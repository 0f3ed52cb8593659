#pragma once

#include "state/OpenStageMapInfo.h"

namespace game {

struct BattleOutcome;
struct ArriveBrushMaterialSetting;

/// An event's stages for materials.
class ArriveBrushMaterialWnd {
public:
    static void Create(Row<ArriveBrushMaterialSetting> xml, const std::optional<OpenStageMapInfo>& info = {});
    /// For `ReturnTo`.
    static void OpenAfterBattle(const BattleOutcome& outcome, Row<ArriveBrushMaterialSetting> xml);
};

}  // namespace game
