#pragma once

#include "protocol/records/Battles.h"
#include "rules/battle/BattleEquip.h"
#include "rules/battle/BuffAttribute.h"
#include "rules/heroes/HeroRows.h"

namespace game {

struct DamageInfo;
enum class ParameterDefine : uint32_t;

/// A list of skills in which each id is unique.
class SkillMap {
public:
    /// Replaces the skill with the same id, or adds this one at the end.
    void Set(Ref<SkillInfo> skill);
    Ref<SkillInfo> Find(uint32_t skillId) const;
    const Array<Ref<SkillInfo>>& Values() const { return _skills; }
    auto begin() const { return _skills.begin(); }
    auto end() const { return _skills.end(); }

private:
    Array<Ref<SkillInfo>> _skills = Empty;
};

/// A hero or monster in a battle. Screens also make one to show a hero's stats and battle power. Once the unit is built, only buffs change
/// its stats.
class BattleUnit : public BuffAttribute {
public:
    BattleUnit() = default;
    /// A hero as screens show it: without equipment, buffs and HP.
    BattleUnit(const GameSettingContext& settings, const Ref<HeroData>& data);
    /// A hero in battle.
    BattleUnit(const GameSettingContext& settings, const Ref<CreateBattleHero>& data, int32_t position,
               const Array<Ref<ExtraSkill>>& extraSkills);
    BattleUnit(const GameSettingContext& settings, const Ref<CreateBattleMonster>& data);

    Guid UniqueId;
    Guid AccountId;
    uint32_t Id = 0;  // of the hero or monster row
    uint32_t PicId = 0, SDPicId = 0, VoiceId = 0;
    Text Name = "";
    int32_t Level = 1;
    int64_t Exp = 0;
    int64_t BattlePower = 0;  // as of the last `InitializeBattlePower`
    int32_t RankLevel = 0;
    int64_t RankLevelExp = 0;
    int32_t FavorabilityLevel = 0;
    int64_t FavorabilityLevelExp = 0;
    int32_t BreakthroughLevel = 0;
    RareType Rare {};
    ElementType Element {};
    ArmsType Arms {};
    bool IsHero = false;
    bool IsLeft = false;
    bool IsBoss = false;
    int32_t InitialPosition = 0;  // the slot, from 0
    // How the battle screen draws it.
    float SDTopOffset = 0, BodyX = 0, BodyY = 0, FaceX = 0, FaceY = 0, SDScale = 0, ShadowScaleX = 0, ShadowScaleY = 0, HitDistance = 0;
    Text TotemIconName;
    Text DebutPath;
    Ref<SkillInfo> NormalAtk;
    Ref<SkillInfo> AceSkill;
    int32_t MaxST = 1000;
    int64_t StartHP = 0;
    int64_t CumulativeDamage = 0;           // dealt by the unit in this battle
    bool IsDeadTrigger = false;             // its death has already fired trigger skills
    bool IsDeadShow = false;                // its death is final
    bool ToCoverAttack = true;              // the player allows it cover attacks
    bool ThisRundIsUseCoverAttack = false;  // it has made its cover attack of this round

    // Building.
    void InitializeHero(const GameSettingContext& settings, const Ref<HeroData>& data);
    void InitializeMonster(const GameSettingContext& settings, const Ref<CreateBattleMonster>& data);
    /// Call it only once. `BattlePower` counts the equipment after the next `InitializeBattlePower`.
    void InitializeEquip(const GameSettingContext& settings, const Array<Ref<EquipData>>& equips);
    void InitializeExtraSkill(const GameSettingContext& settings, const Array<Ref<ExtraSkill>>& extraSkills);
    bool CheckExtraTarget(const ExtraSkill& extraSkill) const;
    /// Adds the buffs of the passive skills.
    void InitialzeBuff(const GameSettingContext& settings);
    void ReCalculateBuff();
    /// Starts with `startHP`, or with full HP if it equals `defaultHP`.
    void InitializeHP(int64_t startHP, int64_t defaultHP);
    void InitializeST(int32_t startST) { SetST(_st + startST); }
    void AddInitialST() { SetST(_st + _bonus.InitialST); }
    void InitializeBattlePower();
    void InitializeIsLeft(bool isLeft) { IsLeft = isLeft; }

