#include "protocol/records/Shops.h"

#include "protocol/Fields.h"

namespace protocol {

FIELDS(ShopData, AccountId, ShopId, RefreshAmount, RefreshTime)
FIELDS(ShopTabData, AccountId, ShopTabId, RefreshAmount, RefreshTime)

}  // namespace protocol
