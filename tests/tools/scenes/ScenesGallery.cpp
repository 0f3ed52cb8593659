#include "tests/client/Gallery.h"
#include "tools/scenes/bundles/BundleTestControl.h"
#include "tools/scenes/draws/DrawCardSimulationCanvas.h"
#include "tools/scenes/skills/SkillNameShowCanvas.h"
#include "tools/scenes/stages/StageMapEditorCanvas.h"
#include "tools/scenes/story/DialogMonitor.h"

using namespace game;

// The writers' table is in Chinese, whoever writes.
GALLERY(DialogMonitor, .Except = {"_showScroll"}) {
    DialogMonitor::Create();
    client.Type("_loadId", "65001");
    client.Press("_loadBtn");
    client.Press("_skipBtn");
    client.Press("_frameRect/6");
    client.Pass(2);
}

GALLERY(SkillNameShowCanvas) {
    SkillNameShowCanvas::Create();
    client.Type("_idInput", "1000101");
    client.Press("_playBtn");
}

GALLERY(DrawCardSimulationCanvas) {
    DrawCardSimulationCanvas::Create();
    client.Pass(6);  // all tables are loaded anew
    const auto heroes = World::FindAll<ShowHeroToDrawObj>();
    for (int hero : {2, 6, 3}) client.Click(heroes[hero], "ToggleSelect");
    client.Click(heroes[3], "ToggleNew");
}

GALLERY(StageMapEditorCanvas) {
    StageMapEditorCanvas::Create();
    client.Type("_groupIdInput", "1");
    client.Press("_sureBtn");
}

GALLERY(BundleTestControl) {
    BundleTestControl::Create();
    client.Type("_heroPicId", "10001");
    client.Press("_playHero");
    client.Pass(1);
}
