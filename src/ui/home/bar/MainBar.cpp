#include "ui/home/bar/MainBar.h"

#include "core/Widgets.h"
#include "settings/SmallRows.h"
#include "state/managers/ShopManager.h"
#include "ui/draw/DrawCardWnd.h"
#include "ui/equipment/EquipSelectWnd.h"
#include "ui/equipment/EquipStrengthenWnd.h"
#include "ui/heroes/HeroSelectWnd.h"
#include "ui/heroes/HeroStrengthenWnd.h"
#include "ui/heroes/book/HeroBookWnd.h"
#include "ui/home/MainWnd.h"
#include "ui/home/bar/MainMenuSet.h"
#include "ui/home/bar/TabPrompts.h"
#include "ui/pvp/PVPWnd.h"
#include "ui/shared/screens/MainScreen.h"
#include "ui/shop/ShopAreaWnd.h"
#include "ui/shop/ShopWnd.h"
#include "ui/stages/StageAreaWnd.h"
#include "ui/stages/StageChallengeWnd.h"
#include "ui/stages/StageMapWnd.h"
#include "ui/stages/expedition/ExpeditionMapWnd.h"
#include "ui/stages/expedition/ExpeditionSelectWnd.h"
#include "ui/stages/tower/TowerStageWnd.h"
#include "ui/widgets/buttons/PointerListener.h"
#include "ui/widgets/progress/UnlockSystemWnd.h"
#include "ui/widgets/time/RunningLine.h"

namespace game {

namespace {

using TabType = MainBar::MainBarWndType;

struct Tab {
    TabType Type;
    void (*Open)();
    Array<Text> Windows;  // of this tab; `Open` opens the first
};

template <class... Wnd>
Array<Text> Names() {
    return {Wnd::StaticInfo().Name...};
}

const Tab checkWndTypes[] {
    {TabType::MainWnd, [] { MainWnd::Create(); }, Names<MainWnd>()},
    {TabType::HeroWnd, [] { HeroSelectWnd::Create(); }, Names<HeroSelectWnd, HeroStrengthenWnd>()},
    {TabType::EquipWnd, [] { EquipSelectWnd::Create(); }, Names<EquipSelectWnd, EquipStrengthenWnd>()},
    {TabType::StageWnd, [] { StageAreaWnd::Create(); },
     Names<StageAreaWnd, StageMapWnd, StageChallengeWnd, TowerStageWnd, ExpeditionSelectWnd, ExpeditionMapWnd, PVPWnd>()},
    {TabType::HeroBookWnd, [] { HeroBookWnd::Create(); }, Names<HeroBookWnd>()},
    {TabType::DrawWnd, [] { DrawCardWnd::Create(0); }, Names<DrawCardWnd>()},
    {TabType::ShopWnd, [] { ShopAreaWnd::Create(); }, Names<ShopAreaWnd, ShopWnd>()},
};

TabType TabOf(const Text& window) {
    auto found = std::ranges::find_if(checkWndTypes, [&](const Tab& tab) { return tab.Windows.Contains(window); });
    return found == std::end(checkWndTypes) ? TabType::None : found->Type;
}

}  // namespace

/// The button of a tab, with other looks when it is selected and when the pointer is on it.
class MainBar::SelectBtn final : public PointerListener {
    COMPONENT(SelectBtn)

public:
    void InitOnj(MainBarWndType tab, Action<MainBarWndType> handler) {
        _btnType = tab;
        _clickDo = std::move(handler);
        SetType(MainBarWndType::None);
    }
    void SetType(MainBarWndType selected) {
        _isSelect = selected == _btnType;
        _noSelect->Show(!_isSelect);
        ShowHover(false);
    }

protected:
    void OnPointerClick(const PointerEvent&) override { _clickDo(_btnType); }
    void OnPointerEnter(const PointerEvent&) override { ShowHover(true); }
    void OnPointerDown(const PointerEvent&) override { ShowHover(true); }
    void OnPointerExit(const PointerEvent&) override { ShowHover(false); }

private:
    Handle<SceneObject> _hoverObj, _noSelect, _select;
    MainBarWndType _btnType {};
    Action<MainBarWndType> _clickDo;
    bool _isSelect = false;

