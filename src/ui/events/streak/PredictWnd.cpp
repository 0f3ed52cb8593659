#include "ui/events/streak/PredictWnd.h"

#include "core/Widgets.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "core/extensions/WordSprites.h"
#include "rules/events/WinningStreakProcess.h"
#include "rules/heroes/HeroBookExtention.h"
#include "settings/ParameterSetting.h"
#include "state/managers/WinningStreakManager.h"
#include "ui/events/streak/MoraEventWnd.h"
#include "ui/shared/rewards/ShowGrant.h"

namespace game {

COMPONENT_FIELDS(PredictPlayerObj, _heroIconAtlas, _icon, _numText, _nameText, _stopTag, _select, _mask)
COMPONENT_FIELDS(PredictWnd, _scroller, _playerTemplate, _awards, _hint, _sureBtn, _getAwardBtn, _isGetAwardObj)
const WindowSetup PredictWnd::Setup {.Template = "Assets/Bundles/GUI/MoraEventWnd/PredictWnd", .On = Layer::Front};

static constexpr uint32_t kSureQuestion = 31016;

void PredictPlayerObj::SetData(int32_t index, bool isStop, const ForecastPlayerData& forecastPlayerData) {
    Row<HeroBookSetting> hero = Tables().HeroBook.Find(forecastPlayerData.MainHeroBookId);
    if (!hero) hero = Tables().HeroBook.Find(GetParameter<uint32_t>(ParameterDefine::GuideHero));
    SetSprite(_icon, _heroIconAtlas, HeroBookExtention::GetHeroPic(hero));
    _numText->text = Format("{0}", index + 1);
    _nameText->text = forecastPlayerData.Name;
    _stopTag->Show(isStop);
}

void PredictWnd::Create(Ref<WinningStreakData> winningStreakData, Action<> updateWnd, bool canSelect) {
    Open<PredictWnd>(winningStreakData, updateWnd, canSelect);
}

void PredictWnd::OnCreated() {
    _sureBtn->Click.Add({this, [this] { AlertYesNoWnd::Create(kSureQuestion, {this, &PredictWnd::Sure}); }});
    _getAwardBtn->Click.Add({this, [this] {
        Ask(this, New<C2M_ForecastWinningStreakGetAward>({.WinningStreakId = _winningStreakData->Id}), &PredictWnd::GetAwardRecv, _busy);
    }});
}

void PredictWnd::SetData(const Ref<WinningStreakData>& winningStreakData, const Action<>& updateWnd, bool canSelect) {
    using enum ParameterDefine;
    _winningStreakData = winningStreakData;
    _updateWnd = updateWnd;
    _canSelect = canSelect;
    _awards->SetData({{WinningStreak_Forecast_ItemId, WinningStreak_Forecast_ItemAmount},
                      {WinningStreak_Forecast_ItemId_2, WinningStreak_Forecast_ItemAmount_2},
                      {WinningStreak_Forecast_ItemId_3, WinningStreak_Forecast_ItemAmount_3}});
    _predictPlayerObjs.Init(_scroller, _playerTemplate, {this, &PredictWnd::ShowPlayer});
    _predictPlayerObjs.OnClick = {this, [this](const Ref<ForecastPlayerData>& candidate, PredictPlayerObj&) {
        _selectId = candidate->AccountId;
        Refresh();
    }};
    _predictPlayerObjs.Show(_winningStreakData->ForecastPlayerDatas);
    Refresh();
}

Ref<WinningStreakPlayerData> PredictWnd::Player() const {
    return Service<WinningStreakManager>().GetPlayerData(_winningStreakData->Id);
}

bool PredictWnd::IsFinished() const {
    return _winningStreakData->ForecastTime != DateTime() && _winningStreakData->WinningStreakNumCal < 1;
}

void PredictWnd::ShowPlayer(const Ref<ForecastPlayerData>& candidate, PredictPlayerObj& cell) {
    const int64_t days = WinningStreakManager::GetRuningDays(GData::ServerTime(), _winningStreakData, 0);
    const auto& candidates = _predictPlayerObjs.Items();
    const bool isStop =
        candidate->InitWinningStreakNum < days - 1 && !WinningStreakProcess::HoldsTopStreak(candidates, candidate->AccountId);
    cell.SetData(static_cast<int32_t>(candidates.IndexOf(candidate)), isStop, *candidate);
    cell.SetSelect(candidate->AccountId == _selectId);
    cell.SetMask(IsFinished() || !_canSelect);
}

void PredictWnd::Refresh() {
    const Ref<WinningStreakPlayerData> player = Player();
    if (player && !player->ForecastId.IsEmpty()) {
        _selectId = player->ForecastId;
        _canSelect = false;
    }
    _predictPlayerObjs.Refresh();
    const bool hasWon = IsFinished() && player && !player->ForecastId.IsEmpty() &&
                        WinningStreakProcess::HoldsTopStreak(_winningStreakData->ForecastPlayerDatas, player->ForecastId);
    _getAwardBtn->Show(hasWon);
    _isGetAwardObj->Show(hasWon && player->ForecastArardGet);
    _sureBtn->Show(_canSelect);
    _sureBtn->interactable = !_selectId.IsEmpty();
    _hint->text = GetString(TextId(_canSelect ? "Streak.PickOne" : IsFinished() ? "Streak.HowItEnded" : "Streak.WhoLasts"));
}

void PredictWnd::Sure() {
    Ask(this, New<C2M_ForecastWinningStreak>({.WinningStreakId = _winningStreakData->Id, .ForecastPlayerId = _selectId}),
        &PredictWnd::ForecastRecv, _busy);
}

void PredictWnd::ForecastRecv(Ref<M2C_ForecastWinningStreak> reply) {
    if (WinningStreakManager::CheckShowError(reply->Result)) return;
    _updateWnd();
    Refresh();
}

void PredictWnd::GetAwardRecv(Ref<M2C_ForecastWinningStreakGetAward> reply) {
    if (WinningStreakManager::CheckShowError(reply->Result)) return;
    _updateWnd();
    Refresh();
    ShowGrant({.Rewards = reply->ShowResult});
}

}  // namespace game
