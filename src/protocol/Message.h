#pragma once

#include "libs/network/ProtocolBase.h"

// The message catalogue: requests (C2M_), replies and notices (M2C_) in a header for each feature, the records and enumerations
// that they carry in records/. The server holds the same classes, so a name, the order of fields and their types never change here
// alone, misspelt names included.

namespace protocol {

using namespace NX;
using Network::ProtocolBase;

/// The base of every request that is answered, by a message of type `T`.
template <class T>
struct M2CBack : ProtocolBase {
    using Reply = T;

    static const TypeInfo& StaticType() {
        static constexpr TypeInfo type {.Name = "GameCore.M2CBack",
                                        .Kind = TypeKind::Record,
                                        .Size = sizeof(M2CBack),
                                        .Align = alignof(M2CBack),
                                        .Element = &TypeOf<T>,
                                        .Base = &TypeOf<ProtocolBase>};
        return type;
    }
};

/// The type of the message that answers a request, null when none does.
const TypeInfo* ReplyOf(const TypeInfo& request);

}  // namespace protocol
