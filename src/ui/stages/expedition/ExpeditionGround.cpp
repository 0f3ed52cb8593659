#include "ui/stages/expedition/ExpeditionGround.h"

#include "core/GameDefine.h"
#include "core/Widgets.h"
#include "engine/scene/Duplicate.h"
#include "rules/expeditions/ExpeditionRows.h"

namespace game {

RECORD_FIELDS("ExpeditionMapWnd.WndGroundAniSet", WndGroundAniSet, _ground_Up_Left, _ground_Up_Right, _ground_Start, _ground_Medal_Left,
              _ground_Medal_Right, _ground_Down_Left, _ground_Down_Middle, _ground_Down_Right, _ground_Boss)

static bool IsTreasure(const ExpeditionStageSetting& stage) {
    return stage.ActionType == ExpeditionStageActionType::GetAward;
}

Array<Text> WndPreLoadTheme::Paths(const ExpeditionSetting& expeditionXml) {
    Array<Text> paths;
    for (const char* part : {"/BG", "/Platform01", "/Platform02", "/TreasureObj1", "/TreasureObj2", "/TreasureObj3", "/ReportBg"}) {
        paths.Add(GameDefine::LoadDataPath(expeditionXml.ThemePath + part));
    }
    return paths;
}

Text WndPreLoadTheme::ReportBgPath(const ExpeditionSetting& expeditionXml) {
    return Paths(expeditionXml).Last();
}

WndPreLoadTheme WndPreLoadTheme::LoadTheme(const ExpeditionSetting& expeditionXml,
                                           const std::function<Asset<Template>(const Text&)>& loaded) {
    const Array<Text> paths = Paths(expeditionXml);
    auto part = [&](size_t index) { return loaded(paths[index]); };
    return {part(0), part(1), part(2), {part(3), part(4), part(5)}, part(6)};
}

TreasureSet::TreasureSet(WndPreLoadTheme::Chests looks, Handle<SceneObject> parent) : _looks(std::move(looks)), _parent(std::move(parent)) {
    PutLook(1);
    SetActive(false, 1);
}

void TreasureSet::PutLook(uint32_t typeValue) {
    const uint32_t look = typeValue >= 1 && typeValue <= _looks.size() ? typeValue : 1;
    if (_obj && look == _typeValue) return;
    if (_obj) _obj->Destroy();
    _typeValue = look;
    _obj = Duplicate<SceneObject>(_looks[look - 1], _parent);
    if (!_obj) return;
    _obj->SetPosition({});
    _obj->SetScale(Vector3::One);
    _openObj = _obj->Child("TreasureIcon/open");
    _closeObj = _obj->Child("TreasureIcon/close");
}

void TreasureSet::SetActive(bool active, uint32_t typeValue, bool isOpen) {
    if (active) PutLook(typeValue);
    if (!_obj) return;
    _obj->Show(active && _openObj && _closeObj);
    if (_openObj) _openObj->Show(isOpen);
    if (_closeObj) _closeObj->Show(!isOpen);
}

std::optional<std::pair<Vector3, Vector2>> TreasureSet::TreasurePosSize() const {
    if (!_openObj) return std::nullopt;
    return std::pair(_openObj->Parent()->WorldPosition(), _openObj->Size());
}

Array<Handle<SceneObject>> WndGroundAniSet::SmallPlatforms() const {
    return {_ground_Up_Left,     _ground_Up_Right,  _ground_Start,       _ground_Medal_Left,
            _ground_Medal_Right, _ground_Down_Left, _ground_Down_Middle, _ground_Down_Right};
}

void WndGroundAniSet::SetTheme(const WndPreLoadTheme& wndPreLoadTheme) {
    for (const Handle<SceneObject>& platform : SmallPlatforms()) {
        platform->DestroyChildrenObjects();
        Duplicate<SceneObject>(wndPreLoadTheme.Platform1, platform);
    }
    Duplicate<SceneObject>(wndPreLoadTheme.Platform2, _ground_Boss);
}

void WndGroundAniSet::InitTreasure(const WndPreLoadTheme::Chests& looks, const Handle<SceneObject>& infoArea) {
    _startSet = {looks, _ground_Start};
    _leftSet = {looks, _ground_Medal_Left};
    _rightSet = {looks, _ground_Medal_Right};
    _treasureInfoArea = infoArea;
    if (const auto chest = _startSet.TreasurePosSize()) {
        infoArea->SetWorldPosition(chest->first);
        infoArea->SetSize(chest->second);
    }
    infoArea->Hide();
}

void WndGroundAniSet::SetUp(const ExpeditionStageSetting& stage, bool lastSelectLeft, bool treasureGet) {
    for (const Handle<SceneObject>& platform : SmallPlatforms()) platform->Show(!stage.IsFinal());
    _ground_Boss->Show(stage.IsFinal());
    if (!stage.IsFinal()) {
        _ground_Medal_Left->Show(stage.LeftNextId != 0);
        _ground_Medal_Right->Show(stage.RightNextId != 0);
        // After a step to the left, the platform above lies to the right.
        _ground_Up_Left->Show(stage.Floor != 1 && !lastSelectLeft);
        _ground_Up_Right->Show(stage.Floor != 1 && lastSelectLeft);
    }
    _startSet.SetActive(IsTreasure(stage), stage.ActionTypePar3, treasureGet);
    _leftSet.SetActive(false, 0);
    _rightSet.SetActive(false, 0);
    _treasureInfoArea->Show(IsTreasure(stage));
}

void WndGroundAniSet::SetDown(bool selectLeft, const ExpeditionStageSetting& stage) {
    const bool leadsLeft = stage.LeftNextId != 0 || stage.IsFinal(), leadsRight = stage.RightNextId != 0 || stage.IsFinal();
    _ground_Medal_Left->Show(selectLeft);
    _ground_Medal_Right->Show(!selectLeft);
    _ground_Down_Left->Show(selectLeft && leadsLeft);
    _ground_Down_Middle->Show(selectLeft ? leadsRight : leadsLeft);
    _ground_Down_Right->Show(!selectLeft && leadsRight);
    _leftSet.SetActive(selectLeft && IsTreasure(stage), stage.ActionTypePar3);
    _rightSet.SetActive(!selectLeft && IsTreasure(stage), stage.ActionTypePar3);
    _treasureInfoArea->Show(IsTreasure(stage));
}

}  // namespace game
