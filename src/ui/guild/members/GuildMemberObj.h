#pragma once

#include "core/Prelude.h"
#include "engine/scroll/ScrollList.h"
#include "settings/Prelude.h"
#include "ui/guild/members/MemberActions.h"

namespace game {

class GuildPlayerObj;

/// A line of the guild's list of members. Its panel offers what the player's rank allows.
class GuildMemberObj final : public ListCell {
    COMPONENT(GuildMemberObj)

public:
    Action<> Prick;  // pokes the member
    Action<MemberAction> Act;

    void SetData(const Guid& memberAid);

protected:
    void OnCreated() override;

private:
    Handle<GuildPlayerObj> _player;
    Array<Handle<SceneObject>> _signs;  // checked in today, or not yet
    Handle<Button> _prickBtn, _settingBtn, _sureBtn;
    Handle<SceneObject> _pickMask, _setBtns;
    Array<Handle<SceneObject>> _nonSetObjs;
    Handle<Button> _disbandBtn, _leaveBtn, _kickBtn, _setViceLeaderBtn, _setNonViceLeaderBtn, _setLeaderBtn;
    Handle<Label> _setViceLeaderText;

    Guid _memberAid;
    bool _canPrick = false;

    /// In the order of `MemberAction`.
    std::array<Handle<Button>, 6> ActionButtons() const;
    MemberRow Row() const;
    void ShowSetMode(bool shown);
    void PrickBtnClick();
};

}  // namespace game
