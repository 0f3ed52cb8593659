#pragma once

#include "core/Window.h"
#include "ui/damage/DamageFacts.h"
#include "ui/widgets/info/SkillFace.h"

namespace game {

class SelectAmountObj;
class SkillInfoBlock;

/// A talent that the player can learn for one boss.
class DamageBattleSkillObj final : public SkillFace {
    COMPONENT(DamageBattleSkillObj)

public:
    Action<DamageTalent> onClick;
    DamageTalent Talent;

    void SetData(const DamageTalent& talent);

protected:
    void OnCreated() override;

private:
    Handle<Button> _btn;
    Handle<Label> _lv;
    Handle<SceneObject> _maxTip;
};

/// Raises a talent by some levels. Its opener asks the server, and leads to the neighbouring talents.
class DamageBattleSkillStrengthenWnd final : public Window {
    COMPONENT(DamageBattleSkillStrengthenWnd)

public:
    static const WindowSetup Setup;
    static Handle<DamageBattleSkillStrengthenWnd> Create(const Handle<DamageBattleSkillStrengthenWnd>& pattern, const DamageTalent& talent,
                                                         int64_t remainTP);
    void SetData(const DamageTalent& talent, int64_t remainTP);
    const DamageTalent& Talent() const { return _talent; }
    void ShowEffect(bool levelUp);

    Action<int32_t> onSure;
    Action<> onClickLeft, onClickRight;

protected:
    void OnCreated() override;

private:
    Handle<SceneObject> _strengthenArea, _infoArea, _sureBtnMask, _buttons, _effect, _levelUpEffect;
    Handle<SkillInfoBlock> _skillBlock, _infoBlock;
    Handle<Label> _lvText, _costText, _remainText;
    Handle<SelectAmountObj> _selectAmountObj;
    Handle<Button> _sureBtn, _leftBtn, _rightBtn;

    DamageTalent _talent;
    int64_t _remainTP = 0;
    int32_t _selectAmount = 1;
    RoutineHandle _showing;

    void UpdatePage();
    bool SetNumAndCheck(int32_t amount);
    Routine PlayEffect(bool levelUp);
};

}  // namespace game
