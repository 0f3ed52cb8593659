#include "settings/GameSettingContext.h"

#include <gtest/gtest.h>

namespace {

// Loading tables sets the game's time zone for the whole process, so each test starts without one.
struct StartInUtc final : testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override { game::GameSettingContext::TimeZone = 0; }
};

const bool isListening = [] {
    testing::UnitTest::GetInstance()->listeners().Append(new StartInUtc);
    return true;
}();

}  // namespace
