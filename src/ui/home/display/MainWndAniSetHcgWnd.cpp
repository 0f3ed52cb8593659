/*
 * Loads a CG, shows it with a button for each of its animations, and answers with the name and the
 * chosen index. Create starts a routine that loads the asset first and opens the window after
 * that, so SetData already has the template. Two cameras join the main camera's overlays while the
 * window exists, and OnDestroyed takes them out again.
 */
#include "ui/home/display/MainWndAniSetHcgWnd.h"

#include "core/PermanentControl.h"
#include "core/Widgets.h"
#include "core/assets/AssetLoader.h"
#include "engine/render/Camera.h"
#include "engine/scene/World.h"
#include "engine/skeleton/RigView.h"
#include "engine/template/Template.h"
#include "ui/home/display/DisplayChoices.h"
#include "ui/story/DialogLoadScreen.h"

namespace game {

COMPONENT_FIELDS(MainWndAniSetHcgWnd, _preMosaicCamera, _mosaicCamera, _cgTrans, _actionBtnTemplate, _sureBtn)
const WindowSetup MainWndAniSetHcgWnd::Setup {.Template = "Assets/Bundles/GUI/Main/MainWndAniSetHcgWnd"};

static constexpr uint32_t kActionNumber = 4546;
static constexpr int kCameraPlace = 3;

void MainWndAniSetHcgWnd::Create(const Text& name, int32_t actionIndex, Action<> createFinBack, Action<Text, int32_t> callBack) {
    GData::PermanentControl->OpenLoadWnd(LoadWnd(name, actionIndex, std::move(createFinBack), std::move(callBack)));
}

// Name and callbacks are taken by value, since the routine goes on after the caller's own
// variables may be gone.
Routine MainWndAniSetHcgWnd::LoadWnd(Text name, int32_t actionIndex, Action<> createFinBack, Action<Text, int32_t> callBack) {
    auto cg = co_await AssetLoader::LoadAsync<Template>(DialogLoadScreen::DynamicCGPath(name));
    co_await OpenInLine<MainWndAniSetHcgWnd>(callBack, name, cg.GetAsset(), cg.Hold(), actionIndex, createFinBack);
}

Text MainWndAniSetHcgWnd::ActionName(int32_t index) {
    // Players count from 1, so index 0 is shown as 1. Widening before the addition keeps the
    // largest index from overflowing.
    return index < 0 ? Text() : FormatString(kActionNumber, int64_t {index} + 1);
}

void MainWndAniSetHcgWnd::SetData(const Text& name, const Asset<Template>& cg, const AssetHold& hold, int32_t selectIndex,
                                  const Action<>& createFinBack) {
    _name = name;
    // Kept as a member so that the asset is held for as long as the window shows it.
    _cgHold = hold;
    _cg = Duplicate<RigView>(cg, _cgTrans);
    // Without a model the list stays empty: there are no buttons, and SetCGAction does not touch
    // _cg.
    if (_cg) _actionNames = _cg->Animations();
    const auto count = static_cast<int32_t>(_actionNames.Count());
    auto setAction = [this](int32_t index, Button& button) {
        button.Object().Below<Label>(true)->text = ActionName(index);
        button.Click.Add({this, [this, index] { ActionNameBtnClick(index); }});
    };
    _selectBtns.Fill(std::views::iota(0, count), _actionBtnTemplate, _actionBtnTemplate->Object().Parent(), setAction);
    // An index past the end falls back to 0, while a negative one stays as none: with three
    // actions, 5 becomes 0 and -1 stays -1.
    SetCGAction(selectIndex < count ? selectIndex : 0);
    _sureBtn->Click.Add({this, [this] { Answer(_name, _index); }});
    InsertCameras();
    createFinBack();
}

void MainWndAniSetHcgWnd::InsertCameras() {
    Handle<Camera> main = World::MainCamera();
    if (!main) return;
    // A shorter stack gets them at its end, in the same order.
    const int place = std::min(kCameraPlace, main->Overlays().Count());
    // Both go in at the same place, so the second pushes the first back: at place 3, _mosaicCamera
    // ends at 3 and _preMosaicCamera at 4.
    main->Overlays().Insert(place, _preMosaicCamera);
    main->Overlays().Insert(place, _mosaicCamera);
}

void MainWndAniSetHcgWnd::OnDestroyed() {
    // The main camera may already be gone when the window is destroyed.
    if (Handle<Camera> main = World::MainCamera()) {
        main->Overlays().Remove(_preMosaicCamera);
        main->Overlays().Remove(_mosaicCamera);
    }
    Window::OnDestroyed();
}

void MainWndAniSetHcgWnd::SetCGAction(int32_t index) {
    _index = index;
    // With none chosen, the CG still plays its first action, but no button is marked.
    if (!_actionNames.IsEmpty()) _cg->Play(_actionNames[std::max(index, 0)], true);
    int32_t place = 0;
    for (const Handle<Button>& button : _selectBtns.Cells()) {
        button->Object().Child("On")->Show(place == index);
        ++place;
    }
}

void MainWndAniSetHcgWnd::ActionNameBtnClick(int32_t index) {
    // Clicking the chosen action again takes the choice back.
    SetCGAction(index == _index ? HeroVariant::NoAction : index);
}

void MainWndAniSetHcgWnd::CloseWnd() {
    Answer(_name, HeroVariant::NoAction);
}

}  // namespace game