    // Stats.
    int64_t HP() const { return _hP; }
    void SetHP(int64_t hp);
    bool IsAlive() const { return _hP > 0; }
    int64_t MaxHP() const { return _maxHP; }
    Decimal HPRate() const;
    /// `HPRate` in whole percent, rounded down.
    int32_t HPPercent() const;
    int32_t ST() const { return _st; }
    void SetST(int32_t st);
    Decimal STRate() const;
    /// The ST as a share of the ace skill's cost; at least 1 when they suffice.
    Decimal AceSTRate() const;
    int32_t Atk() const { return _unitAtk + _potentialAdd.AtkAdd; }
    const Decimal& AtkRate() const { return _bonus.AtkRate; }
    int32_t BaseAtk() const;
    const Decimal& BuffAtkRate() const { return Totals().Atk; }
    const Decimal& AceSkillDamageRate() const { return Totals().AceSkillDamageRate; }
    int32_t Def() const { return _unitDef + _potentialAdd.DefAdd; }
    Decimal DefRate() const;
    int32_t BaseDef() const;
    const Decimal& BuffDef() const { return Totals().Def; }
    Decimal Crit() const;
    Decimal CritDamage() const;
    Decimal NegativeBuffHit() const;
    Decimal AntiNegativeBuff() const;
    const Decimal& PositiveBuffHitAdd() const { return Totals().PositiveBuffHitAdd; }
    const Decimal& NegativeBuffHitAdd() const { return Totals().NegativeBuffHitAdd; }
    int32_t DamageDec() const { return Totals().DamageDec; }
    int32_t Hate() const { return _unitHate + Totals().Hate; }
    const Decimal& HPRecoverRate() const { return Totals().HPRecoverRate; }
    int32_t HPRecoverAdd() const;
    const Decimal& STRecoverRate() const { return Totals().STRecoverRate; }
    int32_t STRecoverAdd() const;
    int32_t STAdd() const;
    int32_t ActionTimes() const { return std::max(_actionTimes + Totals().ActionTimes, 1); }

    // Slots 1 and 2 are both front and middle; slots 5 to 8, for monsters only, are none of these.
    bool IsFrontPosition() const { return InitialPosition >= 0 && InitialPosition <= 2; }
    bool IsMiddlePosition() const { return InitialPosition == 1 || InitialPosition == 2; }
    bool IsBackPosition() const { return InitialPosition == 3 || InitialPosition == 4; }

    const StimulatePotentialAdd& PotentialAdd() const { return _potentialAdd; }
    const Array<uint32_t>& Features() const { return _features; }
    bool HaveFeature(uint32_t feature) const { return _features.Contains(feature); }
    bool IsSameElement(ElementType element) const { return element == Element; }
    bool IsPartyMember(const BattleUnit& unit) const { return unit.IsLeft == IsLeft; }

    // The player's orders for automatic play.
    BattleCommandKind CommandKind() const { return _command.Kind; }
    BattleTargetType CommandTarget() const { return _command.Target; }
    BattlePositionType CommandPosition() const { return _command.Position; }
    const Ref<BattleUnitCommandCustom>& CommandCustom() const { return _command.Custom; }
    void UpdateCommandCustom(Ref<BattleUnitCommandCustom> custom) { _command.Custom = std::move(custom); }

    // Skills.
    const Array<Ref<SkillInfo>>& ActiveSkills() const { return _activeSkills.Values(); }
    const Array<Ref<SkillInfo>>& TriggerSkills() const { return _triggerSkills.Values(); }
    const Array<Ref<SkillInfo>>& PassiveSkills() const { return _passiveSkills.Values(); }
    Ref<SkillInfo> GetSkill(uint32_t skillId) const;
    /// The skills that a player can choose.
    Array<Ref<SkillInfo>> GetBattleSkills() const;
    Array<Ref<SkillInfo>> GetAllSkills() const;
    /// Checks only the ST.
    bool CanUseSkill(const Ref<SkillInfo>& skill) const { return skill && _st >= skill->Xml().CostST; }
    bool CanUseAceSkill() const { return CanUseSkill(AceSkill); }
    void UseSkillCost(const Ref<SkillInfo>& skill);
    void UpdateSkill(const Ref<SkillInfo>& skill);
    void AfterUseSkill(uint32_t skillId);
    /// Lets a trigger skill fire again that was refused because the unit is sealed or cannot act.
    void AfterUseSkillWithDontActive(uint32_t skillId);
    void SkillCDDec(int32_t round);
    /// Whether the trigger skill waits for `condition` on the unit `refer`.
    bool AnswersTo(const SkillInfo& skill, SkillConditionType condition, const BattleUnit& refer) const {
        return skill.ConditionInfo.Condition == condition && IsConcerned(skill, refer);
    }

