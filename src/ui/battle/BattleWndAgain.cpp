// From one battle into the next: the same again, the next stage, and both by themselves.

#include "core/Ask.h"
#include "core/GData.h"
#include "core/LogManager.h"
#include "core/Tables.h"
#include "core/alerts/AlertWnd.h"
#include "protocol/Raids.h"
#include "protocol/Stages.h"
#include "rules/events/ActivityAdd.h"
#include "rules/purchases/VIPProcess.h"
#include "settings/ParameterSetting.h"
#include "state/OpenStageMapInfo.h"
#include "state/managers/ActivityAddManager.h"
#include "state/managers/Character.h"
#include "state/managers/FatigueManager.h"
#include "state/managers/StageManager.h"
#include "ui/battle/BattleWnd.h"
#include "ui/battle/ends/AutoNextBattleScreen.h"
#include "ui/battle/ends/LoopBattleArea.h"
#include "ui/raids/RaidWnd.h"
#include "ui/shared/battle/StartBattle.h"
#include "ui/shared/stages/StagePlay.h"

namespace game {

namespace {

constexpr uint32_t kNoFurtherStage = 200;

using RaidResult = M2C_CreateRaid::ResultType;

/// What the server will say to one more play of the stage.
CreateBattleResultType CheckStage(Row<StageSetting> stage) {
    // Checking here spares a request that would be refused. The first reason found is the one
    // shown: a stage that costs too much and would also fail `CheckOneMorePlay` reports the
    // missing AP. The row is tested first because the cost is computed from it.
    if (!stage) return CreateBattleResultType::StageSetting_Not_Find;
    const int32_t cost = StagePlay::CostAp(stage, Service<ActivityAddManager>().GetActivityAddStageAdd());
    if (!Service<FatigueManager>().APIsEnough(cost, Service<Character>().Level())) return CreateBattleResultType::AP_Not_Enough;
    return StagePlay::CheckOneMorePlay(stage);
}

Text StoryRefusalText(M2C_StageStoryRead::ResultType result) {
    // Results up to and including `StageIsRead` are shown bare; a later value gets the longer text
    // around it.
    return Format(result <= M2C_StageStoryRead::ResultType::StageIsRead ? Text("{0}") : Text("Unknow StageStoryRead Result, Result = {0}"),
                  result);
}

}  // namespace

void BattleWnd::LoopBattleStartWait() {
    _loopBattleArea->Object().MoveToLast();
    _loopBattleArea->StartCountdown();
}

void BattleWnd::AutoNextBattleStartWait() {
    // The screen is there only during an automatic run. The methods below use the same test to
    // tell such a run from a step the player chose.
    if (_autoNextBattleScreen) _autoNextBattleScreen->StartCountdown();
}

void BattleWnd::StopAutoNext() {
    if (_autoNextBattleScreen) _autoNextBattleScreen->Interrupt();
}

void BattleWnd::RefuseBattle(CreateBattleResultType result) {
    // The run is interrupted before the message appears, so that its countdown doesn't go on
    // behind it.
    StopAutoNext();
    StagePlay::ShowRefusal(result);
}

void BattleWnd::EndAutoNext() {
    StopAutoNext();
    AlertWnd::Create(kNoFurtherStage);
}

// The same again.

void BattleWnd::BattleAgain() {
    // `_nextBattle` is busy from the request on, so a second tap or a countdown that ends
    // meanwhile doesn't ask twice.
    if (_nextBattle || _isExitBattle) return;
    if (Kind() == BattleKind::Raid) return RaidAgain();
    if (Kind() != BattleKind::Normal) return LogManager::LogWarningFormat("Unknow BattleKind, Kind = {0}", Kind());
    // The repeat is counted when it is asked for, not when its battle begins.
    _loopBattleArea->DecTimes();
    AskForStage(Tables().Stage.Find(_battleData->Parameter1), Kind(), _battleData->Team);
}

void BattleWnd::AskForStage(Row<StageSetting> stage, BattleKind kind, uint32_t team) {
    if (const CreateBattleResultType result = CheckStage(stage); result != CreateBattleResultType::Success) return RefuseBattle(result);
    Ask(this, New<C2M_CreateBattle>({.Kind = kind, .Parameter1 = stage->Id, .Team = team}), &BattleWnd::CreateBattleRecv, _nextBattle);
}

void BattleWnd::CreateBattleRecv(Ref<M2C_CreateBattle> reply) {
    // The reply may come after the player has chosen to leave. Then it must not open a battle.
    if (_isExitBattle) return;
    // A success whose data can't be played is treated as a refusal. Its own result says `Success`
    // and would explain nothing, so `Unknown_Battle_Kind` is shown instead.
    const bool isEmpty = reply->Result == CreateBattleResultType::Success && !IsPlayable(reply->Data);
    if (isEmpty || reply->Result != CreateBattleResultType::Success) {
        _loopBattleArea->LoopEnd();
        return RefuseBattle(isEmpty ? CreateBattleResultType::Unknown_Battle_Kind : reply->Result);
    }
    // Keeps `_nextBattle` busy after the request has ended, so that `BattleAgain` and `GoToStage`
    // do nothing while the next battle opens.
    _entersNextBattle = _nextBattle.Take();
    if (_autoNextBattleScreen) _autoNextBattleScreen->NextStage();
    // The release is handed over, not called here, so this battle keeps its resources until the
    // next one takes its place.
    GData::PermanentControl->CheckBattleBeforDialog(reply, _fromWndData, {this, &BattleWnd::ReleaseResource});
}

void BattleWnd::RaidAgain() {
    // Without the raid there are no settings to repeat. A reply made up on the spot lets `RaidWnd`
    // show the error in its usual way.
    if (!_raid) {
        _loopBattleArea->LoopEnd();
        return void(RaidWnd::ShowError(New<M2C_CreateRaid>({.result = RaidResult::System_Error})));
    }
    _loopBattleArea->DecTimes();
    // The new raid takes its setting and both help options from the last. A timeout ends the loop,
    // which would otherwise wait for a battle that doesn't come.
    Ask(this, New<C2M_CreateRaid>({.settingId = _raid->SettingId, .guildHelp = _raid->GuildHelp, .worldHelp = _raid->WorldHelp}),
        &BattleWnd::CreateRaidBattleRecv, _nextBattle, {.TimeOut = {_loopBattleArea.Get(), &LoopBattleArea::LoopEnd}});
}

void BattleWnd::CreateRaidBattleRecv(Ref<M2C_CreateRaid> reply) {
    if (_isExitBattle) return;
    // The result is rewritten so that unplayable data takes the same path as a refusal:
    // `ShowError` reports it, and the loop ends.
    if (reply->result == RaidResult::Success && !IsPlayable(reply->battleData)) reply->result = RaidResult::System_Error;
    if (RaidWnd::ShowError(reply)) return _loopBattleArea->LoopEnd();
    _entersNextBattle = _nextBattle.Take();
    // The reply goes along as `BeginReply`, because `HasItsReply` lets no raid open without it.
    GData::PermanentControl->CheckBattleBeforDialog(BattleEntry {.Data = reply->battleData,
                                                                 .Back = ReturnTo(&RaidWnd::Reopen, _raid->SettingId),
                                                                 .ReleaseAction = {this, &BattleWnd::ReleaseResource},
                                                                 .BeginReply = reply});
}

// Along the stage map.

void BattleWnd::NextStage() {
    // Going on to another stage ends the repeats of this one.
    _loopBattleArea->LoopEnd();
    if (Kind() != BattleKind::Normal) return LogManager::LogWarningFormat("NextStage, Unknow BattleKind, Kind = {0}", Kind());
    GoToStage(_battleData->Parameter1, BattleKind::Normal, _battleData->Team);
}

void BattleWnd::AutoNextStage() {
    GoToStage(_battleData->Parameter1, Kind(), _battleData->Team);
}

// Goes to the stage after `stageId`, so a story's own id steps past that story. Say 1 leads to 2,
// a story already passed, and 2 to 3, a normal stage: an automatic run calls this with 1, then
// with 2, and asks for a battle in 3.
void BattleWnd::GoToStage(uint32_t stageId, BattleKind kind, uint32_t team) {
    if (_nextBattle || _isExitBattle) return;
    const Row<StageSetting> stage = Tables().Stage.Find(stageId);
    if (!stage) return RefuseBattle(CreateBattleResultType::StageSetting_Not_Find);
    const Row<StageSetting> next = Tables().Stage.Find(stage->NextStage);
    // For an automatic run the end of the map is a normal end with its own message; for a single
    // step it is a refusal.
    if (!next) return _autoNextBattleScreen ? EndAutoNext() : RefuseBattle(CreateBattleResultType::StageSetting_Not_Find);

    if (next->PlayType == StagePlayType::Normal) {
        AskForStage(next, kind, team);
    } else if (next->PlayType != StagePlayType::Story) {
        LogManager::LogWarningFormat("GoToStage, Unknow StagePlayTyep, type = {0}", next->PlayType);
        StopAutoNext();
    } else if (!Service<StageManager>().StageIsPass(next->Id)) {
        // A story that isn't passed yet must first be reported to the server; `StageStoryReadRecv`
        // goes on from the reply.
        Ask(this, New<C2M_StageStoryRead>({.StageId = next->Id}), &BattleWnd::StageStoryReadRecv, _nextBattle);
    } else if (_autoNextBattleScreen) {
        GoToStage(next->Id, kind, team);
    } else {
        // A story passed before is simply played again, without a request. The return target is
        // set first, because the story ends in `ExitBattle`.
        ReturnToStage({.StageId = next->Id});
        PlayStory(next->StartDialog, {this, &BattleWnd::ExitBattle});
    }
}

void BattleWnd::StageStoryReadRecv(Ref<M2C_StageStoryRead> reply) {
    if (_isExitBattle) return;
    if (reply->CreateResult != CreateBattleResultType::Success) return RefuseBattle(reply->CreateResult);
    if (reply->Result != M2C_StageStoryRead::ResultType::Success) {
        StopAutoNext();
        AlertWnd::Create({}, StoryRefusalText(reply->Result));
        return;
    }
    const Row<StageSetting> story = reply->UpdateStage ? Tables().Stage.Find(reply->UpdateStage->StageId) : nullptr;
    if (!story) return _autoNextBattleScreen ? EndAutoNext() : ExitBattle();

    const bool hasOffers = HasNewOffers(reply->CreateItemUpdateData);
    // New offers stop even an automatic run, because they are handed to the stage map, which the
    // player sees only after leaving the battle.
    if (_autoNextBattleScreen && !hasOffers) return GoToStage(story->Id, Kind(), _battleData->Team);
    ReturnToStage({.IsFirstPass = true, .StageId = story->Id});
    // Must follow `ReturnToStage`, which provides the `StageMap` that is written to here.
    if (hasOffers) _outcome.StageMap->UpdateIAPOpenTimes = reply->CreateItemUpdateData->UpdateIAPOpenTimes;
    // An interrupted run leaves at once, without the story's dialog or `ShowResult`; both are for
    // a player who chose this step.
    if (_autoNextBattleScreen) return ExitBattle();
    _outcome.StageMap->ShowResult = reply->ShowResult;
    PlayStory(story->StartDialog, {this, &BattleWnd::ExitBattle});
}

}  // namespace game
