/*
 * Declares the messages about the player's account: login data, profile changes, titles, daily and
 * one-time gifts, and the power rankings. Each C2M request derives from `M2CBack` with its reply
 * type as argument, which ties the pair together at compile time; the M2C structs derive straight
 * from `ProtocolBase` and are either such replies or messages sent unasked. A reply carries a
 * `ResultType` of its own, followed by the account records or lists that the request may have
 * changed. The login message brings the extension record first, and later replies bring that
 * record again, so a receiver can replace its copy.
 */
#pragma once

#include "protocol/Message.h"
#include "protocol/SharedKeys.h"
#include "protocol/records/Account.h"
#include "protocol/records/DrawCards.h"
#include "protocol/records/Guilds.h"
#include "protocol/records/Rewards.h"
#include "protocol/records/Stamina.h"

namespace protocol {

/// Sent at login.
struct M2C_LoadAccountExtension : ProtocolBase {
    // The same record type returns in later replies, there as `AccountExtension` or
    // `AccountExtensionData`. The lists below are separate members, so a reply that carries only
    // the record says nothing about them.
    Ref<AccountExtensionData> Data;
    Array<Ref<VeteranReturnData>> VeteranReturns = Empty;
    Array<Ref<AccountLimitData>> AccountLimits = Empty;
    Array<Ref<MainWndAniSetData>> MainWndAniSets = Empty;
    MESSAGE(M2C_LoadAccountExtension)
};

/// Chooses the equipment that is sold as soon as it is obtained.
struct C2M_SetAutoEquipSellSet : M2CBack<struct M2C_SetAutoEquipSellSet> {
    // The type is qualified because the member has the same name. Without `protocol::` the name
    // would mean the type first and the member afterwards within one class, which C++ does not
    // allow.
    protocol::EquipRare EquipRare {};
    protocol::EquipKind EquipKind {};
    MESSAGE(C2M_SetAutoEquipSellSet, M2CBack)
};

// The base clause of the request above has already declared this name in the namespace, which is
// why the request can name a reply that is only defined here.
struct M2C_SetAutoEquipSellSet : ProtocolBase {
    // Values count up from 0, so `Success` is 0 and `DataError` is 4. Inserting a value in the
    // middle renumbers those after it; a new one belongs at the end.
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find, IsSetFlag, DataError };

    // Value-initialized to 0, which is `Success` here. A reply for a failed request must therefore
    // set the result explicitly.
    ResultType Result {};
    Ref<AccountExtensionData> AccountExtension;
    MESSAGE(M2C_SetAutoEquipSellSet)
};
// Stands after the struct because a nested enum can only be named from outside once its class is
// complete.
ENUM(M2C_SetAutoEquipSellSet::ResultType)

struct C2M_ChangeBirthday : M2CBack<struct M2C_ChangeBirthday> {
    uint32_t Birthday_Month = 0;
    uint32_t Birthday_Day = 0;
    MESSAGE(C2M_ChangeBirthday, M2CBack)
};

struct M2C_ChangeBirthday : ProtocolBase {
    // Counts from 1, unlike most results in this header: `Load_Db_Fail` is 2 and
    // `TooOftenUpdatePlayerInfo` is 5. The 0 that `Result {}` starts with matches no enumerator,
    // so a reply whose result was never set does not read as `Success`.
    enum class ResultType : uint8_t { Success = 1, Load_Db_Fail, Account_Not_Find, BirthdayError, TooOftenUpdatePlayerInfo };

    ResultType Result {};
    Ref<AccountData> UpdateAccount;
    Ref<AccountExtensionData> AccountExtension;
    MESSAGE(M2C_ChangeBirthday)
};
ENUM(M2C_ChangeBirthday::ResultType)

/// Changes the title that the player wears for an achievement.
struct C2M_ChangeDesignation : M2CBack<struct M2C_ChangeDesignation> {
    uint32_t NewDesignationId = 0;  // the quest that grants it
    MESSAGE(C2M_ChangeDesignation, M2CBack)
};

struct M2C_ChangeDesignation : ProtocolBase {
    // The three `Quest` values stand beside the title values because a title is identified by the
    // quest that grants it. `NoTitle` comes last, as 7.
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        QuestDataError,
        QuestXmlError,
        QuestNotFinish,
        DesignationNotChange,
        NoTitle,
    };

    ResultType Result {};
    // Sent next to the updated account, so that the receiver can tell which title was replaced
    // without having kept the earlier record.
    uint32_t OldDesignationId = 0;
    Ref<protocol::AccountData> AccountData;
    MESSAGE(M2C_ChangeDesignation)
};
ENUM(M2C_ChangeDesignation::ResultType)

