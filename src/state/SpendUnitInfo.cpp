#include "state/SpendUnitInfo.h"

namespace game {

int32_t SpendUnitInfo::Order() const {
    constexpr int32_t kOtherUnit = 999;
    bool isUsual = ShopXml && CoinType() >= game::CoinType::Money && CoinType() <= game::CoinType::Item;
    return isUsual ? 4 - static_cast<int32_t>(CoinType()) : kOtherUnit;
}

bool SpendUnitInfo::IsSameCoinType(Row<ShopSetting> shopXml) const {
    if (!shopXml || shopXml->CoinType != CoinType()) return false;
    return CoinType() != game::CoinType::Item || shopXml->CoinParameter == Parameter();
}

std::strong_ordering SpendUnitInfo::CompareTo(const SpendUnitInfo* other) const {
    if (!other) return std::strong_ordering::less;
    return std::pair(other->Order(), other->ShopId()) <=> std::pair(Order(), ShopId());
}

}  // namespace game
