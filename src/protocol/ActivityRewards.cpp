/*
 * Names the fields of the event reward messages and the enumerators of their results, so that the
 * macros from `protocol/Fields.h` can work with them. For a request with a reply the entries come
 * in a fixed order: the request's fields, the names in the reply's `ResultType`, then the reply's
 * fields. The load message at the end has no request and no result, so it needs a single entry.
 * The lists follow the declaration order of the header, and since the preprocessor cannot look
 * into a struct, both places have to be changed together.
 */
#include "protocol/ActivityRewards.h"

#include "protocol/Fields.h"

namespace protocol {

// Each entry starts with the struct and goes on with its members; `NESTED_ENUM_MEMBERS` takes the
// enum's name as a second argument because every reply calls its own enum `ResultType`. The names
// must be copied per reply, even where they look alike: `ItemNotEnough` follows `TimeEnd` in one
// list and `NoNode` in another. The entries stand inside the namespace, so the structs can be
// named without a qualifier.
FIELDS(C2M_ActivityRewardCollectCardGet, ActivityId, CollectAmount)
NESTED_ENUM_MEMBERS(M2C_ActivityRewardCollectCardGet, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, NoXml, NotOpen,
                    TimeEnd, ItemNotEnough, AllFin)
FIELDS(M2C_ActivityRewardCollectCardGet, Result, UpdateActivityReward, CreateItemUpdateData, UpdateActivityDialogRecord, ShowResult)
FIELDS(C2M_ActivityRewardCostBingoAllGet, Id, LinkNos, LinkNums)
NESTED_ENUM_MEMBERS(M2C_ActivityRewardCostBingoAllGet, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, NoXml, NotOpen,
                    TimeEnd)
FIELDS(M2C_ActivityRewardCostBingoAllGet, Result, UpdateActivityReward, CreateItemUpdateData, UpdateActivityDialogRecord, ShowResult)
FIELDS(C2M_ActivityRewardCostBingoCost, Id)
NESTED_ENUM_MEMBERS(M2C_ActivityRewardCostBingoCost, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, NoXml, NotOpen,
                    TimeEnd, NoNode, ItemNotEnough)
FIELDS(M2C_ActivityRewardCostBingoCost, Result, RewardListId, DrawIndex, UpdateActivityReward, CreateItemUpdateData, ShowResult)
FIELDS(C2M_ActivityRewardCostBingoGiftGet, Id, LinkNum)
NESTED_ENUM_MEMBERS(M2C_ActivityRewardCostBingoGiftGet, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, NoXml, NotOpen,
                    TimeEnd, NoGiftXml, AlreadyGet, NoLinkNum)
FIELDS(M2C_ActivityRewardCostBingoGiftGet, Result, UpdateActivityReward, CreateItemUpdateData, UpdateActivityDialogRecord, ShowResult)
FIELDS(C2M_ActivityRewardCostBingoInit, Id)
NESTED_ENUM_MEMBERS(M2C_ActivityRewardCostBingoInit, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, NoXml, NotOpen,
                    TimeEnd)
FIELDS(M2C_ActivityRewardCostBingoInit, Result, UpdateActivityReward)
FIELDS(C2M_ActivityRewardCostBingoLinkGet, Id, LinkNo)
NESTED_ENUM_MEMBERS(M2C_ActivityRewardCostBingoLinkGet, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, NoXml, NotOpen,
                    TimeEnd, NoLinkXml, AlreadyGet, NodeError, NoLink)
FIELDS(M2C_ActivityRewardCostBingoLinkGet, Result, UpdateActivityReward, CreateItemUpdateData, ShowResult)
FIELDS(C2M_ActivityRewardDrawAwardGet, ActivityId, DrawCount)
NESTED_ENUM_MEMBERS(M2C_ActivityRewardDrawAwardGet, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, NoXml, NotOpen, TimeEnd,
                    ItemNotEnough, CanDrawNumZero, MinGroupIdError, MaxGroupIdError, NoAwardGet)
FIELDS(M2C_ActivityRewardDrawAwardGet, Result, UpdateActivityReward, CreateItemUpdateData, UpdateActivityDialogRecord, DrawCount, NextType,
       ShowSPResult, ShowResult)
FIELDS(C2M_ActivityRewardDrawAwardNext, ActivityId)
NESTED_ENUM_MEMBERS(M2C_ActivityRewardDrawAwardNext, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, NoXml, NotOpen,
                    TimeEnd, NoKeyXml, NoData, TargetNotFin, MaxGroupIdError, CheckNextError)
FIELDS(M2C_ActivityRewardDrawAwardNext, Result, UpdateActivityReward)
FIELDS(C2M_ActivityRewardFlopCardExchange, ActivityId, Amount)
NESTED_ENUM_MEMBERS(M2C_ActivityRewardFlopCardExchange, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, NoXml, NotOpen,
                    TimeEnd, XmlCostError, ItemNotEnough)
FIELDS(M2C_ActivityRewardFlopCardExchange, Result, CreateItemUpdateData, ShowResult)
FIELDS(C2M_ActivityRewardFlopCardGet, ActivityId, Pos)
NESTED_ENUM_MEMBERS(M2C_ActivityRewardFlopCardGet, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, NoData, NoXml, NotOpen,
                    TimeEnd, RelativelyPosError, OverAmount)
FIELDS(M2C_ActivityRewardFlopCardGet, Result, UpdateActivityReward, CreateItemUpdateData, UpdateActivityDialogRecord, ShowResult)
FIELDS(C2M_ActivityRewardFlopCardStart, ActivityId)
NESTED_ENUM_MEMBERS(M2C_ActivityRewardFlopCardStart, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, NoXml, NotOpen,
                    TimeEnd, ItemNotEnough)
FIELDS(M2C_ActivityRewardFlopCardStart, Result, UpdateActivityReward, CreateItemUpdateData)
FIELDS(C2M_ActivityRewardGuessingAwardAllGet, ActivityId)
NESTED_ENUM_MEMBERS(M2C_ActivityRewardGuessingAwardAllGet, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError,
                    ActivityRewardNull, DeserializeError, NoXml, NoDesignsXml, NotOpen, TimeEnd, ItemNotEnough)
FIELDS(M2C_ActivityRewardGuessingAwardAllGet, Result, UpdateActivityReward, CreateItemUpdateData, UpdateActivityDialogRecord, ShowResult)
FIELDS(C2M_ActivityRewardGuessingAwardCreate, ActivityId)
NESTED_ENUM_MEMBERS(M2C_ActivityRewardGuessingAwardCreate, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, NoXml, NotOpen,
                    TimeEnd)
FIELDS(M2C_ActivityRewardGuessingAwardCreate, Result, UpdateActivityReward)
FIELDS(C2M_ActivityRewardGuessingAwardGet, ActivityId, SelectIndex)
NESTED_ENUM_MEMBERS(M2C_ActivityRewardGuessingAwardGet, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, ActivityRewardNull,
                    DeserializeError, NoXml, NoDesignsXml, NotOpen, TimeEnd, ItemNotEnough)
FIELDS(M2C_ActivityRewardGuessingAwardGet, Result, UpdateActivityReward, CreateItemUpdateData, UpdateActivityDialogRecord, ShowResult,
       GuessingRight)
FIELDS(C2M_ActivityRewardIntegralGet, ActivityId, SettingId)
NESTED_ENUM_MEMBERS(M2C_ActivityRewardIntegralGet, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, NoXml, NotOpen, TimeEnd,
                    ItemNotEnough, IsGet, NoAwardGet)
FIELDS(M2C_ActivityRewardIntegralGet, Result, UpdateActivityReward, CreateItemUpdateData, UpdateActivityDialogRecord, ShowResult)
FIELDS(C2M_ActivityRewardMonopolyGo, Id, Cycle, Node, SkipTimes, UseItemId)
NESTED_ENUM_MEMBERS(M2C_ActivityRewardMonopolyGo, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, NoXml, NotOpen, TimeEnd,
                    ItemNotEnough, NodeError, CycleError, NodeItemError, NodeDialogError, UseItemDataError, UseItemNotEnough)
FIELDS(M2C_ActivityRewardMonopolyGo, Result, UpdateActivityReward, CreateItemUpdateData, UpdateActivityDialogRecord, NodeMoves, ShowResult)
FIELDS(C2M_ActivityRewardMonopolyTouch, Id, SerialNo)
NESTED_ENUM_MEMBERS(M2C_ActivityRewardMonopolyTouch, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, NoXml, NotOpen,
                    TimeEnd, NoTouchXml, TouchNotOpen, AlreadyTouched, ItemError, DialogError)
FIELDS(M2C_ActivityRewardMonopolyTouch, SerialNo, Result, UpdateActivityReward, CreateItemUpdateData, PlayDialog, ShowResult)
FIELDS(C2M_ActivityRewardPokeGet, ActivityId, Pos)
NESTED_ENUM_MEMBERS(M2C_ActivityRewardPokeGet, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, NoXml, NotOpen, TimeEnd,
                    ItemNotEnough, MinGroupIdError, MaxGroupIdError, IsPosGet, PosOverTotalCount, NoAwardGet, ProbabilityGetError)
FIELDS(M2C_ActivityRewardPokeGet, Result, UpdateActivityReward, CreateItemUpdateData, UpdateActivityDialogRecord, NextType, SPGet, GetPoses,
       ShowResult)
FIELDS(C2M_ActivityRewardPokeNext, ActivityId)
NESTED_ENUM_MEMBERS(M2C_ActivityRewardPokeNext, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, NoXml, NotOpen, TimeEnd,
                    NoData, TagNotFin, MaxGroupIdError, CheckNextError)
FIELDS(M2C_ActivityRewardPokeNext, Result, UpdateActivityReward)
FIELDS(C2M_ActivityRewardQuestBingoAllGet, Id, LinkNos, LinkNums)
NESTED_ENUM_MEMBERS(M2C_ActivityRewardQuestBingoAllGet, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, NoXml, NotOpen,
                    TimeEnd)
FIELDS(M2C_ActivityRewardQuestBingoAllGet, Result, UpdateActivityReward, CreateItemUpdateData, UpdateActivityDialogRecord, ShowResult)
FIELDS(C2M_ActivityRewardQuestBingoGiftGet, Id, LinkNum)
NESTED_ENUM_MEMBERS(M2C_ActivityRewardQuestBingoGiftGet, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, NoXml, NotOpen,
                    TimeEnd, NoGiftXml, AlreadyGet, NoLinkNum)
FIELDS(M2C_ActivityRewardQuestBingoGiftGet, Result, UpdateActivityReward, CreateItemUpdateData, UpdateActivityDialogRecord, ShowResult)
FIELDS(C2M_ActivityRewardQuestBingoLinkGet, Id, LinkNo)
NESTED_ENUM_MEMBERS(M2C_ActivityRewardQuestBingoLinkGet, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, NoXml, NotOpen,
                    TimeEnd, NoLinkXml, AlreadyGet, NodeError, NoLink)
FIELDS(M2C_ActivityRewardQuestBingoLinkGet, Result, UpdateActivityReward, CreateItemUpdateData, ShowResult)
FIELDS(M2C_LoadActivityReward, Datas)

}  // namespace protocol
