#include "ui/widgets/popups/SkillStrengthenWnd.h"

#include "core/Widgets.h"
#include "ui/widgets/selectors/SelectAmountObj.h"

namespace game {

COMPONENT_FIELDS(SkillStrengthenWnd, _sureBtnMask, _selectAmountObj, _sureBtn, _strengthenArea, _infoArea, _buttons, _effect,
                 _levelUpEffect, _leftBtn, _rightBtn)

void SkillStrengthenWnd::OnCreated() {
    for (const Handle<Button>& arrow : {_leftBtn, _rightBtn}) arrow->Click.Add({this, &SkillStrengthenWnd::EndEffect});
    _leftBtn->Click.Add({this, [this] { onClickLeft(); }});
    _rightBtn->Click.Add({this, [this] { onClickRight(); }});
    _sureBtn->Click.Add({this, [this] { onSure(_amount); }});
    _selectAmountObj->InitObj(0, {this, [this] { return _amount; }}, {this, &SkillStrengthenWnd::SetNumAndCheck});
}

void SkillStrengthenWnd::ShowArea(bool canRaise) {
    _strengthenArea->Show(canRaise);
    _buttons->Show(canRaise);
    _infoArea->Show(!canRaise);
}

void SkillStrengthenWnd::LimitAmount(int32_t most) {
    _amount = std::clamp(_amount, 1, std::max(most, 1));
    _selectAmountObj->ReSetObj(most);
}

bool SkillStrengthenWnd::SetNumAndCheck(int32_t amount) {
    if (amount < 1 || amount > _selectAmountObj->MaxAmount()) return false;
    _amount = amount;
    OnAmountChanged();
    return true;
}

void SkillStrengthenWnd::ShowEffect(bool levelUp) {
    EndEffect();  // an earlier one begins anew
    _showing = Start(PlayEffect(levelUp));
}

Routine SkillStrengthenWnd::PlayEffect(bool levelUp) {
    _effect->Show();
    _levelUpEffect->Show(levelUp);
    co_await Seconds {2};
    EndEffect();
}

void SkillStrengthenWnd::EndEffect() {
    _showing.Stop();
    _effect->Hide();
    _levelUpEffect->Hide();
}

}  // namespace game
