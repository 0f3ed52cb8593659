#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/AlertTexts.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "core/alerts/ResultTexts.h"
#include "protocol/Account.h"
#include "protocol/Battles.h"
#include "rules/battle/BattleUnit.h"
#include "rules/expeditions/ExpeditionRoute.h"
#include "rules/items/ItemRows.h"
#include "state/managers/ItemManager.h"
#include "ui/items/TreasureInfoWnd.h"
#include "ui/profile/SelectHeroMediumWnd.h"
#include "ui/shared/stages/StagePlay.h"
#include "ui/shop/ShopWnd.h"
#include "ui/stages/expedition/ExpeditionFacts.h"
#include "ui/stages/expedition/ExpeditionMapWnd.h"
#include "ui/stages/expedition/ExpeditionSelectWnd.h"
#include "ui/stages/hp/HPStageInfoWnd.h"
#include "ui/widgets/costs/AlertCostWnd.h"
#include "ui/widgets/rewards/RewardName.h"
#include "ui/widgets/rewards/ShowRresultToShow.h"

namespace game {

namespace {

constexpr uint32_t kChestHolds = 5110, kEndQuestion = 13121, kKeyQuestion = 13123, kRestartQuestion = 13124, kPaidRestartQuestion = 13125,
                   kStillAtStart = 13127, kTooFew = 13129;

const ResultTexts<M2C_ExpeditionStageSelect> kStageSelect {Run(M2C_ExpeditionStageSelect::ResultType::Load_Db_Fail, 13231, 9)};
const ResultTexts<M2C_ExpeditionGiveUp> kGiveUp {Run(M2C_ExpeditionGiveUp::ResultType::Load_Db_Fail, 13221, 6)};
const ResultTexts<M2C_SetMainHero> kSetMainHero {Run(M2C_SetMainHero::ResultType::Load_Db_Fail, 4831, 4)};

using TreasureResult = M2C_ExpeditionOpenTreasure::ResultType;
const ResultTexts<M2C_ExpeditionOpenTreasure> kOpenTreasure {Run(TreasureResult::Load_Db_Fail, 13241, 7),
                                                             {TreasureResult::TreasureIsGet, 13248}};

using SkipBattleResult = M2C_ExpeditionSkipBattle::ResultType;
const ResultTexts<M2C_ExpeditionSkipBattle> kSkipBattle {
    Run(SkipBattleResult::Load_Db_Fail, 13321, 2),        Run(SkipBattleResult::ExpeditionXmlNull, 13323, 2),
    {SkipBattleResult::ExpeditionDataNull, 221},          {SkipBattleResult::ExpeditionNotCpomplete, 13327},
    {SkipBattleResult::ExpeditionSelectFalse, 222},       {SkipBattleResult::ExpeditionStageXmlNull, 13328},
    {SkipBattleResult::ExpeditionBattleStageXmlNull, 224}};

/// The items are counted again when the player agrees, since they may have gone meanwhile.
void AskToSpend(uint32_t itemId, uint32_t amount, const Text& question, const Action<>& send) {
    const auto content = Func<Text(int64_t)>::Around(send, [question](int64_t) { return question; });
    const auto confirm = Action<>::Around(send, [=] {
        if (Service<ItemManager>().GetItemAmount(itemId) >= amount) return send();
        AlertWnd::Create(GetString(kAlertTitle), FormatString(kTooFew, ItemName(itemId)));
    });
    AlertCostWnd::Create(itemId, amount, GetString(kAlertTitle), content, {}, confirm);
}

}  // namespace

void ExpeditionMapWnd::LeftRightBattleBtnClick(bool selectLeft) {
    Ask(this, New<C2M_ExpeditionStageSelect>({.ExpeditionId = _expeditionXml->Id, .SelectLeft = selectLeft}),
        &ExpeditionMapWnd::StageSelectRecv, _busy, {.TimeOut = {this, &ExpeditionMapWnd::StayAtFork}});
}

void ExpeditionMapWnd::StageSelectRecv(Ref<M2C_ExpeditionStageSelect> reply) {
    if (kStageSelect.ShowError(reply)) return StayAtFork();
    Row<ExpeditionStageSetting> stage = CurrentStage();
    if (!stage) return;
    const bool wentLeft = Record()->LastSelectLeft;
    _shownState = RunState();
    SetControlHeight(*stage);
    _groundAniSet.SetDown(wentLeft, *stage);
    SetBattleBtn(*stage);
    Play(wentLeft ? "ExpeditionMapAni_GoLeft" : "ExpeditionMapAni_GoRight");
}

void ExpeditionMapWnd::StayAtFork() {
    if (!_leftBtn->Object().IsVisible() && !_rightBtn->Object().IsVisible()) Redraw();
}

void ExpeditionMapWnd::GoBattleBtnClick() {
    HPStageInfoWnd::Create(_expeditionXml, {this, &ExpeditionMapWnd::SendCreateBattle}, {this, &ExpeditionMapWnd::SendSkipBattle},
                           _reportBg);
}

void ExpeditionMapWnd::SendCreateBattle() {
    auto request = New<C2M_CreateBattle>({.Kind = BattleKind::Expedition});
    request->Parameter1 = _expeditionXml->Id;
    StagePlay::SendCreateBattle(request, ReturnTo(&ExpeditionSelectWnd::OpenAfterBattle, _expeditionXml->Id));
}

void ExpeditionMapWnd::SendSkipBattle() {
    Ask(this, New<C2M_ExpeditionSkipBattle>({.ExpeditionId = _expeditionXml->Id}), &ExpeditionMapWnd::SkipBattleRecv, _busy);
}

void ExpeditionMapWnd::SkipBattleRecv(Ref<M2C_ExpeditionSkipBattle> reply) {
    if (kSkipBattle.ShowError(reply)) return;
    Row<ExpeditionStageSetting> stage = CurrentStage();
    if (!stage) return;
    const bool endsNormalRun = !IsEvent() && stage->IsFinal() && !Record()->SelectFinish;
    ShowRresultToShow::ShowWndWithCheckOne(reply->ShowGetResults, {this, [this, endsNormalRun] {
        if (endsNormalRun) return ExpeditionSelectWnd::Create();
        AfterAction(SelectType::None);
    }});
}

void ExpeditionMapWnd::TreasureInfoBtnClick() {
    Row<ExpeditionStageSetting> stage = CurrentStage();
    if (stage && stage->ActionType == ExpeditionStageActionType::GetAward)
        TreasureInfoWnd::Create(GetString(kChestHolds), stage->TreasureId());
}

void ExpeditionMapWnd::OpenTreasureBtnClick() {
    Row<ExpeditionStageSetting> stage = ExpeditionFacts::StageReached(*_expeditionXml);
    if (!stage || stage->ActionType != ExpeditionStageActionType::GetAward) return Log::Error("ExpeditionStageXml Null or TypeError");
    const Action<> send {this, [this] { SendOpenTreasure(/*open=*/true, SelectType::None); }};
    const uint32_t key = stage->CostItemId();
    if (key == 0) return send();
    AskToSpend(key, 1, FormatString(kKeyQuestion, ItemName(key)), send);
}

void ExpeditionMapWnd::GiveUpOpenBtnClick() {
    Row<ExpeditionStageSetting> stage = CurrentStage();
    if (!stage) return;
    if (!_autoSelectLeftRight || stage->IsFinal()) return SendOpenTreasure(/*open=*/false, SelectType::None);
    ExpeditionGiveUpTreasureWnd::Create(stage->LeftNextId != 0, stage->RightNextId != 0,
                                        {this, [this](SelectType side) { SendOpenTreasure(/*open=*/false, side); }});
}

void ExpeditionMapWnd::SendOpenTreasure(bool open, SelectType selectType) {
    if (_busy) return;
    _sideAfterTreasure = selectType;
    Ask(this, New<C2M_ExpeditionOpenTreasure>({.ExpeditionId = _expeditionXml->Id, .Open = open}),
        &ExpeditionMapWnd::ExpeditionOpenTreasure, _busy);
}

void ExpeditionMapWnd::ExpeditionOpenTreasure(Ref<M2C_ExpeditionOpenTreasure> reply) {
    if (kOpenTreasure.ShowError(reply) || !CurrentStage()) return;
    const Action<> goOn {this, [this, side = _sideAfterTreasure] { AfterAction(side); }};
    if (reply->ShowResult.IsEmpty()) return goOn();
    ShowRresultToShow::ShowWndWithCheckOne(reply->ShowResult, goOn);
}

void ExpeditionMapWnd::AfterAction(SelectType selectType) {
    Row<ExpeditionStageSetting> stage = CurrentStage();
    if (!stage) return;
    if (selectType != SelectType::None && !stage->IsFinal()) {
        // Without a way on that side, it is the other one.
        const bool selectLeft = selectType == SelectType::Left ? stage->LeftNextId != 0 : stage->RightNextId == 0;
        return LeftRightBattleBtnClick(selectLeft);
    }
    Redraw();
    ReportIfOver(/*battleBack=*/false);
}

void ExpeditionMapWnd::GiveUpCall(const Handle<ExpeditionReportWnd>& wnd) {
    const Action<> send {this, [this, wnd] {
        if (!_busy) _reportToReset = wnd;
        Ask(this, New<C2M_ExpeditionGiveUp>({.ExpeditionId = _expeditionXml->Id}), &ExpeditionMapWnd::GiveUpRecv, _busy);
    }};
    const uint32_t item = _expeditionXml->ActivityResetItemId, amount = _expeditionXml->ActivityResetItemAmount;
    if (!IsEvent()) {
        AlertYesNoWnd::Create(FormatString(kEndQuestion, static_cast<int32_t>(ResetTime().TotalHours()), ExpeditionFacts::MostEntries()),
                              send);
    } else if (CurrentStage() == ExpeditionRoute::Of(Tables(), _expeditionXml->Id).First) {
        AlertWnd::Create(kStillAtStart);
    } else if (item == 0) {
        AlertYesNoWnd::Create(kRestartQuestion, send);
    } else {
        AskToSpend(item, amount, FormatString(kPaidRestartQuestion, ItemName(item), amount, Service<ItemManager>().GetItemAmount(item)),
                   send);
    }
}

void ExpeditionMapWnd::GiveUpRecv(Ref<M2C_ExpeditionGiveUp> reply) {
    if (kGiveUp.ShowError(reply)) return;
    const bool isFromReport = static_cast<bool>(_reportToReset);
    if (isFromReport) _reportToReset->CloseWnd();
    if (!IsEvent()) return ExpeditionSelectWnd::Create();
    if (isFromReport) return Redraw();
    if (CurrentStage()) Start(PlayLeave());
}

Routine ExpeditionMapWnd::PlayLeave() {
    co_await ExpeditionLeaveObj::PreloadToPlay(_expeditionXml);
    Redraw();
}

void ExpeditionMapWnd::ChangeMainHeroBtnClick() {
    SelectHeroMediumWnd::CreateForMainHero({this, &ExpeditionMapWnd::SelectHero});
}

void ExpeditionMapWnd::SelectHero(Ref<BattleUnit> heroUnit) {
    Ask(this, New<C2M_SetMainHero>({.HeroUid = heroUnit->UniqueId}), &ExpeditionMapWnd::SetMainHeroRecv, _busy);
}

void ExpeditionMapWnd::SetMainHeroRecv(Ref<M2C_SetMainHero> reply) {
    if (kSetMainHero.ShowError(reply)) return;
    UpdateMainHeroSD();
    SetBonusHero();
}

void ExpeditionMapWnd::SelectSkipBtnClick() {
    Action<int32_t, bool> send {this, [this](int32_t times, bool autoOpen) {
        Ask(this, New<C2M_ExpeditionSkip>({.ExpeditionId = _expeditionXml->Id, .Times = times, .AutoOpen = autoOpen}),
            &ExpeditionMapWnd::SelectSkipRecv, _busy);
    }};
    ExpeditionSelectSkipWnd::Create(Record(), send);
}

void ExpeditionMapWnd::SelectSkipRecv(Ref<M2C_ExpeditionSkip> reply) {
    ExpeditionFacts::ShowSkipReply(reply);
}

void ExpeditionMapWnd::ExpeditionReportBack(ExpeditionReportWnd::ActionType actionType, Handle<ExpeditionReportWnd> wndObj) {
    switch (actionType) {
        case ExpeditionReportWnd::ActionType::Reset: return GiveUpCall(wndObj);
        case ExpeditionReportWnd::ActionType::End: return Back();
        case ExpeditionReportWnd::ActionType::GoShop: return GoToShop(_expeditionXml->ActivityCoinShopTabId);
        case ExpeditionReportWnd::ActionType::SkipSelect: return SelectSkipBtnClick();
    }
}

void ExpeditionMapWnd::GoToShop(uint32_t tabId) const {
    ShopWnd::Create(tabId, IsEvent() ? ReturnTo(&ExpeditionMapWnd::Create, _expeditionXml->Id, ExpeditionArrival(), Action<>())
                                     : ReturnTo(&ExpeditionSelectWnd::Create));
}

}  // namespace game
