#pragma once

#include "core/Ask.h"
#include "ui/shared/screens/ScreenWindow.h"
#include "ui/widgets/tabs/TabSet.h"
#include "ui/widgets/time/Pulse.h"

namespace protocol {
struct M2C_GetRaidList;
struct M2C_LoadDamageBattleSelfRanking;
struct M2C_LoadRaidRanking;
}  // namespace protocol

namespace game {

class ArriveEntryObj;
class ArriveScenery;
struct ArriveSetting;
class HelpBtn;
class ResShowObj;

/// The hub of a story event, with an entry for everything that belongs to it. Two tabs switch between linked events.
class ArriveWnd final : public ScreenWindow {
    COMPONENT(ArriveWnd)

public:
    /// The tabs of two linked events, the earlier one first.
    enum class LastNextType : uint8_t { Last, Next };

    static const WindowSetup Setup;
    static void Create(Row<ArriveSetting> arriveXml);
    static Array<Text> Assets(Row<ArriveSetting> arriveXml);
    void SetData(Row<ArriveSetting> arriveXml);

    /// For the main bar: the rankings lead back to this event.
    void GoRankingWnd();

protected:
    void OnCreated() override;
    void OnFrame() override;
    void OnOutdated() override {
        UpdateLinks();
        ShowEntries();
    }
    /// `SetData` plays the event's own music.
    void PlayMusic() override {}

private:
    Handle<ArriveScenery> _scenery;
    Handle<Label> _title, _backBtnText;
    Handle<SceneObject> _last_next_obj;
    Array<Handle<TabButtonObj>> _last_next_tabs;
    Array<Handle<ArriveEntryObj>> _entries;
    Handle<ResShowObj> _moneyResShowObj, _pointResShowObj, _res, _res2, _cost;
    Handle<Button> _bpBtn;
    Handle<Image> _bpBar;
    Handle<Label> _bpText;
    Handle<HelpBtn> _helpBtn;

    Row<ArriveSetting> _arriveXml;
    TabSet<LastNextType> _links;
    std::map<Text, std::pair<AnyAsset, AssetHold>> _linkedAssets;  // of the events that were switched to
    bool _raidBossHint = false;
    Pulse _pulse {1};
    Busy _busy, _raidCheck;

    AnyAsset Find(const Text& path) const;
    Row<ArriveSetting> LinkedEvent(LastNextType link) const;
    void UpdateLinks();
    Routine LoadChangeArriveRes(Row<ArriveSetting> arriveXml);
    /// Also stops the hero's voice.
    void UpdatePage();
    void ShowEntries();
    void SetRes();
    void SetBP();
    void CheckRaidReward();
    void GetRaidListRecv(Ref<protocol::M2C_GetRaidList> reply);

    // ArriveWndEntries.cpp
    Ref<ReturnTarget> WayBack() const;
    void ClickStage();
    void ClickBoss();
    void ClickStory();
    void ClickQuest();
    void ClickBook();
    void ClickDraw();
    void ClickShop();
    void ClickActivityReward();
    void ClickScore();
    void ClickRanking();
    void OpenBoss();
    void LoadRaidRankingRecv(Ref<protocol::M2C_LoadRaidRanking> reply);
    using DamageBattleRecv = void (ArriveWnd::*)(Ref<protocol::M2C_LoadDamageBattleSelfRanking>);
    void AskDamageBattle(DamageBattleRecv recv);
    void OpenDamageBattle(Ref<protocol::M2C_LoadDamageBattleSelfRanking> reply);
    void OpenDamageBattleReward(Ref<protocol::M2C_LoadDamageBattleSelfRanking> reply);
};

}  // namespace game
