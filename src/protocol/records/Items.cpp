/*
 * Names the fields of the item records for the macros of Fields.h.
 */
#include "protocol/records/Items.h"

#include "protocol/Fields.h"

namespace protocol {

FIELDS(ItemData, UniqueId, AccountId, ItemId, Amount, HoldStartTime)
FIELDS(SelectTarget, ArticleType, ArticleId, ArticleAmount, ChangeAmount)

}  // namespace protocol
