#include "Tables.h"
#include "libs/settings/SettingContextSeriailization.h"

/// Tables that can be loaded can be saved, too, and then load as the same. The first byte says whether the rest is packed.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    using Extensions = SettingContextSeriailizationExtensions;
    if (!size) return 0;
    const SettingContextSeriailizationOptions options {.SerializeCompressed = (data[0] & 1) != 0};
    fuzz::Tables tables, again;
    try {
        Extensions::LoadFromSerializeStream(tables, {data + 1, size - 1}, options);
    } catch (const Error&) {
        return 0;
    }
    Bytes written = Extensions::SaveToSerializeStream(tables, options);
    Extensions::LoadFromSerializeStream(again, written, options);
    if (Extensions::SaveToSerializeStream(again, options) != written) __builtin_trap();
    return 0;
}
