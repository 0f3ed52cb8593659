#pragma once

#include "state/OpenStageMapInfo.h"

namespace game {

struct ArriveSetting;

/// The stages of a story event.
class ArriveStageWnd {
public:
    static void Create(Row<ArriveSetting> arriveXml, const std::optional<OpenStageMapInfo>& info = {});
};

}  // namespace game
