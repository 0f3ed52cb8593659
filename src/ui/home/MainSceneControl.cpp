/*
 * Loads the home scene and builds the main screen in it. `Enter` runs as a routine of `GData`, and
 * the component in the loaded scene answers it: `OnCreated` sets `_ins`, which is the signal
 * `Enter` waits for before it reads the canvas.
 */
#include "ui/home/MainSceneControl.h"

#include "core/PermanentControl.h"
#include "core/assets/Insist.h"
#include "engine/scene/World.h"
#include "ui/shared/screens/MainScreen.h"

namespace game {

COMPONENT_FIELDS(MainSceneControl, MainCanvas)

void MainSceneControl::Create(Ref<ReturnTarget> formWndData, Action<> end) {
    GData::StartRoutine(Enter(std::move(formWndData), std::move(end)));
}

Routine MainSceneControl::Enter(Ref<ReturnTarget> formWndData, Action<> end) {
    // Cleared before the load, or the wait below could end at once on the component of an earlier
    // visit.
    _ins = {};
    auto load = AssetLoader::LoadSceneAsync(MainScenePath);
    co_await Insist(load, MainScenePath);
    AssetLoader::NowSceneUse = MainScenePath;
    AssetLoader::NowSceneHold = load.Hold();
    co_await Until {[] { return static_cast<bool>(_ins); }};
    co_await MainScreen::Create(_ins->MainCanvas, std::move(formWndData));
    end();
}

void MainSceneControl::OnCreated() {
    _ins = this;
    GData::WorldParent = this;
    GData::MainCanvas = MainCanvas;
    GData::PermanentControl->SetAlertCameraToCameraStack(World::MainCamera());
}

}  // namespace game
