#pragma once

#include "engine/assets/Asset.h"
#include "engine/scroll/ScrollList.h"
#include "ui/stages/hp/Encounter.h"

namespace engine {
class PositionTween;
}

namespace game {

class HeroSDObj;
class SuperIcon;
struct TowerSetting;

/// A floor in the list.
class TowerStageObj final : public ListCell {
    COMPONENT(TowerStageObj)

public:
    /// Leads to the EX floor that this one has opened.
    Action<> BossClick;

    void SetData(const TowerSetting& towerXml, const FloorStanding& standing, const Asset<SpriteAtlas>& atlas);
    void SetSelect(bool selected);
    /// Says which floor has to be cleared first; empty if none has.
    static Text LockText(const FloorStanding& standing);

protected:
    void OnCreated() override;

private:
    Vector2 _selectPos, _noneSelectPos;
    Handle<SceneObject> _objTrans, _selectObj, _exTag, _clearTag, _lockObj;
    Handle<Label> _floorTitle, _floor, _lockText, _openTimeText;
    Handle<Button> _goBossBtn;
    Handle<Image> _bossIcon, _objBg;
    Handle<SuperIcon> _superIcon;

    void ShowWayToBoss(const FloorStanding& standing, const Asset<SpriteAtlas>& atlas);
};

/// A place on the floor, with the monster that stands there.
class TowerStageMonsterObj final : public Component {
    COMPONENT(TowerStageMonsterObj)

public:
    void InitObj(Action<Row<MonsterGroupSetting>> calBack);
    /// Without a monster it hides itself.
    void SetData(Row<MonsterGroupSetting> groupXml, const Encounter& enemies);
    void PlayAniToWait();

private:
    Asset<SpriteAtlas> _heroElementAtlas;
    Handle<HeroSDObj> _heroSDObj;
    Handle<SceneObject> _bossObj, _clearObj;
    Handle<Image> _elemants, _hps, _st;
    Handle<Label> _lvs;
    Handle<Button> _btn;
    Row<MonsterGroupSetting> _groupXml;
};

/// The ride from floor to floor. Two pictures of a floor take turns, while a copy of the monsters leaves and the real ones arrive.
class TowerRunFloor final : public Component {
    COMPONENT(TowerRunFloor)

public:
    bool IsAniPlaying = false;

    void Init(Action<> runEndDo);
    /// Upward for a positive number. Call it before the monsters change, since it copies the old ones.
    void PlayFloorAni(int32_t moveFloorAmount);

private:
    int32_t _maxMoveFloor = 5;
    Handle<SceneObject> _sdSetObj;
    Handle<PositionTween> _twPos;  // its target in the layout is the height of a floor
    Array<Handle<SceneObject>> _floorSets;

    Action<> _runEndDo;
    Handle<SceneObject> _mainFloorSet, _otherFloorSet, _sdSetObjTemp;
    Vector3 _sdSetObjPos;
    int32_t _toFloorAmount = 1, _movingNowFloor = 0;  // floors to pass, and passed
    float _moveBaseValue = 0, _step = 0;              // a floor's height; `_step` is negative on the way down

    void TweenChange();
    void PassFloor();
    void TweenFinished();
    void PutMonstersOn(const Handle<SceneObject>& floorSet);
    void DropCopy();
};

/// The scenery of the normal or the EX track, with the first wave of the chosen floor.
class TowerTrack final : public Component {
    COMPONENT(TowerTrack)

public:
    /// `nameFormat` turns the name of a part into that of its sprite.
    void SetUI(const Asset<SpriteAtlas>& atlas, const Text& nameFormat);
    void Init(Action<Row<MonsterGroupSetting>> monsterClick, Action<> runEndDo);
    void GoTo(const Encounter& enemies, int32_t moveFloorAmount);
    bool IsAniPlaying() const { return _towerRunFloor->IsAniPlaying; }
    void FloorChangeEndAni();

    /// The scenery without monsters, for pop-ups to copy.
    const Handle<SceneObject>& Backdrop() const { return _enemyInfoBgObj; }
    Asset<Sprite> FloorSprite() const;

private:
    Array<Handle<Image>> _bg, _floorMid, _floor;
    Handle<SceneObject> _enemyInfoBgObj;
    Handle<TowerRunFloor> _towerRunFloor;
    Array<Handle<TowerStageMonsterObj>> _monsterObjs;  // by position
};

}  // namespace game
