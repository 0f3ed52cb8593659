#include "settings/GameSettingContext.h"

#include <gtest/gtest.h>

namespace {

/// The time zone belongs to the process and stays as the last load has set it. Here each test begins in UTC, whatever ran before.
struct EachTestInUtc final : testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override { game::GameSettingContext::TimeZone = 0; }
};

const bool kInstalled = (testing::UnitTest::GetInstance()->listeners().Append(new EachTestInUtc), true);

}  // namespace
