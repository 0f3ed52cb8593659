#pragma once

#include "state/OpenStageMapInfo.h"

namespace game {

struct ArriveBrushMaterialSetting;

/// An event's stages for materials.
class ArriveBrushMaterialWnd {
public:
    static void Create(Row<ArriveBrushMaterialSetting> xml, const std::optional<OpenStageMapInfo>& info = {});
};

}  // namespace game
