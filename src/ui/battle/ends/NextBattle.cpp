#include "ui/battle/ends/NextBattle.h"

#include "core/Ask.h"
#include "core/Doors.h"
#include "core/GData.h"
#include "core/LogManager.h"
#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "protocol/Raids.h"
#include "protocol/Stages.h"
#include "rules/battle/BattleModel.h"
#include "rules/events/ActivityAdd.h"
#include "state/OpenStageMapInfo.h"
#include "state/managers/ActivityAddManager.h"
#include "state/managers/AutoNextBattleManager.h"
#include "state/managers/Character.h"
#include "state/managers/FatigueManager.h"
#include "state/managers/IAPShopManager.h"
#include "state/managers/StageManager.h"
#include "ui/battle/ends/AutoNextBattleScreen.h"
#include "ui/battle/ends/BattleExit.h"
#include "ui/battle/ends/LoopBattleArea.h"
#include "ui/battle/ends/SharedFight.h"
#include "ui/raids/RaidWnd.h"
#include "ui/shared/battle/StartBattle.h"
#include "ui/shared/stages/StagePlay.h"

namespace game {

COMPONENT_FIELDS(NextBattle, _exit, _sharedFight, _loopBattleArea, _autoNextBattleScreenTemplate)

namespace {

constexpr uint32_t kAutoNextTip = 170, kNoFurtherStage = 200;

using RaidResult = M2C_CreateRaid::ResultType;

/// The automatic run along the stage map. Its screen goes when it ends.
AutoNextBattleManager& StageRun() {
    return Service<AutoNextBattleManager>();
}

/// What the server will say to one more play of the stage.
CreateBattleResultType CheckStage(Row<StageSetting> stage) {
    if (!stage) return CreateBattleResultType::StageSetting_Not_Find;
    const int32_t cost = StagePlay::CostAp(stage, Service<ActivityAddManager>().GetActivityAddStageAdd());
    if (!Service<FatigueManager>().APIsEnough(cost, Service<Character>().Level())) return CreateBattleResultType::AP_Not_Enough;
    return StagePlay::CheckOneMorePlay(stage);
}

}  // namespace

void NextBattle::Initialize(std::shared_ptr<const BattleModel> model) {
    _model = std::move(model);
    _loopBattleArea->Initialize();
    _loopBattleArea->BattleAgainAction = {this, &NextBattle::BattleAgain};
    if (_loopBattleArea->Looping()) PlayerPrefsManager::AutoBattle.Set(true);

    if (!StageRun().Auto()) return;
    _autoNextBattleScreen = Duplicate(_autoNextBattleScreenTemplate, GData::AlertCanvas);
    _autoNextBattleScreen->Object().MoveToFirst();  // below the mask that still covers the screen
    _autoNextBattleScreen->NextAgainAction = {this, &NextBattle::AutoNextStage};
    _autoNextBattleScreen->tip->text = FormatString(kAutoNextTip, _model->StageChapter());
}

void NextBattle::OnDestroyed() {
    if (_autoNextBattleScreen) _autoNextBattleScreen->Interrupt();  // a lost session opens the title without `ExitBattle`
}

void NextBattle::LoopBattleStartWait() {
    _loopBattleArea->Object().MoveToLast();
    _loopBattleArea->StartCountdown();
}

void NextBattle::AutoNextBattleStartWait() {
    if (_autoNextBattleScreen) _autoNextBattleScreen->StartCountdown();
}

void NextBattle::EndRepeats() {
    _loopBattleArea->LoopEnd();
    StageRun().End();
}

void NextBattle::RefuseBattle(CreateBattleResultType result) {
    EndRepeats();
    StagePlay::ShowRefusal(result);
}

void NextBattle::EndAutoNext() {
    StageRun().End();
    AlertWnd::Create(kNoFurtherStage);
}

void NextBattle::PlayStory(uint32_t group, Action<> end) {
    constexpr int kOverTheBattle = 1;  // in the stack of cameras
    Doors::Story(group, kOverTheBattle, std::move(end));
}

bool NextBattle::HasNewOffers(const Ref<CreateItemUpdateData>& update) {
    return update && !Service<IAPShopManager>().GetShowOpenTimeDatas(GData::ServerTime(), update->UpdateIAPOpenTimes).IsEmpty();
}

// The same again.

void NextBattle::BattleAgain() {
    if (_busy || _exit->HasBegun()) return;
    if (_model->Kind() == BattleKind::Raid) return RaidAgain();
    if (_model->Kind() != BattleKind::Normal) return LogManager::LogWarningFormat("Unknow BattleKind, Kind = {0}", _model->Kind());
    _loopBattleArea->DecTimes();
    AskForStage(Tables().Stage.Find(_model->Parameter1()));
}

void NextBattle::AskForStage(Row<StageSetting> stage) {
    if (const CreateBattleResultType result = CheckStage(stage); result != CreateBattleResultType::Success) return RefuseBattle(result);
    Ask(this, New<C2M_CreateBattle>({.Kind = _model->Kind(), .Parameter1 = stage->Id, .Team = _model->BattleData()->Team}),
        &NextBattle::CreateBattleRecv, _busy, {.TimeOut = {this, &NextBattle::EndRepeats}});
}

void NextBattle::CreateBattleRecv(Ref<M2C_CreateBattle> reply) {
    if (_exit->HasBegun()) return;
    if (reply->Result != CreateBattleResultType::Success) return RefuseBattle(reply->Result);
    if (!IsPlayable(reply->Data)) return RefuseBattle(CreateBattleResultType::Unknown_Battle_Kind);

    // Selects the new stage on the stage map too, for a player who leaves the battle by another way.
    StageMapOpenSelect& selection = Service<StageManager>().StageMapOpen;
    const Row<StageSetting> stage = Tables().Stage.Find(reply->Data->Parameter1);
    if (stage && selection.SelectStageId == _model->Parameter1()) selection.SetSelect(stage);

    _entersNextBattle = _busy.Take();
    if (_autoNextBattleScreen) _autoNextBattleScreen->NextStage();
    GData::PermanentControl->CheckBattleBeforDialog(reply, _exit->FromWndData(), {_exit.Get(), &BattleExit::ReleaseResource});
}

void NextBattle::RaidAgain() {
    const Ref<RaidClient>& raid = _sharedFight->Raid();
    if (!raid) {
        _loopBattleArea->LoopEnd();
        RaidWnd::ShowError(New<M2C_CreateRaid>({.result = RaidResult::System_Error}));
        return;
    }
    _loopBattleArea->DecTimes();
    Ask(this, New<C2M_CreateRaid>({.settingId = raid->SettingId, .guildHelp = raid->GuildHelp, .worldHelp = raid->WorldHelp}),
        &NextBattle::CreateRaidBattleRecv, _busy, {.TimeOut = {this, &NextBattle::EndRepeats}});
}

void NextBattle::CreateRaidBattleRecv(Ref<M2C_CreateRaid> reply) {
    if (_exit->HasBegun()) return;
    if (reply->result == RaidResult::Success && !IsPlayable(reply->battleData)) reply->result = RaidResult::System_Error;
    if (RaidWnd::ShowError(reply)) return _loopBattleArea->LoopEnd();
    _entersNextBattle = _busy.Take();
    GData::PermanentControl->CheckBattleBeforDialog(BattleEntry {.Data = reply->battleData,
                                                                 .Back = ReturnTo(&RaidWnd::Reopen, _sharedFight->Raid()->SettingId),
                                                                 .ReleaseAction = {_exit.Get(), &BattleExit::ReleaseResource},
                                                                 .BeginReply = reply});
}

// Along the stage map.

void NextBattle::NextStage() {
    _loopBattleArea->LoopEnd();
    if (_model->Kind() != BattleKind::Normal)
        return LogManager::LogWarningFormat("NextStage, Unknow BattleKind, Kind = {0}", _model->Kind());
    GoToStage(_model->Parameter1());
}

void NextBattle::AutoNextStage() {
    GoToStage(_model->Parameter1());
}

void NextBattle::GoToStage(uint32_t stageId) {
    if (_busy || _exit->HasBegun()) return;
    const Row<StageSetting> stage = Tables().Stage.Find(stageId);
    if (!stage) return RefuseBattle(CreateBattleResultType::StageSetting_Not_Find);
    const Row<StageSetting> next = Tables().Stage.Find(stage->NextStage);
    if (!next && StageRun().Auto()) return EndAutoNext();
    if (!next) return RefuseBattle(CreateBattleResultType::StageSetting_Not_Find);

    if (next->PlayType == StagePlayType::Normal) {
        AskForStage(next);
    } else if (next->PlayType != StagePlayType::Story) {
        LogManager::LogWarningFormat("GoToStage, Unknow StagePlayTyep, type = {0}", next->PlayType);
        StageRun().End();
    } else if (!Service<StageManager>().StageIsPass(next->Id)) {
        Ask(this, New<C2M_StageStoryRead>({.StageId = next->Id}), &NextBattle::StageStoryReadRecv, _busy,
            {.TimeOut = {this, &NextBattle::EndRepeats}});
    } else if (StageRun().Auto()) {
        GoToStage(next->Id);
    } else {
        _exit->ReturnToStage({.StageId = next->Id});
        PlayStory(next->StartDialog, {_exit.Get(), &BattleExit::ExitBattle});
    }
}

void NextBattle::StageStoryReadRecv(Ref<M2C_StageStoryRead> reply) {
    if (_exit->HasBegun()) return;
    if (StagePlay::ShowStoryError(reply)) return StageRun().End();
    const Row<StageSetting> story = reply->UpdateStage ? Tables().Stage.Find(reply->UpdateStage->StageId) : nullptr;
    if (!story && StageRun().Auto()) return EndAutoNext();
    if (!story) return _exit->ExitBattle();

    const bool hasOffers = HasNewOffers(reply->CreateItemUpdateData);
    if (StageRun().Auto() && !hasOffers) return GoToStage(story->Id);
    _exit->ReturnToStage({.IsFirstPass = true, .StageId = story->Id});
    if (hasOffers) _exit->Outcome.StageMap->UpdateIAPOpenTimes = reply->CreateItemUpdateData->UpdateIAPOpenTimes;
    if (StageRun().Auto()) return _exit->ExitBattle();
    _exit->Outcome.StageMap->ShowResult = reply->ShowResult;
    PlayStory(story->StartDialog, {_exit.Get(), &BattleExit::ExitBattle});
}

}  // namespace game
