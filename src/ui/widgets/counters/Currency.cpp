#include "ui/widgets/counters/Currency.h"

#include "core/Tables.h"
#include "settings/ParameterSetting.h"
#include "state/managers/CoinManager.h"
#include "state/managers/ItemManager.h"

namespace game {

uint32_t MoneyItemId() {
    return GetParameter<uint32_t>(ParameterDefine::ItemShow_MoneyItemId);
}
uint32_t FreePointItemId() {
    return GetParameter<uint32_t>(ParameterDefine::ItemShow_FreePointItemId);
}
uint32_t ChargePointItemId() {
    return GetParameter<uint32_t>(ParameterDefine::ItemShow_ChargePointItemId);
}

std::optional<uint32_t> CallPointItemId(ShowGetType type) {
    using enum ParameterDefine;
    switch (type) {
        case ShowGetType::NewReturnCall_NewPoint: return GetParameter<uint32_t>(ItemShow_NewReturnCall_NewPointItemId);
        case ShowGetType::NewReturnCall_ReturnPoint: return GetParameter<uint32_t>(ItemShow_NewReturnCall_ReturnPointItemId);
        case ShowGetType::NewReturnCall_CallPoint: return GetParameter<uint32_t>(ItemShow_NewReturnCall_CallPointItemId);
        default: return {};
    }
}

Currency CurrencyOf(uint32_t itemId) {
    using enum ParameterDefine;
    static constexpr std::pair<ParameterDefine, Currency> kItems[] {{ItemShow_MoneyItemId, Currency::Money},
                                                                    {ItemShow_FreePointItemId, Currency::Point},
                                                                    {ItemShow_ChargePointItemId, Currency::Point},
                                                                    {ItemShow_GuildWarResItemId, Currency::GuildWarRes}};
    for (auto [parameter, currency] : kItems) {
        if (itemId != 0 && GetParameter<uint32_t>(parameter) == itemId) return currency;
    }
    return Currency::None;
}

bool IsCountedElsewhere(uint32_t itemId) {
    using enum ParameterDefine;
    static constexpr ParameterDefine kItems[] {ItemShow_QTMItemId,
                                               ItemShow_GuildWarResItemId,
                                               ItemShow_MonthlyActivityItemId,
                                               ItemShow_QuestDailyCountItemId,
                                               ItemShow_NewReturnCall_NewPointItemId,
                                               ItemShow_NewReturnCall_ReturnPointItemId,
                                               ItemShow_NewReturnCall_CallPointItemId};
    return std::ranges::any_of(kItems, [&](ParameterDefine parameter) { return GetParameter<uint32_t>(parameter) == itemId; });
}

int64_t HeldAmount(uint32_t itemId) {
    switch (CurrencyOf(itemId)) {
        case Currency::Money: return Service<CoinManager>().Money();
        case Currency::Point: return Service<CoinManager>().Point();
        default: return Service<ItemManager>().GetItemAmount(itemId);
    }
}

}  // namespace game
