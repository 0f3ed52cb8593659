#include "ui/heroes/HeroPlotUnlockShow.h"

#include "core/Widgets.h"
#include "engine/tween/Tween.h"
#include "ui/widgets/figures/HeroPicObj.h"

namespace game {

COMPONENT_FIELDS(HeroPlotUnlockShow, _heroPicObj, _bgBtn, _returnBtn, _goToStoryBtn)

void HeroPlotUnlockShow::Initialize() {
    _bgBtn->Click.Add({this, &HeroPlotUnlockShow::BgBtnClick});
    _returnBtn->Click.Add({this, &HeroPlotUnlockShow::Close});
    _goToStoryBtn->Click.Add({this, [this] { GoToStoryAction(_heroId); }});
    Close();
}

void HeroPlotUnlockShow::Open(uint32_t heroId) {
    _heroId = heroId;
    Show();
    _heroPicObj->UsePicCanvas = false;
    _heroPicObj->SetData(heroId, /*useSkeleton=*/false);
}

void HeroPlotUnlockShow::UnloadAssetBundle() {
    _heroPicObj->UnloadAssetBundle();
}

// While the entrance plays, a click only skips it.
void HeroPlotUnlockShow::BgBtnClick() {
    const Array<Handle<Tween>> tweens = Object().AllBelow<Tween>();
    if (std::ranges::none_of(tweens, [](const Handle<Tween>& tween) { return tween->IsRunning(); })) return Close();
    for (const Handle<Tween>& tween : tweens) tween->ToEnd();
}

}  // namespace game
