/*
 * Shows activity banners in a tabbed list, with a large picture of the selected one and the
 * buttons that suit it. `UpdateWnd` and `OnOutdated` decide which banner is selected, and both end
 * in `Select`, which marks it as read and redraws the rest. The banner's `GoTo` decides whether
 * the window sells products, opens an address or closes and hands the banner to the opener. A link
 * may also carry an award: following the link reaches it, and a second button then takes it.
 */
#include "ui/news/ActivityListWnd.h"

#include "core/Ask.h"
#include "core/GameDefine.h"
#include "core/Widgets.h"
#include "core/alerts/ResultTexts.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "engine/platform/Device.h"
#include "protocol/Account.h"
#include "rules/purchases/IAPRows.h"
#include "settings/SmallRows.h"
#include "state/managers/AccountExtensionManager.h"
#include "state/managers/BannerManager.h"
#include "state/managers/IAPShopManager.h"
#include "ui/shared/banners/BannerCarousel.h"
#include "ui/shared/shop/BuyProduct.h"
#include "ui/shared/shop/PriceTag.h"
#include "ui/widgets/rewards/ShowRresultToShow.h"

namespace game {

namespace {

using Banner = ActivityListWnd::Banner;
using GoToType = BannerActivityListData::GoToType;
using PageType = ActivityListWnd::PageType;
using ShowType = BannerActivityListData::ActivityListShowType;

constexpr uint32_t kNotTaken = 4341, kTaken = 4342;
const ResultTexts<M2C_SetSetAwardFlag> kSetSetAwardFlag(Others::MemberName, {});
const ResultTexts<M2C_GetSetAward> kGetSetAward(Others::MemberName, {});

/// The number in one of the fields, which "#" separates; 0 when there is none.
uint32_t IdIn(const Text& fields, size_t index) {
    // For "11#12", index 0 gives 11, index 1 gives 12 and index 2 gives 0. A piece that isn't a
    // number gives 0 too.
    const Array<Text> pieces = fields.Split("#");
    uint32_t id = 0;
    return index < pieces.Count() && TryParse(pieces[index], id) ? id : 0;
}

// An id of 0 or less means no wish and leads to the page with all banners, as does a type without
// a tab. An id that isn't found leads to the activities.
PageType PageOf(int64_t bannerId) {
    if (bannerId <= 0) return PageType::All;
    for (const Banner& banner : Service<BannerManager>().ActivityListDatas()) {
        if (banner->UniqueId != bannerId) continue;
        const auto page = static_cast<PageType>(banner->ShowType);
        return page >= PageType::Activity && page <= PageType::Draw ? page : PageType::All;
    }
    return PageType::Activity;
}

// The cast relies on the pages after `All` having the same numbers as the banner types.
Array<Banner> GetShowData(PageType page) {
    Array<Banner> banners;
    for (const Banner& banner : Service<BannerManager>().GetActivityListDatas()) {
        if (page == PageType::All || banner->ShowType == static_cast<ShowType>(page)) banners.Add(banner);
    }
    return banners;
}

// Reached and taken are two separate flags that are looked up with the same value; an award can be
// collected between the two.
bool IsReached(const SetAwardSetting& award) {
    return Service<AccountExtensionManager>().CheckSetAwardSetFlagHave(award.FlagValue);
}

bool IsTaken(const SetAwardSetting& award) {
    return Service<AccountExtensionManager>().CheckSetAwardGetFlagHave(award.FlagValue);
}

}  // namespace

COMPONENT_FIELDS(ActivityListObj, _banner, _hit, _select, _selectShift)

void ActivityListObj::SetData(const BannerActivityListData& banner, const Asset<SpriteAtlas>& bannerPicAtlas, bool isSelected) {
    _banner->sprite = bannerPicAtlas ? bannerPicAtlas->Find(banner.BannerPic) : nullptr;
    // The 0 matters as much as the shift, since a cell that was selected earlier has to move back.
    _banner->Object().SetAnchorPosition({isSelected ? _selectShift : 0, 0});
    _select->Show(isSelected);
    _hit->Show(BannerManager::IsNew(banner));
}

COMPONENT_FIELDS(ActivityListWnd::ShopBtn, _buyObj, _buyComplete, _buyBtn, _price)

void ActivityListWnd::ShopBtn::Init(Action<uint32_t> buyBack) {
    // Reads `_xml` at the time of the click, so adding the handler once is enough although
    // `SetData` changes the product.
    _buyBtn->Click.Add({this, [this, buyBack] { buyBack(_xml->Id); }});
}

void ActivityListWnd::ShopBtn::SetData(Row<IAPSetting> xml) {
    _xml = xml;
    _buyObj->Show(bool(xml));
    // A button without a product is hidden, and the rest would read the missing row.
    if (!xml) return;
    _price->SetData(*xml);
    _buyComplete->Show(Service<IAPShopManager>().GetCanBuyAmount(xml, 1) == 0);
}

COMPONENT_FIELDS(ActivityListWnd, _tabBtnArea, _shopBtnsObj, _setAwardBtnArea, _notGetSetAwardBtn, _emptyText, _tabBtns, _scroller,
                 _cellTemplate, _banner, _goToBtn, _getSetAwardBtn, _shopBtns, _notGetText)
const WindowSetup ActivityListWnd::Setup {
    .Template = "Assets/Bundles/GUI/ActivityListWnd/ActivityListWnd", .On = Layer::Front, .Assets = {BannerCarousel::bannerAtlasPath}};

void ActivityListWnd::Create(int64_t defaultSelectId, Action<Banner> goToBack, bool arriveMode) {
    Open<ActivityListWnd>(defaultSelectId, goToBack, arriveMode);
}

void ActivityListWnd::OnCreated() {
    _goToBtn->Click.Add({this, &ActivityListWnd::GoToBtnClick});
    _getSetAwardBtn->Click.Add({this, &ActivityListWnd::SetAwardBtnClick});
    for (const Handle<ShopBtn>& button : _shopBtns) button->Init({this, &ActivityListWnd::BuyClickBack});
}

void ActivityListWnd::SetData(int64_t defaultSelectId, Action<Banner> goToBack, bool arriveMode) {
    using enum PageType;
    _goToBack = std::move(goToBack);
    _showDatas.Init(_scroller, _cellTemplate, {this, [this](const Banner& banner, ActivityListObj& cell) {
        // Compares ids and not the banner objects, so the mark survives when the manager supplies
        // new objects for the same banners.
        const bool isSelected = _selectData && _selectData->UniqueId == banner->UniqueId;
        cell.SetData(*banner, Loaded<SpriteAtlas>(BannerCarousel::bannerAtlasPath), isSelected);
    }});
    _showDatas.OnClick = {this, [this](const Banner& banner, ActivityListObj&) { Select(banner); }};
    _showDatas.WhenEmpty = _emptyText;

    _tabs.Bind(_tabBtns, {{All}, {Activity}, {Shop}, {Draw}});
    // The tab is selected before `OnShow` is set, because that handler calls `UpdateWnd(0)` and
    // would drop the wanted banner. The call at the end fills the window instead. In arrive mode
    // the tabs are hidden, so the page stays on the activities.
    _tabs.Select(arriveMode ? Activity : PageOf(defaultSelectId));
    _tabs.OnShow = {this, [this](PageType) { UpdateWnd(0); }};
    _tabBtnArea->Show(!arriveMode);
    UpdateWnd(defaultSelectId);
}

// Selects the wanted banner, or the first one if it isn't on this page; an id of 0 is the usual
// way to ask for the first. An empty page clears the selection, which also empties the picture and
// hides the buttons.
void ActivityListWnd::UpdateWnd(int64_t defaultSelectId) {
    _showDatas.Show(GetShowData(_tabs.Selected()));
    const Array<Banner>& banners = _showDatas.Items();
    if (banners.IsEmpty()) return Select(nullptr);
    auto selected = std::ranges::find(banners, defaultSelectId, [](const Banner& banner) { return banner->UniqueId; });
    if (selected == banners.end()) selected = banners.begin();
    _showDatas.JumpTo(static_cast<int>(selected - banners.begin()));
    Select(*selected);
}

// Keeps the selected banner and, unlike `UpdateWnd`, doesn't jump to it, so the list stays where
// the player scrolled. If the banner is gone, the first one takes its place.
void ActivityListWnd::OnOutdated() {
    const Array<Banner> banners = GetShowData(_tabs.Selected());
    const int64_t selectedId = _selectData ? _selectData->UniqueId : 0;
    auto selected = std::ranges::find(banners, selectedId, [](const Banner& banner) { return banner->UniqueId; });
    if (selected == banners.end()) return UpdateWnd(0);
    _showDatas.Update(banners);
    Select(*selected);
}

// `_selectData` is set first because the steps below read it. The banner is saved as read before
// the list and the tips are redrawn, so they can take that into account.
void ActivityListWnd::Select(const Banner& banner) {
    _selectData = banner;
    if (banner && !PlayerPrefsManager::HadReadActivityList(banner->UniqueId)) PlayerPrefsManager::SaveReadActivityList(banner->UniqueId);
    _showDatas.Refresh();
    LoadBanner();
    UpdateBtn();
    UpdateTip();
}

void ActivityListWnd::LoadBanner() {
    auto showPicture = [this](const Asset<Sprite>& picture) {
        _banner->sprite = picture;
        _banner->Show(bool(picture));
    };
    if (_selectData && !_selectData->BannerPic.IsEmpty()) {
        _loadBanners.Request(GameDefine::LoadDataPath("BannerActivityList/" + _selectData->BannerPic + ".png"), {this, showPicture});
    } else {
        // Gives up the request for the banner selected before, whose picture could otherwise still
        // arrive and appear here.
        _loadBanners.Drop();
        showPicture(nullptr);
    }
}

// A link shows its button in any case, while a way to a window needs a parameter too. Without a
// banner `goTo` is `None`, so each use of `_selectData` here and in `UpdateShopBtns` comes only
// after a banner is known to exist.
void ActivityListWnd::UpdateBtn() {
    const GoToType goTo = _selectData ? _selectData->GoTo : GoToType::None;
    const bool sells = goTo == GoToType::儲值商品包裝群組, isLink = goTo == GoToType::網址轉跳;
    const bool leadsToWindow = goTo != GoToType::None && !sells && !_selectData->GoToPar.IsEmpty();
    _goToBtn->Show(isLink || leadsToWindow);
    _shopBtnsObj->Show(sells);
    if (sells) UpdateShopBtns();
    UpdateSetAward();
}

void ActivityListWnd::UpdateShopBtns() {
    // The button at index i takes field i of the parameter, so the order of the ids is the order
    // of the products. A button whose id has no row hides itself.
    for (size_t i = 0; i < _shopBtns.Count(); ++i) _shopBtns[i]->SetData(IAPShopManager::GetIAPSetting(IdIn(_selectData->GoToPar, i)));
}

void ActivityListWnd::UpdateSetAward() {
    Row<SetAwardSetting> award = SetAward();
    _setAwardBtnArea->Show(bool(award));
    if (!award) return;
    // Three states share two objects: the button that takes the award shows only when it is
    // reached and not yet taken, and otherwise a text tells whether it was taken.
    const bool canGet = IsReached(*award) && !IsTaken(*award);
    _getSetAwardBtn->Show(canGet);
    _notGetSetAwardBtn->Show(!canGet);
    _notGetText->text = GetString(IsTaken(*award) ? kTaken : kNotTaken);
}

void ActivityListWnd::UpdateTip() {
    const auto& banners = Service<BannerManager>();
    _tabs.SetTip(PageType::All, banners.ActivityListTip());
    for (PageType page : {PageType::Activity, PageType::Shop, PageType::Draw}) {
        _tabs.SetTip(page, banners.ActivityListTip({static_cast<ShowType>(page)}));
    }
}

// Only links have an award. Its id is the second field, so "5#7" looks up award 7.
Row<SetAwardSetting> ActivityListWnd::SetAward() const {
    if (!_selectData || _selectData->GoTo != GoToType::網址轉跳) return nullptr;
    return Tables().SetAwardSettings.Find(IdIn(_selectData->OtherPar, 1));
}

void ActivityListWnd::GoToBtnClick() {
    if (!_selectData || _busy) return;
    if (_selectData->GoTo == GoToType::網址轉跳) {
        Start(FollowLink(_selectData->GoToPar, SetAward()));
        return;
    }
    // The callback and the banner are copied first, since closing may end the life of this window
    // and its fields. The callback runs after the close, so it can open another window in its
    // place.
    const Action<Banner> goToBack = _goToBack;
    const Banner banner = _selectData;
    Close();
    goToBack(banner);
}

// The address comes by value because the player may select another banner during the wait. An
// award that isn't reached yet is reported to the server first, and if that fails the address
// isn't opened. With no award, or one already reached, it opens at once.
Routine ActivityListWnd::FollowLink(Text address, Row<SetAwardSetting> award) {
    if (award && !IsReached(*award)) {
        // Lives until the end of this block, so the buttons ignore clicks during the wait but work
        // again once the address opens.
        Busy::Hold hold = _busy.Take();
        Ref<M2C_SetSetAwardFlag> reply = co_await Ask(New<C2M_SetSetAwardFlag>({.SettingId = award->Id}));
        if (!reply || kSetSetAwardFlag.ShowError(reply)) co_return;
        // The award is reached now, so its button can appear.
        UpdateBtn();
    }
    Device::OpenAddress(address);
}

// Checks the flags again and doesn't rely on which button is visible.
void ActivityListWnd::SetAwardBtnClick() {
    Row<SetAwardSetting> award = SetAward();
    if (award && IsReached(*award) && !IsTaken(*award))
        Ask(this, New<C2M_GetSetAward>({.SettingId = award->Id}), &ActivityListWnd::GetSetAwardRecv, _busy);
}

void ActivityListWnd::GetSetAwardRecv(Ref<M2C_GetSetAward> reply) {
    if (kGetSetAward.ShowError(reply)) return;
    // Now that the award is taken, this replaces its button with the text that says so, before the
    // results cover the window.
    UpdateBtn();
    ShowRresultToShow::ShowWndWithCheckOne(reply->ShowResult);
}

void ActivityListWnd::BuyClickBack(uint32_t iapId) {
    BuyProduct(IAPShopManager::GetIAPSetting(iapId));
}

}  // namespace game
