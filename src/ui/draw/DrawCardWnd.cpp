#include "ui/draw/DrawCardWnd.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/ResultTexts.h"
#include "core/extensions/WordSprites.h"
#include "rules/draw/DrawCardProcess.h"
#include "rules/items/ItemRows.h"
#include "settings/ParameterSetting.h"
#include "settings/RowSearch.h"
#include "state/managers/DrawCardManager.h"
#include "ui/draw/DrawCardTurntable.h"
#include "ui/draw/details/DrawCardDetailWnd.h"
#include "ui/draw/details/DrawCardLogWnd.h"
#include "ui/draw/details/StepWindows.h"
#include "ui/shared/Guide.h"
#include "ui/shared/draws/DrawButtons.h"
#include "ui/shop/ShopWnd.h"
#include "ui/widgets/counters/Currency.h"
#include "ui/widgets/counters/ResShowObj.h"
#include "ui/widgets/rewards/ShowRresultToShow.h"
#include "ui/widgets/tabs/WrapStep.h"
#include "ui/widgets/time/Countdown.h"

namespace game {

COMPONENT_FIELDS(DrawCardBannerObj, _banner, _name, _select)
COMPONENT_FIELDS(TurntableBtn, _btn, _dayUse, _totalUse, _mask)
COMPONENT_FIELDS(DrawCardWnd, _drawCardBannerObjTemplate, _backBtn, _leftBtn, _rightBtn, _extraAwardBtn, _spExtraAwardBtn, _detailedBtn,
                 _logBtn, _drawListShowBtn, _turntableBtn, _bannerSet, _drawCardBtnObjTrans, _openTimeTextObj, _commonTextObj, _drawListObj,
                 _emptyObj, _bannerObjs, _drawListTags, _openTimeText, _nameText, _commonText, _scroller, _exchangeResShowObj,
                 _gpShopExchangeResShowObj, _costResShowObj, _pointResShowObj, _equipPointResShowObj, _show_Item_1_ResShowObj)
const WindowSetup DrawCardWnd::Setup {.Template = "Assets/Bundles/GUI/DrawCardWnd/DrawCardWnd", .On = Layer::Main, .Assets = {atlasPath}};

namespace {

using SpinResult = M2C_DrawCardTurntable::ResultType;
const ResultTexts<M2C_DrawCardTurntable> kTurntable {Run(SpinResult::Load_Db_Fail, 10311, 8)};

constexpr uint32_t kPeriod = 10006, kSpinsLeft = 10402, kCanSpin = 10403, kHasSpun = 10404;
constexpr uint32_t kGuideBanner = 1;
constexpr float kSelectedShift = 20;

Row<DrawCardSetting> FirstOf(const DrawCardWnd::Banners& banners) {
    return banners.IsEmpty() ? nullptr : banners.First();
}

void ShowCounter(ResShowObj& counter, uint32_t itemId, Action<> go = {}, ResShowObj::BtnType button = ResShowObj::BtnType::None) {
    counter.Show(itemId != 0);
    if (itemId) counter.SetData(itemId, std::move(go), button);
}

}  // namespace

void DrawCardBannerObj::SetData(const DrawCardSetting& drawXml, const Asset<SpriteAtlas>& bannerPicAtlas, bool isSelected) {
    SetSprite(_banner, bannerPicAtlas, drawXml.Banner_s);
    _banner->Object().SetAnchorPosition({isSelected ? kSelectedShift : 0, 0, 0});
    _name->text = drawXml.Name;
    _select->Show(isSelected);
}

void TurntableBtn::Init(Action<> callBack) {
    _btn->Click.Add(std::move(callBack));
    Hide();
}

void TurntableBtn::SetData(bool showTurntableBtn, uint32_t drawCardId) {
    const Row<DrawTurntableSetting> turntable = Tables().DrawTurntable.Find(drawCardId);
    Show(showTurntableBtn && turntable);
    if (!turntable) return;
    const TurntableSpins spins = Service<DrawCardManager>().GetTurntableSpins(*turntable);
    _dayUse->text = GetString(spins.CanSpinToday() ? kCanSpin : kHasSpun);
    _totalUse->text = FormatString(kSpinsLeft, spins.Left(), spins.Total);
    _mask->Show(!spins.CanSpinToday());
}

DrawCardWnd::Banners DrawCardWnd::GetShowDatas() {
    Banners banners = RowsWhere(Tables().DrawCard, [](Row<DrawCardSetting> banner) { return IsListed(*banner); });
    std::ranges::stable_sort(banners, {}, [](Row<DrawCardSetting> banner) { return banner->Sort; });
    return banners;
}

void DrawCardWnd::Create(uint32_t defaultSelectId, Ref<CallBackWnd> backWndObj) {
    const Banners banners = GetShowDatas();
    const Row<DrawCardSetting> wanted = Tables().DrawCard.Find(defaultSelectId);
    Open<DrawCardWnd>(banners, banners.Contains(wanted) ? wanted : FirstOf(banners), backWndObj);
}

void DrawCardWnd::Create_ForGuide() {
    const Row<DrawCardSetting> banner = Tables().DrawCard.Find(kGuideBanner);
    Open<DrawCardWnd>(banner ? Banners {banner} : Banners(), banner, Ref<CallBackWnd>());
}

Array<Text> DrawCardWnd::Assets(const Banners&, Row<DrawCardSetting> defaultSelect, const Ref<CallBackWnd>&) {
    return {BannerSet::BannerDrawPicPath(defaultSelect)};
}

void DrawCardWnd::OnCreated() {
    _backBtn->Click.Add({this, &DrawCardWnd::CloseWnd});
    _drawListShowBtn->Click.Add({this, [this] { ShowDrawList(!_drawListObj->IsShown()); }});
    _leftBtn->Click.Add({this, [this] { LeftRightBtnClick(/*left=*/true); }});
    _rightBtn->Click.Add({this, [this] { LeftRightBtnClick(/*left=*/false); }});
    _extraAwardBtn->Click.Add({this, [this] { DrawCardStepDetailWnd::Create(_selectXml); }});
    _spExtraAwardBtn->Click.Add({this, [this] { DrawStepAwardWnd::Create(_selectXml); }});
    _detailedBtn->Click.Add({this, &DrawCardWnd::DetailedBtnClick});
    _logBtn->Click.Add({this, [] { DrawCardLogWnd::Create(); }});
}

void DrawCardWnd::SetData(const Banners& showDatas, Row<DrawCardSetting> defaultSelect, const Ref<CallBackWnd>& backWndObj) {
    SetWayBack(backWndObj);
    _backBtn->Show(bool(backWndObj));
    _bannerSet->InitObj(defaultSelect, Loaded<Sprite>(BannerSet::BannerDrawPicPath(defaultSelect)));
    _turntableBtn->Init({this, &DrawCardWnd::TurntableBtnBack});
    _drawCardBtnObjTrans->Init({.Refresh = {this, &DrawCardWnd::SetWnd},
                                .AfterPerformance = {this, &DrawCardWnd::CheckSelectHide},
                                .GoShopWnd = {this, [this](uint32_t tab) { ShopWnd::Create(tab, WayBack()); }}});
    _list.Init(_scroller, _drawCardBannerObjTemplate, {this, [this](const Row<DrawCardSetting>& banner, DrawCardBannerObj& cell) {
        cell.SetData(*banner, Loaded<SpriteAtlas>(atlasPath), banner == _selectXml);
    }});
    _list.OnClick = {this, [this](const Row<DrawCardSetting>& banner, DrawCardBannerObj&) { DrawCardBannerBack(banner); }};
    ResetShowList(showDatas, defaultSelect);
    Guide::Ready(this);
}

void DrawCardWnd::ResetShowList(const Banners& showDatas, Row<DrawCardSetting> defaultSelect) {
    _showDatas = showDatas;
    _selectXml = defaultSelect;
    _isScrollerReload = false;
    ShowDrawList(false);
    _leftBtn->Show(showDatas.Count() > 1);
    _rightBtn->Show(showDatas.Count() > 1);
    SetWnd();
}

void DrawCardWnd::OnOutdated() {
    const Banners banners = GetShowDatas();
    if (std::ranges::equal(banners, _showDatas)) return ShowOffers();
    const Row<DrawCardSetting> shown = banners.Contains(_selectXml) ? _selectXml : FirstOf(banners);
    _bannerSet->LoadDrawBanner(shown, {this, [this, banners, shown] { ResetShowList(banners, shown); }});
}

void DrawCardWnd::ShowOffers() {
    _drawCardBtnObjTrans->SetBanner(_selectXml);
    if (_selectXml) _turntableBtn->SetData(!_drawCardBtnObjTrans->HasOffer(), _selectXml->Id);
}

void DrawCardWnd::SetWnd() {
    static const DrawCardSetting kNoBanner;
    for (const Handle<SceneObject>& part : _bannerObjs) part->Show(bool(_selectXml));
    _emptyObj->Show(!_selectXml);
    ShowCounters(_selectXml ? *_selectXml : kNoBanner);
    _bannerSet->SetData(_selectXml);
    ShowOffers();
    if (!_selectXml) return;

    _extraAwardBtn->Show(_selectXml->Draw_Extra_Id && !_selectXml->Draw_Extra_Loop);
    _spExtraAwardBtn->Show(_selectXml->Draw_Extra_Id && _selectXml->Draw_Extra_Loop);
    _detailedBtn->Show(!_selectXml->DrawSets.IsEmpty());
    ShowPeriod();
    _nameText->text = _selectXml->Name;
    _commonTextObj->Show(!_selectXml->Common.IsEmpty());
    _commonText->text = _selectXml->Common;
}

void DrawCardWnd::ShowPeriod() {
    const Text start = ExactGameTimeText(_selectXml->StartTime), end = ExactGameTimeText(_selectXml->EndTime);
    _openTimeTextObj->Show(!start.IsEmpty() || !end.IsEmpty());
    for (const Handle<Label>& label : _openTimeText) label->text = FormatString(kPeriod, start, end);
}

void DrawCardWnd::ShowCounters(const DrawCardSetting& banner) {
    using enum ResShowObj::BtnType;
    ShowCounter(*_exchangeResShowObj, banner.Show_Extra_Item_Id, {this, [this] { _drawCardBtnObjTrans->ExchangeItemBtnClick(); }},
                Exchange);
    ShowCounter(*_gpShopExchangeResShowObj, banner.Show_Go_Exchange_Item_Id,
                {this, [this] { ShopWnd::CreateGoItemExchange(_selectXml->Show_Go_Exchange_Item_Id, WayBack()); }}, GoShopExchange);
    ShowCounter(*_costResShowObj, banner.Show_Cost_Item_Id);
    ShowCounter(*_show_Item_1_ResShowObj, banner.Show_Item_Id_1);
    ShowCounter(*_equipPointResShowObj, banner.EquipPointItemId);
    ShowCounter(*_pointResShowObj, FreePointItemId(),
                {this, [this] { ShopWnd::Create(GetParameter<uint32_t>(ParameterDefine::ShopWnd_BuyPoint_ShopTabId), WayBack()); }}, Shop);
}

Ref<ReturnTarget> DrawCardWnd::WayBack() const {
    return ReturnTo(&DrawCardWnd::Create, _selectXml ? _selectXml->Id : 0, Ref<CallBackWnd>());
}

void DrawCardWnd::ShowDrawList(bool show) {
    _drawListObj->Show(show);
    _drawListTags[0]->Show(!show);
    _drawListTags[1]->Show(show);
    if (!show) return;
    if (std::exchange(_isScrollerReload, true)) return;
    _list.Show(_showDatas);
}

void DrawCardWnd::LeftRightBtnClick(bool left) {
    DrawCardBannerBack(WrapStep(_showDatas, _selectXml, left ? -1 : 1));
}

void DrawCardWnd::DrawCardBannerBack(Row<DrawCardSetting> xml) {
    _bannerSet->LoadDrawBanner(xml, {this, [this, xml] {
        _selectXml = xml;
        if (_isScrollerReload) _list.Refresh();
        SetWnd();
    }});
}

void DrawCardWnd::CheckSelectHide() {
    const bool canHide = _selectXml && (_selectXml->NoDrawCountHide || _selectXml->CanDrawToShow);
    if (!canHide) return;
    const Banners banners = GetShowDatas();
    if (std::ranges::equal(banners, _showDatas)) return;
    _bannerSet->LoadDrawBanner(FirstOf(banners), {this, [this, banners] { ResetShowList(banners, FirstOf(banners)); }});
}

void DrawCardWnd::DetailedBtnClick() {
    ShowPoolDetails(_selectXml);
}

void DrawCardWnd::TurntableBtnBack() {
    const Row<DrawTurntableSetting> turntable = Tables().DrawTurntable.Find(_selectXml->Id);
    if (!turntable || _busy) return;
    const TurntableSpins spins = Service<DrawCardManager>().GetTurntableSpins(*turntable);
    if (spins.Left() == 0) return kTurntable.Show(SpinResult::TurntableOverTotal);
    if (!spins.CanSpinToday()) return kTurntable.Show(SpinResult::TurntableDayMax);
    GData::PermanentControl->Start(SendTurntable(this, turntable, _busy.Take()));
}

Routine DrawCardWnd::SendTurntable(Handle<DrawCardWnd> wnd, Row<DrawTurntableSetting> turntable, Busy::Hold) {
    const Ref<M2C_DrawCardTurntable> reply = co_await Ask(New<C2M_DrawCardTurntable>({.DrawCardId = turntable->DrawId}));
    if (!reply || kTurntable.ShowError(reply)) co_return;
    DrawCardTurntable::Create(turntable, reply->GetIndex,
                              {&*GData::PermanentControl, [reply] { ShowRresultToShow::ShowWndWithCheckOne(reply->ShowResult); }});
    if (wnd) wnd->SetWnd();
}

void DrawCardWnd::PlayDrawCard_ForGuide(const Ref<M2C_DrawCard>& tempProtocol) {
    _drawCardBtnObjTrans->PlayDrawCard(tempProtocol);
}

}  // namespace game
