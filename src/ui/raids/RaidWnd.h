#pragma once

#include "ui/raids/RaidRescueWnd.h"

namespace game {

struct ArriveSetting;
struct RaidBossSetting;

/// A raid boss.
class RaidWnd {
public:
    /// With a tab, the calls for help open on it.
    static void Create(Row<ArriveSetting> arriveXml, Row<RaidBossSetting> bossXml,
                       std::optional<RaidRescueWnd::TabType> rescueTabType = {});
    /// For `ReturnTo`.
    static void Reopen(uint32_t bossId);
};

}  // namespace game
