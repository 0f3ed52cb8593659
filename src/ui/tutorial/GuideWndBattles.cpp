// The two guided battles, and the road to the second.

#include "core/Ask.h"
#include "core/Tables.h"
#include "core/Widgets.h"
#include "core/alerts/AlertTexts.h"
#include "core/alerts/AlertWnd.h"
#include "core/audio/AudioManager.h"
#include "protocol/Battles.h"
#include "rules/battle/BattleUnit.h"
#include "rules/guides/GuideRows.h"
#include "rules/heroes/HeroRows.h"
#include "rules/stages/StageRows.h"
#include "settings/ParameterSetting.h"
#include "state/extensions/BattleExtensions.h"
#include "state/managers/HeroManager.h"
#include "state/managers/StageManager.h"
#include "ui/battle/BattleWnd.h"
#include "ui/shared/heroes/HeroPicker.h"
#include "ui/shared/screens/MainScreen.h"
#include "ui/shared/stages/StagePlay.h"
#include "ui/stages/StageAreaWnd.h"
#include "ui/stages/StageInfoWnd.h"
#include "ui/stages/StageMapWnd.h"
#include "ui/story/DialogLoadScreen.h"
#include "ui/team/TeamWnd.h"
#include "ui/tutorial/GuideWnd.h"

