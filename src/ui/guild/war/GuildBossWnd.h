#pragma once

#include "core/Renewal.h"
#include "protocol/records/GuildWars.h"
#include "ui/shared/screens/ScreenWindow.h"
#include "ui/widgets/lists/RecycleList.h"

namespace protocol {
struct M2C_CreateGuildWarBattle;
}  // namespace protocol

namespace game {

class BossView;
class CheckPtWnd;
class GuildBossDamageLogWnd;
class GuildBossDamageMessageObj;
class GuildBossDeadLogWnd;
class GuildWarSkillBar;
class ResShowObj;
class SuperIcon;
struct GuildWarBossSetting;
struct GuildWarSetting;

/// One boss of the guild war, with its rewards and the buttons to attack it.
class GuildBossWnd final : public ScreenWindow {
    COMPONENT(GuildBossWnd)

public:
    static const WindowSetup Setup;
    /// `back` is the way back from the map.
    static void Create(Ref<GuildWarClient> warData, Row<GuildWarSetting> warXml, Ref<GuildWarBossClient> bossData,
                       Row<GuildWarBossSetting> bossXml, Ref<ReturnTarget> back = {});
    /// For `ReturnTo`. Opens the war's map, or else the home window.
    static void OpenAfterBattle();
    static Array<Text> Assets(const Ref<GuildWarClient>&, Row<GuildWarSetting>, const Ref<GuildWarBossClient>&,
                              Row<GuildWarBossSetting> bossXml, const Ref<ReturnTarget>&);
    void SetData(const Ref<GuildWarClient>& warData, Row<GuildWarSetting> warXml, const Ref<GuildWarBossClient>& bossData,
                 Row<GuildWarBossSetting> bossXml, const Ref<ReturnTarget>& back);

protected:
    void OnCreated() override;
    void OnDestroyed() override;
    void OnOutdated() override;
    /// To the map.
    void Back() override;

private:
    Handle<SceneObject> _bgObj, _timesItemArea, _rewardTrans, _killRewardTrans;
    Handle<Image> _bgPic;
    Handle<BossView> _boss;
    Handle<Label> _timeText, _ranking, _attempts;
    Handle<ResShowObj> _guildItem, _timesItem;
    Handle<GuildWarSkillBar> _skillBar;
    Handle<SuperIcon> _itemTemplate;
    Handle<GuildBossDamageMessageObj> _latestDamage;
    Handle<Button> _rankingInfoBtn, _attemptsInfoBtn, _deadLogBtn, _damageLogBtn, _enemyInfoBtn, _testBtn, _battleBtn;
    Handle<CheckPtWnd> _checkPtWndTemplate;
    Handle<GuildBossDamageLogWnd> _damageLogTemplate;
    Handle<GuildBossDeadLogWnd> _deadLogTemplate;
    Handle<Window> _infoWnd;  // the open `CheckPtWnd` or log

    Ref<GuildWarClient> _warData;
    Row<GuildWarSetting> _warXml;
    Ref<GuildWarBossClient> _bossData;
    Row<GuildWarBossSetting> _bossXml;
    Ref<ReturnTarget> _mapBack;
    RecycleList<SuperIcon> _rewards, _killRewards;
    Busy _busy;
    Renewal _renewal;
    RoutineHandle _untilEnd;

    Ref<ReturnTarget> WayBack() const;
    void UpdateData();
    void SetPT();
    void Refresh();
    /// Shows the boss as loaded. If the war has just ended or the boss is gone, leaves the window and returns false.
    bool Take(const Array<Ref<GuildWarClient>>& wars);
    void ShowEntrance();
    void OpenDamageLog();
    void ClickBattleBtn(bool test);
    void SendCreateBattleProtocol(uint32_t team, bool test);
    void CreateBattleCallBack(Ref<M2C_CreateGuildWarBattle> reply);
};

}  // namespace game
