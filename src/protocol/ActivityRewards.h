/*
 * Declares the messages of the event minigames and their rewards: collected cards, two kinds of
 * bingo, boxes, card pairs, riddles, points, a board with a die, and a board of hidden places. The
 * client sends a request that names the event, and the reply brings a result, the event's progress
 * record, the item changes and the list of gains to show, as far as the action touches them.
 * Several games have an order: the bingo card, the riddles or a round of cards must be laid out
 * before they are played, and a box or board is finished before the next one.
 * `M2C_LoadActivityReward` delivers the progress records that the later replies update.
 */
#pragma once

#include "protocol/Message.h"
#include "protocol/records/Activities.h"
#include "protocol/records/ActivityRewards.h"
#include "protocol/records/Rewards.h"

namespace protocol {

/// Pays for cards that the player's collection still lacks.
struct C2M_ActivityRewardCollectCardGet : M2CBack<struct M2C_ActivityRewardCollectCardGet> {
    uint32_t ActivityId = 0;
    // How many missing cards to pay for. The default 0 asks for none, so the sender has to set it.
    uint32_t CollectAmount = 0;
    MESSAGE(C2M_ActivityRewardCollectCardGet, M2CBack)
};

struct M2C_ActivityRewardCollectCardGet : ProtocolBase {
    // The first seven values, `Success` to `TimeEnd`, are 0 to 6 in many replies of this header,
    // but not in all of them. Here 7 is `ItemNotEnough` and 8 is `AllFin`, the case in which no
    // card is lacking any more.
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find, DataError, NoXml, NotOpen, TimeEnd, ItemNotEnough, AllFin };

    ResultType Result {};
    // The event's progress after the action. It has the same type as the entries of
    // `M2C_LoadActivityReward`, so it can take the place of the entry loaded earlier.
    Ref<ActivityRewardData> UpdateActivityReward;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    // Taking a reward can also change which dialogs count as played, so those records come along
    // and need no request of their own.
    Array<Ref<ActivityDialogRecordData>> UpdateActivityDialogRecord = Empty;
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    MESSAGE(M2C_ActivityRewardCollectCardGet)
};
ENUM(M2C_ActivityRewardCollectCardGet::ResultType)

/// Takes the rewards for these lines and numbers of lines.
struct C2M_ActivityRewardCostBingoAllGet : M2CBack<struct M2C_ActivityRewardCostBingoAllGet> {
    uint32_t Id = 0;
    Array<uint32_t> LinkNos;
    Array<uint32_t> LinkNums;
    MESSAGE(C2M_ActivityRewardCostBingoAllGet, M2CBack)
};

struct M2C_ActivityRewardCostBingoAllGet : ProtocolBase {
    // Unlike the replies for a single line or gift, this one has no value such as `AlreadyGet` or
    // `NoLink`, so the result does not tell which entry of the lists was at fault.
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find, DataError, NoXml, NotOpen, TimeEnd };

    ResultType Result {};
    Ref<ActivityRewardData> UpdateActivityReward;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<ActivityDialogRecordData>> UpdateActivityDialogRecord = Empty;
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    MESSAGE(M2C_ActivityRewardCostBingoAllGet)
};
ENUM(M2C_ActivityRewardCostBingoAllGet::ResultType)

/// Pays to draw a number.
struct C2M_ActivityRewardCostBingoCost : M2CBack<struct M2C_ActivityRewardCostBingoCost> {
    uint32_t Id = 0;
    MESSAGE(C2M_ActivityRewardCostBingoCost, M2CBack)
};

