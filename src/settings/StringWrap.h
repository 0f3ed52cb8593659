#pragma once

#include "settings/GameSettingContext.h"

namespace game {

/// Tokens in the server's texts. They name table rows in place of words, so that each client shows its own language.
/// `@setting{ItemSetting#51.Name}` is a column of a row. `@format{'{0} x{1}','...','16'}` is a format with its arguments, all of which may
/// be setting tokens.
struct StringWrap {
    /// CreateSettingToken<ItemSetting>(51, &ItemSetting::Name). Throws `NotSupported` for a column that tokens can't name.
    template <class R, class K>
    static Text CreateSettingToken(const K& id, Text R::* field) {
        static const R row {};
        auto offset = reinterpret_cast<const char*>(&(row.*field)) - reinterpret_cast<const char*>(&row);
        return CreateSettingToken(TypeOf<R>(), KeyText(id), static_cast<uint32_t>(offset));
    }
    /// Names the row by its key, or by the key of its group.
    template <class R>
    static Text CreateSettingToken(const R& setting, Text R::* field) {
        if constexpr (requires { setting.GroupKey(); }) {
            return CreateSettingToken<R>(setting.GroupKey(), field);
        } else {
            return CreateSettingToken<R>(setting.Index(), field);
        }
    }
    static Text CreateStringIdToken(uint32_t id);
    static Text CreateFormatToken(const Text& format, const Array<Text>& args);
    static Text CreateFormatToken(uint32_t formatStringId, const Array<Text>& args) {
        return CreateFormatToken(CreateStringIdToken(formatStringId), args);
    }

    /// Replaces the tokens by the texts that they stand for. A token without a row or with a broken format stays as it is.
    static Text RenderToken(const GameSettingContext& context, const Text& input);

private:
    static Text CreateSettingToken(const TypeInfo& row, const Text& id, uint32_t offset);
};

}  // namespace game
