#pragma once

#include "core/Busy.h"
#include "core/Window.h"

namespace protocol {
struct M2C_SearchGuild;
}

namespace game {

/// Looks for guilds by their name, and answers with what the server has found.
class GuildSearchWnd final : public AnswerWindow<Ref<M2C_SearchGuild>> {
    COMPONENT(GuildSearchWnd)

public:
    static const WindowSetup Setup;
    static void Create(Action<Ref<M2C_SearchGuild>> callBack);

protected:
    void OnCreated() override;

private:
    Handle<TextInput> _nameInput;
    Handle<Button> _sureBtn;
    Busy _busy;

    void SureBtnClick();
    void SearchGuildRecv(Ref<M2C_SearchGuild> reply);
};

}  // namespace game
