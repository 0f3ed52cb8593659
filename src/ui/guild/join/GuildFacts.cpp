#include "ui/guild/join/GuildFacts.h"

#include "core/Widgets.h"
#include "state/managers/GuildManager.h"
#include "ui/widgets/figures/ShowMainPicObj.h"
#include "ui/widgets/layout/ShowOnly.h"

namespace game {

COMPONENT_FIELDS(GuildFacts, _guildSticker, _useShowMainPic, _showMainPicObj, _guildName, _leaderName, _memberNum, _lvLimitText, _info,
                 _atmosphereTags, _conditionTags)

static constexpr uint32_t kMembers = 14042, kNoAnnouncement = 14026;

void GuildFacts::SetData(const GuildClient& guild) {
    if (_showMainPicObj) {
        _showMainPicObj->SetData(_useShowMainPic, guild.LeaderMainHeroBookId, guild.LeaderMainStickersId, _guildSticker);
    }
    _guildName->text = guild.Name;
    _leaderName->text = guild.LeaderName;
    _memberNum->text = FormatString(kMembers, guild.MemberCnt, GuildManager::GuildMemberMax());
    _lvLimitText->text = GuildManager::GetGuildLevelLimitString(guild.LevelLimitStepType);
    if (_info) _info->text = guild.Announce.IsEmpty() ? GetString(kNoAnnouncement) : guild.Announce;
    ShowOnly(_atmosphereTags, guild.AtmosphereType);
    ShowOnly(_conditionTags, guild.JoinConditionType != GuildJoinConditionType::Free);
}

Text GuildFacts::JoinText(const GuildClient& guild) {
    return GetString(TextId(guild.JoinConditionType == GuildJoinConditionType::Free ? "Guild.Join" : "Guild.Apply"));
}

}  // namespace game
