#include "engine/scene/World.h"
#include "engine/testing/TestEngine.h"

namespace {

using namespace engine;

struct Slot {
    Handle<SceneObject> Icon;
    int Amount = 0;
    RECORD(Slot)
};
RECORD_FIELDS("Test.Slot", Slot, Icon, Amount)

struct Named {
    virtual ~Named() = default;
    virtual Text Caption() const = 0;
};

class Lamp : public Component, public Named {
    COMPONENT(Lamp)
public:
    Event<int> Changed;
    Text Caption() const override { return _caption; }
    Text _caption;

private:
    int _power = 1;
};
COMPONENT_FIELDS(Lamp, Changed, As("文字", _caption), _power)

class Street final : public Lamp {
    COMPONENT(Street)
public:
    Handle<Lamp> _first;
    Handle<SceneObject> _outside;
    Array<Handle<SceneObject>> _all;
    Slot _slot;
    std::vector<std::string> Calls;

    void Plain() { Calls.push_back("plain"); }
    void Number(int n) { Calls.push_back(std::to_string(n)); }
    void Words(const Text& text) { Calls.push_back(std::string(text)); }
    void Pointed(const PointerEvent& event) { Calls.push_back("finger " + std::to_string(event.Finger)); }
};
COMPONENT_FIELDS(Street, _first, _outside, _all, _slot)
COMPONENT_OPERATIONS(Street, Plain, Number, Words, Pointed)

class SceneTest : public testing::Test {
protected:
    TestEngine Engine;
};

TEST_F(SceneTest, ComponentsAreFoundByClassBaseAndInterface) {
    auto root = World::Make("root");
    auto child = World::Make("child", root);
    Handle<Street> street = child->Add<Street>();
    street->_caption = "Main";
    EXPECT_EQ(root->Below<Named>()->Caption(), "Main");
    EXPECT_EQ(child->Get<Lamp>(), street);
    EXPECT_EQ(World::FindAll<Lamp>().Count(), 1u);
    child->Hide();
    EXPECT_FALSE(World::FindFirst<Lamp>());
    EXPECT_TRUE(root->Below<Lamp>(true));
    EXPECT_EQ(street->ClassName(), "Street");
    EXPECT_EQ(ComponentInfo::Find("Street")->Base, &Lamp::StaticInfo());
}

TEST_F(SceneTest, FieldsAreFoundByEitherName) {
    Handle<Street> street = World::Make("a")->Add<Street>();
    Field field = street->FindFileField("文字");
    ASSERT_TRUE(ParseValue(*field.Type, "Hello", field.Address));
    EXPECT_EQ(street->_caption, "Hello");
    EXPECT_EQ(street->FindField("_caption").Address, field.Address);
    EXPECT_FALSE(street->FindFileField("_caption"));
    EXPECT_EQ(FieldOf<Lamp>(street, "_first"), nullptr);
}

TEST_F(SceneTest, ACopyPointsIntoItself) {
    auto outside = World::Make("outside");
    auto root = World::Make("root");
    auto a = World::Make("a", root), b = World::Make("b", root);
    Handle<Street> street = root->Add<Street>();
    street->_first = a->Add<Lamp>();
    street->_outside = outside;
    street->_all = {a, b, outside, nullptr};
    street->_slot = {b, 7};
    b->Hide();
    a->SetPosition({3, 4});

    Handle<Street> copy = Duplicate(street);
    EXPECT_EQ(copy->Object().Name(), "root (copy)");
    auto copyA = copy->Object().Child("a"), copyB = copy->Object().Child("b");
    EXPECT_NE(copyA, a);
    EXPECT_EQ(copy->_first, copyA->Get<Lamp>());
    EXPECT_EQ(copy->_outside, outside);
    EXPECT_EQ(copy->_all, (Array<Handle<SceneObject>> {copyA, copyB, outside, nullptr}));
    EXPECT_EQ(copy->_slot.Icon, copyB);
    EXPECT_EQ(copy->_slot.Amount, 7);
    EXPECT_FALSE(copyB->IsShown());
    EXPECT_EQ(copyA->Position(), Vector3(3, 4));

    EXPECT_EQ(Duplicate(a, root, {1, 2, 3})->Position(), Vector3(1, 2, 3));
    EXPECT_EQ(Duplicate(root, root, true)->Name(), "root") << "even into itself";
    EXPECT_FALSE(Duplicate<Lamp>(Handle<SceneObject>()));
    b->Destroy();
    EXPECT_FALSE(Duplicate(a, b)) << "a parent that is gone gets no children";
}

TEST_F(SceneTest, BoundEventsCallOperationsAndAreCopied) {
    auto root = World::Make("root");
    auto lamp = World::Make("lamp", root)->Add<Lamp>();
    root->Add<Street>();
    lamp->Object().Bind("Changed", root, "Number");
    lamp->Object().Bind("Changed", root, "Words", EventRecord {.Text = "constant"});
    lamp->Object().Bind("Click", root, "Pointed");
    EXPECT_THROW(lamp->Object().Bind("Click", root, "Missing"), ArgumentError);
    EXPECT_THROW(lamp->Object().Bind("Missing", root, "Plain"), ArgumentError);
    bool added = false;
    lamp->Changed.Add({lamp.Get(), [&](int) { added = true; }});
    lamp->Changed.Clear();

    Handle<Street> copy = Duplicate<Street>(root);
    copy->Object().Child("lamp")->Get<Lamp>()->Changed.Raise(5);
    copy->Object().Child("lamp")->Pointer(PointerKind::Click).Raise({.Finger = 2});
    EXPECT_EQ(copy->Calls, (std::vector<std::string> {"5", "constant", "finger 2"}));
    EXPECT_TRUE(root->Get<Street>()->Calls.empty());
    EXPECT_FALSE(added);
    EXPECT_TRUE(copy->Call("Plain"));
    EXPECT_FALSE(copy->Call("Missing"));
}

TEST_F(SceneTest, TreesAreOrderedAndSearched) {
    auto root = World::Make("root");
    for (Text name : {"a", "b", "c", "d"}) World::Make(name, root);
    auto names = [&] {
        std::string all;
        for (auto& child : root->Children()) all += child->Name();
        return all;
    };
    root->Child("a")->MoveToLast();
    EXPECT_EQ(names(), "bcda");
    root->Child("d")->SetIndex(1);
    EXPECT_EQ(names(), "bdca");
    root->Child("c")->SetIndex(-5);
    EXPECT_EQ(names(), "cbda");
    World::Make("deep", root->Child("b"));
    EXPECT_EQ(root->Child("b/deep"), root->Find("deep"));
    EXPECT_FALSE(root->Child("deep"));
    EXPECT_THROW(root->SetParent(root->Find("deep")), InvalidOperation);
    root->DestroyChildrenObjects({root->Child("d")});
    EXPECT_EQ(names(), "d");
}

TEST_F(SceneTest, PlacementFollowsParentsAndAnchors) {
    auto root = World::Make("root");
    root->SetSize({200, 100});
    root->SetPosition({10, 20});
    root->SetAngles({0, 0, 90});
    root->SetScale({2, 2, 1});
    auto child = World::Make("child", root);
    child->SetPosition({5, 0});
    EXPECT_NEAR(child->WorldPosition().X, 10, 1e-4);
    EXPECT_NEAR(child->WorldPosition().Y, 30, 1e-4);
    EXPECT_NEAR(child->ToLocal(child->ToWorld({1, 2, 3})).Y, 2, 1e-4);
    child->SetParent({}, Keep::World);
    EXPECT_NEAR(child->Position().Y, 30, 1e-4);
    EXPECT_NEAR(child->Angles().Z, 90, 1e-3);
    child->SetParent(root, Keep::World);
    EXPECT_NEAR(child->Position().X, 5, 1e-4);

    child->SetAnchors({0, 0}, {1, 1});
    child->SetCorners({10, 5}, {-10, -5});
    EXPECT_EQ(child->Size(), (Vector2 {180, 90}));
    EXPECT_EQ(child->Position(), Vector3());
    int changes = 0;
    child->SizeChanged().Add({child.Get(), [&] { ++changes; }});
    root->SetWidth(300);
    EXPECT_EQ(child->Width(), 280) << "right before any layout";
    Engine.Step(2);
    EXPECT_EQ(changes, 1);
    child->SetAnchors({1, 1}, {1, 1});
    child->SetAnchorPosition({-10, -10});
    EXPECT_EQ(child->Position(), Vector3(140, 40));

    for (Vector3 angles : {Vector3(10, 20, 30), Vector3(350, 200, 5), Vector3(0, 0, 270)}) {
        child->SetAngles(angles);
        EXPECT_NEAR((child->Angles() - angles).Length(), 0, 1e-2);
    }
}

TEST_F(SceneTest, APatternIsInNoScene) {
    Pattern pattern;
    SceneObject& root = pattern.Make("root");
    root.SetAnchors({0, 0}, {1, 1});
    root.SetSizeOverAnchors({0, 0});
    EXPECT_EQ(root.Size(), (Vector2 {1280, 720}));
    EXPECT_FALSE(root.IsVisible());
    EXPECT_FALSE(World::FindNamed("root"));
    EXPECT_TRUE(Duplicate(pattern.Root(), {}, true)->IsVisible());
    EXPECT_TRUE(World::FindNamed("root"));
}

TEST_F(SceneTest, ANewSceneTakesThePlaceOfTheOld) {
    auto old = World::Make("old"), kept = World::Make("kept");
    kept->KeepAcrossScenes();
    auto scene = std::make_shared<Pattern>();
    scene->Make("first").SetTag("Start");
    scene->Make("second").Hide();
    SceneLoad load = World::LoadScene("Home", scene);
    EXPECT_FALSE(load.IsDone());
    EXPECT_TRUE(old);
    Engine.Step();
    EXPECT_TRUE(load.IsDone());
    EXPECT_FALSE(old);
    EXPECT_TRUE(kept);
    EXPECT_EQ(World::SceneOf(World::FindTagged("Start")), "Home");
    EXPECT_FALSE(World::FindNamed("second"));
    EXPECT_TRUE(World::LoadScene("Nowhere").IsDone());
    EXPECT_EQ(Engine.TakeLog(), (Array<LogLine> {{LogLevel::Error, "There is no scene Nowhere."}}));
}

TEST_F(SceneTest, ActionsMayChangeTheirEvent) {
    auto owner = World::Make("owner"), other = World::Make("other");
    Event<> event;
    std::string ran;
    Subscription second;
    event.Add({owner.Get(), [&] {
        ran += "1";
        event.Remove(second);
        event.Add({owner.Get(), [&] { ran += "4"; }});
    }});
    second = event.Add({owner.Get(), [&] { ran += "2"; }});
    event.Add({other.Get(), [&] { ran += "3"; }});
    event.Add({owner.Get(), [] { throw InvalidOperation("no"); }});
    event.Bind({owner.Get(), [&] { ran += "0"; }});
    event.Raise();
    EXPECT_EQ(ran, "013");
    EXPECT_EQ(Engine.TakeLog(), (Array<LogLine> {{LogLevel::Error, "Event.Raise: no"}}));
    other->Destroy();
    event.Raise();
    EXPECT_EQ(ran, "013014");
    event.Clear();
    event.Raise();
    EXPECT_EQ(ran, "0130140");
}

}  // namespace
