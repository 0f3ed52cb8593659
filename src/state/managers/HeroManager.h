#pragma once

#include "protocol/records/Heroes.h"
#include "settings/Experience.h"
#include "state/LoginManager.h"
#include "state/RecordStore.h"

namespace game {

class BattleUnit;
struct HeroSetting;
struct VoiceSetting;
enum class VoiceUse : uint8_t;

/// The player's heroes, which of their stories were read, and which heroes were picked for a bonus on their growth.
class HeroManager final : public LoginManager<HeroManager> {
public:
    void LoadHero(const Array<Ref<HeroData>>& heros, const Array<Ref<HeroGetDialogAwardData>>& heroGetDialogAwards,
                  const Array<Ref<HeroSelectGrowSpData>>& heroSelectGrowSps);
    void UpdateHero(const Array<Ref<HeroData>>& heros);
    void UpdateData(const Array<Ref<HeroGetDialogAwardData>>& heroGetDialogAwards);
    void UpdateData(const Array<Ref<HeroSelectGrowSpData>>& datas);
    void RemoveHeroData(const Array<Guid>& removeDatas);

    const Array<Ref<HeroData>>& Datas() const { return _heroes.All(); }
    /// The player's first hero of this kind; null without one.
    Ref<HeroData> GetHero(uint32_t heroId) const { return _firstOfKind.Find(heroId); }
    Ref<HeroData> GetHero(const Guid& id) const { return _heroes.Find(id); }
    int64_t CalTotalBattlePower() const;
    /// A record to show a hero whom the player need not own. Null without a row.
    static Ref<HeroData> CreateHero(Row<HeroSetting> heroXml, int32_t level);

    // Stories and voices.
    bool IsHaveGetDialogAward(uint32_t id) const { return _dialogs.Contains(id); }
    bool IsHaveGetDialogRead(uint32_t id) const { return _dialogs.ValueOf(id, &HeroGetDialogAwardData::IsRead); }
    /// Whether a story of the hero is open and its reward not yet taken.
    bool HaveHeroDialogTip(const Ref<HeroData>& hero) const;
    /// The lines that the hero may say now on any of these occasions.
    Array<Row<VoiceSetting>> GetVoiceXmls(uint32_t heroId, const Array<VoiceUse>& types) const;
    Row<VoiceSetting> GetVoiceXmlsRandomOne(uint32_t heroId, const Array<VoiceUse>& types) const;

    // Limits.
    static int32_t HeroMaxRankLevel();
    static int32_t HeroMaxFavorabilityLevel();
    static int32_t MaxSkillProficiency();
    static int32_t HeroMaxLevel(uint32_t heroId, int32_t breakthrougLevel);
    /// The highest level after the last breakthrough, whose number `breakthrougLevel` becomes.
    static int32_t HeroMaxBreakthroughMaxLevel(uint32_t heroId, int32_t& breakthrougLevel);
    bool IsHeroMaxRank(uint32_t heroId) const;
    static bool IsHeroMaxRank(const BattleUnit& hero);
    static bool IsHeroMaxFavorabilityLevel(const BattleUnit& hero);
    static bool IsHeroMaxSkillLevelAll(const BattleUnit& hero);
    // Whether the hero is at the highest level that all breakthroughs allow, those done so far, or those open at the player's level.
    static bool IsHeroMaxLevelWithMaxBreakthrough(const BattleUnit& hero);
    static bool IsHeroMaxLevelWithBreakthrough(const BattleUnit& hero);
    static bool IsHeroMaxLevelWithPlayerLevel(const BattleUnit& hero, int32_t playerLv);

    // The ranks and levels at which skills open.
    static int32_t PassiveSkill1RankLevel();
    static int32_t PassiveSkill2RankLevel();
    static int32_t PassiveSkill3RankLevel();
    static int32_t TriggerSkill1RankLevel();
    static int32_t ActiveSkill2HeroLevel();
    static int32_t ActiveSkill3HeroLevel();

    // Experience and potentials; see `HeroProcess`.
    static int64_t GetNextLevelExp(bool isEx, int32_t level);
    static int64_t GetNextRankExp(bool isEx, int32_t rank);
    static int64_t GetNextFavorabilityExp(bool isEx, int32_t favorability);
    static LevelExp HeroAddExp(bool isEx, int64_t addExp, int32_t maxLv, LevelExp now);
    static LevelExp HeroAddRankExp(bool isEx, int64_t addExp, int32_t maxLv, LevelExp now);
    static LevelExp HeroAddFavorabilityExp(bool isEx, int64_t addExp, int32_t maxLv, LevelExp now);
    static Array<HeroStimulatePotentialType> CalStimulatePotentialTypes();
    static int32_t GetStimulatePotentialLevel(HeroStimulatePotentialType type, const Ref<HeroData>& data);
    static uint32_t GetStimulatePotentialItemId(HeroStimulatePotentialType type);

    /// The campaign that gives picked heroes a bonus on their growth; 0 when none is open.
    static uint32_t GetSelectGrowSpId();
    Array<uint32_t> GetSelectGrowSpHeroIds(uint32_t groupId) const;
    static int32_t GetSelectGrowSpMaxNum(uint32_t groupId, int32_t playerLevel);

private:
    RecordStore<&HeroData::UniqueId> _heroes;
    RecordStore<&HeroData::HeroId> _firstOfKind;  // rebuilt after each change of `_heroes`
    RecordStore<&HeroGetDialogAwardData::HeroDialogId> _dialogs;
    RecordStore<&HeroSelectGrowSpData::GroupId> _growSps;

    void IndexKinds();
};

}  // namespace game
