#include "ui/pvp/reports/PVPVs3v3ReportWnd.h"

#include "core/Widgets.h"
#include "protocol/records/PVP.h"
#include "rules/pvp/PVPRows.h"
#include "state/StoredJson.h"
#include "state/managers/Character.h"
#include "ui/pvp/reports/PVPVsListObj.h"
#include "ui/pvp/rivals/PVPProfile.h"

namespace game {

RECORD_FIELDS("PVPVs3v3ReportWnd.TeamInfo", PVPVs3v3ReportWnd::TeamInfo, _lv, _name, _wave_1_Info, _wave_2_Info, _wave_3_Info)
COMPONENT_FIELDS(PVPVs3v3ReportWnd, _selfInfo, _rivalInfo)
const WindowSetup PVPVs3v3ReportWnd::Setup {.Template = "Assets/Bundles/GUI/PVP/PVPVs3v3ReportWnd", .On = Layer::Front};

static constexpr uint32_t kLevel = 16263;

using WaveWinsArray = std::array<std::optional<bool>, 3>;

static void ShowTeam(const PVPVs3v3ReportWnd::TeamInfo& info, int32_t lv, const Text& name, const WaveWinsArray& wins,
                     const Array<ReportHero>& heroes) {
    info._lv->text = FormatString(kLevel, lv);
    info._name->text = name;
    for (int32_t wave = 1; const PVPResult::WaveInfo* each : {&info._wave_1_Info, &info._wave_2_Info, &info._wave_3_Info}) {
        each->SetData(wins.at(wave - 1), wave, heroes);
        ++wave;
    }
}

void PVPVs3v3ReportWnd::Create(const PVPBattle& battle) {
    Open<PVPVs3v3ReportWnd>(battle);
}

WaveWinsArray PVPVs3v3ReportWnd::WaveWins(const PVPBattle& battle) {
    const auto stored = FromStoredJson<Array<int32_t>>(battle.Report->Atker_Wave_Win);
    if (stored.IsNull()) return {};
    WaveWinsArray wins;
    for (uint32_t wave = 0; wave < wins.size(); ++wave) wins.at(wave) = (wave < stored.Count() && stored[wave] > 0) == battle.IsAttacker();
    return wins;
}

void PVPVs3v3ReportWnd::SetData(const PVPBattle& battle) {
    const Character& player = Service<Character>();
    const PVPReportData& report = *battle.Report;
    const WaveWinsArray won = WaveWins(battle);
    WaveWinsArray lost = won;
    for (std::optional<bool>& wave : lost) {
        if (wave) wave = !*wave;
    }
    ShowTeam(_selfInfo, player.Level(), player.Name(), won,
             FromStoredJson<Array<ReportHero>>(battle.IsAttacker() ? report.AtkerHeros : report.DefenderHeros));

    PVPPerson rival;
    if (battle.IsAgainstBot()) rival = PVPPerson::Of(battle.Bot());
    if (battle.Client) rival = PVPPerson::Of(battle.Client);
    ShowTeam(_rivalInfo, rival.Lv.value_or(0), rival.Name, lost, battle.RivalHeros());
}

}  // namespace game
