#pragma once

#include "core/ReturnTarget.h"

namespace game {

struct GuildWarBossSetting;

/// The map of the guild war.
class GuildBossMapWnd {
public:
    /// With a boss, its war stages open on the map.
    static void Create(Ref<ReturnTarget> back = {}, Row<GuildWarBossSetting> stagesOf = {});
};

}  // namespace game
