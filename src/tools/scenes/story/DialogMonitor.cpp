#include "tools/scenes/story/DialogMonitor.h"

#include "core/PermanentControl.h"
#include "core/Widgets.h"
#include "engine/assets/TextAsset.h"
#include "engine/platform/Device.h"
#include "engine/platform/Files.h"
#include "engine/scroll/ScrollArea.h"
#include "engine/template/Template.h"
#include "engine/ui/TextInput.h"
#include "state/managers/Character.h"
#include "ui/story/DialogScreen.h"

namespace game {

COMPONENT_FIELDS(DialogMonitorFrameList, _btn, _idText, _normalColor, _selectedColor)
COMPONENT_FIELDS(DialogMonitor, _editorCanvas, _editorPanel, _showRect, _showContent, _showScroll, _frameRect, _frameTemplate,
                 _showTemplate, _loadId, _autoDelay, _playBtn, _loadBtn, _cleanBtn, _skipBtn, _autoBtn, _showAllBtn, _showListBtn, _copyBtn,
                 _deleteFrameBtn, _insertFrameBtn, _appendFrameBtn, _appendShowBtn, _showAllText, _showListText, _skipOnColor,
                 _skipOffColor, _autoOnColor, _autoOffColor, _loaderAmount)

const WindowSetup DialogMonitor::Setup {
    .Template = "Assets/Bundles/GUI/DialogMonitor/DialogMonitor", .Back = BackKey::None, .Assets = {DialogLoadScreen::ScreenPath}};

static void Toggle(const Handle<SceneObject>& part, const Handle<Label>& label) {
    part->Show(!part->IsShown());
    label->text = part->IsShown() ? Text("Hide") : Text("Show");
}

void DialogMonitorFrameList::SetData(uint32_t id, bool selected) {
    _idText->text = Format("{0}", id);
    _btn->color = selected ? _selectedColor : _normalColor;
}

void DialogMonitor::OnCreated() {
    _loader = std::make_unique<LoadResourceManager>(_loaderAmount);
    _paths = DialogLoadScreen::InitDialogTypePath();
    _autoDelay->SetSilently(Format("{0}", _autoNextDelay));
    _autoDelay->Changed.Add({this, [this](const Text& text) {
        if (float delay; TryParse(text, delay)) _autoNextDelay = delay;
    }});

    _loadBtn->Click.Add({this, &DialogMonitor::LoadBtnClick});
    _playBtn->Click.Add({this, &DialogMonitor::PlayBtnClick});
    _cleanBtn->Click.Add({this, &DialogMonitor::Clean});
    _skipBtn->Click.Add({this, &DialogMonitor::SkipBtnClick});
    _autoBtn->Click.Add({this, &DialogMonitor::AutoBtnClick});
    _copyBtn->Click.Add({this, &DialogMonitor::CopyAllBtnClick});
    _showAllBtn->Click.Add({this, [this] { Toggle(_editorPanel, _showAllText); }});
    _showListBtn->Click.Add({this, [this] { Toggle(_showRect, _showListText); }});
    _showAllText->text = _showListText->text = "Hide";
    SetSkip(false);
    SetAuto(false);

    _deleteFrameBtn->Click.Add({this, &DialogMonitor::DeleteFrame});
    _insertFrameBtn->Click.Add({this, [this] {
        _script.InsertFrame(_currentId);
        RefreshFrames();
    }});
    _appendFrameBtn->Click.Add({this, [this] {
        _script.AppendFrame();
        RefreshFrames();
    }});
    _appendShowBtn->Click.Add({this, [this] {
        if (_currentId == 0) return;
        _script.AppendStep(_currentId);
        RefreshShowList();
    }});
    _frames.Init(_frameRect, _frameTemplate,
                 {this, [this](const uint32_t& id, DialogMonitorFrameList& cell) { cell.SetData(id, id == _currentId); }});
    _frames.OnClick = {this, [this](const uint32_t& id, DialogMonitorFrameList&) { ClickFrame(id); }};
}

void DialogMonitor::OnDestroyed() {
    DestroyScreen();
    if (_loader) _loader->ReleaseResource();
    Window::OnDestroyed();
}

uint32_t DialogMonitor::Group() const {
    uint32_t group = 0;
    return TryParse(_loadId->Text(), group) ? group : 0;
}

void DialogMonitor::ShowEditor(bool shown) {
    _editorCanvas->Show(shown);
    if (_dialogScreen) _dialogScreen->Show(shown);
}

void DialogMonitor::SetLoading(bool isLoading) {
    PermanentControl& control = *GData::PermanentControl;
    if (isLoading) {
        control.OpenLoading();
    } else {
        control.CloseLoading();
    }
    ShowEditor(!isLoading);
}

void DialogMonitor::SetSkip(bool isOn) {
    _skipPlay = isOn;
    _skipBtn->Object().Get<Image>()->color = isOn ? _skipOnColor : _skipOffColor;
}

void DialogMonitor::SetAuto(bool isOn) {
    _autoPlay = isOn;
    _autoBtn->Object().Get<Image>()->color = isOn ? _autoOnColor : _autoOffColor;
}

void DialogMonitor::StopAuto() {
    _nextId = 0;
    SetAuto(false);
}

// The buttons above

void DialogMonitor::LoadBtnClick() {
    const uint32_t group = Group();
    if (group == 0) return;
    StopAuto();
    Start(LoadXml(group));
}

Routine DialogMonitor::LoadXml(uint32_t group) {
    SetLoading(true);
    Asset<TextAsset> shows, texts;
    co_await DialogLoadScreen::ReadFiles(Format("{0}", group), shows, texts);
    SetLoading(false);
    if (!shows || !texts) co_return;
    try {
        _script.Read(AsText(shows->Bytes()), AsText(texts->Bytes()));
    } catch (const std::exception& fault) {
        const Text path = Format(DialogLoadScreen::DialogXmlPath, group, "dialog_*");
        Log::Warning(Format("DialogXml Load Fail, Path = {0}: {1}", path, fault.what()));
        co_return;
    }
    Clean();
    _frames.Show(_script.FrameIds());
    SelectFrame();
}

void DialogMonitor::PlayBtnClick() {
    uint32_t group;
    if (!TryParse(_loadId->Text(), group)) return;
    // Nobody has logged in here, so the story would have no name for the player.
    if (Service<Character>().Name().IsEmpty()) Service<Character>().UpdateData(New<AccountData>({.Name = "[USER]"}));
    ShowEditor(false);
    DialogLoadScreen::Create(group, {this, [this] { ShowEditor(true); }});
}

void DialogMonitor::Clean() {
    StopAuto();
    DestroyScreen();
    _dialogSettingContext = {};
}

void DialogMonitor::SkipBtnClick() {
    StopAuto();
    SetSkip(!_skipPlay);
}

void DialogMonitor::AutoBtnClick() {
    _nextId = 0;
    SetSkip(false);
    SetAuto(!_autoPlay);
    if (_autoPlay) PlayCurrent();
}

void DialogMonitor::CopyAllBtnClick() {
    if (const uint32_t group = Group()) Device::SetClipboard(_script.ToLines(group));
}

// Frames and steps

void DialogMonitor::ClickFrame(uint32_t id) {
    if (id == 0) return;
    _currentId = id;
    RefreshFrames();
    SelectFrame();
    StopAuto();
    PlayCurrent();
}

void DialogMonitor::DeleteFrame() {
    if (_currentId == 0) return;
    _script.DeleteFrame(_currentId);
    RefreshFrames();
    RefreshShowList();
}

void DialogMonitor::SelectFrame() {
    if (_currentId != 0 && !_script.HasFrame(_currentId)) {
        const Array<uint32_t> ids = _script.FrameIds();
        _currentId = ids.IsEmpty() ? 0 : ids.First();
        _frames.Refresh();
    }
    RefreshShowList();
    _showScroll->SetProgress(0);
}

void DialogMonitor::RefreshShowList() {
    const auto fillEditor = [this](const EditedScript::Step& step, DialogMonitorShowList& editor) {
        editor.onClickDelete = {this, [this, step] {
            _script.DeleteStep(step);
            RefreshShowList();
        }};
        editor.onClickInsert = {this, [this, step] {
            _script.InsertStep(step);
            RefreshShowList();
        }};
        editor.SetData(step);
    };
    const EditedScript::Steps steps = _currentId == 0 ? EditedScript::Steps(Empty) : _script.FrameOf(_currentId);
    _showList.Fill(steps, _showTemplate, _showContent, fillEditor);
}

// Playing

void DialogMonitor::PlayFrame(uint32_t id, bool skip) {
    if (!_script.HasFrame(id)) return;
    _skipId = skip ? id : 0;
    if (skip) DestroyScreen();
    const Array<DialogShowSetting> steps = skip ? _script.StepsBefore(id) : ValuesOf(_script.FrameOf(id));
    if (_dialogSettingContext) return ShowSteps(steps, skip);
    LoadThenShow(steps, skip);
}

void DialogMonitor::LoadThenShow(const Array<DialogShowSetting>& steps, bool skip) {
    SetLoading(true);
    _dialogSettingContext = _script.CreateContext();
    const DialogNeedResourceInfo need = _dialogSettingContext->GetNeedResourceInfo();
    const Action<> showLoaded {this, [=, this] {
        DialogLoadScreen::SetResourceManager(Tables(), *_loader, need, *_resourceManager, _paths);
        SetLoading(false);
        ShowSteps(steps, skip);
    }};
    _loader->Load(this, DialogLoadScreen::GetDialogLoadInfo(Tables(), _paths, need), showLoaded, {});
}

void DialogMonitor::ShowSteps(const Array<DialogShowSetting>& steps, bool skip) {
    if (!_dialogScreen) {
        _dialogScreen = Duplicate<DialogScreen>(Loaded<Template>(DialogLoadScreen::ScreenPath));
        _dialogScreen->InitEditor({.ResourceManager = _resourceManager, .AudioManager = Service<AudioManager>(), .PlayerName = "[USER]"},
                                  {this, &DialogMonitor::PlayBack}, {this, &DialogMonitor::ClickOption});
    }
    _dialogScreen->ExecuteDialogShow(_dialogSettingContext, steps, skip);
}

void DialogMonitor::DestroyScreen() {
    if (_dialogScreen) _dialogScreen->CloseEditor();
}

void DialogMonitor::PlayBack(const DialogShowSetting* last) {
    const uint32_t skippedTo = std::exchange(_skipId, 0);
    if (skippedTo != 0) return PlayFrame(skippedTo, /*skip=*/false);
    if (!_autoPlay || (last && last->Show == ShowType::InsertOption)) return;
    if (!last || !_script.HasFrame(last->Id + 1)) return SetAuto(false);
    _nextId = last->Id + 1;
    _nextTime = Clock::Now() + _autoNextDelay;
}

void DialogMonitor::OnFrame() {
    if (_autoPlay && _nextId != 0 && Clock::Now() >= _nextTime) PlayNext();
}

void DialogMonitor::ClickOption(uint32_t nextId) {
    if (!_script.HasFrame(nextId)) return StopAuto();
    _nextId = nextId;
    PlayNext();
}

void DialogMonitor::PlayNext() {
    _currentId = std::exchange(_nextId, 0);
    RefreshFrames();
    _frames.JumpTo(_frames.Items().IndexOf(_currentId));
    SelectFrame();
    PlayCurrent();
}

}  // namespace game
