/*
 * SetData shows and fills the card; the close button hides it first and then runs Closed, so the
 * owner's handler finds it already hidden.
 */
#include "ui/guild/players/GuildMemberCard.h"

#include "core/Widgets.h"
#include "ui/guild/players/GuildPlayer.h"
#include "ui/guild/players/GuildPlayerObj.h"

namespace game {

COMPONENT_FIELDS(GuildMemberCard, _closeCardBtn, _player)

void GuildMemberCard::OnCreated() {
    _closeCardBtn->Click.Add({this, [this] {
        Hide();
        Closed();
    }});
}

void GuildMemberCard::SetData(const Guid& accountId) {
    Show();
    _player->SetData(GuildPlayer::OfMember(accountId));
}

}  // namespace game
