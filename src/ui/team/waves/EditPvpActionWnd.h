#pragma once

#include "core/Window.h"
#include "ui/shared/team/Members.h"
#include "ui/widgets/selectors/ChoiceGroup.h"

namespace game {

class PositionTabs;

struct EditCommand {
    /// The row of the hero, for the picture of its tab.
    uint32_t HeroId = 0;
    MemberCommand Command;
};
/// By position, from 1; only those that hold a hero.
using EditCommands = std::map<int32_t, EditCommand>;

/// Asks how the heroes of a wave are to fight by themselves.
class EditPvpActionWnd final : public AnswerWindow<EditCommands> {
    COMPONENT(EditPvpActionWnd)

public:
    static const WindowSetup Setup;
    /// A reset sets "attack" with `atkMode`, else "defend".
    static void Create(int32_t selectPos, const EditCommands& datas, bool atkMode, Action<EditCommands> callBack);
    void SetData(int32_t selectPos, const EditCommands& datas, bool atkMode);

private:
    Handle<Label> _title;
    Handle<PositionTabs> _positions;
    Handle<SceneObject> _kind, _target, _position;
    Handle<Button> _sureBtn, _resetBtn;

    EditCommands _datas;
    int32_t _selectPos = 0;
    ChoiceGroup<BattleCommandKind> _kinds;
    ChoiceGroup<BattleTargetType> _targets;
    ChoiceGroup<BattlePositionType> _rows;

    void BindChoices();
    void ClickPositionTab(int32_t position);
    void SetCommand(MemberCommand command);
};

}  // namespace game
