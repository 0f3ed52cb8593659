#include "settings/StringWrap.h"

#include "rules/arrive/ArriveRows.h"
#include "rules/damage/DamageBattleRows.h"
#include "rules/events/ActivityRewardRows.h"
#include "rules/guilds/GuildWarRows.h"
#include "rules/items/ItemRows.h"
#include "rules/purchases/IAPRows.h"
#include "rules/pvp/PVPRows.h"
#include "settings/StringSetting.h"

namespace game {

namespace {

constexpr std::string_view kSetting = "@setting{", kFormat = "@format{'";

/// A column that tokens can name. `Find` gives its text, null when there is no row.
struct SettingHandle {
    std::string_view Type, Field;
    Text (*Find)(const GameSettingContext& context, std::string_view id);
};

template <auto Table, auto Field>
Text FindText(const GameSettingContext& context, std::string_view id) {
    const auto& table = context.*Table;
    using R = typename std::remove_cvref_t<decltype(table)>::RowType;
    if constexpr (requires { table.GetGroups(); }) {
        auto rows = table.Find(ParseKey<NX::Settings::Detail::GroupKeyOf<R>>(id));
        return rows ? rows[0].Get()->*Field : Text();
    } else {
        auto row = table.Find(ParseKey<NX::Settings::Detail::IndexOf<R>>(id));
        return row ? row.Get()->*Field : Text();
    }
}

#define HANDLE(Table, Type, Field) {#Type, #Field, &FindText<&GameSettingContext::Table, &Type::Field>}
constexpr SettingHandle kHandles[] {
    HANDLE(String, StringSetting, text),
    HANDLE(Item, ItemSetting, Name),
    HANDLE(DamageBattleMDRKReward, DamageBattleMDRKRewardSetting, RewardContentText),
    HANDLE(ActivityRewardMonopolyCycle, ActivityRewardMonopolyCycleSetting, RewardContentText),
    HANDLE(ActivityRewardNewReturnCalls, ActivityRewardNewReturnCallSetting, HelpRewardContentText),
    HANDLE(DamageBattleTDLVReward, DamageBattleTDLVRewardSetting, RewardContentText),
    HANDLE(GuildWarBosses, GuildWarBossSetting, DmgRewardContentText),
    HANDLE(ArriveScoreReward, ArriveScoreRewardSetting, RewardContentText),
    HANDLE(ArriveRaidRankingRewards, ArriveRaidRankingRewardSetting, RewardContentText),
    HANDLE(GuildWarRankingRewards, GuildWarRankingRewardSetting, RewardContentText),
    HANDLE(IAP, IAPSetting, Name),
    HANDLE(PVPSets, PVPSetSetting, GiftBoxDailyCommon),
};

/// The token at the start of a text.
struct Token {
    size_t Length = 0;  // 0 when the text starts with none
    Text Shown;         // null when the token stays as it is
};

/// Replaces each token by its `Shown`. `read` gets the rest of the text, which begins with a token's mark.
template <class F>
std::string Replace(std::string_view text, std::string_view mark, F read) {
    std::string shown;
    for (size_t at = text.find(mark); at != std::string_view::npos; at = text.find(mark)) {
        Token token = read(text.substr(at));
        size_t length = std::max(token.Length, mark.size());
        shown.append(text.substr(0, at)).append(token.Shown.IsNull() ? text.substr(at, length) : token.Shown.View());
        text.remove_prefix(at + length);
    }
    return shown.append(text);
}

/// Reads "Type#id.Field}" after the mark. An id contains no brace and no line break.
Token ReadSetting(const GameSettingContext& context, std::string_view text) {
    std::string_view name = text.substr(kSetting.size(), text.find_first_of("}\n", kSetting.size()) - kSetting.size());
    size_t end = kSetting.size() + name.size();
    if (end == text.size() || text[end] != '}') return {};
    for (const SettingHandle& handle : kHandles) {
        size_t around = handle.Type.size() + 1 + 1 + handle.Field.size();
        if (name.size() <= around || !name.starts_with(handle.Type) || name[handle.Type.size()] != '#') continue;
        if (!name.ends_with(handle.Field) || name[name.size() - handle.Field.size() - 1] != '.') continue;
        return {end + 1, handle.Find(context, name.substr(handle.Type.size() + 1, name.size() - around))};
    }
    return {};
}

/// Finds the quotes that close formats and arguments. An argument ends at the first quote after which the token ends or another complete
/// argument follows. A format ends where its first argument begins. One pass from the end finds them all, so no text takes long.
class FormatScanner {
public:
    explicit FormatScanner(std::string_view text) : _text(text), _closing(text.size() + 1, kNone), _formatEnd(_closing) {
        for (size_t i = text.size(); i-- > 0;) {
            if (text[i] == '\n') continue;
            _closing[i] = IsClosing(i) ? i : _closing[i + 1];
            _formatEnd[i] = text.substr(i, 3) == "','" && HasArgument(i + 2) ? i : _formatEnd[i + 1];
        }
    }

