#pragma once

#include "core/Busy.h"
#include "core/MissedNews.h"
#include "core/Window.h"
#include "ui/raids/RaidRescueObjs.h"
#include "ui/widgets/tabs/TabSet.h"
#include "ui/widgets/time/Pulse.h"

namespace protocol {
struct C2M_GetRaidList;
struct M2C_GetRaidReward;
struct M2C_JoinRaid;
}  // namespace protocol

namespace game {

struct ArriveSetting;

/// Other players' calls for help, and the rewards of past raids. It lies over whatever screen is open.
class RaidRescueWnd final : public Window {
    COMPONENT(RaidRescueWnd)

public:
    enum class TabType : uint8_t { PermanentHelpList, EventHelpList, NotGetReward, GotReward };

    static const WindowSetup Setup;
    static void Create(std::optional<TabType> tabType = {});
    /// The tab that lists the calls for help in this event.
    static TabType TabOf(const ArriveSetting& arriveXml);
    /// `EventHelpList` while any event has raids, else `PermanentHelpList`.
    static TabType PresentHelpList();
    /// For `ReturnTo`. Opens the boss's window with this one over it.
    static void OpenAfterBattle(uint32_t bossId);
    void SetData(const std::optional<TabType>& tabType);

protected:
    void OnCreated() override;
    void OnOutdated() override;
    void OnFrame() override;

private:
    /// A list of raids from the server.
    struct RaidList {
        Array<Ref<RaidClient>> Datas;
        bool Inited = false;  // it was requested
    };

    Array<Handle<TabButtonObj>> _tabBtns;
    Handle<SceneObject> _helpPage, _notGetRewardPage, _gotRewardPage, _ascMark, _descMark;
    Handle<ScrollList> _helpScroller, _notGetRewardScroller, _gotRewardScroller;
    Handle<RaidRescueObj> _helpTemplate;
    Handle<RaidRescueCheckObj> _notGetRewardTemplate;
    Handle<RaidRescueResultObj> _gotRewardTemplate;
    Handle<Button> _bpInfoBtn, _filterBtn, _sortBtn, _refreshBtn, _goToRaidBtn;
    Handle<Label> _bp, _emptyTip;

    TabSet<TabType> _tabs;
    TabType _lastHelpList {};  // the tab whose raids are in `_helpList`
    Array<uint32_t> _raidBossIds;
    RaidList _helpList, _notGetReward, _gotReward;
    ListView<Ref<RaidClient>, RaidRescueObj> _helps;
    ListView<Ref<RaidClient>, RaidRescueCheckObj> _notGetRewards;
    ListView<Ref<RaidClient>, RaidRescueResultObj> _gotRewards;
    bool _asc = false;
    Pulse _pulse {1};
    Busy _loading, _busy;
    MissedNews _news;

    static bool IsHelpTab(TabType tab) { return tab == TabType::PermanentHelpList || tab == TabType::EventHelpList; }
    void SetHelpList(TabType tab);
    /// Makes each list begin at its top when it is shown next.
    void StartOver();
    void UpdatePage(TabType tab);
    void ShowHelps();
    RaidList& ListOf(TabType tab);
    void Load(TabType tab, const AskOptions& options = {});
    Routine Load(TabType tab, Ref<C2M_GetRaidList> request, AskOptions options);

    void ClickHelpListObj(const Ref<RaidClient>& raid);
    void JoinRaidCallBack(Ref<M2C_JoinRaid> reply);
    void ClickGetReward(const Ref<RaidClient>& raid);
    void GetRaidRewardRepsonse(Ref<M2C_GetRaidReward> reply);
    void ClickGoToRaidWnd();
};

}  // namespace game
