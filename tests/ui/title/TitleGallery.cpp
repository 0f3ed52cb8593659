#include "core/GData.h"
#include "core/PermanentControl.h"
#include "core/Widgets.h"
#include "core/loading/BundleLoadScreen.h"
#include "core/loading/SettingLoadScreen.h"
#include "core/loading/ShowHeroPicObj.h"
#include "engine/assets/Archive.h"
#include "engine/template/Template.h"
#include "tests/client/Gallery.h"
#include "ui/title/InputAccountScreen.h"
#include "ui/title/ServerStatusDetectOverlay.h"

using namespace game;

namespace {

/// Copies single objects of a scene: the whole would start the client anew.
void ShowOfScene(GalleryClient& client, std::string_view name, std::initializer_list<std::string_view> objects) {
    const Asset<Scene> scene = BuiltIn::Load<Scene>(name);
    for (std::string_view object : objects) {
        for (const Handle<SceneObject>& root : scene->Objects()->Roots()) {
            if (Handle<SceneObject> copy = Duplicate(root->Find(object), client.Page())) copy->Show();
        }
    }
}

/// The title's picture, with the texts that the client has by then.
Handle<SceneObject> ShowTitle(GalleryClient& client) {
    client.Await(SettingLoadScreen::LoadLocalSetting({GData::PermanentControl.Get(), [](const std::shared_ptr<LocalSettingContext>& texts,
                                                                                        const Text&) { GData::LocalSettings = texts; }}));
    ShowOfScene(client, "Scene/Title", {"Night", "Backdrop", "Name"});
    return client.Page();
}

/// Shows a load screen that loads nothing.
template <class T>
Handle<T> ShowAtRest(GalleryClient& client, std::string_view layout) {
    const Handle<SceneObject> title = ShowTitle(client);
    const Handle<T> screen = Duplicate<T>(BuiltIn::Load<Template>(layout), title);
    screen->Enable(false);
    return screen;
}

Handle<SettingLoadScreen> ShowSettingLoad(GalleryClient& client) {
    const auto screen = ShowAtRest<SettingLoadScreen>(client, "GUI/Loading/SettingLoadScreen");
    Driver::Widget(screen, "_voiceText")->Get<Label>()->text = GData::LocalSettings->GetString(41);
    screen->SetProgress(0.6f);
    return screen;
}

}  // namespace

GALLERY_PAGE(Splash, .Player = "") {
    ShowOfScene(client, "Scene/Splash", {"Night", "House"});
    client.Pass(0.3);
}
GALLERY_PAGE(SettingLoadScreen, .Player = "") {
    ShowSettingLoad(client);
}
GALLERY_PAGE(SettingLoadScreen_Failed, .Player = "") {
    const Handle<SettingLoadScreen> screen = ShowSettingLoad(client);
    screen->SetText(GData::LocalSettings->Format(1, "settings.bytes", "404 Not Found"));
}
GALLERY_PAGE(BundleLoadScreen, .Player = "") {
    const auto screen = ShowAtRest<BundleLoadScreen>(client, "GUI/Loading/BundleLoadScreen");
    Driver::Widget(screen, "_connectingObj")->Hide();
    Driver::Widget(screen, "_ShowHeroPicObj")->Show();
    const Handle<ProgressInfoObj> progress = Driver::Widget(screen, "_progressInfoObj")->Get<ProgressInfoObj>();
    progress->Show();
    progress->ShowPercent();
    progress->UpdateSizeProcess(9'000'000, 15'000'000);
    client.Pass(0.5);
}
GALLERY_PAGE(Maintenance, .Player = "") {
    client.Await(ServerStatusDetectOverlay::CreatMaintain(ShowTitle(client), "We are back at 15:00.<br>Thank you for waiting."));
}
GALLERY_PAGE(Maintenance_BeforeEnd, .Player = "") {
    client.Await(ServerStatusDetectOverlay::CreatMaintain(ShowTitle(client), "before_end"));
}
GALLERY_PAGE(InputAccountScreen, .Player = "") {
    InputAccountScreen::Create(ShowTitle(client), {});
}
GALLERY_PAGE(LoadMask_Loading, .Player = "") {
    ShowTitle(client);
    GData::PermanentControl->OpenLoading();
    client.Pass(0.6);
}
GALLERY_PAGE(LoadMask_Connecting, .Player = "") {
    ShowTitle(client);
    GData::PermanentControl->OpenConnecting();
    client.Pass(0.6);
}