    void ShowHover(bool hovers) {
        _select->Show(_isSelect && !hovers);
        _hoverObj->Show(hovers);
    }
};
COMPONENT_FIELDS(MainBar::SelectBtn, _hoverObj, _noSelect, _select)

COMPONENT_FIELDS(MainBar, _mainWndSelectBtn, _heroWndSelectBtn, _equipWndSelectBtn, _stageWndSelectBtn, _heroBookWndSelectBtn,
                 _drawWndSelectBtn, _shopWndSelectBtn, _heroWndTip, _heroBookWndTip, _shopWndTip, _mainWndBtnAni, _heroTag, _stageTag,
                 _drawTag, _shopTag, _equipWndSelectLockBtn, _mainMenuSet)

void MainBar::InitObj() {
    if (std::exchange(_isInitObj, true)) return;
    _mainMenuSet->Init();
    _mainWndBtnAni->Hide();
    _buttons = {{TabType::MainWnd, _mainWndSelectBtn},         {TabType::HeroWnd, _heroWndSelectBtn},
                {TabType::EquipWnd, _equipWndSelectBtn},       {TabType::StageWnd, _stageWndSelectBtn},
                {TabType::HeroBookWnd, _heroBookWndSelectBtn}, {TabType::DrawWnd, _drawWndSelectBtn},
                {TabType::ShopWnd, _shopWndSelectBtn}};
    for (const auto& [tab, button] : _buttons) button->InitOnj(tab, {this, &MainBar::BtnClick});
    Service<ShopManager>().UpdateAction.Add({this, &MainBar::UpdateShopPrompt});
    _equipWndSelectLockBtn->Click.Add([] { UnlockSystemWnd::LockBtnClickInfo(WndOpenType::裝備); });
    UpdateLockBtn();
    OpenLock = true;
}

void MainBar::BtnClick(MainBarWndType type) {
    constexpr double kPause = 0.5;  // seconds between two presses that count
    if (OpenLock || !Clock::HasPassed(_nextClick, Clock::RealNow())) return;
    _nextClick = Clock::RealNow() + kPause;
    const Tab* tab = std::ranges::find(checkWndTypes, type, &Tab::Type);
    if (tab == std::end(checkWndTypes)) return ChangeSelectType(TabType::None);
    if (type == _selectType && _nowOpenWndType == tab->Windows.First()) return;
    if (type == TabType::MainWnd) {
        _mainWndBtnAni->Hide();  // so that it plays from the start
        _mainWndBtnAni->Show();
    }
    ChangeSelectType(type);
    OpenLock = true;
    tab->Open();
    MainScreen::ExpectWindow();
}

void MainBar::ChangeSelectType(MainBarWndType tab) {
    _selectType = tab;
    for (const auto& [type, button] : _buttons) button->SetType(tab);
}

void MainBar::CheckOpenWnd(const Handle<ScreenWindow>& window) {
    OpenLock = false;
    _nowOpenWndType = window ? window->ClassName() : Text();
    if (TabType tab = TabOf(_nowOpenWndType); tab != _selectType) ChangeSelectType(tab);
    UpdatePrompt();
}

void MainBar::OnFrame() {
    if (NetworkExtension::IsWaiting()) return;
    const Handle<ScreenWindow>& screen = ScreenWindow::NowOpenWnd();
    const bool wasCovered = std::exchange(_isCovered, screen && !screen->IsOnTop());
    if (_news.Missed() || (wasCovered && !_isCovered)) UpdatePrompt();
}

void MainBar::UpdatePrompt() {
    UpdateHeroPrompt();
    UpdateStagePrompt();
    UpdateDrawCardPrompt();
    UpdateShopPrompt();
    UpdateBookPrompt();
}

void MainBar::UpdateHeroPrompt() {
    _heroTag->SetData(TabPrompts::HeroTags());
    _heroWndTip->Show(TabPrompts::HeroTip());
}

void MainBar::UpdateStagePrompt() {
    _stageTag->SetData(TabPrompts::StageTags());
}

void MainBar::UpdateDrawCardPrompt() {
    _drawTag->SetData(TabPrompts::DrawTags(DrawCardWnd::GetShowDatas()));
}

void MainBar::UpdateShopPrompt() {
    _shopTag->SetData(TabPrompts::ShopTags());
    _shopWndTip->Show(TabPrompts::ShopTip());
}

void MainBar::UpdateBookPrompt() {
    _heroBookWndTip->Show(TabPrompts::BookTip());
}

void MainBar::UpdateLockBtn() {
    _equipWndSelectLockBtn->Show(!UnlockSystemWnd::IsWndOpen(WndOpenType::裝備));
}

}  // namespace game
