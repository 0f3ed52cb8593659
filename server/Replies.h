#pragma once

#include "server/Records.h"
#include "server/Refusal.h"

namespace server {

class Player;

// Replies to a type of request that hold nothing but their result.

/// Null for a request that has no reply.
Ref<ProtocolBase> MakeSuccess(const TypeInfo& request);
/// With the code that best blames the server. Null if there is no reply, or it can only tell of a success.
Ref<ProtocolBase> MakeFailure(const TypeInfo& request);
/// Throws when the reply cannot carry the code.
Ref<ProtocolBase> MakeRefusal(const TypeInfo& request, Refusal why);
/// One for each code that refuses or fails.
Array<Ref<ProtocolBase>> MakeAllRefusals(const TypeInfo& request);

/// Fills the fields that a rule has left empty, by their types:
///
///     CreateItemUpdateData, UpdateQuestData     the coins, items, heroes, equipment, quests and offers that changed
///     a record of which the player has one      that record (AccountData, FatigueData, GuideData, ...)
///     a list of other records of the player     those that changed
///     one such record                           the one that changed; as it was before, when the field's name begins with "Old"
///     a list of ids named "Remove..."           the equipment that is gone
///     the first list of ShowGetResult           what was granted; a list of DrawCardResultData: the heroes among it
///
/// Returns messages that hold the changes for which the reply has no place. Without a reply these are all changes.
Array<Ref<ProtocolBase>> CompleteReply(const Ref<ProtocolBase>& reply, const Player& player);

}  // namespace server
