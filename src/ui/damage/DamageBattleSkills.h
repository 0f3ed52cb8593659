/*
 * Declares the face of a boss talent and the window that raises it. The face reports a press
 * through onClick, and the window is opened from a pattern with the talent and the points that
 * remain. It draws itself from its own copies, so new values reach it only through SetData.
 */
#pragma once

#include "ui/damage/DamageFacts.h"
#include "ui/widgets/info/SkillFace.h"
#include "ui/widgets/popups/SkillStrengthenWnd.h"

namespace game {

class SkillInfoBlock;

/// A talent that the player can learn for one boss.
class DamageBattleSkillObj final : public SkillFace {
    COMPONENT(DamageBattleSkillObj)

public:
    // Gets the talent as it is at the press, not as it was when the handler was added.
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

/// Raises a talent by some levels.
class DamageBattleSkillStrengthenWnd final : public SkillStrengthenWnd {
    COMPONENT(DamageBattleSkillStrengthenWnd)

public:
    static const WindowSetup Setup;
    static Handle<DamageBattleSkillStrengthenWnd> Create(const Handle<DamageBattleSkillStrengthenWnd>& pattern, const DamageTalent& talent,
                                                         int64_t remainTP);
    void SetData(const DamageTalent& talent, int64_t remainTP);
    const DamageTalent& Talent() const { return _talent; }

protected:
    void OnAmountChanged() override { UpdatePage(); }

private:
    // The first two stand side by side in use, for the present and the raised level; _infoBlock
    // takes the place of _skillBlock at the top level.
    Handle<SkillInfoBlock> _skillBlock, _nextBlock, _infoBlock;
    Handle<Label> _lvText, _costText, _costRed, _remainText;

    DamageTalent _talent;
    int64_t _remainTP = 0;

    void UpdatePage();
};

}  // namespace game
