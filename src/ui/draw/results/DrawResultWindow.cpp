#include "ui/draw/results/DrawResultWindow.h"

#include "core/GameDefine.h"
#include "core/PermanentControl.h"
#include "core/Widgets.h"
#include "engine/animation/StatePlayer.h"
#include "engine/input/Keys.h"
#include "protocol/DrawCards.h"
#include "rules/heroes/HeroBookExtention.h"
#include "rules/heroes/HeroRows.h"
#include "rules/items/ItemRows.h"
#include "state/managers/ItemManager.h"
#include "ui/draw/DrawCardBtnObj.h"
#include "ui/draw/perform/DrawCardPerform.h"
#include "ui/draw/results/DrawCardResult.h"
#include "ui/draw/results/DrawCardResultHeroSet.h"
#include "ui/draw/results/DrawCardResultOne.h"
#include "ui/shared/Guide.h"
#include "ui/shared/rewards/ShowGrant.h"
#include "ui/shop/offers/IAPBuyConfirmWnd.h"
#include "ui/widgets/icons/ItemPicture.h"
#include "ui/widgets/rewards/MutiShowInfoWnd.h"
#include "ui/widgets/rewards/RewardName.h"

namespace game {

COMPONENT_FIELDS(DrawAgainWindow, _drawCardBtnObj)
COMPONENT_FIELDS(DrawPointGain, _itemSmallAtlas, _icon, _name, _amount, _addAmount)
COMPONENT_FIELDS(DrawResultWindow, _ani, _ani2, _heros, _exAwardSet, _guaranteedPoint, _equipPoint)
COMPONENT_OPERATIONS(DrawResultWindow, AniEndDo)

/// Empty for what is no hero of the book.
static Text HeroAtlasPath(const Ref<DrawCardResultData>& result) {
    const Row<HeroBookSetting> book = IsHero(result) ? Tables().HeroBook.Find(result->DataId) : nullptr;
    return book ? GameDefine::HeroPicPath(HeroBookExtention::GetHeroPic(book)) : Text();
}

bool DrawAgainWindow::IsDrawnBannerSelected() const {
    const Row<DrawCardSetting> selected = _getSelectXml ? _getSelectXml() : nullptr;
    return selected && selected->Id == _protocol->DrawCardId;
}

void DrawAgainWindow::CheckCreateDrawBtn(const SelectedBanner& getSelectXml, const DrawAgain& callBack) {
    _getSelectXml = getSelectXml;
    _drawCardBtnObj->Init(getSelectXml, {this, [this, callBack](int32_t drawIndex, bool singleMutiDraw) {
        if (CanDrawAgain() && IsDrawnBannerSelected()) callBack(drawIndex, singleMutiDraw, this);
    }});
    ShowDrawBtn();
}

void DrawAgainWindow::ShowDrawBtn() {
    const std::optional<DrawEntry> repeat = IsDrawnBannerSelected() ? RepeatOf(_getSelectXml(), *_protocol) : std::nullopt;
    _drawCardBtnObj->SetData(repeat.value_or(DrawEntry()));
}

void DrawAgainWindow::OnFrame() {
    // The list of banners is made anew after a draw, and that may move the selection.
    if (_drawCardBtnObj->IsShown() && !IsDrawnBannerSelected()) _drawCardBtnObj->SetEmpty();
}

void DrawPointGain::SetData(uint32_t itemId, const Array<Ref<ShowGetResult>>& gains) {
    const auto gain = std::ranges::find_if(gains, [&](const Ref<ShowGetResult>& each) { return itemId && each->ShowId == itemId; });
    Show(gain != gains.end());
    if (gain == gains.end()) return;
    SetItemIcon(_icon, _itemSmallAtlas, itemId);
    _name->text = ItemName(itemId);
    _amount->text = Format("{0}", int64_t {Service<ItemManager>().GetItemAmount(itemId)} - (*gain)->ShowAmount);
    _addAmount->text = Format("{0}", (*gain)->ShowAmount);
}

void DrawResultWindow::Create(Ref<M2C_DrawCard> protocol, SelectedBanner getSelectXml, DrawAgain callBack, Action<> endBack,
                              Handle<DrawCardPerform> perform) {
    const Action<> end {&*GData::PermanentControl, [=] {
        if (perform) perform->Close();
        endBack();
    }};
    if (protocol->DrawResults.Count() == 1) return Open<DrawCardResultOne>(end, protocol, getSelectXml, callBack, perform);
    Open<DrawCardResult>(end, protocol, getSelectXml, callBack, perform);
}

Array<Text> DrawResultWindow::Assets(const Ref<M2C_DrawCard>& protocol, const SelectedBanner&, const DrawAgain&,
                                     const Handle<DrawCardPerform>&) {
    Array<Text> paths;
    for (const Ref<DrawCardResultData>& result : protocol->DrawResults) paths.Add(HeroAtlasPath(result));
    return paths;
}

void DrawResultWindow::SetData(const Ref<M2C_DrawCard>& protocol, const SelectedBanner& getSelectXml, const DrawAgain& callBack,
                               const Handle<DrawCardPerform>& perform) {
    if (perform) perform->Hide();
    _protocol = protocol;
    for (size_t i = 0; i < _heros.Count(); ++i) {
        const Ref<DrawCardResultData> result = i < protocol->DrawResults.Count() ? protocol->DrawResults[i] : nullptr;
        _heros[i]->SetData(result, Loaded<SpriteAtlas>(HeroAtlasPath(result)));
    }
    ShowPoints();
    CheckCreateDrawBtn(getSelectXml, callBack);
    RestPresses();  // who has tapped through the show would not see what it has brought
    Guide::Ready(this);
}

void DrawResultWindow::ShowPoints() {
    const Row<DrawCardSetting> banner = Tables().DrawCard.Find(_protocol->DrawCardId);
    _exAwardSet->Show(banner && !_protocol->ShowExResult.IsEmpty());
    if (!banner) return;
    _guaranteedPoint->SetData(banner->GuaranteedPointItemId, _protocol->ShowExResult);
    _equipPoint->SetData(banner->EquipPointItemId, _protocol->ShowExResult);
}

void DrawResultWindow::CloseWnd() {
    if (_isGuided && Guide::IsRunning()) return Guide::AskToKeepDraw();
    if (_aniEnd) return Close();
    PlayEnd();
}

void DrawResultWindow::PlayEnd() {
    _ani->Finish("DrawCardResult");
    _ani2->Finish("ResultArea_Ani");
    for (const Handle<DrawCardResultHeroSet>& hero : _heros) hero->PlayEnd();
}

void DrawResultWindow::AniEndDo() {
    if (std::exchange(_isOpened, true)) return;
    Start(ShowFollowUps());
}

Routine DrawResultWindow::ShowFollowUps() {
    co_await Seconds {0.1};
    RestPresses();
    const Action<> showOffers {this, [this] {
        const Action<> allowClose {this, [this] { _aniEnd = true; }};
        IAPBuyConfirmWnd::Create(allowClose, OffersOf(_protocol->CreateItemUpdateData));
    }};
    if (_protocol->ShowAniEndResult.IsEmpty()) {
        showOffers();
    } else {
        MutiShowInfoWnd::Create(/*showGet=*/true, _protocol->ShowAniEndResult, /*showAchievementGet=*/false, showOffers);
    }
}

}  // namespace game
