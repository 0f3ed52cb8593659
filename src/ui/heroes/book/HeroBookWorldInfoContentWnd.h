#pragma once

#include "core/Window.h"

namespace game {

struct WorldInfoSetting;

/// Leafs through a group of entries about the world.
class HeroBookWorldInfoContentWnd final : public Window {
    COMPONENT(HeroBookWorldInfoContentWnd)

public:
    static const WindowSetup Setup;
    /// `readBack` gets each entry that the player turns to, not the first.
    static void Create(Array<Row<WorldInfoSetting>> xmls, int32_t showIndex, Action<Row<WorldInfoSetting>> readBack);
    void SetData(Array<Row<WorldInfoSetting>> xmls, int32_t showIndex, Action<Row<WorldInfoSetting>> readBack);

private:
    bool _cycleMode = true;
    Handle<Label> _titleText, _contentText;
    Handle<ScrollArea> _scroller;
    Handle<Button> _leftBtn, _rightBtn;
    Array<Row<WorldInfoSetting>> _xmls;
    int32_t _index = 0;
    Action<Row<WorldInfoSetting>> _readBack;

    void UpdateShow();
    void Turn(int step);
};

}  // namespace game
