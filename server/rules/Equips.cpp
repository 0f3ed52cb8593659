#include "server/rules/Equips.h"

#include "libs/utilities/RandomOne.h"
#include "protocol/DamageBattles.h"
#include "protocol/Expeditions.h"
#include "protocol/Guilds.h"
#include "protocol/PVP.h"
#include "protocol/Raids.h"
#include "protocol/Teams.h"
#include "protocol/Towers.h"
#include "rules/equips/EquipProcess.h"
#include "rules/equips/EquipRows.h"
#include "rules/items/ItemRows.h"
#include "server/Samples.h"

#include <map>

namespace server {
namespace {

/// Visits each gear slot of all teams but those of temples.
void ForEachWorn(Player& player, const std::function<void(Guid& equipId)>& visit) {
    auto inTeams = [&](const auto& teams) {
        for (const auto& team : teams) {
            for (const auto& member : team->Members) {
                for (Guid* place : {&member->EquipId1, &member->EquipId2, &member->EquipId3}) visit(*place);
            }
        }
    };
    inTeams(player.Get<M2C_LoadDamageBattle>()->TeamDatas);
    inTeams(player.Get<M2C_LoadExpedition>()->Teams);
    inTeams(player.Get<M2C_LoadGuild>()->Teams);
    inTeams(player.Get<M2C_LoadPVP>()->Teams);
    inTeams(player.Get<M2C_LoadRaid>()->TeamDatas);
    inTeams(player.Get<M2C_LoadTeam>()->Teams);
    inTeams(player.Get<M2C_LoadTower>()->Teams);
}

void Lock(Player& player, const C2M_EquipLock& request, M2C_EquipLock&) {
    Ref<EquipData> piece = Require(player.Equip(request.Id), M2C_EquipLock::ResultType::Data_Null);
    piece->IsLock = !piece->IsLock;
}

void OutAllTeam(Player& player, const C2M_EquipOutAllTeam& request, M2C_EquipOutAllTeam& reply) {
    reply.Data = Require(player.Equip(request.Id), M2C_EquipOutAllTeam::ResultType::Data_Null);
    ForEachWorn(player, [&](Guid& worn) {
        if (worn == request.Id) worn = {};
    });
}

/// Counts for the quests that name the piece, and for those that name its kind.
void Count(Player& player, const EquipSetting& row, QuestTargetType ofPiece, QuestTargetType ofKind, int32_t times) {
    if (times <= 0) return;
    player.Count(ofPiece, times, {row.Id});
    player.Count(ofKind, times, {static_cast<uint32_t>(row.Kind)});
}

using Strengthened = M2C_EquipStrengthen::ResultType;

/// Returns the experience that the items give.
int64_t PayExpItems(Player& player, const Array<Ref<EquipStrengthenCostExpItem>>& costs) {
    int64_t exp = 0;
    for (const Ref<EquipStrengthenCostExpItem>& cost : costs) {
        Require(cost && cost->UseItemAmount > 0, Strengthened::DataError);
        Row<ItemSetting> item = Require(player.Tables.Item.Find(cost->UseItemId), Strengthened::ItemSetting_Not_Find);
        Require(item->ItemFeature == ItemFeature::EquipExp, Strengthened::ItemFeature_Error);
        player.PayItem(item->Id, cost->UseItemAmount, Strengthened::Item_Amount_Not_Enough);
        exp += int64_t {item->Parameter1} * cost->UseItemAmount;
    }
    return exp;
}

/// Pays all but the copies of the piece that the rank takes, and returns their number.
uint32_t PayRank(Player& player, const EquipSetting& row, int32_t rank) {
    Row<MaterialSetting> material =
        Require(EquipProcess::GetRankUpMaterial(player.Tables, row.MaterialId, rank), Strengthened::MaterialSettings_Not_Find);
    Require(player.Account()->Level >= EquipProcess::GetRankUpPlayerLv(player.Tables, rank), Strengthened::RankUp_PlayerLv_Limit);
    player.PayMoney(material->Money, Strengthened::Money_Not_Enough);
    for (uint32_t i = 0; i < std::min(material->Items.Count(), material->Amounts.Count()); ++i) {
        if (material->Amounts[i] != 0) player.PayItem(material->Items[i], material->Amounts[i], Strengthened::Item_Amount_Not_Enough);
    }
    return material->EquipRankupSelfNum;
}

void PayCopies(Player& player, const EquipData& piece, const Array<Guid>& ids, uint32_t needed) {
    const Refusal wrong = Strengthened::RankUp_RankUpEeuipIds_Error;
    Require(ids.Count() == needed, wrong);
    for (const Guid& id : ids) {
        Ref<EquipData> copy = Require(player.Equip(id), wrong);
        Require(id != piece.UniqueId && copy->EquipId == piece.EquipId && !copy->IsLock && !IsWorn(player, id), wrong);
        player.TakeEquip(id, wrong);
    }
}

/// Levels rise up to the cap of the requested rank. A higher rank needs the full level of the one before.
void Strengthen(Player& player, const C2M_EquipStrengthen& request, M2C_EquipStrengthen& reply) {
    using enum Strengthened;
    Ref<EquipData> piece = Require(player.Equip(request.EquipId), Equip_Not_Find);
    Row<EquipSetting> row = Require(player.Tables.Equip.Find(piece->EquipId), EquipSetting_Not_Find);
    const int32_t rank = request.RankUpLevel, cap = row->GetMaxLevel(rank);
    Require(rank > piece->Rank || (rank == piece->Rank && !request.CostExpItems.IsEmpty()), DataError);
    Require(rank <= row->RankLimit, Rank_Max);
    Require(piece->Level < cap || request.CostExpItems.IsEmpty(), Level_Max);

    const int64_t exp = PayExpItems(player, request.CostExpItems);
    const LevelExp after = EquipProcess::EquipAddExp(player.Tables, exp, cap, {piece->Level, piece->Exp});
    Require(rank == piece->Rank || after.Level >= row->GetMaxLevel(rank - 1), Level_Not_Max);
    uint32_t copies = 0;
    for (int32_t next = piece->Rank + 1; next <= rank; ++next) copies += PayRank(player, *row, next);
    PayCopies(player, *piece, request.RankUpCostEeuipIds, copies);

    Count(player, *row, QuestTargetType::EquipLvUpTimes, QuestTargetType::EquipTypeLvUpTimes, after.Level - piece->Level);
    Count(player, *row, QuestTargetType::EquipExceedTimes, QuestTargetType::EquipTypeExceedTimes, rank - piece->Rank);
    reply.OldEquip = New(*piece);
    reply.UpdateEquip = piece;
    piece->Level = after.Level;
    piece->Exp = after.Exp;
    piece->Rank = rank;
}

/// The runestone for this rarity or, if the player has none, for the next one.
uint32_t EnchantItemFor(Player& player, EquipRare rare) {
    for (EquipRare other : {EquipRare::N, EquipRare::R, EquipRare::SR, EquipRare::SSR}) {
        const uint32_t item = EquipProcess::GetEnchantItemId(player.Tables, other);
        if (other >= rare && player.AmountOf(item) > 0) return item;
    }
    Refuse(M2C_EquipEnchant::ResultType::Item_Amount_Not_Enough);
}

void Enchant(Player& player, const C2M_EquipEnchant& request, M2C_EquipEnchant& reply) {
    using enum M2C_EquipEnchant::ResultType;
    Ref<EquipData> piece = Require(player.Equip(request.EquipId), Equip_Not_Find);
    Row<EquipSetting> row = Require(player.Tables.Equip.Find(piece->EquipId), EquipSetting_Not_Find);
    std::map<int32_t, Array<Row<EnchantSetting>>> slots;
    for (Row<EnchantSetting> choice : player.Tables.Enchant.Find(row->EnchantId)) slots[choice->Index].Add(choice);
    Require(!slots.empty(), Can_Not_Enchant);

    reply.OldEquip = New(*piece);
    reply.UpdateEquip = piece;
    piece->Enchants = Empty;
    for (const auto& [index, choices] : slots) {
        Ref<EquipEnchantData> old = Find(reply.OldEquip->Enchants, &EquipEnchantData::SettingIndex, index);
        auto slot = old ? New(*old) : New<EquipEnchantData>({.Id = player.NewId(), .EquipId = piece->UniqueId, .SettingIndex = index});
        piece->Enchants.Add(slot);
        slot->OldEffect = slot->Effect;
        slot->OldEffectValue = slot->EffectValue;
        if (slot->IsLock) continue;
        const EnchantSetting& rolled = *RandomOne(choices);
        slot->Effect = rolled.Effect;
        slot->EffectValue = rolled.GetEffectValue();
    }
    Require(!std::ranges::all_of(piece->Enchants, [](const Ref<EquipEnchantData>& slot) { return slot->IsLock; }), No_Enchant_Count);
    reply.CostItemId = EnchantItemFor(player, row->Rare);
    player.PayItem(reply.CostItemId, 1, Item_Amount_Not_Enough);
    Count(player, *row, QuestTargetType::EquipRefinedTimes, QuestTargetType::EquipTypeRefinedTimes, 1);
}

void Restore(Player& player, const C2M_EnchantRestore& request, M2C_EnchantRestore& reply) {
    reply.UpdateEquip = Require(player.Equip(request.EquipId), M2C_EnchantRestore::ResultType::Equip_Not_Find);
    Array<Ref<EquipEnchantData>>& slots = reply.UpdateEquip->Enchants;
    for (const Ref<EquipEnchantData>& slot : slots) {
        if (slot->IsLock) continue;
        slot->Effect = slot->OldEffect;
        slot->EffectValue = slot->OldEffectValue;
    }
    slots.RemoveIf([](const Ref<EquipEnchantData>& slot) { return slot->Effect == EnchantEffect::None; });
}

void LockEnchant(Player& player, const C2M_EnchantLock& request, M2C_EnchantLock& reply) {
    using enum M2C_EnchantLock::ResultType;
    reply.UpdateEquip = Require(player.Equip(request.EquipId), Equip_Not_Find);
    Ref<EquipEnchantData> slot = Require(Find(reply.UpdateEquip->Enchants, &EquipEnchantData::Id, request.EnchantId), Enchant_Not_Find);
    if (slot->IsLock == request.IsLock) {
        reply.Result = Lock_Is_Same;  // no refusal, since the piece comes with it
        return;
    }
    if (request.IsLock) {
        player.PayItem(EquipProcess::EnchantLockItemId(player.Tables), EquipProcess::EnchantLockItemCostAmount(player.Tables),
                       Item_Amount_Not_Enough);
    }
    slot->IsLock = request.IsLock;
}

/// Resets the late player's last copy of each piece, unless it is worn, as a spare one.
void KeepSpareCopies(Player& player, Sample sample) {
    if (sample != Sample::Late) return;
    std::map<uint32_t, Ref<EquipData>> last;
    for (const Ref<EquipData>& piece : player.Equips()) last[piece->EquipId] = piece;
    for (const auto& [row, piece] : last) {
        if (IsWorn(player, piece->UniqueId)) continue;
        piece->Level = 1;
        piece->Rank = 0;
    }
}

const Rules rules {Lock, OutAllTeam, Strengthen, Enchant, Restore, LockEnchant};
const OnSample onSample {KeepSpareCopies};

}  // namespace

bool IsWorn(Player& player, const Guid& equipId) {
    bool isWorn = false;
    ForEachWorn(player, [&](const Guid& worn) { isWorn |= worn == equipId; });
    return isWorn;
}

}  // namespace server
