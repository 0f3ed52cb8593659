#pragma once

#include "core/Prelude.h"
#include "protocol/records/GuildWars.h"
#include "rules/guilds/GuildProcess.h"
#include "rules/guilds/GuildWarRows.h"

namespace game {

class IExploreHelper;

/// The text that says that the war is not open.
inline constexpr uint32_t kWarNotOpen = 20039;

/// The first record with that value; null without one.
template <class T, class C, class K>
Ref<T> FindRecord(const Array<Ref<T>>& records, K C::* key, const std::type_identity_t<K>& value) {
    auto found = std::ranges::find_if(records, [&](const Ref<T>& record) { return record && (*record).*key == value; });
    return found == records.end() ? nullptr : *found;
}

/// What the windows of the guild war read from its record. What has no entry there yet is null.
struct WarFacts {
    /// The war that is open, else the first. Wars that the tables lack do not count; null without any.
    static Ref<GuildWarClient> ChooseWar(Array<Ref<GuildWarClient>> wars);
    static bool IsOpen(const Ref<GuildWarClient>& war) { return war && war->State == GuildWarState::Open; }
    /// If the row has no end, its wars follow each other, each with an end of its own.
    static DateTime EndOf(const GuildWarClient& war, const GuildWarSetting& xml) {
        return xml.EndTime == DateTime() ? war.EndTime : xml.EndTime;
    }
    static Ref<GuildWarPlayerScoreClient> OwnScore(const Ref<GuildWarClient>& war);

    /// The last boss of a war comes again in every lap, each time with a higher number: its latest record counts.
    static Ref<GuildWarBossClient> BossOf(const GuildWarClient& war, const GuildWarBossSetting& xml);
    static bool IsDead(const Ref<GuildWarBossClient>& boss) { return boss && boss->Hp < 1; }

    static Ref<GuildWarSkillData> SkillOf(const GuildWarClient& war, uint32_t skillId);
    /// True until the boss on which the skill depends is beaten.
    static bool IsSkillLocked(const GuildWarClient& war, const GuildWarSkillSetting& xml);

    /// What the player has done in the war today.
    static GuildWarToday Today();
    /// How many of the attempts on bosses that today's stamina has earned are left.
    static int32_t AttemptsLeft(const GuildWarToday& today = Today());

    /// How long ago, in the largest unit.
    static Text AgoText(DateTime utc);
};

/// What a boss's point on the map shows and offers.
struct WarPointState {
    bool Lives = false, IsBeaten = false;
    bool HasStages = false;
    bool HasExplores = false, IsExplored = false;  // there are supplies left to find; none are left
    bool HasReturned = false;                      // heroes are back from an explore

    static WarPointState Of(bool isOpen, const GuildWarBossSetting& xml, const Ref<GuildWarBossClient>& boss,
                            const IExploreHelper& explores, DateTime utcNow);
    bool operator==(const WarPointState&) const = default;
};

/// How far a skill has come towards its next level.
struct WarSkillProgress {
    int64_t Exp = 0, Need = 0;  // `Need` is 0 at the top level
    int32_t Most = 0;           // supplies that the player can add now

    /// A `dailyLimit` of 0 means no limit.
    static WarSkillProgress Of(const GuildWarSkillSetting& xml, int32_t maxLevel, const Ref<GuildWarSkillData>& skill, uint32_t res,
                               uint32_t usedToday, int32_t dailyLimit);
    bool IsAtTop() const { return Need == 0; }
};

}  // namespace game
