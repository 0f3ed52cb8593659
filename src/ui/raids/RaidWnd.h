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

/// One boss of a raid event, where the player finds it, fights it first, and calls others to help.
class RaidWnd final : public EventBossWindow {
    COMPONENT(RaidWnd)

public:
    static const WindowSetup Setup;
    /// With a tab, the calls for help open on it.
    static void Create(Row<ArriveSetting> arriveXml, Row<RaidBossSetting> bossXml,
                       std::optional<RaidRescueWnd::TabType> rescueTabType = {});
    /// On the boss that the player looked at last, else an area's first or an event's first easy one. False when there is none.
    static bool CreateForEvent(Row<ArriveSetting> arriveXml);
    /// For `ReturnTo`.
    static void Reopen(uint32_t bossId);
    static Array<Text> Assets(Row<ArriveSetting> arriveXml, Row<RaidBossSetting> bossXml,
                              const std::optional<RaidRescueWnd::TabType>& rescueTabType);
    void SetData(Row<ArriveSetting> arriveXml, Row<RaidBossSetting> bossXml, const std::optional<RaidRescueWnd::TabType>& rescueTabType);

    /// What has to be done before a boss can be fought; empty when it can.
    static Text LockOf(const RaidBossSetting& boss);
    /// Tells why there is no raid, here and when battles repeat themselves. False for a success.
    static bool ShowError(const Ref<M2C_CreateRaid>& reply);

protected:
    void OnCreated() override;
    void OnOutdated() override { UpdatePage(); }
    /// To where the event is entered.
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
