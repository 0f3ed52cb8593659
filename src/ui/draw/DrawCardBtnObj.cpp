#include "ui/draw/DrawCardBtnObj.h"

#include "core/Widgets.h"
#include "core/language/LanguageController.h"
#include "ui/widgets/counters/Currency.h"
#include "ui/widgets/icons/ItemPicture.h"
#include "ui/widgets/layout/ShowOnly.h"

namespace game {

COMPONENT_FIELDS(DrawCardBtnObj, _itemSmallAtlas, _btn, _bgObjs, _pointIcons, _tarIcon, _eventIm, _stepAwardIcon, _drawCost_b, _drawCost_w,
                 _drawText_b, _drawText_w, _stepAwardAmount, _eventTexts, _freeObj, _eventObj, _stepAward, _btnMask)

static constexpr uint32_t kTimesOver = 10013;

void DrawCardBtnObj::OnCreated() {
    _btn->Click.Add({this, [this] { _callBack(_entry.Index, _entry.SingleMutiDraw); }});
}

void DrawCardBtnObj::Init(SelectedBanner getSelectXml, Action<int32_t, bool> callBack) {
    _getSelectXml = std::move(getSelectXml);
    _callBack = std::move(callBack);
    for (const Handle<Image>& icon : _pointIcons) SetItemIcon(icon, _itemSmallAtlas, FreePointItemId());
}

void DrawCardBtnObj::SetData(DrawEntry entry) {
    _entry = entry;
    ResetObj();
}

void DrawCardBtnObj::SetEmpty() {
    _entry = {};
    Hide();
}

void DrawCardBtnObj::ResetObj() {
    const Row<DrawCardSetting> banner = _getSelectXml ? _getSelectXml() : nullptr;
    const std::optional<DrawOffer> offer = OfferOf(banner, _entry);
    if (!offer) return SetEmpty();
    const DrawSet& set = banner->DrawSets[_entry.Index];
    _entry.SingleMutiDraw = offer->SingleMutiDraw;

    ShowTexts(set, *offer);
    ShowTag(set.Draw_Tag);
    SetItemIcon(_tarIcon, _itemSmallAtlas, offer->Cost == 0 ? 0 : offer->CostItemId);
    ShowOnly(_bgObjs, offer->Background);
    _btnMask->Show(offer->IsSoldOut);
    _stepAward->Show(offer->StepAward.has_value());
    if (offer->StepAward) {
        SetItemIcon(_stepAwardIcon, _itemSmallAtlas, offer->StepAward->ItemId);
        _stepAwardAmount->text = FormatString(TextId("Widgets.Count"), offer->StepAward->ItemAmount);
    }
    Show();
}

void DrawCardBtnObj::ShowTexts(const DrawSet& set, const DrawOffer& offer) {
    const Text count =
        offer.SingleMutiDraw ? FormatString(kTimesOver, set.Draw_Amount, SingleMutiDrawCount) : Format("{0}", set.Draw_Amount);
    const Text cost = offer.Cost == 0 ? Text() : Format("{0}", offer.Cost);
    const Text caption = Format(set.Draw_Text, count);
    const bool isSingle = set.Draw_Amount < 2;
    _drawCost_b->text = isSingle ? cost : Text();
    _drawCost_w->text = isSingle ? Text() : cost;
    _drawText_b->text = isSingle ? Text() : caption;
    _drawText_w->text = isSingle ? caption : Text();
    _freeObj->Show(offer.Cost == 0);
    _eventObj->Show(!set.Draw_Common.IsEmpty());
    for (const Handle<Label>& remark : _eventTexts) remark->text = Format(set.Draw_Common, offer.Left);
}

void DrawCardBtnObj::ShowTag(const Text& spriteName) {
    _eventIm->sprite = spriteName.IsEmpty() ? nullptr : Service<LanguageController>().GetLanguagePicTextSprite(spriteName);
    _eventIm->Show(bool(_eventIm->sprite));
    if (_eventIm->sprite) _eventIm->UseNativeSize();
}

}  // namespace game
