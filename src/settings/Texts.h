#pragma once

#include "libs/utilities/Format.h"
#include "settings/GameSettingContext.h"

// What windows and rules read from the tables all the time: texts by their ids, numbers by their names.

namespace game {

enum class ParameterDefine : uint32_t;

using StringTable = SettingDictionary<StringSetting>;

/// "string#" and the id for a text that is missing.
Text GetString(const StringTable& texts, uint32_t id);
Text GetString(const StringTable& texts, uint32_t id, const Text& ifNotFound);
inline Text GetString(const GameSettingContext& settings, uint32_t id) {
    return GetString(settings.String, id);
}
inline Text GetString(const GameSettingContext& settings, uint32_t id, const Text& ifNotFound) {
    return GetString(settings.String, id, ifNotFound);
}

/// The text with its placeholders filled. Throws `FormatError` for a bad placeholder in the table.
Text FormatString(const StringTable& texts, uint32_t id, std::span<const FormatArg> args);

using NX::Format;
template <class... A>
Text Format(const GameSettingContext& settings, uint32_t id, const A&... args) {
    return FormatString(settings.String, id, std::array<FormatArg, sizeof...(A)> {FormatArg(args)...});
}

int32_t GetIntParameter(const GameSettingContext& settings, ParameterDefine define, int32_t ifNotFound);

/// 0 for a parameter that is missing. Throws `OverflowError` when the type cannot hold the number.
template <class T>
T GetParameter(const GameSettingContext& settings, ParameterDefine define) {
    int32_t value = GetIntParameter(settings, define, 0);
    if constexpr (std::integral<T>) {
        if (!std::in_range<T>(value)) throw OverflowError("The parameter is out of range: " + Format("{0} = {1}", define, value));
    }
    return static_cast<T>(value);
}

/// Quotes and backslashes, and with `isAllWord` everything else that names cannot have.
bool HaveSpecialWord(std::string_view word, bool isAllWord);
bool HaveFilterWord(const GameSettingContext& settings, std::string_view word);
bool HaveReservedWord(const GameSettingContext& settings, std::string_view word);

}  // namespace game