struct C2M_ChangeMainBg : M2CBack<struct M2C_ChangeMainBg> {
    uint32_t MainBgId = 0;
    MESSAGE(C2M_ChangeMainBg, M2CBack)
};

struct M2C_ChangeMainBg : ProtocolBase {
    // Starts at 1 as in `M2C_ChangeBirthday`, with the same numbers except that 4 means
    // `MainBgError` here. The initial 0 of `Result` is again no valid outcome.
    enum class ResultType : uint8_t { Success = 1, Load_Db_Fail, Account_Not_Find, MainBgError, TooOftenUpdatePlayerInfo };

    ResultType Result {};
    Ref<AccountData> UpdateAccount;
    Ref<AccountExtensionData> AccountExtension;
    MESSAGE(M2C_ChangeMainBg)
};
ENUM(M2C_ChangeMainBg::ResultType)

struct M2C_LoadDesignation : ProtocolBase {
    // No `= Empty` here, so the list begins as whatever the default constructor of `Array` gives,
    // unlike the lists in the login message.
    Array<Ref<DesignationData>> Datas;
    Ref<DesignationRecordData> RecordData;
    MESSAGE(M2C_LoadDesignation)
};

/// Changes the title that the player wears in the guild.
struct C2M_SetGuildDesignation : M2CBack<struct M2C_SetGuildDesignation> {
    uint32_t DesignationId = 0;
    MESSAGE(C2M_SetGuildDesignation, M2CBack)
};

struct M2C_SetGuildDesignation : ProtocolBase {
    // Only the first three values agree with `M2C_ChangeDesignation`. The number 3, for example,
    // is `NoData` here and `QuestDataError` there, so a number has to be read with the type of its
    // reply.
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find, NoData, NoXml, CondNotComplete };

    ResultType Result {};
    Ref<AccountData> UpdateAccount;
    Ref<GuildLoadData> LoadData;
    MESSAGE(M2C_SetGuildDesignation)
};
ENUM(M2C_SetGuildDesignation::ResultType)

/// Takes one of the day's stamina gifts.
struct C2M_GetDailyAP : M2CBack<struct M2C_GetDailyAP> {
    // Since counting starts at 1, the default 0 names no gift and the sender has to fill this in.
    int32_t flagIndex = 0;  // from 1
    MESSAGE(C2M_GetDailyAP, M2CBack)
};

struct M2C_GetDailyAP : ProtocolBase {
    // A refusal can come from the stamina, the time, an earlier claim or a limit, each with its
    // own value from `AP_Is_Full` (3) to `AccountLimit` (6), so the client can explain which one
    // applied.
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        AP_Is_Full,
        TimeNotGet,
        AlreadyGet,
        AccountLimit,
        DataError,
    };

    ResultType Result {};
    // The stamina before the gift. The receiver needs it to show the gain, because the records
    // below hold only the updated state.
    int32_t OldAp = 0;
    Ref<AccountData> UpdateAccount;
    Ref<AccountExtensionData> AccountExtension;
    Ref<FatigueData> UpdateFatigue;
    MESSAGE(M2C_GetDailyAP)
};
ENUM(M2C_GetDailyAP::ResultType)

/// Takes a one-time reward that `C2M_SetSetAwardFlag` has unlocked.
struct C2M_GetSetAward : M2CBack<struct M2C_GetSetAward> {
    uint32_t SettingId = 0;
    MESSAGE(C2M_GetSetAward, M2CBack)
};

struct M2C_GetSetAward : ProtocolBase {
    // `AlreadyGet` is 3 and `DataError` is 4. The reply to the veteran request uses the same two
    // numbers the other way round: there `DataError` is 3 and `IsGet` is 4.
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find, AlreadyGet, DataError };

    ResultType Result {};
    Ref<AccountExtensionData> AccountExtension;
    // Qualified for the same reason as other members that share the name of their type: the
    // unqualified name would change its meaning inside the class.
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    MESSAGE(M2C_GetSetAward)
};
ENUM(M2C_GetSetAward::ResultType)

struct C2M_GetVeteranReturnsAward : M2CBack<struct M2C_GetVeteranReturnsAward> {
    // There is nothing to choose, so the request has no fields; its type alone says what is
    // wanted.
    MESSAGE(C2M_GetVeteranReturnsAward, M2CBack)
};

