#include "ui/events/games/EventPieces.h"

#include "core/Widgets.h"
#include "rules/events/ActivityRewardRows.h"
#include "rules/heroes/HeroBookExtention.h"
#include "rules/heroes/HeroRows.h"
#include "ui/widgets/icons/HeroPictures.h"
#include "ui/widgets/icons/SuperIcon.h"

namespace game {

COMPONENT_FIELDS(SuperIconWithTag, superIcon, gatTag)
COMPONENT_FIELDS(ShowHeroInfo, _signAtlas, _heroAtlas, _rarePic, _arms, _element, _icon, _heroName)

void SuperIconWithTag::SetData(Row<ActivityRewardListSetting> xml, bool isTaken) {
    superIcon->SetData(xml);
    gatTag->Show(xml && isTaken);
}

void ShowHeroInfo::SetInfo(Row<HeroBookSetting> book) {
    const Row<HeroSetting> hero = book ? Tables().Hero.Find(book->Id) : nullptr;
    for (const Handle<Image>& sign : {_rarePic, _arms, _element}) sign->Show(bool(hero));
    if (_icon) _icon->Show(bool(hero));
    _heroName->text = hero ? book->Name : Text("");
    if (!hero) return;
    SetNativeRareSprite(_rarePic, _signAtlas, hero->Rare, "01");
    SetArmsSprite(_arms, _signAtlas, hero->Arms);
    SetElementSprite(_element, _signAtlas, book->Element);
    if (_icon) _icon->sprite = _heroAtlas->Find(HeroBookExtention::GetHeroPic(book));
}

}  // namespace game
