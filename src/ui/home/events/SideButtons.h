#pragma once

#include "protocol/records/WinningStreaks.h"
#include "ui/home/MainWnd.h"

namespace game {

// Entries of the home window that are there only while something is on.

/// The New Year's game of rock, paper, scissors, with the time until it begins.
class MainWnd::正月猜拳Obj final : public Component {
    COMPONENT(正月猜拳Obj)

public:
    void SetData();
    /// Whether the player can still play today, or has a forecast's reward to fetch.
    static bool HasTip(const Ref<WinningStreakData>& event, const Ref<WinningStreakPlayerData>& player, DateTime utcNow);

protected:
    void OnCreated() override;

private:
    Handle<Button> _正月猜拳Btn;
    Handle<SceneObject> _正月猜拳Tip, _正月猜拳ForecastObj, _正月猜拳TimeArea;
    Handle<Label> _正月猜拳Time;
};

/// The rewards for topping up, until all are taken.
class MainWnd::累計儲值Obj final : public Component {
    COMPONENT(累計儲值Obj)

public:
    void SetData();

protected:
    void OnCreated() override;

private:
    bool _enable = true;
    Handle<Button> _btn;
    Handle<SceneObject> _tip;
};

/// The voice dramas.
class MainWnd::AsmrObj final : public Component {
    COMPONENT(AsmrObj)

public:
    void SetData();

protected:
    void OnCreated() override;

private:
    Handle<Button> _btn;
    Handle<SceneObject> _tip;
};

}  // namespace game
