/*
 * Fills a hero's icon from its row, joined with the row of the hero book for picture and element.
 * The overload for a record runs through the one for a row and then adds the level. `SetData`
 * writes the rarity letters and the level but leaves their visibility to the setters.
 */
#include "ui/widgets/icons/HeroObj.h"

#include "core/Widgets.h"
#include "core/extensions/WordSprites.h"
#include "rules/heroes/HeroBookExtention.h"
#include "ui/widgets/icons/HeroPictures.h"

namespace game {

COMPONENT_FIELDS(HeroObj, _heroAtlas, _heroElementAtlas, _heroRareAtlas, _rareBg, _heroIcon, _elemant, _rare, _heroLv, _amount, _mask)

static constexpr uint32_t kLevelText = 1022;

void HeroObj::Initialize(Action<HeroObj&, ActionType> actionBack) {
    // The guard also keeps a later call from hiding parts that the owner has turned on since.
    if (std::exchange(_isInit, true)) return;
    _actionBack = std::move(actionBack);
    if (_actionBack) TakePresses();
    SetRareActive(false);
    SetLvActive(false);
    SetMaskActive(false);
    SetAmount(0);
}

void HeroObj::SetEmpty() {
    Xml = nullptr;
    Hide();
}

void HeroObj::SetData(Row<HeroSetting> xml, int32_t, uint32_t amount) {
    if (!xml) return SetEmpty();
    Xml = xml;
    Row<HeroBookSetting> book = Tables().HeroBook.Find(xml->Id);
    SetSprite(_heroIcon, _heroAtlas, HeroBookExtention::GetHeroPic(book));
    SetRareSprite(_rareBg, _heroRareAtlas, xml->Rare, "稀有度底");
    SetRareSprite(_rare, _heroRareAtlas, xml->Rare, "04");
    SetElementSprite(_elemant, _heroElementAtlas, book ? book->Element : ElementType::None);
    // Clears the level that a reused icon may hold from an earlier record.
    SetLevel(0);
    SetAmount(amount);
    Show();
}

void HeroObj::SetData(const Ref<HeroData>& data) {
    SetData(data ? Tables().Hero.Find(data->HeroId) : nullptr);
    // `Xml` is null after a null record as well as after an unknown hero, so this test also
    // protects the access to `data`.
    if (Xml) SetLevel(data->Level);
}

void HeroObj::SetLevel(int32_t level) {
    _heroLv->text = level < 1 ? Text("") : FormatString(kLevelText, level);
}

void HeroObj::SetAmount(uint32_t amount) {
    // An amount of 1 is turned into 0 and so into an empty text; 2 shows as "2".
    _amount->text = AmountOrNothing(amount > 1 ? amount : 0);
}

void HeroObj::SetRareActive(bool active) {
    _rare->Show(active);
}

void HeroObj::SetLvActive(bool active) {
    _heroLv->Show(active);
}

void HeroObj::SetElemantActive(bool active) {
    _elemant->Show(active);
}

}  // namespace game
