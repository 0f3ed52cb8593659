#include "engine/scene/Frame.h"
#include "engine/scene/World.h"
#include "engine/testing/TestEngine.h"

namespace {

using namespace engine;

/// Writes down every hook that it sees.
class Trace : public Component {
    COMPONENT(Trace)
public:
    static std::string Seen;
    static std::function<void(Trace&, std::string_view)> React;
    static std::string Take() { return std::exchange(Seen, {}); }

private:
    void See(std::string_view hook) {
        Seen += (Seen.empty() ? "" : " ") + std::string(Object().Name()) + "." + std::string(hook);
        if (React) React(*this, hook);
    }
    void OnCreated() override { See("created"); }
    void OnShown() override { See("shown"); }
    Routine OnStart() override {
        See("start");
        return {};
    }
    void OnFrame() override { See("frame"); }
    void OnLateFrame() override { See("late"); }
    void OnHidden() override { See("hidden"); }
    void OnDestroyed() override { See("destroyed"); }
};
COMPONENT_FIELDS(Trace)
std::string Trace::Seen;
std::function<void(Trace&, std::string_view)> Trace::React;

class LifeTest : public testing::Test {
protected:
    TestEngine Engine;
    LifeTest() { Trace::Take(); }
    ~LifeTest() override { Trace::React = nullptr; }

    static Handle<SceneObject> Make(Text name, const Handle<SceneObject>& parent = {}) {
        auto object = World::Make(std::move(name), parent);
        object->Add<Trace>();
        return object;
    }
    /// a with the children b and c, hidden as a whole.
    static Handle<SceneObject> Tree() {
        auto root = World::Make("a");
        root->Hide();
        root->Add<Trace>();
        Make("b", root);
        Make("c", root);
        Trace::Take();
        return root;
    }
};

TEST_F(LifeTest, HooksRunInOrder) {
    auto a = Tree();
    Engine.Step();
    EXPECT_EQ(Trace::Take(), "") << "a hidden tree waits";
    a->Show();
    EXPECT_EQ(Trace::Take(), "a.created b.created c.created a.shown b.shown c.shown");
    a->Show();
    Engine.Step();
    EXPECT_EQ(Trace::Take(), "a.start b.start c.start a.frame b.frame c.frame a.late b.late c.late");
    a->Child("b")->Get<Trace>()->Enable(false);
    a->Hide();
    EXPECT_EQ(Trace::Take(), "b.hidden a.hidden c.hidden");
    a->Show();
    Engine.Step();
    EXPECT_EQ(Trace::Take(), "a.shown c.shown a.frame c.frame a.late c.late");
    a->Destroy();
    EXPECT_EQ(Trace::Take(), "");
    EXPECT_FALSE(a);
    Engine.Step();
    EXPECT_EQ(Trace::Take(), "a.hidden c.hidden a.destroyed b.destroyed c.destroyed");
}

TEST_F(LifeTest, HooksMayHideAndDestroyWhatIsJustShown) {
    auto a = Tree();
    Handle<SceneObject> b = a->Child("b"), c = a->Child("c");
    Trace::React = [&](Trace& trace, std::string_view hook) {
        if (trace.Object().Name() == "a" && hook == "created") b->Hide();
        if (trace.Object().Name() == "a" && hook == "shown") c->Destroy();
    };
    a->Show();
    EXPECT_EQ(Trace::Take(), "a.created c.created a.shown");
    Trace::React = [&](Trace& trace, std::string_view hook) {
        if (hook == "hidden") a->Show();
    };
    a->Hide();
    EXPECT_EQ(Trace::Take(), "a.hidden a.shown");
}

TEST_F(LifeTest, AnObjectStartsInTheFrameThatMakesIt) {
    Make("a");
    Trace::React = [&](Trace& trace, std::string_view hook) {
        if (hook == "start" && trace.Object().Name() == "a") Make("b");
        if (hook == "frame" && trace.Object().Name() == "b") Make("c");
    };
    Engine.Step();
    EXPECT_EQ(Trace::Take(),
              "a.created a.shown a.start b.created b.shown b.start a.frame b.frame c.created c.shown c.start "
              "a.late b.late c.late");
    Trace::React = [&](Trace&, std::string_view hook) {
        if (hook == "start") Make("endless");
    };
    Make("endless");
    Engine.Step();
    EXPECT_GT(World::Roots().size(), 4u);
}

TEST_F(LifeTest, OnDestroyedStillReachesItsOwnObjects) {
    auto a = Tree();
    Handle<SceneObject> b = a->Child("b");
    a->Show();
    bool reached = false;
    Trace::React = [&](Trace& trace, std::string_view hook) {
        if (trace.Object().Name() == "a" && hook == "destroyed") reached = a && b && b->Name() == "b";
    };
    a->Destroy();
    EXPECT_FALSE(b);
    EXPECT_THROW(b->Name(), NullReference);
    Engine.Step();
    EXPECT_TRUE(reached);
    EXPECT_FALSE(b);
}

TEST_F(LifeTest, AnErrorEndsOnlyTheHookThatThrows) {
    Make("a");
    Make("b");
    Trace::React = [&](Trace& trace, std::string_view hook) {
        if (trace.Object().Name() == "a" && hook == "frame") Handle<SceneObject>()->Hide();
    };
    Engine.Step();
    EXPECT_TRUE(Trace::Take().ends_with("a.frame b.frame a.late b.late"));
    EXPECT_EQ(Engine.TakeLog(), (Array<LogLine> {{LogLevel::Error, "Trace.OnFrame: Object reference is null."}}));
}

TEST_F(LifeTest, DestroyCanBeDelayedByScaledTime) {
    auto a = Make("a");
    a->Destroy(0.1);
    Clock::SetScale(0.5);
    Engine.Step(5, 0.03);
    EXPECT_TRUE(a);
    Engine.Step(2, 0.03);
    EXPECT_FALSE(a);
}

TEST_F(LifeTest, ARemovedComponentIsHiddenAndDestroyed) {
    auto a = Make("a");
    Trace::Take();
    Handle<Trace> trace = a->Get<Trace>();
    a->Remove<Trace>();
    EXPECT_FALSE(trace);
    EXPECT_FALSE(a->Get<Trace>());
    Engine.Step();
    EXPECT_EQ(Trace::Take(), "a.hidden a.destroyed");
}

TEST_F(LifeTest, AFrameRunsItsStepsInOrder) {
    std::string steps;
    static std::string* seen;
    seen = &steps;
    static constexpr auto see = [](const char* step) {
        if (seen) *seen += step;
    };
    [[maybe_unused]] static const StepRegistrar once[] {{Step::Input, [] { see("input "); }},
                                                        {Step::Network, [] { see("requests "); }},
                                                        {Step::Layout, [] { see("layout "); }},
                                                        {Step::Drawing, [] { see("drawing"); }}};
    World::SetNetworkStep([] { *seen += "front "; });
    Post([] { *seen += "posted "; });
    Trace::React = [&](Trace&, std::string_view hook) { steps += std::string(hook) + " "; };
    auto a = Make("a");
    steps.clear();
    struct Waiter {
        static Routine Frame() {
            co_await NextFrame {};
            *seen += "routine ";
            co_await EndOfFrame {};
            *seen += "end ";
        }
    };
    a->Get<Trace>()->Start(Waiter::Frame());
    a->Destroy(0.01);
    Engine.Step();
    EXPECT_EQ(steps, "input front requests posted start frame routine late layout end hidden destroyed drawing");
    seen = nullptr;
}

}  // namespace
