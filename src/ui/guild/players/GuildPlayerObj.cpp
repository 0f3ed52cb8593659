/*
 * Draws a GuildPlayer into the widgets that the layout has. The picture and the name are required,
 * while the others are tested first, so layouts with fewer parts can use the same component.
 */
#include "ui/guild/players/GuildPlayerObj.h"

#include "core/Widgets.h"
#include "rules/account/AccountRows.h"
#include "state/managers/GuildManager.h"
#include "ui/guild/players/GuildPlayer.h"
#include "ui/shared/titles/DesignationObj.h"
#include "ui/widgets/figures/ShowMainPicObj.h"

namespace game {

COMPONENT_FIELDS(GuildPlayerObj, _guildSticker, _useShowMainPic, _levelText, _showMainPicObj, _name, _level, _loginTime, _designationObj,
                 _guildDesignationObj, _memberTags)

static constexpr GuildMemberType kRanks[] {GuildMemberType::Leader, GuildMemberType::ViceLeader, GuildMemberType::Member};

void GuildPlayerObj::SetData(const GuildPlayer& player) {
    _showMainPicObj->SetData(_useShowMainPic, player.MainHeroBookId, player.MainStickersId, _guildSticker);
    _name->text = player.Name;
    // Without a text to put it in, the level is shown as a bare number, such as "30".
    if (_level) _level->text = _levelText ? FormatString(_levelText, player.Level) : Format("{0}", player.Level);
    if (_loginTime) _loginTime->text = GuildManager::GetShowLoginTime(player.LoginTime);
    if (_designationObj) _designationObj->SetData(player.DesignationId);
    if (_guildDesignationObj) {
        Row<DesignationSetting> title = Tables().Designations.Find(player.GuildDesignationId);
        // An id without a row hides the title, so a reused cell does not keep the one from the
        // player before.
        _guildDesignationObj->Show(bool(title));
        if (title) _guildDesignationObj->SetData(title);
    }
    if (_memberTags) {
        // Child i is the tag for kRanks[i], so the layout needs the same order and no more than
        // three children. An unset MemberType equals no rank and hides them all.
        for (int i = 0; i < _memberTags->ChildCount(); ++i) _memberTags->Child(i)->Show(player.MemberType == kRanks[i]);
    }
}

}  // namespace game
