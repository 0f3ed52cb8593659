#include "ui/shared/screens/VideoPlayerWnd.h"

#include "core/EnvironmentValue.h"
#include "core/ServerOption.h"
#include "core/Widgets.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "core/audio/AudioManager.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "engine/platform/Platform.h"
#include "engine/video/VideoPlayer.h"

namespace game {

COMPONENT_FIELDS(VideoPlayerWnd, _videoPlayer, _skipBtn)
const WindowSetup VideoPlayerWnd::Setup {.Template = "Assets/Bundles/GUI/VideoPlayerWnd/VideoPlayerWnd"};

namespace {

constexpr uint32_t kSkipQuestion = 2111;

}  // namespace

Text VideoPlayerWnd::BaseUrl() {
    const ServerOption& options = *ServerOption::Instance;
    if (options.AssetLoaderSource == AssetSource::AssetBundleUrl) return Format(options.AssetBundleUrl, "video", "draw_video");
    return Platform::ProgramData().Replace("client/Assets", "draw_video/");
}

Array<Text> VideoPlayerWnd::GetMainVideoNames() {
    const Array<Text> played = PlayerPrefsManager::MainPlayVideos_Get();
    Array<Text> names = EnvironmentValue(EnvironmentVariableDefine::MainWndPlayerVideos).Split(";", true);
    names.RemoveIf([&](const Text& name) { return name.StartsWith("demo") || played.Contains(name); });
    return names;
}

void VideoPlayerWnd::AddMainVideoNames(const Array<Text>& names) {
    PlayerPrefsManager::MainPlayVideos_Add(names);
}

void VideoPlayerWnd::Create(const Array<Text>& names, Action<> endBack) {
    if (names.IsEmpty()) return endBack();
    Open<VideoPlayerWnd>(endBack, names);
}

void VideoPlayerWnd::OnCreated() {
    _skipBtn->Click.Add({this, &VideoPlayerWnd::SkipBtnClick});
    _videoPlayer->Prepared.Add({_videoPlayer.Get(), &VideoPlayer::Play});
    _videoPlayer->Ended.Add({this, [this] { Start(GoOnAfterEnd()); }});
    _videoPlayer->Failed.Add({this, &VideoPlayerWnd::PlayNext});
}

void VideoPlayerWnd::SetData(const Array<Text>& names) {
    _videoNames = names;
    auto& audio = Service<AudioManager>();
    _videoPlayer->mute = audio.BgmMute();
    _videoPlayer->volume = audio.BgmVolume();
    audio.DestroyBgm();
    _baseUrl = BaseUrl();
    Play(0);
}

void VideoPlayerWnd::Play(uint32_t index) {
    if (index >= _videoNames.Count()) return Close();
    _playIndex = index;
    _videoPlayer->source = _baseUrl + _videoNames[index];
    _videoPlayer->Prepare();
}

Routine VideoPlayerWnd::GoOnAfterEnd() {
    // Whoever reaches for Skip a moment too late must not press what lies beneath.
    constexpr double kLatePressSeconds = 0.5;
    if (_playIndex + 1 == _videoNames.Count()) co_await RealSeconds {kLatePressSeconds};
    PlayNext();
}

void VideoPlayerWnd::SkipBtnClick() {
    if (!_videoPlayer->IsPlaying()) return;
    _videoPlayer->Pause();
    auto skip = [this] {
        _videoPlayer->Stop();
        PlayNext();
    };
    AlertYesNoWnd::Create(kSkipQuestion, {this, skip}, {_videoPlayer.Get(), &VideoPlayer::Play});
}

}  // namespace game
