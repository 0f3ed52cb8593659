/*
 * Gives the field macros the names used to describe a battle, from the orders and custom commands
 * of its units to the waves that fight and the reasons why it can't be created. It also converts
 * between the general CreateBattleData and the smaller form that is stored for PVP. The two
 * conversions mirror each other: what one packs into the general parameters, the other takes out
 * again. A field needed after a stored battle is restored has to be added to both.
 */
#include "protocol/records/Battles.h"

#include "protocol/Fields.h"

namespace protocol {

// In BattleUnitCommandCustom an enum and the field that holds it differ only in the first letter:
// UseOrder is the type, useOrder the member. HPAddType and STAddType can both contain UseUnder_70P
// because the enums are nested and listed separately.
NESTED_ENUM_MEMBERS(OrderUnit, UnitKind, Empty, Left, Right)
FIELDS(OrderUnit, Kind, Position)
NESTED_ENUM_MEMBERS(BattleUnitCommandCustom, UseOrder, Ace, Skill)
NESTED_ENUM_MEMBERS(BattleUnitCommandCustom, TargetPositionOrder, Front, Middle, Rear)
NESTED_ENUM_MEMBERS(BattleUnitCommandCustom, TargetTypeOrder, Boss, Monster)
NESTED_ENUM_MEMBERS(BattleUnitCommandCustom, TargetHPOrder, Highest, Lowest)
NESTED_ENUM_MEMBERS(BattleUnitCommandCustom, NoUseType, None, DmgSkill, OnlyBuffSkill, HPAddSkill, STAddSKill, DmgAce, OnlyBuffAce,
                    HPAddAce, STAddAce)
NESTED_ENUM_MEMBERS(BattleUnitCommandCustom, SkillOrder, OnlyDmg, OnlyBuff, HaveBuff, HaveSkillCDDec, HaveRemoveBuff)
NESTED_ENUM_MEMBERS(BattleUnitCommandCustom, HPAddType, UseUnder_70P, UseUnder_50P, UseUnder_30P)
NESTED_ENUM_MEMBERS(BattleUnitCommandCustom, STAddType, UseUnder_70P, UseUnder_50P, UseUnder_30P)
FIELDS(BattleUnitCommandCustom, useCustom, useOrder, targetPositionOrder, targetTypeOrder, targetHPOrder, noUseTypes, skillOrder, hpAddType,
       stAddType)
NESTED_ENUM_MEMBERS(BattleOrder, OrderType, Wave_Initialize, Round_Initialize, Set_Unit_Use_Skill, Next_Team, Raid_Boss_OtherDmg,
                    Unit_Use_Skill, After_Unit_Use_Skill, After_Action_Get_Dead_Info, After_Action_Ruling, Round_End,
                    Round_End_Get_Dead_Info, Round_End_Ruling, Unit_CoverAttack)
RECORD_FIELDS("GameCore.ProtocolHandler.BattleOrder+UseSkillData", BattleOrder::UseSkillData, Attacker, Target, SkillId, toCoverAttack,
              setCommandCustom, commandCustom)
FIELDS(BattleOrder, Order, UseSkillDatas, LongValue)
FIELDS(BattleUnitCommand, Kind, Target, Position, Custom)
ENUM_MEMBERS(BattleKind, Normal, Tower, Expedition, PVP, GuildWar, Raid, ArriveBoss, DamageBattle, Temple)
FIELDS(CreateBattleHero, Hero, Position, StartHP, StartST, Equips, Command)
FIELDS(HeroWave, Heros)
FIELDS(CreateBattleMonster, UniqueId, MonsterGroupId, StartHP, StartST)
FIELDS(MonsterWave, Monsters)
FIELDS(CreateBattleData, Seed, Kind, Parameter1, Parameter2, Team, HeroWaves, MonsterWaves, ExtraSkills, RivalWaves)
FIELDS(CreateBattleDataForPVPStore, Seed, RivalIndex, SetId, HeroWaves, RivalWaves)
FIELDS(SetHeroCommandCustom, Id, CommandCustom)
ENUM_MEMBERS(CreateBattleResultType, Success, Character_Not_Find, Unknown_Battle_Kind, StageAreaSetting_Not_Find, StageArea_Close,
             Over_StageArea_Times, StageSetting_Not_Find, Stage_Close, Before_Stage_Not_Pass, Over_Stage_Times, Load_DBData_Fail,
             Account_Not_Find, AP_Not_Enough, Team_Has_No_Hero, HeroCanNotIn, HeroNeedNotIn, Tower_TeamIdError, Tower_TowerNotOpen,
             Tower_XmlNull, Tower_HeroDead, Tower_HeroCanNotIn, Tower_EXFloorPreFloorNotArrive, Tower_HeroNeedNotIn, Tower_StageXmlNull,
             Expedition_TeamIdError, Expedition_DataNull, Expedition_SelectFalse, Expedition_XmlNull, Expedition_StageXmlNull,
             Expedition_HeroDead, Expedition_HeroCanNotIn, Expedition_HeroNeedNotIn, PVP_Not_Open, PVP_OpenData_NoData,
             PVP_OpenData_Calculate, PVP_OpenData_WaitOpen, PVP_DataError, PVP_NoSelfPVP, PVP_TimesNotEnough, PVP_TargetIndexError,
             PVP_TargetIdEmpty, PVP_TargetDataEmpty, PVP_TargetBotXmlNull, PVP_TargetTeamNull, PVP_RepeatHero, GuildWarGuerrilla_NoGuild,
             GuildWarGuerrilla_XmlError, GuildWarGuerrilla_NoOpen, GuildWarGuerrilla_NoBoss, GuildWarGuerrilla_BossAlive, Arrive_XmlError,
             Arrive_NoOpen, Before_PlayerLv_Not_Pass, Temple_TeamIdError, Temple_NotOpen, Temple_XmlNull, Temple_StageXmlNull,
             Temple_StageXmlError, Temple_HeroCanNotIn, Temple_HeroNeedNotIn)

Ref<CreateBattleDataForPVPStore> CreateBattleData::ToPVPStoreData() const {
    // Gives the general parameters their PVP meaning: with Parameter1 = 3 and Parameter2 = 7, the
    // result has RivalIndex 3 and SetId 7. Kind, Team, MonsterWaves and ExtraSkills are not
    // carried over, and Kind isn't checked, so call this for PVP battles only.
    return New<CreateBattleDataForPVPStore>(
        {.Seed = Seed, .RivalIndex = Parameter1, .SetId = Parameter2, .HeroWaves = HeroWaves, .RivalWaves = RivalWaves});
}

// Rebuilds a battle from its stored form, the reverse of ToPVPStoreData: RivalIndex 3 and SetId 7
// become Parameter1 = 3 and Parameter2 = 7 again, and the same Seed is kept.
Ref<CreateBattleData> CreateBattleDataForPVPStore::ToBattleData() const {
    // Kind is set outright because the stored form has no such field. Members that aren't named,
    // such as Team, MonsterWaves and ExtraSkills, keep their defaults. Designated initializers
    // must follow the order of declaration, so moving a member in the struct means moving it here
    // too.
    return New<CreateBattleData>({.Seed = Seed,
                                  .Kind = BattleKind::PVP,
                                  .Parameter1 = RivalIndex,
                                  .Parameter2 = SetId,
                                  .HeroWaves = HeroWaves,
                                  .RivalWaves = RivalWaves});
}

}  // namespace protocol
