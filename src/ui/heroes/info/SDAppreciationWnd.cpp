/*
 * Puts a hero's battle figure on a battle map and plays its moves and skills on click. OnPlaced
 * moves the window into the world and stacks the cameras; OnStart loads the hero and a dummy
 * enemy, builds their figures and then sets `_started`. Clicks pass through CheckNowAction, which
 * refuses them before that and while a skill is showing. ClickSkill sets `_skillShowing`, and
 * TimelineEnd clears it after the show. OnDestroyed takes the cameras out again and releases the
 * loaded resources.
 */
#include "ui/heroes/info/SDAppreciationWnd.h"

#include "core/LogManager.h"
#include "core/ScreenLocks.h"
#include "core/Widgets.h"
#include "core/extensions/WordSprites.h"
#include "engine/render/Camera.h"
#include "engine/scene/Duplicate.h"
#include "engine/scene/World.h"
#include "rules/battle/BattleUnit.h"
#include "state/extensions/BattleExtensions.h"
#include "ui/battle/shows/CutIns.h"
#include "ui/battle/shows/TimelineSound.h"
#include "ui/battle/units/UnitControl.h"
#include "ui/widgets/icons/HeroPictures.h"

namespace game {

RECORD_FIELDS("SDAppreciationWnd.SkillBtn", SDAppreciationWnd::SkillBtn, _btn, _skillBackground, _skillIcon, _skillName)
COMPONENT_FIELDS(SDAppreciationWnd, _map, _unitControlTemplate, _heroIconAtlas, _skillIconAtlas, _skillBackgroundAtlas, _uiCamera, _wkOnBtn,
                 _wkOffBtn, _vicBtn, _ctBtn, _dgBtn, _heroIcon, _normalAtk, _aceSkill, _activeSkills, _aceSkillCutIn, _routineAmount,
                 _aceSkillBeforeShowPath)
const WindowSetup SDAppreciationWnd::Setup {.Template = "Assets/Bundles/GUI/SDAppreciationWnd/SDAppreciationWnd", .On = Layer::Front};

namespace {

constexpr uint32_t kDummyMonsterGroup = 1001;
constexpr int64_t kShownDamage = 1000;
// Distance of a figure from the middle; hero at -3 and enemy at 3 stand 6 apart.
constexpr float kSideX = 3;

bool AimsAtOwnSide(SkillTargetType target) {
    using enum SkillTargetType;
    return target == Self || target == My_One || target == My_All || target == My_復數;
}

// Climbs to the root and overwrites the result at each canvas, so the last one found is the
// outermost. Returns null if there is none.
Handle<Canvas> OutermostCanvas(Handle<SceneObject> object) {
    Handle<Canvas> outermost;
    for (; object; object = object->Parent()) {
        if (Handle<Canvas> canvas = object->Get<Canvas>()) outermost = canvas;
    }
    return outermost;
}

}  // namespace

void SDAppreciationWnd::Create(Ref<BattleUnit> hero) {
    Open<SDAppreciationWnd>(hero);
}

// The map must lie in the world. The canvas of the scene's windows gets the main camera, or it would cover the map.
void SDAppreciationWnd::OnPlaced() {
    // Must be looked up before the next line cuts the window off from its parents.
    const Handle<Canvas> windows = OutermostCanvas(Object().Parent());
    Object().SetParent({});
    Object().SetPosition(Vector3::Zero);
    _map->Initialize();
    // In a scene without a main camera the map's own takes the tag, so that the lookup below finds
    // it.
    if (!World::MainCamera()) _map->MainCamera->Object().SetTag("MainCamera");
    const Handle<Camera> main = World::MainCamera();
    // The map's camera is not stacked on itself when it is the main one.
    if (main != _map->MainCamera) main->Overlays().Insert(1, _map->MainCamera);
    main->Overlays().Insert(2, _uiCamera);
    // Only a canvas without a camera is taken over, so OnDestroyed can simply set it back to null.
    if (windows && !windows->camera) {
        _coveredCanvas = windows;
        _coveredCanvas->camera = main;
    }
}

void SDAppreciationWnd::OnDestroyed() {
    if (_coveredCanvas) _coveredCanvas->camera = nullptr;
    if (const Handle<Camera> main = World::MainCamera()) {
        main->Overlays().Remove(_map->MainCamera);
        main->Overlays().Remove(_uiCamera);
    }
    // Still null if the window closed before loading began, as it does without a hero.
    if (_loadInfo) _loadInfo->ReleaseResource();
    _skillObjs.ReleaseResource();
    Window::OnDestroyed();
}

Routine SDAppreciationWnd::OnStart() {
    if (!_hero) {
        LogManager::LogWarning("Hero is null.");
        co_return Close();
    }
    // The enemy must exist before LoadUnits, which loads both units.
    _enemy = New(BattleUnit(Tables(), New<CreateBattleMonster>({.UniqueId = Guid::NewGuid(), .MonsterGroupId = kDummyMonsterGroup})));
    ShowButtons();
    co_await LoadUnits();
    _hero->SetHP(_hero->MaxHP());
    _heroUnit = MakeUnit(_hero, /*flipX=*/false);
    _enemyUnit = MakeUnit(_enemy, /*flipX=*/true);
    _enemyUnit->Hide();
    // Set last, because the click handlers use both figures without checking them.
    _started = true;
}

void SDAppreciationWnd::ShowButtons() {
    ShowWalking(false);
    SetSprite(_heroIcon, _heroIconAtlas, UnitPicName(*_hero), {.NativeSize = true});
    ShowSkill(_normalAtk, _hero->NormalAtk);
    ShowSkill(_aceSkill, _hero->AceSkill);
    const Array<Ref<SkillInfo>>& actives = _hero->ActiveSkills();
    for (size_t i = 0; i < _activeSkills.Count(); ++i) ShowSkill(_activeSkills[i], i < actives.Count() ? actives[i] : nullptr);
    // Needs no further step: CheckNowAction already puts the hero back to waiting and swaps the
    // walk buttons.
    _wkOnBtn->Click.Add({this, [this] { CheckNowAction(); }});
    _wkOffBtn->Click.Add({this, &SDAppreciationWnd::ClickWkOffBtn});
    _vicBtn->Click.Add({this, [this] { ClickAction("vic"); }});
    _ctBtn->Click.Add({this, [this] { ClickAction("ct"); }});
    _dgBtn->Click.Add({this, [this] { ClickAction("dg"); }});
}

// A missing skill hides the button's parent along with the button. A click handler is added on
// each call, so call this once per button.
void SDAppreciationWnd::ShowSkill(const SkillBtn& button, const Ref<SkillInfo>& skill) {
    button._btn->Object().Parent()->Show(bool(skill));
    if (!skill) return;
    BattleExtensions::SetIconBackground(*skill, button._skillBackground, _skillBackgroundAtlas, "技能底_160x160_{0}");
    SetSprite(button._skillIcon, _skillIconAtlas, skill->Xml().Icon, {.NativeSize = true});
    button._skillName->text = skill->Xml().Name;
    button._btn->Click.Add({this, [this, skill] { ClickSkill(skill); }});
}

Routine SDAppreciationWnd::LoadUnits() {
    _loadInfo = std::make_shared<BattleLoadInfo>();
    _loadInfo->InitializeLoadManager(_routineAmount);
    _loadInfo->AddUnits({_hero, _enemy});
    _aceSkillCutIn->Initialize(_loadInfo);
    // Shared with the callback, which can then still write to it if this routine has ended.
    auto isLoaded = std::make_shared<bool>();
    _loadInfo->StartLoad(this, {this, [isLoaded] { *isLoaded = true; }}, {});
    co_await Until {[&] { return *isLoaded || !GData::PermanentControl->IsWndOpening; }};  // the end of the opening hides the overlay
    const LoadingOverlay overlay;
    // Passes at once if loading finished during the opening; otherwise the overlay stays until it
    // does.
    co_await Until {[&] { return *isLoaded; }};
    _loadInfo->ResourceLink();
}

Handle<UnitControl> SDAppreciationWnd::MakeUnit(const Ref<BattleUnit>& unit, bool flipX) {
    const Handle<UnitControl> view = Duplicate(_unitControlTemplate, _map->BattleLayerParent);
    view->Initialize(flipX, Vector3::Zero, _loadInfo, _map->MainCamera, /*showHP=*/false);
    view->SetData(unit);
    view->SetWait();
    view->Object().SetLayerBelow(Object().Layer());
    return view;
}

// Returns false and changes nothing if the action may not start. Otherwise the hero is waiting and
// marked as not walking, so callers set their own state afterwards.
bool SDAppreciationWnd::CheckNowAction() {
    if (!_started) LogManager::Log("Not Started");
    if (!_started || _skillShowing) return false;
    // Otherwise the timer of an earlier action would cut off the new one: after a click on a 2
    // second action and another click 1 second later, the second would end after 1 second.
    _returnToWait.Stop();
    ShowWalking(false);
    _heroUnit->SetWait();
    return true;
}

void SDAppreciationWnd::ShowWalking(bool isWalking) {
    _wkOnBtn->Show(isWalking);
    _wkOffBtn->Show(!isWalking);
}

void SDAppreciationWnd::ClickWkOffBtn() {
    if (!CheckNowAction()) return;
    ShowWalking(true);
    _heroUnit->SetRun();
}

void SDAppreciationWnd::ClickAction(const Text& name) {
    if (!CheckNowAction()) return;
    const float seconds = _heroUnit->SetAnimation({.EndFrame = -1, .ActionName = name});
    _returnToWait = Start(ReturnToWait(seconds));
}

Routine SDAppreciationWnd::ReturnToWait(float seconds) {
    co_await Seconds {seconds};
    _heroUnit->SetWait();
}

void SDAppreciationWnd::ClickSkill(const Ref<SkillInfo>& skill) {
    if (!CheckNowAction()) return;
    // Set before the routine starts, so that clicks during loading are refused too.
    _skillShowing = true;
    Start(SkillAnimation(skill));
}

Routine SDAppreciationWnd::SkillAnimation(Ref<SkillInfo> skill) {
    const Text path = skill->Xml().SkillPath;
    const bool isAce = skill->Type() == SkillType::AceSkill;
    {
        // Confined to this block, so the overlay is gone before the show starts.
        const LoadingOverlay overlay;
        co_await _skillObjs.Load(path);
        if (isAce) co_await _skillObjs.Load(_aceSkillBeforeShowPath);
    }
    const Handle<TimelineEditor> timeline = _skillObjs.Copy(path, *this);
    if (!timeline) {
        LogManager::LogFormat("SkillObj is null, Skill Id = {0}, Skill Path = {1}", skill->SkillId(), path);
        // TimelineEnd is not reached on this path, and with the flag left set no button would work
        // again.
        _skillShowing = false;
        co_return;
    }
    TimelineEditorParameter cast = AudibleCast(*_map, _heroUnit);
    cast.MainTarget = std::make_shared<TargetInfo>(AimsAtOwnSide(skill->TargetType()) ? _heroUnit : _enemyUnit, kShownDamage,
                                                   New<BattleJumpDamageInfo>(), TargetInfo::PlayAction());
    PlaceUnits(*skill);
    if (isAce) co_await AceSkillShow(cast);
    co_await PlayTimeline(*this, timeline, cast, &TimelineEditor::EndAction);
    TimelineEnd();
}

// A skill not aimed at enemies leaves the hero in the middle and the enemy hidden. Otherwise the
// enemy stands at 3, and the hero at -3 if the skill needs no move. A moving skill against one
// enemy starts within reach; against several, the hero stays at 0.
void SDAppreciationWnd::PlaceUnits(const SkillInfo& skill) {
    using enum SkillTargetType;
    const SkillTargetType target = skill.TargetType();
    float heroX = 0;
    if (target == Enemy_One || target == Enemy_All || target == Enemy_復數 || skill.IsManyTarget()) {
        _enemyUnit->Show();
        _enemyUnit->Object().SetPosition({kSideX, 0, 0});
        _enemyUnit->SetWait();
        if (!skill.Xml().NeedMove) {
            heroX = -kSideX;
        } else if (target == Enemy_One) {
            // With a hit distance of 1 and an attack distance of 0.5, the hero stands at 3 - 1.5 =
            // 1.5.
            heroX = kSideX - (_enemyUnit->HitDistance() + skill.Xml().AttackDistance);
        }
    }
    // The small depth offset keeps the hero off the enemy's plane at 0.
    _heroUnit->Object().SetPosition({heroX, 0, -0.01f});
}

// The cut-in and the opening timeline run side by side, and the wait at the end covers the longer
// one: 3 and 2 seconds take 3 in all. If the timeline is missing, the cut-in still plays.
Routine SDAppreciationWnd::AceSkillShow(TimelineEditorParameter cast) {
    const RoutineHandle cutIn = Start(_aceSkillCutIn->Play(_heroUnit));
    if (const Handle<TimelineEditor> before = _skillObjs.Copy(_aceSkillBeforeShowPath, *this)) {
        co_await PlayTimeline(*this, before, cast);
    } else {
        LogManager::LogFormat("AceSkillBeforeShowObj is null, Path = {0}", _aceSkillBeforeShowPath);
    }
    co_await cutIn;
}

// Undoes PlaceUnits and resets the map. The flag is cleared last, when both figures are ready for
// the next click.
void SDAppreciationWnd::TimelineEnd() {
    _enemyUnit->TimelineEnd();
    _enemyUnit->Hide();
    _enemyUnit->CheckDamageValue();
    _heroUnit->TimelineEnd();
    _heroUnit->Object().SetPosition(Vector3::Zero);
    _map->Reset();
    _skillShowing = false;
}

}  // namespace game
