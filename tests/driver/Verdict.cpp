#include "tests/driver/Verdict.h"

#include "engine/log/ErrorCalls.h"
#include "tests/driver/Driver.h"

#include <gtest/gtest.h>
#include <iostream>

namespace game {

void JudgeLog(Driver& driver) {
    World::Clear();  // what goes wrong on the way out counts too
    const Array<LogLine> log = driver.Engine.TakeLog();
    for (const LogLine& line : log) {
        if (line.Level == engine::LogLevel::Error)
            ADD_FAILURE() << "An error was logged and not taken: " << line.Message << engine::CallsOf(line.Message);
    }
    if (!testing::Test::HasFailure()) return;
    constexpr size_t kLastLines = 30;
    for (const LogLine& line : std::span(log).last(std::min<size_t>(log.Count(), kLastLines))) std::cerr << line.Message << '\n';
}

}  // namespace game
