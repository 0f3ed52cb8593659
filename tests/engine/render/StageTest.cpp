#include "engine/render/Particles.h"
#include "engine/render/SpriteView.h"
#include "engine/render/Stage.h"
#include "engine/render/Surface.h"
#include "engine/testing/TestEngine.h"
#include "engine/ui/Canvas.h"
#include "tests/engine/render/Box.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

/// The names of all that is drawn, the topmost last.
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

TEST(Stage, ANewComponentDoesNotHideItsObject) {
    TestEngine engine;
    auto group = World::Make("group", Frame::MakeCanvas());
    auto box = Box::Make("box", {0, 0, 9, 9}, group);
    engine.Step();
    box->Object().Add<Frame>();
    group->Add<Frame>();
    EXPECT_EQ(Names(), "box ");
}

TEST(Stage, DrawsFartherObjectsFirstWithinOneOrder) {
    TestEngine engine;
    auto camera = MakeCamera("MainCamera");
    camera->Object().SetPosition({0, 0, -10});
    auto put = [](const char* name, Vector3 place, const Handle<SceneObject>& parent = {}) {
        auto box = Box::Make(name, {0, 0, 9, 9}, parent);
        box->Object().SetPosition(place);
        return box;
    };
    put("front", {-300, 0, -0.1f});  // far to the side, which does not count
    Handle<SceneObject> unit = World::Make("unit");
    unit->Add<SortGroup>();
    put("sword", {0, 0, -5}, unit);
    put("cloak", {0, 0, 5}, unit);
    put("back", {0, 0, 0.1f});
    put("flash", {0, 0, 50})->SetSortOrder(1);
    engine.Step();
    EXPECT_EQ(Names(), "back cloak sword front flash ");
    camera->Object().SetAngles({0, 180, 0});
    EXPECT_EQ(Names(), "front sword cloak back flash ");
}

TEST(Stage, OnACanvasDepthCountsOnlyForObjectsWithTheirOwnOrder) {
    TestEngine engine;
    Handle<SceneObject> canvas = Frame::MakeCanvas();
    for (auto [name, z] : {std::pair {"main", 0.0f}, {"second", 20.0f}, {"third", 40.0f}}) {
        Handle<SceneObject> portrait = World::Make("portrait", canvas);
        portrait->SetPosition({0, 0, z});
        portrait->Add<Canvas>()->sortOrder = -15;
        Box::Make(name, {0, 0, 9, 9}, portrait);
    }
    auto model = Box::Make("model", {0, 0, 9, 9}, canvas);
    model->Object().SetPosition({0, 0, 30});
    model->SetSortOrder(-15);
    Box::Make("panel", {0, 0, 9, 9}, canvas);
    Box::Make("text", {0, 0, 9, 9}, canvas)->Object().SetPosition({0, 0, 7});
    engine.Step();
    EXPECT_EQ(Names(), "third model second main panel text ");
}

/// For each x on the line through the middle of the screen, the first letter of the topmost object's name, or a dot. Expects that presses
/// find an object just where something is drawn.
std::string Along(std::initializer_list<int> places) {
    Picture picture = Capture();
    std::string line;
    for (int x : places) {
        std::optional<Seen> top = FindTop({640.5f + float(x), 360.5f});
        EXPECT_EQ(top.has_value(), picture.RowAt(359)[640 + x] != 0xFF000000) << x;
        line += top ? top->What->Object().Name().View()[0] : '.';
    }
    return line;
}

Handle<SpriteMask> MakeMask(float left, const Handle<SceneObject>& parent) {
    Handle<SceneObject> object = World::Make("mask", parent);
    object->SetSize({20, 20});
    object->SetAnchorPosition({left + 10, 0});
    return object->Add<SpriteMask>();
}

