/*
 * Lets the player pick a hero for one slot. SetData fills the picker from SlotCandidates and marks
 * heroes related to the one in slot 1; the confirm button then answers with the choice, and the
 * caller changes the set.
 */
#include "ui/home/display/MainWndAniSetEditSelectHeroWnd.h"

#include "core/Widgets.h"
#include "ui/widgets/icons/HeroPictures.h"

namespace game {

COMPONENT_FIELDS(MainWndAniSetEditSelectHeroCell, _heroAtlas, _icon, _selectObj, SkeletonTag, LinkTag)
COMPONENT_FIELDS(MainWndAniSetEditSelectHeroWnd, _scroller, _slotTemplate, _sureBtn)
const WindowSetup MainWndAniSetEditSelectHeroWnd::Setup {.Template = "Assets/Bundles/GUI/Main/MainWndAniSetEditSelectHeroWnd"};

static HeroVariant HeroIn(const MainWndAniSetData& set, int32_t setNum) {
    Ref<MainWndAniSetHeroData> slot = FindSlot(set, setNum);
    // Leaves AniSetPar empty, as SlotCandidates does, so the slot's hero compares equal to its
    // entry in the list.
    return slot ? HeroVariant {slot->HeroId, slot->AniSetType} : HeroVariant();
}

void MainWndAniSetEditSelectHeroCell::SetData(const HeroVariant& hero, bool isRelated) {
    _icon->sprite = _heroAtlas->Find(HeroPicName(hero.HeroId));
    _icon->Show(bool(_icon->sprite));
    SkeletonTag->Show(hero.IsAnimated());
    LinkTag->Show(isRelated);
}

void MainWndAniSetEditSelectHeroWnd::Create(Ref<MainWndAniSetData> copy, int32_t setNum, Action<int32_t, uint32_t, bool> updateBack) {
    if (setNum != 1) Open<MainWndAniSetEditSelectHeroWnd>(updateBack, copy, setNum);
}

void MainWndAniSetEditSelectHeroWnd::SetData(const Ref<MainWndAniSetData>& copy, int32_t setNum) {
    const Array<uint32_t> related = RelatedHeroes(HeroIn(*copy, 1).HeroId);
    // The related list is captured by value, because the picker keeps this callback after SetData
    // has returned.
    _picker.Init(_scroller, _slotTemplate, {this, [related](const HeroVariant& hero, MainWndAniSetEditSelectHeroCell& cell) {
        cell.SetData(hero, related.Contains(hero.HeroId));
    }});
    _picker.Show(SlotCandidates(*copy, setNum), HeroIn(*copy, setNum));
    // The choice is read at the click, not when the handler is added.
    _sureBtn->Click.Add({this, [this, setNum] { Answer(setNum, _picker.Chosen().HeroId, _picker.Chosen().IsAnimated()); }});
}

}  // namespace game
