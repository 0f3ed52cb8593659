#pragma once

#include "protocol/records/Battles.h"
#include "rules/battle/BattleEquip.h"
#include "rules/battle/BuffAttribute.h"
#include "rules/heroes/HeroRows.h"

namespace game {

struct DamageInfo;
enum class ParameterDefine : uint32_t;

/// Skills by their ids, in the order in which each id came first.
class SkillMap {
public:
    /// Takes the place of a skill with the same id.
    void Set(Ref<SkillInfo> skill);
    Ref<SkillInfo> Find(uint32_t skillId) const;
    const Array<Ref<SkillInfo>>& Values() const { return _skills; }
    auto begin() const { return _skills.begin(); }
    auto end() const { return _skills.end(); }

private:
    Array<Ref<SkillInfo>> _skills = Empty;
};

/// A fighter of a battle. Outside battles it is what tells a hero's stats and battle power. What can be asked of its buffs can be
/// asked of the unit. All that its stats depend on is fixed when it is built, except for the buffs.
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
    int64_t CumulativeDamage = 0;           // that it has dealt in this battle
    bool IsDeadTrigger = false;             // its death has queued its triggers
    bool IsDeadShow = false;                // its death is final
    bool ToCoverAttack = true;              // the player lets it cover
    bool ThisRundIsUseCoverAttack = false;  // it has covered in this round

    // Building.
    void InitializeHero(const GameSettingContext& settings, const Ref<HeroData>& data);
    void InitializeMonster(const GameSettingContext& settings, const Ref<CreateBattleMonster>& data);
    /// Once for each unit. `InitializeBattlePower` afterwards counts the equipment in.
    void InitializeEquip(const GameSettingContext& settings, const Array<Ref<EquipData>>& equips);
    void InitializeExtraSkill(const GameSettingContext& settings, const Array<Ref<ExtraSkill>>& extraSkills);
    bool CheckExtraTarget(const ExtraSkill& extraSkill) const;
    /// Puts on the buffs of the passive skills.
    void InitialzeBuff(const GameSettingContext& settings);
    void ReCalculateBuff();
    /// `defaultHP` stands for full HP.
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
    /// The rate in whole percents, rounded down.
    int32_t HPPercent() const;
    int32_t ST() const { return _st; }
    void SetST(int32_t st);
    Decimal STRate() const;
    /// How much of the ace skill's cost it has.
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

    // These overlap, and most slots of the enemy's side are none of them.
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
    /// Those that a player can choose.
    Array<Ref<SkillInfo>> GetBattleSkills() const;
    Array<Ref<SkillInfo>> GetAllSkills() const;
    /// Whether it has the ST for the skill.
    bool CanUseSkill(const Ref<SkillInfo>& skill) const { return skill && _st >= skill->Xml().CostST; }
    bool CanUseAceSkill() const { return CanUseSkill(AceSkill); }
    void UseSkillCost(const Ref<SkillInfo>& skill);
    void UpdateSkill(const Ref<SkillInfo>& skill);
    void AfterUseSkill(uint32_t skillId);
    /// After a skill that was refused, since the unit is sealed or cannot act.
    void AfterUseSkillWithDontActive(uint32_t skillId);
    void SkillCDDec(int32_t round);
    /// Whether a trigger skill answers this event of a unit.
    bool AnswersTo(const SkillInfo& skill, SkillConditionType condition, const BattleUnit& refer) const {
        return skill.ConditionInfo.Condition == condition && IsConcerned(skill, refer);
    }

    // Buffs, beside what `BuffAttribute` has.
    AddResult CanAddBuff(Random* seed, const Decimal& skillHitRate, const Decimal& negativeBuffHitRate,
                         const Decimal& positiveBuffHitRateAdd, const Decimal& negativeBuffHitRateAdd, Row<BuffSetting> buffXml);
    using BuffAttribute::AddBuff;
    /// Only one that succeeded lands.
    void AddBuff(const AddBuffInfo& info);
    bool RemoveBuffHit(Random* seed, const Decimal& skillHitRate, const Decimal& negativeBuffHitRate) const;
    /// Those that put a further buff on whoever the unit hits.
    Array<Ref<Buff>> GetAtkAddBuff() const;
    /// The buff that lets the unit cover now; null when there is none.
    Ref<Buff> CanCoverAttack() const;

    // Gains and losses.
    /// Gives what it gained with its bonus. The buffs that change or block a gain count it, also when they block it.
    int32_t GainST(int32_t amount);
    /// What a hit gives: a share of `full`, as much as the damage takes of the HP, beside a fixed part.
    void GainSTFromHit(int64_t damage, int64_t full, int32_t fixed);
    /// What happens to the unit at the end of a round. The records are the model's to complete with the unit.
    Array<DamageInfo> RoundEnd();
    Array<DamageInfo> GetRoundBuffInfos();
    void Dead();
    /// The HP that the unit has just lost to a death declaration, if one has run out.
    std::optional<int64_t> GetDeathDeclaration();
    /// What the unit leaves behind; null for nothing.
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
    // A monster's own; heroes have none.
    Decimal _unitNegativeBuffHit, _unitAntiNegativeBuff;
    int32_t _unitHPRecoverAdd = 0, _unitSTRecoverAdd = 0, _unitSTAdd = 0;
    int32_t _unitHate = 100;
    BattleUnitCommand _command;
    int32_t _skillLevelSum = 0;
    DropItemInfo _dropItemInfo;

    void CalculateMaxHP();
    void ReadDefRateLimits(const GameSettingContext& settings);
    /// Adds skills of the hero; `gates` are the parameters that open those at the first places, once `now` reaches them. Gives the sum
    /// of the levels of the open ones.
    int32_t AddSkills(const GameSettingContext& settings, const HeroData& data, const Array<uint32_t>& skillIds, int32_t now,
                      std::span<const ParameterDefine> gates, SkillMap& skills);
    Ref<SkillInfo> MakeSkill(const GameSettingContext& settings, const HeroData& data, uint32_t skillId) const;
    bool IsConcerned(const SkillInfo& skill, const BattleUnit& refer) const;
    Decimal AddedCrit() const;
    Decimal AddedCritDamage() const;
};

}  // namespace game
