#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"

namespace game {

class GuildOptionSet;

/// The guild's settings, which its leader can change in place.
class GuildInfoSet final : public Component {
    COMPONENT(GuildInfoSet)

public:
    /// Shows the present settings and ends editing.
    void ResetShow() { ResetShow(/*editMode=*/false); }
    void ShowMemberCount();
    /// Shows the present settings, unless the player is editing them and still has the rank for that.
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
