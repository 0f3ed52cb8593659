#pragma once

#include "libs/utilities/Format.h"
#include "settings/GameSettingContext.h"

#include <utility>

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

/// The text with its placeholders filled. A missing text gives "string#", the id and the arguments. Throws `FormatError` for a bad
/// placeholder in the table.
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

/// A parameter as a member function of a rule class: static constexpr ParameterOf<ParameterDefine::GuildInviteMax> GuildInviteMax;
template <ParameterDefine Define, class T = int32_t>
struct ParameterOf {
    T operator()(const GameSettingContext& settings) const { return GetParameter<T>(settings, Define); }
};

/// The length that names and messages are limited by. It counts UTF-16 units, as the server does.
uint32_t CountCharacters(std::string_view text);

/// Whether the text has quotes or backslashes, and with `isAllWord` any other sign that names can't have.
bool HaveSpecialWord(std::string_view word, bool isAllWord);
bool HaveFilterWord(const GameSettingContext& settings, std::string_view word);
bool HaveReservedWord(const GameSettingContext& settings, std::string_view word);

}  // namespace game
