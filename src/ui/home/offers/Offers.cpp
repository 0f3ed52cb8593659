#include "ui/home/offers/Offers.h"

#include "core/Widgets.h"
#include "rules/purchases/IAPRows.h"
#include "settings/ParameterSetting.h"
#include "state/managers/Character.h"
#include "state/managers/IAPShopManager.h"

namespace game {

namespace {

Array<uint32_t> GrowthFunds() {
    return {GetParameter<uint32_t>(ParameterDefine::IAPShop_GrowthFund), GetParameter<uint32_t>(ParameterDefine::IAPShop_GrowthFund2)};
}

DateTime StartOf(const Ref<IAPShopTimeOpenData>& offer) {
    return offer->StartTime;
}

}  // namespace

Array<Ref<IAPShopTimeOpenData>> Offers::Timed() {
    Array<Ref<IAPShopTimeOpenData>> offers = Service<IAPShopManager>().GetShowOpenTimeDatas(GData::ServerTime());
    std::ranges::stable_sort(offers, {}, StartOf);
    return offers;
}

Array<Array<Ref<IAPShopTimeOpenData>>> Offers::ForButtons() {
    Array<Array<Ref<IAPShopTimeOpenData>>> buttons;
    if (auto timed = Timed(); !timed.IsEmpty()) buttons.Add(timed);
    const IAPShopManager& shop = Service<IAPShopManager>();
    for (uint32_t id : GrowthFunds()) {
        Row<IAPSetting> fund = IAPShopManager::GetIAPSetting(id);
        if (!fund || !shop.BuyConditionCheck(fund, GData::ServerTime(), ResetTime(), Service<Character>().CreateRoleTime())) continue;
        if (shop.GetCanBuyAmount(fund, 1) != 0) buttons.Add({New<IAPShopTimeOpenData>({.IAPId = id})});
    }
    return buttons;
}

bool Offers::IsGrowthFund(uint32_t iapId) {
    return GrowthFunds().Contains(iapId);
}

}  // namespace game
