#include "core/loading/BundleLoadScreen.h"

#include "core/LogManager.h"
#include "core/ServerOption.h"
#include "core/Tables.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "core/assets/AssetBundleManager.h"
#include "core/language/LanguageController.h"
#include "core/loading/ShowHeroPicObj.h"
#include "engine/assets/ArchiveCache.h"
#include "engine/platform/Application.h"
#include "engine/template/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "libs/utilities/Types.h"
#include "libs/utilities/Utility.h"
#include "settings/Captions.h"

namespace game {

COMPONENT_FIELDS(ProgressInfoObj, _percentObj, _downloadText, _percentText, _progressBar)
COMPONENT_FIELDS(BundleLoadScreen, _connectingObj, _progressInfoObj, _ShowHeroPicObj)

namespace {

enum Texts : uint32_t { kExamining = 3001, kCopying, kDownloading, kNoticeTitle, kNotice, kQuestionTitle, kQuestion, kQuit, kDownload };

constexpr int kDownloadAttempts = 3;

void LogAddress(const Text& address) {
    if (ServerOption::Instance->AssetBundleLoadDebug) Log::Info(address);
}

}  // namespace

void ProgressInfoObj::OnCreated() {
    _downloadText->text = _percentText->text = "";
    _progressBar->fill = 0;
    _percentObj->Hide();
}

void ProgressInfoObj::ShowPercent() {
    _percentObj->Show();
}

void ProgressInfoObj::UpdateCountProcess(int32_t current, int32_t total, const Text& formatString) {
    _progressBar->fill = total < 1 ? 1 : static_cast<float>(current) / static_cast<float>(total);
    _downloadText->text = Format(formatString, current, total);
}

void ProgressInfoObj::UpdateSizeProcess(int64_t sizeCurrent, int64_t sizeTotal) {
    float part = sizeTotal < 1 ? 1 : static_cast<float>(sizeCurrent) / static_cast<float>(sizeTotal);
    _progressBar->fill = part;
    _percentText->text = Format("{0}%", static_cast<int64_t>(part * 100));
    _downloadText->text =
        FormatString(kDownloading, Utility::ToHumanReadableDataSize(sizeCurrent), Utility::ToHumanReadableDataSize(sizeTotal));
}

Routine BundleLoadScreen::CreateThenWaitDestroy(Handle<SceneObject> parent, std::shared_ptr<const IBunldeFilterInfo> filterInfo,
                                                Action<> endAction) {
    if (!ServerOption::Instance->UsePreLoadBundle) {
        endAction();
        co_return;
    }
    auto load = co_await BuiltIn::LoadAsync<Template>("GUI/Loading/BundleLoadScreen");
    if (auto screen = Duplicate<BundleLoadScreen>(load.GetAsset(), parent)) {
        screen->_endAction = std::move(endAction);
        screen->_filterInfo = std::move(filterInfo);
    }
}

void BundleLoadScreen::OnCreated() {
    _progressInfoObj->Hide();
    _ShowHeroPicObj->Hide();
    _connectingObj->Show();
}

void BundleLoadScreen::OnDestroyed() {
    Application::SetKeepAwake(false);
}

Routine BundleLoadScreen::OnStart() {
    Application::SetKeepAwake(true);  // not earlier: the end of the screen before this one turns it off
    // Awaited by its handle, so that a failed load, like one with a broken text, does not keep the player out.
    co_await Start(Load());
    ReleaseUnused();
    Action<> end = std::move(_endAction);
    Object().Destroy();
    end();
}

Routine BundleLoadScreen::Load() {
    co_await Service<LanguageController>().LoadLanguageUse({});
    Gather();
    _connectingObj->Hide();
    if (_loadTotalAmount == 0) co_return;
    if (_filterInfo->NeedDownloadAsk()) {
        auto notice = AlertWnd::Create(GetString(kNoticeTitle), FormatString(kNotice, _loadTotalAmount));
        co_await Until {[notice] { return !notice; }};
    }
    _ShowHeroPicObj->Show();
    _progressInfoObj->Show();
    co_await Together(_totalLoadBundleInfos.size(), &BundleLoadScreen::Examine, kExamining);
    if (!_loadBundleFromNetworkInfos.empty()) {
        if (_filterInfo->NeedDownloadAsk()) co_await AskToDownload();
        _progressInfoObj->ShowPercent();
        co_await Together(_loadBundleFromNetworkInfos.size(), &BundleLoadScreen::Download);
    }
    if (!_loadStreamingAssetsInfos.empty()) co_await Together(_loadStreamingAssetsInfos.size(), &BundleLoadScreen::Copy, kCopying);
    if (_fault.IsEmpty()) co_return;
    auto notice = AlertWnd::Create({}, FormatString(TextId("Loading.Incomplete"), _fault));
    co_await Until {[notice] { return !notice; }};
}

void BundleLoadScreen::Gather() {
    AssetBundleManager& manager = AssetBundleManager::Instance();
    for (const Text& name : manager.AllBundleNames()) {
        if (_filterInfo->BundleIsFilter(name)) continue;
        LoadBundleInfo info {.BunldeName = name, .Uri = manager.AddressOf(name)};
        info.IsLocal = manager.GetBundleInfo(name, info.Hash);
        if (info.IsLocal && info.Uri.StartsWith("file://")) continue;  // used where it lies
        if (info.IsLocal) info.Uri = Format("{0}?v={1}", info.Uri, info.Hash.Text());
        if (!ArchiveCache::Hashes(name).Contains(info.Hash)) _totalLoadBundleInfos.push_back(std::move(info));
    }
    _loadTotalAmount = static_cast<int32_t>(_totalLoadBundleInfos.size());
}

Routine BundleLoadScreen::AskToDownload() {
    auto question =
        AlertYesNoWnd::Create(GetString(kQuestionTitle), FormatString(kQuestion, Utility::ToHumanReadableDataSize(_loadTotalSize)),
                              GetString(kDownload), GetString(kQuit), {}, &Application::Quit, {});
    co_await Until {[question] { return !question && !Application::IsQuitting(); }};
}

Routine BundleLoadScreen::Together(size_t amount, Routine (BundleLoadScreen::*load)(), uint32_t format) {
    _loadTotalAmount = static_cast<int32_t>(amount);
    _finishedLoadAmount = 0;
    if (format) ShowCount(format);
    std::array<RoutineHandle, LoadRoutineAmount> routines;
    for (RoutineHandle& routine : routines) routine = Start((this->*load)());
    for (RoutineHandle& routine : routines) co_await routine;
}

void BundleLoadScreen::ShowCount(uint32_t format) {
    _progressInfoObj->UpdateCountProcess(_finishedLoadAmount, _loadTotalAmount, GetString(format));
}

void BundleLoadScreen::CountFinished(uint32_t format) {
    ++_finishedLoadAmount;
    ShowCount(format);
}

Routine BundleLoadScreen::Examine() {
    while (!_totalLoadBundleInfos.empty()) {
        LoadBundleInfo info = std::move(_totalLoadBundleInfos.front());
        _totalLoadBundleInfos.pop_front();
        if (info.IsLocal) {
            _loadStreamingAssetsInfos.push_back(std::move(info));
            CountFinished(kExamining);
            continue;
        }
        LogAddress(info.Uri);
        HttpRequest request = co_await Http::Head(info.Uri);
        if (request.Result() != HttpResult::Success) {
            _fault = request.Error();
            Log::Warning(Format("Load Bundle header Error. {{ BunldeName = {0}, error = {1} }}", info.BunldeName, _fault));
        } else {
            Text length = request.Header("Content-Length");
            if (int64_t size = 0; TryParse(length, size) && size >= 0) {
                _loadTotalSize += size;
            } else {
                Log::Warning(Format("Try parse content-length in bundle header fail. {{ BunldeName = {0}, contentLength = {1} }}",
                                    info.BunldeName, length));
            }
            _loadBundleFromNetworkInfos.push_back(std::move(info));
        }
        co_await EndOfFrame();
        CountFinished(kExamining);
    }
}

Routine BundleLoadScreen::Download() {
    while (!_loadBundleFromNetworkInfos.empty()) {
        LoadBundleInfo info = std::move(_loadBundleFromNetworkInfos.front());
        _loadBundleFromNetworkInfos.pop_front();
        int64_t received = 0;  // in this attempt
        auto count = [&](int64_t now) {
            _finishedLoadSize += now - received;
            received = now;
            _progressInfoObj->UpdateSizeProcess(_finishedLoadSize, _loadTotalSize);
        };
        // An archive that does not come is fetched again when it is first used.
        Text error;
        for (int attempt = 0; attempt < kDownloadAttempts; ++attempt) {
            LogAddress(info.Uri);
            count(0);
            const auto unkept = std::make_shared<Text>();
            HttpRequest request = ArchiveCache::Fetch(info.Uri, info.BunldeName, info.Hash, {}, unkept);
            do {
                co_await EndOfFrame();
                count(static_cast<int64_t>(request.ReceivedBytes()));
            } while (!request.IsDone());
            error = request.Result() == HttpResult::Success ? *unkept : request.Error();
            if (!unkept->IsEmpty()) _loadBundleFromNetworkInfos.clear();  // there is no room for the others either
            if (request.Result() == HttpResult::Success) break;
            Log::Warning(Format("The archive at {0} did not come whole. {1}", info.Uri, error));
            if (request.Result() != HttpResult::DataError) continue;
            AssetBundleManager& manager = AssetBundleManager::Instance();
            co_await manager.RenewManifest();
            info.Uri = manager.AddressOf(info.BunldeName);
            manager.GetBundleInfo(info.BunldeName, info.Hash);
        }
        if (!error.IsEmpty()) _fault = error;
        ++_finishedLoadAmount;
    }
}

Routine BundleLoadScreen::Copy() {
    while (!_loadStreamingAssetsInfos.empty()) {
        LoadBundleInfo info = std::move(_loadStreamingAssetsInfos.front());
        _loadStreamingAssetsInfos.pop_front();
        LogAddress(info.Uri);
        const auto unkept = std::make_shared<Text>();
        HttpRequest request = co_await ArchiveCache::Fetch(info.Uri, info.BunldeName, info.Hash, {}, unkept);
        if (!unkept->IsEmpty()) _fault = *unkept;
        if (request.Result() != HttpResult::Success) {
            _fault = request.Error();
            LogManager::LogWarningFormat("Load streaming assets fail. Result = {0}, BunldeName = {1}", request.Result(), info.BunldeName);
        }
        co_await EndOfFrame();
        CountFinished(kCopying);
    }
}

}  // namespace game
