#include "libs/utilities/GuidExtensions.h"

#include "libs/utilities/Errors.h"

#include <cstring>

namespace NX {

namespace {

constexpr int64_t GregorianCalendarStartTicks = 499163040000000000;  // 1582-10-15
constexpr size_t VersionByte = 7;

}  // namespace

GuidVersion GetUuidVersion(const Guid& guid) {
    return static_cast<GuidVersion>(guid.Bytes[VersionByte] >> 4);
}

bool TryGetDateTimeOffset(const Guid& guid, DateTimeOffset& value) {
    value = {};
    if (GetUuidVersion(guid) != GuidVersion::TimeBased) return false;
    int64_t count;
    std::memcpy(&count, guid.Bytes.data(), sizeof count);
    value.Ticks = GregorianCalendarStartTicks + (count & 0x0FFFFFFFFFFFFFFF);
    return true;
}

bool TryGetDateTime(const Guid& guid, DateTime& value) {
    DateTimeOffset time;
    bool found = TryGetDateTimeOffset(guid, time);
    value = DateTime(time.Ticks);
    return found;
}

DateTimeOffset GetDateTimeOffset(const Guid& guid) {
    DateTimeOffset time;
    if (!TryGetDateTimeOffset(guid, time)) throw FormatError("This guid not time based.");
    return time;
}

DateTime GetDateTime(const Guid& guid) {
    return DateTime(GetDateTimeOffset(guid).Ticks);
}

DateTime GetUtcDateTime(const Guid& guid) {
    return GetDateTimeOffset(guid).UtcTime();
}

DateTime GetLocalDateTime(const Guid& guid) {
    return GetUtcDateTime(guid).ToLocal();
}

}  // namespace NX
