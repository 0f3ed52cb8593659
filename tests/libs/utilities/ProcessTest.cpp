#include "libs/utilities/CommandLineArgs.h"
#include "libs/utilities/FileLockInstanceCounter.h"
#include "libs/utilities/SpinWait.h"
#include "libs/utilities/TaskTools.h"
#include "libs/utilities/WorkerPool.h"

#include <gtest/gtest.h>
#include <latch>

namespace {

using namespace NX;

TEST(CommandLineArgs, FindsSwitches) {
    CommandLineArgs args(Array<Text> {"--port=9000", "--port=9001", "--verbose", "x"});
    EXPECT_EQ(args.GetFirstValue("port"), "9000");
    EXPECT_EQ(args.GetLastValue("port"), "9001");
    EXPECT_EQ(args.GetValues("verbose"), Array<Text> {""});
    EXPECT_FALSE(args.Has("verb"));
    EXPECT_TRUE(args.GetFirstValue("verb").IsNull());
    EXPECT_EQ(args.ToText(), "[CommandLineArgs: --port=9000 --port=9001 --verbose x]");
    EXPECT_GE(CommandLineArgs::Environment().Length(), 1);
}

TEST(CommandLineArgs, SplitsAndReadsNumbers) {
    CommandLineArgs args("a  +12 +-5");
    EXPECT_EQ(args.Length(), 4);
    int value = 7;
    EXPECT_TRUE(args.TryGetIntAt(2, value));
    EXPECT_EQ(value, 12);
    EXPECT_FALSE(args.TryGetIntAt(3, value));
    EXPECT_FALSE(args.TryGetIntAt(5, value));
    EXPECT_EQ(value, 0);
    EXPECT_THROW(args.TryGetIntAt(-1, value), IndexOutOfRange);
    EXPECT_THROW(CommandLineArgs {Text()}, ArgumentNull);
}

TEST(FileLockInstanceCounter, GivesTheLowestFreeNumber) {
    Text name("utilities-test-" + std::to_string(getpid()));
    auto first = FileLockInstanceCounter::Get(name);
    EXPECT_EQ(first.InstanceId(), 1);
    EXPECT_EQ(FileLockInstanceCounter::Get(name).InstanceId(), 2);
    first.Dispose();
    EXPECT_EQ(FileLockInstanceCounter::Get(name).InstanceId(), 1);
    EXPECT_THROW(FileLockInstanceCounter::Get(""), ArgumentError);
}

TEST(TaskTools, CountsWaitingWork) {
    EXPECT_EQ(TaskTools::GetTaskExecutionRate(), 0);
    constexpr int kJobs = 20;
    std::latch start(1), done(kJobs);
    for (int i = 0; i < kJobs; ++i) {
        RunOnWorker([&] {
            start.wait();
            done.count_down();
        });
    }
    EXPECT_GE(TaskTools::EnqueuedTaskCount(), kJobs - 7);  // there are at most 7 workers
    EXPECT_GT(TaskTools::GetTaskExecutionRate(), 0);
    EXPECT_GT(TaskTools::GetProcessThreadCount(), 1);
    start.count_down();
    done.wait();
}

TEST(SpinWait, KeepsCounting) {
    SpinWait wait {.Count = INT32_MAX};
    wait.SpinOnce();
    EXPECT_EQ(wait.Count, 10);
    wait.SpinOnce();
    EXPECT_EQ(wait.Count, 11);
}

}  // namespace
