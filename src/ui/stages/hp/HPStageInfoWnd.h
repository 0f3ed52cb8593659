#pragma once

#include "core/Prelude.h"

namespace game {

struct ExpeditionSetting;
struct TowerStageSetting;

class HPStageInfoWnd {
public:
    static void Create(Row<TowerStageSetting> floor, Action<> goBattleBack, const Handle<SceneObject>& background);
    static void Create(Row<ExpeditionSetting> expedition, Action<> goBattleBack, Action<> skipBattleBack,
                       const Handle<SceneObject>& background);
};

}  // namespace game
