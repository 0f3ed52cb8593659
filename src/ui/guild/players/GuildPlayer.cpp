/*
 * Turns guild records and search results into the one form that the widgets draw, and answers
 * questions about the player's own record. Records are looked up by account in GuildManager, and
 * questions about today use the server's time.
 */
#include "ui/guild/players/GuildPlayer.h"

#include "core/GData.h"
#include "core/Tables.h"
#include "state/managers/Character.h"
#include "state/managers/GuildManager.h"

namespace game {

GuildPlayer GuildPlayer::OfMember(const Guid& accountId) {
    const Ref<GuildMemberClient> member = Service<GuildManager>().GetMember(accountId);
    // Without a record the defaults remain: an empty name, level 1 and no member type. The login
    // time is set to now instead of the empty date.
    if (!member) return {.LoginTime = GData::ServerTime()};
    GuildPlayer player {.Name = member->Name,
                        .Level = member->Lv,
                        .MainHeroBookId = member->MainHeroBookId,
                        .MainStickersId = member->MainStickersId,
                        .DesignationId = member->DesignationId,
                        .GuildDesignationId = member->GuildDesignationId,
                        .LoginTime = member->LoginTime,
                        .MemberType = member->MemberType};
    const auto& self = Service<Character>();
    // For the player's own account the fields below replace the record's. The rank and the guild
    // designation still come from the record.
    if (accountId != self.AccountId()) return player;
    player.Name = self.Name();
    player.Level = self.Level();
    player.MainHeroBookId = self.MainHeroBookId();
    player.MainStickersId = self.MainStickersId();
    player.DesignationId = self.DesignationId();
    player.LoginTime = self.LoginTime();
    return player;
}

GuildPlayer GuildPlayer::Of(const Ref<SearchPlayerForGuildData>& found) {
    if (!found) return {.LoginTime = GData::ServerTime()};
    // GuildDesignationId stays 0 and MemberType stays unset, so no guild title or rank is claimed
    // for this player.
    return {.Name = found->Name,
            .Level = found->Lv,
            .MainHeroBookId = found->MainHeroBookId,
            .MainStickersId = found->MainStickersId,
            .DesignationId = found->DesignationId,
            .LoginTime = found->LoginTime};
}

Ref<GuildMemberClient> OwnMember() {
    return Service<GuildManager>().GetMember(Service<Character>().AccountId());
}

int64_t OwnDonationsToday() {
    return Service<GuildManager>().GetMemberDonateToday(Service<Character>().AccountId(), GData::ServerTime(), ResetTime());
}

bool CanPokeAnyone() {
    return std::ranges::any_of(Service<GuildManager>().Members(), [&](const Ref<GuildMemberClient>& member) {
        // Skips the player's own record and those of people who are not in the guild, such as
        // applicants, before asking whether a poke is still possible.
        return member != OwnMember() && GuildManager::IsMemberInGuild(member) &&
               GuildManager::CheckCanPickMembers(GData::ServerTime(), OwnMember(), member->AccountId);
    });
}

}  // namespace game
