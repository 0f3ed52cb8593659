#include "rules/battle/BattleUnit.h"
#include "tests/client/Gallery.h"
#include "ui/heroes/HeroPlotUnlockShow.h"
#include "ui/heroes/HeroQuestWnd.h"
#include "ui/heroes/HeroSelectGrowSpWnd.h"
#include "ui/heroes/HeroSelectWnd.h"
#include "ui/heroes/info/HeroInfoWnd.h"
#include "ui/heroes/info/SDAppreciationWnd.h"
#include "ui/shared/heroes/HeroPicker.h"
#include "ui/shared/heroes/HeroSortFilterWnd.h"

using namespace game;

GALLERY(HeroSelectWnd) {
    HeroSelectWnd::Create();
}
GALLERY(HeroSelectWnd_Medium, .Player = "late") {
    HeroSelectWnd::Create();
    client.Press("_changeDisplayBtn");
    client.Pass(1);
}
GALLERY(HeroSortFilterWnd) {
    HeroSortFilterWnd::Create({}, {});
}
GALLERY(HeroFilterWnd) {
    HeroFilterWnd::Create({}, {});
}
GALLERY(HeroInfoWnd) {
    HeroInfoWnd::Create(10001);
}
GALLERY(HeroQuestWnd) {
    HeroQuestWnd::Create(10001, {});
}
GALLERY(HeroSelectGrowSpWnd) {
    HeroSelectGrowSpWnd::Create({});
    client.Press("_heroJoinBtn");
}
GALLERY(HeroSelectGrowSpCheckWnd) {
    HeroSelectGrowSpCheckWnd::Create({10001, 10003}, {});
}
GALLERY_PAGE(HeroPlotUnlockShow) {
    client.Show("<HeroPlotUnlockShow/>");
    client.Shown<HeroPlotUnlockShow>()->Open(10001);
    client.Pass(1);
}
GALLERY(SDAppreciationWnd) {
    SDAppreciationWnd::Create(OwnedHeroUnits().First());
    client.Pass(1);
}
GALLERY(SDAppreciationWnd_HalfAScreen, .Size = {960, 1040}) {
    SDAppreciationWnd::Create(OwnedHeroUnits().First());
    client.Pass(1);
}
GALLERY(SDAppreciationWnd_Attack) {
    SDAppreciationWnd::Create(OwnedHeroUnits().First());
    client.Pass(1);
    client.Press("_normalAtk/_btn");
    client.Pass(0.2);
}
