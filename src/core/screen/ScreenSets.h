#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"

// Templates have these components on objects that have to follow the size of the screen.

namespace game {

enum class BorderMethodType : int32_t { SafeArea, DiffRadio };
ENUM(BorderMethodType)
enum class SideType : int32_t { SideLeft, SideRight, SideBoth };
ENUM(SideType)

/// Keeps its object out of the notch, or out of a part of the extra width of a wide screen.
class ScreenBorderSet final : public Component {
    COMPONENT(ScreenBorderSet)

public:
    /// The extra width that a list inside a border may fill. The border that was set last decides: with `SafeArea` it is what the notch
    /// leaves free, with `DiffRadio` what the border takes.
    static int DisplayScreenWDiff() { return _displayScreenWDiff; }

protected:
    void OnCreated() override;

private:
    BorderMethodType m_MethodType = BorderMethodType::SafeArea;
    SideType m_SideType = SideType::SideBoth;
    int32_t m_DiffRadioValue = 3;  // the border takes 2 of so many parts of the extra width

    static inline int _displayScreenWDiff = 0;

    void Apply();
    int KeepInSafeArea(int border);
    void SetSides(float border);
};

/// The base of the components that act after the borders.
class ScreenSet : public Component {
    COMPONENT(ScreenSet)

protected:
    void OnCreated() override;
    virtual void Apply() = 0;
};

/// Makes what is laid out for 1280 units fit on narrower screens.
class ScreenCanvasScaleSet final : public ScreenSet {
    COMPONENT(ScreenCanvasScaleSet)

protected:
    void Apply() override;
};

/// Makes a picture cover the screen.
class ScreenImageScaleSet final : public ScreenSet {
    COMPONENT(ScreenImageScaleSet)

protected:
    void Apply() override;
};

/// Makes its object as wide as a part of the screen.
class ScreenRectWidthSet final : public ScreenSet {
    COMPONENT(ScreenRectWidthSet)

protected:
    void Apply() override;

private:
    float m_DiffRadio = 0.5f;
};

/// Scales an object of one unit to the size of its parent.
class ScreenSelfAdaptionScale final : public ScreenSet {
    COMPONENT(ScreenSelfAdaptionScale)

protected:
    void Apply() override;
};

}  // namespace game
