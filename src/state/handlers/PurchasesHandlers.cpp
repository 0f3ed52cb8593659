#include "core/platform/QTMHelper.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "protocol/DrawCards.h"
#include "protocol/Gifts.h"
#include "protocol/Purchases.h"
#include "rules/purchases/IAPRows.h"
#include "state/PurchaserExtensions.h"
#include "state/handlers/Handler.h"
#include "state/managers/AccountChargeManager.h"
#include "state/managers/CreateItemHandle.h"
#include "state/managers/CumulativeStoredManager.h"
#include "state/managers/FatigueManager.h"
#include "state/managers/GiftBoxManager.h"
#include "state/managers/IAPShopManager.h"
#include "state/managers/MonthlyActivityManager.h"
#include "state/managers/VIPManager.h"

namespace game {

/// A purchase that the server has applied before is confirmed too, or the store would offer it again and again.
static void ConfirmPurchase(const Ref<M2C_IAPResult>& recv) {
    bool isRepeated = recv->Result == M2C_IAPResult::ResultType::TransactionIdRepeat;
    if (isRepeated && QTMHelper::Instance) QTMHelper::Instance->ConfirmPurchase(recv);
    if (isRepeated || Succeeded(recv)) PurchaserExtensions::ConfirmPurchase(recv->TransactionId);
}

static void HandleDraws(const M2C_IAPResult& recv) {
    if (recv.RecvDrawCard) IProtocolHandler::Find(TypeOf<M2C_DrawCard>())->HandleBase(recv.RecvDrawCard);
}

static void CountSpending(const M2C_IAPResult& recv) {
    if (Row<IAPSetting> product = IAPShopManager::GetIAPSetting(recv.IAPId)) PlayerPrefsManager::AddSpendMoney(product->Price);
}

static void OpenBuyResult(const M2C_CheckIap&) {
    if (QTMHelper::Instance) QTMHelper::Instance->TryOpenBuyResult(/*alertIn=*/false);
}

HANDLER(M2C_LoadIAPShop, Always,
        Apply(&IAPShopManager::LoadData, &M2C_LoadIAPShop::Datas, &M2C_LoadIAPShop::OpenTimeDatas, &M2C_LoadIAPShop::ChargeRewardData))
HANDLER(M2C_IAPResult, ConfirmPurchase, Succeeded, Apply(&CumulativeStoredManager::UpdateData, &M2C_IAPResult::UpdateCumulativeStoreds),
        Apply<IAPShopManager>(&IAPShopManager::UpdateData, One(&M2C_IAPResult::UpdateIAPShop)),
        Apply(&IAPShopManager::UpdateChargeRewardData, &M2C_IAPResult::UpdateChargeRewardData),
        Apply(&VIPManager::UpdateData, One(&M2C_IAPResult::UpdateVIP)), Apply(&GiftBoxManager::UpdateData, &M2C_IAPResult::UpdateGiftBoxs),
        Apply(&FatigueManager::UpdateData, &M2C_IAPResult::UpdateFatigueData),
        Apply(&CreateItemHandle::UpdateData, &M2C_IAPResult::CreateItemUpdateData),
        Apply(&AccountChargeManager::UpdateData, &M2C_IAPResult::UpdateCharges),
        Apply(&MonthlyActivityManager::UpdateData, &M2C_IAPResult::UpdateMonthlyActivitys), HandleDraws, CountSpending)
HANDLER(M2C_CheckIap, Always, OpenBuyResult)
HANDLER(M2C_CheckIAPShop)
HANDLER(M2C_CreateQTMPayment)

HANDLER(M2C_LoadVIP, Always, Apply(&VIPManager::LoadData, &M2C_LoadVIP::Datas))
HANDLER(M2C_CrossDayRefreshVIP, Succeeded, Apply(&VIPManager::UpdateData, &M2C_CrossDayRefreshVIP::UpdateVIPs),
        Apply(&GiftBoxManager::UpdateData, &M2C_CrossDayRefreshVIP::UpdateGiftBoxs))

HANDLER(M2C_LoadCumulativeStored, Always, Apply(&CumulativeStoredManager::LoadData, &M2C_LoadCumulativeStored::Datas))
HANDLER(M2C_CumulativeStoredGet, Succeeded,
        Apply(&CumulativeStoredManager::UpdateData, One(&M2C_CumulativeStoredGet::UpdateCumulativeStoredReward)),
        Apply(&CreateItemHandle::UpdateData, &M2C_CumulativeStoredGet::CreateItemUpdateData))

HANDLER(M2C_GetVitemForCode, Succeeded, Apply(&CreateItemHandle::UpdateData, &M2C_GetVitemForCode::CreateItemUpdateData))

}  // namespace game
