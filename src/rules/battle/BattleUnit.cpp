#include "rules/battle/BattleUnit.h"

#include "libs/utilities/Utility.h"
#include "settings/ParameterSetting.h"
#include "settings/Texts.h"

namespace game {

RECORD_FIELDS("GameCore.Battles.BattleUnit", BattleUnit)

namespace {

const Decimal kUnitCrit = Decimal::Parse("0.05");
const Decimal kUnitCritDamage = Decimal::Parse("1.5");

// What a point of each stat is worth in battle power.
const Decimal kPowerOfHP = Decimal::Parse("0.14");
const Decimal kPowerOfAtk = Decimal::Parse("1.7");
const Decimal kPowerOfDef = Decimal::Parse("1.5");
const Decimal kPowerOfHPRecover = Decimal::Parse("0.34");
constexpr int32_t kPowerOfCrit = 2800, kPowerOfCritDamage = 1400, kPowerOfNegativeBuffHit = 2700, kPowerOfSTAdd = 7;
constexpr int32_t kPowerOfSkillLevel = 45, kPowerOfRankLevel = 50;

/// The parameters with the level or rank at which a hero's skill opens, by the skill's place in the row. Further skills are always open.
constexpr ParameterDefine kAlwaysOpen {};
constexpr ParameterDefine kActiveSkillGates[] {kAlwaysOpen, ParameterDefine::ActiveSkill2_Hero_Level,
                                               ParameterDefine::ActiveSkill3_Hero_Level};
constexpr ParameterDefine kTriggerSkillGates[] {ParameterDefine::TriggerSkill1_Rank_level, ParameterDefine::TriggerSkill2_Rank_level};
constexpr ParameterDefine kPassiveSkillGates[] {ParameterDefine::PassiveSkill1_Rank_Level, ParameterDefine::PassiveSkill2_Rank_Level,
                                                ParameterDefine::PassiveSkill3_Rank_Level};

/// Hero and monster rows name these columns alike.
template <class R>
void CopyLook(BattleUnit& unit, const R& row) {
    unit.SDTopOffset = row.SDTopOffset;
    unit.BodyX = row.BodyX;
    unit.BodyY = row.BodyY;
    unit.FaceX = row.FaceX;
    unit.FaceY = row.FaceY;
    unit.SDScale = row.SDScale;
    unit.ShadowScaleX = row.ShadowScaleX;
    unit.ShadowScaleY = row.ShadowScaleY;
    unit.HitDistance = row.HitDistance;
}

/// Copies identity, levels and looks.
void ReadHero(BattleUnit& unit, const HeroData& data, const HeroSetting& row, const HeroBookSetting& book) {
    unit.UniqueId = data.UniqueId;
    unit.Id = row.Id;
    unit.PicId = book.HeroPicId;
    unit.SDPicId = book.SDPicId;
    unit.VoiceId = book.Id;
    unit.Name = book.Name;
    unit.Level = data.Level;
    unit.Exp = data.Exp;
    unit.RankLevel = data.RankLevel;
    unit.RankLevelExp = data.RankLevelExp;
    unit.FavorabilityLevel = data.FavorabilityLevel;
    unit.FavorabilityLevelExp = data.FavorabilityExp;
    unit.BreakthroughLevel = data.BreakthroughLevel;
    unit.Rare = row.Rare;
    unit.Element = book.Element;
    unit.Arms = row.Arms;
    unit.TotemIconName = book.TotemIconName;
    CopyLook(unit, book);
}

void ReadMonster(BattleUnit& unit, const CreateBattleMonster& data, const MonsterSetting& row, const MonsterGroupSetting& group) {
    unit.UniqueId = data.UniqueId;
    unit.Id = row.Id;
    unit.PicId = unit.SDPicId = row.PicId;
    unit.VoiceId = row.VoiceId;
    unit.Name = row.Name;
    unit.Level = group.Level;
    unit.Element = row.Element;
    unit.IsBoss = group.IsBoss();
    unit.InitialPosition = static_cast<int32_t>(group.Position);
    unit.DebutPath = row.DebutPath;
    CopyLook(unit, row);
}

}  // namespace

void SkillMap::Set(Ref<SkillInfo> skill) {
    auto same = std::ranges::find(_skills, skill->SkillId(), &SkillInfo::SkillId);
    if (same == _skills.end()) {
        _skills.Add(std::move(skill));
    } else {
        *same = std::move(skill);
    }
}

Ref<SkillInfo> SkillMap::Find(uint32_t skillId) const {
    auto found = std::ranges::find(_skills, skillId, &SkillInfo::SkillId);
    return found == _skills.end() ? nullptr : *found;
}

BattleUnit::BattleUnit(const GameSettingContext& settings, const Ref<HeroData>& data) {
    InitializeHero(settings, data);
    InitializeBattlePower();
}

BattleUnit::BattleUnit(const GameSettingContext& settings, const Ref<CreateBattleHero>& data, int32_t position,
                       const Array<Ref<ExtraSkill>>& extraSkills) {
    if (!data) return;
    InitialPosition = position;
    InitializeHero(settings, data->Hero);
    if (data->Command) _command = *data->Command;
    InitializeEquip(settings, data->Equips);
    InitializeExtraSkill(settings, extraSkills);
    InitialzeBuff(settings);
    ReCalculateBuff();
    InitializeHP(data->StartHP, -1);
    InitializeST(data->StartST);
}

BattleUnit::BattleUnit(const GameSettingContext& settings, const Ref<CreateBattleMonster>& data) {
    InitializeMonster(settings, data);
    InitialzeBuff(settings);
    ReCalculateBuff();
    InitializeHP(data->StartHP, -1);
    InitializeST(data->StartST);
    InitializeBattlePower();
}

void BattleUnit::InitializeHero(const GameSettingContext& settings, const Ref<HeroData>& data) {
    IsHero = true;
    if (!data) return;
    Row<HeroSetting> row = settings.Hero.Find(data->HeroId);
    Row<HeroBookSetting> book = settings.HeroBook.Find(data->HeroId);
    if (!row || !book) return;

    ReadHero(*this, *data, *row, *book);
    _command.Kind = row->BattleCommand;
    _command.Target = row->BattleTarget;
    _command.Position = row->BattlePosition;

    NormalAtk = MakeSkill(settings, *data, row->NormalAtk);
    _skillLevelSum = AddSkills(settings, *data, row->ActiveSkills, Level, kActiveSkillGates, _activeSkills);
    AceSkill = MakeSkill(settings, *data, row->AceSkill);
    AddSkills(settings, *data, row->TriggerSkills, RankLevel, kTriggerSkillGates, _triggerSkills);
    // An EX hero's second trigger skill is always open, unless its record bars it.
    if (row->IsExHero() && data->RankLevelForExOri >= 0 && row->TriggerSkills.Count() > 1) {
        Ref<SkillInfo> second = _triggerSkills.Find(row->TriggerSkills[1]);
        if (second) second->SetOpenUseParameter(RankLevel, 0);
    }
    AddSkills(settings, *data, row->PassiveSkills, RankLevel, kPassiveSkillGates, _passiveSkills);
    _aceSkillCostST = AceSkill->Xml().CostST;
    _skillLevelSum += AceSkill->Level;

    _features = row->Features;
    _bonus += FavorabilityEffectAttribute(settings, row->FavorabilityEffectId, data->FavorabilityLevel);
    _bonus += RankUpEffectAttribute(settings, row->RankUpEffectId, data->RankLevel);
    _bonus += BreakthroughLevelEffectAttribute(settings, row->BreakthroughLevelEffectId, data->BreakthroughLevel);
    _bonus += ASMREffectAttribute(settings, data->HeroId, data->ARMS_Add);
    _potentialAdd.SetData(settings, *data);

    const Decimal growth = Level - 1;
    _baseHP = (row->InitialHP + row->HPAdd * growth).ToLong();
    _unitAtk = (row->InitialAtk + row->AtkAdd * growth).ToInt();
    _unitDef = (row->InitialDef + row->DefAdd * growth).ToInt();
    ReadDefRateLimits(settings);
    CalculateMaxHP();
}

int32_t BattleUnit::AddSkills(const GameSettingContext& settings, const HeroData& data, const Array<uint32_t>& skillIds, int32_t now,
                              std::span<const ParameterDefine> gates, SkillMap& skills) {
    int32_t openLevels = 0;
    for (size_t i = 0; i < skillIds.Count(); ++i) {
        Ref<SkillInfo> skill = MakeSkill(settings, data, skillIds[i]);
        if (i < gates.size() && gates[i] != kAlwaysOpen) skill->SetOpenUseParameter(now, GetIntParameter(settings, gates[i], 0));
        if (skill->IsOpenUse()) openLevels += skill->Level;
        skills.Set(std::move(skill));
    }
    return openLevels;
}

Ref<SkillInfo> BattleUnit::MakeSkill(const GameSettingContext& settings, const HeroData& data, uint32_t skillId) const {
    for (const Ref<HeroSkill>& record : data.Skills) {
        if (record && record->SkillId == skillId) return New(SkillInfo(settings, *record, Element));
    }
    return New(SkillInfo(settings, skillId, Element, 1, 0));
}

void BattleUnit::InitializeMonster(const GameSettingContext& settings, const Ref<CreateBattleMonster>& data) {
    IsHero = false;
    if (!data) return;
    Row<MonsterGroupSetting> group = settings.MonsterGroup.Find(data->MonsterGroupId);
    Row<MonsterSetting> row = group ? settings.Monster.Find(group->MonsterId) : nullptr;
    if (!row) return;

    ReadMonster(*this, *data, *row, *group);
    _actionTimes = static_cast<int32_t>(row->ActionTimes);

    auto make = [&](uint32_t skillId) { return New(SkillInfo(settings, skillId, Element, 1, 0)); };
    auto addSkills = [&](const Array<uint32_t>& skillIds, SkillMap& skills) {
        for (uint32_t skillId : skillIds) {
            if (skillId) skills.Set(make(skillId));
        }
    };
    NormalAtk = make(row->NormalAtk);
    addSkills(row->ActiveSkills, _activeSkills);
    addSkills(row->TriggerSkills, _triggerSkills);
    addSkills(row->PassiveSkills, _passiveSkills);
    if (row->AceSkill) {
        AceSkill = make(row->AceSkill);
        _aceSkillCostST = AceSkill->Xml().CostST;
    }

    _features = row->Features;
    const Decimal growth = Level - 1;
    _baseHP = (row->InitialHP + row->HPAdd * growth).ToLong();
    _unitAtk = (row->InitialAtk + row->AtkAdd * growth).ToInt();
    _unitDef = row->Def;
    _unitNegativeBuffHit = row->NegativeBuffHit;
    _unitAntiNegativeBuff = row->AntiNegativeBuff;
    _unitHPRecoverAdd = row->HPRecover;
    _unitSTRecoverAdd = row->STRecover;
    _unitSTAdd = row->STAdd;
    _dropItemInfo = {group->DropItemId, group->DropRate, group->DropAmount};
    ReadDefRateLimits(settings);
    CalculateMaxHP();
}

void BattleUnit::ReadDefRateLimits(const GameSettingContext& settings) {
    _maxDefRate = Decimal(GetIntParameter(settings, ParameterDefine::MaxDef, 0)) / 100;
    _miniDefRate = Decimal(GetIntParameter(settings, ParameterDefine::MiniDef, 0)) / 100;
}

void BattleUnit::InitializeEquip(const GameSettingContext& settings, const Array<Ref<EquipData>>& equips) {
    EquipAttributte equip;
    equip.Initialize(settings, equips, Id);
    _baseHP += equip.InitialHP;
    _unitAtk += equip.InitialAtk;
    _unitDef += equip.InitialDef;
    _bonus += equip;
    CalculateMaxHP();
    for (const Ref<SkillInfo>& skill : equip.PassiveSkills) _passiveSkills.Set(skill);
    for (const Ref<SkillInfo>& skill : equip.TriggerSkills) _triggerSkills.Set(skill);
}

void BattleUnit::InitializeExtraSkill(const GameSettingContext& settings, const Array<Ref<ExtraSkill>>& extraSkills) {
    for (const Ref<ExtraSkill>& extra : extraSkills) {
        if (!extra || !CheckExtraTarget(*extra)) continue;
        Ref<SkillInfo> skill = New(SkillInfo(settings, extra->SkillId, ElementType::None, extra->Level, 0));
        if (skill->Type() == SkillType::TriggerSkill) _triggerSkills.Set(skill);
        if (skill->Type() == SkillType::PassiveSkill) _passiveSkills.Set(skill);
    }
}

bool BattleUnit::CheckExtraTarget(const ExtraSkill& extraSkill) const {
    switch (extraSkill.Type) {
        case ExtraSkill::ExtraType::All: return true;
        case ExtraSkill::ExtraType::HeroId: return extraSkill.Target == Id;
        case ExtraSkill::ExtraType::HeroElement: return extraSkill.Target == static_cast<uint32_t>(Element);
        default: return false;
    }
}

void BattleUnit::InitialzeBuff(const GameSettingContext& settings) {
    for (const Ref<SkillInfo>& skill : _passiveSkills) {
        if (!skill->IsOpenUse()) continue;
        for (const SkillEffectInfo& effect : skill->EffectInfos) {
            if (!effect.IsBuffEffect()) continue;
            Row<BuffSetting> buff = settings.Buff.Find(static_cast<uint32_t>(effect.Parameter2));
            AddBuff(UniqueId, buff, skill->Level, effect.Parameter4, effect.Parameter5);
        }
    }
}

void BattleUnit::InitializeHP(int64_t startHP, int64_t defaultHP) {
    const int64_t maxHP = MaxHP();
    _hP = std::max<int64_t>(maxHP, 0);
    if (startHP != defaultHP && startHP < maxHP) _hP = Utility::Clamp(startHP, 0, maxHP);
    StartHP = _hP;
}

void BattleUnit::InitializeBattlePower() {
    const Decimal power = MaxHP() * kPowerOfHP + BaseAtk() * kPowerOfAtk + BaseDef() * kPowerOfDef + AddedCrit() * kPowerOfCrit +
                          AddedCritDamage() * kPowerOfCritDamage + HPRecoverAdd() * kPowerOfHPRecover + STAdd() * kPowerOfSTAdd +
                          NegativeBuffHit() * kPowerOfNegativeBuffHit + _skillLevelSum * kPowerOfSkillLevel + RankLevel * kPowerOfRankLevel;
    BattlePower = power.ToLong();
}

void BattleUnit::SetHP(int64_t hp) {
    _hP = Utility::Clamp(hp, 0, MaxHP());
}

void BattleUnit::SetST(int32_t st) {
    _st = Utility::Clamp(st, 0, MaxST);
}

void BattleUnit::ReCalculateBuff() {
    if (BuffAttribute::ReCalculateBuff()) CalculateMaxHP();
}

void BattleUnit::CalculateMaxHP() {
    int64_t withoutBuffs = (_baseHP * (1 + _bonus.HPRate)).ToLong() + _potentialAdd.HPAdd;
    _maxHP = (withoutBuffs * (1 + Totals().HPMaxAdd)).ToLong();
}

Decimal BattleUnit::HPRate() const {
    const int64_t maxHP = MaxHP();
    return maxHP < 1 ? 0 : Decimal(_hP) / maxHP;
}

int32_t BattleUnit::HPPercent() const {
    return _maxHP < 1 ? 0 : static_cast<int32_t>(static_cast<__int128>(_hP) * 100 / _maxHP);
}

Decimal BattleUnit::STRate() const {
    return MaxST < 1 ? 1 : Decimal(_st) / MaxST;
}

Decimal BattleUnit::AceSTRate() const {
    return _aceSkillCostST < 1 ? 1 : Decimal(_st) / _aceSkillCostST;
}

int32_t BattleUnit::BaseAtk() const {
    return (Atk() * (1 + AtkRate())).ToInt();
}

Decimal BattleUnit::DefRate() const {
    return std::max(std::min(_bonus.DefRate, _maxDefRate), _miniDefRate);
}

int32_t BattleUnit::BaseDef() const {
    return (Def() * (1 + DefRate())).ToInt();
}

Decimal BattleUnit::AddedCrit() const {
    return Totals().Crit + _bonus.Crit + _potentialAdd.CritAdd;
}

Decimal BattleUnit::Crit() const {
    return kUnitCrit + AddedCrit();
}

Decimal BattleUnit::AddedCritDamage() const {
    return Totals().CritDamageRate + _bonus.CritDamageRate + _potentialAdd.CritDamageAdd;
}

Decimal BattleUnit::CritDamage() const {
    return kUnitCritDamage + AddedCritDamage();
}

Decimal BattleUnit::NegativeBuffHit() const {
    return _unitNegativeBuffHit + _bonus.NegativeBuffHitRate + _potentialAdd.NegativeBuffHitAdd;
}

Decimal BattleUnit::AntiNegativeBuff() const {
    return _unitAntiNegativeBuff + _bonus.AntiNegativeBuffRate + _potentialAdd.AntiNegativeBuffAdd;
}

int32_t BattleUnit::HPRecoverAdd() const {
    return _unitHPRecoverAdd + Totals().HPRecoverAdd + _bonus.HPRecover + _potentialAdd.HPRecoverAdd;
}

int32_t BattleUnit::STRecoverAdd() const {
    return _unitSTRecoverAdd + Totals().STRecoverAdd + _bonus.STRecover + _potentialAdd.STRecoverAdd;
}

int32_t BattleUnit::STAdd() const {
    return _unitSTAdd + Totals().STAdd + _bonus.STAdd + _potentialAdd.STAdd;
}

}  // namespace game