namespace game {

namespace {

// Carries the player through two guided battles and the windows between them. The first battle is
// put together on the client from parameters and tables; the second is requested from the server
// after a team has been chosen and saved. Opening a window does not finish a step by itself: a
// hook such as SetTeamWnd receives the window, keeps its handle and calls RunNext after a short
// delay. GoStageMapWnd sets _battle2_StageXml, which the stage info and the battle request need,
// so it has to run before them.
constexpr uint32_t kTeam = 1;
constexpr float kSceneOpensSeconds = 0.5f, kSavedSeconds = 1;

Ref<CreateBattleData> FirstBattle(const StageSetting& stage) {
    using enum ParameterDefine;
    auto wave = New<HeroWave>();
    uint8_t position = 0;
    for (ParameterDefine hero :
         {Guide_Battle_1_heroId_1, Guide_Battle_1_heroId_2, Guide_Battle_1_heroId_3, Guide_Battle_1_heroId_4, Guide_Battle_1_heroId_5}) {
        // The position advances even when a hero's row is missing, so the others keep their
        // places: without the third hero, the wave holds positions 1, 2, 4 and 5.
        ++position;
        if (Row<HeroSetting> row = Tables().Hero.Find(GetParameter<uint32_t>(hero)))
            wave->Heros.Add(New<CreateBattleHero>({.Hero = HeroManager::CreateHero(row, 1), .Position = position}));
    }
    return New<CreateBattleData>({.Seed = static_cast<int32_t>(Clock::Milliseconds()),
                                  .Kind = BattleKind::Normal,
                                  .Parameter1 = stage.Id,
                                  .HeroWaves = {wave},
                                  .MonsterWaves = MonsterWave::GenerateMonsterWave(Tables(), stage.MonsterGroup)});
}

// Takes the main area with the lowest id, whatever the order of the table: from main areas 7 and 3
// and an area 1 of another type, it picks 3. The result is null when there is no main area or it
// has no stages, so callers must check it.
Row<StageSetting> FirstMainStage() {
    Row<StageAreaSetting> first;
    for (Row<StageAreaSetting> area : Tables().StageArea) {
        if (area->AreaType == StageAreaType::Main && (!first || area->Id < first->Id)) first = area;
    }
    const Array<Row<StageSetting>> stages = first ? StagePlay::StagesOf(first->Id, {}) : Array<Row<StageSetting>>();
    return stages.IsEmpty() ? nullptr : stages.First();
}

/// The player's heroes: the guide hero, then the strongest first.
Array<Ref<BattleUnit>> SuggestedTeam() {
    const uint32_t guideHero = GetParameter<uint32_t>(ParameterDefine::GuideHero);
    Array<Ref<BattleUnit>> units = OwnedHeroUnits();
    // Pairs compare by their first member, so being the guide hero outranks power: (true, 100)
    // comes before (false, 900), and that before (false, 500). Heroes of equal power keep the
    // order of OwnedHeroUnits.
    std::ranges::stable_sort(units, std::greater(),
                             [&](const Ref<BattleUnit>& unit) { return std::pair(unit->Id == guideHero, unit->BattlePower); });
    return units;
}

void OpenSecondBattle(const Ref<CreateBattleData>& data) {
    BattleEntry entry {.Data = data, .ReleaseAction = &MainScreen::ReleaseResource};
    BattleWnd::MarkOpen(entry);
    GData::PermanentControl->OpenBattle(entry);
}

}  // namespace

// The first battle, of which the server knows nothing.

void GuideWnd::OpenBattle_1_StartDialog() {
    HideAll();
    DialogLoadScreen::Create(_nowGuideXml->DialogId(), {this, &GuideWnd::RunNext});
}

void GuideWnd::GoToGuideBattle_1() {
    _skipBtn->Hide();
    const Row<StageSetting> stage = Tables().Stage.Find(GetParameter<uint32_t>(ParameterDefine::Guide_Main_Battle_1));
    if (!stage) return Log::Error("The tables lack the stage of the tutorial's first battle.");
    GData::PermanentControl->OpenBattle({.Data = FirstBattle(*stage)});
}

void GuideWnd::Battl1_Round1_Start(const Handle<BattleWnd>& battleWnd) {
    _battleWnd = battleWnd;
    // Set before RunNext, since ShowStep reads it to decide on the skip button.
    _battle_1_Group_Skip_Active = true;
    RunNext();
}

void GuideWnd::Battl1_Round2_Start() {
    _maskBtn->Show();
    _sltBtn->Show();
    RunNext();
}

void GuideWnd::Battle1_SelectNomarlATK() {
    // The battle acts before the next row appears. A missing window still advances, so the group
    // does not stall here.
    if (_battleWnd) _battleWnd->Battle1_SelectNomarlATK();
    RunNext();
}

void GuideWnd::Battle1_SelectSkill1() {
    if (_battleWnd) _battleWnd->Battle1_SelectSkill1();
    RunNext();
}

void GuideWnd::Battle1_SelectAceSkill() {
    if (_battleWnd) _battleWnd->Battle1_SelectAceSkill();
    RunNext();
}

void GuideWnd::OpenBattle_1_EndDialog() {
    HideAll();
    _battle_1_Group_Skip_Active = false;
    Service<AudioManager>().DestroyBgm();
    DialogLoadScreen::Create(_nowGuideXml->DialogId(), {this, [this] {
        HideAll();
        // Stays up over the following steps until OpenCreatePlayerWnd or ExitBattle1ToMain hides
        // it.
        _objCloseMask->Show();
        RunNext();
    }});
}

// The road to the second battle.

void GuideWnd::GoStageAreaWnd() {
    StageAreaWnd::Create();
}

void GuideWnd::GoStageMapWnd() {
    _battle2_StageXml = FirstMainStage();
    if (!_battle2_StageXml) return Log::Error("The tables lack the stage of the tutorial's second battle.");
    Service<StageManager>().StageMapOpen.SetSelect(_battle2_StageXml);
    StageMapWnd::Create();
}

void GuideWnd::SetStageMapWnd(const Handle<StageMapWnd>&) {
    DelayToDo(kSceneOpensSeconds, {this, &GuideWnd::RunNext});
}

void GuideWnd::OpenStageInfoWnd() {
    StageInfoWnd::Create(_battle2_StageXml, {}, {});
}

void GuideWnd::SetStageInfoWnd(const Handle<StageInfoWnd>& stageInfoWnd) {
    _stageInfoWnd = stageInfoWnd;
    // The lent hero goes before SuggestedTeam gathers the player's heroes, so that she does not
    // end up in the team that is saved. Thanks to the exchange, opening this window again removes
    // nothing more.
    const Ref<HeroData> lent = std::exchange(_tempHero_HeroBook, nullptr);
    if (lent) Service<HeroManager>().RemoveHeroData({lent->UniqueId});
    _selectHeroes = Empty;
    stageInfoWnd->StageInfoWnd_SetTeamInfoForGuide(New<TeamData>({.Team = kTeam}));
    DelayToDo(kSceneOpensSeconds, {this, &GuideWnd::RunNext});
}

void GuideWnd::OpenTeamWnd() {
    TeamWnd::Create(kTeam, 0, {});
}

void GuideWnd::SetTeamWnd(const Handle<TeamWnd>& teamWnd) {
    _teamWnd = teamWnd;
    CoverWindows();
    teamWnd->TeamWnd_ReUpdateHero_ForGuide(_selectHeroes);
    DelayToDo(kSceneOpensSeconds, {this, &GuideWnd::RunNext});
}

void GuideWnd::TeamWnd_AutoEditTeam() {
    if (_teamWnd) _teamWnd->TeamWnd_AutoEditTeam_ForGuide(SuggestedTeam());
    RunNext();
}

void GuideWnd::TeamWnd_SaveTeam() {
    _skipBtn->Hide();  // one request at a time
    // With a window, the step ends only when SaveTeamBack is called; without one there is nothing
    // to save, so the group moves on at once.
    if (!_teamWnd) return RunNext();
    _teamWnd->TeamWnd_SaveTeam_ForGuide();
}

void GuideWnd::SaveTeamBack(Ref<TeamData> teamData) {
    _teamData = std::move(teamData);
    DelayToDo(kSavedSeconds, {this, &GuideWnd::RunNext});
}

void GuideWnd::StageInfoWnd_SetTeamInfo() {
    // Emptied here so that LeaveAfterLogin does not close the same window again.
    const Handle<TeamWnd> team = std::exchange(_teamWnd, {});
    if (team) team->TeamWnd_CloseWnd_ForGuide();
    if (_stageInfoWnd) _stageInfoWnd->StageInfoWnd_SetTeamInfoForGuide(_teamData);
    RunNext();
}

// Also serves as the retry after a failed request. The first pass has already closed and dropped
// the stage info, so a repeat only sends the request again.
void GuideWnd::GoToGuideBattle_2() {
    const Handle<StageInfoWnd> info = std::exchange(_stageInfoWnd, {});
    if (info) info->StageInfoWnd_CloseWnd_ForGuide();
    Start(CreateSecondBattle());
}

Routine GuideWnd::CreateSecondBattle() {
    _skipBtn->Hide();
    auto request = New<C2M_CreateBattle>({.Kind = BattleKind::Normal});
    request->Parameter1 = _battle2_StageXml->Id;
    request->Team = kTeam;
    const Ref<M2C_CreateBattle> reply = co_await Ask(request);
    // A battle may have opened while the request was under way, and this reply must not open
    // another over it.
    if (BattleWnd::IsBattleOpen) co_return;
    if (!reply || reply->Result != CreateBattleResultType::Success) {
        if (reply) AlertWnd::Create(GetString(kAlertTitle), BattleExtensions::ToMessage(reply->Result));
        co_return AfterAlert({this, &GuideWnd::GoToGuideBattle_2});
    }
    const Row<StageSetting> stage = Tables().Stage.Find(reply->Data->Parameter1);
    if (!stage || stage->StartDialog == 0) co_return OpenSecondBattle(reply->Data);
    HideAll();
    // The callback holds reply by value, so its data lives until the story ends. The mask returns
    // first because HideAll removed it, and the windows below could otherwise be pressed before
    // the battle covers them.
    DialogLoadScreen::Create(stage->StartDialog, {this, [this, reply] {
        _maskLock->Show();
        OpenSecondBattle(reply->Data);
    }});
}

// The second battle.

void GuideWnd::Battl2_Round1_Start(const Handle<BattleWnd>& battleWnd) {
    _battleWnd = battleWnd;
    RunNext();
}

void GuideWnd::Battle2_ChangePosition() {
    AwaitSwap(true);
}

void GuideWnd::Battle2_ChangePositionEnd() {
    // Swaps at other times must not advance the tutorial. AwaitSwap clears the flag before
    // RunNext, so one drag counts once.
    if (!_waitChangeEnd) return;
    AwaitSwap(false);
    RunNext();
}

// With _sltBtn and _maskBtn hidden, no tap on them can advance the group; the swap itself ends the
// wait.
void GuideWnd::AwaitSwap(bool waits) {
    _waitChangeEnd = waits;
    _maskLock->Show(!waits);
    _maskBtn->Show(!waits);
    _holeMask->Show(!waits);
    _sltBtn->Show(!waits);
    _spMask->Show(waits);
}

void GuideWnd::Battle2_SelectTarget() {
    if (_battleWnd) _battleWnd->Battle2_SelectTarget(_nowGuideXml ? static_cast<int32_t>(_nowGuideXml->ActionParameter_1) : 0);
    RunNext();
}

void GuideWnd::Battle2_SetFree() {
    CanFreeBattle = true;
}

}  // namespace game
