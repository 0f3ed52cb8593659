// The windows of this feature that are still to come. Whoever builds one takes it out of here.

#include "core/NotBuiltYet.h"
#include "ui/tutorial/GuideWnd.h"

namespace game {

COMPONENT_FIELDS(GuideWnd)

void GuideWnd::Create(MainGuideFlagType, Action<> loadEnd) {
    // The action is passed along to NotBuiltYet; this body does not run it itself.
    NotBuiltYet("GuideWnd", loadEnd);
}

// The empty bodies from here on take a call and drop what it brings. No handle is stored and no
// step of the guide follows.
void GuideWnd::RunNext() {}
// The action is dropped without being run, so a caller must not count on it.
void GuideWnd::DelayToDo(float, Action<>) {}
void GuideWnd::SetMainScreen(const Handle<MainScreen>&) {}
void GuideWnd::SetHelpWnd(const Handle<HelpWnd>&) {}
void GuideWnd::Battl1_Round1_Start(const Handle<BattleWnd>&) {}
void GuideWnd::Battl1_Round2_Start() {}
void GuideWnd::Battl2_Round1_Start(const Handle<BattleWnd>&) {}
void GuideWnd::Battle2_ChangePositionEnd() {}
void GuideWnd::Battle2_End() {}
void GuideWnd::StopGuideToReloginToMainWnd() {}
void GuideWnd::SetStageMapWnd(const Handle<StageMapWnd>&) {}
void GuideWnd::SetStageInfoWnd(const Handle<StageInfoWnd>&) {}
void GuideWnd::SetTeamWnd(const Handle<TeamWnd>&) {}
// The team is not kept, so nothing can be restored from this call later.
void GuideWnd::SaveTeamBack(Ref<TeamData>) {}
void GuideWnd::SetDrawCardWnd(const Handle<DrawCardWnd>&) {}
void GuideWnd::DrawCardResultCall(const Handle<DrawCardResult>&, const Handle<DrawCardResultOne>&) {}
void GuideWnd::DrawCardResultCheckReDraw() {}
void GuideWnd::GoHeroBookWnd() {}
void GuideWnd::SetHeroBookWnd(const Handle<HeroBookWnd>&) {}
void GuideWnd::SetHeroStrengthenWnd(const Handle<HeroStrengthenWnd>&) {}

}  // namespace game
