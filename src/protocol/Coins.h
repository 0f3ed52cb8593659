/*
 * Declares the messages that carry account charges and coins; none holds a result code.
 */
#pragma once

#include "protocol/Message.h"
#include "protocol/records/Coins.h"

namespace protocol {

struct M2C_LoadAccountCharge : ProtocolBase {
    Array<Ref<AccountChargeData>> Datas;
    MESSAGE(M2C_LoadAccountCharge)
};

/// Replaces all purchases of points.
struct M2C_ReloadAccountCharge : ProtocolBase {
    Array<Ref<AccountChargeData>> Datas;
    MESSAGE(M2C_ReloadAccountCharge)
};

struct M2C_LoadCoin : ProtocolBase {
    Ref<CoinData> Data;
    MESSAGE(M2C_LoadCoin)
};

struct M2C_UpdateCoin : ProtocolBase {
    // Qualified because the member has the type's name, which would otherwise change meaning
    // inside the struct.
    Ref<protocol::CoinData> CoinData;
    MESSAGE(M2C_UpdateCoin)
};

}  // namespace protocol
