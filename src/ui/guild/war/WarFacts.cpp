#include "ui/guild/war/WarFacts.h"

#include "core/GData.h"
#include "core/Tables.h"
#include "core/extensions/GUIExtensions.h"
#include "rules/stages/StageRows.h"
#include "settings/Captions.h"
#include "state/managers/Character.h"
#include "state/managers/GuildManager.h"
#include "ui/shared/explores/ExploreFacts.h"

namespace game {

static constexpr uint32_t kDays = 1015, kHours = 1016, kMinutes = 1017, kSeconds = 1019;

Ref<GuildWarClient> WarFacts::ChooseWar(Array<Ref<GuildWarClient>> wars) {
    wars.RemoveIf([](const Ref<GuildWarClient>& war) { return !Tables().GuildWars.Find(war->Id); });
    if (Ref<GuildWarClient> open = FindRecord(wars, &GuildWarClient::State, GuildWarState::Open)) return open;
    return wars.IsEmpty() ? nullptr : wars.First();
}

Ref<GuildWarPlayerScoreClient> WarFacts::OwnScore(const Ref<GuildWarClient>& war) {
    return war ? FindRecord(war->PlayerScores, &GuildWarPlayerScoreClient::AccountId, Service<Character>().AccountId()) : nullptr;
}

Ref<GuildWarBossClient> WarFacts::BossOf(const GuildWarClient& war, const GuildWarBossSetting& xml) {
    if (xml.SerialNo < Tables().GuildWarBossGroup.GetMaxSerialNo(xml.Id))
        return FindRecord(war.Bosses, &GuildWarBossClient::SerialNo, xml.SerialNo);
    Ref<GuildWarBossClient> latest;
    for (const Ref<GuildWarBossClient>& boss : war.Bosses) {
        if (boss && boss->SerialNo >= xml.SerialNo && (!latest || boss->SerialNo > latest->SerialNo)) latest = boss;
    }
    return latest;
}

Ref<GuildWarSkillData> WarFacts::SkillOf(const GuildWarClient& war, uint32_t skillId) {
    return FindRecord(war.Skills, &GuildWarSkillData::SkillId, skillId);
}

bool WarFacts::IsSkillLocked(const GuildWarClient& war, const GuildWarSkillSetting& xml) {
    if (xml.PreBossSerialNo == 0) return false;
    return !IsDead(FindRecord(war.Bosses, &GuildWarBossClient::SerialNo, xml.PreBossSerialNo));
}

GuildWarToday WarFacts::Today() {
    const Ref<GuildMemberClient> member = Service<GuildManager>().GetMember(Service<Character>().AccountId());
    return GuildManager::GetNowTodayWar(GData::ServerTime(), member, ResetTime());
}

int32_t WarFacts::AttemptsLeft(const GuildWarToday& today) {
    return std::max(GuildManager::GetWarTimesMax(today.CostAP) - today.Times, 0);
}

Text WarFacts::AgoText(DateTime utc) {
    const TimeSpan span = std::max(GData::ServerTime() - utc, TimeSpan());
    return FormatString(TextId("War.Ago"),
                        GUIExtensions::ToCountFormat(span, GetString(kDays), GetString(kHours), GetString(kMinutes), GetString(kSeconds)));
}

WarPointState WarPointState::Of(bool isOpen, const GuildWarBossSetting& xml, const Ref<GuildWarBossClient>& boss,
                                const IExploreHelper& explores, DateTime utcNow) {
    if (!WarFacts::IsDead(boss)) return {.Lives = static_cast<bool>(boss)};
    WarPointState state {.IsBeaten = true};
    bool isAnyoneOut = false;
    if (xml.ExploreGroup != 0) {
        for (Row<GuildWarExploreSetting> explore : Tables().GuildWarExploreGroup.GetExplore(xml.ExploreGroup)) {
            isAnyoneOut |= explores.IsRuningExplore(explore->Id);
            state.HasReturned |= explores.IsRunEndExplore(utcNow, explore, explore->Id);
        }
    }
    if (!isOpen && !isAnyoneOut) return state;
    state.HasStages = isOpen && Tables().StageArea.Find(xml.GuerrillaStageArea);
    state.IsExplored = xml.ExploreGroup != 0 && boss->Res >= xml.ExploreMaxRes;
    state.HasExplores = xml.ExploreGroup != 0 && !state.IsExplored;
    return state;
}

WarSkillProgress WarSkillProgress::Of(const GuildWarSkillSetting& xml, int32_t maxLevel, const Ref<GuildWarSkillData>& skill, uint32_t res,
                                      uint32_t usedToday, int32_t dailyLimit) {
    const uint32_t level = skill ? skill->Level : 0;
    WarSkillProgress progress {.Exp = skill ? skill->Exp : 0};
    const bool isAtTop = std::cmp_greater_equal(level, maxLevel) || !xml.TryGetNextExp(level, progress.Need);
    if (isAtTop) return {};
    const int64_t leftToLevel = std::max<int64_t>(progress.Need - progress.Exp, 0);
    const int64_t leftToday = dailyLimit < 1 ? res : std::max<int64_t>(int64_t {dailyLimit} - usedToday, 0);
    const int64_t most = std::min({leftToLevel, leftToday, int64_t {res}});
    progress.Most = static_cast<int32_t>(std::min<int64_t>(most, INT32_MAX));
    return progress;
}

}  // namespace game