    /// Reads the token whose mark is at `start`.
    Token Read(size_t start) const {
        size_t first = start + kFormat.size();
        size_t end = first < _text.size() && _text[first] != '\n' ? _formatEnd[first + 1] : kNone;
        if (end == kNone) return {};

        std::vector<FormatArg> args;
        size_t at = end + 2;
        while (at < _text.size() && _text[at] == '\'') {
            size_t close = _closing[at + 2];
            args.push_back(_text.substr(at + 1, close - at - 1));
            at = close + 1 + (_text[close + 1] == ',');
        }
        Token token {at + 1 - start, {}};
        std::string_view format = _text.substr(first, end - first);
        try {
            token.Shown = HasPlaceholder(format) ? FormatList(format, args) : Text(format);
        } catch (const FormatError&) {
            // One broken text of the server must not break the window that shows it.
        }
        return token;
    }

private:
    static constexpr size_t kNone = std::string_view::npos;
    std::string_view _text;
    std::vector<size_t> _closing, _formatEnd;  // for each place, the next such quote in the same line

    bool HasArgument(size_t quote) const { return quote + 2 < _text.size() && _text[quote + 1] != '\n' && _closing[quote + 2] != kNone; }
    bool IsClosing(size_t quote) const {
        if (_text[quote] != '\'') return false;
        size_t next = quote + 1 + (_text.substr(quote + 1, 1) == ",");
        if (next >= _text.size()) return false;
        return _text[next] == '}' || (_text[next] == '\'' && HasArgument(next));
    }
    static bool HasPlaceholder(std::string_view format) {
        for (size_t open = format.find('{'); open != kNone; open = format.find('{', open + 1)) {
            size_t end = format.find_first_not_of("0123456789", open + 1);
            if (end != kNone && end > open + 1 && format[end] == '}') return true;
        }
        return false;
    }
};

}  // namespace

Text StringWrap::CreateSettingToken(const TypeInfo& row, const Text& id, uint32_t offset) {
    std::string_view type = row.Name.substr(row.Name.rfind('.') + 1), field;
    for (const TypeInfo* at = &row; at; at = at->Base ? &at->Base() : nullptr) {
        for (const FieldInfo& column : at->Fields) {
            if (column.Offset == offset) field = column.Name;
        }
    }
    for (const SettingHandle& handle : kHandles) {
        if (handle.Type == type && handle.Field == field) return Format("@setting{{{0}#{1}.{2}}}", type, id, field);
    }
    throw NotSupported(Format("Not supported setting handle: {0}.{1}", type, field));
}

Text StringWrap::CreateStringIdToken(uint32_t id) {
    return Format("@setting{{StringSetting#{0}.text}}", id);
}

Text StringWrap::CreateFormatToken(const Text& format, const Array<Text>& args) {
    if (format.IsEmpty()) return format;
    std::string list;
    for (const Text& arg : args) list.append(list.empty() ? "'" : ",'").append(arg) += '\'';
    return Format("@format{{'{0}',{1}}}", format, list);
}

Text StringWrap::RenderToken(const GameSettingContext& context, const Text& input) {
    if (!input.Contains(kSetting) && !input.Contains(kFormat)) return input;
    std::string text = Replace(input, kSetting, [&](std::string_view rest) { return ReadSetting(context, rest); });
    if (text.find(kFormat) == std::string::npos) return Text(text);
    FormatScanner scanner(text);
    return Text(Replace(text, kFormat, [&](std::string_view rest) { return scanner.Read(text.size() - rest.size()); }));
}

}  // namespace game
