#pragma once

#include "libs/utilities/DateTime.h"
#include "libs/utilities/Guid.h"

namespace NX {

enum class GuidVersion : uint8_t { TimeBased = 1, Reserved = 2, NameBased = 3, Random = 4 };

GuidVersion GetUuidVersion(const Guid& guid);

// The moment at which a time-based identifier was made. For others the first two give false and the zero time, the rest throw
// `FormatError`.
bool TryGetDateTimeOffset(const Guid& guid, DateTimeOffset& value);
bool TryGetDateTime(const Guid& guid, DateTime& value);
DateTimeOffset GetDateTimeOffset(const Guid& guid);
/// Of unspecified kind, showing UTC.
DateTime GetDateTime(const Guid& guid);
DateTime GetUtcDateTime(const Guid& guid);
DateTime GetLocalDateTime(const Guid& guid);

/// A time-based identifier for the moment `utc`. Its last eight bytes are `number`, apart from the two highest bits of the first byte.
Guid TimeBasedGuid(DateTime utc, uint64_t number);

/// The bytes as the text form shows them: identifiers compare by these as their texts do.
inline std::array<uint8_t, 16> InTextOrder(const Guid& guid) {
    const auto& b = guid.Bytes;
    return {b[3], b[2], b[1], b[0], b[5], b[4], b[7], b[6], b[8], b[9], b[10], b[11], b[12], b[13], b[14], b[15]};
}

}  // namespace NX
