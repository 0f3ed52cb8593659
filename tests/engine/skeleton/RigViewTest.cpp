#include "engine/assets/Archive.h"
#include "engine/skeleton/RigView.h"
#include "engine/testing/TestEngine.h"
#include "tests/engine/ParseAsset.h"
#include "tests/engine/TemporaryFolder.h"

#include <numbers>

namespace {

using namespace engine;

constexpr std::string_view hero = R"(
<rig>
  <bone name="root"/>  <bone name="Top" parent="root" at="0 200"/>
  <plate bone="root" size="100 300"/>  <plate bone="Top" size="50 100"/>
  <animation name="fp" seconds="2"><key bone="root" turn="0 0; 2 90"/></animation>
  <animation name="vic" seconds="0.5"><key bone="Top" move="0 0 0; 0.5 10 0"/></animation>
  <animation name="idle"/>
</rig>)";

TEST(RigView, ARigBuildsOnItsBase) {
    TestEngine engine;
    TemporaryFolder folder;
    WriteFile(folder.Path + "/Base.rig", AsBytes(hero));
    WriteFile(folder.Path + "/Loop.rig", AsBytes("<rig base='./Loop.rig'/>"));
    Archive files = Archive::OpenFolder(folder.Path, "Assets/Rigs/");
    Handle<RigView> view = World::Make("hero")->Add<RigView>();
    view->file = ParseAsset<Rig>(R"(
      <rig base="Assets/Rigs/Base.rig">
        <bone name="root" scale="0.5"/>  <bone name="Wink" parent="Top" hidden="true"/>
        <plate bone="Wink" at="200 0" size="40 40"/>
        <animation name="vic" seconds="2" smooth="true"><key bone="root" move="0 0 0; 2 0 64"/><key bone="Wink" shown="0 0; 0.2 1"/></animation>
      </rig>)");
    EXPECT_EQ(view->Animations(), (Array<Text> {"fp", "vic", "idle"}));
    EXPECT_EQ(view->Bounds(), (Rect {-25, -75, 50, 200}));
    view->Play("vic", false);
    engine.Step(15);
    EXPECT_NEAR(view->Bone("Top")->Position().Y, 110, 0.1);
    EXPECT_NEAR(view->Bounds().Right(), 110, 0.1);
    EXPECT_THROW(ParseAsset<Rig>("<rig base='Assets/Rigs/Loop.rig'/>"), FormatError);
    EXPECT_THROW(ParseAsset<Rig>("<rig base='Assets/Rigs/None.rig'/>"), FormatError);
    EXPECT_THROW(ParseAsset<Rig>("<rig><bone name='a'/><animation name='b'><key bone='a' rotate='0 9'/></animation></rig>"), FormatError);
}

TEST(RigView, AnimationsMoveBones) {
    TestEngine engine;
    Handle<RigView> view = World::Make("hero")->Add<RigView>();
    EXPECT_FALSE(view->HasRig());
    view->Play("fp", true);
    EXPECT_FALSE(view->Bone("top"));
    view->file = ParseAsset<Rig>(hero);
    EXPECT_EQ(view->Animations(), (Array<Text> {"fp", "vic", "idle"}));
    EXPECT_EQ(view->Length("vic"), 0.5f);
    EXPECT_EQ(view->Length("missing"), 0);
    EXPECT_EQ(view->SetupHeight(), 400);
    EXPECT_EQ(view->Bounds(), (Rect {-50, -150, 100, 400}));

    Handle<SceneObject> top = view->Bone("TOP");
    EXPECT_EQ(view->Bone("top"), top);
    view->Play("fp", false);
    view->Play("missing", true);
    EXPECT_EQ(view->Current(), "fp");
    engine.Step(60);
    EXPECT_NEAR(top->Position().X, -200, 0.1);
    EXPECT_NEAR(top->Angles().Z, 90, 0.1);
    engine.Step(30);
    EXPECT_NEAR(top->Angles().Z, 90, 0.1) << "it holds its last pose";

    view->ScaleX = -1;
    view->Track(0).Play("fp", true).From = 1;
    view->Track(1).Play("vic", false);
    engine.Step(15);
    EXPECT_NEAR(top->Position().X, 200 * std::sin(std::numbers::pi * 0.375) - 10 * std::cos(std::numbers::pi * 0.375), 0.5);
    RigEntry& frozen = view->Track(0).Play("fp", false);
    frozen.From = frozen.To;
    view->ClearTracks();
    engine.Step();
    EXPECT_EQ(top->Position(), Vector3(0, 200));
    EXPECT_EQ(view->Current(), "");
}

}  // namespace
