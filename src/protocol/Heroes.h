/*
 * Declares the messages that load, change and strengthen a player's heroes. A request is tied to
 * its reply through M2CBack and gets back a Result, with the changed records where the reply has
 * fields for them. M2C_LoadHero and M2C_UpdateHero answer no request here: the first holds whole
 * lists of heroes, dialog awards and growth choices, the second just the heroes that changed or
 * went away. In the nested enums Success is 0, so a Result left alone reads as success.
 */
#pragma once

#include "protocol/Message.h"
#include "protocol/records/Account.h"
#include "protocol/records/Battles.h"
#include "protocol/records/Coins.h"
#include "protocol/records/Heroes.h"
#include "protocol/records/Quests.h"
#include "protocol/records/Rewards.h"

namespace protocol {

/// Raises potentials of a hero.
struct C2M_HeroStimulatePotential : M2CBack<struct M2C_HeroStimulatePotential> {
    Guid HeroId;
    // Several raises fit in one request, but the reply has a single Result and cannot say which
    // entry was refused.
    Array<Ref<HeroStimulatePotentialLevelAdd>> LevelAdds = Empty;
    MESSAGE(C2M_HeroStimulatePotential, M2CBack)
};

// Has OldHero but, unlike M2C_HeroStrengthen, no UpdateHero, so do not look for the hero's new
// state under that name here.
struct M2C_HeroStimulatePotential : ProtocolBase {
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        DataError,
        NoHero,
        NoGroupXmls,
        NoLevelXml,
        NoEnoughMoney,
        ItemAmountNotEnough,
        HeroLvLimit,
        PlayerLvLimit,
    };

    ResultType Result {};
    Ref<HeroData> OldHero;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    MESSAGE(M2C_HeroStimulatePotential)
};
ENUM(M2C_HeroStimulatePotential::ResultType)

struct C2M_HeroStimulatePotentialReset : M2CBack<struct M2C_HeroStimulatePotentialReset> {
    // Names the hero and nothing else, so a reset cannot be limited to some of the potentials.
    Guid HeroId;
    MESSAGE(C2M_HeroStimulatePotentialReset, M2CBack)
};

struct M2C_HeroStimulatePotentialReset : ProtocolBase {
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        DataError,
        NoHero,
        NoGroupXmls,
        NoLevelXml,
        ItemAmountNotEnough,
    };

    ResultType Result {};
    Ref<HeroData> OldHero;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    MESSAGE(M2C_HeroStimulatePotentialReset)
};
ENUM(M2C_HeroStimulatePotentialReset::ResultType)

/// Takes one or more steps that strengthen a hero.
struct C2M_HeroStrengthen : M2CBack<struct M2C_HeroStrengthen> {
    Guid HeroId;
    Array<Ref<HeroStrengthenData>> Datas = Empty;
    MESSAGE(C2M_HeroStrengthen, M2CBack)
};

struct M2C_HeroStrengthen : ProtocolBase {
    // This enum is not nested in the reply, which is why no ENUM line follows the struct.
    HeroStrengthenResultType Result {};
    // Together with UpdateHero this gives the state before and after, so the client can show the
    // difference without having kept a copy.
    Ref<HeroData> OldHero;
    Ref<CoinData> UpdateCoin;
    Ref<HeroData> UpdateHero;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    MESSAGE(M2C_HeroStrengthen)
};

/// Takes the awards of dialogs that were read.
struct C2M_GetHeroDialogAward : M2CBack<struct M2C_GetHeroDialogAward> {
    // One Result answers for the whole list; the reply has no field that tells which id it is
    // about.
    Array<uint32_t> HeroDialogIds;
    MESSAGE(C2M_GetHeroDialogAward, M2CBack)
};

struct M2C_GetHeroDialogAward : ProtocolBase {
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        DataError,
        HeroDialogXmlNull,
        NoHero,
        FavorabilityLevelNotReached,
    };

    ResultType Result {};
    Array<Ref<HeroGetDialogAwardData>> HeroGetDialogAwards = Empty;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    MESSAGE(M2C_GetHeroDialogAward)
};
ENUM(M2C_GetHeroDialogAward::ResultType)

/// Marks a story dialog of a hero as read.
struct C2M_GetHeroDialogRead : M2CBack<struct M2C_GetHeroDialogRead> {
    uint32_t HeroDialogId = 0;
    MESSAGE(C2M_GetHeroDialogRead, M2CBack)
};

