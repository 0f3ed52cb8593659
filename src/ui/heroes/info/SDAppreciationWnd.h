#pragma once

#include "core/Window.h"
#include "ui/shared/battle/SkillTimelines.h"

namespace game {

class AceSkillCutIn;
class BattleLoadInfo;
class BattleUnit;
class SkillInfo;
class UnitControl;

/// Shows a hero's battle figure on a small map of its own, where it walks, poses and plays its skills against a dummy.
class SDAppreciationWnd final : public Window {
    COMPONENT(SDAppreciationWnd)

public:
    static const WindowSetup Setup;
    static void Create(Ref<BattleUnit> hero);
    void SetData(Ref<BattleUnit> hero) { _hero = std::move(hero); }

    struct SkillBtn {
        Handle<Button> _btn;
        Handle<Image> _skillBackground, _skillIcon;
        Handle<Label> _skillName;
        RECORD(SkillBtn)
    };

protected:
    void OnPlaced() override;
    Routine OnStart() override;
    bool CanClose() override { return _started; }
    void OnDestroyed() override;

private:
    Handle<MapInfo> _map;
    Handle<UnitControl> _unitControlTemplate;
    Asset<SpriteAtlas> _heroIconAtlas, _skillIconAtlas, _skillBackgroundAtlas;
    Handle<Camera> _uiCamera;
    Handle<Button> _wkOnBtn, _wkOffBtn, _vicBtn, _ctBtn, _dgBtn;
    Handle<Image> _heroIcon;
    SkillBtn _normalAtk, _aceSkill;
    Array<SkillBtn> _activeSkills;
    Handle<AceSkillCutIn> _aceSkillCutIn;
    int32_t _routineAmount = 4;
    Text _aceSkillBeforeShowPath;

    Handle<Canvas> _coveredCanvas;
    std::shared_ptr<BattleLoadInfo> _loadInfo;
    Ref<BattleUnit> _hero, _enemy;
    Handle<UnitControl> _heroUnit, _enemyUnit;
    SkillTimelines _skillObjs;
    RoutineHandle _returnToWait;
    bool _started = false, _skillShowing = false;

    void ShowButtons();
    void ShowSkill(const SkillBtn& button, const Ref<SkillInfo>& skill);
    Routine LoadUnits();
    Handle<UnitControl> MakeUnit(const Ref<BattleUnit>& unit, bool flipX);

    /// Stops what the hero is doing. While the window loads or a skill plays, it only returns false.
    bool CheckNowAction();
    void ShowWalking(bool isWalking);
    void ClickWkOffBtn();
    void ClickAction(const Text& name);
    Routine ReturnToWait(float seconds);

    void ClickSkill(const Ref<SkillInfo>& skill);
    Routine SkillAnimation(Ref<SkillInfo> skill);
    void PlaceUnits(const SkillInfo& skill);
    Routine AceSkillShow(TimelineEditorParameter cast);
    void TimelineEnd();
};

}  // namespace game
