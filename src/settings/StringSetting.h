#pragma once

#include "settings/Prelude.h"

namespace game {

struct StringSettingBase {
    uint32_t id = 0;
    Text text;

    uint32_t Index() const { return id; }
    bool OnLoadFinished() { return id != 0 && !text.IsEmpty(); }
    ROW(StringSettingBase)
};

/// The texts that the player sees.
struct StringSetting : StringSettingBase {
    static constexpr XmlSettingFileAttribute Files[] {{"string.xml"}};
    RECORD(StringSetting, StringSettingBase)
};

/// Words that names must not contain.
struct ReservedSetting : StringSettingBase {
    static constexpr XmlSettingFileAttribute Files[] {{"reserved.xml"}};
    RECORD(ReservedSetting, StringSettingBase)
};

/// Words that messages must not contain.
struct FilterSetting : StringSettingBase {
    static constexpr XmlSettingFileAttribute Files[] {{"filter.xml"}};
    RECORD(FilterSetting, StringSettingBase)
};

/// What the load screens say.
struct LoadingCommentSetting : StringSettingBase {
    static constexpr XmlSettingFileAttribute Files[] {{"loading_comment.xml"}};
    RECORD(LoadingCommentSetting, StringSettingBase)
};

}  // namespace game
