#pragma once

#include "settings/ParameterSetting.h"
#include "settings/Settings.h"
#include "settings/Texts.h"

namespace game {

/// Checks a player's name and returns a result code of the request that sets it. `isEmpty` is that request's code for an empty name.
template <class Result>
Result CheckPlayerName(const GameSettingContext& settings, const Text& name, Result isEmpty) {
    if (name.IsEmpty()) return isEmpty;
    if (std::cmp_greater(CountCharacters(name), GetParameter<int32_t>(settings, ParameterDefine::Player_Name_Max)))
        return Result::NameLengthError;
    return Settings::CheckTextOK(settings, Settings::CheckTextType::PlayerName, name) ? Result::Success : Result::BannedWord;
}

}  // namespace game
