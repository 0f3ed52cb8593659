#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"

namespace game {

/// How the screen relates to the 1280 x 720 units that the interface is laid out for. On a wider screen there is more room at the sides; on
/// a narrower one a canvas holds more height, and what lies on it becomes smaller.
struct ScreenExtension {
    static constexpr Vector2 DefaultDisplayScreen {1280, 720};

    /// From now on, follows changes of the screen's size.
    static void Start();
    /// In pixels.
    static Vector2 ScreenSize() { return Values().Size; }
    /// The whole screen in units of the design.
    static Vector2 NowScreenCalWH() { return Values().Design; }
    /// The scale at which the design's width fits; 1 on screens of at least 16:9.
    static float NowScreenCalScale() { return Values().Scale; }
    /// How many units the screen is wider than the design.
    static int NowScreenWDiff() { return static_cast<int>(NowScreenCalWH().X - DefaultDisplayScreen.X); }
    static bool NowScreenCalWChange() { return NowScreenCalWH().X != DefaultDisplayScreen.X; }

    // A `ScreenBorderSet` around an object takes a part of the extra width.
    static bool CheckHaveScreenBorderSet(const SceneObject& object);
    static int NowScreenWDiffWithScreenBorderSet(bool have);

private:
    friend class ScreenUpdateCall;
    struct Screen {
        Vector2 Size, Design;
        float Scale;
    };
    static inline Screen _now {};  // without a size until it is asked for

    static const Screen& Values();
    static void SetScreenCal();
};

/// Calls back within about a second when the screen's size has changed: first the borders, then everything that fits itself between them.
class ScreenUpdateCall final : public Component {
    COMPONENT(ScreenUpdateCall)

public:
    // A subscription ends with its owner.
    static void AddFirstCall(Action<> call) { _firstCalls.Add(std::move(call)); }
    static void AddCall(Action<> call) { _calls.Add(std::move(call)); }

protected:
    void OnFrame() override;
    void OnLateFrame() override;

private:
    static inline Event<> _firstCalls, _calls;
    double _nextCheck = 0;
    bool _canCallOut = false;
};

}  // namespace game
