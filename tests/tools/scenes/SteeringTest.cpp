#include "core/PermanentControl.h"
#include "core/ServerOption.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "engine/template/Steering.h"
#include "network/Network.h"
#include "tests/client/TestClient.h"

using namespace game;

// Whoever serves the archives decides which components their layouts hold.
TEST_F(TestClient, NoComponentAnswersOrSteersByBeingThere) {
    const Owner owner;
    int answers = 0;
    const Action<> answer {&owner, [&] { ++answers; }};
    const Handle<SceneObject> canvas = GData::MainCanvas;
    const auto surroundings = [] {
        return std::tuple(GData::PermanentControl, game::Network::Instance, ServerOption::Instance, ServerOption::Instance->AssetBundleUrl);
    };
    const auto before = surroundings();
    for (const ComponentInfo* info : ComponentInfo::All()) {
        if (!info->Make || Steering::Has(*info)) continue;
        const Handle<AlertYesNoWnd> question = AlertYesNoWnd::Create("Pay?", answer, answer);
        const Handle<SceneObject> object = World::Make(info->Name, canvas);
        object->Add(*info);
        Engine.Step(3);
        EXPECT_TRUE(question && answers == 0 && surroundings() == before) << info->Name;
        if (object) object->Destroy();
        if (question) question->Object().Destroy();
        Engine.Step();
    }
    for (const Text& error : TakeErrors()) {  // of those that miss their fields
        EXPECT_TRUE(error.EndsWith("Object reference is null.") || error.EndsWith("Index is out of range.")) << error;
    }
}