struct M2C_ActivityRewardCostBingoCost : ProtocolBase {
    // `NoNode` takes 7 and moves `ItemNotEnough` to 8, whereas `M2C_ActivityRewardCollectCardGet`
    // has `ItemNotEnough` at 7. Compare enumerators of the matching type, not bare numbers.
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find, DataError, NoXml, NotOpen, TimeEnd, NoNode, ItemNotEnough };

    ResultType Result {};
    uint32_t RewardListId = 0;  // the cell that was drawn; 0 for a blank number
    // Meaningful only if `RewardListId` is 0. Because 0 is also the first blank number, this field
    // alone cannot show that a blank was drawn: `RewardListId` 0 with `DrawIndex` 2 is the third
    // blank, while any other `RewardListId` is a cell of the card.
    int32_t DrawIndex = 0;      // of the blank number, from 0
    Ref<ActivityRewardData> UpdateActivityReward;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    MESSAGE(M2C_ActivityRewardCostBingoCost)
};
ENUM(M2C_ActivityRewardCostBingoCost::ResultType)

/// Takes the reward for a number of lines.
struct C2M_ActivityRewardCostBingoGiftGet : M2CBack<struct M2C_ActivityRewardCostBingoGiftGet> {
    uint32_t Id = 0;
    // A count of finished lines, not the number of a particular line; that is `LinkNo` in the
    // request for a line.
    uint32_t LinkNum = 0;
    MESSAGE(C2M_ActivityRewardCostBingoGiftGet, M2CBack)
};

struct M2C_ActivityRewardCostBingoGiftGet : ProtocolBase {
    // `NoGiftXml` (7) is about the gift's definition, `AlreadyGet` (8) about an earlier claim and
    // `NoLinkNum` (9) about the number of lines.
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        DataError,
        NoXml,
        NotOpen,
        TimeEnd,
        NoGiftXml,
        AlreadyGet,
        NoLinkNum,
    };

    ResultType Result {};
    Ref<ActivityRewardData> UpdateActivityReward;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<ActivityDialogRecordData>> UpdateActivityDialogRecord = Empty;
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    MESSAGE(M2C_ActivityRewardCostBingoGiftGet)
};
ENUM(M2C_ActivityRewardCostBingoGiftGet::ResultType)

/// Deals the player's card, unless there is one.
struct C2M_ActivityRewardCostBingoInit : M2CBack<struct M2C_ActivityRewardCostBingoInit> {
    uint32_t Id = 0;
    MESSAGE(C2M_ActivityRewardCostBingoInit, M2CBack)
};

struct M2C_ActivityRewardCostBingoInit : ProtocolBase {
    // Finding a card already dealt has no value of its own, which fits a request that may be
    // repeated: the client can send it whenever the game is opened and read the card from the
    // progress record.
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find, DataError, NoXml, NotOpen, TimeEnd };

    ResultType Result {};
    // The only payload, since dealing the card neither costs nor brings an item.
    Ref<ActivityRewardData> UpdateActivityReward;
    MESSAGE(M2C_ActivityRewardCostBingoInit)
};
ENUM(M2C_ActivityRewardCostBingoInit::ResultType)

/// Takes the reward of a line.
struct C2M_ActivityRewardCostBingoLinkGet : M2CBack<struct M2C_ActivityRewardCostBingoLinkGet> {
    uint32_t Id = 0;
    uint32_t LinkNo = 0;
    MESSAGE(C2M_ActivityRewardCostBingoLinkGet, M2CBack)
};

struct M2C_ActivityRewardCostBingoLinkGet : ProtocolBase {
    // The values agree with the gift reply up to `AlreadyGet` (8). After that 9 is `NodeError`
    // here and `NoLinkNum` there, and `NoLink` is 10.
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        DataError,
        NoXml,
        NotOpen,
        TimeEnd,
        NoLinkXml,
        AlreadyGet,
        NodeError,
        NoLink,
    };

    ResultType Result {};
    Ref<ActivityRewardData> UpdateActivityReward;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    // No dialog records precede this list, unlike in the replies for gifts and for all rewards at
    // once; code shared by the three cannot count on that member.
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    MESSAGE(M2C_ActivityRewardCostBingoLinkGet)
};
ENUM(M2C_ActivityRewardCostBingoLinkGet::ResultType)

