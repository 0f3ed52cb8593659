#pragma once

#include "core/Busy.h"
#include "ui/raids/RaidRescueWnd.h"
#include "ui/shared/bosses/EventBossWindow.h"
#include "ui/widgets/time/RunningLine.h"

namespace protocol {
struct M2C_CreateRaid;
}

namespace game {

struct RaidBossSetting;

using RaidDifficultObj = BossDifficultObj;

/// A boss of a raid event. Here the player starts a raid and calls others to help.
class RaidWnd final : public EventBossWindow {
    COMPONENT(RaidWnd)

public:
    static const WindowSetup Setup;
    /// With `rescueTabType`, the calls for help open over it on this tab.
    static void Create(Row<ArriveSetting> arriveXml, Row<RaidBossSetting> bossXml,
                       std::optional<RaidRescueWnd::TabType> rescueTabType = {});
    /// Opens on the boss that the player looked at last, else on an area's first or an event's first of normal difficulty. False without
    /// any.
    static bool CreateForEvent(Row<ArriveSetting> arriveXml);
    /// For `ReturnTo`.
    static void Reopen(uint32_t bossId);
    static Array<Text> Assets(Row<ArriveSetting> arriveXml, Row<RaidBossSetting> bossXml,
                              const std::optional<RaidRescueWnd::TabType>& rescueTabType);
    void SetData(Row<ArriveSetting> arriveXml, Row<RaidBossSetting> bossXml, const std::optional<RaidRescueWnd::TabType>& rescueTabType);

    /// What has to be done before a boss can be fought; empty when it can.
    static Text LockOf(const RaidBossSetting& boss);
    /// Tells the player why no raid was created. False for a success.
    static bool ShowError(const Ref<M2C_CreateRaid>& reply);

protected:
    void OnCreated() override;
    void OnOutdated() override { UpdatePage(); }
    /// To the window from which the event is entered.
    void Back() override;
    void ChooseBoss(uint32_t bossId) override;
    void ClickFight() override;
    void ClickEnemies(const Handle<SceneObject>& background) override;
    Ref<ReturnTarget> WayBack() const override;

private:
    Handle<Button> _guildHelpBtn, _worldHelpBtn, _rewardBtn, _rescueBtn;
    Handle<SceneObject> _guildMark, _worldMark, _shareHint, _timeArea, _proficiencyArea;
    Handle<Label> _backText, _score, _proficiency, _time;
    Handle<PeriodActivityShow> _periodActivityShow;

    Row<ArriveSetting> _arriveXml;
    Row<RaidBossSetting> _bossXml;
    Busy _busy;

    void UpdatePage();
    void ShowHelp();
    void SendCreatRaid();
    void CreateRaidCallBack(Ref<M2C_CreateRaid> reply);
};

}  // namespace game
