#include "ui/battle/BattleWnd.h"

#include "core/GData.h"
#include "core/GameDefine.h"
#include "core/PermanentControl.h"
#include "core/Widgets.h"
#include "core/audio/AudioManager.h"
#include "core/extensions/GUIExtensions.h"
#include "engine/animation/StatePlayer.h"
#include "engine/platform/Application.h"
#include "engine/platform/Screen.h"
#include "engine/template/Template.h"
#include "engine/tween/Tween.h"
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
#include "ui/battle/ends/AutoNextBattleScreen.h"
#include "ui/battle/ends/BattleLoseShow.h"
#include "ui/battle/ends/BattleMenu.h"
#include "ui/battle/ends/BattleRaidInfo.h"
#include "ui/battle/ends/BattleReport.h"
#include "ui/battle/ends/BossResults.h"
#include "ui/battle/ends/LoopBattleArea.h"
#include "ui/battle/loading/BattleLoadScreen.h"
#include "ui/battle/shows/Banners.h"
#include "ui/battle/shows/CutIns.h"
#include "ui/battle/units/UnitControl.h"
#include "ui/shared/battle/StartBattle.h"
#include "ui/widgets/digits/ImageIntegers.h"

namespace game {

RECORD_FIELDS("BattlePositionSetting", BattlePositionSetting, PVP_RightPosition)

COMPONENT_FIELDS(BattleWnd, _unitControlTemplate, _battlePositionSetting, _fieldHalfWidth, _uiCamera, _uiParent, _waveAndRoundObj,
                 _speedControl, _skillShowSkipControl, _menuBtn, _damageBattleScoreObj, _damageBattleScore, _autoBattleControl,
                 _roundActionControl, _selectTargetInfo, _pvpUnitInfo, _buffInfoWnd, _raidInfo, _battleMenu, _loopBattleArea,
                 _openBattleCameraPosition, _bossStartShowCameraOffset, _bossStartShowPositionOffset, _openBattleWaitTime,
                 _bossShowHeroRunInWaitTime, _heroShowMoveDistance, _heroShowRunTime, _cameraController, _roundShow, _waveShow, _blackMask,
                 _bossShowParticle, _blackMaskTweenP, _blackMaskTweenA, _blackMaskRightPosition, _blackMaskLeftPosition,
                 _bossShowCameraOffset, _bossShowCameraTime, _skillMoveTime, _skillMoveHight, _aceSkillBeforeShowPath,
                 _leftSkillCutInTemplate, _rightSkillCutInTemplate, _leftskillCutInParent, _rightSkillCutInParent, _leftAceSkillCutIn,
                 _rightAceSkillCutIn, _totalSkillDmg, _totalSkillDmgVal, _positiveBuffSound, _negativeBuffSound, _battleReportTemplate,
                 _battleLoseShowTemplate, _damageBattleReportWndTemplate, _raidHelpTemplate, _guildBossDamageResultWndTemplate,
                 _autoNextBattleScreenTemplate)

namespace {

constexpr Text kPath = "Assets/Bundles/GUI/Battle/BattleWnd";

/// Some kinds cannot be ended without the reply that began them.
bool HasItsReply(const BattleEntry& entry) {
    const Ref<ProtocolBase>& reply = entry.BeginReply;
    switch (entry.Data->Kind) {
        case BattleKind::GuildWar: return static_cast<bool>(reply.As<M2C_CreateGuildWarBattle>());
        case BattleKind::Raid: return reply.As<M2C_CreateRaid>() || reply.As<M2C_JoinRaid>();
        case BattleKind::ArriveBoss: return static_cast<bool>(reply.As<M2C_CreateArriveBossBattle>());
        case BattleKind::DamageBattle: return static_cast<bool>(reply.As<M2C_CreateDamageBattle>());
        default: return true;
    }
}

/// One that is done, and has nothing, outside of battles between players.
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
            Hold.reset();
            if (!IsBattleOpen) EndRepeatsAndRun();
        }
    };
    return std::make_shared<Mark>();
}

void BattleWnd::MarkOpen(BattleEntry& entry) {
    const Action<> release = entry.ReleaseAction;
    entry.ReleaseAction = Action<>::Around(release, [release, mark = TakeOpenMark()] { release(); });
}

void BattleWnd::Create(BattleEntry entry) {
    GData::StartRoutine(LoadOrLeave(std::move(entry)));
}

Routine BattleWnd::LoadOrLeave(BattleEntry entry) {
    Busy::Hold mark = TakeOpenMark();
    auto failure = std::make_shared<Text>(Text("its loading broke off"));
    co_await GData::StartRoutine(Load(entry, failure));  // by its handle, so that this goes on whatever becomes of it
    if (failure->IsEmpty()) co_return;
    Log::Error("The battle cannot open: " + *failure);
    const Ref<ReturnTarget> back = std::exchange(entry, {}).Back;
    mark.reset();
    GData::PermanentControl->OpenMainScene(back);
}

