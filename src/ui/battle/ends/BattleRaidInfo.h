#pragma once

#include "core/Window.h"

namespace protocol {
struct RaidClient;
}

namespace game {

/// The strip of a raid: how many fight, and who may join.
class BattleRaidInfo final : public Component {
    COMPONENT(BattleRaidInfo)

public:
    /// Only the first call counts.
    void Initialize(Func<Ref<RaidClient>()> onGetRaid, Action<> onPlayer, Action<> onHelp);
    /// Without a raid it hides.
    void UpdateData();

private:
    Handle<Button> _playerBtn, _helpBtn;
    Handle<Label> _playerNum;
    Handle<SceneObject> _selfMark, _guildMark, _worldMark;
    Func<Ref<RaidClient>()> _onGetRaid;
    bool _inited = false;
};

/// Lets the owner of a raid call the guild or everybody. A call cannot be taken back. The answer: guild help, world help.
class RaidHelpWnd final : public AnswerWindow<bool, bool> {
    COMPONENT(RaidHelpWnd)

public:
    static const WindowSetup Setup;
    /// `onSure` runs only when something was changed.
    static void Create(const Handle<RaidHelpWnd>& pattern, Action<bool, bool> onSure, const Ref<RaidClient>& raid);
    void SetData(const Ref<RaidClient>& raid);
    const Ref<RaidClient>& Raid() const { return _raid; }

protected:
    void OnCreated() override;

private:
    Handle<Button> _sureBtn, _guildBtn, _worldBtn;
    Handle<SceneObject> _guildOn, _worldOn;
    Ref<RaidClient> _raid;
    bool _guildHelp = false, _worldHelp = false;

    void Toggle(bool& help, bool isCalledAlready);
    void UpdatePage();
    void ClickSureBtn();
};

}  // namespace game
