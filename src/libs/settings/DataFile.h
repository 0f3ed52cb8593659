#pragma once

#include "libs/settings/SettingContextSeriailization.h"

namespace NX::Settings {

/// The unpacked content of a data file: the rows of all tables. The texts of loaded rows point into it.
struct SettingPayload {
    std::shared_ptr<const std::byte[]> Data;
    size_t Size = 0;
    std::exception_ptr Fault {};  // why the data ends early; an error only for a reader that needs more

    std::span<const uint8_t> All() const { return {reinterpret_cast<const uint8_t*>(Data.get()), Size}; }
};

/// Deciphers and unpacks a data file, as the options say.
SettingPayload OpenDataFile(std::span<const uint8_t> file, const SettingContextSeriailizationOptions& options);
Bytes MakeDataFile(std::span<const uint8_t> payload, const SettingContextSeriailizationOptions& options);

}  // namespace NX::Settings