Routine BattleWnd::Load(BattleEntry entry, std::shared_ptr<Text> failure) {
    auto fail = [&](Text why) { *failure = std::move(why); };
    if (!entry.Data) co_return fail("battleData null");
    if (!HasItsReply(entry)) co_return fail("the reply that began it is missing");
    auto model = std::make_shared<BattleModel>(Tables(), entry.Data);
    if (model->SettingIsNull()) co_return fail("setting null");

    const Text map = GameDefine::BattleMapPath(model->BattleMap());
    auto scene = co_await AssetLoader::LoadSceneAsync(map);
    if (!scene.Error().IsEmpty() || !World::FindTagged("BattleLayer")) co_return fail("no map " + map);
    AssetLoader::NowSceneUse = map;
    AssetLoader::NowSceneHold = scene.Hold();
    GData::PermanentControl->SetAlertCameraToCameraStack(World::MainCamera());

    auto ranks = LoadRankAtlas(*entry.Data);
    auto layout = AssetLoader::LoadAsync<Template>(kPath);
    co_await Until {[&] { return ranks.IsDone() && layout.IsDone(); }};
    if (!layout.Error().IsEmpty()) co_return fail(layout.Error());

    // Its template is hidden, so it is created only when it has its battle.
    Handle<BattleWnd> wnd = Duplicate<BattleWnd>(layout.GetAsset(), {}, true);
    if (!wnd) co_return fail("no template " + kPath);
    wnd->_battleData = wnd->_outcome.Battle = entry.Data;
    wnd->_fromWndData = entry.Back;
    wnd->_beginReply = entry.BeginReply;
    wnd->_isReplay = entry.IsReplay;
    wnd->_attackerId = entry.AttackerId;
    wnd->_model = std::move(model);
    wnd->_pvpRankAtlas = ranks.GetAsset();
    wnd->_holds = {ranks.Hold(), layout.Hold()};
    wnd->Show();
    *failure = "";
}

void BattleWnd::OnCreated() {
    _openMark = TakeOpenMark();
    GData::WorldParent = {};
    GData::MainCanvas = _uiParent;
    Initialize();
    if (!MainCamera) return;
    _viewSize = MainCamera->ViewSize;
    if (!MainCamera->Overlays().Contains(_uiCamera)) MainCamera->Overlays().Insert(0, _uiCamera);
}

Routine BattleWnd::OnStart() {
    Application::SetKeepAwake(true);
    co_await ResourcePreload();
    ObjectInitialize();
    DataInitialize();
    if (auto haveStarted = GetChildrenComponentsWaiter(BattleLayerParent)) co_await Until {haveStarted};

    const bool showsBoss = Kind() != BattleKind::Normal && Kind() != BattleKind::PVP;
    const Handle<UnitControl> boss = showsBoss ? NowBoss() : nullptr;
    co_await EndLoad(boss);
    OpenBattleShowBoss(boss);
}

void BattleWnd::OnFrame() {
    FitCamera();
    if (_initialized && IsSharedBoss()) CheckUpdateSharedBoss();
}

// A narrow screen sees more of sky and ground, so that it sees both sides.
void BattleWnd::FitCamera() {
    const Vector2 screen = Screen::Size();
    if (MainCamera) MainCamera->ViewSize = std::max(_viewSize, _fieldHalfWidth * screen.Y / std::max(screen.X, 1.0f));
}

Routine BattleWnd::ResourcePreload() {
    _loadInfo = std::make_shared<BattleLoadInfo>();
    _loadInfo->AddBGM(_model->AllBGM());
    for (const auto* side : {&_model->LeftWaves, &_model->RightWaves}) {
        for (const UnitWaveInfo& wave : *side) _loadInfo->AddUnits(wave.Units);
    }
    _loadScreen = BattleLoadScreen::Create(_uiParent, _loadInfo, _battleData);
    co_await Until {[this] { return !_loadScreen || _loadScreen->Finished; }};
}

void BattleWnd::ObjectInitialize() {
    _waveAndRoundObj->Initialize(_model);
    _speedControl->Initialize();
    _skillShowSkipControl->Initialize();
    InitializeEndPanels();
    InitializeCommandPanels();
    _damageBattleScoreObj->Show(Kind() == BattleKind::DamageBattle);
    _roundShow->Initialize();
    _waveShow->Initialize(_model->TotalWave());
    _leftAceSkillCutIn->Initialize(_loadInfo);
    _rightAceSkillCutIn->Initialize(_loadInfo);
    if (CameraControlParent) {
        _cameraAnimator = CameraControlParent->Add<StatePlayer>();
        _cameraAnimator->file = _cameraController;
        StopCamera();
    }
    _buffLoader = std::make_shared<BuffLoader>();
}

