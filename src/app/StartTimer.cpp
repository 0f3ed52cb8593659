#include "app/StartTimer.h"

#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "engine/platform/Application.h"
#include "engine/scene/World.h"
#include "libs/utilities/Format.h"
#include "ui/home/MainWnd.h"
#include "ui/platform/LoginWnd.h"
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

}  // namespace

Routine StartTimer::Run() {
    co_await NextFrame {};
    std::cout << "Seconds since the program began, and its processor time on all threads:\n";
    co_await Reach("first frame", [] { return true; });
    co_await Reach("title", IsThere<TitleControl>);
    co_await Reach("login window", IsThere<LoginWnd>);
    const Handle<LoginWnd> login = World::FindFirst<LoginWnd>();
    co_await Reach("start button", [&] { return login && login->CanStart(); });
    if (login) login->GameStartBtnClick();
    co_await Reach("home window", IsThere<MainWnd>);
    Application::Quit();
}

Routine StartTimer::Reach(Text stage, std::function<bool()> isReached) {
    while (!isReached() && !HasFailed) {
        if (AlertWnd::Instance) AlertWnd::Instance->SureBtnClick();
        if (const Handle<AlertYesNoWnd> question = World::FindFirst<AlertYesNoWnd>()) question->SureBtnClick();
        HasFailed = SecondsRun() > kPatience;
        co_await NextFrame {};
    }
    const double work = static_cast<double>(std::clock()) / CLOCKS_PER_SEC;
    std::cout << Format("  {0,-14}{1,6:0.00}{2,6:0.00}{3}\n", stage, SecondsRun(), work, HasFailed ? "  not reached" : "");
}

}  // namespace game
