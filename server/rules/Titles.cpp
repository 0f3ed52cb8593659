#include "rules/account/AccountRows.h"
#include "server/Samples.h"
#include "server/rules/Guild.h"

namespace server {
namespace {

void ChangeDesignation(Player& player, const C2M_ChangeDesignation& request, M2C_ChangeDesignation& reply) {
    using enum M2C_ChangeDesignation::ResultType;
    reply.OldDesignationId = player.Account()->DesignationId;
    Require(request.NewDesignationId != reply.OldDesignationId, DesignationNotChange);
    const QuestSetting& quest = *Require(player.Tables.Quest.Find(request.NewDesignationId), QuestXmlError);
    Require(!quest.AchievementGet.IsEmpty(), NoTitle);
    Require(player.Quest(quest)->IsGetAward, QuestNotFinish);
    player.Account()->DesignationId = quest.Id;
}

// Only the client checks whether the player's deeds in a guild have earned a title for them.
void SetGuildDesignation(Player& player, const C2M_SetGuildDesignation& request, M2C_SetGuildDesignation& reply) {
    using enum M2C_SetGuildDesignation::ResultType;
    const DesignationSetting& title = *Require(player.Tables.Designations.Find(request.DesignationId), NoXml);
    Require(title.IsRecordLog() || Find(player.Get<M2C_LoadDesignation>()->Datas, &DesignationData::SettingId, title.Id), NoData);
    player.Account()->GuildDesignationId = title.Id;
    reply.LoadData = LoadGuild(player);
}

void AwardTitles(Player& player, Sample sample) {
    constexpr uint32_t kStarseaWatcher = 3103;
    if (sample != Sample::New) player.GrantAchievement(kStarseaWatcher);
}

const Rules rules {ChangeDesignation, SetGuildDesignation};
const OnSample onSample {AwardTitles};

}  // namespace
}  // namespace server
