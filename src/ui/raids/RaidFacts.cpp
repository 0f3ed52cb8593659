/*
 * Turns raid records into what the raid windows display: ranked players with their facts, the
 * player's own contribution, reward bands and the bonus line. The methods keep no state; they read
 * the tables and managers anew on each call, so a caller repeats the call to refresh. Damage
 * becomes contribution through ContributionOf, which leaves the calculation to RaidProcess.
 */
#include "ui/raids/RaidFacts.h"

#include "core/Widgets.h"
#include "protocol/records/Raids.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/events/ActivityAdd.h"
#include "rules/raids/RaidProcess.h"
#include "state/managers/ActivityAddManager.h"
#include "state/managers/RaidManager.h"
#include "ui/widgets/rewards/ItemReward.h"

namespace game {

static constexpr uint32_t kDamage = 21077, kContribution = 21118;

Array<RankedPlayer> RaidFacts::Participants(const RaidClient& raid) {
    Array<Ref<RaidDmgData>> records = raid.Dmgs;
    // The highest damage comes first, and records with equal damage keep their order in the raid.
    std::ranges::stable_sort(records, std::greater {}, [](const Ref<RaidDmgData>& record) { return record->Dmg; });
    Array<RankedPlayer> players;
    for (const Ref<RaidDmgData>& record : records) {
        RankedPlayer& player = players.Emplace(RankedPlayer::Of(*record));
        // The count already includes the player just added, so places start at 1. Ties do not
        // share a place: damages of 900, 500 and 500 give 1, 2 and 3.
        player.Ranking = static_cast<int32_t>(players.Count());
        // The host is the participant whose account the raid itself carries.
        player.IsHost = record->AccountId == raid.AccountId;
        player.Facts = {{GetString(kDamage), Format("{0}", record->Dmg)},
                        {GetString(kContribution), Format("{0}", ContributionOf(raid, record->Dmg))},
                        {GetString(TextId("Ranking.Attacks")), Format("{0}", record->AtkCount)}};
    }
    return players;
}

int64_t RaidFacts::ContributionOf(const RaidData& raid, int64_t damage) {
    return RaidProcess::ContributionOf(Tables(), raid, damage);
}

int64_t RaidFacts::OwnContribution(uint32_t arriveId) {
    const Ref<RaidContributionData> own = Service<RaidManager>().GetRaidContribution(arriveId);
    // An event without a contribution record counts as 0, so callers can print the result without
    // a check.
    return own ? own->Contribution : 0;
}

RankedPlayer RaidFacts::RankedOf(const RaidRanking& record) {
    RankedPlayer player = RankedPlayer::Of(record);
    player.Facts = {{GetString(kContribution), Format("{0}", record.Contribution)}, RankedPlayer::GuildFact(record.GuildName)};
    return player;
}

void RaidFacts::ShowReward(RaidRankingRewardObj& band, int32_t from, int32_t next, const ArriveRaidRankingRewardSetting& row) {
    constexpr RewardBand::PlaceTexts kPlaces {.One = 17122, .Several = 17123, .Rest = 17155};
    band.SetData(RewardBand::PlacesText(from, next, kPlaces), HonourRewards(row.GuildStickersId, row.AchievementQuestId));
}

void RaidFacts::ShowBonus(PeriodActivityShow& line) {
    const ActivityAddStageAdd bonus = Service<ActivityAddManager>().GetActivityAddStageAdd();
    // A ratio of 1 changes nothing, so only a higher one, such as 2, counts as a bonus; otherwise
    // the line gets an empty text.
    const bool isOn = bonus.Hero_Stage_SkillExp_Ratio(0) > 1;
    line.SetData(isOn ? ActivityAddManager::GetActivityAddExploreAddText(bonus, {ActivityAddType::Hero_Stage_SkillExp_Ratio}, 0) : Empty);
}

}  // namespace game
