#include "tools/scenes/draws/ShowHeroToDrawObj.h"

#include "core/Widgets.h"
#include "engine/ui/Switch.h"
#include "rules/heroes/HeroRows.h"

namespace game {

COMPONENT_FIELDS(ShowHeroToDrawObj, TextNum, HeroText, ToggleSelect, ToggleNew, TogglePickUp)

static Text TagOf(RareType rare) {
    switch (rare) {
        case RareType::SSR: return "<color=#DE00FF>SSR</color>";
        case RareType::SR: return "<color=#FFFF00>SR   </color>";
        case RareType::R: return "<color=#0000FF>R     </color>";
        default: return NameOf(rare);
    }
}

void ShowHeroToDrawObj::SetData(Row<HeroSetting> hero, Row<HeroBookSetting> book, Action<ShowHeroToDrawObj&, ActionType> actionBack) {
    HeroXml = hero;
    SetNumber(0);
    HeroText->text = Format("{0} {1} {2}", hero->Id, TagOf(hero->Rare), book->FullName);
    if (!book->DrawSkeletonPicPar.IsEmpty()) HeroText->text += Format("-({0})", book->DrawSkeletonPicPar);
    for (auto [toggle, action] :
         {std::pair {ToggleSelect, ActionType::Select}, {ToggleNew, ActionType::New}, {TogglePickUp, ActionType::PickUp}}) {
        toggle->Changed.Add({this, [=, this](bool) { actionBack(*this, action); }});
    }
}

void ShowHeroToDrawObj::SetNumber(uint32_t number) {
    TextNum->text = number == 0 ? Text("") : Format("{0}", number);
}

bool ShowHeroToDrawObj::IsSelect() const {
    return ToggleSelect->IsOn();
}
bool ShowHeroToDrawObj::IsNew() const {
    return ToggleNew->IsOn();
}
bool ShowHeroToDrawObj::IsPickUp() const {
    return TogglePickUp->IsOn();
}

void ShowHeroToDrawObj::SetSelect(bool isOn) {
    ToggleSelect->SetOn(isOn);
}
void ShowHeroToDrawObj::SetNew(bool isOn) {
    ToggleNew->SetOn(isOn);
}
void ShowHeroToDrawObj::SetPickUp(bool isOn) {
    TogglePickUp->SetOn(isOn);
}

}  // namespace game
