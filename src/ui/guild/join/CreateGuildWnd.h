#pragma once

#include "core/Busy.h"
#include "core/Window.h"
#include "protocol/Guilds.h"

namespace game {

class GuildOptionSet;

/// Founds a guild, and answers when that is done. Only the server checks the player's level and money.
class CreateGuildWnd final : public AnswerWindow<> {
    COMPONENT(CreateGuildWnd)

public:
    static const WindowSetup Setup;
    static void Create(Action<> callBack);
    void SetData();

protected:
    void OnOutdated() override;

private:
    Asset<SpriteAtlas> _itemSmallAtlas;
    Handle<Button> _createSureBtn;
    Handle<TextInput> _nameInput, _infoInput;
    Handle<GuildOptionSet> _options;
    Handle<Label> _noteText, _playerLvText, _beforeNum, _afterNum;
    Array<Handle<SceneObject>> _playerLvQualifications;
    Array<Handle<Image>> _icons;
    Busy _busy;

    void ShowCost();
    void CreateSureClick();
    void CreateGuildRecv(Ref<M2C_CreateGuild> reply);
};

}  // namespace game