/// Draws from a box of rewards.
struct C2M_ActivityRewardDrawAwardGet : M2CBack<struct M2C_ActivityRewardDrawAwardGet> {
    uint32_t ActivityId = 0;
    // The number of draws wanted; 0, the default, asks for nothing, so it has to be set even for a
    // single draw.
    uint32_t DrawCount = 0;
    MESSAGE(C2M_ActivityRewardDrawAwardGet, M2CBack)
};

struct M2C_ActivityRewardDrawAwardGet : ProtocolBase {
    // `ItemNotEnough` (7) and `CanDrawNumZero` (8) keep two limits apart: what the player can pay
    // for, and what is left to draw.
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        DataError,
        NoXml,
        NotOpen,
        TimeEnd,
        ItemNotEnough,
        CanDrawNumZero,
        MinGroupIdError,
        MaxGroupIdError,
        NoAwardGet,
    };

    ResultType Result {};
    Ref<ActivityRewardData> UpdateActivityReward;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<ActivityDialogRecordData>> UpdateActivityDialogRecord = Empty;
    // Part of the reply as well, so the receiver can present the draws without looking up the
    // request.
    uint32_t DrawCount = 0;
    // Tells the client about going on to another box, which is then done by the separate request
    // `C2M_ActivityRewardDrawAwardNext`; drawing does not by itself send that request.
    ActivityRewardDrawAwardResultNext NextType {};
    Array<Ref<ActivityRewardDrawTenResult>> ShowSPResult = Empty;
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    MESSAGE(M2C_ActivityRewardDrawAwardGet)
};
ENUM(M2C_ActivityRewardDrawAwardGet::ResultType)

/// Goes on to the next box, once the special prize of this one is won.
struct C2M_ActivityRewardDrawAwardNext : M2CBack<struct M2C_ActivityRewardDrawAwardNext> {
    uint32_t ActivityId = 0;
    MESSAGE(C2M_ActivityRewardDrawAwardNext, M2CBack)
};

struct M2C_ActivityRewardDrawAwardNext : ProtocolBase {
    // `TargetNotFin` (9) covers the condition for moving on, and `MaxGroupIdError` (10) has the
    // same number as in the reply to a draw. The values around them differ, though: 7 is
    // `NoKeyXml` here and `ItemNotEnough` there.
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        DataError,
        NoXml,
        NotOpen,
        TimeEnd,
        NoKeyXml,
        NoData,
        TargetNotFin,
        MaxGroupIdError,
        CheckNextError,
    };

    ResultType Result {};
    // Moving on hands out nothing, so the progress record with the new state is all that is
    // returned.
    Ref<ActivityRewardData> UpdateActivityReward;
    MESSAGE(M2C_ActivityRewardDrawAwardNext)
};
ENUM(M2C_ActivityRewardDrawAwardNext::ResultType)

/// Trades the event's items for what a first pair brings, without playing.
struct C2M_ActivityRewardFlopCardExchange : M2CBack<struct M2C_ActivityRewardFlopCardExchange> {
    uint32_t ActivityId = 0;
    int32_t Amount = 0;
    MESSAGE(C2M_ActivityRewardFlopCardExchange, M2CBack)
};

struct M2C_ActivityRewardFlopCardExchange : ProtocolBase {
    // `XmlCostError` (7) concerns the configured price and `ItemNotEnough` (8) what the player
    // owns, so a mistake in the data is not shown to the player as a lack of items.
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        DataError,
        NoXml,
        NotOpen,
        TimeEnd,
        XmlCostError,
        ItemNotEnough,
    };

    ResultType Result {};
    // The progress record is absent from this reply alone among those of this header, because an
    // exchange skips the game and leaves its round as it was. Code that handles all replies alike
    // must not expect it.
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    MESSAGE(M2C_ActivityRewardFlopCardExchange)
};
ENUM(M2C_ActivityRewardFlopCardExchange::ResultType)

/// Turns a card.
struct C2M_ActivityRewardFlopCardGet : M2CBack<struct M2C_ActivityRewardFlopCardGet> {
    uint32_t ActivityId = 0;
    // One card per request, so uncovering a pair takes two requests, and what was turned before
    // has to come from the stored round.
    int32_t Pos = 0;
    MESSAGE(C2M_ActivityRewardFlopCardGet, M2CBack)
};

