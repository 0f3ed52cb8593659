#include "app/StartTimer.h"

#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "engine/platform/Application.h"
#include "engine/scene/World.h"
#include "libs/utilities/Format.h"
#include "ui/home/MainWnd.h"
#include "ui/platform/LoginWnd.h"
#include "ui/shared/Guide.h"
#include "ui/title/TitleControl.h"

#include <chrono>
#include <ctime>
#include <iostream>

namespace game {

namespace {

constexpr double kPatience = 300;
const auto programStart = std::chrono::steady_clock::now();

double SecondsRun() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - programStart).count();
}

template <class T>
bool IsThere() {
    const Handle<T> found = World::FindFirst<T>();
    return found && found->HasStarted();
}

bool CanStart() {
    return IsThere<LoginWnd>() && World::FindFirst<LoginWnd>()->CanStart();
}

/// New players see the tutorial before the home window.
bool IsInGame() {
    return IsThere<MainWnd>() || Guide::IsRunning();
}

void PressStart() {
    if (const Handle<LoginWnd> login = World::FindFirst<LoginWnd>()) login->GameStartBtnClick();
}

}  // namespace

Routine StartTimer::Run() {
    co_await NextFrame {};
    std::cout << "Seconds since the program began, and its processor time on all threads:\n";
    co_await Time("first frame", [] { return true; });
    co_await Time("title", IsThere<TitleControl>);
    co_await Time("login window", IsThere<LoginWnd>);
    co_await Time("start button", CanStart);
    PressStart();
    co_await Time("game", IsInGame);
    Application::Quit();
}

Routine StartTimer::ReachStartButton() {
    return Reach(CanStart);
}

Routine StartTimer::ReachGame() {
    co_await ReachStartButton();
    PressStart();
    co_await Reach(IsInGame);
}

Routine StartTimer::Reach(std::function<bool()> isReached) {
    while (!isReached() && !HasFailed) {
        if (AlertWnd::Instance) AlertWnd::Instance->SureBtnClick();
        if (const Handle<AlertYesNoWnd> question = World::FindFirst<AlertYesNoWnd>()) question->SureBtnClick();
        HasFailed = SecondsRun() > kPatience;
        co_await NextFrame {};
    }
}

Routine StartTimer::Time(Text stage, std::function<bool()> isReached) {
    co_await Reach(std::move(isReached));
    const double work = static_cast<double>(std::clock()) / CLOCKS_PER_SEC;
    std::cout << Format("  {0,-14}{1,6:0.00}{2,6:0.00}{3}\n", stage, SecondsRun(), work, HasFailed ? "  not reached" : "");
}

}  // namespace game
