/*
 * Takes a battle from its creation record to its outcome and then frees what it loaded. `Create`
 * starts `LoadOrLeave`, which runs `Load` and opens the way back if that leaves a reason for
 * failing. `Load` fills the window before it shows it, and `OnStart` then runs `PlayBattle`, which
 * preloads, initializes the parts, shows the opening and plays rounds until the model has a
 * result. The entry's release action, the loading routine and the window each hold `IsBattleOpen`,
 * so it stays true from one to the next.
 */
#include "ui/battle/BattleWnd.h"

#include "core/GData.h"
#include "core/GameDefine.h"
#include "core/PermanentControl.h"
#include "core/ScreenLocks.h"
#include "core/Widgets.h"
#include "core/assets/Insist.h"
#include "core/audio/AudioManager.h"
#include "engine/platform/Application.h"
#include "engine/template/Template.h"
#include "protocol/Arrives.h"
#include "protocol/DamageBattles.h"
#include "protocol/GuildWars.h"
#include "protocol/Raids.h"
#include "rules/pvp/PVPRows.h"
#include "ui/battle/commands/AutoBattleControl.h"
#include "ui/battle/commands/BattleSwitch.h"
#include "ui/battle/commands/BuffInfoWnd.h"
#include "ui/battle/commands/PVPUnitInfo.h"
#include "ui/battle/commands/RoundActionControl.h"
#include "ui/battle/commands/SelectTargetInfo.h"
#include "ui/battle/ends/BattleEnding.h"
#include "ui/battle/ends/BattleExit.h"
#include "ui/battle/ends/BattleMenu.h"
#include "ui/battle/ends/NextBattle.h"
#include "ui/battle/ends/SharedFight.h"
#include "ui/battle/loading/BattleLoadScreen.h"
#include "ui/battle/shows/Banners.h"
#include "ui/battle/shows/FieldShow.h"
#include "ui/battle/shows/SkillShow.h"
#include "ui/battle/units/BattleField.h"
#include "ui/battle/units/UnitControl.h"
#include "ui/shared/battle/StartBattle.h"