struct M2C_ActivityRewardFlopCardGet : ProtocolBase {
    // `NoData` stands before `NoXml` here and shifts what follows by one: `NoXml` is 5, `NotOpen`
    // 6 and `TimeEnd` 7, where the reply to the start of a round has 4, 5 and 6.
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        DataError,
        NoData,
        NoXml,
        NotOpen,
        TimeEnd,
        RelativelyPosError,
        OverAmount,
    };

    ResultType Result {};
    Ref<ActivityRewardData> UpdateActivityReward;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<ActivityDialogRecordData>> UpdateActivityDialogRecord = Empty;
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    MESSAGE(M2C_ActivityRewardFlopCardGet)
};
ENUM(M2C_ActivityRewardFlopCardGet::ResultType)

/// Pays for a round and deals its cards.
struct C2M_ActivityRewardFlopCardStart : M2CBack<struct M2C_ActivityRewardFlopCardStart> {
    uint32_t ActivityId = 0;
    MESSAGE(C2M_ActivityRewardFlopCardStart, M2CBack)
};

struct M2C_ActivityRewardFlopCardStart : ProtocolBase {
    // `ItemNotEnough` (7) can occur because the round is paid for when it starts; turning a card
    // has no such value.
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find, DataError, NoXml, NotOpen, TimeEnd, ItemNotEnough };

    ResultType Result {};
    Ref<ActivityRewardData> UpdateActivityReward;
    // Here the item changes are the price of the round. Nothing is won yet, which is why there is
    // no `ShowResult`.
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    MESSAGE(M2C_ActivityRewardFlopCardStart)
};
ENUM(M2C_ActivityRewardFlopCardStart::ResultType)

/// Pays to solve all riddles that are left.
struct C2M_ActivityRewardGuessingAwardAllGet : M2CBack<struct M2C_ActivityRewardGuessingAwardAllGet> {
    uint32_t ActivityId = 0;
    MESSAGE(C2M_ActivityRewardGuessingAwardAllGet, M2CBack)
};

struct M2C_ActivityRewardGuessingAwardAllGet : ProtocolBase {
    // `ActivityRewardNull` (4) and `DeserializeError` (5) come before the usual values and push
    // `NoXml` to 6 and `ItemNotEnough` to 10. The first fits riddles that were never laid out, so
    // `C2M_ActivityRewardGuessingAwardCreate` has to come before this request.
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        DataError,
        ActivityRewardNull,
        DeserializeError,
        NoXml,
        NoDesignsXml,
        NotOpen,
        TimeEnd,
        ItemNotEnough,
    };

    ResultType Result {};
    Ref<ActivityRewardData> UpdateActivityReward;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<ActivityDialogRecordData>> UpdateActivityDialogRecord = Empty;
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    MESSAGE(M2C_ActivityRewardGuessingAwardAllGet)
};
ENUM(M2C_ActivityRewardGuessingAwardAllGet::ResultType)

/// Lays out the riddles, if that was not done yet.
struct C2M_ActivityRewardGuessingAwardCreate : M2CBack<struct M2C_ActivityRewardGuessingAwardCreate> {
    uint32_t ActivityId = 0;
    MESSAGE(C2M_ActivityRewardGuessingAwardCreate, M2CBack)
};

struct M2C_ActivityRewardGuessingAwardCreate : ProtocolBase {
    // Keeps the plain numbering, in which `NoXml` is 4. The replies to a guess use 4 for
    // `ActivityRewardNull`, so the enums of this game cannot be converted into one another by
    // number.
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find, DataError, NoXml, NotOpen, TimeEnd };

    ResultType Result {};
    Ref<ActivityRewardData> UpdateActivityReward;
    MESSAGE(M2C_ActivityRewardGuessingAwardCreate)
};
ENUM(M2C_ActivityRewardGuessingAwardCreate::ResultType)

