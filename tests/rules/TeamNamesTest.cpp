/*
 * Checks that a team name is refused for the first reason that applies: null or empty, then too
 * long, then banned, with admin as the reserved word.
 */
#include "rules/teams/TeamProcess.h"
#include "settings/StringSetting.h"
#include "tests/rules/Tables.h"

#include <gtest/gtest.h>

namespace {

using namespace game;
using enum M2C_EditTeamName::ResultType;

struct NameCase {
    Text Name;
    M2C_EditTeamName::ResultType Result;
};
class TeamNames : public testing::TestWithParam<NameCase> {};

TEST_P(TeamNames, AreRefusedForTheFirstReason) {
    GameSettingContext settings;
    Fill(settings.Reserved, {{{.id = 1, .text = "admin"}}});
    EXPECT_EQ(TeamProcess::CheckTeamName(settings, GetParam().Name), GetParam().Result);
}

// The limit is 12 UTF-16 units: 12 Chinese characters fill it, and so do six dragons at two units
// each. The 13 units of "admin thirtee" fail on length although the reserved word is in them, and
// that word is also found inside longer ones such as "theadmins".
INSTANTIATE_TEST_SUITE_P(Teams, TeamNames,
                         testing::Values(NameCase {nullptr, String_Is_Null}, NameCase {"", String_Is_Null},
                                         NameCase {"twelve_chars", Banned_Word}, NameCase {"admin thirtee", Length_Error},
                                         NameCase {"my admin", Banned_Word}, NameCase {"theadmins", Banned_Word},
                                         NameCase {"火水木光暗火水木光暗火水", Success},
                                         NameCase {"火水木光暗火水木光暗火水木", Length_Error}, NameCase {"🐉🐉🐉🐉🐉🐉", Success},
                                         NameCase {"🐉🐉🐉🐉🐉🐉!", Length_Error}));

}  // namespace
