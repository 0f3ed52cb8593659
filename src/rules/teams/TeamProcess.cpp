#include "rules/teams/TeamProcess.h"

#include "settings/Settings.h"
#include "settings/Texts.h"

namespace game {

M2C_EditTeamName::ResultType TeamProcess::CheckTeamName(const GameSettingContext& settings, const Text& teamName) {
    using enum M2C_EditTeamName::ResultType;
    constexpr uint32_t kMaxLength = 12;  // also in the caption Team.NameRule and the input of AlertCopyClearTeamWnd.xml
    if (teamName.IsEmpty()) return String_Is_Null;
    if (CountCharacters(teamName) > kMaxLength) return Length_Error;
    return Settings::CheckTextOK(settings, Settings::CheckTextType::TeamName, teamName) ? Success : Banned_Word;
}

}  // namespace game
