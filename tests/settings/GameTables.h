#pragma once

#include "settings/GameSettingContext.h"

namespace game {

/// Loads tables from their XML rows by file name: {"string.xml", "<string id='5' text='Hello'/>"}. The time zone is +09 and the day
/// begins at 4:00, unless the environment variables say otherwise.
inline std::unique_ptr<GameSettingContext> LoadTables(std::map<std::string_view, std::string> rows) {
    constexpr std::string_view kEnvironment = "environment_variable.xml";
    rows.try_emplace(kEnvironment, "<environment_variable id='1' value='+09'/><environment_variable id='2' value='4:00'/>");
    auto settings = std::make_unique<GameSettingContext>();
    settings->LoadFromXmlFilesTogether([&](std::string_view file) {
        auto found = rows.find(file);
        return Format("<root>{0}</root>", found == rows.end() ? "" : found->second);
    });
    return settings;
}

}  // namespace game
