#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"

namespace game {

class GuildOptionSet;

/// The guild's settings, which its leader can change in place.
class GuildInfoSet final : public Component {
    COMPONENT(GuildInfoSet)

public:
    /// As the guild stands, and out of edit mode.
    void ResetShow() { ResetShow(false); }
    void ShowMemberCount();
    /// As the guild and the player's rank are by now. Who is editing goes on, while that is allowed.
    void Renew();
    /// How many members the guild has, and may have.
    static Text MembersText();

protected:
    void OnCreated() override;

private:
    Handle<Label> _memberNum, _infoText;
    Handle<TextInput> _infoInput;
    Handle<GuildOptionSet> _shownOptions, _editedOptions;
    Handle<Button> _editSetBtn, _ceditSureBtn, _editCancelBtn;
    Array<Handle<SceneObject>> _showObjs, _editModeShowObjs;
    bool _isEditing = false;

    void ResetShow(bool editMode);
    void EditSureClick();
};

}  // namespace game
