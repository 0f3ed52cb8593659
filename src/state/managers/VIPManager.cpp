#include "state/managers/VIPManager.h"

#include "core/GData.h"
#include "core/Tables.h"
#include "rules/purchases/IAPRows.h"
#include "rules/purchases/VIPProcess.h"
#include "state/managers/IAPShopManager.h"

namespace game {

static const ManagerService<VIPManager> service;

static DateTime EndOf(const Ref<VIPData>& data, const IAPSetting& product, DateTime utcNow) {
    return VIPManager::GetExpireTime(data, utcNow, product.VIPEffectDay(), product.Effect == IAPEffect::PeriodTicket);
}

void VIPManager::LoadData(const Array<Ref<VIPData>>& datas) {
    _products.Load(datas);
    SetReady();
}

bool VIPManager::CalcHaveFunc(Row<IAPSetting> iapXml, DateTime utcNow) const {
    return iapXml && iapXml->IsVIP() && CalcHaveFunc(GetData(iapXml->Id), iapXml, utcNow);
}

bool VIPManager::CalcHaveFunc(const Ref<VIPData>& data, Row<IAPSetting> iapXml, DateTime utcNow) {
    return data && iapXml && EndOf(data, *iapXml, utcNow) > utcNow;
}

DateTime VIPManager::GetExpireTime(const Ref<VIPData>& data, DateTime utcNow, uint32_t effectDay, bool hasProtect) {
    return data ? VIPProcess::GetExpireTime(Tables(), utcNow, data->StartTime, effectDay, data->StackCount, hasProtect) : DateTime();
}

bool VIPManager::GetBuyLimit(Row<IAPSetting> iapXml, DateTime utcNow) const {
    Ref<VIPData> data = iapXml ? GetData(iapXml->Id) : nullptr;
    if (!data) return false;
    if (iapXml->Effect == IAPEffect::PeriodTicket) return CalcHaveFunc(data, iapXml, utcNow);
    return iapXml->VIPMaxEffectDay() > 0 && EndOf(data, *iapXml, utcNow) - utcNow > TimeSpan::Days(iapXml->VIPMaxEffectDay());
}

bool VIPManager::CheckCrossDayRefresh() const {
    DateTime now = GData::ServerTime();
    return std::ranges::any_of(_products, [&](const Ref<VIPData>& data) {
        Row<IAPSetting> product = IAPShopManager::GetIAPSetting(data->IAPId);
        return product && !CalcHaveFunc(data, product, now) && now > NextReset(Period::Daily, data->UpdateTime, ResetTime());
    });
}

Array<VIPManager::VIPPeriodOneAdd> VIPManager::BenefitsAt(DateTime utcNow) const {
    Array<VIPPeriodOneAdd> benefits = Empty;
    for (const Ref<VIPData>& data : _products) {
        Row<IAPSetting> product = IAPShopManager::GetIAPSetting(data->IAPId);
        if (!CalcHaveFunc(data, product, utcNow)) continue;
        for (Row<VIPSetting> benefit : Tables().VIP) {
            if (benefit->GroupId == product->VIPGroupId()) benefits.Add({benefit, EndOf(data, *product, utcNow)});
        }
    }
    return benefits;
}

Array<VIPManager::VIPPeriodOneAdd> VIPManager::GetVIPPeriodAllAdd() const {
    return BenefitsAt(GData::ServerTime());
}

VIPPeriodAdd VIPManager::GetVIPPeriodAdd(DateTime utcNow) const {
    VIPPeriodAdd sum;
    for (const VIPPeriodOneAdd& benefit : BenefitsAt(utcNow)) sum += *benefit.Xml;
    return sum;
}

}  // namespace game
