#include "libs/network/ProtocolBase.h"

namespace NX::Network {

RECORD_FIELDS("NX.Network.ProtocolBase", ProtocolBase)

}  // namespace NX::Network
