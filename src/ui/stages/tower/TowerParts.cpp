#include "ui/stages/tower/TowerParts.h"

#include "core/GData.h"
#include "core/GameTime.h"
#include "core/Widgets.h"
#include "core/extensions/WordSprites.h"
#include "engine/skeleton/RigView.h"
#include "engine/tween/Tween.h"
#include "rules/battle/BattleUnit.h"
#include "rules/heroes/HeroRows.h"
#include "rules/stages/StageRows.h"
#include "rules/towers/TowerFloors.h"
#include "state/managers/TowerManager.h"
#include "ui/widgets/figures/HeroSDObj.h"
#include "ui/widgets/icons/HeroPictures.h"
#include "ui/widgets/icons/SuperIcon.h"

namespace game {

COMPONENT_FIELDS(TowerStageObj, _selectPos, _noneSelectPos, _objTrans, _selectObj, _exTag, _clearTag, _lockObj, _floorTitle, _floor,
                 _lockText, _openTimeText, _goBossBtn, _bossIcon, _objBg, _superIcon)
COMPONENT_FIELDS(TowerStageMonsterObj, _heroElementAtlas, _heroSDObj, _bossObj, _clearObj, _elemants, _hps, _st, _lvs, _btn)
COMPONENT_FIELDS(TowerRunFloor, _maxMoveFloor, _sdSetObj, _twPos, _floorSets)
COMPONENT_FIELDS(TowerTrack, _bg, _floorMid, _floor, _enemyInfoBgObj, _towerRunFloor, _monsterObjs)

namespace {

constexpr uint32_t kFloorBeforeFirst = 11056, kNormalFloorFirst = 11057, kLevel = 11058, kOpensAt = 11059;
constexpr Vector3 kOutOfSight {2048, 0, 0};

}  // namespace

void TowerStageObj::OnCreated() {
    _goBossBtn->Click.Add({this, [this] { BossClick(); }});
}

Text TowerStageObj::LockText(const FloorStanding& standing) {
    if (standing.IsCleared()) return "";
    if (!standing.IsUnlocked() && standing.Floor->ExOpenFloor != 0) return FormatString(kNormalFloorFirst, standing.Floor->ExOpenFloor);
    return standing.IsAhead() ? GetString(kFloorBeforeFirst) : Text("");
}

void TowerStageObj::SetData(const TowerSetting& towerXml, const FloorStanding& standing, const Asset<SpriteAtlas>& atlas) {
    const TowerStageSetting& floor = *standing.Floor;
    SetSprite(_objBg, atlas, "塔_關卡_底");
    _floor->text = Format("{0}", standing.Number);
    _floorTitle->text = standing.IsEx() ? towerXml.TitleEx : towerXml.Title;
    _exTag->Show(standing.IsEx());
    _clearTag->Show(standing.IsCleared());
    ShowWayToBoss(standing, atlas);

    const Text lockText = LockText(standing);
    const bool isOpen = floor.IsTimeOpen(GData::ServerTime());
    _lockObj->Show(!lockText.IsEmpty() || !isOpen);
    _lockText->Show(!lockText.IsEmpty());
    _lockText->text = lockText;
    _openTimeText->Show(!isOpen);
    _openTimeText->text = isOpen ? Text("") : FormatString(kOpensAt, GameTimeText(floor.StartTime));

    const Row<StageSetting> stage = Tables().Stage.Find(floor.StageId);
    if (!stage || stage->FirstPassItems.IsEmpty()) return _superIcon->SetEmpty();
    _superIcon->SetData(stage->FirstPassItems[0]);
}

void TowerStageObj::ShowWayToBoss(const FloorStanding& standing, const Asset<SpriteAtlas>& atlas) {
    const Row<TowerStageSetting> boss = standing.OpenedExFloor();
    const bool isShown = boss && std::cmp_less(Service<TowerManager>().GetTowerEXFloor(boss->TowerId), boss->ExOpenFloor);
    _goBossBtn->Show(isShown);
    if (isShown) SetSprite(_bossIcon, atlas, boss->ExBossUIIcon);
}

void TowerStageObj::SetSelect(bool selected) {
    const Vector2 place = selected ? _selectPos : _noneSelectPos;
    _objTrans->SetAnchorPosition({place.X, place.Y, 0});
    _selectObj->Show(selected);
}

void TowerStageMonsterObj::InitObj(Action<Row<MonsterGroupSetting>> calBack) {
    _btn->Click.Add({this, [this, calBack] { calBack(_groupXml); }});
    _heroSDObj->SkeletonLoadEndAction = {this, [](const Handle<RigView>& model) { model->hit = true; }};
}

void TowerStageMonsterObj::SetData(Row<MonsterGroupSetting> groupXml, const Encounter& enemies) {
    _groupXml = groupXml;
    Show(bool(groupXml));
    _heroSDObj->SetData(Tables().Monster.Find(groupXml ? groupXml->MonsterId : 0), {});
    if (!groupXml) return;
    const MonsterCondition condition = enemies.ConditionOf(groupXml);
    _bossObj->Show(groupXml->IsBoss());
    SetElementSprite(_elemants, _heroElementAtlas, condition.Unit->Element);
    _lvs->text = FormatString(kLevel, condition.Unit->Level);
    _hps->fill = condition.HPShare;
    _st->fill = condition.STShare;
    _clearObj->Show(condition.HP < 1);
}

void TowerStageMonsterObj::PlayAniToWait() {
    if (_groupXml) _heroSDObj->PlayAniToWait(0, "ct");
}

void TowerRunFloor::Init(Action<> runEndDo) {
    _runEndDo = std::move(runEndDo);
    _twPos->Stepped.Add({this, [this](Tween&) { TweenChange(); }});
    _twPos->Finished.Add({this, [this](Tween&) { TweenFinished(); }});
    _mainFloorSet = _floorSets[0];
    _otherFloorSet = _floorSets[1];
    _moveBaseValue = std::abs(_twPos->to.Y);
    _sdSetObjPos = _sdSetObj->Position();
}

void TowerRunFloor::PlayFloorAni(int32_t moveFloorAmount) {
    if (moveFloorAmount == 0) return;
    IsAniPlaying = true;
    _toFloorAmount = std::min(std::abs(moveFloorAmount), _maxMoveFloor);
    _step = moveFloorAmount > 0 ? _moveBaseValue : -_moveBaseValue;
    _sdSetObjTemp = Duplicate(_sdSetObj, _sdSetObj->Parent());
    PutMonstersOn(_otherFloorSet);
    if (_toFloorAmount > 1) _sdSetObj->SetPosition(kOutOfSight);
    _otherFloorSet->SetPosition({0, _step, 0});
    _twPos->from = {};
    _twPos->to = {0, -_step * static_cast<float>(_toFloorAmount), 0};
    _twPos->Restart();
}

void TowerRunFloor::TweenChange() {
    const int32_t passed = _moveBaseValue > 0 ? static_cast<int32_t>(std::abs(_twPos->Value().Y) / _moveBaseValue) : 0;
    while (_movingNowFloor < passed) PassFloor();  // a slow frame passes several
}

void TowerRunFloor::PassFloor() {
    DropCopy();
    ++_movingNowFloor;
    if (_movingNowFloor >= _toFloorAmount) return;
    _mainFloorSet->SetPosition(_mainFloorSet->Position() + Vector3 {0, 2 * _step, 0});
    std::swap(_mainFloorSet, _otherFloorSet);
    if (_movingNowFloor == _toFloorAmount - 1) PutMonstersOn(_otherFloorSet);
}

void TowerRunFloor::TweenFinished() {
    _movingNowFloor = 0;
    _twPos->SetValue({});
    _mainFloorSet->SetPosition({});
    _otherFloorSet->SetPosition({0, _moveBaseValue, 0});
    PutMonstersOn(_mainFloorSet);
    DropCopy();
    IsAniPlaying = false;
    _runEndDo();
}

void TowerRunFloor::PutMonstersOn(const Handle<SceneObject>& floorSet) {
    _sdSetObj->SetParent(floorSet);
    _sdSetObj->SetPosition(_sdSetObjPos);
}

void TowerRunFloor::DropCopy() {
    if (_sdSetObjTemp) _sdSetObjTemp->Destroy();
}

void TowerTrack::SetUI(const Asset<SpriteAtlas>& atlas, const Text& nameFormat) {
    // Background, middle and floor.
    for (auto [images, part] : {std::pair {&_bg, "背景"}, {&_floorMid, "中景"}, {&_floor, "地板"}}) {
        for (const Handle<Image>& image : *images) SetSprite(image, atlas, Format(nameFormat, part));
    }
}

void TowerTrack::Init(Action<Row<MonsterGroupSetting>> monsterClick, Action<> runEndDo) {
    for (const Handle<TowerStageMonsterObj>& place : _monsterObjs) place->InitObj(monsterClick);
    _towerRunFloor->Init(std::move(runEndDo));
}

void TowerTrack::GoTo(const Encounter& enemies, int32_t moveFloorAmount) {
    _towerRunFloor->PlayFloorAni(moveFloorAmount);
    const Encounter::Monsters monsters = enemies.FirstWave();
    for (size_t i = 0; i < _monsterObjs.Count(); ++i) {
        const auto there = std::ranges::find(monsters, i, [](Row<MonsterGroupSetting> row) { return static_cast<size_t>(row->Position); });
        _monsterObjs[i]->SetData(there == monsters.end() ? nullptr : *there, enemies);
    }
}

void TowerTrack::FloorChangeEndAni() {
    for (const Handle<TowerStageMonsterObj>& place : _monsterObjs) place->PlayAniToWait();
}

Asset<Sprite> TowerTrack::FloorSprite() const {
    return _floor[0]->sprite;
}

}  // namespace game
