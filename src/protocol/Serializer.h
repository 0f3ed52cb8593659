#pragma once

#include "libs/network/ProtocolSerializer.h"

namespace protocol {

/// Turns messages into packages and back, as both ends of the game's connection do.
std::shared_ptr<const NX::Network::ProtocolSerializer> MakeSerializer();

}  // namespace protocol
