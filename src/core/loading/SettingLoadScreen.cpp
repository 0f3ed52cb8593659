#include "core/loading/SettingLoadScreen.h"

#include "core/GData.h"
#include "core/Game.h"
#include "core/LogManager.h"
#include "core/ServerOption.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/AskToRetry.h"
#include "core/assets/NamingPaths.h"
#include "core/language/LanguageController.h"
#include "core/platform/PlatformNative.h"
#include "core/prefs/Pref.h"
#include "engine/assets/Archive.h"
#include "engine/assets/TextAsset.h"
#include "engine/http/Http.h"
#include "engine/platform/Application.h"
#include "engine/platform/Files.h"
#include "engine/routine/Work.h"
#include "engine/template/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "libs/settings/SettingContextSeriailization.h"
#include "libs/utilities/Utility.h"

namespace game {

COMPONENT_FIELDS(SettingLoadScreen, _errorText, _voiceText, _loadingBar)

namespace {

// The ids of texts that come with the program, since those of the tables are not there yet.
enum OwnTexts : uint32_t {
    kFileNotDownloaded = 1,
    kFileNotRead = 2,
    kDataIncomplete = 3,
    kDataNotRead = 10,
    kRetryVersion = 11,
    kRetryData = 12,
    kQuitGame = 13,
    kOk = 14,
    kNoticeHeading = 32,
    kOpening = 41,
};

// The version of the file in the cache; no cache is usable without it.
constexpr Pref<Text> SettingsHashKey {PrefOf::Device, "SettingHashKey", "", PrefSave::AtOnce};

Text CacheFile() {
    return Platform::UserData() + "/settings.bytes";
}

Text SettingAddress() {
    const ServerOption& options = *ServerOption::Instance;
    Text address = Format(options.SettingUrl, NamingPaths::GetPlatformName().ToLower(), PlatformNative::Instance().VersionCode,
                          LanguageController::LanguageKey(), options.SettingFileName);
    // A file of a development build.
    constexpr std::string_view kAssets = "Assets/";
    if (Platform::Kind() == PlatformKind::Web || !address.StartsWith(kAssets)) return address;
    return Format("file://{0}/{1}", Platform::ProgramData(), address.View().substr(kAssets.size()));
}

// An address that gets past every cache or, with a tag, only past those that hold another version. Local files have no cache.
Text Fresh(const Text& address, const Text& tag = {}) {
    if (address.StartsWith("file://")) return address;
    return tag.IsEmpty() ? Format("{0}?v={1}", address, ServerOption::Timestamp()) : Format("{0}?hash={1}", address, Url::Encode(tag));
}

// Our deployments name a data file by its MD5 digest. Any other tag tells nothing of the content.
bool IsWhole(const Bytes& content, const Text& tag) {
    bool isDigest = tag.Length() == 32 && tag.View().find_first_not_of("0123456789abcdefABCDEF") == std::string_view::npos;
    return !isDigest || Utility::CalcMD5String(content).ToLower() == tag.ToLower();
}

/// After a failed request: whether the tables may be there in the build's own language. Some servers refuse what they do not have.
bool TriesOwnLanguage(const HttpRequest& request) {
    constexpr int kForbidden = 403, kNotFound = 404;
    return (request.Status() == kForbidden || request.Status() == kNotFound) && LanguageController::FallBackToOwn();
}

Bytes LoadFromFileOnPhone(const Text& currentHash) {
    if (!Platform::IsMobile() || currentHash.IsEmpty() || SettingsHashKey.Get() != currentHash) return {};
    Bytes content = ReadFile(CacheFile());
    if (!content.IsNull() && IsWhole(content, currentHash)) return content;
    Log::Error("The cached settings file is missing or damaged.");
    return {};
}

void KeepOnPhone(const Bytes& content, const Text& tag) {
    if (!Platform::IsMobile()) return;
    try {
        WriteFile(CacheFile(), content);
        SettingsHashKey.Set(tag);
    } catch (const Error&) {
        Log::Error("Write Settings file fail");
    }
}

// Reads on a worker, where the platform has any. The worker holds `keep` until it has finished.
Routine ReadTable(LoadXmlFileStep step, Bytes xml, std::shared_ptr<const void> keep, Text& error) {
    error = "";
    auto read = [step, xml, keep] { step.LoadXml(AsText(xml)); };
    try {
        if (Platform::Kind() == PlatformKind::Web) {
            read();
        } else {
            co_await Work {read};
        }
    } catch (const std::exception& fault) {
        error = fault.what();
    }
}

/// The language is part of the name, since a tag may be the same for all languages.
Text NameOfTables(const Text& tag) {
    return tag.IsEmpty() ? tag : Format("{0}/{1}", LanguageController::LanguageKey(), tag);
}

/// Whether these tables are in memory already, as for a player who returns to the title.
bool HasTablesOf(const Text& tag) {
    return !tag.IsEmpty() && Service<GameSettingContext>().SettingBytesHash == NameOfTables(tag);
}

Text ResourceOf(std::string_view folder, std::string_view fileName) {
    return Format("{0}/{1}/{2}", folder, LanguageController::LanguageKey(), fileName.substr(0, fileName.rfind('.')));
}

}  // namespace

Routine SettingLoadScreen::Create(Handle<SceneObject> parent, EndAction endAction) {
    auto load = co_await BuiltIn::LoadAsync<Template>("GUI/Loading/SettingLoadScreen");
    if (auto screen = Duplicate<SettingLoadScreen>(load.GetAsset(), parent)) screen->_endAction = std::move(endAction);
}

Routine SettingLoadScreen::LoadLocalSetting(LocalSettingAction callBack) {
    const Text language = LanguageController::LanguageKey();
    if (GData::LocalSettings && GData::LocalSettings->Language == language) {
        callBack(GData::LocalSettings, "");
        co_return;
    }
    auto texts = std::make_shared<LocalSettingContext>();
    texts->Language = language;
    static std::vector<std::shared_ptr<LocalSettingContext>> all;  // never freed, since something may still show their texts
    all.push_back(texts);
    XmlLoad load = texts->LoadFromXmlFilesWithoutCallFinished();
    Text error = "";
    for (LoadXmlFileStep step; error.IsEmpty() && load.Next(step);) {
        Text path = ResourceOf("LocalSetting", step.FileName);
        auto file = (co_await BuiltIn::LoadAsync<TextAsset>(path)).GetAsset();
        if (!file || file->Bytes().IsEmpty()) {
            Log::Warning("Resource not found. " + path);
            continue;
        }
        co_await ReadTable(step, file->Bytes(), texts, error);
        if (!error.IsEmpty()) LogManager::LogFormat("Load fail: {0}", error);
    }
    callBack(texts, error);
}

void SettingLoadScreen::OnCreated() {
    SetProgress(0);
    SetText("");
    _voiceText->text = "";
}

void SettingLoadScreen::OnDestroyed() {
    Application::SetKeepAwake(false);
}

void SettingLoadScreen::ForgetCache() {
    SettingsHashKey.Set("");
}

void SettingLoadScreen::SetProgress(float value) {
    _loadingBar->fill = value;
}

void SettingLoadScreen::SetText(const Text& text) {
    _errorText->text = text;
}

Routine SettingLoadScreen::OnStart() {
    Application::SetKeepAwake(true);
    Text error;
    co_await LoadLocalSetting({this, [this, &error](const std::shared_ptr<LocalSettingContext>& texts, const Text& fault) {
        _localSetting = texts;
        error = fault;
    }});
    if (!error.IsEmpty()) {
        SetText(error);
        co_return;
    }
    _voiceText->text = _localSetting->GetString(kOpening);
    co_await Until {[] { return !_reading; }};
    try {
        co_await LoadSetting();
    } catch (const std::exception& fault) {  // a stray brace in the address, for one
        SetText(_localSetting->Format(kDataNotRead, fault.what()));
    }
}

Routine SettingLoadScreen::LoadSetting() {
    switch (ServerOption::Instance->SettingSource) {
        case SettingSource::SerializedPackageFileWithUrl: return LoadFromWwwSerializationFile();
        case SettingSource::WebPathOfXmlFiles: return LoadXmlFiles(SettingAddress());
        default: return LoadXmlFiles({});
    }
}

void SettingLoadScreen::LoadEnd(const Text& loader, double start, uint64_t memory) {
    Log::Info(Format("{0}: {1:0.000} s, {2}", loader, Clock::RealNow() - start,
                     Utility::ToHumanReadableDataSize(static_cast<int64_t>(Platform::MemoryInUse() - memory))));
    const EndAction end = std::exchange(_endAction, {});
    end(this);
}

bool SettingLoadScreen::CheckTables() {
    try {
        Service<GameSettingContext>().OnLoadFinished();
        return true;
    } catch (const std::exception& fault) {
        Log::Error(Format("Load setting finish check fail: {0}", fault.what()));
        SetText(_localSetting->Format(kDataIncomplete, fault.what()));
        return false;
    }
}

// One file

Routine SettingLoadScreen::LoadFromWwwSerializationFile() {
    const double start = Clock::RealNow();
    const uint64_t memory = Platform::MemoryInUse();
    auto file = std::make_shared<DataFile>();
    co_await Fetch(*file);
    auto& tables = Service<GameSettingContext>();
    if (HasTablesOf(file->Tag)) {
        SetProgress(1);
        co_return LoadEnd("LoadFromWwwSerializationFile", start, memory);
    }
    Text error;
    co_await Parse(file, error);
    if (!error.IsEmpty()) {
        LogManager::LogFormat("Load fail: {0}", error);
        SetText(_localSetting->Format(kDataNotRead, error));
        if (file->IsCached) SettingsHashKey.Set("");
        co_return;
    }
    if (Platform::Kind() == PlatformKind::Web) {
        if (!CheckTables()) co_return;
        Log::Info("Settings Hash :" + Utility::CalcMD5String(file->Content).ToLower());
    }
    if (!file->IsCached) KeepOnPhone(file->Content, file->Tag);
    tables.SettingBytesHash = NameOfTables(file->Tag);
    LoadEnd("LoadFromWwwSerializationFile", start, memory);
}

Routine SettingLoadScreen::Fetch(DataFile& file) {
    while (true) {
        co_await GetCurrentHash(file.Tag);  // for each try, since new tables may come between the two requests
        if (HasTablesOf(file.Tag)) co_return;
        file.Content = LoadFromFileOnPhone(file.Tag);
        file.IsCached = !file.Content.IsNull();
        if (file.IsCached) {
            SetProgress(0.05f);
            co_await EndOfFrame();
            co_return;
        }
        if (Platform::Kind() != PlatformKind::Web) co_await ReadShipped(file);
        Text fault;
        if (file.Content.IsNull()) co_await Download(file, fault);
        if (!file.Content.IsNull()) co_return;
        if (!fault.IsEmpty())
            co_await AskToRetry(_localSetting->Format(kRetryData, fault), _localSetting->GetString(kOk),
                                _localSetting->GetString(kQuitGame));
    }
}

Routine SettingLoadScreen::GetCurrentHash(Text& tag) {
    while (true) {
        const Text address = Fresh(SettingAddress() + ".hash");
        if (Platform::IsDebugBuild()) Log::Info("Settings Hash Url:" + address);
        HttpRequest request = co_await Http::Get(address);
        tag = request.Text();
        if (request.Result() == HttpResult::Success) co_return;
        LogManager::LogWarningFormat("Load SettingHash fail with url. result = {0}, {1}:{2}", request.Result(), address, request.Error());
        if (TriesOwnLanguage(request)) continue;
        co_await AskToRetry(_localSetting->Format(kRetryVersion, request.Error()), _localSetting->GetString(kOk),
                            _localSetting->GetString(kQuitGame));
    }
}

// The copy that came with the program, if it is of the current version.
Routine SettingLoadScreen::ReadShipped(DataFile& file) {
    Text address = Format("{0}/{1}", Platform::ShippedData(), ServerOption::Instance->SettingFileName);
    if (Platform::Kind() != PlatformKind::Android) address = "file://" + address;
    HttpRequest tag = co_await Http::Get(address + ".hash");
    if (tag.Result() != HttpResult::Success || tag.Text() != file.Tag) co_return;

    if (Platform::IsDebugBuild()) Log::Info("StreamingAssets SettingsUrl:" + address);
    HttpRequest request = Http::Get(address);
    for (; !request.IsDone(); co_await NextFrame()) SetProgress(request.Progress());
    if (request.Result() == HttpResult::Success) {
        if (IsWhole(request.Bytes(), file.Tag)) file.Content = request.TakeBytes();
        co_return;
    }
    AlertWnd::Create(_localSetting->GetString(kNoticeHeading), _localSetting->Format(kDataIncomplete, request.Error()),
                     _localSetting->GetString(kOk), &Application::Quit);
    co_await Until {[] { return false; }};  // the alert quits the program
}

Routine SettingLoadScreen::Download(DataFile& file, Text& fault) {
    const Text address = Fresh(SettingAddress(), file.Tag);
    if (Platform::IsDebugBuild()) Log::Info("SettingsUrl:" + address);
    HttpRequest request = Http::Get(address);
    for (; !request.IsDone(); co_await NextFrame()) SetProgress(request.Progress());
    if (request.Result() == HttpResult::Success && IsWhole(request.Bytes(), file.Tag)) {
        file.Content = request.TakeBytes();
    } else if (!TriesOwnLanguage(request)) {
        fault = request.Error().IsEmpty() ? Format("'{0}' is damaged.", ServerOption::Instance->SettingFileName) : request.Error();
        Log::Warning(Format("The settings file at {0} is damaged or missing. {1}", address, fault));
    }
}

Routine SettingLoadScreen::Parse(std::shared_ptr<const DataFile> file, Text& error) {
    auto& tables = Service<GameSettingContext>();
    auto options = Service<SettingContextSeriailizationOptions>();
    tables.Clear();
    RoutineHandle bar;
    try {
        if (Platform::Kind() == PlatformKind::Web) {
            auto load = SettingContextSeriailizationExtensions::LoadFromSerializeFileWithoutCallFinished(tables, file->Content, options);
            for (LoadSerializeFileProgress progress; load.Next(progress); co_await EndOfFrame()) {
                SetProgress(static_cast<float>(progress.Index) / static_cast<float>(progress.Total));
            }
            co_return;
        }
        auto done = std::make_shared<std::atomic<size_t>>(0);
        options.DebugOutput = [done](const Text&) { ++*done; };
        bar = Start(ShowProgress(done, tables.Metas().size()));
        co_await Work {[&tables, file, options, hold = _reading.Take()] {
            SettingContextSeriailizationExtensions::LoadFromSerializeStream(tables, file->Content, options);
        }};
        SetProgress(1);
    } catch (const std::exception& fault) {
        error = fault.what();
    }
    bar.Stop();
}

Routine SettingLoadScreen::ShowProgress(std::shared_ptr<const std::atomic<size_t>> done, size_t total) {
    for (;; co_await NextFrame()) SetProgress(static_cast<float>(*done) / static_cast<float>(total));
}

// A file for each table

Routine SettingLoadScreen::LoadXmlFiles(Text folder) {
    const double start = Clock::RealNow();
    const uint64_t memory = Platform::MemoryInUse();
    auto& tables = Service<GameSettingContext>();
    tables.Clear();
    XmlLoad load = tables.LoadFromXmlFilesWithoutCallFinished();
    int32_t current = 1;
    for (LoadXmlFileStep step; load.Next(step);) {
        Text place;
        Bytes xml;
        if (folder.IsNull()) {
            place = ResourceOf("setting", step.FileName);
            if (auto file = (co_await BuiltIn::LoadAsync<TextAsset>(place)).GetAsset()) xml = file->Bytes();
            if (xml.IsNull()) {
                Log::Warning("Resource not found. " + place);
                continue;
            }
        } else {
            place = Fresh(Format("{0}/{1}", folder, step.FileName));
            HttpRequest request = co_await Http::Get(place);
            if (request.Result() != HttpResult::Success) {
                Log::Error(Format("Download '{0}' fail: {1}", place, request.Error()));
                SetText(_localSetting->Format(kFileNotDownloaded, place, request.Error()));
                co_return;
            }
            xml = request.TakeBytes();
        }
        Log::Info(Format("Load '{0}' {1}/{2}", place, current, step.Total));
        SetProgress(static_cast<float>(current) / static_cast<float>(step.Total));
        Text error;
        co_await ReadTable(step, xml, _reading.Take(), error);
        if (!error.IsEmpty()) {
            Log::Error(Format("Load '{1}' fail: {0}", error, step.FileName));
            SetText(_localSetting->Format(kFileNotRead, step.FileName, error));
            co_return;
        }
        ++current;
    }
    if (CheckTables()) LoadEnd(folder.IsNull() ? "LoadSettingFromResourceXmlFile" : "LoadFromWwwPath", start, memory);
}

}  // namespace game
