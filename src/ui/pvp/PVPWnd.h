#pragma once

#include "core/Renewal.h"
#include "ui/pvp/PVPTimes.h"
#include "ui/pvp/rivals/PVPRivalObj.h"
#include "ui/shared/screens/ScreenWindow.h"

namespace protocol {
struct BattleEndPVPInfo;
struct C2M_CreateBattle;
struct CreateBattleData;
struct M2C_BattleEnd;
struct M2C_BuyShopProduct;
struct M2C_CreateBattle;
struct M2C_GetPVPReport;
struct M2C_OpenWndLoadPVP;
}  // namespace protocol

namespace game {

class ResShowObj;
class StageBanBlock;
enum class PVPBattleType : int32_t;
struct ShopSetting;

/// An arena, with the player's standing and three rivals to choose from.
class PVPWnd final : public ScreenWindow {
    COMPONENT(PVPWnd)

public:
    static const WindowSetup Setup;
    // If it can't open, the player is told why, and `errorBack` runs.

    /// For battles of one against one.
    static void Create(Action<Text> errorBack);
    /// Opens the arena of that kind; if there is not exactly one, `PVPSelectWnd`.
    static void Create(PVPBattleType battleType, Action<Text> errorBack);
    /// `info` is the outcome of the battle that has just ended, or null.
    static void Create(Ref<BattleEndPVPInfo> info, uint32_t setId, Action<Text> errorBack);
    /// For `ReturnTo`.
    static void OpenAfterBattle(const BattleOutcome& outcome, uint32_t setId);

    static Array<Text> Assets(const Ref<BattleEndPVPInfo>&, const Ref<M2C_OpenWndLoadPVP>& reply);
    void SetData(const Ref<BattleEndPVPInfo>& info, const Ref<M2C_OpenWndLoadPVP>& reply);

    /// The next tier, and the award on the way there.
    struct SetNextExpObj {
        Handle<SceneObject> _newTag, _award;
        Handle<Image> _nextRankPic, _bar, _awardIcon;
        Handle<Label> _nextScore, _awardAmount;

        void SetData(uint32_t setId, const Ref<PVPPlayerData>& player, const Asset<SpriteAtlas>& rankAtlas,
                     const Asset<SpriteAtlas>& itemAtlas) const;
        RECORD(SetNextExpObj)
    };

protected:
    void OnCreated() override;
    void Back() override;
    /// During quick battles, going back only ends them.
    bool CanClose() override { return !_busy; }
    void OnOutdated() override;

private:
    Asset<SpriteAtlas> _itemSmallAtlas;
    Handle<Label> _titleText, _period, _rankName, _score, _ranking, _atkWinRate, _winTimes, _defWinRate, _times, _timesNote, _rivalTime,
        _overweightTitle, _overweightTime;
    Handle<Image> _rankPic;
    Handle<ResShowObj> _exclusiveItem;
    Handle<StageBanBlock> _stageBanBlock;
    SetNextExpObj _setNextExpObj;
    Array<Handle<PVPRivalObj>> _rivalObjs;
    Handle<SceneObject> _defTeamTip, _skipTip, _overweightObj, _rivalWaitObj, _rivalFreeObj;
    Handle<Button> _rewardBtn, _rankingBtn, _defTeamBtn, _logBtn, _skipBtn, _refreshBtn, _timesInfoBtn, _overweightBtn, _awardBtn,
        _closeBtn;

    PVPStanding _own;
    int32_t _nowRank = -1;
    Array<Ref<PVPRivalData>> _rivals;
    Busy _busy;
    Renewal _renewal;

    static Routine OpenWndLoad(Ref<BattleEndPVPInfo> info, uint32_t setId, Action<Text> errorBack);
    Ref<ReturnTarget> WayBack() const;

    // PVPWnd.cpp: what it shows.
    Asset<SpriteAtlas> RankAtlas() const;
    void Take(const M2C_OpenWndLoadPVP& reply);
    void RenewRecv(Ref<M2C_OpenWndLoadPVP> reply);
    void UpdatePage();
    void UpdatePlayerInfo();
    void UpdateStanding();
    void UpdateNowTimes();
    void UpdateRivalUpdateTime();
    void UpdateOverweight();
    void UpdateRivalsInfo();
    Routine AskForDefense();
    void ShowNews(const Ref<BattleEndPVPInfo>& info, const M2C_OpenWndLoadPVP& reply);

    // PVPWndActions.cpp: its buttons.
    bool IsDefTeamEmpty() const;
    void EditDefTeamBtnClick();
    void EditTeamWndBack();
    void ReportBtnClick();
    void GetPVPReportRecv(Ref<M2C_GetPVPReport> reply);
    void TimesInfoBtnClick();
    void OpenOverweightInfo();
    void OpenNextAward();
    void OpenShop(uint32_t tabId);
    void ReflashRivalBtnClick();
    void BuyRivals(Row<ShopSetting> offer);
    void BuyShopProductRecv(Ref<M2C_BuyShopProduct> reply);
    void Reload();
    void ReOpenWndLoadPVPRecv(Ref<M2C_OpenWndLoadPVP> reply);
    void TakeReload(const Ref<M2C_OpenWndLoadPVP>& reply, uint32_t message);

    // PVPWndBattles.cpp: fights, skips and replays.
    void RivalObjBack(Guid rivalId);
    void EditAtkTeam(Ref<PVPRivalData> rival);
    /// Null if `rivalId` is no longer a rival.
    Ref<C2M_CreateBattle> BattleAgainst(const Guid& rivalId) const;
    void PVPGoBattle(Guid rivalId);
    void CreateBattleRecv(Ref<M2C_CreateBattle> reply);
    void SkipBattleEnd(Ref<M2C_BattleEnd> reply);
    void SkipBtnClick();
    Routine SkipBattles(int32_t toSkipTimes);
    Routine AwaitLeaving();
    bool IsLeaving() const;
    void PVPReplay(Ref<CreateBattleData> data, Guid attackerId);
};

}  // namespace game
