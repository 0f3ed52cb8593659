#pragma once

#include "core/Renewal.h"
#include "core/Window.h"
#include "ui/passes/call/CallEvent.h"
#include "ui/shared/quests/QuestClaim.h"
#include "ui/shared/quests/TodaysLogin.h"
#include "ui/widgets/tabs/TabSet.h"

namespace protocol {
struct M2C_HelpNewReturnCallLink;
struct M2C_LoadNewReturnCall;
}  // namespace protocol

namespace game {

class NewReturnCallPageCall;
class NewReturnCallPageNew;

/// The event in which players call new ones and bring others back. The window keeps the server's record for its pages, and opens other
/// windows for them.
class NewReturnCallWnd final : public Window {
    COMPONENT(NewReturnCallWnd)

public:
    using TopTabType = CallRole;

    static const WindowSetup Setup;
    /// Asks the server first. `update` runs when the player's record has changed.
    static void Load(uint32_t activityId, Action<> update);
    void SetData(const CallEvent& event, Action<> update);

    const CallEvent& Event() const { return _event; }
    /// Fetches the record anew.
    void ReloadPage();
    /// Shows who has called the player, or helps to find somebody.
    void ClickGoCreate();
    void ClickGoCall();
    void ClickConfirmCall();
    void ClickLinkHelp(CallEvent::Link link);
    void QuestGoWnd(Row<QuestSetting> quest);
    void QuestGetAward(const Array<uint32_t>& questIds);

protected:
    void OnOutdated() override;

private:
    Handle<Label> _titleText, _tipText;
    Array<Handle<TabTyp3ButtonObj>> _topTabs;
    Handle<NewReturnCallPageCall> _pageCall;
    Handle<NewReturnCallPageNew> _pageNew, _pageReturn;
    TabSet<TopTabType> _tabs;
    CallEvent _event;
    Action<> _updateCallback;
    QuestClaim _claim;
    TodaysLogin _todaysLogin;
    Busy _busy;
    Renewal _renewal;

    static Routine LoadWnd(uint32_t activityId, Action<> update);
    void UpdatePage();
    void UpdateData(Ref<NewReturnCallClient> client);
    void ReloadRecv(Ref<M2C_LoadNewReturnCall> reply);
    void OpenConfirm(Ref<M2C_LoadNewReturnCall> reply);
    void HelpRecv(Ref<M2C_HelpNewReturnCallLink> reply);
};

}  // namespace game
