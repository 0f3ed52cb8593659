#pragma once

#include "core/MissedNews.h"
#include "engine/scene/Component.h"

namespace game {

class RunningLine;
class ScreenWindow;

/// The bar under every full screen of the home scene: tabs with badges and tags, and the menu. It marks the tab of the open window.
class MainBar final : public Component {
    COMPONENT(MainBar)

public:
    enum class MainBarWndType : int32_t { None, MainWnd, HeroWnd, EquipWnd, StageWnd, HeroBookWnd, DrawWnd, ShopWnd };
    class SelectBtn;
    class MainMenuSet;
    using TagObjShow = RunningLine;

    /// Presses on tabs are ignored while a window is opening.
    bool OpenLock = false;

    void InitObj();
    void BtnClick(MainBarWndType tab);
    /// Unlocks the bar and marks the window's tab, if it has one.
    void CheckOpenWnd(const Handle<ScreenWindow>& window);
    MainBarWndType SelectType() const { return _selectType; }

    void UpdatePrompt();
    void UpdateHeroPrompt();
    void UpdateStagePrompt();
    void UpdateDrawCardPrompt();
    void UpdateShopPrompt();
    void UpdateBookPrompt();
    void UpdateLockBtn();

protected:
    void OnFrame() override;

private:
    Handle<SelectBtn> _mainWndSelectBtn, _heroWndSelectBtn, _equipWndSelectBtn, _stageWndSelectBtn, _heroBookWndSelectBtn,
        _drawWndSelectBtn, _shopWndSelectBtn;
    Handle<SceneObject> _heroWndTip, _heroBookWndTip, _shopWndTip, _mainWndBtnAni;
    Handle<TagObjShow> _heroTag, _stageTag, _drawTag, _shopTag;
    Handle<Button> _equipWndSelectLockBtn;
    Handle<MainMenuSet> _mainMenuSet;

    std::map<MainBarWndType, Handle<SelectBtn>> _buttons;
    MainBarWndType _selectType = MainBarWndType::None;
    Text _nowOpenWndType;
    double _nextClick = 0;
    MissedNews _news;         // a new day brings other prompts
    bool _isCovered = false;  // by a window over the screen, which may change what the prompts tell
    bool _isInitObj = false;

    void ChangeSelectType(MainBarWndType tab);
};

}  // namespace game
