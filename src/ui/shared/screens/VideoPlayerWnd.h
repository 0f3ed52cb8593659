#pragma once

#include "core/Window.h"

namespace engine {
class VideoPlayer;
}

namespace game {

/// Plays videos one after the other, on the whole screen. Those that the tables name play once for each account, after a login.
class VideoPlayerWnd final : public Window {
    COMPONENT(VideoPlayerWnd)

public:
    /// The videos of the tables that were not played yet, in order.
    static Array<Text> GetMainVideoNames();
    /// Stores that these videos were played.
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
    uint32_t _playIndex = 0;
    Text _baseUrl;

    void Play(uint32_t index);
    void PlayNext() { Play(_playIndex + 1); }
    Routine GoOnAfterEnd();
    void SkipBtnClick();
};

}  // namespace game
