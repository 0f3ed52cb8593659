/*
 * Carries the steps by which two players become linked in a return-call activity, with each
 * request bound to its own reply through M2CBack. A player can be looked up by invite code and
 * asked for a link; the link is then confirmed or rejected, and a linked player can be helped.
 * Looking up and asking use the invite code as text, while the later steps use the account's Guid.
 * Each request names its activity by ActivityId. Most replies return a NewReturnCallClient next to
 * the Result.
 */
#pragma once

#include "protocol/Message.h"
#include "protocol/records/NewReturnCalls.h"
#include "protocol/records/Rewards.h"

namespace protocol {

struct C2M_LoadNewReturnCall : M2CBack<struct M2C_LoadNewReturnCall> {
    uint32_t ActivityId = 0;
    MESSAGE(C2M_LoadNewReturnCall, M2CBack)
};

struct M2C_LoadNewReturnCall : ProtocolBase {
    enum class ResultType : uint8_t { SystemError, Success, DataError, NotOpen, TimeEnd, Load_Db_Fail, Account_Not_Find };

    // Starts at 0, which is SystemError here, so a reply that nobody filled in reads as a failure
    // and not as a success. Test for Success by name, not for zero.
    ResultType Result {};
    Ref<NewReturnCallClient> client;
    MESSAGE(M2C_LoadNewReturnCall)
};
ENUM(M2C_LoadNewReturnCall::ResultType)

/// Asks the player with this invite code for a link.
struct C2M_CreateNewReturnCallLink : M2CBack<struct M2C_CreateNewReturnCallLink> {
    uint32_t ActivityId = 0;
    // Text, because this is an invite code and not the account's Guid that confirming, rejecting
    // and helping take.
    Text TargetInviteId;
    MESSAGE(C2M_CreateNewReturnCallLink, M2CBack)
};

struct M2C_CreateNewReturnCallLink : ProtocolBase {
    // Limits are told apart by side: MaxLink and TargetMaxBeLink are separate results, as are
    // AlreadyCreate and AlreadyLink.
    enum class ResultType : uint8_t {
        SystemError,
        Success,
        DataError,
        NotOpen,
        TimeEnd,
        SelfError,
        NotReturnOrNew,
        MaxLink,
        AlreadyCreate,
        AlreadyLink,
        NoLinkTarget,
        TargetMaxBeLink,
        Load_Db_Fail,
        Account_Not_Find,
    };

    ResultType Result {};
    Ref<NewReturnCallClient> client;
    // A separate record beside client, of the same type that the player search returns in an
    // array.
    Ref<NewReturnCallPlayerInfo> playerInfo;
    MESSAGE(M2C_CreateNewReturnCallLink)
};
ENUM(M2C_CreateNewReturnCallLink::ResultType)

struct C2M_ConfirmNewReturnCallLink : M2CBack<struct M2C_ConfirmNewReturnCallLink> {
    uint32_t ActivityId = 0;
    // Guid of the other player, not of the sender.
    Guid TargetAccountId;
    MESSAGE(C2M_ConfirmNewReturnCallLink, M2CBack)
};

struct M2C_ConfirmNewReturnCallLink : ProtocolBase {
    // MaxBeLink and TargetMaxLink mirror MaxLink and TargetMaxBeLink of the create reply, as the
    // roles of the two players are swapped here.
    enum class ResultType : uint8_t {
        SystemError,
        Success,
        DataError,
        NotOpen,
        TimeEnd,
        NoLink,
        AlreadyLink,
        MaxBeLink,
        TargetMaxLink,
        Load_Db_Fail,
        Account_Not_Find,
    };

    ResultType Result {};
    Ref<NewReturnCallClient> client;
    MESSAGE(M2C_ConfirmNewReturnCallLink)
};
ENUM(M2C_ConfirmNewReturnCallLink::ResultType)

struct C2M_RejectNewReturnCallLink : M2CBack<struct M2C_RejectNewReturnCallLink> {
    uint32_t ActivityId = 0;
    Guid TargetAccountId;
    MESSAGE(C2M_RejectNewReturnCallLink, M2CBack)
};

struct M2C_RejectNewReturnCallLink : ProtocolBase {
    // Lacks the two limit results of confirming, so the numbers part after AlreadyLink at 6: the
    // value 7 is MaxBeLink there and Load_Db_Fail here.
    enum class ResultType : uint8_t {
        SystemError,
        Success,
        DataError,
        NotOpen,
        TimeEnd,
        NoLink,
        AlreadyLink,
        Load_Db_Fail,
        Account_Not_Find,
    };

    ResultType Result {};
    Ref<NewReturnCallClient> client;
    MESSAGE(M2C_RejectNewReturnCallLink)
};
ENUM(M2C_RejectNewReturnCallLink::ResultType)

struct C2M_NewReturnCallFindPlayer : M2CBack<struct M2C_NewReturnCallFindPlayer> {
    uint32_t ActivityId = 0;
    Text TargetInviteId;
    MESSAGE(C2M_NewReturnCallFindPlayer, M2CBack)
};

struct M2C_NewReturnCallFindPlayer : ProtocolBase {
    // CD sits between Success and DataError, so every later value is one higher than it would be
    // without it. Do not share a conversion from numbers with the other replies.
    enum class ResultType : uint8_t {
        SystemError,
        Success,
        CD,
        DataError,
        NotOpen,
        TimeEnd,
        SelfError,
        NotReturnOrNew,
        MaxLink,
        NoLinkTarget,
        Load_Db_Fail,
        Account_Not_Find,
    };

    ResultType Result {};
    // An array even though the request holds a single invite code, so readers must cope with none
    // or several entries.
    Array<Ref<NewReturnCallPlayerInfo>> playerInfos;
    MESSAGE(M2C_NewReturnCallFindPlayer)
};
ENUM(M2C_NewReturnCallFindPlayer::ResultType)

/// Helps a linked player, once a day.
struct C2M_HelpNewReturnCallLink : M2CBack<struct M2C_HelpNewReturnCallLink> {
    uint32_t ActivityId = 0;
    Guid TargetAccountId;
    MESSAGE(C2M_HelpNewReturnCallLink, M2CBack)
};

struct M2C_HelpNewReturnCallLink : ProtocolBase {
    // AlreadyHelp has the value 6, the same number as AlreadyLink in the confirm and reject
    // replies.
    enum class ResultType : uint8_t {
        SystemError,
        Success,
        DataError,
        NotOpen,
        TimeEnd,
        NoLink,
        AlreadyHelp,
        Load_Db_Fail,
        Account_Not_Find,
    };

    ResultType Result {};
    Ref<NewReturnCallClient> client;
    // What the help has earned, apart from the activity state in client.
    Array<Ref<ShowGetResult>> getResults;
    MESSAGE(M2C_HelpNewReturnCallLink)
};
ENUM(M2C_HelpNewReturnCallLink::ResultType)

/// Asks whether another player waits for an answer or for help.
struct C2M_LoadNewReturnCallHelp : M2CBack<struct M2C_LoadNewReturnCallHelp> {
    uint32_t ActivityId = 0;
    MESSAGE(C2M_LoadNewReturnCallHelp, M2CBack)
};

struct M2C_LoadNewReturnCallHelp : ProtocolBase {
    // There is no Result here: a failure cannot be told from false, the starting value.
    bool Hint = false;
    MESSAGE(M2C_LoadNewReturnCallHelp)
};

}  // namespace protocol
