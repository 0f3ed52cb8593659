#include "protocol/ASMR.h"
#include "rules/asmr/ASMRRows.h"
#include "server/Rule.h"

namespace server {
namespace {

using enum M2C_UnlockASMR::ResultType;

bool IsLocked(Player& player, const ASMRItemSetting& drama) {
    const auto record = Find(player.Get<M2C_LoadASMR>()->Datas, &ASMRItemData::SettingId, drama.Id);
    return !record || record->UnlockSet == 0;
}

/// Converts the rest of an item when no locked drama needs it any more.
void ConvertRest(Player& player, const UnlockPar& way, M2C_UnlockASMR& reply) {
    auto takesIt = [&](const UnlockPar& other) { return other.UnlockType == UnlockType::Item && other.UnLockItemId == way.UnLockItemId; };
    const bool isNeeded = std::ranges::any_of(player.Tables.ASMRItemSettings.All(), [&](Row<ASMRItemSetting> drama) {
        return IsLocked(player, *drama) && (takesIt(drama->UnlockPar_1) || takesIt(drama->UnlockPar_2));
    });
    const uint32_t rest = player.AmountOf(way.UnLockItemId), made = way.Converted(rest);
    if (isNeeded || made == 0 || way.UnLockItemConversionItemId == 0) return;
    player.PayItem(way.UnLockItemId, rest, NoEnoughItem);
    player.GrantItem(way.UnLockItemConversionItemId, made);
    reply.ASMRItemConversionDatas.Add(New<ASMRItemConversionData>({.OriItemId = way.UnLockItemId,
                                                                   .OriItemAmount = rest,
                                                                   .ConversionItemId = way.UnLockItemConversionItemId,
                                                                   .ConversionItemAmount = made}));
}

void Unlock(Player& player, const C2M_UnlockASMR& request, M2C_UnlockASMR& reply) {
    const ASMRItemSetting& drama = *Require(player.Tables.ASMRItemSettings.Find(request.ASMRItemId), ASMRXmlNull);
    Require(drama.IsOpen(player.Now), ASMRXmlNotOpen);
    Require(request.SetId == 1 || request.SetId == 2, DataError);
    const UnlockPar& way = request.SetId == 1 ? drama.UnlockPar_1 : drama.UnlockPar_2;
    Require(way.IsOpenTo(player.Hero(drama.TargetHeroId)), UnlockCondError);
    ASMRItemData& record = *player.FindOrAdd(player.Get<M2C_LoadASMR>()->Datas, &ASMRItemData::SettingId, drama.Id);
    Require(record.UnlockSet == 0, IsUnlock);
    player.PayItem(way.UnLockItemId, way.UnLockItemAmount, NoEnoughItem);
    record.UnlockSet = request.SetId;
    record.CreateTime = player.Now;
    Text& heard = player.Hero(drama.TargetHeroId)->ARMS_Add;  // makes the hero stronger
    heard = Format("{0}#{1}", heard, drama.Id);
    reply.ASMRItemId = drama.Id;
    reply.SetId = request.SetId;
    for (const UnlockPar* each : {&drama.UnlockPar_1, &drama.UnlockPar_2}) ConvertRest(player, *each, reply);
}

const Rules rules {Unlock};

}  // namespace
}  // namespace server
