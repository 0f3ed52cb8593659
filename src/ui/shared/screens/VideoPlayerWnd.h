#pragma once

#include "core/Window.h"

namespace engine {
class VideoPlayer;
}

namespace game {

/// Plays videos one after the other, on the whole screen. Those of the tables come once to each account, after a login.
class VideoPlayerWnd final : public Window {
    COMPONENT(VideoPlayerWnd)

public:
    /// Those that are still to be played, in their order.
    static Array<Text> GetMainVideoNames();
    static void AddMainVideoNames(const Array<Text>& names);

    static const WindowSetup Setup;
    /// The folder or address of all videos.
    static Text BaseUrl();
    static void Create(const Array<Text>& names, Action<> endBack);
    void SetData(const Array<Text>& names);

protected:
    void OnCreated() override;
    void OnBackKey() override { SkipBtnClick(); }

private:
    Handle<engine::VideoPlayer> _videoPlayer;
    Handle<Button> _skipBtn;
    Array<Text> _videoNames;
    uint32_t playIndex = 0;
    Text _baseUrl;

    void Play(uint32_t index);
    void PlayNext() { Play(playIndex + 1); }
    Routine GoOnAfterEnd();
    void SkipBtnClick();
};

}  // namespace game
