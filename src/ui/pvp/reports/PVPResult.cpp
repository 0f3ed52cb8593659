#include "ui/pvp/reports/PVPResult.h"

#include "core/Widgets.h"
#include "protocol/records/PVP.h"
#include "rules/pvp/PVPRows.h"
#include "state/StoredJson.h"
#include "state/managers/PVPManager.h"
#include "ui/shared/ranking/PVPTier.h"
#include "ui/widgets/icons/HeroObj.h"
#include "ui/widgets/teams/TeamStrip.h"

namespace game {

RECORD_FIELDS("PVPResult.WaveInfo", PVPResult::WaveInfo, _winMark, _loseMark, _heros, _power)
COMPONENT_FIELDS(PVPResult, _pvp_NewRank, _rankName, _score, _pvpAddScore, _rankPic, _pvpScoreBar, _withBouns, _pvp_3v3_TeamInfo,
                 _wave_1_Info, _wave_2_Info, _wave_3_Info)

void PVPResult::SetData(const Ref<BattleEndPVPInfo>& info, const Asset<SpriteAtlas>& rankAtlas) {
    Show(bool(info));
    if (!info) return;
    _pvp_NewRank->text = Format("{0}", info->NewRank);
    PVPTier::Show(_rankPic, _rankName, rankAtlas, PVPManager::GetNowScoreSetting(info->SetId, info->NewScore));
    _score->text = Format("{0}", info->NewScore);
    _pvpAddScore->text = Format(info->AddScore < 0 ? "{0}" : "+{0}", info->AddScore);
    _withBouns->Show(info->WithBouns);
    _pvpScoreBar->fill = PVPTier::ShareToNext(info->SetId, info->NewScore);

    const Row<PVPSetSetting> set = Tables().PVPSets.Find(info->SetId);
    const bool hasWaves = set && set->BattleType == PVPBattleType::_3v3 && info->Report;
    _pvp_3v3_TeamInfo->Show(hasWaves);
    if (hasWaves) ShowWaves(*info->Report);
}

void PVPResult::ShowWaves(const PVPReportData& report) {
    const auto wins = FromStoredJson<Array<int32_t>>(report.Atker_Wave_Win);
    // If the results can't be read, no heroes are shown.
    const auto heroes = wins.IsNull() ? Array<ReportHero>() : FromStoredJson<Array<ReportHero>>(report.AtkerHeros);
    for (int32_t wave = 1; const WaveInfo* info : {&_wave_1_Info, &_wave_2_Info, &_wave_3_Info}) {
        const uint32_t place = static_cast<uint32_t>(wave) - 1;
        std::optional<bool> isWin;
        if (!wins.IsNull()) isWin = place < wins.Count() && wins[place] > 0;
        info->SetData(isWin, wave, heroes);
        ++wave;
    }
}

void PVPResult::WaveInfo::SetData(std::optional<bool> isWin, int32_t wave, const Array<ReportHero>& heroes) const {
    _winMark->Show(isWin == true);
    _loseMark->Show(isWin == false);
    for (int32_t position = 1; const Handle<HeroObj>& icon : _heros) {
        const auto hero =
            std::ranges::find_if(heroes, [&](const ReportHero& each) { return each.Wave == wave && each.Position == position; });
        icon->SetData(hero == heroes.end() ? nullptr : hero->Hero);
        icon->SetRareActive(true);
        icon->SetLvActive(true);
        ++position;
    }
    int64_t power = 0;
    for (const ReportHero& hero : heroes) {
        if (hero.Wave == wave) power += TeamPlace::Of(hero.Hero).BattlePower();
    }
    _power->text = Format("{0}", power);
}

}  // namespace game
