#include "ui/events/streak/MoraEventWnd.h"

#include "core/GameDefine.h"
#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "core/screen/ScreenSets.h"
#include "engine/scene/Duplicate.h"
#include "engine/template/Template.h"
#include "rules/events/WinningStreakProcess.h"
#include "rules/items/ItemRows.h"
#include "settings/ParameterSetting.h"
#include "state/WndGroupValueType.h"
#include "state/managers/WinningStreakManager.h"
#include "ui/events/streak/PerformMora.h"
#include "ui/events/streak/PredictWnd.h"
#include "ui/shared/rewards/ShowGrant.h"
#include "ui/widgets/figures/HeroPicObj.h"
#include "ui/widgets/icons/ItemObj.h"
#include "ui/widgets/layout/ShowOnly.h"

namespace game {

COMPONENT_FIELDS(AwardShow, _itemObjs)
COMPONENT_FIELDS(DayResult, _day, _results)
COMPONENT_FIELDS(MoraEventWnd, _heroId, _bgPath, _bg, _heroPicObj, _winAwardShow, _loseAwardShow, _dayResults, _winCount, _dayVal,
                 _winningStreakVal, _winningStreakResultDayText, _winningStreakForecastLockTip, _winningStreakObj, _cissors_rock_paper_Mask,
                 _winningStreakResultObj, _winningStreakCanForecastAwardTip, _winningStreakCanForecastTip, _winningStreakForecastLock,
                 _runningObj, _maskText, _cissorsBtn, _rockBtn, _paperBtn, _winningStreakForecastBtns)
const WindowSetup MoraEventWnd::Setup {.Template = "Assets/Bundles/GUI/MoraEventWnd/MoraEventWnd", .On = Layer::Main};

namespace {

constexpr uint32_t kWins = 31004, kVeryMany = 31009, kForecastLocked = 31013, kThrowQuestion = 31015, kForecastComes = 31019,
                   kAmount = 31023, kDay = 31026, kBeforeStart = 31031, kLastDay = 31037;
constexpr int32_t kMany = 1000;

/// When the event's next day begins: at midnight by the device's clock, and not with the daily reset.
DateTime NextMidnight() {
    return NextReset(Period::Daily, Clock::UtcNow(), {});
}

Ref<C2M_LoadWinningStreakWithOpen> LoadRequest(uint32_t id) {
    return New<C2M_LoadWinningStreakWithOpen>({.WinningStreakId = id});
}

}  // namespace

void AwardShow::OnCreated() {
    for (const Handle<ItemObj>& icon : _itemObjs) icon->Initialize(&ItemObj::ShowTip);
}

void AwardShow::SetData(std::initializer_list<Prize> prizes) {
    std::vector<std::pair<Row<ItemSetting>, uint32_t>> shown;
    for (const Prize& prize : prizes) {
        const auto item = Tables().Item.Find(GetParameter<uint32_t>(prize.ItemId));
        const auto amount = GetParameter<uint32_t>(prize.Amount);
        if (item && amount != 0) shown.emplace_back(item, amount);
    }
    for (size_t i = 0; i < _itemObjs.Count(); ++i) {
        _itemObjs[i]->Show(i < shown.size());
        if (i >= shown.size()) continue;
        _itemObjs[i]->SetData(shown[i].first);
        _itemObjs[i]->AmountText()->text = FormatString(kAmount, shown[i].second);
    }
}

void DayResult::SetData(const StreakState& state, int32_t day) {
    _day->text = day >= 1 ? FormatString(kDay, day) : GetString(kBeforeStart);
    ShowOnly(_results, state.MarkOf(day));
}

void MoraEventWnd::Create(uint32_t id) {
    static Busy opening;
    if (!opening) GData::PermanentControl->Start(LoadAndOpen(id, opening.Take()));
}

Routine MoraEventWnd::LoadAndOpen(uint32_t id, Busy::Hold) {
    const auto reply = co_await Ask(LoadRequest(id));
    if (reply && !WinningStreakManager::CheckShowError(reply->Result)) Open<MoraEventWnd>(reply->WinningStreak);
}

void MoraEventWnd::OnCreated() {
    const std::pair<Handle<Button>, SelectType> hands[] {
        {_cissorsBtn, SelectType::cissors}, {_rockBtn, SelectType::rock}, {_paperBtn, SelectType::paper}};
    for (const auto& [button, hand] : hands) button->Click.Add({this, [this, hand] { AskToThrow(hand); }});
    for (const Handle<Button>& button : _winningStreakForecastBtns) button->Click.Add({this, &MoraEventWnd::OpenForecast});
    _renewal.Init(this, [this] { return LoadRequest(_winningStreakData->Id); }, &MoraEventWnd::RenewRecv);
}

void MoraEventWnd::SetData(const Ref<WinningStreakData>& data) {
    using enum ParameterDefine;
    _winningStreakData = data;
    ShowBackground();
    _heroPicObj->SetData(_heroId, /*useSkeleton=*/false);
    _winAwardShow->SetData(
        {{WinningStreak_Win_ItemId, WinningStreak_Win_ItemAmount}, {WinningStreak_Win2_ItemId, WinningStreak_Win2_ItemAmount}});
    _loseAwardShow->SetData(
        {{WinningStreak_Lose_ItemId, WinningStreak_Lose_ItemAmount}, {WinningStreak_Lose2_ItemId, WinningStreak_Lose2_ItemAmount}});
    _nextDay = NextMidnight();
    Refresh();
    ShowHelpOnFirstVisit(WndGroupValueType::MoraEventWnd);
}

void MoraEventWnd::OnFrame() {
    if (Clock::UtcNow() < _nextDay) return;
    _nextDay = NextMidnight();
    MissedNews::Note();
    Window::Outdate();
}

void MoraEventWnd::OnOutdated() {
    Refresh();
    _renewal.CatchUp();
}

void MoraEventWnd::ShowBackground() {
    if (_bgPath.IsEmpty()) return;
    _bgSlot.Request(GameDefine::LoadDataPath("BackgroundTemplate/" + _bgPath), {this, [this](const Asset<Template>& background) {
        if (!background) return;
        const auto scenery = Duplicate<SceneObject>(background, _bg->Object().Parent());
        scenery->MoveToFirst();
        scenery->Add<ScreenImageScaleSet>();
        _bg->Hide();
    }});
}

void MoraEventWnd::Refresh() {
    const WinningStreakData& event = *_winningStreakData;
    const StreakState state = StreakState::Of(_winningStreakData, Service<WinningStreakManager>().GetPlayerData(event.Id), Clock::UtcNow());
    for (int32_t day = state.Days; const Handle<DayResult>& row : _dayResults) {
        row->SetData(state, day);
        --day;
    }
    _winCount->text = FormatString(kWins, state.Wins());
    _dayVal->text = Format("{0}", state.Days);
    _winningStreakObj->Show(state.IsOnStreak);
    _cissors_rock_paper_Mask->Show(state.IsOver || state.HasPlayedToday);
    _maskText->text = GetString(TextId(state.IsOver ? "Streak.RoundOver" : "Streak.Tomorrow"));

    _runningObj->Show(!state.IsOver);
    _winningStreakVal->text = event.WinningStreakNumCal < kMany ? Format("{0}", event.WinningStreakNumCal) : GetString(kVeryMany);
    _winningStreakForecastLock->Show(event.ForecastTime == DateTime());
    _winningStreakForecastLockTip->text = FormatString(kForecastLocked, event.ForecastNum);
    _winningStreakCanForecastTip->Show(state.IsForecastDay);

    _winningStreakResultObj->Show(state.IsOver);
    _winningStreakResultDayText->text = FormatString(kLastDay, state.Days);
    _winningStreakCanForecastAwardTip->Show(state.CanClaim);
    ShowOnly(_winningStreakForecastBtns, state.IsOver ? 1 : 0);
}

void MoraEventWnd::AskToThrow(SelectType select) {
    static constexpr const char* kHands[] {"Streak.ScissorsHand", "Streak.RockHand", "Streak.PaperHand"};  // by `SelectType`
    const Text question = FormatString(kThrowQuestion, GetString(TextId(kHands[static_cast<size_t>(select)])));
    AlertYesNoWnd::Create(question, {this, [this, select] {
        Ask(this, New<C2M_RunWinningStreak>({.WinningStreakId = _winningStreakData->Id, .Select = select}), &MoraEventWnd::RunRecv, _busy);
    }});
}

void MoraEventWnd::RunRecv(Ref<M2C_RunWinningStreak> reply) {
    const Action<> reload {this, &MoraEventWnd::Reload};
    if (WinningStreakManager::CheckShowError(reply->Result, reload)) return;
    PerformMora::Create(reply, reload, {this, [this](const Ref<M2C_RunWinningStreak>& last) {
        Refresh();
        ShowGrant({.Rewards = last->ShowResult});
    }});
}

void MoraEventWnd::Reload() {
    Ask(this, LoadRequest(_winningStreakData->Id), &MoraEventWnd::ReloadRecv, _busy);
}

void MoraEventWnd::ReloadRecv(Ref<M2C_LoadWinningStreakWithOpen> reply) {
    if (WinningStreakManager::CheckShowError(reply->Result)) return;
    _winningStreakData = reply->WinningStreak;
    Refresh();
}

void MoraEventWnd::RenewRecv(Ref<M2C_LoadWinningStreakWithOpen> reply) {
    if (reply->Result == WinningStreakResultType::Success) ReloadRecv(reply);
}

void MoraEventWnd::OpenForecast() {
    const WinningStreakData& event = *_winningStreakData;
    if (event.ForecastTime == DateTime()) {
        AlertWnd::Create(Text(""), FormatString(kForecastComes, event.ForecastNum));
        return;
    }
    PredictWnd::Create(_winningStreakData, {this, &MoraEventWnd::Refresh},
                       WinningStreakProcess::IsSameDay(event.ForecastTime, GData::ServerTime()));
}

}  // namespace game
