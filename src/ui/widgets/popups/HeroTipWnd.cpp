#include "ui/widgets/popups/HeroTipWnd.h"

#include "core/Widgets.h"
#include "rules/heroes/HeroRows.h"
#include "ui/widgets/icons/HeroObj.h"
#include "ui/widgets/icons/HeroPictures.h"

namespace game {

COMPONENT_FIELDS(HeroTipWnd, _heroElementAtlas, _heroObj, _elemant, _heroName, _heroLv, _comment)
const WindowSetup HeroTipWnd::Setup {.Template = "Assets/Bundles/GUI/Common/HeroTipWnd"};

void HeroTipWnd::Create(Row<HeroSetting> heroXml, uint32_t lv) {
    Open<HeroTipWnd>(heroXml, lv);
}

void HeroTipWnd::SetData(Row<HeroSetting> heroXml, uint32_t lv) {
    Row<HeroBookSetting> book = Tables().HeroBook.Find(heroXml->Id);
    _heroObj->SetData(heroXml);
    SetElementSprite(_elemant, _heroElementAtlas, book ? book->Element : ElementType::None);
    _heroName->text = book ? book->Name : Text();
    _comment->text = book ? book->FirstAcquaintanceData : Text();
    _heroLv->text = lv != 0 ? Format("Lv.{0}", lv) : Text();
}

}  // namespace game
