#include "protocol/Items.h"

#include "protocol/Stamina.h"
#include "rules/equips/EquipRows.h"
#include "rules/items/ItemRows.h"
#include "rules/items/ItemSynthesisTools.h"
#include "server/rules/Equips.h"
#include "server/rules/Login.h"

namespace server {

namespace {

using enum ParameterDefine;

constexpr uint32_t kMostMadeAtOnce = 999'999;

void EquipSell(Player& player, const C2M_EquipSell& request, M2C_EquipSell& reply) {
    using enum M2C_EquipSell::ResultType;
    Require(!request.Ids.IsEmpty(), Ids_Null);
    for (const Guid& id : request.Ids) {
        const Ref<EquipData> piece = Require(player.Equip(id), No_Datas);
        Require(!piece->IsLock && !IsWorn(player, id), No_Datas);
        Row<EquipSetting> xml = Require(player.Tables.Equip.Find(piece->EquipId), No_Xml);
        reply.GetMoneyAmount += xml->SellGetMoneyAmount;
        reply.GetItemAmount += xml->SellGetItemAmount;
        player.TakeEquip(id, No_Datas);
    }
    // The client shows these amounts by itself, so `ShowResult` must not hold them.
    player.ShownBy([&] {
        player.GrantMoney(reply.GetMoneyAmount);
        player.GrantItem(player.Parameter(Item_EquipSellGetItemId), reply.GetItemAmount);
    });
}

void SetAutoEquipSellSet(Player& player, const C2M_SetAutoEquipSellSet& request, M2C_SetAutoEquipSellSet&) {
    player.Extension().AutoEquipSellRare = request.EquipRare;
    player.Extension().AutoEquipSellKind = request.EquipKind;
}

void SelectTreasureItem(Player& player, const C2M_SelectTreasureItem& request, M2C_SelectTreasureItem&) {
    using enum M2C_SelectTreasureItem::ResultType;
    const Ref<ItemData> stack = Require(player.Stack(request.ItemUniqueId), NoEnoughItems);
    Row<ItemSetting> chest = Require(player.Tables.Item.Find(stack->ItemId), ItemXmlNull);
    Require(chest->ItemFeature == ItemFeature::SelectTeasure && !request.SelectTargets.IsEmpty(), DataError);

    uint64_t chests = 0;
    for (const Ref<SelectTarget>& target : request.SelectTargets) {
        auto isAsked = [&](Row<TreasureSetting> entry) {
            return entry->ArticleType == target->ArticleType && entry->ArticleId == target->ArticleId &&
                   entry->ArticleAmount == target->ArticleAmount;
        };
        const auto offered = player.Tables.Treasures.Find(static_cast<uint32_t>(chest->Parameter1));
        Require(target && target->ChangeAmount != 0, DataError);
        Require(std::ranges::any_of(offered, isAsked), TreasureXmlNull);
        chests += target->ChangeAmount;
    }
    // The request names one stack, but may ask for more than it holds.
    const uint64_t ofStack = std::min<uint64_t>(chests, stack->Amount);
    player.PayStack(stack, ofStack, NoEnoughItems);
    player.PayItem(chest->Id, chests - ofStack, NoEnoughItems);
    for (const Ref<SelectTarget>& target : request.SelectTargets)
        player.Grant(target->ArticleType, target->ArticleId, target->ArticleAmount * target->ChangeAmount);
}

void ItemSynthesis(Player& player, const C2M_ItemSynthesis& request, M2C_ItemSynthesis&) {
    using enum M2C_ItemSynthesis::ResultType;
    Row<ItemSetting> item = Require(player.Tables.Item.Find(request.itemId), ItemXmlNull);
    const bool isTransform = request.transformNum != 0;
    const uint32_t count = isTransform ? request.transformNum : request.synthesisNum;
    Require(isTransform != (request.synthesisNum != 0) && count <= kMostMadeAtOnce, DataError);
    Require(!request.useSafe || player.Parameter<int32_t>(isTransform ? ItemSafeTransformSwitch : ItemSafeSynthesisSwitch) > 0, DataError);

    const uint32_t safeItemId = player.Parameter(ItemShow_ItemSynthesisSafeItemId);
    ItemCosts costs;
    if (isTransform) {
        Row<ItemSynthesisSetting> group = Require(player.Tables.ItemSynthesises.Find(request.synthesisId), DataError);
        Require(group->Items.Contains(item->Id), DataError);
        costs = ItemSynthesisTools::GetTransformCost(player.Tables, group, item, request.selectMaterialItemId, request.useSafe, safeItemId,
                                                     count);
    } else {
        costs = ItemSynthesisTools::GetSynthesisCost(player.Tables, item, request.useSafe, safeItemId, count,
                                                     [&](uint32_t id) { return player.AmountOf(id); });
    }
    Require(!costs.IsEmpty(), DataError);
    for (const AwardItem& cost : costs) player.PayItem(cost.ItemId, cost.Amount, ItemNoEnough);
    player.GrantItem(item->Id, count);
    player.Count(QuestTargetType::ItemSynthesisTimes, count);
}

/// Returns the points that the items restore. Only the last item may exceed the `room`.
template <class Result>
int32_t UseStaminaItems(Player& player, const Guid& stackId, uint32_t amount, ItemFeature feature, int32_t room, Result isFull) {
    const Ref<ItemData> stack = Require(player.Stack(stackId), Result::Item_Not_Find);
    Row<ItemSetting> item = Require(player.Tables.Item.Find(stack->ItemId), Result::Item_Data_Error);
    Require(item->ItemFeature == feature, Result::Item_Feature_Error);
    Require(amount != 0, Result::Amount_Not_Enough);
    player.PayStack(stack, amount, Result::Amount_Not_Enough);
    Require(int64_t {item->Parameter1} * (amount - 1) < room, isFull);
    return item->Parameter1 * static_cast<int32_t>(amount);
}

void AddAP(Player& player, const C2M_AddAP& request, M2C_AddAP& reply) {
    const int32_t room = player.Parameter<int32_t>(Get_AP_Limit) - player.AP();
    reply.AddApAmount =
        UseStaminaItems(player, request.ItemUniqueId, request.Amount, ItemFeature::AP, room, M2C_AddAP::ResultType::AP_Is_Full);
    player.SetAP(player.AP() + reply.AddApAmount);
}

void AddBP(Player& player, const C2M_AddBP& request, M2C_AddBP& reply) {
    const int32_t room = player.Parameter<int32_t>(Get_BP_Limit) - player.BP();
    reply.AddBPAmount =
        UseStaminaItems(player, request.ItemUniqueId, request.Amount, ItemFeature::BP, room, M2C_AddBP::ResultType::BP_Is_Full);
    player.SetBP(player.BP() + reply.AddBPAmount);
}

/// Removes expired items, and grants what their rows name in their place.
void ConvertExpired(Player& player, LoginResultData& result) {
    for (const Ref<ItemData>& stack : Array(player.Items())) {
        Row<ItemSetting> item = player.Tables.Item.Find(stack->ItemId);
        if (!item || player.UsableAmount(*stack) != 0) continue;
        player.Items().RemoveIf([&](const Ref<ItemData>& each) { return each == stack; });
        if (item->ExpireConversionItemId == 0) continue;
        const auto amount = static_cast<uint32_t>(stack->Amount * double {item->ExpireConversionRatio});
        player.GrantItem(item->ExpireConversionItemId, amount);
        result.ItemExpireConversionDatas.Add(New<ItemExpireConversionData>({.OriItemId = item->Id,
                                                                            .OriItemAmount = stack->Amount,
                                                                            .ConversionItemId = item->ExpireConversionItemId,
                                                                            .ConversionItemAmount = amount}));
    }
}

const Rules rules {EquipSell, SetAutoEquipSellSet, SelectTreasureItem, ItemSynthesis, AddAP, AddBP};
const OnLogin onLogin {ConvertExpired};

}  // namespace

}  // namespace server
