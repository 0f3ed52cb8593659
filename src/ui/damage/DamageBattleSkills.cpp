/*
 * Shows a boss talent as a pressable face and lets the player choose by how many levels to raise
 * it. The face hands its talent to onClick. The strengthen window keeps the talent and the
 * remaining points, and redraws levels, skill texts and cost from them whenever the amount
 * changes. Nothing is spent here: the window only shows whether the chosen amount can be paid.
 */
#include "ui/damage/DamageBattleSkills.h"

#include "core/Widgets.h"
#include "rules/battle/SkillInfo.h"
#include "rules/damage/DamageBattleRows.h"
#include "ui/widgets/info/SkillInfoBlock.h"

namespace game {

COMPONENT_FIELDS(DamageBattleSkillObj, _btn, _lv, _maxTip)
COMPONENT_FIELDS(DamageBattleSkillStrengthenWnd, _skillBlock, _nextBlock, _infoBlock, _lvText, _costText, _costRed, _remainText)
const WindowSetup DamageBattleSkillStrengthenWnd::Setup {.On = Layer::Front};

static constexpr uint32_t kNextLevel = 20043;

// Gives null for a missing row, so a caller that dereferences the result needs a talent with a
// row.
static Ref<SkillInfo> InfoOf(Row<DamageBattleTalentSetting> xml, uint32_t level) {
    return xml ? New(SkillInfo(Tables(), xml->SkillId, ElementType::None, static_cast<int32_t>(level), 0)) : nullptr;
}

void DamageBattleSkillObj::OnCreated() {
    _btn->Click.Add({this, [this] { onClick(Talent); }});
}

void DamageBattleSkillObj::SetData(const DamageTalent& talent) {
    Talent = talent;
    DrawFace(*InfoOf(talent.Xml, talent.Lv));
    SetLock(false);
    _lv->text = Format("{0}", talent.Lv);
    _maxTip->Show(talent.Lv >= talent.MaxLv());
}

Handle<DamageBattleSkillStrengthenWnd> DamageBattleSkillStrengthenWnd::Create(const Handle<DamageBattleSkillStrengthenWnd>& pattern,
                                                                              const DamageTalent& talent, int64_t remainTP) {
    return OpenFrom(pattern, talent, remainTP);
}

void DamageBattleSkillStrengthenWnd::SetData(const DamageTalent& talent, int64_t remainTP) {
    _talent = talent;
    _remainTP = remainTP;
    // A level at or above the maximum gives zero or less, which counts as nothing left to raise.
    const auto levelsLeft = static_cast<int32_t>(talent.MaxLv() - talent.Lv);
    ShowArea(levelsLeft > 0);
    const Handle<SkillInfoBlock>& block = levelsLeft > 0 ? _skillBlock : _infoBlock;
    block->SetData(InfoOf(talent.Xml, talent.Lv));
    // At the top level there is no next level to describe, so the amount and the cost are left
    // alone.
    if (levelsLeft <= 0) return;
    LimitAmount(levelsLeft);
    UpdatePage();
}

void DamageBattleSkillStrengthenWnd::UpdatePage() {
    const std::optional<int64_t> cost = _talent.CostOf(Amount());
    const bool canRaise = _talent.CanRaise(Amount(), _remainTP);
    // At level 3 with an amount of 2 this is 5, and the next block shows the talent's row for
    // level 5, not level 4.
    const uint32_t raised = _talent.Lv + static_cast<uint32_t>(Amount());
    _lvText->text = FormatString(kNextLevel, _talent.Lv, raised);
    _nextBlock->SetData(InfoOf(Tables().DamageBattleTalent.Find({_talent.Xml->Id, raised}), raised));
    // Both labels get the same text, and canRaise decides which of the two is seen. Without a cost
    // they read "--".
    _costText->text = _costRed->text = cost ? Format("{0}", *cost) : Text("--");
    _costText->Show(canRaise);
    _costRed->Show(!canRaise);
    _remainText->text = Format("{0}", _remainTP);
    _sureBtnMask->Show(!canRaise);
}

}  // namespace game
