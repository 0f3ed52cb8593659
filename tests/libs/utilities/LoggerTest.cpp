#include "libs/utilities/Logger.h"

#include <gtest/gtest.h>

namespace {

using namespace NX;

struct Listener : Owner {
    std::vector<std::string> Lines;
    void Hear(const LogRecord& record) { Lines.push_back(std::string(NameOf(record.Level) + ": " + record.Content)); }
};

TEST(Logger, HandsWhatIsSwitchedOnToItsTargets) {
    Logger& logger = Logger::Instance();
    EXPECT_TRUE(logger[LogLevel::Notice | LogLevel::Warning | LogLevel::Severe | LogLevel::Error]);
    EXPECT_FALSE(logger[LogLevel::Debug]);

    Listener listener;
    logger.AttachTarget({&listener, &Listener::Hear});
    logger.Notice("a {0}");
    logger.Warning("x={0}", 5);
    logger.Log(LogLevel::Debug, "hidden");
    logger.Switch(LogLevel::Notice, false);
    logger.Notice("hidden");
    EXPECT_FALSE(logger[LogLevel::Notice | LogLevel::Error]);
    logger.Log(LogLevel::Notice | LogLevel::Error, "hidden");
    logger.Switch(LogLevel::Notice, true);
    EXPECT_EQ(listener.Lines, (std::vector<std::string> {"Notice: a {0}", "Warning: x=5"}));

    EXPECT_THROW(logger.Notice(Text()), ArgumentNull);
    EXPECT_THROW(logger.AttachTarget(nullptr), ArgumentNull);
}

}  // namespace
