#pragma once

#include "core/Busy.h"
#include "protocol/Expeditions.h"
#include "ui/shared/screens/ScreenWindow.h"
#include "ui/stages/expedition/ExpeditionGround.h"
#include "ui/stages/expedition/ExpeditionQuestions.h"
#include "ui/stages/expedition/ExpeditionReportWnd.h"
#include "ui/widgets/lists/RecycleList.h"

namespace protocol {
struct M2C_SetMainHero;
}

namespace game {

class BattleUnit;
class ResShowObj;
class RunningLine;

/// How the player comes to the map of an expedition.
struct ExpeditionArrival {
    bool PlayStartDialog = false, PlayFinishDialog = false;  // the story that plays first
    bool BattleBack = false;  // after a battle; the report of a finished run then opens with another animation
};

/// The map of a running expedition: the leader stands on the platform of its stage, fights or opens a chest there, and goes on to the
/// left or the right. The record's `SelectFinish` is true while that battle or chest is still to be done.
class ExpeditionMapWnd final : public ScreenWindow {
    COMPONENT(ExpeditionMapWnd)

public:
    static const WindowSetup Setup;
    /// `errorBack` runs instead when the expedition is not under way, or the map cannot open.
    static void Create(uint32_t expeditionId, ExpeditionArrival arrival = {}, Action<> errorBack = {});
    /// Opens an event's expedition, and starts a run if none is under way.
    static void CreateForActivityCheck(uint32_t expeditionId);
    static Array<Text> Assets(Row<ExpeditionSetting> xml, ExpeditionArrival, const std::shared_ptr<bool>&);
    /// Sets `hasOpened`, so that the end of the window can tell a close from a failed load.
    void SetData(Row<ExpeditionSetting> xml, ExpeditionArrival arrival, const std::shared_ptr<bool>& hasOpened);

    /// The controller calls it at the end of each state.
    void AnimationEnd();

private:
    using SelectType = ExpeditionGiveUpTreasureWnd::SelectType;

    Asset<SpriteAtlas> _heroAtlas;
    Handle<SceneObject> _bgTrans, _reportBgTrans, _treasureInfoArea, _speedTag, _useTimesObj, _activityTimeObj, _activityObj, _bonusObj,
        _bonusGrid, _treasureText, _controlHeight;
    WndGroundAniSet _groundAniSet;
    Handle<Label> _titleText, _useTimesText, _activityTimeText, _bonusText, _goBattleExpeditionName, _goBattleStageName;
    Array<Handle<Label>> _floorTexts;
    Handle<Button> _speedBtn, _giveUpBtn, _giveUpBtn2, _helpBtn, _leftBtn, _rightBtn, _goBattleBtn, _openTreasureBtn, _giveUpOpenBtn,
        _treasureInfoBtn, _changeMainHeroBtn, _selectSkipBtn;
    Handle<RunningLine> _periodActivityShow;
    Handle<ExpeditionBonusObj> _bonusTemplate;
    Handle<ExpeditionItemObj> _resetCost, _keyCost;
    Array<Handle<ResShowObj>> _resShowObjs;  // coins, keys, resets
    Handle<Image> _mainHeroIcon;
    Handle<HeroSDObj> _heroSD, _bossSD;
    Handle<StatePlayer> _ani;
    Handle<SkeletonAnimationMutiControl> _skeletons;
    bool _autoSelectLeftRight = true;
    float _heiSpeedValue = 3;

    Row<ExpeditionSetting> _expeditionXml;
    Handle<SceneObject> _reportBg;
    RecycleList<ExpeditionBonusObj> _bonusHeroes;
    float _controlHeightValue = 0;
    uint32_t _leaderId = 0;
    std::pair<uint32_t, bool> _shownState;  // the `RunState` that is shown
    bool _isAnimation = false, _hasOfferedBattle = false;
    SelectType _sideAfterTreasure = SelectType::None;
    Handle<ExpeditionReportWnd> _reportToReset;
    Busy _busy;

    void OnCreated() override;
    void OnDestroyed() override;
    void OnOutdated() override;
    bool IsPerforming() const override { return _isAnimation; }
    void Back() override;

    bool IsEvent() const;
    Ref<ExpeditionData> Record() const;
    /// Without a stage, logs an error and returns null.
    Row<ExpeditionStageSetting> CurrentStage() const;

    // ExpeditionMapWnd.cpp: what is shown.
    void SetFacts();
    void SetTheme();
    void SetResShow();
    void SetBonusHero();
    void UpdateMainHeroSD();
    void SetBattleBtn(const ExpeditionStageSetting& stage);
    void SetLeftRightBtn(const ExpeditionStageSetting& stage);
    void SetControlHeight(const ExpeditionStageSetting& stage);
    /// The id of the present stage, and whether it is still to be done.
    std::pair<uint32_t, bool> RunState() const;
    /// Shows the buttons, platforms and figures. False without a stage.
    bool ShowStage();
    /// Calls `ShowStage`, and plays the animation that fits.
    void Redraw();
    Routine LoadSD();
    void PlayStart();
    void Play(std::string_view state);
    void ChangeSpeed();
    void ApplySpeed();
    Routine OfferBattle();
    void ReportIfOver(bool battleBack);

    // ExpeditionMapWndActions.cpp: what the player does.
    void LeftRightBattleBtnClick(bool selectLeft);
    void StageSelectRecv(Ref<M2C_ExpeditionStageSelect> reply);
    /// When going on has failed: stops offering a treasure that was given up.
    void StayAtFork();
    void GoBattleBtnClick();
    void SendCreateBattle();
    void SendSkipBattle();
    void SkipBattleRecv(Ref<M2C_ExpeditionSkipBattle> reply);
    void TreasureInfoBtnClick();
    void OpenTreasureBtnClick();
    void GiveUpOpenBtnClick();
    void SendOpenTreasure(bool open, SelectType selectType);
    void ExpeditionOpenTreasure(Ref<M2C_ExpeditionOpenTreasure> reply);
    /// Goes on to that side. For `None` it updates the map, and opens the report if the run is over.
    void AfterAction(SelectType selectType);
    /// Asks whether to end the run or to begin anew. `wnd` is the open report, if any.
    void GiveUpCall(const Handle<ExpeditionReportWnd>& wnd);
    void GiveUpRecv(Ref<M2C_ExpeditionGiveUp> reply);
    Routine PlayLeave();
    void ChangeMainHeroBtnClick();
    void SelectHero(Ref<BattleUnit> heroUnit);
    void SetMainHeroRecv(Ref<M2C_SetMainHero> reply);
    void SelectSkipBtnClick();
    void SelectSkipRecv(Ref<M2C_ExpeditionSkip> reply);
    void ExpeditionReportBack(ExpeditionReportWnd::ActionType actionType, Handle<ExpeditionReportWnd> wndObj);
    void GoToShop(uint32_t tabId) const;
};

}  // namespace game
