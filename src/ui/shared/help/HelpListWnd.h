#pragma once

#include "core/Window.h"

namespace game {

class FoldGroup;

/// One subject of the index.
class HelpListSubObj final : public Component {
    COMPONENT(HelpListSubObj)

public:
    void SetData(const Text& title, Action<> click);

private:
    Handle<Button> _btn;
    Handle<Label> _text;
};

/// One group of the index. It lists its subjects when it is first unfolded.
class HelpListObj final : public Component {
    COMPONENT(HelpListObj)

public:
    void SetData(uint32_t groupId, const Text& title);

private:
    Handle<FoldGroup> _fold;
    Handle<Label> _titleText;
    Handle<HelpListSubObj> _subTemplate;
    uint32_t _groupId = 0;
    bool _subCreate = false;

    void CreateSubs();
};

/// The index of the help.
class HelpListWnd final : public Window {
    COMPONENT(HelpListWnd)

public:
    static const WindowSetup Setup;
    static void Create();
    void SetData();

private:
    Handle<HelpListObj> _groupTemplate;
    Handle<SceneObject> _content;
};

}  // namespace game
