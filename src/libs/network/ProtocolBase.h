#pragma once

#include "libs/utilities/Values.h"

namespace NX::Network {

/// The base of every message and of most records that messages carry. It adds no field.
struct ProtocolBase {
    RECORD(ProtocolBase)
};

/// A message as log lines show it, without the login tokens, codes and receipts that it carries.
Text ToString(const Ref<ProtocolBase>& protocol);

}  // namespace NX::Network

/// Inside a message or record: it is described in its source file by MESSAGE_FIELDS. A second argument names the record that it
/// extends, where that is not `ProtocolBase`.
#define MESSAGE(Class, ...) NX_CALL(RECORD, Class, NX_FIRST(__VA_ARGS__ __VA_OPT__(, )::NX::Network::ProtocolBase))
#define NX_FIRST(...) NX_FIRST2(__VA_ARGS__, ~)
#define NX_FIRST2(a, ...) a

/// MESSAGE_FIELDS("GameCore.ProtocolHandler.C2M_Rename", C2M_Rename, UpdateName)
#define MESSAGE_FIELDS(fullName, Class, ...) RECORD_FIELDS(fullName, Class, __VA_ARGS__)
