// The windows of this feature that are still to come. Whoever builds one takes it out of here.

#include "core/NotBuiltYet.h"
#include "ui/arrive/ArriveBossWnd.h"
#include "ui/arrive/ArriveBrushMaterialWnd.h"
#include "ui/arrive/ArriveRankingWnd.h"
#include "ui/arrive/ArriveStageWnd.h"
#include "ui/arrive/ArriveWnd.h"

namespace game {

void ArriveWnd::Create(Row<ArriveSetting>) {
    NotBuiltYet("ArriveWnd");
}

void ArriveStageWnd::Create(Row<ArriveSetting>, const std::optional<OpenStageMapInfo>&) {
    NotBuiltYet("ArriveStageWnd");
}

void ArriveBossWnd::Create(Row<ArriveSetting>, Row<ArriveBossSetting>) {
    NotBuiltYet("ArriveBossWnd");
}

void ArriveBrushMaterialWnd::Create(Row<ArriveBrushMaterialSetting>, const std::optional<OpenStageMapInfo>&) {
    NotBuiltYet("ArriveBrushMaterialWnd");
}

void ArriveRankingWnd::Create(Row<ArriveSetting>, Ref<M2C_LoadRaidRanking>) {
    NotBuiltYet("ArriveRankingWnd");
}

}  // namespace game
