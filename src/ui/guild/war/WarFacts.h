#pragma once

#include "core/Prelude.h"
#include "protocol/records/GuildWars.h"
#include "rules/guilds/GuildProcess.h"
#include "rules/guilds/GuildWarRows.h"

namespace game {

class IExploreHelper;

/// Says that the war is not open.
inline constexpr uint32_t kWarNotOpen = 20039;

/// The first record with that value; null without one.
template <class T, class C, class K>
Ref<T> FindRecord(const Array<Ref<T>>& records, K C::* key, const std::type_identity_t<K>& value) {
    auto found = std::ranges::find_if(records, [&](const Ref<T>& record) { return record && (*record).*key == value; });
    return found == records.end() ? nullptr : *found;
}

/// What the windows of the guild war read out of its record, which lacks whatever the guild has not done yet.
struct WarFacts {
    /// Of those that the tables know: the one that is open, else the first.
    static Ref<GuildWarClient> ChooseWar(Array<Ref<GuildWarClient>> wars);
    static bool IsOpen(const Ref<GuildWarClient>& war) { return war && war->State == GuildWarState::Open; }
    /// A row without an end has one war after the other, each with an end of its own.
    static DateTime EndOf(const GuildWarClient& war, const GuildWarSetting& xml) {
        return xml.EndTime == DateTime() ? war.EndTime : xml.EndTime;
    }
    static Ref<GuildWarPlayerScoreClient> OwnScore(const Ref<GuildWarClient>& war);

    /// The last boss of a war comes again in every lap, with a higher number each time: of that one, the latest record.
    static Ref<GuildWarBossClient> BossOf(const GuildWarClient& war, const GuildWarBossSetting& xml);
    static bool IsDead(const Ref<GuildWarBossClient>& boss) { return boss && boss->Hp < 1; }

    static Ref<GuildWarSkillData> SkillOf(const GuildWarClient& war, uint32_t skillId);
    /// Until its boss has fallen.
    static bool IsSkillLocked(const GuildWarClient& war, const GuildWarSkillSetting& xml);

    /// What the player has done in the war today.
    static GuildWarToday Today();
    /// On bosses, of those that stamina has earned.
    static int32_t AttemptsLeft(const GuildWarToday& today = Today());

    /// How long ago, in the largest unit.
    static Text AgoText(DateTime utc);
};

/// What a boss's point on the map shows and offers.
struct WarPointState {
    bool Lives = false, IsBeaten = false;
    bool HasStages = false;
    bool HasExplores = false, IsExplored = false;  // there is something to find still, or no more
    bool HasReturned = false;                      // heroes wait to be welcomed

    static WarPointState Of(bool isOpen, const GuildWarBossSetting& xml, const Ref<GuildWarBossClient>& boss,
                            const IExploreHelper& explores, DateTime utcNow);
    bool operator==(const WarPointState&) const = default;
};

/// How far a skill has come towards its next level, and how much the player may add now.
struct WarSkillProgress {
    int64_t Exp = 0, Need = 0;  // nothing is needed at the top
    int32_t Most = 0;

    /// A daily limit of 0 is none.
    static WarSkillProgress Of(const GuildWarSkillSetting& xml, int32_t maxLevel, const Ref<GuildWarSkillData>& skill, uint32_t res,
                               uint32_t usedToday, int32_t dailyLimit);
    bool IsAtTop() const { return Need == 0; }
};

}  // namespace game
