/*
 * Builds a serializer with its options set and hands it out as shared and const, a new one on
 * every call.
 */
#include "protocol/Serializer.h"

namespace protocol {

std::shared_ptr<const NX::Network::ProtocolSerializer> MakeSerializer() {
    NX::Network::ProtocolSerializerOptions options;
    // Both ends of a connection need the same count, or they could not read each other's packages.
    options.SetLenghtByteCount(4);
    return std::make_shared<NX::Network::ProtocolSerializer>(std::move(options));
}

}  // namespace protocol
