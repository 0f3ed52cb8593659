/*
 * Describes the field-less base record to the reflection and renders a message for logs as one
 * quoted pair of type name and dumped fields.
 */
#include "libs/network/ProtocolBase.h"

#include "libs/serialization/Reflections.h"

namespace NX::Network {

RECORD_FIELDS("NX.Network.ProtocolBase", ProtocolBase)

Text ToString(const Ref<ProtocolBase>& protocol) {
    static constexpr std::string_view kSecrets[] {"Token", "LoginPwd", "ViewerSignature", "Receipt", "VitemCode"};
    if (!protocol) return "null";
    return "\"" + Text(protocol.Type().Name) + "\":\"" + Serialization::Reflections::DumpObject(protocol, kSecrets) + "\"";
}

}  // namespace NX::Network
