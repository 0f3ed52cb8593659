#pragma once

#include "ui/passes/call/CallEvent.h"
#include "ui/shared/quests/QuestObj.h"
#include "ui/widgets/lists/ListView.h"
#include "ui/widgets/tabs/TabSet.h"

namespace game {

class NewReturnCallLinkList;
class NewReturnCallShop;
class NewReturnCallWnd;

/// The base of the event's three pages. Each has a list on the first tab, and the shop for its points on the second.
class NewReturnCallPage : public TabPage {
    COMPONENT(NewReturnCallPage)

public:
    enum class PageTabType : int32_t { List, Shop };

    /// Call it once.
    void SetWindow(NewReturnCallWnd& wnd, CallRole role);
    void UpdatePage() override;

protected:
    Array<Handle<TabButtonObj>> _pageTabs;
    Handle<NewReturnCallWnd> _wnd;
    CallRole _role {};

    void Init() override;
    const CallEvent& Event() const;
    virtual void UpdateList() {}

private:
    Handle<SceneObject> _listArea;
    Handle<NewReturnCallShop> _shop;
    Handle<Button> _goCreateBtn;
    Handle<Label> _goCreateBtnText;
    TabSet<PageTabType> _tabs;

    void ShowTab();
};

/// Those whom the player has called, and the buttons to call more.
class NewReturnCallPageCall final : public NewReturnCallPage {
    COMPONENT(NewReturnCallPageCall)

public:
    void UpdatePage() override;

protected:
    void Init() override;
    void UpdateList() override;

private:
    Handle<Button> _goCallBtn, _confirmCallBtn;
    Handle<Label> _waitConfirmText;
    Handle<ScrollList> _scroller;
    Handle<NewReturnCallLinkList> _cellTemplate;
    Handle<SceneObject> _noDataTip;
    ListView<CallEvent::Link, NewReturnCallLinkList> _confirmedBeLinks;
};

using NewReturnCallQuestList = QuestObj;

/// The quests of a new player, or of one who has come back. They are covered until the player is linked.
class NewReturnCallPageNew final : public NewReturnCallPage {
    COMPONENT(NewReturnCallPageNew)

protected:
    void Init() override;
    void UpdateList() override;

private:
    Handle<Button> _allGetBtn;
    Handle<SceneObject> _allGetBtnLock, _blackMask, _noDataTip;
    Handle<ScrollList> _scroller;
    Handle<QuestObj> _cellTemplate;
    ListView<Row<QuestSetting>, QuestObj> _questShowDatas;

    void ObjCallBack(QuestObj::ActionType type, Row<QuestSetting> quest);
    void AllGetBtnClick() override;
};
using NewReturnCallPageReturn = NewReturnCallPageNew;

}  // namespace game
