#include "engine/testing/TestEngine.h"
#include "engine/tween/Tween.h"

#include <random>

namespace {

using namespace engine;

/// Does random things to random objects in each of its hooks, and checks that its own hooks run in order.
class Chaotic final : public Component {
    COMPONENT(Chaotic)
public:
    static std::mt19937 Random;
    static std::vector<Handle<SceneObject>> All;
    static int Depth;

    bool IsSeen = false;

    static uint32_t Pick(uint32_t count) { return Random() % count; }
    static Handle<SceneObject> Any() { return All.empty() ? nullptr : All[Pick(static_cast<uint32_t>(All.size()))]; }
    static void Add(const Handle<SceneObject>& object) {
        if (object) All.push_back(object);
    }

    static void Act() {
        if (Depth > 3 || All.size() > 200) return;
        ++Depth;
        try {
            ActOn(Any(), Any());
        } catch (const NullReference&) {     // an object has ended meanwhile
        } catch (const InvalidOperation&) {  // an object was moved below itself
        }
        --Depth;
    }

    static void ActOn(const Handle<SceneObject>& a, const Handle<SceneObject>& b) {
        Handle<Chaotic> component = a->Get<Chaotic>();
        switch (Pick(14)) {
            case 0: All.push_back(World::Make("o", a)), All.back()->Add<Chaotic>(); break;
            case 1: Add(Duplicate(a, b)); break;
            case 2: a->Destroy(); break;
            case 3: a->Destroy(0.05); break;
            case 4: a->Hide(); break;
            case 5:
            case 6: a->Show(); break;
            case 7: component->Enable(Pick(2)); break;
            case 8: a->Remove<Chaotic>(); break;
            case 9: component->Start(component->Wait(Pick(4))); break;
            case 10: component->StopRoutines(); break;
            case 11: Tween::Begin<ScaleTween>(a, 0.05f)->Finished.Add([](Tween&) { Act(); }); break;
            case 12: a->SizeChanged().Add([] { Act(); }), a->SetWidth(static_cast<float>(Pick(100))); break;
            case 13: a->SetParent(b, Pick(2) ? Keep::World : Keep::Local); break;
        }
    }

    Routine Wait(uint32_t frames) {
        struct Guard {
            ~Guard() { Act(); }
        } guard;
        for (uint32_t i = 0; i < frames; ++i) {
            co_await NextFrame {};
            Act();
            co_await Wait(0);
        }
    }

protected:
    void OnCreated() override { Expect(!std::exchange(_created, true) && Object().IsVisible()); }
    void OnShown() override { Expect(_created && !std::exchange(IsSeen, true)); }
    Routine OnStart() override {
        Expect(IsSeen && !std::exchange(_started, true));
        return Wait(2);
    }
    void OnFrame() override { Expect(IsSeen && _started); }
    void OnLateFrame() override { Expect(IsSeen && _started); }
    void OnHidden() override { Expect(std::exchange(IsSeen, false)); }
    void OnDestroyed() override { Expect(_created && !IsSeen && !std::exchange(_destroyed, true)); }

private:
    bool _created = false, _started = false, _destroyed = false;

    static void Expect(bool holds) {
        EXPECT_TRUE(holds);
        Act();
    }
};
COMPONENT_FIELDS(Chaotic)
std::mt19937 Chaotic::Random;
std::vector<Handle<SceneObject>> Chaotic::All;
int Chaotic::Depth = 0;

void ExpectConsistent(const SceneObject& object, bool isAboveVisible) {
    bool visible = isAboveVisible && object.IsShown();
    EXPECT_EQ(object.IsVisible(), visible);
    for (auto& component : object.RawComponents()) {
        if (auto* chaotic = dynamic_cast<Chaotic*>(component.get())) EXPECT_EQ(chaotic->IsSeen, visible && chaotic->IsEnabled());
    }
    for (auto& child : object.RawChildren()) ExpectConsistent(*child, visible);
}

TEST(Chaos, HooksKeepTheirOrderWhateverTheyDo) {
    for (uint32_t seed = 0; seed < 20 && !testing::Test::HasFailure(); ++seed) {
        SCOPED_TRACE(seed);
        Chaotic::Random.seed(seed);
        TestEngine engine;
        for (int frame = 0; frame < 50; ++frame) {
            if (Chaotic::All.size() < 3) {
                Chaotic::Add(World::Make("root"));
                Chaotic::All.back()->Add<Chaotic>();
            }
            for (int i = 0; i < 5; ++i) Chaotic::Act();
            engine.Step();
            for (auto& root : World::Roots()) ExpectConsistent(*root, true);
            std::erase_if(Chaotic::All, [](auto& object) { return !object; });
            if (Chaotic::All.size() > 150) World::Roots()[0]->Destroy();
        }
        for (const LogLine& line : engine.TakeLog()) EXPECT_EQ(line.Level, LogLevel::Warning) << line.Message;
        Chaotic::All.clear();
    }
}

}  // namespace
