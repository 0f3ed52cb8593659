#include "core/Ask.h"
#include "core/Resume.h"
#include "core/ScreenLocks.h"
#include "core/Tables.h"
#include "core/alerts/AlertWnd.h"
#include "core/platform/QTMHelper.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "engine/input/Keys.h"
#include "protocol/LoginGifts.h"
#include "protocol/Purchases.h"
#include "rules/purchases/IAPRows.h"
#include "state/managers/AccountExtensionManager.h"
#include "state/managers/Character.h"
#include "state/managers/IAPShopManager.h"
#include "state/managers/LoginGiftManager.h"
#include "state/managers/VIPManager.h"
#include "ui/gifts/LoginGiftWnd.h"
#include "ui/home/EntryTips.h"
#include "ui/home/MainWnd.h"
#include "ui/home/hero/HeroPicShowObj.h"
#include "ui/home/offers/IAPBuyNoteWnd.h"
#include "ui/items/ItemExpiry.h"
#include "ui/news/AnnouncementWnd.h"
#include "ui/shop/ShopWnd.h"
#include "ui/shop/offers/IAPBuyConfirmWnd.h"
#include "ui/tutorial/GuideWnd.h"

namespace game {

namespace {

constexpr uint32_t kNewTables = 2022, kItemsConverted = 2047, kRefreshFailed = 5051, kNoAccount = 5052, kNoGiftTable = 5053;

bool HasNewDayBegun() {
    return GData::ServerTime() > NextReset(Period::Daily, Service<AccountExtensionManager>().CheckFirstLoginTime(), ResetTime());
}

}  // namespace

Routine MainWnd::MainWndOpenShow() {
    co_await Until {[] { return !GData::PermanentControl->IsWndOpening; }};
    if (GuideWnd::Instance) co_return GuideWnd::Instance->RunNext();
    if (Service<Character>().ReloadXML) {
        AlertWnd::Create(kNewTables, 0, &MainWnd::ReloadXml);  // the next home window goes on with the day
        co_return;
    }
    const BackKeyLock lock;
    // A request of the window before may still be resuming the session. Another resume would cut that short.
    co_await Until {[] { return !NetworkExtension::IsWaiting(); }};
    // Without the new day's records there is nothing to show; the next visit asks again.
    if (HasNewDayBegun() && !co_await Resume({.FullCheck = true})) co_return;
    co_await RefreshVIP();
    co_await RefreshLoginGift();
    co_await ShowLoginGift();
    co_await ShowExpiredItems();
    if (QTMHelper::Instance) co_await ClaimPayments();
    co_await ShowNewOffers();
    if (GData::Arrival.IsLoginIn) CheckMonthCard();
    Greet();
    AskForCallTip();
}

Action<> MainWnd::WndEnd() {
    _waitWnd = true;
    return {this, [this] { _waitWnd = false; }};
}

Routine MainWnd::WaitForWnd(Routine load) {
    const RoutineHandle loading = Start(std::move(load));
    if (_waitWnd) RestPresses(0.5, 0);  // a press while the pop-up loads would lead away and close it unread
    co_await loading;
    if (_waitWnd) RestPresses(0.25, 0);  // the player did not open it, and may be pressing something else
    co_await Until {[this] { return !_waitWnd; }};
    GData::EscapeManager->Lock = true;  // a window opened from there may have cleared it
}

Routine MainWnd::ShowAlert(uint32_t text) {
    // Another alert would replace this one's actions, so wait for the box itself to close.
    Handle<AlertWnd> alert = AlertWnd::Create(text);
    co_await Until {[&] { return !alert || !alert->IsShown(); }};
}

Routine MainWnd::RefreshVIP() {
    using enum M2C_CrossDayRefreshVIP::ResultType;
    if (!Service<VIPManager>().CheckCrossDayRefresh()) co_return;
    auto reply = co_await Ask(New<C2M_CrossDayRefreshVIP>(), {.ShowsTimeOut = false});
    if (reply && reply->Result != Success) co_await ShowAlert(reply->Result == Account_Not_Find ? kNoAccount : kRefreshFailed);
}

Routine MainWnd::RefreshLoginGift() {
    using enum CrossDayRefreshLoginGiftResultType;
    if (!Service<LoginGiftManager>().CheckCrossDayRefresh()) co_return;
    auto reply = co_await Ask(New<C2M_CrossDayRefreshLoginGift>(), {.ShowsTimeOut = false});
    switch (reply ? reply->Result : Success) {
        case Success:
        case NoOpenLoginGift:
        case NoLoginGiftCanGet: break;
        case Account_Not_Find: co_await ShowAlert(kNoAccount); break;
        case LoginGiftXmlError: co_await ShowAlert(kNoGiftTable); break;
        default: co_await ShowAlert(kRefreshFailed);
    }
}

Routine MainWnd::ShowLoginGift() {
    if (Service<LoginGiftManager>().m_GetGiftTargets.IsEmpty()) co_return;
    co_await WaitForWnd(LoginGiftWnd::LoadWnd(WndEnd()));
    co_await WaitForWnd(AnnouncementWnd::LoadWnd(0, WndEnd()));
}

Routine MainWnd::ShowExpiredItems() {
    const auto expired = std::exchange(GData::Arrival.ShowItemExpireConvers, {});
    co_await WaitForWnd(AlertItemExpireConversionWnd::LoadWnd(expired, kItemsConverted, WndEnd()));
    if (GData::Arrival.IsFirsLogin && PlayerPrefsManager::ItemExpireReminderNotification.Get()) {
        co_await WaitForWnd(ItemExpirationReminderWnd::LoadWnd(WndEnd()));
    }
}

Routine MainWnd::ClaimPayments() {
    co_await QTMHelper::Instance->MainCheckPayment(0, GData::Arrival.IsLoginIn);
    GData::EscapeManager->Lock = GData::PermanentControl->IsWndOpening;  // an alert needs the back key, too
    co_await Until {[this] { return IsOnTop(); }};                       // an offer or a reminder would cover what was paid for
    GData::EscapeManager->Lock = true;
}

Routine MainWnd::ShowNewOffers() {
    IAPShopManager& shop = Service<IAPShopManager>();
    Array<Ref<IAPShopTimeOpenData>> offers;
    for (uint32_t iapId : std::exchange(shop.GetOpenTimeTargets, Empty)) {
        if (auto offer = shop.GetOpenTimeData(iapId)) offers.Add(offer);
    }
    offers = shop.GetShowOpenTimeDatas(GData::ServerTime(), offers);
    if (!offers.IsEmpty()) co_await WaitForWnd(IAPBuyConfirmWnd::LoadWnd(WndEnd(), offers));
}

void MainWnd::CheckMonthCard() {
    CreateIAPBuyNoteWnd(EntryTips::EndingMonthCards(), 0);
}

void MainWnd::CreateIAPBuyNoteWnd(const Array<Row<IAPSetting>>& expireIAPs, uint32_t dataIndex) {
    if (dataIndex >= expireIAPs.Count()) return;
    const Action<> showNext {this, [this, expireIAPs, dataIndex] { CreateIAPBuyNoteWnd(expireIAPs, dataIndex + 1); }};
    IAPBuyNoteWnd::Create(expireIAPs[dataIndex], [](Row<IAPSetting> card) { ShopWnd::Create(card->ShopTabId); }, showNext);
}

void MainWnd::Greet() {
    Arrival& arrival = GData::Arrival;
    if (arrival.IsLoginIn || arrival.IsFirsLogin) {
        arrival.GreetsAgain |= arrival.IsLoginIn;
        arrival.IsLoginIn = arrival.IsFirsLogin = false;
        _HeroPicShowObj->PlayGreetVoice();
    } else {
        const bool greetsAgain = std::exchange(arrival.GreetsAgain, false);
        _HeroPicShowObj->PlayBackToMainWndVoice(greetsAgain);
    }
}

}  // namespace game
