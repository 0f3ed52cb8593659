#include "ui/battle/shows/Banners.h"

#include "core/Widgets.h"
#include "engine/tween/Tween.h"
#include "rules/battle/BattleModel.h"
#include "ui/battle/shows/TweenWaits.h"
#include "ui/widgets/layout/ShowOnly.h"

namespace game {

COMPONENT_FIELDS(BattleBanner)
COMPONENT_FIELDS(RoundShow, _round)
COMPONENT_FIELDS(WaveShow, _wavePart, _bossPart, _nowWave, _maxWave)
RECORD_FIELDS("PVPWaveWinLose", PVPWaveWinLose, _obj, _wave1, _wave2, _wave1_WinLose, _wave2_WinLose)
COMPONENT_FIELDS(WaveAndRoundObj, _roundText, _maxRoundText, _waveText, _maxWaveText, _waveArea, pvpWaveWinLoseObj)

void BattleBanner::Initialize() {
    _tweeners = FiniteTweens(Object());
    Hide();
}

void BattleBanner::Replay() {
    Hide();
    Show();
    Start(HideAtEnd());
}

Routine BattleBanner::HideAtEnd() {
    co_await WhileTweensRun(_tweeners);
    Hide();
}

void RoundShow::Play(int32_t round) {
    _round->text = Format("{0}", round);
    Replay();
}

void WaveShow::Initialize(int32_t maxWave) {
    BattleBanner::Initialize();
    _maxWave->text = Format("/{0}", maxWave);
}

void WaveShow::PlayWave(int32_t wave) {
    _nowWave->text = Format("{0}", wave);
    PlayPart(false);
}

void WaveShow::PlayPart(bool isBoss) {
    _wavePart->Show(!isBoss);
    _bossPart->Show(isBoss);
    Replay();
}

void PVPWaveWinLose::UpdateData(const Array<int32_t>& pvpWaveResult) const {
    auto show = [&](uint32_t duel, const Handle<SceneObject>& slot, const Array<Handle<SceneObject>>& marks) {
        slot->Show(duel < pvpWaveResult.Count());
        if (slot->IsShown()) ShowOnly(marks, pvpWaveResult[duel]);
    };
    show(0, _wave1, _wave1_WinLose);
    show(1, _wave2, _wave2_WinLose);
}

void WaveAndRoundObj::Initialize(std::shared_ptr<const BattleModel> model) {
    _model = std::move(model);
    if (!_model) return;
    _waveArea->Show(_model->Kind() != BattleKind::PVP && _model->Kind() != BattleKind::GuildWar);
    pvpWaveWinLoseObj._obj->Show(_model->Kind() == BattleKind::PVP);
    pvpWaveWinLoseObj.UpdateData(_model->PVPWaveResult);
}

void WaveAndRoundObj::UpdateData() {
    auto number = [&](auto value) { return _model ? Format("{0}", std::invoke(value, *_model)) : Text("--"); };
    _roundText->text = number(&BattleModel::Round);
    _maxRoundText->text = "/" + number(&BattleModel::MaxRound);
    _waveText->text = number(&BattleModel::NowWave);
    _maxWaveText->text = "/" + number(&BattleModel::TotalWave);
    if (_model) pvpWaveWinLoseObj.UpdateData(_model->PVPWaveResult);
}

}  // namespace game