struct M2C_GetVeteranReturnsAward : ProtocolBase {
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find, DataError, IsGet };

    ResultType Result {};
    // Named after its type here, whereas the other replies in this header call this record
    // `AccountExtension`. Code that picks it up by name has to know both.
    Ref<protocol::AccountExtensionData> AccountExtensionData;
    Array<Ref<VeteranReturnData>> VeteranReturns = Empty;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    MESSAGE(M2C_GetVeteranReturnsAward)
};
ENUM(M2C_GetVeteranReturnsAward::ResultType)

/// Takes the gifts for the days of login.
struct C2M_LoginDaysLoginGiftGet : M2CBack<struct M2C_LoginDaysLoginGiftGet> {
    uint32_t GroupId = 0;
    MESSAGE(C2M_LoginDaysLoginGiftGet, M2CBack)
};

struct M2C_LoginDaysLoginGiftGet : ProtocolBase {
    // Past the common three come 3 `NoDefGroupId`, 4 `NoGroupXmls`, 5 `OverDay` and 6
    // `NoAwardGet`, so a group that cannot be resolved is told apart from one with nothing to
    // take.
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find, NoDefGroupId, NoGroupXmls, OverDay, NoAwardGet };

    ResultType Result {};
    Ref<AccountExtensionData> AccountExtension;
    Array<Ref<VeteranReturnData>> VeteranReturns = Empty;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    // Login gifts can include card draws, whose results have their own record type and so travel
    // apart from `ShowResult`.
    Array<Ref<DrawCardResultData>> DrawResults = Empty;
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    MESSAGE(M2C_LoginDaysLoginGiftGet)
};
ENUM(M2C_LoginDaysLoginGiftGet::ResultType)

/// Loads a page of a past month's power ranking.
struct C2M_PlayerHistoryRankingLoad : M2CBack<struct M2C_PlayerHistoryRankingLoad> {
    bool LoadRecord = false;  // also loads the list of months
    uint32_t LoadKey = 0;     // the month; 0 for the last one
    int32_t LoadIndex = 0;    // the page, from 0
    MESSAGE(C2M_PlayerHistoryRankingLoad, M2CBack)
};

struct M2C_PlayerHistoryRankingLoad : ProtocolBase {
    // There is no `Account_Not_Find`, unlike in the current ranking, which can also ask for the
    // rows around the player.
    enum class ResultType : uint8_t { Success, Load_Db_Fail };

    ResultType Result {};
    // Month and page are part of the reply, so rows can be filed under the right page even if
    // several requests are under way.
    uint32_t LoadKey = 0;
    int32_t LoadIndex = 0;
    // Ends the paging: a client asks for pages 0, 1, 2 and so on until this is true. It starts as
    // false, so the last page has to set it.
    bool LoadEnd = false;  // there is no further page
    // The list of months, which is wanted only if the request set `LoadRecord`.
    Array<Ref<MonthHistoryRankRecordData>> RecordData;
    Array<Ref<PlayerRankingData>> RankingDatas;
    MESSAGE(M2C_PlayerHistoryRankingLoad)
};
ENUM(M2C_PlayerHistoryRankingLoad::ResultType)

/// Loads the power ranking.
struct C2M_PlayerRankingLoad : M2CBack<struct M2C_PlayerRankingLoad> {
    bool SelfRankLoad = false;  // the rows around the player instead of the top
    MESSAGE(C2M_PlayerRankingLoad, M2CBack)
};

struct M2C_PlayerRankingLoad : ProtocolBase {
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find };

    ResultType Result {};
    // Both kinds of request are answered in the same `RankingDatas`; this flag tells the receiver
    // whether it holds the top or the rows around the player.
    bool SelfRankLoad = false;
    Array<Ref<PlayerRankingData>> RankingDatas;
    MESSAGE(M2C_PlayerRankingLoad)
};
ENUM(M2C_PlayerRankingLoad::ResultType)

struct C2M_Rename : M2CBack<struct M2C_Rename> {
    Text UpdateName;
    MESSAGE(C2M_Rename, M2CBack)
};

struct M2C_Rename : ProtocolBase {
    // An empty name and one of the wrong length are separate outcomes, `NameNull` (7) and
    // `NameLengthError` (6), so each can have its own message.
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        BannedWord,
        DataError,
        TooOftenUpdatePlayerInfo,
        NameLengthError,
        NameNull,
    };

    ResultType Result {};
    Ref<protocol::AccountData> AccountData;
    Ref<AccountExtensionData> AccountExtension;
    MESSAGE(M2C_Rename)
};
ENUM(M2C_Rename::ResultType)

