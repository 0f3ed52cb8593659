#pragma once

#include "core/Prelude.h"
#include "libs/settings/SettingContext.h"
#include "settings/StringSetting.h"
#include "settings/Texts.h"

namespace game {

/// The texts that the client needs before it has the data tables: those of the start-up. They come with the program; see
/// `GData::LocalSettings`.
class LocalSettingContext final : public SettingContext {
public:
    SettingDictionary<StringSetting> String;
    Text Language;  // of the texts
    SETTING_TABLES

public:
    /// "string#" and the id for a text that is missing.
    Text GetString(uint32_t id) const { return game::GetString(String, id); }
    Text GetString(uint32_t id, const Text& ifNotFound) const { return game::GetString(String, id, ifNotFound); }
    template <class... A>
    Text Format(uint32_t id, const A&... args) const {
        return FormatString(String, id, std::array<FormatArg, sizeof...(A)> {FormatArg(args)...});
    }
};

}  // namespace game
