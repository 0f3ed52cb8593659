#include "engine/testing/TestEngine.h"
#include "engine/tween/Tween.h"

namespace {

using namespace engine;

/// Has everything under way that a window may have, and counts what still reaches it.
class BusyWindow final : public Component {
    COMPONENT(BusyWindow)
public:
    static int Reached;
    static std::string Log;
    Event<> Closing;
    Handle<SceneObject> Child;

    void SetData(Event<>& reply, Event<>& backKey) {
        Child = World::Make("child", Object());
        reply.Add({this, [this] { Reach(); }});
        backKey.Add({this, [this] {
            Object().Destroy();
            Reach();
        }});
        Start(Load());
        auto tween = Tween::Begin<PositionTween>(Child, 0.1f);
        tween->Stepped.Add({this, [this](Tween&) { Reach(); }});
    }
    /// Uses its fields and its child even when the window was destroyed just before, as careless code does.
    void Reach() {
        ++Reached;
        _text = _text + "x";
        if (Child) Child->SetPosition({1, 2, 3});
    }

protected:
    void OnDestroyed() override { Log += Child ? "child there " : "child gone "; }

private:
    Text _text = "text";

    Routine Load() {
        struct Lock {
            ~Lock() { Log += "unlocked "; }
        } lock;
        while (true) {
            co_await NextFrame {};
            Reach();
        }
    }
};
COMPONENT_FIELDS(BusyWindow, Closing, Child)
int BusyWindow::Reached = 0;
std::string BusyWindow::Log;

/// When the window is destroyed: outside of its calls, or during one of them.
enum class Moment { Outside, Reply, Routine, Tween, BackKey, Frame };

class Destroyer final : public Component {
    COMPONENT(Destroyer)
public:
    Handle<BusyWindow> Victim;

protected:
    void OnFrame() override {
        if (Victim) Victim->Object().Destroy();
    }
};
COMPONENT_FIELDS(Destroyer)

Routine DestroyNext(Handle<BusyWindow> window) {
    co_await NextFrame {};
    window->Object().Destroy();
    window->Reach();  // it is gone: this must end in an error, not in a crash
}

class MisuseTest : public testing::TestWithParam<Moment> {};

TEST_P(MisuseTest, AWindowMayEndInTheMidstOfAnything) {
    TestEngine engine;
    Event<> reply, backKey;
    BusyWindow::Log.clear();
    auto host = World::Make("host")->Add<Destroyer>();
    Handle<BusyWindow> window = World::Make("window")->Add<BusyWindow>();
    window->SetData(reply, backKey);
    auto* raw = window.Get();
    auto destroy = [&] { window->Object().Destroy(); };
    Array<LogLine> expected;
    switch (GetParam()) {
        case Moment::Outside: destroy(); break;
        case Moment::Reply:
            reply.Add({raw, destroy});
            reply.Add({raw, [] { FAIL(); }});
            reply.Raise();
            break;
        case Moment::Routine:
            host->Start(DestroyNext(window));
            expected = {{LogLevel::Error, "Destroyer.Routine: Object reference is null."}};
            break;
        case Moment::Tween: window->Child->Get<Tween>()->Stepped.Add({raw, [&](Tween&) { destroy(); }}); break;
        case Moment::BackKey: backKey.Raise(); break;
        case Moment::Frame: host->Victim = window; break;
    }
    engine.Step();
    EXPECT_FALSE(window);
    EXPECT_EQ(BusyWindow::Log, "unlocked child there ");

    BusyWindow::Reached = 0;
    reply.Raise();
    backKey.Raise();
    engine.Step(10);
    EXPECT_EQ(BusyWindow::Reached, 0);
    EXPECT_THROW(window->Reach(), NullReference);
    EXPECT_EQ(engine.TakeLog(), expected);
}

INSTANTIATE_TEST_SUITE_P(Moments, MisuseTest,
                         testing::Values(Moment::Outside, Moment::Reply, Moment::Routine, Moment::Tween, Moment::BackKey, Moment::Frame));

}  // namespace
