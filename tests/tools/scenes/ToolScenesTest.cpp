#include "core/alerts/AlertWnd.h"
#include "core/prefs/Pref.h"
#include "engine/platform/Device.h"
#include "engine/ui/TextInput.h"
#include "tests/client/TestClient.h"
#include "tools/scenes/bundles/BundleTestControl.h"
#include "tools/scenes/draws/DrawCardSimulationCanvas.h"
#include "tools/scenes/skills/SkillNameShowCanvas.h"
#include "tools/scenes/stages/StageMapEditorCanvas.h"
#include "tools/scenes/story/DialogMonitor.h"
#include "ui/draw/perform/DrawCardPerform.h"
#include "ui/draw/results/DrawCardResultOne.h"
#include "ui/story/DialogScreen.h"

using namespace game;

class Scenes : public TestClient {
protected:
    void OpenOpening() {
        DialogMonitor::Create();
        Type("_loadId", "65001");
        Press("_loadBtn");
    }
    Handle<DialogMonitorShowList> Step(size_t index) { return World::FindAll<DialogMonitorShowList>()[index]; }
    Handle<ShowHeroToDrawObj> Hero(size_t index) { return World::FindAll<ShowHeroToDrawObj>()[index]; }
    Array<Text> Numbers() {
        Array<Text> numbers = Empty;
        for (const auto& hero : World::FindAll<ShowHeroToDrawObj>()) numbers.Add(FieldOf<Label>(hero, "TextNum")->text);
        return numbers;
    }
};

TEST_F(Scenes, AWriterChangesAStepAndTakesItAlong) {
    OpenOpening();
    Press("_frameRect/4");
    EXPECT_TRUE(Sees("I"));
}
