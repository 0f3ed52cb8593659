#pragma once

#include "libs/network/ProtocolSerializer.h"

// Two small messages for the tests of this folder.
namespace NX::Network::Tests {

struct C2M_Say : ProtocolBase {
    Text Words {};
    Text Token {};
    Array<int32_t> Numbers {};
    MESSAGE(C2M_Say)
};

struct C2M_SayLoud : C2M_Say {
    MESSAGE(C2M_SayLoud, C2M_Say)
};

inline std::shared_ptr<const ProtocolSerializer> MakeSerializer(uint8_t lengthBytes = 4) {
    ProtocolSerializerOptions options;
    options.SetLenghtByteCount(lengthBytes);
    return std::make_shared<ProtocolSerializer>(std::move(options));
}

}  // namespace NX::Network::Tests
