/*
 * Shows a hero's picture to be zoomed, turned by a quarter and freed of its controls. OnCreated
 * connects the buttons, and SetData fills in the hero and starts at the smallest size. The scroll
 * wheel moves the slider instead of scaling the picture itself, so both share one value. Zoom and
 * Rotate act on the same object, `_scaleTrans`.
 */
#include "ui/heroes/info/HeroViewWnd.h"

#include "core/Widgets.h"
#include "engine/platform/Screen.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Slider.h"
#include "rules/heroes/HeroRows.h"
#include "settings/ParameterSetting.h"
#include "state/managers/HeroManager.h"
#include "ui/widgets/figures/HeroPicObj.h"

namespace game {

COMPONENT_FIELDS(HeroViewWnd, _minScale, _scaleTrans, _controls, _heroPicObj, _zoomSlider, _skeletonBtn, _rotateBtn, _hideBtn, _showBtn,
                 _faceMaskBtn)
const WindowSetup HeroViewWnd::Setup {.Template = "Assets/Bundles/GUI/HeroViewWnd/HeroViewWnd", .On = Layer::Front};

void HeroViewWnd::Create(Row<HeroBookSetting> heroBook, bool useSkeleton) {
    Create(nullptr, heroBook, useSkeleton);
}

void HeroViewWnd::Create(const Handle<SceneObject>& parent, Row<HeroBookSetting> heroBook, bool useSkeleton) {
    // Stops here because SetData reads the row without a check.
    if (!heroBook) return Log::Warning("HeroBook is null.");
    Open<HeroViewWnd>(parent, heroBook, useSkeleton);
}

void HeroViewWnd::OnCreated() {
    _skeletonBtn->Click.Add({this, [this] { _heroPicObj->ChangeUseSkeleton(!_heroPicObj->UseSkeleton()); }});
    _faceMaskBtn->Click.Add({this, [this] { _heroPicObj->TryChangeFaceMask(); }});
    _rotateBtn->Click.Add({this, &HeroViewWnd::Rotate});
    _hideBtn->Click.Add({this, [this] { ShowControls(false); }});
    _showBtn->Click.Add({this, [this] { ShowControls(true); }});
    _zoomSlider->Changed.Add({this, &HeroViewWnd::Zoom});
    // The clamp keeps the slider in its range: 0.95 plus a change of 0.1 gives 1.
    _scrollWheelUpdate.SetAction(
        {this, [this](float change) { _zoomSlider->SetValue(std::clamp(_zoomSlider->Value() + change, 0.f, 1.f)); }});
}

void HeroViewWnd::SetData(const Handle<SceneObject>& parent, Row<HeroBookSetting> heroBook, bool useSkeleton) {
    if (parent) Object().SetParent(parent);
    const Ref<HeroData> owned = Service<HeroManager>().GetHero(heroBook->Id);
    // Needs an owned hero of sufficient rank. The test of `owned` must stay first, as it may be
    // null.
    _skeletonBtn->Show(owned && heroBook->HaveSkeleton && owned->RankLevel >= GetParameter(ParameterDefine::ViewSkeletonBtn_Hero_Level));
    _faceMaskBtn->Show(heroBook->HaveFaceMask);
    _heroPicObj->SetData(heroBook, useSkeleton);
    ShowControls(true);
    Zoom(0);
}

void HeroViewWnd::Zoom(float value) {
    // With a `_minScale` of 0.5, slider values 0, 0.5 and 1 give scales 0.5, 0.75 and 1.
    const float scale = Mix(_minScale, 1.f, std::clamp(value, 0.f, 1.f));
    _scaleTrans->SetScale({scale, scale, 1});
}

void HeroViewWnd::Rotate() {
    constexpr float kSeconds = 0.2f;
    // Flips at once, not at the end of the turn, so a second click midway turns the picture back
    // from where it is.
    _isUpright = !_isUpright;
    const float quarter = Screen::Orientation() == ScreenOrientation::LandscapeLeft ? -90 : 90;
    Handle<RotationTween> turn = Tween::Begin<RotationTween>(_scaleTrans, kSeconds);
    // An angle of 270 becomes -90, so the way back to 0 is one quarter and not three.
    turn->from = {0, 0, std::remainder(_scaleTrans->Angles().Z, 360.f)};  // the short way round
    turn->to = {0, 0, _isUpright ? quarter : 0};
}

void HeroViewWnd::ShowControls(bool show) {
    _controls->Show(show);
    // Visible just while the controls are hidden, as the way to get them back.
    _showBtn->Show(!show);
}

}  // namespace game