struct C2M_SetMainHero : M2CBack<struct M2C_SetMainHero> {
    Guid HeroUid;
    MESSAGE(C2M_SetMainHero, M2CBack)
};

struct M2C_SetMainHero : ProtocolBase {
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find, No_Hero_Datas, No_HeroBook_Xml_Datas };

    ResultType Result {};
    Ref<AccountData> UpdateAccount;
    MESSAGE(M2C_SetMainHero)
};
ENUM(M2C_SetMainHero::ResultType)

/// Shows a hero or a sticker beside the player's name.
struct C2M_SetMainStickers : M2CBack<struct M2C_SetMainStickers> {
    // Decides which table `TarId` refers to. `Hero` is 0 and therefore the default, so a request
    // for a sticker must set the type as well as the number.
    enum class StickersType : uint32_t { Hero, Stickers };

    StickersType TarType {};
    uint32_t TarId = 0;
    MESSAGE(C2M_SetMainStickers, M2CBack)
};
ENUM(C2M_SetMainStickers::StickersType)

struct M2C_SetMainStickers : ProtocolBase {
    // The values 3 and 4 concern the `Hero` choice and 5 the `Stickers` choice, which mirrors the
    // two kinds of `TarType`.
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find, No_Hero_Datas, No_HeroBook_Xml_Datas, NoStickers_Xml_Datas };

    ResultType Result {};
    Ref<AccountData> UpdateAccount;
    MESSAGE(M2C_SetMainStickers)
};
ENUM(M2C_SetMainStickers::ResultType)

/// Stores what the home screen shows.
struct C2M_SetMainWndAniSet : M2CBack<struct M2C_SetMainWndAniSet> {
    // The whole list is sent rather than a single change, and the reply returns a list of the same
    // type.
    Array<Ref<MainWndAniSetData>> AniSets;
    MESSAGE(C2M_SetMainWndAniSet, M2CBack)
};

struct M2C_SetMainWndAniSet : ProtocolBase {
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find, DateError, No_Hero_Datas, No_HeroBook_Xml_Datas };

    ResultType Result {};
    Ref<AccountExtensionData> AccountExtension;
    Array<Ref<MainWndAniSetData>> MainWndAniSets = Empty;
    MESSAGE(M2C_SetMainWndAniSet)
};
ENUM(M2C_SetMainWndAniSet::ResultType)

/// Reports that the player has followed a link that brings a one-time reward.
struct C2M_SetSetAwardFlag : M2CBack<struct M2C_SetSetAwardFlag> {
    uint32_t SettingId = 0;
    MESSAGE(C2M_SetSetAwardFlag, M2CBack)
};

struct M2C_SetSetAwardFlag : ProtocolBase {
    // `IsSetFlag` is 3 here, the number that means `AlreadyGet` in `M2C_GetSetAward`. The two
    // requests are steps of one flow: the flag is set first, then the reward is taken with the
    // same `SettingId`.
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find, IsSetFlag, DataError };

    ResultType Result {};
    Ref<AccountExtensionData> AccountExtension;
    MESSAGE(M2C_SetSetAwardFlag)
};
ENUM(M2C_SetSetAwardFlag::ResultType)

/// Sent whenever the account has changed without a request.
struct M2C_UpdateAccount : ProtocolBase {
    // The same record type that the replies carry as `AccountData` or `UpdateAccount`, so a
    // receiver can treat pushed and requested changes alike.
    Ref<protocol::AccountData> AccountData;
    MESSAGE(M2C_UpdateAccount)
};

/// Changes the text of the player's profile.
struct C2M_UpdateMessage : M2CBack<struct M2C_UpdateMessage> {
    Text UpdateMessage;
    MESSAGE(C2M_UpdateMessage, M2CBack)
};

struct M2C_UpdateMessage : ProtocolBase {
    // Similar to the results of `C2M_Rename`, but without a value for an empty text and in another
    // order: 5 is `LengthError` here and `TooOftenUpdatePlayerInfo` there.
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        BannedWord,
        DataError,
        LengthError,
        TooOftenUpdatePlayerInfo,
    };

    ResultType Result {};
    Ref<protocol::AccountData> AccountData;
    Ref<AccountExtensionData> AccountExtension;
    MESSAGE(M2C_UpdateMessage)
};
ENUM(M2C_UpdateMessage::ResultType)

}  // namespace protocol
