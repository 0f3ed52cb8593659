#include "engine/log/Log.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(Log, NoMessageSteersTheTerminal) {
    testing::internal::CaptureStderr();
    Log::Warning(
        "a\x1B[2Jb\x7F\r \xC2\x9B"
        "1m\n\tÂ é あ");
    EXPECT_EQ(testing::internal::GetCapturedStderr(), "warning: a?[2Jb?? ??1m\n\tÂ é あ\n");
}