/// Makes a guess.
struct C2M_ActivityRewardGuessingAwardGet : M2CBack<struct M2C_ActivityRewardGuessingAwardGet> {
    uint32_t ActivityId = 0;
    // Counted as a signed number and 0 by default, so a request that was not filled in still looks
    // like a choice.
    int32_t SelectIndex = 0;
    MESSAGE(C2M_ActivityRewardGuessingAwardGet, M2CBack)
};

struct M2C_ActivityRewardGuessingAwardGet : ProtocolBase {
    // No value stands for a wrong guess. A guess that was processed is a `Success`, right or
    // wrong, and `GuessingRight` tells which.
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        DataError,
        ActivityRewardNull,
        DeserializeError,
        NoXml,
        NoDesignsXml,
        NotOpen,
        TimeEnd,
        ItemNotEnough,
    };

    ResultType Result {};
    Ref<ActivityRewardData> UpdateActivityReward;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<ActivityDialogRecordData>> UpdateActivityDialogRecord = Empty;
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    // Read this only if `Result` is `Success`. It starts as false, so after a failure it would
    // look like a wrong guess.
    bool GuessingRight = false;
    MESSAGE(M2C_ActivityRewardGuessingAwardGet)
};
ENUM(M2C_ActivityRewardGuessingAwardGet::ResultType)

/// Takes the reward for a number of points; with `SettingId` 0 all that are due.
struct C2M_ActivityRewardIntegralGet : M2CBack<struct M2C_ActivityRewardIntegralGet> {
    uint32_t ActivityId = 0;
    // Because 0 stands for all rewards that are due, leaving the default in place is a valid
    // request and not an empty one.
    uint32_t SettingId = 0;
    MESSAGE(C2M_ActivityRewardIntegralGet, M2CBack)
};

struct M2C_ActivityRewardIntegralGet : ProtocolBase {
    // `IsGet` (8) suits a single reward that was taken before, and `NoAwardGet` (9) a request that
    // found nothing to hand out, as can happen with `SettingId` 0.
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        DataError,
        NoXml,
        NotOpen,
        TimeEnd,
        ItemNotEnough,
        IsGet,
        NoAwardGet,
    };

    ResultType Result {};
    Ref<ActivityRewardData> UpdateActivityReward;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<ActivityDialogRecordData>> UpdateActivityDialogRecord = Empty;
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    MESSAGE(M2C_ActivityRewardIntegralGet)
};
ENUM(M2C_ActivityRewardIntegralGet::ResultType)

/// Rolls the die. `Cycle` and `Node` tell where the player stands.
struct C2M_ActivityRewardMonopolyGo : M2CBack<struct M2C_ActivityRewardMonopolyGo> {
    uint32_t Id = 0;
    // Sent along so that a client with an outdated position can be refused: the reply has
    // `CycleError` (9) and `NodeError` (8) for the two parts of the position.
    uint32_t Cycle = 0;
    uint32_t Node = 0;
    uint32_t SkipTimes = 0;  // rolls at once; 0 for a single one
    uint32_t UseItemId = 0;  // a special die, which rolls once
    MESSAGE(C2M_ActivityRewardMonopolyGo, M2CBack)
};

struct M2C_ActivityRewardMonopolyGo : ProtocolBase {
    // The last two values, `UseItemDataError` (12) and `UseItemNotEnough` (13), belong to a roll
    // with `UseItemId`; the ordinary price has `ItemNotEnough` (7).
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        DataError,
        NoXml,
        NotOpen,
        TimeEnd,
        ItemNotEnough,
        NodeError,
        CycleError,
        NodeItemError,
        NodeDialogError,
        UseItemDataError,
        UseItemNotEnough,
    };

    ResultType Result {};
    Ref<ActivityRewardData> UpdateActivityReward;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<ActivityDialogRecordData>> UpdateActivityDialogRecord = Empty;
    // A list, because one request can stand for several rolls through `SkipTimes`. The single
    // moves let the client show the way, while the progress record holds only where it ended.
    Array<Ref<MonopolyNodeMove>> NodeMoves = Empty;
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    MESSAGE(M2C_ActivityRewardMonopolyGo)
};
ENUM(M2C_ActivityRewardMonopolyGo::ResultType)