void BattleWnd::DataInitialize() {
    InitializeMode();
    _model->RecordBattleOrder(OrderType::Wave_Initialize);
    _model->WaveInitialize();
    _battlePositionSetting.Initialize(Kind());
    _leftUnits = MakeUnits(true);
    _rightUnits = MakeUnits(false);
    RoundInitialize();

    _waveAndRoundObj->UpdateData();
    _raidInfo->UpdateData();
    InitializeActionUnits();
    if (IsSharedBoss()) _selectTargetInfo->SetData(_model->GetBoss());
    if (Kind() == BattleKind::PVP) _pvpUnitInfo->InitializeUnit(*_model);
    if (Kind() == BattleKind::DamageBattle) UpdateDamageBattleScore();
    GuideInitialize();
}

BattleWnd::Units BattleWnd::MakeUnits(bool isLeft) {
    Units views;
    for (uint32_t i = 0; i < (isLeft ? BattleModel::HeroActionUnitLength : BattleModel::MonsterActionUnitLength); ++i) {
        Handle<UnitControl> view = Duplicate(_unitControlTemplate, BattleLayerParent);
        view->Object().SetName(Format(isLeft ? "Left_{0}" : "Right_{0}", i + 1));
        view->Initialize(!isLeft, _battlePositionSetting.GetPosition(isLeft, i), _loadInfo, MainCamera, true);
        view->ClickAction = {this, [this](Handle<UnitControl> clicked) { ClickUnit(clicked); }};
        view->LoadBuffAction = {this, [this](Text path, BuffLoader::LoadEnd end) {
                                    if (_buffLoader) Start(_buffLoader->LoadBuff(std::move(path), std::move(end)));
                                }};
        view->SetData(_model->GetBattleUnit(isLeft, static_cast<int32_t>(i)));
        if (isLeft) {
            view->PlayVoiceAction = [](const AudioInfo& info) { return PlayAudio(info); };
            view->Object().SetPosition(view->InitialPosition - Vector3(_heroShowMoveDistance, 0));
        }
        views.Add(view);
    }
    return views;
}

void BattleWnd::InitializeActionUnits() {
    _roundActionControl->InitializeActionUnits(_model->LeftActionUnits);
    _roundActionControl->SetIsSkillShowing(true);
}

BattleWnd::Units BattleWnd::AllUnits() const {
    Units all = _leftUnits;
    all.AddRange(_rightUnits);
    return all;
}

Handle<UnitControl> BattleWnd::GetUnitControl(const Guid& uniqueId) const {
    for (const Handle<UnitControl>& view : AllUnits()) {
        if (view->Unit() && view->UniqueId() == uniqueId) return view;
    }
    return {};
}

Handle<UnitControl> BattleWnd::NowBoss() const {
    for (const Handle<UnitControl>& view : _rightUnits) {
        if (view->IsAlive() && view->IsBoss()) return view;
    }
    return {};
}

void BattleWnd::UpdateAllUnit() {
    for (bool isLeft : {true, false}) {
        int32_t slot = 0;
        for (const Handle<UnitControl>& view : isLeft ? _leftUnits : _rightUnits) {
            const Ref<BattleUnit> unit = _model->GetBattleUnit(isLeft, slot++);
            view->UpdateData(unit);
            if (isLeft) _roundActionControl->UpdateUnitData(unit);
            if (Kind() == BattleKind::PVP) _pvpUnitInfo->UpdateUnitData(isLeft, unit);
        }
    }
    _selectTargetInfo->UpdateBossHP();
    if (Kind() == BattleKind::DamageBattle) UpdateDamageBattleScore();
}

void BattleWnd::UpdateDamageBattleScore() {
    _damageBattleScore->text = GUIExtensions::Thousands(_model->DamageBattleScore());
}

void BattleWnd::PlayBGM() {
    if (Asset<AudioClip> music = _loadInfo->GetBGM(_model->BGM())) Game::GetRequiredService<AudioManager>().PlayBgm(music);
}

void BattleWnd::ReleaseResource() {
    // The window stands until the next scene replaces it, and must not play on meanwhile.
    _isExitBattle = true;
    _initialized = false;
    StopRoutines();
    DeleteProtocolHandler();
    Application::SetKeepAwake(false);
    if (auto loadInfo = std::exchange(_loadInfo, {})) loadInfo->ReleaseResource();
    if (auto buffLoader = std::exchange(_buffLoader, {})) buffLoader->ReleaseResource();
    _leftUnits = _rightUnits = {};
    _skillObjs.clear();
    _holds = {};
}

void BattleWnd::OnDestroyed() {
    if (!_isExitBattle) {  // a lost session leads to the title past every way out
        StopAutoNext();
        Application::SetKeepAwake(false);
    }
    if (MainCamera) MainCamera->Overlays().Remove(_uiCamera);
    Clock::SetScale(1);  // a clip may have written it during the fade
    _openMark.reset();
}

}  // namespace game