struct M2C_GetHeroDialogRead : ProtocolBase {
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        HeroDialogXmlNull,
        NoHero,
        FavorabilityLevelNotReached,
        // IsRead is 6, a value that means FavorabilityLevelNotReached in M2C_GetHeroDialogAward.
        // Here that one is 5, because this list has no DataError.
        IsRead,
    };

    ResultType Result {};
    Array<Ref<HeroGetDialogAwardData>> HeroGetDialogAwards = Empty;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    MESSAGE(M2C_GetHeroDialogRead)
};
ENUM(M2C_GetHeroDialogRead::ResultType)

/// Raises a hero's affinity after a touch on the home screen.
struct C2M_HeroMainFavorability : M2CBack<struct M2C_HeroMainFavorability> {
    Guid HeroId;
    bool SpTouch = false;  // on a special area
    MESSAGE(C2M_HeroMainFavorability, M2CBack)
};

struct M2C_HeroMainFavorability : ProtocolBase {
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find, Hero_Not_Find, AmountNotEnough, Favorability_Level_Max };

    ResultType Result {};
    Ref<AccountExtensionData> AccountExtension;
    Ref<HeroData> UpdateHero;
    Ref<UpdateQuestData> UpdateQuest;
    // UpdateHero brings the hero as changed, so the client needs the earlier level to see whether
    // a new one was reached.
    int32_t OldFavorabilityLevel = 0;  // before the touch
    // Same flag as in the request, so the reply can be handled without looking the request up.
    bool SpTouch = false;
    MESSAGE(M2C_HeroMainFavorability)
};
ENUM(M2C_HeroMainFavorability::ResultType)

struct C2M_HeroUseFaceMask : M2CBack<struct M2C_HeroUseFaceMask> {
    Guid HeroId;
    // The wanted state, not a switch: sending true twice asks for the same thing twice.
    bool UseFaceMask = false;
    MESSAGE(C2M_HeroUseFaceMask, M2CBack)
};

struct M2C_HeroUseFaceMask : ProtocolBase {
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find, DataError, Hero_Not_Find };

    ResultType Result {};
    // A list although the request names one hero, so code that reads it must not count on exactly
    // one entry.
    Array<Ref<HeroData>> UpdateHeros = Empty;
    MESSAGE(M2C_HeroUseFaceMask)
};
ENUM(M2C_HeroUseFaceMask::ResultType)

struct M2C_LoadHero : ProtocolBase {
    Array<Ref<HeroData>> Heros = Empty;
    Array<Ref<HeroGetDialogAwardData>> HeroGetDialogAwards = Empty;
    Array<Ref<HeroSelectGrowSpData>> HeroSelectGrowSps = Empty;
    MESSAGE(M2C_LoadHero)
};

/// Stores what heroes prefer in automatic battles.
struct C2M_SetHeroCommandCustom : M2CBack<struct M2C_SetHeroCommandCustom> {
    // The element type SetHeroCommandCustom is a record; just the C2M_ in front tells this message
    // from it.
    Array<Ref<SetHeroCommandCustom>> Datas;
    MESSAGE(C2M_SetHeroCommandCustom, M2CBack)
};

// Brings no records back, so after Success the client has nothing but what it sent to update its
// own copy.
struct M2C_SetHeroCommandCustom : ProtocolBase {
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find, Hero_Not_Find };

    ResultType Result {};
    MESSAGE(M2C_SetHeroCommandCustom)
};
ENUM(M2C_SetHeroCommandCustom::ResultType)

/// Chooses further heroes for growth support.
struct C2M_SetHeroSelectGrowSp : M2CBack<struct M2C_SetHeroSelectGrowSp> {
    uint32_t GroupId = 0;
    // These ids are uint32_t, while the requests above name a hero by a Guid. The two kinds cannot
    // stand in for each other.
    Array<uint32_t> SelectHeroIds = Empty;
    MESSAGE(C2M_SetHeroSelectGrowSp, M2CBack)
};

struct M2C_SetHeroSelectGrowSp : ProtocolBase {
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        NoGroupXml,
        XmlTimeNotOpen,
        DataError,
        HaveHeroNotIn,
        NoHero,
        HeroIsUse,
        OverNum,
    };

    ResultType Result {};
    Array<Ref<HeroSelectGrowSpData>> HeroSelectGrowSps = Empty;
    MESSAGE(M2C_SetHeroSelectGrowSp)
};
ENUM(M2C_SetHeroSelectGrowSp::ResultType)

struct M2C_UpdateHero : ProtocolBase {
    Array<Ref<HeroData>> UpdateDatas;
    // A removed hero needs no more than its Guid, whereas UpdateDatas holds full records.
    Array<Guid> RemoveDatas;
    MESSAGE(M2C_UpdateHero)
};

}  // namespace protocol