/// Touches a figure, which brings an item or plays a dialog.
struct C2M_ActivityRewardMonopolyTouch : M2CBack<struct M2C_ActivityRewardMonopolyTouch> {
    uint32_t Id = 0;
    uint32_t SerialNo = 0;
    MESSAGE(C2M_ActivityRewardMonopolyTouch, M2CBack)
};

struct M2C_ActivityRewardMonopolyTouch : ProtocolBase {
    // `TouchNotOpen` (8) is about the figure and `NotOpen` (5) about the whole event. `ItemError`
    // (10) and `DialogError` (11) match the two things that a touch can bring.
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        DataError,
        NoXml,
        NotOpen,
        TimeEnd,
        NoTouchXml,
        TouchNotOpen,
        AlreadyTouched,
        ItemError,
        DialogError,
    };

    // The number of the figure is repeated from the request and stands even before the result, so
    // the receiver can tell which touch was answered.
    uint32_t SerialNo = 0;
    ResultType Result {};
    Ref<ActivityRewardData> UpdateActivityReward;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    // A touch brings either an item or a dialog; this stays at 0 when there is no dialog to play.
    uint32_t PlayDialog = 0;
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    MESSAGE(M2C_ActivityRewardMonopolyTouch)
};
ENUM(M2C_ActivityRewardMonopolyTouch::ResultType)

/// Opens a place of the board.
struct C2M_ActivityRewardPokeGet : M2CBack<struct M2C_ActivityRewardPokeGet> {
    uint32_t ActivityId = 0;
    int32_t Pos = 0;  // -1 opens up to ten at once
    MESSAGE(C2M_ActivityRewardPokeGet, M2CBack)
};

struct M2C_ActivityRewardPokeGet : ProtocolBase {
    // `IsPosGet` (10) and `PosOverTotalCount` (11) reject a place that is open already or lies
    // beyond the board. With `Pos` -1 the client names no place, so neither has to do with its
    // choice.
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        DataError,
        NoXml,
        NotOpen,
        TimeEnd,
        ItemNotEnough,
        MinGroupIdError,
        MaxGroupIdError,
        IsPosGet,
        PosOverTotalCount,
        NoAwardGet,
        ProbabilityGetError,
    };

    ResultType Result {};
    Ref<ActivityRewardData> UpdateActivityReward;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<ActivityDialogRecordData>> UpdateActivityDialogRecord = Empty;
    ActivityRewardPokeResultNext NextType {};
    // Separate from `NextType`: this tells that a special prize was among the gains, the other
    // what holds for the next board.
    bool SPGet = false;
    // The places that were opened. They have to be listed because a request with `Pos` -1 names
    // none and may open fewer than ten, for example three if only three are left.
    Array<int32_t> GetPoses;
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    MESSAGE(M2C_ActivityRewardPokeGet)
};
ENUM(M2C_ActivityRewardPokeGet::ResultType)

/// Goes on to the next board, once the special prizes of this one are won.
struct C2M_ActivityRewardPokeNext : M2CBack<struct M2C_ActivityRewardPokeNext> {
    uint32_t ActivityId = 0;
    MESSAGE(C2M_ActivityRewardPokeNext, M2CBack)
};

struct M2C_ActivityRewardPokeNext : ProtocolBase {
    // `TagNotFin` (8) means that the condition for the next board is not met. `MaxGroupIdError` is
    // 9 as in the reply to opening a place, but 10 is `CheckNextError` here and `IsPosGet` there.
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        DataError,
        NoXml,
        NotOpen,
        TimeEnd,
        NoData,
        TagNotFin,
        MaxGroupIdError,
        CheckNextError,
    };

    ResultType Result {};
    // Carries the state of the new board; the client needs it before it sends places again, since
    // positions refer to the current board.
    Ref<ActivityRewardData> UpdateActivityReward;
    MESSAGE(M2C_ActivityRewardPokeNext)
};
ENUM(M2C_ActivityRewardPokeNext::ResultType)

