#include "tools/scenes/bundles/BundleTestControl.h"

#include "core/BuildSettings.h"
#include "core/ServerOption.h"
#include "core/Widgets.h"
#include "core/assets/AssetBundleManager.h"
#include "core/language/LanguageController.h"
#include "core/prefs/Pref.h"
#include "engine/http/Http.h"
#include "engine/platform/Platform.h"
#include "engine/ui/DropDown.h"
#include "engine/ui/TextInput.h"
#include "protocol/records/Account.h"
#include "settings/Captions.h"
#include "state/managers/Character.h"
#include "tools/packer/TablePacker.h"
#include "ui/story/DialogLoadScreen.h"

namespace game {

COMPONENT_FIELDS(BundleTestControl, _error, _url, _dialogId, _heroPicId, _dropdown, _playDialog, _playHero, _cloasePlayHero, _heroShowSet)
const WindowSetup BundleTestControl::Setup {.Template = "Assets/Bundles/GUI/BundleTestControl/BundleTestControl", .On = Layer::Main};

static constexpr Pref<Text> kServerUrl {PrefOf::Device, "server_url", ""};

/// The address as a format with {0} for the platform; all other braces stay.
static Text FormatOf(const Text& address) {
    return address.Replace("{", "{{").Replace("}", "}}").Replace("{{0}}", "{0}");
}

Routine BundleTestControl::OnStart() {
    if (!_isOpened) co_return;
    _error->text = "";
    _heroShowSet->Hide();
    co_await Start(LoadGameSetting());
    _playDialog->Click.Add({this, &BundleTestControl::PlayDialog});
    _playHero->Click.Add({this, &BundleTestControl::PlayHero});
    _cloasePlayHero->Click.Add({this, [this] { _heroShowSet->Hide(); }});

    const Text stored = kServerUrl.Get();
    _url->SetSilently(stored.IsEmpty() ? BuildSettings::Get().TestServerUrl : stored);
    _url->Ended.Add({this, [this](const Text&) { SetUrl(); }});
    _dropdown->Changed.Add({this, [this](int32_t) { ServerUrlDropdown(); }});
    Service<Character>().UpdateData(New<AccountData>({.Name = "Tester"}));
    SetUrl();
    _needBundleManagerInitialize = true;
}

void BundleTestControl::ServerUrlDropdown() {
    _url->SetSilently(BuildSettings::Get().TestServerUrl);
    SetUrl();
}

void BundleTestControl::SetUrl() {
    // The list then shows no server, so each can be chosen.
    if (_url->Text() != BuildSettings::Get().TestServerUrl) _dropdown->SetSilently(-1);
    kServerUrl.Set(_url->Text());
    Text& address = ServerOption::Instance->AssetBundleUrl;
    const Text before = std::exchange(address, FormatOf(_url->Text()));
    if (before != address) _needBundleManagerInitialize = true;
}

// Playing

void BundleTestControl::PlayDialog() {
    if (uint32_t group; TryParse(_dialogId->Text(), group)) Play({this, [group] { DialogLoadScreen::Create(group); }});
}

void BundleTestControl::PlayHero() {
    if (_heroPicId->Text().IsEmpty()) return;
    Play({this, [this, heroPic = _heroPicId->Text()] {
        _loadHero.Stop();
        _loadHero = Start(_heroShowSet->LoadHeroToSet(heroPic));
    }});
}

void BundleTestControl::Play(Action<> show) {
    if (!_play.IsRunning()) _play = Start(CheckToPlay(std::move(show)));
}

Routine BundleTestControl::CheckToPlay(Action<> show) {
    // Cleared first, since an address that is typed during the set-up needs another one.
    const bool isNeeded = std::exchange(_needBundleManagerInitialize, false);
    if (isNeeded && ServerOption::Instance->AssetLoaderSource == AssetSource::AssetBundleUrl) {
        AssetBundleManager::CallForceUnloadAll();
        Text error;
        co_await AssetBundleManager::Instance().TryInitialize(ServerOption::Instance, {}, error);
        _error->text = error;
        if (!error.IsEmpty()) {
            _needBundleManagerInitialize = true;
            co_return;
        }
    }
    show();
}

// The tables: the book of heroes, and the texts of the story screen

void BundleTestControl::ShowError(const Text& error) {
    Log::Warning(error);
    _error->text = error;
}

Routine BundleTestControl::LoadGameSetting() {
    const ServerOption& options = *ServerOption::Instance;
    auto& settings = Service<GameSettingContext>();
    settings.Clear();
    XmlLoad load = settings.LoadFromXmlFilesWithoutCallFinished();
    int32_t count = 1;
    for (LoadXmlFileStep step; load.Next(step);) {
        if (!Text(step.FileName).Contains("herobook") && step.FileName != "string.xml") continue;
        Text place, xml;
        if (options.SettingSource != SettingSource::WebPathOfXmlFiles) {
            place = Format("setting/tw/{0}", step.FileName.substr(0, step.FileName.rfind('.')));
            try {
                xml = ReadTableFile(Platform::ProgramData() + "/Resources/setting/tw", step.FileName);
            } catch (const IoError&) {
                ShowError("Resource not found. " + place);
                continue;
            }
        } else {
            place = Format(options.SettingUrl, step.FileName);
            if (place.StartsWith("Assets/")) place = Format("file://{0}/{1}", Platform::ProgramData(), place.View().substr(7));
            const bool isFile = place.StartsWith("file://");
            if (!isFile) place += Format("?v={0}", ServerOption::Timestamp());
            HttpRequest request = isFile ? Http::Get(place) : Http::Post(place, Empty, "application/x-www-form-urlencoded");
            co_await request;
            if (request.Result() != HttpResult::Success) {
                ShowError(Format("Download '{0}' fail: {1}", place, request.Error()));
                co_return;
            }
            xml = request.Text();
        }
        Log::Info(Format("Load '{0}' {1}/{2}", place, count++, step.Total));
        step.LoadXml(TablePacker::Translate(xml, LanguageController::LanguageKey()));
    }
}

}  // namespace game
