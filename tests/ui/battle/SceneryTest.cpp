/*
 * Checks on the loaded templates that every battle map has its parts and covers the screen, and
 * that a unit's short effects vanish by themselves.
 */
#include "engine/render/Stage.h"
#include "tests/client/TestClient.h"
#include "tests/ui/battle/Scenery.h"

using namespace game;

namespace {

struct Scenery : TestClient {
    Scenery() : TestClient({.Player = "", .ScreenSize = {420, 180}}) {}
};

TEST_F(Scenery, EveryMapHasItsPartsAndFillsAWideScreenWhereverTheCameraGoes) {
    for (const Text& name : BattleMaps()) {
        Handle<MapInfo> map = OpenBattleMap(*this, name);
        ASSERT_TRUE(map->CameraControlParent && map->CameraShakeParent && map->MainCamera && map->LightControl && map->BattleLayerParent &&
                    map->BattleMap)
            << name;
        for (Vector3 place : {Vector3 {5, 2, 0}, Vector3 {-5, -2, 0}, Vector3 {0, 2, 5}}) {
            map->SetCameraContorlLocalPosition(place);
            Picture shown = Capture();
            // The count runs over the whole picture, so a single pixel left at 0xFF000000 at any
            // camera place fails the test.
            EXPECT_EQ(std::ranges::count(shown.Pixels(), 0xFF000000), 0) << name << " at " << place.X;
        }
    }
}

TEST_F(Scenery, AUnitsShortEffectsRemoveThemselves) {
    for (Text name : {Text("dead01"), Text("revival01"), Text("1"), Text("2")}) {
        Array<Asset<Template>> effects = LoadBuffEffects(*this, name);
        ASSERT_EQ(effects.Count(), 1u) << name;
        EXPECT_EQ(effects[0]->Root()->Name(), "m");
        Handle<SceneObject> copy = Duplicate(effects[0]->Root());
        Pass(0.5);
        // The handle turns false once its object is destroyed: the copy must still live after 0.5
        // seconds and be gone after 1.5.
        EXPECT_TRUE(copy) << name;
        Pass(1);
        EXPECT_FALSE(copy) << name;
    }
}

}  // namespace
