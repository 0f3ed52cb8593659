#include "tools/scenes/ToolScenes.h"

#include "core/GData.h"
#include "core/Game.h"
#include "core/PermanentControl.h"
#include "core/ServerOption.h"
#include "core/assets/AssetBundleManager.h"
#include "core/language/LanguageController.h"
#include "core/loading/SettingLoadScreen.h"
#include "core/screen/ScreenExtension.h"
#include "engine/platform/Application.h"
#include "engine/template/Steering.h"
#include "tools/scenes/bundles/BundleTestControl.h"
#include "tools/scenes/draws/DrawCardSimulationCanvas.h"
#include "tools/scenes/skills/SkillNameShowCanvas.h"
#include "tools/scenes/stages/StageMapEditorCanvas.h"
#include "tools/scenes/story/DialogMonitor.h"

namespace game {

COMPONENT_FIELDS(ToolSceneControl, _mainCanvas)
static const Steering controlSteers {ToolSceneControl::StaticInfo()};

static constexpr ToolScene kScenes[] {
    {"story", "play a story from any line, and change it", &DialogMonitor::Create},
    {"stage-map", "lay out the stages of a chapter", &StageMapEditorCanvas::Create},
    {"skills", "read what the game says of a skill", &SkillNameShowCanvas::Create},
    {"bundles", "see the stories and heroes that a server offers", &BundleTestControl::Create},
    {"draws", "see a draw of any heroes", &DrawCardSimulationCanvas::Create},
};

std::span<const ToolScene> ToolScenes() {
    return kScenes;
}

bool StartToolScene(std::string_view name) {
    const auto scene = std::ranges::find(kScenes, name, &ToolScene::Name);
    if (scene == std::end(kScenes)) return false;
    ToolSceneControl::_chosen = scene;
    World::LoadScene("Scene/Tools");
    return true;
}

void ToolSceneControl::OnCreated() {
    GData::WorldParent = this;
    GData::MainCanvas = _mainCanvas;
}

Routine ToolSceneControl::OnStart() {
    co_await ServerOption::Instance->ReleaseServerOption();
    LanguageController::InitLanguage();
    ScreenExtension::Start();
    co_await LoadTables();
    co_await OpenArchives();
    bool isCovered = false;
    GData::PermanentControl->IntoSoliderMask(Color(), {this, [&] { isCovered = true; }});
    co_await Until {[&] { return isCovered; }};
    co_await Service<LanguageController>().LoadLanguageUse({&*_settingScreen, &SettingLoadScreen::SetProgress});
    co_await GData::PermanentControl->CreateLoadMask();
    _settingScreen->Object().Destroy();
    GData::PermanentControl->OutSoliderMask({this, [] { _chosen->Open(&Application::Quit); }});
}

Routine ToolSceneControl::LoadTables() {
    co_await SettingLoadScreen::LoadLocalSetting(
        {this, [](const std::shared_ptr<LocalSettingContext>& texts, const Text&) { GData::LocalSettings = texts; }});
    co_await SettingLoadScreen::Create(_mainCanvas, {this, [this](const Handle<SettingLoadScreen>& screen) { _settingScreen = screen; }});
    co_await Until {[this] { return bool(_settingScreen); }};
    Service<LanguageController>().Initialize();
}

Routine ToolSceneControl::OpenArchives() {
    if (ServerOption::Instance->AssetLoaderSource != AssetSource::AssetBundleUrl) co_return;
    co_await AssetBundleManager::Instance().Initialize(ServerOption::Instance, {});
}

}  // namespace game
