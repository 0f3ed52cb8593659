#include "ui/battle/ends/BattleRaidInfo.h"

#include "core/Widgets.h"
#include "protocol/records/Raids.h"

namespace game {

COMPONENT_FIELDS(BattleRaidInfo, _playerBtn, _helpBtn, _playerNum, _selfMark, _guildMark, _worldMark)
COMPONENT_FIELDS(RaidHelpWnd, _sureBtn, _guildBtn, _worldBtn, _guildOn, _worldOn)
const WindowSetup RaidHelpWnd::Setup {.On = Layer::Main};

void BattleRaidInfo::Initialize(Func<Ref<RaidClient>()> onGetRaid, Action<> onPlayer, Action<> onHelp) {
    if (std::exchange(_inited, true)) return;
    _onGetRaid = std::move(onGetRaid);
    _playerBtn->Click.Add(std::move(onPlayer));
    _helpBtn->Click.Add(std::move(onHelp));
    UpdateData();
}

void BattleRaidInfo::UpdateData() {
    const Ref<RaidClient> raid = _onGetRaid();
    Show(bool(raid));
    if (!raid) return;
    _playerNum->text = Format("{0}", raid->Dmgs.Count());
    _selfMark->Show(!raid->GuildHelp && !raid->WorldHelp);
    _guildMark->Show(raid->GuildHelp);
    _worldMark->Show(raid->WorldHelp);
    _helpBtn->interactable = !raid->GuildHelp || !raid->WorldHelp;
}

void RaidHelpWnd::Create(const Handle<RaidHelpWnd>& pattern, Action<bool, bool> onSure, const Ref<RaidClient>& raid) {
    OpenFrom(pattern, std::move(onSure), raid);
}

void RaidHelpWnd::OnCreated() {
    _guildBtn->Click.Add({this, [this] { Toggle(_guildHelp, _raid->GuildHelp); }});
    _worldBtn->Click.Add({this, [this] { Toggle(_worldHelp, _raid->WorldHelp); }});
    _sureBtn->Click.Add({this, &RaidHelpWnd::ClickSureBtn});
}

void RaidHelpWnd::SetData(const Ref<RaidClient>& raid) {
    _raid = raid;
    _guildHelp = raid->GuildHelp;
    _worldHelp = raid->WorldHelp;
    _guildBtn->interactable = !raid->GuildHelp;
    _worldBtn->interactable = !raid->WorldHelp;
    UpdatePage();
}

void RaidHelpWnd::Toggle(bool& help, bool isCalledAlready) {
    if (!isCalledAlready) help = !help;
    UpdatePage();
}

void RaidHelpWnd::UpdatePage() {
    _guildOn->Show(_guildHelp);
    _worldOn->Show(_worldHelp);
}

void RaidHelpWnd::ClickSureBtn() {
    if (_guildHelp == _raid->GuildHelp && _worldHelp == _raid->WorldHelp) return CloseWnd();
    AnswerFirst(_guildHelp, _worldHelp);
}

}  // namespace game
