#include "ui/damage/DamageBattleSkills.h"

#include "core/Widgets.h"
#include "rules/battle/SkillInfo.h"
#include "rules/damage/DamageBattleRows.h"
#include "ui/widgets/info/SkillInfoBlock.h"
#include "ui/widgets/selectors/SelectAmountObj.h"

namespace game {

COMPONENT_FIELDS(DamageBattleSkillObj, _btn, _lv, _maxTip)
COMPONENT_FIELDS(DamageBattleSkillStrengthenWnd, _strengthenArea, _infoArea, _sureBtnMask, _buttons, _effect, _levelUpEffect, _skillBlock,
                 _infoBlock, _lvText, _costText, _remainText, _selectAmountObj, _sureBtn, _leftBtn, _rightBtn)
const WindowSetup DamageBattleSkillStrengthenWnd::Setup {.On = Layer::Front};

static constexpr uint32_t kNextLevel = 20043;

static Ref<SkillInfo> InfoOf(const DamageTalent& talent) {
    return New(SkillInfo(Tables(), talent.Xml->SkillId, ElementType::None, static_cast<int32_t>(talent.Lv), 0));
}

void DamageBattleSkillObj::OnCreated() {
    _btn->Click.Add({this, [this] { onClick(Talent); }});
}

void DamageBattleSkillObj::SetData(const DamageTalent& talent) {
    Talent = talent;
    DrawFace(*InfoOf(talent));
    SetLock(false);
    _lv->text = Format("{0}", talent.Lv);
    _maxTip->Show(talent.Lv >= talent.MaxLv());
}

Handle<DamageBattleSkillStrengthenWnd> DamageBattleSkillStrengthenWnd::Create(const Handle<DamageBattleSkillStrengthenWnd>& pattern,
                                                                              const DamageTalent& talent, int64_t remainTP) {
    return OpenFrom(pattern, talent, remainTP);
}

void DamageBattleSkillStrengthenWnd::OnCreated() {
    _leftBtn->Click.Add({this, [this] { onClickLeft(); }});
    _rightBtn->Click.Add({this, [this] { onClickRight(); }});
    _sureBtn->Click.Add({this, [this] { onSure(_selectAmount); }});
    _selectAmountObj->InitObj(0, {this, [this] { return _selectAmount; }}, {this, &DamageBattleSkillStrengthenWnd::SetNumAndCheck});
}

void DamageBattleSkillStrengthenWnd::SetData(const DamageTalent& talent, int64_t remainTP) {
    _talent = talent;
    _remainTP = remainTP;
    const auto room = static_cast<int32_t>(talent.MaxLv() - talent.Lv);
    _strengthenArea->Show(room > 0);
    _buttons->Show(room > 0);
    _infoArea->Show(room == 0);
    (room > 0 ? _skillBlock : _infoBlock)->SetData(InfoOf(talent));
    if (room == 0) return;
    _selectAmount = std::clamp(_selectAmount, 1, room);
    _selectAmountObj->ReSetObj(room);
    UpdatePage();
}

bool DamageBattleSkillStrengthenWnd::SetNumAndCheck(int32_t amount) {
    if (amount < 1 || amount > _selectAmountObj->MaxAmount()) return false;
    _selectAmount = amount;
    UpdatePage();
    return true;
}

void DamageBattleSkillStrengthenWnd::UpdatePage() {
    const std::optional<int64_t> cost = _talent.CostOf(_selectAmount);
    _lvText->text = FormatString(kNextLevel, _talent.Lv, _talent.Lv + static_cast<uint32_t>(_selectAmount));
    _costText->text = cost ? Format("{0}", *cost) : Text("--");
    _remainText->text = Format("{0}", _remainTP);
    _sureBtnMask->Show(!cost || _remainTP < *cost);
}

void DamageBattleSkillStrengthenWnd::ShowEffect(bool levelUp) {
    _showing.Stop();
    _showing = Start(PlayEffect(levelUp));
}

Routine DamageBattleSkillStrengthenWnd::PlayEffect(bool levelUp) {
    _effect->Hide();  // an earlier one begins anew
    _levelUpEffect->Hide();
    _effect->Show();
    _levelUpEffect->Show(levelUp);
    co_await Seconds {2};
    _effect->Hide();
    _levelUpEffect->Hide();
}

}  // namespace game
