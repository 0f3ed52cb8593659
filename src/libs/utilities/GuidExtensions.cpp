#include "libs/utilities/GuidExtensions.h"

#include "libs/utilities/Errors.h"

#include <cstring>

namespace NX {

namespace {

constexpr int64_t GregorianCalendarStartTicks = 499163040000000000;  // 1582-10-15
constexpr size_t VersionByte = 7, VariantByte = 8;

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

Guid TimeBasedGuid(DateTime utc, uint64_t number) {
    constexpr uint64_t kVersion = uint64_t {1} << 60;
    const uint64_t time = static_cast<uint64_t>(utc.Ticks - GregorianCalendarStartTicks) | kVersion;
    Guid guid;
    std::memcpy(guid.Bytes.data(), &time, sizeof time);
    std::memcpy(guid.Bytes.data() + sizeof time, &number, sizeof number);
    guid.Bytes[VariantByte] = static_cast<uint8_t>((guid.Bytes[VariantByte] & 0x3F) | 0x80);
    return guid;
}

}  // namespace NX
