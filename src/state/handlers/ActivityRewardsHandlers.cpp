/*
 * Applies the replies of the event minigames. Nearly all of them are put together from three
 * shared steps, which store the event's progress, hand out items and record unlocked stories. A
 * handler lists just the steps whose fields its reply has, and they run only if the request
 * succeeded. Loading the events is the exception, as it goes straight to the manager without a
 * check.
 */
#include "protocol/ActivityRewards.h"
#include "state/handlers/Handler.h"
#include "state/managers/ActivityDialogRecordManager.h"
#include "state/managers/ActivityRewardManager.h"
#include "state/managers/CreateItemHandle.h"

namespace game {

// Steps for the replies of all games, which name these fields alike.
static constexpr auto StoreEvent = []<class M>(const Ref<M>& recv) {
    // The reply brings a single record while the manager takes a list, so the braces wrap it as a
    // list of one.
    Service<ActivityRewardManager>().UpdateData({recv->UpdateActivityReward});
};
// M is deduced from the reply, so a handler that lists this step for a message without the field
// CreateItemUpdateData does not compile.
static constexpr auto Grant = []<class M>(const Ref<M>& recv) { Service<CreateItemHandle>().UpdateData(recv->CreateItemUpdateData); };
// Leave this step out for replies that have no UpdateActivityDialogRecord, such as those that only
// move a game on to its next round.
static constexpr auto StoreStories = []<class M>(const Ref<M>& recv) {
    Service<ActivityDialogRecordManager>().UpdateData(recv->UpdateActivityDialogRecord);
};

// Exchanging flop cards only grants items and leaves the stored event as it was.
HANDLER(M2C_LoadActivityReward, Always, Apply(&ActivityRewardManager::LoadData, &M2C_LoadActivityReward::Datas))

HANDLER(M2C_ActivityRewardDrawAwardGet, Succeeded, StoreEvent, Grant, StoreStories)
HANDLER(M2C_ActivityRewardDrawAwardNext, Succeeded, StoreEvent)
HANDLER(M2C_ActivityRewardPokeGet, Succeeded, StoreEvent, Grant, StoreStories)
HANDLER(M2C_ActivityRewardPokeNext, Succeeded, StoreEvent)
HANDLER(M2C_ActivityRewardIntegralGet, Succeeded, StoreEvent, Grant, StoreStories)

HANDLER(M2C_ActivityRewardFlopCardStart, Succeeded, StoreEvent, Grant)
HANDLER(M2C_ActivityRewardFlopCardGet, Succeeded, StoreEvent, StoreStories, Grant)
HANDLER(M2C_ActivityRewardFlopCardExchange, Succeeded, Grant)
HANDLER(M2C_ActivityRewardCollectCardGet, Succeeded, StoreEvent, StoreStories, Grant)
HANDLER(M2C_ActivityRewardGuessingAwardCreate, Succeeded, StoreEvent)
HANDLER(M2C_ActivityRewardGuessingAwardGet, Succeeded, StoreEvent, StoreStories, Grant)
HANDLER(M2C_ActivityRewardGuessingAwardAllGet, Succeeded, StoreEvent, StoreStories, Grant)

HANDLER(M2C_ActivityRewardCostBingoInit, Succeeded, StoreEvent)
HANDLER(M2C_ActivityRewardCostBingoCost, Succeeded, StoreEvent, Grant)
HANDLER(M2C_ActivityRewardCostBingoLinkGet, Succeeded, StoreEvent, Grant)
HANDLER(M2C_ActivityRewardCostBingoGiftGet, Succeeded, StoreEvent, Grant, StoreStories)
HANDLER(M2C_ActivityRewardCostBingoAllGet, Succeeded, StoreEvent, Grant, StoreStories)
HANDLER(M2C_ActivityRewardQuestBingoLinkGet, Succeeded, StoreEvent, Grant)
HANDLER(M2C_ActivityRewardQuestBingoGiftGet, Succeeded, StoreEvent, Grant, StoreStories)
HANDLER(M2C_ActivityRewardQuestBingoAllGet, Succeeded, StoreEvent, Grant, StoreStories)

HANDLER(M2C_ActivityRewardMonopolyGo, Succeeded, StoreEvent, Grant, StoreStories)
HANDLER(M2C_ActivityRewardMonopolyTouch, Succeeded, StoreEvent, Grant)

}  // namespace game
