#pragma once

#include "core/Busy.h"
#include "ui/shared/screens/ScreenWindow.h"
#include "ui/widgets/lists/RecycleList.h"

namespace protocol {
struct BannerActivityListData;
struct IAPShopTimeOpenData;
struct M2C_LoadNewReturnCallHelp;
}  // namespace protocol

namespace game {

class BannerCarousel;
class DisplaySets;
class MainIAPLimitTimeBtn;
class ResShowObj;
class TweenGroup;
struct ActivityRewardGroupSetting;
struct IAPSetting;
struct MonthlyActivitySetting;

/// The home window: the player's hero before a backdrop, and the entries to all that has no tab in the main bar. Its parts are
/// classes of their own in the folders beside this file; docs/home.md lists them.
class MainWnd final : public ScreenWindow {
    COMPONENT(MainWnd)

public:
    class PlayerInfoObj;
    class GroundAniSet;
    class HeroPicShowObj;
    class ExploreTagObj;
    class MarqueeObj;
    class EventActivityBtnObj;
    class 正月猜拳Obj;
    class 累計儲值Obj;
    class AsmrObj;
    /// The buttons of the player's strip.
    enum class ActionType : int32_t { PointShop, OpenPlayerInfo, Hide, MainAniSet };

    static const WindowSetup Setup;
    /// Whether the entries on the right are unfolded. It outlasts the window.
    static inline bool _funUpDownBtnShow = true;

    /// After a login outside the tutorial, the videos that are due come first.
    static void Create();
    /// Plays no videos. The callback gets the window as soon as it exists.
    static void Create(Action<Handle<MainWnd>> callback);
    void SetData(const std::shared_ptr<DisplaySets>& sets, const Action<Handle<MainWnd>>& callback);
    /// Asks whether to quit.
    void CloseWnd() override;

    void PlayerInfoObjAction(ActionType actionType);
    /// Hides everything but hero and backdrop, or shows it again.
    void HideMainUI(bool hide);
    static void OpenBuyMoney();
    static void OpenBuyPoint();
    void ClickActivityList(Ref<BannerActivityListData> data);
    bool CanPlayHeroVoice() { return true; }
    /// Updates everything, and starts the daily pop-ups or the tutorial's next step.
    void WndStartToShow();
    void GuideWnd_Skip_ForGuide() { WndStartToShow(); }

protected:
    Routine OnStart() override;
    void OnOutdated() override { UpdateAll(); }
    void OnDestroyed() override;

private:
    Handle<HeroPicShowObj> _HeroPicShowObj;
    Handle<GroundAniSet> _groundAniSet;

    Handle<PlayerInfoObj> _playerInfoObj;
    Handle<ResShowObj> _moneyResShowObj, _pointResShowObj;
    Array<Handle<SceneObject>> _hideObjs;
    Handle<Button> _closeHideBtn, _closeHideEXBtn;

    // The entries that fold away.
    Array<Handle<Button>> _funUpDownBtns;
    Handle<TweenGroup> _funUpDownTweenGroup;
    Handle<Button> _announcementBtn, _activityListBtn, _questBtn, _residentBtn, _exploreBtn, _guildBtn, _giftBoxBtn, _RaidRescueBtn;
    Handle<Button> _exploreLockBtn, _guildLockBtn, _residentLockBtn;
    Handle<SceneObject> _funUpDownBtnTip, _announcementBtnTip, _activityListTip, _questBtnTip, _exploreBtnTip, _guildBtnTip, _giftBoxBtnTip,
        _residentBtnTip;
    Handle<SceneObject> _guildBtnTag, _questAwardTag, _raidAwardTag;
    OptionalHandle<SceneObject> _tagHeightControl;
    Handle<Label> _questBtnTipNum, _questAwardText, _raidAwardText;
    Handle<ExploreTagObj> _exploreTagObj;

    // The entries that come and go.
    Array<Handle<Button>> _getApBtns;
    Array<Handle<SceneObject>> _getApBtnTips;
    Handle<Button> _noviceSprintQuestBtn, _veteranReturnsBtn, _newReturnCallBtn, _battlePassBtn, _問卷跳轉Btn;
    Handle<SceneObject> _noviceSprintQuestTip, _veteranReturnsTip, _newReturnCallTip, _battlePassTip, _showAPOffObj, _showBPOffObj;
    Handle<Label> _noviceSprintQuestText, _veteranReturnsTimeText, _newReturnCallTimeText;
    Handle<正月猜拳Obj> _正月猜拳Obj;
    Handle<累計儲值Obj> _累計儲值Obj;
    Handle<AsmrObj> _asmrObj;
    Handle<EventActivityBtnObj> _eventActivityBtnObj;
    Handle<MainIAPLimitTimeBtn> _mainIAPLimitTimeBtn;
    RecycleList<MainIAPLimitTimeBtn> _mainIAPLimitTimeBtns;
    Asset<SpriteAtlas> _monthlyActivityAtlas;
    Row<MonthlyActivitySetting> _monthlyActivityXml;
    Row<ActivityRewardGroupSetting> _newReturnCallXml;

    Handle<BannerCarousel> _mainBannerObj, _fastEntryObj;
    Handle<MarqueeObj> _marqueeObj;

    Busy _asksForCallTip;
    RoutineHandle _openShow;
    bool _waitWnd = false, _isHidden = false;

    static Routine LoadWnd(Action<Handle<MainWnd>> callback);
    void InitializeEntries();
    void InitializeTimedEntries();
    void FunUpDownBtnClick();
    void SetFunUpDown();
    void BattlePassBtnClick();
    void EventActivityCallBack(Row<MonthlyActivitySetting> xml);
    void OpenActivityList(int64_t selectId);
    static void ClickRaidRescueBtn();
    static void ReloadXml();

    // MainWndBadges.cpp

    /// Shows what the managers know now: badges, tags, banners and the entries that come and go.
    void UpdateAll();
    void InitializeBanner();
    void InitializeFastEntry();
    void ShowTimedEntries();
    void UpdateQuestTip();
    void UpdateExploreTip();
    void UpdateGuildTip();
    void UpdateGiftBoxTip();
    void UpdateGetAPTip();
    void UpdateNoviceSprintQuestTip();
    void UpdateVeteranReturnsTip();
    void UpdateNewReturnCallTip();
    void UpdateAnnouncementBtnTip();
    void UpdateActivityListBtnTip();
    void UpdateBattlePassBtnTip();
    void UpdateResidentTip();
    void UpdateRaidTip();
    void UpdateFunUpDownBtnTip();
    void TagHeightControlSet();
    void CheckCreate_MainIAPLimitTimeBtn();
    void MainIAPLimitTimeBtnBack(bool isClick, const Ref<IAPShopTimeOpenData>& record);
    /// Asks the server for the one badge that no manager knows.
    void AskForCallTip();
    void ShowCallTip(Ref<M2C_LoadNewReturnCallHelp> reply);

    // MainWndDaily.cpp
    Routine MainWndOpenShow();
    /// The end callback for a pop-up. `WaitForWnd` waits until it has run.
    Action<> WndEnd();
    Routine WaitForWnd(Routine load);
    Routine ShowAlert(uint32_t text);
    Routine RefreshVIP();
    Routine RefreshLoginGift();
    Routine ShowLoginGift();
    Routine ShowExpiredItems();
    /// Waits until the player has seen what the payments have brought.
    Routine ClaimPayments();
    Routine ShowNewOffers();
    void CheckMonthCard();
    void CreateIAPBuyNoteWnd(const Array<Row<IAPSetting>>& expireIAPs, uint32_t dataIndex);
    void Greet();
};

}  // namespace game
