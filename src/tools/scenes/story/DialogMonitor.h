#pragma once

#include "core/Window.h"
#include "core/assets/LoadResourceManager.h"
#include "tools/scenes/story/DialogMonitorShowList.h"
#include "tools/scenes/story/EditedScript.h"
#include "ui/story/DialogLoadScreen.h"
#include "ui/widgets/lists/ListView.h"
#include "ui/widgets/lists/RecycleList.h"

namespace game {

class DialogScreen;

/// A cell of the list of frames.
class DialogMonitorFrameList final : public ListCell {
    COMPONENT(DialogMonitorFrameList)

public:
    void SetData(uint32_t id, bool selected);

private:
    Handle<Image> _btn;
    Handle<Label> _idText;
    Color _normalColor, _selectedColor;
};

/// For writers: shows the script of a story, plays any of its frames, and lets them be changed (docs/stories.md). It writes no file; a
/// button copies the changed script to the clipboard.
class DialogMonitor final : public Window {
    COMPONENT(DialogMonitor)

public:
    static const WindowSetup Setup;
    static void Create(Action<> end = {}) { Open<DialogMonitor>(end); }

protected:
    void OnCreated() override;
    void OnFrame() override;
    void OnDestroyed() override;

private:
    Handle<SceneObject> _editorCanvas, _editorPanel, _showRect, _showContent;
    Handle<ScrollArea> _showScroll;
    Handle<ScrollList> _frameRect;
    Handle<DialogMonitorFrameList> _frameTemplate;
    Handle<DialogMonitorShowList> _showTemplate;
    Handle<TextInput> _loadId, _autoDelay;
    Handle<Button> _playBtn, _loadBtn, _cleanBtn, _skipBtn, _autoBtn, _showAllBtn, _showListBtn, _copyBtn;
    Handle<Button> _deleteFrameBtn, _insertFrameBtn, _appendFrameBtn, _appendShowBtn;
    Handle<Label> _showAllText, _showListText;
    Color _skipOnColor, _skipOffColor, _autoOnColor, _autoOffColor;
    int32_t _loaderAmount = 4;

    EditedScript _script;
    uint32_t _currentId = 0;  // the selected frame
    ListView<uint32_t, DialogMonitorFrameList> _frames;
    RecycleList<DialogMonitorShowList> _showList;

    bool _autoPlay = false, _skipPlay = false;
    float _autoNextDelay = 1;  // seconds between two frames
    uint32_t _nextId = 0;      // the frame that plays at `_nextTime`; 0 for none
    double _nextTime = 0;
    uint32_t _skipId = 0;  // the frame that plays when those before it were skipped; 0 for none

    Handle<DialogScreen> _dialogScreen;
    std::shared_ptr<DialogSettingContext> _dialogSettingContext;  // null until the first play after a load or a clean
    std::shared_ptr<DialogResourceManager> _resourceManager = std::make_shared<DialogResourceManager>();
    std::unique_ptr<LoadResourceManager> _loader;
    DialogLoadScreen::TypePaths _paths;

    uint32_t Group() const;
    void SetLoading(bool isLoading);
    void ShowEditor(bool shown);
    void SetSkip(bool isOn);
    void SetAuto(bool isOn);
    void StopAuto();

    // The buttons above
    void LoadBtnClick();
    Routine LoadXml(uint32_t group);
    void PlayBtnClick();
    void Clean();
    void SkipBtnClick();
    void AutoBtnClick();
    void CopyAllBtnClick();

    // Frames and steps
    void ClickFrame(uint32_t id);
    void DeleteFrame();
    void RefreshFrames() { _frames.Update(_script.FrameIds()); }
    void SelectFrame();
    void RefreshShowList();

    // Playing
    void PlayCurrent() { PlayFrame(_currentId, _skipPlay); }
    /// With `skip`, first skips the frames that lead here, so the scene looks as in the story.
    void PlayFrame(uint32_t id, bool skip);
    void LoadThenShow(const Array<DialogShowSetting>& steps, bool skip);
    void ShowSteps(const Array<DialogShowSetting>& steps, bool skip);
    void DestroyScreen();
    /// Runs after the last step of a frame, with null if there was none.
    void PlayBack(const DialogShowSetting* last);
    void ClickOption(uint32_t nextId);
    void PlayNext();
};

}  // namespace game
