#include "ui/battle/ends/BattleReport.h"

#include "core/GData.h"
#include "core/LogManager.h"
#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "engine/animation/StatePlayer.h"
#include "engine/input/Keys.h"
#include "engine/ui/Layout.h"
#include "rules/stages/StageRows.h"
#include "rules/temples/TempleRows.h"
#include "settings/ParameterSetting.h"
#include "state/managers/Character.h"
#include "state/managers/GuildManager.h"
#include "ui/battle/units/UnitControl.h"
#include "ui/guild/GuildWarPoints.h"
#include "ui/pvp/reports/PVPResult.h"
#include "ui/shared/Guide.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/progress/PlayerLevelUp.h"
#include "ui/widgets/progress/UnlockSystemWnd.h"

namespace game {

COMPONENT_FIELDS(BattleReportItem, _icon, _overweightTag)
RECORD_FIELDS("BattleReport.GuildBossPt", BattleReport::GuildBossPt, _obj, _value, _needAP, _bar)
COMPONENT_FIELDS(BattleReport, _showAni, _starArea, _noStarWin, _levelArea, _rewardPart, _noRewardTip, _inMailTip, _battleAgainBtnMask,
                 _nextStageBtnMask, _stars, _templeNormalStar, _templeExStar, _pvpResult, _level, _addExp, _remainExp, _expBar,
                 _guildBossPt, _scroller, _itemTemplate, _battleAgainBtn, _nextStageBtn, _backBtn, _jumpMask, _winPlaceScale,
                 _playerLevelUpTemplate, _unlockSystemWndTemplate)
COMPONENT_OPERATIONS(BattleReport, HeroWinShow, CheckLevelUp)

namespace {

/// Which parts the report shows for a kind of battle.
struct Parts {
    bool Level = false, Stars = false, WinMark = false, PVP = false, Again = false;
};

Parts PartsOf(BattleKind kind) {
    using enum BattleKind;
    if (kind == PVP) return {.PVP = true};
    if (kind == Temple) return {.Stars = true};
    if (kind == Normal || kind > Temple) return {.Level = true, .Stars = true, .Again = true};
    return {.Level = true, .WinMark = true};
}

}  // namespace

BattleReportInfo::BattleReportInfo(BattleKind kind) : Kind(kind), OldLevel(Service<Character>().Level()) {}

BattleReportInfo::BattleReportInfo(const Ref<M2C_BattleEnd>& protocol) {
    if (!protocol) {
        LogManager::LogError("BattleReportInfo Constructor Fail.");
        return;
    }
    const M2C_BattleEnd& end = *protocol;
    auto starsOf = [](const auto& record) { return record ? static_cast<uint8_t>(record->Star) : uint8_t(0); };
    Kind = end.Kind;
    Parameter1 = end.Parameter1;
    Parameter2 = end.Parameter2;
    IsFirstPass = end.IsFirstPass;
    Star = Kind == BattleKind::Temple ? starsOf(end.UpdateTempleStageData) : starsOf(end.UpdateStage);
    AddPlayerExp = end.AddPlayerExp;
    OldPlayerExp = end.OldPlayerExp;
    OldLevel = end.OldLevel;
    OldAP = end.OldAP;
    GuildWarInfo = end.GuildWarInfo;
    PVPInfo = end.PVPInfo;
    PVPOverweightGetResults = end.PVPOverweightGetResults;
    AddShowGetResult(end.ShowGetResults);
    AddGuildWarResShowGetResult();
}

Array<WndOpenType> BattleReportInfo::Unlocks() const {
    if (Kind != BattleKind::Normal) return Empty;
    return UnlockSystemWnd::GetShowOpenDatas(IsFirstPass ? Parameter1 : 0, OldLevel, Service<Character>().Level());
}

void BattleReportInfo::AddShowGetResult(const Ref<ShowGetResult>& reward) {
    if (!reward) return;
    auto same = std::ranges::find_if(ShowGetResults, [&](const Ref<ShowGetResult>& shown) {
        return !reward->AutoSell && !shown->AutoSell && shown->ShowType == reward->ShowType && shown->ShowId == reward->ShowId;
    });
    if (same == ShowGetResults.end()) return ShowGetResults.Add(reward);
    *same = New(ShowGetResult(**same));  // the record belongs to the reply
    (*same)->ShowAmount += reward->ShowAmount;
}

void BattleReportInfo::AddShowGetResult(const Array<Ref<ShowGetResult>>& rewards) {
    for (const Ref<ShowGetResult>& reward : rewards) AddShowGetResult(reward);
}

void BattleReportInfo::AddGuildWarResShowGetResult() {
    if (GuildWarInfo && GuildWarInfo->GetGuildWarRes != 0) AddShowGetResult(GuildWarResReward(GuildWarInfo->GetGuildWarRes));
}

void BattleReportItem::SetData(const Entry& entry) {
    _icon->SetData(entry.first);
    _overweightTag->Show(entry.second == ShowType::PVPOverweight);
}

void BattleReport::GuildBossPt::SetData(const Ref<BattleEndGuildWarInfo>& info) {
    _obj->Show(info && Service<GuildManager>().HaveGuild() && IsGuildWarOpen(GData::ServerTime()));
    if (!_obj->IsShown()) return;
    _value->text = Format("{0}/{1}", info->RemainGuildWarTimes, GuildManager::GuildWarTimesMax());
    _bar->fill = GuildWarAttemptsShare(info->TodayCostAP);
    _needAP->text = Format("{0}", info->NextPtNeedCostAP);
}

// What it shows.

Routine BattleReport::OnStart() {
    _jumpMask->Show();
    _jumpMask->Click.Add({this, &BattleReport::JumpShow});
    const bool isLesson = Guide::IsRunning();
    _battleAgainBtnMask->Show(isLesson);
    _nextStageBtnMask->Show(isLesson);
    if (isLesson) BattleAgainAction = NextStageAction = {this, [] { AlertMessage::Create(GetString(TextId("BattleEnd.AfterLesson"))); }};
    Bind(_battleAgainBtn, BattleAgainAction);
    Bind(_nextStageBtn, NextStageAction);
    Bind(_backBtn, BackAction);
    _rewardPart->Show(!IsReplay);

    // Without data the layout stands as it is: level 1, and no button but the way back.
    if (!ReportInfo) return {};
    ShowKind(*ReportInfo);
    _guildBossPt.SetData(ReportInfo->GuildWarInfo);
    ShowRewards(*ReportInfo);
    return {};
}

void BattleReport::Bind(const Handle<Button>& button, const Action<>& action) {
    button->Click.Add({this, [this, action] {
        if (_started) action();
    }});
}

void BattleReport::ShowKind(const BattleReportInfo& info) {
    const Parts parts = PartsOf(info.Kind);
    _levelArea->Show(parts.Level);
    ShowLevel(info);
    _starArea->Show(parts.Stars);
    ShowStars(info);
    _noStarWin->Show(parts.WinMark);
    _pvpResult->Show(parts.PVP);
    if (parts.PVP) _pvpResult->SetData(info.PVPInfo, PVPRankAtlas);

    const Row<StageSetting> stage = Tables().Stage.Find(info.Parameter1);
    _battleAgainBtn->Show(parts.Again);
    _nextStageBtn->Show(parts.Again && stage && stage->NextStage != 0);
}

void BattleReport::ShowLevel(const BattleReportInfo& info) {
    const Character& player = Service<Character>();
    _level->text = Format("{0}", player.Level());
    _addExp->text = Format("+{0}", info.AddPlayerExp);
    _expBar->fill = player.ExpRate();
    _remainExp->text = Format("{0}", player.GetLevelUpRemainsExp());
}

void BattleReport::ShowStars(const BattleReportInfo& info) {
    for (uint32_t i = 0; i < _stars.Count(); ++i) _stars[i]->Show(i < info.Star);
    if (info.Kind != BattleKind::Temple) return;
    const Row<TempleStageSetting> stage = Tables().TempleStages.Find(info.Parameter1);
    const bool isEx = stage && stage->DiffType == TempleDiffType::EX難度;
    for (const Handle<Image>& star : _stars) star->sprite = isEx ? _templeExStar : _templeNormalStar;
}

void BattleReport::ShowRewards(const BattleReportInfo& info) {
    using enum BattleReportItem::ShowType;
    Array<BattleReportItem::Entry> entries;
    for (const Ref<ShowGetResult>& reward : info.ShowGetResults) entries.Add({reward, None});
    for (const Ref<ShowGetResult>& reward : info.PVPOverweightGetResults) entries.Add({reward, PVPOverweight});
    RebuildLayout(this);
    _showGetResults.Init(_scroller, _itemTemplate,
                         [](const BattleReportItem::Entry& entry, BattleReportItem& cell) { cell.SetData(entry); });
    _showGetResults.WhenEmpty = info.RewardsAreInMail ? _inMailTip : _noRewardTip;
    _showGetResults.Show(entries);
}

// Its opening.

Vector3 BattleReport::WinPlace(uint32_t index) const {
    constexpr float kGap = 4;
    const float first = static_cast<float>(Heros.Count() - 1) + kGap;
    return {(first - kGap * static_cast<float>(index)) * _winPlaceScale, 0, -1};
}

void BattleReport::HeroWinShow() {
    for (uint32_t i = 0; i < Heros.Count(); ++i) _winShows.Add(Start(Heros[i]->WinShow(WinPlace(i))));
}

void BattleReport::JumpShow() {
    _jumpMask->Hide();
    _showAni->Finish();
    JumpHeroWinShow();
}

void BattleReport::JumpHeroWinShow() {
    for (RoutineHandle& show : _winShows) show.Stop();
    for (uint32_t i = 0; i < Heros.Count(); ++i) Heros[i]->JumpWinShow(WinPlace(i));
}

void BattleReport::CheckLevelUp() {
    _jumpMask->Hide();
    const int32_t level = Service<Character>().Level();
    if (ReportInfo && ReportInfo->OldLevel < level) {
        _playerLevelUp =
            PlayerLevelUp::Create(_playerLevelUpTemplate, PlayerLevelUp::LevelInfo {ReportInfo->OldLevel, level, ReportInfo->OldAP},
                                  {this, &BattleReport::ShowUnlocks});
    } else {
        ShowUnlocks();
    }
    // These don't wait for the level-up, or it would hold up a run that nobody watches.
    LoopBattleStartWaitAction();
    AutoNextBattleStartWaitAction();
    OpenEndAction();
}

void BattleReport::ShowUnlocks() {
    const Action<> enableButtons {this, [this] {
        _started = true;
        RestPresses();  // who taps on after the show would pay for another battle
    }};
    const Array<WndOpenType> unlocks = ReportInfo ? ReportInfo->Unlocks() : Empty;
    if (unlocks.IsEmpty()) return enableButtons();
    UnlockSystemWnd::Create(_unlockSystemWndTemplate, unlocks, enableButtons);
}

void BattleReport::OnDestroyed() {
    if (_playerLevelUp) _playerLevelUp->Close();
}

}  // namespace game
