#pragma once

#include "protocol/Message.h"
#include "protocol/SharedKeys.h"
#include "protocol/records/Equips.h"
#include "protocol/records/Heroes.h"

namespace game {
class GameSettingContext;
}

namespace protocol {

/// A place on one of the two sides.
struct OrderUnit : ProtocolBase {
    enum class UnitKind : uint8_t { Empty, Left, Right };

    UnitKind Kind {};
    uint8_t Position = 0;
    MESSAGE(OrderUnit)
};
ENUM(OrderUnit::UnitKind)

/// What a hero prefers in automatic battles, as the player set it.
struct BattleUnitCommandCustom : ProtocolBase {
    enum class UseOrder : int32_t { Ace, Skill };
    enum class TargetPositionOrder : int32_t { Front, Middle, Rear };
    enum class TargetTypeOrder : int32_t { Boss, Monster };
    enum class TargetHPOrder : int32_t { Highest, Lowest };
    enum class NoUseType : int32_t { None, DmgSkill, OnlyBuffSkill, HPAddSkill, STAddSKill, DmgAce, OnlyBuffAce, HPAddAce, STAddAce };
    enum class SkillOrder : int32_t { OnlyDmg, OnlyBuff, HaveBuff, HaveSkillCDDec, HaveRemoveBuff };
    enum class HPAddType : int32_t { UseUnder_70P, UseUnder_50P, UseUnder_30P };
    enum class STAddType : int32_t { UseUnder_70P, UseUnder_50P, UseUnder_30P };

    bool useCustom = false;
    UseOrder useOrder {};
    TargetPositionOrder targetPositionOrder {};
    TargetTypeOrder targetTypeOrder {};
    TargetHPOrder targetHPOrder {};
    Array<NoUseType> noUseTypes;
    SkillOrder skillOrder {};
    HPAddType hpAddType {};
    STAddType stAddType {};
    MESSAGE(BattleUnitCommandCustom)
};
ENUM(BattleUnitCommandCustom::UseOrder)
ENUM(BattleUnitCommandCustom::TargetPositionOrder)
ENUM(BattleUnitCommandCustom::TargetTypeOrder)
ENUM(BattleUnitCommandCustom::TargetHPOrder)
ENUM(BattleUnitCommandCustom::NoUseType)
ENUM(BattleUnitCommandCustom::SkillOrder)
ENUM(BattleUnitCommandCustom::HPAddType)
ENUM(BattleUnitCommandCustom::STAddType)

/// One recorded step of a battle. Replaying the steps gives the same end.
struct BattleOrder : ProtocolBase {
    enum class OrderType : uint8_t {
        Wave_Initialize,
        Round_Initialize,
        Set_Unit_Use_Skill,
        Next_Team,
        Raid_Boss_OtherDmg,
        Unit_Use_Skill,
        After_Unit_Use_Skill,
        After_Action_Get_Dead_Info,
        After_Action_Ruling,
        Round_End,
        Round_End_Get_Dead_Info,
        Round_End_Ruling,
        Unit_CoverAttack,
    };

    struct UseSkillData {
        Ref<OrderUnit> Attacker;
        Ref<OrderUnit> Target;
        uint32_t SkillId = 0;
        bool toCoverAttack = false;
        bool setCommandCustom = false;
        Ref<BattleUnitCommandCustom> commandCustom;
        RECORD(UseSkillData)
    };

    OrderType Order = OrderType::Set_Unit_Use_Skill;
    Array<Ref<UseSkillData>> UseSkillDatas = Empty;
    int64_t LongValue = 0;  // the damage of other players, at `Raid_Boss_OtherDmg`
    MESSAGE(BattleOrder)
};
ENUM(BattleOrder::OrderType)

struct BattleUnitCommand : ProtocolBase {
    BattleCommandKind Kind {};
    BattleTargetType Target {};
    BattlePositionType Position = BattlePositionType::Front;
    Ref<BattleUnitCommandCustom> Custom;
    MESSAGE(BattleUnitCommand)
};

enum class BattleKind : uint8_t { Normal, Tower, Expedition, PVP, GuildWar, Raid, ArriveBoss, DamageBattle, Temple };
ENUM(BattleKind)

struct CreateBattleHero : ProtocolBase {
    Ref<HeroData> Hero;
    uint8_t Position = 0;
    int64_t StartHP = -1;  // -1: full
    int32_t StartST = 0;
    Array<Ref<EquipData>> Equips = Empty;
    Ref<BattleUnitCommand> Command;
    MESSAGE(CreateBattleHero)
};

struct HeroWave : ProtocolBase {
    Array<Ref<CreateBattleHero>> Heros = Empty;
    MESSAGE(HeroWave)
};

struct CreateBattleMonster : ProtocolBase {
    Guid UniqueId;
    uint32_t MonsterGroupId = 0;
    int64_t StartHP = -1;  // -1: full
    int32_t StartST = 0;
    MESSAGE(CreateBattleMonster)
};

struct MonsterWave : ProtocolBase {
    Array<Ref<CreateBattleMonster>> Monsters = Empty;

