/*
 * Registers the members of the coin and account charge messages by name.
 */
#include "protocol/Coins.h"

#include "protocol/Fields.h"

namespace protocol {

FIELDS(M2C_LoadAccountCharge, Datas)
FIELDS(M2C_ReloadAccountCharge, Datas)
FIELDS(M2C_LoadCoin, Data)
FIELDS(M2C_UpdateCoin, CoinData)

}  // namespace protocol
