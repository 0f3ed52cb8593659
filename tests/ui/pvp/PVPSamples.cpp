#include "tests/ui/pvp/PVPSamples.h"

#include "core/Tables.h"
#include "libs/utilities/Json.h"
#include "state/managers/HeroManager.h"

namespace game {

Ref<BattleEndPVPInfo> SampleResult(SampleClient&, uint32_t setId) {
    Array<ReportHero> heroes;
    for (uint32_t i = 0; const Ref<HeroData>& hero : Service<HeroManager>().Datas() | std::views::take(9)) {
        heroes.Add({.Wave = static_cast<int32_t>(i / 3 + 1), .Position = static_cast<uint8_t>(i % 3 + 1), .Hero = hero});
        ++i;
    }
    auto report = New<PVPReportData>({.SetId = setId, .Atker_Wave_Win = "[1,0,2]", .AtkerHeros = ToJson(heroes)});
    return New<BattleEndPVPInfo>(
        {.SetId = setId, .OldScore = 1185, .NewScore = 1210, .AddScore = 25, .WithBouns = true, .NewRank = 38, .Report = report});
}

}  // namespace game
