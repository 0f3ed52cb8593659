// The windows of this feature that are still to come. Whoever builds one takes it out of here.

#include "core/NotBuiltYet.h"
#include "ui/heroes/HeroStrengthenWnd.h"
#include "ui/heroes/HeroViewWnd.h"
#include "ui/heroes/SkillInfoWnd.h"
#include "ui/heroes/SkillUpInfoWnd.h"
#include "ui/heroes/strengthen/UnlockHeroSkeletonShow.h"

namespace game {

void HeroStrengthenWnd::Create(Page, Array<Ref<BattleUnit>>, int32_t, Ref<ReturnTarget>) {
    NotBuiltYet("HeroStrengthenWnd");
}

void HeroViewWnd::Create(Row<HeroBookSetting>, bool) {
    NotBuiltYet("HeroViewWnd");
}

void HeroViewWnd::Create(const Handle<SceneObject>&, Row<HeroBookSetting>, bool) {
    NotBuiltYet("HeroViewWnd");
}

void SkillInfoWnd::Create(Array<Ref<SkillInfo>>, int32_t) {
    NotBuiltYet("SkillInfoWnd");
}

void SkillUpInfoWnd::Create(Array<std::pair<Ref<SkillInfo>, Ref<SkillInfo>>>, int32_t, bool) {
    NotBuiltYet("SkillUpInfoWnd");
}

void UnlockHeroSkeletonShow::Create(Guid, uint32_t) {
    NotBuiltYet("UnlockHeroSkeletonShow");
}

}  // namespace game
