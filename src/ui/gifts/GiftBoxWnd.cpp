#include "ui/gifts/GiftBoxWnd.h"

#include "core/Ask.h"
#include "core/EnvironmentValue.h"
#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "core/alerts/ResultTexts.h"
#include "protocol/Gifts.h"
#include "rules/equips/EquipRows.h"
#include "rules/guilds/GuildRows.h"
#include "rules/items/ItemRows.h"
#include "rules/quests/QuestRows.h"
#include "settings/ParameterSetting.h"
#include "settings/StringWrap.h"
#include "state/managers/EquipManager.h"
#include "state/managers/GiftBoxManager.h"
#include "ui/gifts/GiftBoxSortWnd.h"
#include "ui/shared/heroes/MainHeroPic.h"
#include "ui/shared/rewards/ShowGrant.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/popups/AlertEquipLimitWnd.h"
#include "ui/widgets/rewards/RewardName.h"
#include "ui/widgets/time/Countdown.h"

namespace game {

COMPONENT_FIELDS(GiftBoxObj, _superIcon, _titleText, _nameText, _expireText, _getTimeText, _getBtn, _getObj, _notGetObj)
COMPONENT_FIELDS(GiftBoxWnd, _bg, _heroPicObj, _getTabBtns, _giftTabBtns, _scroller, _cellTemplate, _getAllBtn, _sortBtn, _sortText,
                 _noteText, _amountText, _downMark, _upMark, _notGetView, _getAllCover, _noDataTip)
const WindowSetup GiftBoxWnd::Setup {.Template = "Assets/Bundles/GUI/GiftBox/GiftBoxWnd", .On = Layer::Main};

namespace {

constexpr uint32_t kNoteText = 4211, kAmountText = 4220, kNoExpiryText = 4223, kLoadFailedText = 4231, kNoGiftText = 4234;

const ResultTexts<M2C_ReLoadGift> kReLoadGift {Others::Nothing, {Run(M2C_ReLoadGift::ResultType::Load_Db_Fail, kLoadFailedText, 2)}};
const ResultTexts<M2C_GetDeleteGift> kGetDeleteGift {Others::Nothing,
                                                     {Run(M2C_GetDeleteGift::ResultType::Load_Db_Fail, kLoadFailedText, 2)}};
const ResultTexts<M2C_GetAllGift> kGetAllGift {
    Others::Log,
    {Run(M2C_GetAllGift::ResultType::Load_Db_Fail, kLoadFailedText, 7), Run(M2C_GetAllGift::ResultType::OutOfExpire, 4238, 2)}};

/// The kind of icon for each `GiftBoxType`, by its number.
constexpr ShowGetType kShownAs[] {ShowGetType::Item,
                                  ShowGetType::Equip,
                                  ShowGetType::Hero,
                                  ShowGetType::Quest,
                                  ShowGetType::Stickers,
                                  ShowGetType::NewReturnCall_NewPoint,
                                  ShowGetType::NewReturnCall_ReturnPoint};

/// Whether the tables have lost what the gift holds. Its name would not tell: some quests bring no title.
bool IsLost(const Ref<GiftBoxData>& gift) {
    switch (gift->BoxType) {
        case GiftBoxType::Item: return !Tables().Item.Find(gift->ItemId);
        case GiftBoxType::Equip: return !Tables().Equip.Find(gift->ItemId);
        case GiftBoxType::Quest: return !Tables().Quest.Find(gift->ItemId);
        case GiftBoxType::Sticker: return !Tables().GuildStickers.Find(gift->ItemId);
        default: return false;  // heroes are collected one by one, and points have no row
    }
}

int64_t EquipRoom() {
    return GetParameter<int64_t>(ParameterDefine::Equip_MaxGetAmount) - static_cast<int64_t>(Service<EquipManager>().Datas().Count());
}

int32_t LoadLimit() {
    return GetParameter<int32_t>(ParameterDefine::Gift_Load_Limit);
}

/// Heroes are collected one by one.
bool IsHero(const Ref<GiftBoxData>& gift) {
    return gift->BoxType == GiftBoxType::Hero;
}

}  // namespace

void GiftBoxObj::OnClick(Action<> getClick) {
    _getBtn->Click.Add(std::move(getClick));
}

void GiftBoxObj::SetData(const GiftBoxData& gift) {
    const size_t kind = static_cast<size_t>(gift.BoxType);
    const bool isKnown = kind < std::size(kShownAs), isCollected = gift.GetTime != DateTime();
    if (isKnown) {
        _superIcon->SetData(kShownAs[kind], gift.ItemId, gift.Amount);
    } else {
        _superIcon->SetEmpty();
    }
    _nameText->text = isKnown ? RewardName(kShownAs[kind], gift.ItemId) : Text("");
    _titleText->text = StringWrap::RenderToken(Tables(), gift.Comment);
    _getObj->Show(isCollected);
    _notGetObj->Show(!isCollected);
    if (isCollected) {
        _getTimeText->text = ExactGameTimeText(gift.GetTime);
    } else {
        _expireText->text = gift.ExpireTime == DateTime() ? GetString(kNoExpiryText) : GameDayText(gift.ExpireTime);
    }
}

void GiftBoxWnd::Create() {
    GData::StartRoutine(ReLoadAndOpen());
}

Routine GiftBoxWnd::ReLoadAndOpen() {
    const Ref<M2C_ReLoadGift> reply = co_await Ask(New<C2M_ReLoadGift>());
    if (reply && !kReLoadGift.ShowError(reply)) Open<GiftBoxWnd>();
}

Array<Text> GiftBoxWnd::Assets() {
    return {MainBaseBgPath()};
}

void GiftBoxWnd::SetData() {
    _bg->sprite = Loaded<Sprite>(MainBaseBgPath());
    ShowMainHero(*_heroPicObj);
    _noteText->text = FormatString(kNoteText, LoadLimit());
    _giftBoxDatas.Init(_scroller, _cellTemplate, [](const Ref<GiftBoxData>& gift, GiftBoxObj& row) { row.SetData(*gift); });
    _giftBoxDatas.OnClick = {this, &GiftBoxWnd::CollectOne};
    _giftBoxDatas.WhenEmpty = _noDataTip;
    _getAllBtn->Click.Add({this, &GiftBoxWnd::GetAllBtnClick});
    _sortBtn->Click.Add({this, [this] { GiftBoxSortWnd::Create(_sortData, {this, &GiftBoxWnd::SetSort}); }});
    InitTabs();
    SetSort(GiftBoxSortData::FromPlayerPrefs());
}

void GiftBoxWnd::InitTabs() {
    _getTabs.Bind(_getTabBtns, {{GetBoxType::NotGet}, {GetBoxType::Record}});
    _getTabs.Select(GetBoxType::NotGet);
    _getTabs.OnAsk = {this, &GiftBoxWnd::TabGetClick};
    _getTabs.OnShow = {this, [this](GetBoxType) { ReloadGiftObj(); }};
    _giftTabs.Bind(_giftTabBtns, {{BoxType::All}, {BoxType::Equip}, {BoxType::Bred}, {BoxType::Other}});
    _giftTabs.Select(BoxType::All);
    _giftTabs.OnShow = {this, &GiftBoxWnd::TabGiftClick};
}

void GiftBoxWnd::SetSort(GiftBoxSortData sortData) {
    _sortData = sortData;
    _sortText->text = GetString(static_cast<uint32_t>(_sortData.SortType));
    _downMark->Show(_sortData.IsDownOrder);
    _upMark->Show(!_sortData.IsDownOrder);
    ReloadGiftObj();
}

Gifts GiftBoxWnd::Listed() const {
    return _sortData.Sorted(ShowsWaiting() ? _sortData.Filtered(WaitingGifts(), _giftTabs.Selected()) : CollectedGifts());
}

void GiftBoxWnd::ReloadGiftObj() {
    _giftBoxDatas.StartOver();
    UpdateGiftObj();
}

void GiftBoxWnd::UpdateGiftObj() {
    _giftBoxDatas.Update(Listed());
    _notGetView->Show(ShowsWaiting());
    _getAllCover->Show(!ShowsWaiting() || std::ranges::all_of(GetGiftBoxDatas(), IsHero));
    _amountText->text = FormatString(kAmountText, WaitingGifts().Count(), LoadLimit());
}

void GiftBoxWnd::TabGetClick(GetBoxType tab) {
    if (tab == GetBoxType::NotGet || Service<GiftBoxManager>().WaitDeleteGiftGet) return _getTabs.Select(tab);
    Ask(this, New<C2M_GetDeleteGift>(), &GiftBoxWnd::GetDeleteGiftRecv, _loadsRecord);
}

void GiftBoxWnd::GetDeleteGiftRecv(Ref<M2C_GetDeleteGift> reply) {
    if (kGetDeleteGift.ShowError(reply)) return;
    Service<GiftBoxManager>().WaitDeleteGiftGet = true;
    _getTabs.Select(GetBoxType::Record);
}

void GiftBoxWnd::TabGiftClick(BoxType) {
    _sortData.FilterType = GiftBoxFilterType::All;
    ReloadGiftObj();
}

void GiftBoxWnd::CollectOne(const Ref<GiftBoxData>& gift, GiftBoxObj&) {
    if (_busy) return;
    if (gift->BoxType == GiftBoxType::Equip && EquipRoom() < gift->Amount)
        return AlertEquipLimitWnd::Create(AlertEquipLimitWnd::ShowWndType::PreMsg);
    Collect({gift->UniqueId});
}

void GiftBoxWnd::GetAllBtnClick() {
    if (_busy || !ShowsWaiting()) return;
    // The server refuses all when one has expired by now, or when the tables have lost one.
    Gifts listed = Listed();
    listed.RemoveIf(&IsLost);
    const Array<Guid> gifts = GiftsToCollect(listed, EquipRoom());
    if (!gifts.IsEmpty()) return Collect(gifts);
    auto has = [&](GiftBoxType type) {
        return std::ranges::any_of(listed, [type](const Ref<GiftBoxData>& gift) { return gift->BoxType == type; });
    };
    if (has(GiftBoxType::Equip)) return AlertEquipLimitWnd::Create(AlertEquipLimitWnd::ShowWndType::PreMsg);
    AlertMessage::Create(GetString(has(GiftBoxType::Hero) ? TextId("Gifts.HeroesAlone") : kNoGiftText));
}

void GiftBoxWnd::Collect(Array<Guid> gifts) {
    Ask(this, New<C2M_GetAllGift>({.Gifts = std::move(gifts)}), &GiftBoxWnd::GetAllGiftRecv, _busy);
}

void GiftBoxWnd::GetAllGiftRecv(Ref<M2C_GetAllGift> reply) {
    // A gift that was already taken, by a claim whose reply was lost, would have all refused again.
    if (kGetAllGift.ShowError(reply)) return Ask(this, New<C2M_ReLoadGift>(), &GiftBoxWnd::ReLoadGiftRecv, _busy);
    ReloadGiftObj();
    ShowGrant({.Drawn = reply->DrawResults,
               .Rewards = reply->ShowResult,
               .Offers = reply->DrawResults.IsEmpty() ? nullptr : OffersOf(reply->CreateItemUpdateData)});
}

}  // namespace game
