#include "state/items/UseItemInfo.h"

#include "core/GData.h"
#include "core/Tables.h"
#include "protocol/Stamina.h"
#include "rules/items/ItemRows.h"
#include "settings/ParameterSetting.h"
#include "state/managers/Character.h"
#include "state/managers/FatigueManager.h"

namespace game {

UseItemInfo::UseItemInfo(InfoFeature type, const Ref<protocol::ItemData>& data)
    : Feature(type), ItemData(data), ItemXml(data ? Tables().Item.Find(data->ItemId) : nullptr) {
    if (!ItemXml) return;
    ItemName = ItemXml->Name;
    InitializeValue();
    SetComment();
    SetMaxNumber();
    SelectNumber = MaxNumber;
}

void UseItemInfo::InitializeValue() {
    OldItemAmount = ItemData->Amount;
    const FatigueManager& fatigue = Service<FatigueManager>();
    const int32_t level = Service<Character>().Level();
    if (Feature == InfoFeature::AddAP && ItemXml->ItemFeature == ItemFeature::AP) {
        SetStamina(fatigue.NowAP(), GetParameter(ParameterDefine::Get_AP_Limit));
    } else if (Feature == InfoFeature::AddBP && ItemXml->ItemFeature == ItemFeature::BP) {
        SetStamina(fatigue.GetBP(GData::ServerTime(), fatigue.GetMaxBP(level)), GetParameter(ParameterDefine::Get_BP_Limit));
    }
}

void UseItemInfo::SetStamina(int32_t current, int32_t limit) {
    OldValue = static_cast<uint32_t>(current);
    OneAddValue = ItemXml->Parameter1;
    MaxAddValue = current < limit ? static_cast<uint32_t>(limit - current) : 0;
}

void UseItemInfo::SetComment() {
    if (ItemXml) Comment = ItemXml->Comment;
}

void UseItemInfo::SetMaxNumber() {
    if (MaxAddValue != 0 && OneAddValue > 0) MaxNumber = (MaxAddValue - 1) / static_cast<uint32_t>(OneAddValue) + 1;  // rounded up
    if (OneNeedItemAmount != 0) MaxNumber = std::min(MaxNumber, OldItemAmount / OneNeedItemAmount);
}

Ref<C2M_AddAP> UseItemInfo::GetAddAPProtocol() const {
    return ItemData && SelectNumber != 0 ? New<C2M_AddAP>({.ItemUniqueId = ItemData->UniqueId, .Amount = SelectNumber}) : nullptr;
}

Ref<C2M_AddBP> UseItemInfo::GetAddBPProtocol() const {
    return ItemData && SelectNumber != 0 ? New<C2M_AddBP>({.ItemUniqueId = ItemData->UniqueId, .Amount = SelectNumber}) : nullptr;
}

}  // namespace game