namespace game {

COMPONENT_FIELDS(BattleWnd, _field, _fieldShow, _skillShow, _sharedFight, _ending, _nextBattle, _exit, _uiCamera, _uiParent,
                 _waveAndRoundObj, _roundShow, _waveShow, _speedControl, _skillShowSkipControl, _autoBattleControl, _menuBtn, _battleMenu,
                 _roundActionControl, _selectTargetInfo, _pvpUnitInfo, _buffInfoWnd, _damageBattleScoreObj, _damageBattleScore)

namespace {

constexpr Text kPath = "Assets/Bundles/GUI/Battle/BattleWnd";

/// Some kinds cannot be ended without the reply that began them.
bool HasItsReply(const BattleEntry& entry) {
    const Ref<ProtocolBase>& reply = entry.BeginReply;
    switch (entry.Data->Kind) {
        case BattleKind::GuildWar: return static_cast<bool>(reply.As<M2C_CreateGuildWarBattle>());
        // A raid can begin in two ways, by creating or by joining it, and either reply will do.
        case BattleKind::Raid: return reply.As<M2C_CreateRaid>() || reply.As<M2C_JoinRaid>();
        case BattleKind::ArriveBoss: return static_cast<bool>(reply.As<M2C_CreateArriveBossBattle>());
        case BattleKind::DamageBattle: return static_cast<bool>(reply.As<M2C_CreateDamageBattle>());
        default: return true;
    }
}

/// Done at once and empty, except in battles between players.
AssetLoader::LoadAssetOperation<SpriteAtlas> LoadRankAtlas(const CreateBattleData& battle) {
    Row<PVPSetSetting> set = battle.Kind == BattleKind::PVP ? Tables().PVPSets.Find(battle.Parameter2) : nullptr;
    if (!set || set->RankAtlasName.IsEmpty()) return {};
    return AssetLoader::LoadAsync<SpriteAtlas>(GameDefine::PVPRankAtlasPath(set->RankAtlasName));
}

}  // namespace

Busy::Hold BattleWnd::TakeOpenMark() {
    struct Mark {
        Busy::Hold Hold = IsBattleOpen.Take();
        ~Mark() {
            // The own hold must go before the test, or the flag would still be true because of it.
            // If the loading routine and the window both have a mark, the end of the first leaves
            // the flag true, and only the end of the second runs `EndRepeatsAndRun`.
            Hold.reset();
            if (!IsBattleOpen) EndRepeatsAndRun();
        }
    };
    return std::make_shared<Mark>();
}

void BattleWnd::MarkOpen(BattleEntry& entry) {
    const Action<> release = entry.ReleaseAction;
    // The former action is wrapped, not dropped, so the release it stands for still happens. The
    // mark lives in the capture and ends with the action.
    entry.ReleaseAction = Action<>::Around(release, [release, mark = TakeOpenMark()] { release(); });
}

void BattleWnd::Create(BattleEntry entry) {
    GData::StartRoutine(LoadOrLeave(std::move(entry)));
}

Routine BattleWnd::LoadOrLeave(BattleEntry entry) {
    Busy::Hold mark = TakeOpenMark();
    // Starts out as a failure, so that an exception anywhere in `Load` counts as one. Only the
    // last line of `Load` clears the text.
    auto failure = std::make_shared<Text>(Text("its loading broke off"));
    co_await GData::StartRoutine(Load(entry, failure));  // by its handle, so that this goes on when it fails
    if (failure->IsEmpty()) co_return;
    Log::Error("The battle cannot open: " + *failure);
    // Copied out first, because clearing the entry would lose it. Entry and mark are both let go
    // before the main scene opens, so that they don't keep the battle marked as open there.
    const Ref<ReturnTarget> back = entry.Back;
    entry = {};  // it holds `IsBattleOpen`, like the mark
    mark.reset();
    GData::PermanentControl->OpenMainScene(back);
}

Routine BattleWnd::Load(BattleEntry entry, std::shared_ptr<Text> failure) {
    auto fail = [&](Text why) { *failure = std::move(why); };
    // This test comes first: `HasItsReply` reads `entry.Data->Kind`, and the model is built from
    // the same data.
    if (!entry.Data) co_return fail("battleData null");
    if (!HasItsReply(entry)) co_return fail("the reply that began it is missing");
    auto model = std::make_shared<BattleModel>(Tables(), entry.Data);
    if (model->SettingIsNull()) co_return fail("setting null");

    const Text map = GameDefine::BattleMapPath(model->BattleMap());
    const LoadingOverlay overlay;  // the map may have to be downloaded, and the screen is black until the battle's load screen
    auto scene = AssetLoader::LoadSceneAsync(map);
    co_await Offer(scene, map);
    // After a failed load the last battle's map may still be there.
    if (!scene.HasLoaded() || !World::FindTagged("BattleLayer")) co_return fail("no map " + map);
    // Recorded only after the checks, so a failed load leaves the record of the former scene as it
    // was.
    AssetLoader::NowSceneUse = map;
    AssetLoader::NowSceneHold = scene.Hold();
    GData::PermanentControl->SetAlertCameraToCameraStack(World::MainCamera());

    // Both loads start before the first wait and so run side by side. Only the layout is required;
    // without an atlas the window still opens.
    auto ranks = LoadRankAtlas(*entry.Data);
    auto layout = AssetLoader::LoadAsync<Template>(kPath);
    co_await Offer(layout, kPath);
    co_await Until {[&] { return ranks.IsDone(); }};

    // The template is hidden, so `OnCreated` runs only at `Show`.
    Handle<BattleWnd> wnd = Duplicate<BattleWnd>(layout.GetAsset(), {}, /*keepName=*/true);
    if (!wnd) co_return fail("no template " + kPath);
    // These fields must be set before `Show`: `OnCreated` hands `_entry` to the exit, and
    // `OnStart` ends at once when there is no model.
    wnd->_model = std::move(model);
    wnd->_entry = entry;
    wnd->_entry.ReleaseAction = {};  // it keeps `IsBattleOpen` true
    wnd->_ending->PVPRankAtlas = ranks.GetAsset();
    wnd->_holds = {ranks.Hold(), layout.Hold()};
    wnd->Show();
    *failure = "";
}

void BattleWnd::OnCreated() {
    // Taken while `LoadOrLeave` still has its mark, so `IsBattleOpen` doesn't turn false between
    // loading and playing.
    _openMark = TakeOpenMark();
    _exit->Initialize(_entry, {this, &BattleWnd::ReleaseResource});
    GData::WorldParent = {};
    GData::MainCanvas = _uiParent;
    Initialize();
    // Goes to the front of the list, ahead of overlays that are already there, and is not added
    // twice.
    if (MainCamera && !MainCamera->Overlays().Contains(_uiCamera)) MainCamera->Overlays().Insert(0, _uiCamera);
}

Routine BattleWnd::OnStart() {
    if (!_model) co_return;  // not made by `Load`
    _battle = Start(PlayBattle());
    co_await _battle;
    // Only a failure leaves the battle here. One that `BreakOff` has stopped stays, because an end
    // screen takes over.
    if (_battle.Outcome() == RoutineOutcome::Failed) _exit->ExitBattle();  // the player could not even open its menu
}

Routine BattleWnd::PlayBattle() {
    Application::SetKeepAwake(true);
    // The order is fixed: the field and the skill show are given `_loadInfo`, which exists only
    // after the preload, and `DataInitialize` already asks parts that `ObjectInitialize` has set
    // up.
    co_await ResourcePreload();
    ObjectInitialize();
    DataInitialize();
    if (auto haveStarted = GetChildrenComponentsWaiter(BattleLayerParent)) co_await Until {haveStarted};
    PlayBGM();

    const bool showsBoss = Kind() != BattleKind::Normal && Kind() != BattleKind::PVP;
    const Handle<UnitControl> boss = showsBoss ? _field->NowBoss() : nullptr;
    co_await _fieldShow->EndLoad(_loadScreen, boss);
    co_await _fieldShow->OpenBattleShowBoss(boss);
    co_await OpenBattleShowCommon();
    if (_sharedFight->IsOn()) _sharedFight->Start(_sharedFight->SendUpdates());

    // The result is tested after the round, so at least one round is played.
    do {
        co_await PlayRound();
    } while (_model->Result == RulingResult::None);
    ShowOutcome();
    RulingShow();
}

void BattleWnd::BreakOff() {
    if (!IsInitialized()) return;  // the opening still has to uncover the field
    // Set before the stop, so that `IsOver` is already true for whatever reacts to it. The routine
    // is stopped before the outcome is shown, so that it doesn't go on with the round meanwhile.
    _phase = Phase::Over;
    _battle.Stop();
    _skillShow->BreakOff();
    ShowOutcome();
}

/// Units that have died since the last action, like a boss beaten by other players, now play their death.
void BattleWnd::ShowOutcome() {
    UpdateAllUnit();
    for (const Handle<UnitControl>& view : _field->AllUnits()) {
        if (view->ShowsModel() && !view->IsAlive()) view->Start(view->DeadAnimation());
    }
}

Routine BattleWnd::ResourcePreload() {
    _loadInfo = std::make_shared<BattleLoadInfo>();
    _loadInfo->AddBGM(_model->AllBGM());
    // Takes in all waves of both sides, not just the first, so that a later wave finds its units
    // loaded.
    for (const auto* side : {&_model->LeftWaves, &_model->RightWaves}) {
        for (const UnitWaveInfo& wave : *side) _loadInfo->AddUnits(wave.Units);
    }
    _loadScreen = BattleLoadScreen::Create(_uiParent, _loadInfo, _entry.Data);
    // A load screen that has vanished also ends the wait, which would otherwise last forever. The
    // exception then makes `PlayBattle` fail, and `OnStart` leaves the battle.
    co_await Until {[this] { return !_loadScreen || _loadScreen->Finished; }};
    if (!_loadScreen) throw InvalidOperation("The battle's load screen has failed.");
}

void BattleWnd::ObjectInitialize() {
    _waveAndRoundObj->Initialize(_model);
    _roundShow->Initialize();
    _waveShow->Initialize(_model->TotalWave());
    _speedControl->Initialize();
    _skillShowSkipControl->Initialize();
    _damageBattleScoreObj->Show(Kind() == BattleKind::DamageBattle);

    _sharedFight->Initialize(_model, _entry.BeginReply);
    _sharedFight->BreakOffAction = {this, &BattleWnd::BreakOff};
    _nextBattle->Initialize(_model);
    _ending->Initialize(_model, _entry);
    _fieldShow->Initialize();
    _skillShow->Initialize(_loadInfo);
    InitializeCommandPanels();
}

void BattleWnd::DataInitialize() {
    // The model must have its wave before the field builds the views from it, and the views must
    // exist before they can be given a click action.
    _model->TakeStep(OrderType::Wave_Initialize);
    _field->Initialize(*_model, _loadInfo);
    for (const Handle<UnitControl>& view : _field->AllUnits()) view->ClickAction = {this, &BattleWnd::ClickUnit};
    RoundInitialize();

    _roundActionControl->InitializeActionUnits(_model->LeftActionUnits);
    if (_sharedFight->IsOn()) _selectTargetInfo->SetData(_model->GetBoss());
    if (Kind() == BattleKind::PVP) _pvpUnitInfo->InitializeUnit(*_model);
    if (Kind() == BattleKind::DamageBattle) UpdateDamageBattleScore();
    GuideInitialize();
}

Routine BattleWnd::OpenBattleShowCommon() {
    WaveShow();
    if (Kind() != BattleKind::PVP) _roundActionControl->InitializeShow();
    co_await Seconds {0.5};
    co_await RoundBanner();
}

Handle<UnitControl> BattleWnd::GetUnitControl(const Guid& uniqueId) const {
    return _field->GetUnitControl(uniqueId);
}

void BattleWnd::PlayBGM() {
    // When no clip was loaded, the music that is playing goes on.
    if (Asset<AudioClip> music = _loadInfo->GetBGM(_model->BGM())) Service<AudioManager>().PlayBgm(music);
}

// Routines end before anything is freed, since they may be using it. `_openMark` is kept, so no
// other battle starts until the window is gone.
void BattleWnd::ReleaseResource() {
    // The window stays until the next scene replaces it, and must not play on meanwhile.
    StopRoutines();
    _field->ReleaseResource();
    _skillShow->ReleaseResource();
    // The exit is ready from `OnCreated` on, so this can run before `ResourcePreload` has made the
    // load info.
    if (_loadInfo) _loadInfo->ReleaseResource();
    _holds = {};
}

// Undoes what the window changed outside itself. The mark goes last, because its end may run
// `EndRepeatsAndRun`, which then finds the camera and the clock restored.
void BattleWnd::OnDestroyed() {
    Application::SetKeepAwake(false);
    if (MainCamera) MainCamera->Overlays().Remove(_uiCamera);
    Clock::SetScale(1);  // a clip may have written it during the fade
    _openMark.reset();
}

}  // namespace game
