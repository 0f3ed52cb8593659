#include "core/screen/ScreenSets.h"

#include "core/screen/ScreenExtension.h"
#include "engine/platform/Screen.h"
#include "engine/scene/SceneObject.h"

namespace game {

ENUM_NAMES("BorderMethodType", BorderMethodType, SafeArea, DiffRadio)
ENUM_NAMES("SideType", SideType, SideLeft, SideRight, SideBoth)
COMPONENT_FIELDS(ScreenBorderSet, m_MethodType, m_SideType, m_DiffRadioValue)
COMPONENT_FIELDS(ScreenSet)
COMPONENT_FIELDS(ScreenCanvasScaleSet)
COMPONENT_FIELDS(ScreenImageScaleSet)
COMPONENT_FIELDS(ScreenRectWidthSet, m_DiffRadio)
COMPONENT_FIELDS(ScreenSelfAdaptionScale)

void ScreenBorderSet::OnCreated() {
    Apply();
    ScreenUpdateCall::AddFirstCall({this, &ScreenBorderSet::Apply});
}

void ScreenBorderSet::Apply() {
    const Vector2 screen = Screen::Size(), design = ScreenExtension::DefaultDisplayScreen;
    if (screen.X <= 0 || screen.Y <= 0) return;
    int border = std::max(static_cast<int>(design.Y / screen.Y * screen.X - design.X), 0) / 2;
    if (m_MethodType == BorderMethodType::SafeArea) {
        border = KeepInSafeArea(border);
    } else {
        border = static_cast<int>(2 / static_cast<float>(m_DiffRadioValue) * static_cast<float>(border));
        SetSides(static_cast<float>(border));
    }
    _displayScreenWDiff = 2 * std::max(border, 0);
}

int ScreenBorderSet::KeepInSafeArea(int border) {
    if (border < 1) {
        Object().SetCorners({}, {});
        return border;
    }
    const float unit = ScreenExtension::DefaultDisplayScreen.Y / Screen::Size().Y;
    const Rect safe = Screen::SafeArea();
    const float x = std::trunc(safe.X * unit), y = std::trunc(safe.Y * unit);
    if (x > 0) SetSides(x);
    if (y > 0) Object().SetCorners({Object().CornerFrom().X, y}, Object().CornerTo());
    return border - static_cast<int>(x);
}

void ScreenBorderSet::SetSides(float border) {
    Vector2 from = Object().CornerFrom(), to = Object().CornerTo();
    if (m_SideType != SideType::SideRight) from.X = border;
    if (m_SideType != SideType::SideLeft) to.X = -border;
    Object().SetCorners(from, to);
}

void ScreenSet::OnCreated() {
    Apply();
    ScreenUpdateCall::AddCall({this, &ScreenSet::Apply});
}

void ScreenCanvasScaleSet::Apply() {
    const float scale = ScreenExtension::NowScreenCalScale();
    Object().SetScale({scale, scale, 1});
}

void ScreenImageScaleSet::Apply() {
    const Vector2 design = ScreenExtension::DefaultDisplayScreen, screen = ScreenExtension::ScreenSize();
    if (Object().Width() <= 0 || Object().Height() <= 0) {
        Object().SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
        Object().SetAnchorPosition({});
        Object().SetSize(design);
    }
    constexpr float kWide = 16.0f / 9;
    const float shape = Object().Width() / Object().Height(), wanted = screen.X / screen.Y;
    float scale = design.X / Object().Width();
    if (wanted >= kWide) scale *= wanted / kWide;
    if (shape > wanted) scale *= shape / wanted;
    Object().SetScale({scale, scale, 1});
}

void ScreenRectWidthSet::Apply() {
    Object().SetWidth(ScreenExtension::NowScreenCalWH().X * m_DiffRadio);
}

void ScreenSelfAdaptionScale::Apply() {
    if (auto parent = Object().Parent()) Object().SetScale({parent->Width(), parent->Height(), 1});
}

}  // namespace game