TEST(Stage, EachCellKeepsToItsOwnMask) {
    TestEngine engine;
    Handle<SceneObject> canvas = Frame::MakeCanvas();
    std::vector<Handle<SpriteMask>> masks;
    for (int cell = 0; cell < 2; ++cell) {
        auto mask = masks.emplace_back(MakeMask(40.0f * float(cell), canvas));
        mask->backOrder = 3 * cell + 1;
        mask->frontOrder = 3 * cell + 3;
        auto portrait = Box::Make(cell ? Text("b") : Text("a"), {-100, -50, 200, 100}, canvas);
        portrait->SetSortOrder(3 * cell + 2);
        portrait->maskMode = MaskMode::Inside;
    }
    engine.Step();
    EXPECT_EQ(Along({-1, 0, 19, 20, 39, 40, 59, 60}), ".aa..bb.");
    masks[1]->sortLayer = SortLayer::Alert;
    EXPECT_EQ(Along({10, 50}), "a.");

    Handle<SceneObject> group = World::Make("group", canvas);
    group->Add<SortGroup>();
    MakeMask(-40, group);
    Box::Make("c", {-100, -50, 200, 100}, group)->maskMode = MaskMode::Inside;
    engine.Step();
    EXPECT_EQ(Along({-30, -10, 10}), "c.a");
}

TEST(Stage, SeveralMasksAreOneShapeWithAnInsideAndAnOutside) {
    TestEngine engine;
    Handle<SceneObject> canvas = Frame::MakeCanvas();
    for (float left : {0.0f, 10.0f, 60.0f}) MakeMask(left, canvas);
    auto veil = Box::Make("v", {-100, -50, 200, 100}, canvas);
    veil->color.A = 0.5f;
    veil->maskMode = MaskMode::Inside;
    engine.Step();
    EXPECT_EQ(Along({-5, 5, 15, 25, 45, 65, 85}), ".vvv.v.");
    Picture picture = Capture();
    EXPECT_EQ(picture.RowAt(359)[655], picture.RowAt(359)[645]);  // drawn only once where two masks overlap
    veil->maskMode = MaskMode::Outside;
    EXPECT_EQ(Along({-5, 5, 15, 25, 45, 65, 85}), "v...v.v");
    EXPECT_TRUE(FindTop({645, 390}));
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

TEST(Material, ChangesThePicture) {
    TestEngine engine;
    MakeCamera("MainCamera");
    Picture page(2, 1);
    page.RowAt(0)[0] = 0xFFFF0000;
    page.RowAt(0)[1] = 0x40004000;
    auto view = World::Make("view")->Add<SpriteView>();
    view->sprite = std::make_shared<Sprite>();
    view->sprite->Page = page;
    view->sprite->Piece = page.Area();
    view->size = {100, 100};
    engine.Step();
    const struct {
        const char *Shader, *Name;
        float Value;
        uint32_t Solid, Thin;  // what becomes of the opaque and of the translucent pixel
    } cases[] {
        {"Grey", "", 0, 0xFF4C4C4C, 0xFF252525},          {"Grey", "_Grey", 0.5f, 0xFFA52626, 0xFF133213},
        {"Cutoff", "", 0, 0xFFFF0000, 0xFF000000},        {"Cutoff", "_Cutoff", 0.2f, 0xFFFF0000, 0xFF004000},
        {"Cutoff", "_Cutoff", 1, 0xFF000000, 0xFF000000}, {"Dissolve", "_TransparencyLevel", 0.5f, 0xFF800000, 0xFF002000},
    };
    Surface screen;  // kept, so that a change that it overlooks shows
    for (const auto& one : cases) {
        view->material = Material::Make(one.Shader);
        view->material->SetFloat(one.Name, one.Value);
        Drawing drawing;
        DrawAll(drawing);
        screen.Show(drawing);
        EXPECT_EQ(screen.Shown().RowAt(360)[600], one.Solid) << one.Shader << one.Value;
        EXPECT_EQ(screen.Shown().RowAt(360)[680], one.Thin) << one.Shader << one.Value;
    }
}

TEST(Material, FadesTowardsTheSidesOfTheAreaThatClips) {
    TestEngine engine;
    Handle<SceneObject> area = World::Make("area", Frame::MakeCanvas());
    area->SetSize({200, 200});
    auto frame = area->Add<Frame>();
    auto face = Box::Make("face", {0, -10, 100, 20}, area);
    face->material = Material::Make("SideFade");
    engine.Step();
    auto brightness = [](int x) { return int(Capture().RowAt(360)[640 + x] & 0xFF); };
    EXPECT_EQ(brightness(0), 255);
    EXPECT_NEAR(brightness(80), 127, 4);
    EXPECT_LT(brightness(99), 5);
    frame->Enable(false);  // then its own sides count
    EXPECT_LT(brightness(0), 9);
    EXPECT_EQ(brightness(70), 255);
}

TEST(Material, CanBeCopiedForOneDrawable) {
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