    // Buffs, beside what `BuffAttribute` has.
    /// Draws if there is a `seed` and the chance is below 1. If an immunity blocks the buff, all immunities lose a use.
    AddResult CanAddBuff(Random* seed, const Decimal& skillHitRate, const Decimal& negativeBuffHitRate,
                         const Decimal& positiveBuffHitRateAdd, const Decimal& negativeBuffHitRateAdd, Row<BuffSetting> buffXml);
    using BuffAttribute::AddBuff;
    /// Adds the buff if its `Result` is `Success`.
    void AddBuff(const AddBuffInfo& info);
    bool RemoveBuffHit(Random* seed, const Decimal& skillHitRate, const Decimal& negativeBuffHitRate) const;
    /// The buffs that add another buff to whoever the unit hits.
    Array<Ref<Buff>> GetAtkAddBuff() const;
    /// The buff for cover attacks, if the player allows them. Only one with limited uses counts.
    Ref<Buff> CanCoverAttack() const;

    // Gains and losses.
    /// Adds ST with the unit's bonuses, and returns the gain before `MaxST` cuts it. Buffs that change or block gains lose a use.
    int32_t GainST(int32_t amount);
    /// Adds the ST for a hit: `fixed`, and the same share of `full` as the damage is of the maximum HP.
    void GainSTFromHit(int64_t damage, int64_t full, int32_t fixed);
    /// Applies `GetRoundBuffInfos` and takes a round from cooldowns and buffs. The model adds the unit to the records.
    Array<DamageInfo> RoundEnd();
    /// Applies recovery and the damage of buffs, and returns what they did.
    Array<DamageInfo> GetRoundBuffInfos();
    void Dead();
    /// Kills the unit if a death declaration has run out, and returns the HP that it had.
    std::optional<int64_t> GetDeathDeclaration();
    /// Draws the item that the unit drops; null for none.
    Ref<BaseItem> DiceDropItem(Random& seed) const;

    RECORD(BattleUnit)

private:
    int32_t _actionTimes = 1;
    SkillMap _activeSkills, _triggerSkills, _passiveSkills;
    Array<uint32_t> _features = Empty;
    StatBonus _bonus;  // of favourability, rank, breakthrough, voice dramas and equipment
    StimulatePotentialAdd _potentialAdd;
    // From the row, the level and the equipment.
    int64_t _baseHP = 0;
    int32_t _unitAtk = 0, _unitDef = 0;
    int64_t _maxHP = 0;
    int64_t _hP = 0;
    int32_t _st = 0;
    int32_t _aceSkillCostST = 1000;
    Decimal _maxDefRate = Decimal(95) / 100, _miniDefRate;
    // 0 for heroes; monsters have them in their row.
    Decimal _unitNegativeBuffHit, _unitAntiNegativeBuff;
    int32_t _unitHPRecoverAdd = 0, _unitSTRecoverAdd = 0, _unitSTAdd = 0;
    int32_t _unitHate = 100;
    BattleUnitCommand _command;
    int32_t _skillLevelSum = 0;
    DropItemInfo _dropItemInfo;

    void CalculateMaxHP();
    void ReadDefRateLimits(const GameSettingContext& settings);
    /// Adds the hero's skills and returns the sum of the levels of the open ones. The skill at place i opens when `now` reaches the
    /// parameter `gates[i]`.
    int32_t AddSkills(const GameSettingContext& settings, const HeroData& data, const Array<uint32_t>& skillIds, int32_t now,
                      std::span<const ParameterDefine> gates, SkillMap& skills);
    Ref<SkillInfo> MakeSkill(const GameSettingContext& settings, const HeroData& data, uint32_t skillId) const;
    bool IsConcerned(const SkillInfo& skill, const BattleUnit& refer) const;
    Decimal AddedCrit() const;
    Decimal AddedCritDamage() const;
};

}  // namespace game
