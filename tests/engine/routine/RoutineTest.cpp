#include "engine/routine/Work.h"
#include "engine/testing/TestEngine.h"

#include <thread>

namespace {

using namespace engine;

class Host final : public Component {
    COMPONENT(Host)
public:
    std::string Seen;

    void See(std::string_view what) { Seen += what; }
    Routine Play(std::string_view mark) {
        See(mark);
        co_await Seconds {10};
        See("!");
    }
    std::string Take() { return std::exchange(Seen, {}); }
};
COMPONENT_FIELDS(Host)

/// Writes ")" when the routine that holds it ends.
struct Guarded {
    std::string& Seen;
    ~Guarded() { Seen += ")"; }
};

class RoutineTest : public testing::Test {
protected:
    TestEngine Engine;
    Handle<SceneObject> Object = World::Make("host");
    Handle<Host> It = Object->Add<Host>();
};

Routine WaitAll(Host& host) {
    host.See("a");
    co_await NextFrame {};
    host.See("b");
    co_await Seconds {0.1};
    host.See("c");
    co_await RealSeconds {0.1};
    host.See("d");
    bool ready = false;
    co_await Until {[&] { return std::exchange(ready, true); }};
    host.See("e");
    co_await Until {[] { return true; }};
    host.See("f");
}

TEST_F(RoutineTest, WaitsTakeTheirTime) {
    RoutineHandle run = It->Start(WaitAll(*It));
    EXPECT_EQ(It->Take(), "a");
    Clock::SetScale(0.5);
    std::string frames;
    while (run.IsRunning()) {
        Engine.Step();
        frames += It->Take() + ".";
    }
    // 0.1 s at half speed are 6 frames, in real time 3.
    EXPECT_EQ(frames, "b......c...d.ef.");
    EXPECT_EQ(run.Outcome(), RoutineOutcome::Ended);
}

struct Plain : Owner {
    Routine Play(Host& host) {
        co_await NextFrame {};
        host.See("!");
    }
};

TEST_F(RoutineTest, EndsWithAnOwnerThatIsNoComponent) {
    auto owner = std::make_unique<Plain>();
    RoutineHandle run = It->Start(owner->Play(*It));
    owner.reset();
    Engine.Step(2);
    EXPECT_EQ(It->Take(), "");
    EXPECT_EQ(run.Outcome(), RoutineOutcome::Stopped);
}

Routine Ticks(Host& host) {
    while (true) {
        co_await FixedTick {};
        host.See("t");
    }
}

TEST_F(RoutineTest, FixedTicksFollowScaledTime) {
    It->Start(Ticks(*It));
    Engine.Step(3, 1.0 / 30);
    EXPECT_EQ(It->Take(), "ttttt");
    Clock::SetScale(0);
    Engine.Step(3);
    EXPECT_EQ(It->Take(), "");
}

Routine Inner(Host& host) {
    host.See("<");
    co_await NextFrame {};
    host.See(">");
    throw InvalidOperation("inner");
}
Routine Outer(Host& host) {
    try {
        co_await Inner(host);
    } catch (const InvalidOperation&) {
        host.See("x");
    }
    co_await Inner(host);
}
Routine After(Host& host, RoutineHandle other) {
    co_await other;
    host.See("after");
}

TEST_F(RoutineTest, ErrorsReachTheCallerAndAFailedRoutineBlocksNobody) {
    RoutineHandle run = It->Start(Outer(*It));
    It->Start(After(*It, run));
    Engine.Step(3);
    EXPECT_EQ(It->Take(), "<>x<>after");
    EXPECT_EQ(run.Outcome(), RoutineOutcome::Failed);
    EXPECT_EQ(Engine.TakeLog(), (Array<LogLine> {{LogLevel::Error, "Host.Routine: inner"}}));
}

Routine Holding(Host& host) {
    Guarded guard {host.Seen};
    host.See("(");
    co_await Seconds {10};
}
Routine HidesItself(Host& host) {
    Guarded guard {host.Seen};
    host.Hide();
    host.See("on");
    co_await NextFrame {};
    host.See("never");
}

TEST_F(RoutineTest, HidingEndsRoutinesAndDisablingDoesNot) {
    RoutineHandle run = It->Start(Holding(*It));
    It->Enable(false);
    Engine.Step();
    EXPECT_TRUE(run.IsRunning());
    It->Hide();
    EXPECT_EQ(It->Take(), "()");
    EXPECT_EQ(run.Outcome(), RoutineOutcome::Stopped);
    EXPECT_EQ(It->Start(Holding(*It)).Outcome(), RoutineOutcome::Stopped);
    EXPECT_EQ(It->Take(), "");
    EXPECT_EQ(Engine.TakeLog(), (Array<LogLine> {{LogLevel::Warning, "Host is hidden and cannot start a routine. Show it first."}}));
    It->Show();
    run = It->Start(HidesItself(*It));
    It->Show();
    EXPECT_EQ(It->Take(), "on)") << "it ends at its next wait, though the host is shown again";
    EXPECT_EQ(run.Outcome(), RoutineOutcome::Stopped);
}

Routine Sequence(Host& host, Handle<Host> part) {
    co_await part->Play("part ");
    host.See("goes on");
}

TEST_F(RoutineTest, AMemberFunctionEndsWithItsObject) {
    Handle<Host> other = World::Make("other")->Add<Host>();
    RoutineHandle direct = It->Start(other->Play("x"));
    It->Start(Sequence(*It, other));
    EXPECT_EQ(other->Take(), "xpart ");
    other->Object().Destroy();
    EXPECT_EQ(direct.Outcome(), RoutineOutcome::Stopped);
    Engine.Step(2);
    EXPECT_EQ(It->Take(), "goes on") << "what awaited that part is not its member";
}

struct Load {
    std::shared_ptr<bool> Done = std::make_shared<bool>();
    bool IsDone() const { return *Done; }
};
Routine Loads(Host& host, Load load) {
    co_await load;
    host.See("loaded ");
    int sum = co_await Work {[] { return 40 + 2; }};
    host.See(std::to_string(sum));
    try {
        co_await Work {[] { throw FormatError("bad"); }};
    } catch (const FormatError& error) {
        host.See(error.what());
    }
}

TEST_F(RoutineTest, RoutinesAwaitLoadsAndWork) {
    Load load;
    RoutineHandle run = It->Start(Loads(*It, load));
    Engine.Step(2);
    EXPECT_EQ(It->Seen, "");
    *load.Done = true;
    while (run.IsRunning()) {
        Engine.Step();
        std::this_thread::yield();
    }
    EXPECT_EQ(It->Seen, "loaded 42bad");
}

Routine Stopping(Host& host) {
    host.StopRoutines();
    host.Start(WaitAll(host));
    host.See("-");
    co_await NextFrame {};
    host.See("never");
}

TEST_F(RoutineTest, ARoutineMayStopItselfAndStartItsSuccessor) {
    It->Start(Stopping(*It));
    Engine.Step();
    EXPECT_EQ(It->Take(), "a-b");
}

}  // namespace
