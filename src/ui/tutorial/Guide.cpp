#include "ui/shared/Guide.h"

#include "ui/draw/DrawCardWnd.h"
#include "ui/draw/results/DrawResultWindow.h"
#include "ui/heroes/HeroStrengthenWnd.h"
#include "ui/heroes/book/HeroBookWnd.h"
#include "ui/shared/help/HelpWnd.h"
#include "ui/stages/StageAreaWnd.h"
#include "ui/stages/StageInfoWnd.h"
#include "ui/stages/StageMapWnd.h"
#include "ui/team/TeamWnd.h"
#include "ui/tutorial/GuideWnd.h"

namespace game {

namespace {

constexpr float kOpeningSeconds = 0.5f;

/// Calls the hook if the window is of its class.
template <class T>
void TryHook(const Handle<Window>& window, void (GuideWnd::*hook)(const Handle<T>&)) {
    const Handle<T> fitting = window.As<T>();
    if (fitting) (GuideWnd::Instance.Get()->*hook)(fitting);
}

}  // namespace

bool Guide::IsRunning() {
    return static_cast<bool>(GuideWnd::Instance);
}

void Guide::Ready(const Handle<Window>& window) {
    if (!IsRunning()) return;
    if (window.As<StageAreaWnd>()) return Next(kOpeningSeconds);
    TryHook(window, &GuideWnd::SetHelpWnd);
    TryHook(window, &GuideWnd::SetDrawCardWnd);
    TryHook(window, &GuideWnd::DrawCardResultCall);
    TryHook(window, &GuideWnd::SetHeroBookWnd);
    TryHook(window, &GuideWnd::SetHeroStrengthenWnd);
    TryHook(window, &GuideWnd::SetStageMapWnd);
    TryHook(window, &GuideWnd::SetStageInfoWnd);
    TryHook(window, &GuideWnd::SetTeamWnd);
}

void Guide::Next(float delay) {
    const Handle<GuideWnd> guide = GuideWnd::Instance;
    if (!guide) return;
    if (delay > 0) return guide->DelayToDo(delay, {guide.Get(), &GuideWnd::RunNext});
    guide->RunNext();
}

void Guide::AfterAlert(Action<> action) {
    if (IsRunning()) GuideWnd::Instance->AfterAlert(std::move(action));
}

void Guide::TeamSaved(Ref<TeamData> team) {
    if (IsRunning()) GuideWnd::Instance->SaveTeamBack(std::move(team));
}

void Guide::AskToKeepDraw() {
    if (IsRunning()) GuideWnd::Instance->DrawCardResultCheckReDraw();
}

void Guide::RoundBegins(const Handle<BattleWnd>& battle, bool isFirstBattle, int32_t round) {
    if (!IsRunning()) return;
    GuideWnd& guide = *GuideWnd::Instance;
    if (isFirstBattle && round == 1) guide.Battl1_Round1_Start(battle);
    if (isFirstBattle && round == 2) guide.Battl1_Round2_Start();
    if (!isFirstBattle && round == 1) guide.Battl2_Round1_Start(battle);
}

void Guide::PositionChanged() {
    if (IsRunning()) GuideWnd::Instance->Battle2_ChangePositionEnd();
}

bool Guide::BarsSwitches() {
    return IsRunning() && !GuideWnd::Instance->CanFreeBattle;
}

void Guide::EndWithLogin() {
    if (IsRunning()) GuideWnd::Instance->StopGuideToReloginToMainWnd();
}

}  // namespace game