    /// The waves of a monster group in their order. -1 leaves its boss at full HP. Written in `rules/`, since it reads the tables.
    static Array<Ref<MonsterWave>> GenerateMonsterWave(const game::GameSettingContext& settings, uint32_t monsterGroupId,
                                                       int64_t bossStartHP = -1);

    MESSAGE(MonsterWave)
};

struct CreateBattleDataForPVPStore;

/// Everything that a battle starts from; with the same steps it always ends the same.
struct CreateBattleData : ProtocolBase {
    int32_t Seed = 0;  // of the random generator
    BattleKind Kind {};
    uint32_t Parameter1 = 0;  // what both parameters mean depends on the kind
    uint32_t Parameter2 = 0;
    uint32_t Team = 0;
    Array<Ref<HeroWave>> HeroWaves = Empty;
    Array<Ref<MonsterWave>> MonsterWaves = Empty;
    Array<Ref<ExtraSkill>> ExtraSkills = Empty;
    Array<Ref<HeroWave>> RivalWaves = Empty;

    /// The part that the replay of a battle between players needs.
    Ref<CreateBattleDataForPVPStore> ToPVPStoreData() const;

    MESSAGE(CreateBattleData)
};

/// A battle between players as reports keep it.
struct CreateBattleDataForPVPStore {
    int32_t Seed = 0;
    uint32_t RivalIndex = 0;
    uint32_t SetId = 0;
    Array<Ref<HeroWave>> HeroWaves = Empty;
    Array<Ref<HeroWave>> RivalWaves = Empty;

    Ref<CreateBattleData> ToBattleData() const;

    RECORD(CreateBattleDataForPVPStore)
};

struct SetHeroCommandCustom : ProtocolBase {
    Guid Id;  // the hero's `UniqueId`
    Ref<BattleUnitCommandCustom> CommandCustom;
    MESSAGE(SetHeroCommandCustom)
};

enum class CreateBattleResultType : uint8_t {
    Success = 1,
    Character_Not_Find,
    Unknown_Battle_Kind,
    StageAreaSetting_Not_Find,
    StageArea_Close,
    Over_StageArea_Times,
    StageSetting_Not_Find,
    Stage_Close,
    Before_Stage_Not_Pass,
    Over_Stage_Times,
    Load_DBData_Fail,
    Account_Not_Find,
    AP_Not_Enough,
    Team_Has_No_Hero,
    HeroCanNotIn,
    HeroNeedNotIn,
    Tower_TeamIdError,
    Tower_TowerNotOpen,
    Tower_XmlNull,
    Tower_HeroDead,
    Tower_HeroCanNotIn,
    Tower_EXFloorPreFloorNotArrive,
    Tower_HeroNeedNotIn,
    Tower_StageXmlNull,
    Expedition_TeamIdError,
    Expedition_DataNull,
    Expedition_SelectFalse,
    Expedition_XmlNull,
    Expedition_StageXmlNull,
    Expedition_HeroDead,
    Expedition_HeroCanNotIn,
    Expedition_HeroNeedNotIn,
    PVP_Not_Open,
    PVP_OpenData_NoData,
    PVP_OpenData_Calculate,
    PVP_OpenData_WaitOpen,
    PVP_DataError,
    PVP_NoSelfPVP,
    PVP_TimesNotEnough,
    PVP_TargetIndexError,
    PVP_TargetIdEmpty,
    PVP_TargetDataEmpty,
    PVP_TargetBotXmlNull,
    PVP_TargetTeamNull,
    PVP_RepeatHero,
    GuildWarGuerrilla_NoGuild,
    GuildWarGuerrilla_XmlError,
    GuildWarGuerrilla_NoOpen,
    GuildWarGuerrilla_NoBoss,
    GuildWarGuerrilla_BossAlive,
    Arrive_XmlError,
    Arrive_NoOpen,
    Before_PlayerLv_Not_Pass,
    Temple_TeamIdError,
    Temple_NotOpen,
    Temple_XmlNull,
    Temple_StageXmlNull,
    Temple_StageXmlError,
    Temple_HeroCanNotIn,
    Temple_HeroNeedNotIn,
};
ENUM(CreateBattleResultType)

}  // namespace protocol