/// Takes the rewards for these lines and numbers of lines.
struct C2M_ActivityRewardQuestBingoAllGet : M2CBack<struct M2C_ActivityRewardQuestBingoAllGet> {
    uint32_t Id = 0;
    // As in the paid bingo, the two lists are independent: this one names lines, the next one
    // numbers of lines. Either may hold more entries than the other.
    Array<uint32_t> LinkNos;
    Array<uint32_t> LinkNums;
    MESSAGE(C2M_ActivityRewardQuestBingoAllGet, M2CBack)
};

struct M2C_ActivityRewardQuestBingoAllGet : ProtocolBase {
    // The same values as for the paid bingo, but a distinct type, so the results of the two games
    // cannot be mixed up by assignment.
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find, DataError, NoXml, NotOpen, TimeEnd };

    ResultType Result {};
    Ref<ActivityRewardData> UpdateActivityReward;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<ActivityDialogRecordData>> UpdateActivityDialogRecord = Empty;
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    MESSAGE(M2C_ActivityRewardQuestBingoAllGet)
};
ENUM(M2C_ActivityRewardQuestBingoAllGet::ResultType)

/// Takes the reward for a number of lines.
struct C2M_ActivityRewardQuestBingoGiftGet : M2CBack<struct M2C_ActivityRewardQuestBingoGiftGet> {
    uint32_t Id = 0;
    uint32_t LinkNum = 0;
    MESSAGE(C2M_ActivityRewardQuestBingoGiftGet, M2CBack)
};

struct M2C_ActivityRewardQuestBingoGiftGet : ProtocolBase {
    // This bingo has no requests here for dealing a card or drawing a number, so its replies only
    // concern claims and none has `ItemNotEnough`.
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        DataError,
        NoXml,
        NotOpen,
        TimeEnd,
        NoGiftXml,
        AlreadyGet,
        NoLinkNum,
    };

    ResultType Result {};
    Ref<ActivityRewardData> UpdateActivityReward;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<ActivityDialogRecordData>> UpdateActivityDialogRecord = Empty;
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    MESSAGE(M2C_ActivityRewardQuestBingoGiftGet)
};
ENUM(M2C_ActivityRewardQuestBingoGiftGet::ResultType)

/// Takes the reward of a line.
struct C2M_ActivityRewardQuestBingoLinkGet : M2CBack<struct M2C_ActivityRewardQuestBingoLinkGet> {
    uint32_t Id = 0;
    uint32_t LinkNo = 0;
    MESSAGE(C2M_ActivityRewardQuestBingoLinkGet, M2CBack)
};

struct M2C_ActivityRewardQuestBingoLinkGet : ProtocolBase {
    // `NodeError` (9) and `NoLink` (10) are found only in the replies for a line, as a line
    // depends on its cells; a gift depends on the count and has `NoLinkNum` instead.
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        DataError,
        NoXml,
        NotOpen,
        TimeEnd,
        NoLinkXml,
        AlreadyGet,
        NodeError,
        NoLink,
    };

    ResultType Result {};
    Ref<ActivityRewardData> UpdateActivityReward;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    // Without dialog records, like the reply for a line in the paid bingo, although the gift and
    // collective replies of this game have them.
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    MESSAGE(M2C_ActivityRewardQuestBingoLinkGet)
};
ENUM(M2C_ActivityRewardQuestBingoLinkGet::ResultType)

struct M2C_LoadActivityReward : ProtocolBase {
    // The starting point for the whole header: one record for each entry, which the
    // `UpdateActivityReward` of later replies then replaces. It has no result because it answers
    // no request.
    Array<Ref<ActivityRewardData>> Datas;
    MESSAGE(M2C_LoadActivityReward)
};

}  // namespace protocol
