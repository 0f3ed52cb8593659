#include "ui/draw/events/EventPieces.h"

#include "core/Widgets.h"
#include "core/extensions/HeroIcons.h"
#include "rules/events/ActivityRewardRows.h"
#include "rules/heroes/HeroBookExtention.h"
#include "rules/heroes/HeroRows.h"
#include "ui/widgets/icons/SuperIcon.h"

namespace game {

COMPONENT_FIELDS(SuperIconWithTag, superIcon, gatTag)
COMPONENT_FIELDS(ShowHeroInfo, _signAtlas, _heroAtlas, _rarePic, _arms, _element, _icon, _heroName)

void SuperIconWithTag::SetData(Row<ActivityRewardListSetting> xml, bool isTaken) {
    xml ? superIcon->SetData(xml) : superIcon->SetEmpty();
    gatTag->Show(xml && isTaken);
}

void ShowHeroInfo::SetInfo(Row<HeroBookSetting> book) {
    const Row<HeroSetting> hero = book ? Tables().Hero.Find(book->Id) : nullptr;
    for (const Handle<Image>& sign : {_rarePic, _arms, _element}) sign->Show(bool(hero));
    if (_icon) _icon->Show(bool(hero));
    _heroName->text = hero ? book->Name : Text("");
    if (!hero) return;
    HeroIcons::SetRarePic(hero->Rare, _rarePic, _signAtlas, "01", "通用_角色_稀有度_{0}_{1}");
    HeroIcons::SetArmsPic(hero->Arms, _arms, _signAtlas, "通用_裝備_類型_{0}");
    HeroIcons::SetElementPic(book->Element, _element, _signAtlas, "通用_屬性_{0}");
    if (_icon) _icon->sprite = _heroAtlas->Find(HeroBookExtention::GetHeroPic(book));
}

}  // namespace game
