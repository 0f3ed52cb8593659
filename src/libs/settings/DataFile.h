#pragma once

#include "libs/settings/SettingContextSeriailization.h"

namespace NX::Settings {

/// The rows of all tables as a data file holds them, unpacked. The texts of the rows that were read from it point into it.
struct SettingPayload {
    std::shared_ptr<const std::byte[]> Data;
    size_t Size = 0;
    std::exception_ptr Fault {};  // why there is no more; it counts only for whoever needs more

    std::span<const uint8_t> All() const { return {reinterpret_cast<const uint8_t*>(Data.get()), Size}; }
};

/// Takes off the outer layers of a data file: the cipher, and the chunks that the payload is packed in.
SettingPayload OpenDataFile(std::span<const uint8_t> file, const SettingContextSeriailizationOptions& options);
Bytes MakeDataFile(std::span<const uint8_t> payload, const SettingContextSeriailizationOptions& options);

}  // namespace NX::Settings
