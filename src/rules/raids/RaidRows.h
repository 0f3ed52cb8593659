#pragma once

#include "rules/arrive/ArriveKinds.h"
#include "rules/items/RewardItems.h"
#include "settings/GroupIndex.h"

namespace protocol {
struct RaidData;
struct RaidDmgData;
}  // namespace protocol

namespace game {

enum class RaidBossDifficulty : uint8_t { normal, hard, veryhard, nightmare };
ENUM(RaidBossDifficulty)

/// What a player can be rewarded for in a raid. A place in the ranking of the damage brings one of those from `One` to `Join`.
enum class RaidRewardBand { Find, Help, Kill, One, Two, Three, FourEight, NineTen, ElevenTwenty, Join };

struct RaidBossSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"raid_boss.xml"}};

    uint32_t Id = 0;
    Text Name;
    uint32_t ArriveId = 0;
    ArriveBeforeAfterType BeforeAfterType {};
    RaidBossDifficulty Difficulty {};
    uint32_t PreStageId = 0, PreId = 0;
    int64_t PreBattlePower = 0;
    int32_t CostBP = 0;
    uint32_t TicketId = 0, TicketNum = 0;
    Text Background;
    uint32_t StageId = 0;
    int32_t RaidDur = 0;
    uint16_t RecommendLv = 0;
    Text RecommendHero, RecommendSkill;  // ids between slashes
    int32_t BaseContribution = 0;
    float ContributionRate = 0;
    int32_t MaxHelpNum = 0, SkillProficiencyGet = 0;
    float MatchupSkillProficiencyAddRate = 0;
    uint32_t RainbowId = 0, GoldId = 0, SilverId = 0, CopperId = 0;  // the items of the reward boxes; below, how many each band brings
    uint32_t FindRainbowNum = 0, FindGoldNum = 0, FindSilverNum = 0, FindCopperNum = 0;
    uint32_t HelpRainbowNum = 0, HelpGoldNum = 0, HelpSilverNum = 0, HelpCopperNum = 0;
    uint32_t KillRainbowNum = 0, KillGoldNum = 0, KillSilverNum = 0, KillCopperNum = 0;
    uint32_t OneRainbowNum = 0, OneGoldNum = 0, OneSilverNum = 0, OneCopperNum = 0;
    uint32_t TwoRainbowNum = 0, TwoGoldNum = 0, TwoSilverNum = 0, TwoCopperNum = 0;
    uint32_t ThreeRainbowNum = 0, ThreeGoldNum = 0, ThreeSilverNum = 0, ThreeCopperNum = 0;
    uint32_t FourEightRainbowNum = 0, FourEightGoldNum = 0, FourEightSilverNum = 0, FourEightCopperNum = 0;
    uint32_t NineTenRainbowNum = 0, NineTenGoldNum = 0, NineTenSilverNum = 0, NineTenCopperNum = 0;
    uint32_t ElevenTwentyRainbowNum = 0, ElevenTwentyGoldNum = 0, ElevenTwentySilverNum = 0, ElevenTwentyCopperNum = 0;
    uint32_t JoinRainbowNum = 0, JoinGoldNum = 0, JoinSilverNum = 0, JoinCopperNum = 0;

    Array<uint32_t> RecommendHeros, RecommendSkills;

    int32_t GetAddSkillProficiency(bool isCounter) const;
    /// The reward boxes of a band, the best first.
    Array<Ref<BaseItem>> RewardOf(RaidRewardBand band) const;
    /// Whether the band has any boxes. `RewardOf` leaves out those without an item.
    bool HasReward(RaidRewardBand band) const;
    /// The rewards of one participant, a list for each `RaidRewardBand`.
    std::array<Array<Ref<BaseItem>>, 10> GetRaidReward(const RaidData& raid, const Array<Ref<RaidDmgData>>& raidDmgs,
                                                       const RaidDmgData& selfRaidDmg) const;
    bool OnLoadFinished();

    uint32_t Index() const { return Id; }
    ROW(RaidBossSetting)
};

/// The bosses of an event, and those of a difficulty.
struct RaidBossGroup final : IGameSettingGroup {
    Array<Row<RaidBossSetting>> GetRaidBossSettings(uint32_t arriveId) const { return _byArrive.Find(arriveId); }
    Array<Row<RaidBossSetting>> GetRaidBossSettings(RaidBossDifficulty difficulty) const { return _byDifficulty.Find(difficulty); }

    void ClearGroup() override;
    void SetGroup(const GameSettingContext& context) override;

private:
    GroupIndex<&RaidBossSetting::ArriveId> _byArrive;
    GroupIndex<&RaidBossSetting::Difficulty> _byDifficulty;
};

}  // namespace game
