#include "ui/shared/shop/PriceTag.h"

#include "core/GData.h"
#include "core/Widgets.h"
#include "core/language/LanguageController.h"
#include "rules/items/ItemRows.h"
#include "ui/shared/shop/ShopCatalog.h"
#include "ui/widgets/icons/ItemPicture.h"

namespace game {

COMPONENT_FIELDS(PriceTag, _itemSmallAtlas, _costIcon, _costValue, _costOldValue, _discount, _discountObj)

void PriceTag::SetData(uint32_t costItemId, const Text& costValue, const Text& costOld, const Text& discountValue) {
    _costIcon->Show(costItemId != 0);
    SetItemIcon(_costIcon, _itemSmallAtlas, costItemId);
    _costValue->text = costValue;
    SetLine(_costOldValue, _costOldValue, costOld);
    SetLine(_discountObj, _discount, discountValue);
}

void PriceTag::SetPrice(uint32_t costItemId, uint32_t price, const Text& costOld, const Text& discountValue) {
    const bool isFree = price == 0;
    SetData(isFree ? 0 : costItemId, isFree ? GetString(TextId("Shop.Free")) : Format("{0}", price), costOld, discountValue);
}

void PriceTag::SetData(const IAPSetting& product) {
    SetPrice(PublisherCoinItemId(), product.Price, product.StrikethroughShow, product.DiscountValue);
}

void SetTitleTag(const Handle<Image>& image, const Text& titleIcon) {
    image->sprite = titleIcon.IsEmpty() ? nullptr : Service<LanguageController>().GetLanguagePicTextSprite(titleIcon);
    image->Enable(bool(image->sprite));
    if (image->sprite) image->UseNativeSize();
}

void SetLine(const Handle<SceneObject>& line, const Handle<Label>& label, const Text& text) {
    line->Show(!text.IsEmpty());
    label->text = text;
}

}  // namespace game
