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

}  // namespace NX
