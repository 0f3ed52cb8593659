/*
 * Edits the automatic battle commands of a wave on a private copy of the map. A tab click picks
 * the position and loads its command into the three choice groups; a change in a group, or a
 * reset, goes back through `SetCommand` into the copy. The caller gets the map only when the
 * confirm button answers with it.
 */
#include "ui/team/waves/EditPvpActionWnd.h"

#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "ui/team/pickers/PickerParts.h"

namespace game {

COMPONENT_FIELDS(EditPvpActionWnd, _title, _positions, _kind, _target, _position, _sureBtn, _resetBtn)
const WindowSetup EditPvpActionWnd::Setup {.Template = "Assets/Bundles/GUI/Team/EditPvpActionWnd", .On = Layer::Front};

static constexpr uint32_t kTitleText = 11241, kNoHeroText = 11258;

void EditPvpActionWnd::Create(int32_t selectPos, const EditCommands& datas, bool atkMode, Action<EditCommands> callBack) {
    Open<EditPvpActionWnd>(callBack, selectPos, datas, atkMode);
}

void EditPvpActionWnd::SetData(int32_t selectPos, const EditCommands& datas, bool atkMode) {
    _datas = datas;
    BindChoices();
    _positions->Initialize({this, [this](int32_t index) { ClickPositionTab(index + 1); }});
    // A reset names just the kind, so target and row return to the defaults of `MemberCommand`.
    _resetBtn->Click.Add({this, [this, atkMode] { SetCommand({atkMode ? BattleCommandKind::Attack : BattleCommandKind::Defence}); }});
    _sureBtn->Click.Add({this, [this] { Answer(_datas); }});
    // With heroes at 2 and 4, a `selectPos` of 3 opens position 2, the lowest key. An empty map
    // keeps `selectPos`, and the click then ends in the "no hero" message.
    ClickPositionTab(datas.contains(selectPos) || datas.empty() ? selectPos : datas.begin()->first);
}

void EditPvpActionWnd::BindChoices() {
    _kinds.Init(_kind, {BattleCommandKind::Attack, BattleCommandKind::Balance, BattleCommandKind::Defence});
    _targets.Init(_target, {BattleTargetType::None, BattleTargetType::Solo, BattleTargetType::Many, BattleTargetType::All});
    _rows.Init(_position, {BattlePositionType::None, BattlePositionType::Front, BattlePositionType::Middle, BattlePositionType::Back});
    // One handler serves the three groups, since a command is rebuilt from all of them at once.
    auto take = [this](auto) { SetCommand({_kinds.Value(), _targets.Value(), _rows.Value()}); };
    _kinds.OnChange = {this, take};
    _targets.OnChange = {this, take};
    _rows.OnChange = {this, take};
}

void EditPvpActionWnd::ClickPositionTab(int32_t position) {
    if (!_datas.contains(position)) return AlertMessage::Create(GetString(kNoHeroText));
    _selectPos = position;
    _title->text = FormatString(kTitleText, position);
    _positions->Show(position - 1, [&](int32_t index) { return _datas.contains(index + 1) ? _datas.at(index + 1).HeroId : 0; });
    SetCommand(_datas.at(position).Command);
}

void EditPvpActionWnd::SetCommand(MemberCommand command) {
    // `_selectPos` stays 0 until a tab with a hero has been opened; a change before that has no
    // entry to go to.
    if (!_datas.contains(_selectPos)) return;
    _datas.at(_selectPos).Command = command;
    _kinds.Set(command.CommandKind);
    _targets.Set(command.CommandTarget);
    _rows.Set(command.CommandPosition);
}

}  // namespace game
