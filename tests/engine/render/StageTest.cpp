#include "engine/render/Particles.h"
#include "engine/render/Stage.h"
#include "engine/render/Surface.h"
#include "engine/testing/TestEngine.h"
#include "tests/engine/render/Box.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

std::string Names() {
    std::string names;
    for (const Seen& seen : SeeAll()) names += std::string(seen.What->Object().Name()) + " ";
    return names;
}

Handle<Camera> MakeCamera(const char* tag, int layer = 0) {
    Handle<SceneObject> object = World::Make("Camera");
    object->SetTag(tag);
    object->SetLayer(layer);
    return object->Add<Camera>();
}

TEST(Stage, OrdersByCameraLayerOrderAndTree) {
    TestEngine engine;
    auto main = MakeCamera("MainCamera"), story = MakeCamera("", 5);
    Handle<SceneObject> canvas = Frame::MakeCanvas();
    Box::Make("window", {0, 0, 9, 9}, canvas);
    auto alert = Box::Make("alert", {0, 0, 9, 9}, canvas);
    alert->SetSortLayer(SortLayer::Alert);
    Box::Make("button", {0, 0, 9, 9}, canvas);
    auto portrait = Box::Make("portrait", {0, 0, 9, 9}, canvas);
    portrait->SetSortOrder(-1);

    Box::Make("hero", {0, 0, 9, 9});
    Box::Make("speaker", {0, 0, 9, 9})->Object().SetLayer(5);
    Box::Make("paused", {0, 0, 9, 9})->Object().SetLayer(31);

    Handle<SceneObject> unit = World::Make("unit");
    auto group = unit->Add<SortGroup>();
    group->sortOrder = -5;
    Box::Make("body", {0, 0, 9, 9}, unit)->SetSortOrder(2);
    Box::Make("shadow", {0, 0, 9, 9}, unit)->SetSortOrder(1);
    EXPECT_EQ(Names(), "");  // nothing has started
    engine.Step();
    EXPECT_EQ(Names(), "shadow body hero portrait window button alert ");
    main->Overlays().Insert(99, story);
    EXPECT_EQ(Names(), "shadow body hero speaker portrait window button alert ");
    group->sortLayer = SortLayer::Alert;
    EXPECT_EQ(Names(), "hero shadow body speaker portrait window button alert ");
    EXPECT_EQ(portrait->SortLayer(), SortLayer::Default);
    EXPECT_EQ(alert->SortLayer(), SortLayer::Alert);
    canvas->Hide();
    story->Enable(false);
    EXPECT_EQ(Names(), "hero shadow body ");
}

TEST(Stage, ACameraTellsWhereThingsAre) {
    TestEngine engine;
    auto camera = MakeCamera("MainCamera");
    camera->Object().SetPosition({100, 0, -50});
    camera->ViewSize = 90;
    EXPECT_EQ(camera->ToScreen({100, 45, 0}), Vector3(640, 540, 50));
    EXPECT_EQ(camera->ToViewport({100, 45, 0}), Vector3(0.5f, 0.75f, 50));
    EXPECT_EQ(camera->ToWorld({640, 540}, 50), Vector3(100, 45, 0));
    camera->Perspective = 25;
    EXPECT_EQ(camera->ToScreen({100, 45, 0}), Vector3(640, 450, 50));
    EXPECT_EQ(camera->ToWorld({640, 450}, 50), Vector3(100, 45, 0));
}

TEST(Stage, CapturesWhatAPlayerSees) {
    TestEngine engine;
    Handle<SceneObject> canvas = Frame::MakeCanvas();
    Box::Make("box", {0, 0, 100, 100}, canvas)->color = {1, 0, 0, 1};
    Handle<SceneObject> area = World::Make("area", canvas);
    area->SetSize({40, 40});
    area->Add<Frame>()->alpha = 0.5f;
    Box::Make("cut", {-50, -50, 100, 100}, area)->color = {0, 0, 1, 1};
    engine.Step();
    Picture picture = Capture();
    auto at = [&](int x, int y) { return picture.RowAt(360 - y - 1)[640 + x]; };
    EXPECT_EQ(at(-1, 99), 0xFF000000);
    EXPECT_EQ(at(0, 99), 0xFFFF0000);
    EXPECT_EQ(at(19, 19), 0xFF7F0080);
    EXPECT_EQ(at(20, 19), 0xFFFF0000);
    EXPECT_EQ(at(-20, 0), 0xFF000080);
}

TEST(Particles, LiveUntilTheLastOneIsGone) {
    TestEngine engine;
    auto particles = World::Make("effect")->Add<Particles>();
    auto child = World::Make("sparks", particles)->Add<Particles>();
    child->life = {0.5f, 0.5f};
    engine.Step(10);
    EXPECT_TRUE(particles->IsAlive());
    particles->StopEmitting();
    engine.Step(20);
    EXPECT_FALSE(child->IsAlive());
    EXPECT_TRUE(particles->IsAlive());
    particles->Pause();
    engine.Step(60);
    EXPECT_TRUE(particles->IsAlive());
    particles->Play();
    particles->StopEmitting();
    engine.Step(40);
    EXPECT_FALSE(particles->IsAlive());
}

TEST(Material, BelongsToOneDrawableOnDemand) {
    TestEngine engine;
    auto first = Box::Make("first", {}), second = Box::Make("second", {});
    first->material = second->material = Material::Make("Flash");
    first->material->SetFloat("_Amount", 1);
    first->OwnMaterial()->SetFloat("_Amount", 2);
    EXPECT_EQ(first->OwnMaterial()->GetFloat("_Amount"), 2);
    EXPECT_EQ(second->material->GetFloat("_Amount"), 1);
    EXPECT_FALSE(second->material->Has("_Color"));
    EXPECT_EQ(Duplicate(first)->OwnMaterial()->ShaderName(), "Flash");
}

}  // namespace
}  // namespace engine
