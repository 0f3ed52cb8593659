#pragma once

#include "core/Busy.h"
#include "core/Window.h"

namespace protocol {
struct M2C_SearchPlayerForGuild;
}

namespace game {

/// Looks for a player by invite code, and answers with what the server has found.
class GuildSearchPlayerWnd final : public AnswerWindow<Ref<M2C_SearchPlayerForGuild>> {
    COMPONENT(GuildSearchPlayerWnd)

public:
    static const WindowSetup Setup;
    static void Create(Action<Ref<M2C_SearchPlayerForGuild>> callBack);

protected:
    void OnCreated() override;

private:
    Handle<TextInput> _inviteCodeInput;
    Handle<Button> _sureBtn;
    Busy _busy;

    void SureBtnClick();
    void SearchRecv(Ref<M2C_SearchPlayerForGuild> reply);
};

}  // namespace game
