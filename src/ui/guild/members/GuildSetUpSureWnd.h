#pragma once

#include "core/Busy.h"
#include "core/Window.h"
#include "protocol/Guilds.h"
#include "ui/guild/options/GuildOptions.h"

namespace game {

class GuildOptionSet;

/// Asks the leader to confirm the guild's new settings, and answers when they are in force.
class GuildSetUpSureWnd final : public AnswerWindow<> {
    COMPONENT(GuildSetUpSureWnd)

public:
    static const WindowSetup Setup;
    static void Create(const GuildOptions& options, const Text& info, Action<> callBack);
    void SetData(const GuildOptions& options, const Text& info);

private:
    Handle<GuildOptionSet> _options;
    Handle<Label> _memberNum, _infoText;
    Handle<Button> _sureBtn;
    Text _info = "";
    Busy _busy;

    void SureBtnClick();
    void EditGuildRecv(Ref<M2C_EditGuild> reply);
};

}  // namespace game
