#include "settings/Texts.h"

#include "libs/utilities/Utf8.h"
#include "settings/ParameterSetting.h"
#include "settings/StringSetting.h"

namespace game {

namespace {

template <class R>
bool HaveWord(const SettingDictionary<R>& words, std::string_view text) {
    return std::ranges::any_of(words, [&](Row<R> word) { return text.find(word->text) != std::string_view::npos; });
}

}  // namespace

Text GetString(const StringTable& texts, uint32_t id, const Text& ifNotFound) {
    Row<StringSetting> row = texts.Find(id);
    return row ? row->text : ifNotFound;
}

Text GetString(const StringTable& texts, uint32_t id) {
    Row<StringSetting> row = texts.Find(id);
    return row ? row->text : Format("string#{0}", id);
}

Text FormatString(const StringTable& texts, uint32_t id, std::span<const FormatArg> args) {
    if (Row<StringSetting> row = texts.Find(id)) return FormatList(row->text, args);
    std::string list;
    for (const FormatArg& arg : args) list.append(&arg == args.data() ? "" : ",").append(arg.ToText());
    return Format("string#{0} {1}", id, list);
}

int32_t GetIntParameter(const GameSettingContext& settings, ParameterDefine define, int32_t ifNotFound) {
    Row<ParameterSetting> row = settings.Parameter.Find(define);
    return row ? row->Value : ifNotFound;
}

uint32_t CountCharacters(std::string_view text) {
    return static_cast<uint32_t>(Utf8::CountUnits(text));
}

bool HaveSpecialWord(std::string_view word, bool isAllWord) {
    return word.find_first_of(isAllWord ? "'\"\\~`!@#$^&*()[]{}=+-_|%<>/?,:; " : "'\"\\") != std::string_view::npos;
}

bool HaveFilterWord(const GameSettingContext& settings, std::string_view word) {
    return HaveWord(settings.Filter, word);
}

bool HaveReservedWord(const GameSettingContext& settings, std::string_view word) {
    return HaveWord(settings.Reserved, word);
}

}  // namespace game
