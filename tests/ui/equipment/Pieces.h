#pragma once

#include "protocol/Teams.h"
#include "rules/battle/BattleEquip.h"
#include "server/GameServer.h"
#include "tests/client/SampleClient.h"
#include "tests/ui/Stock.h"
#include "ui/equipment/strengthen/EnchantWindows.h"
#include "ui/equipment/strengthen/EquipStrengthenEnchantPage.h"
#include "ui/equipment/strengthen/EquipStrengthenLvPage.h"
#include "ui/shared/equipment/EquipSortFilterData.h"

namespace game {

// Gear and items of the sample world.
constexpr uint32_t kNoviceBell = 30111, kTrailSword = 30201, kStarwoodSword = 30401, kStarwoodScarf = 30410;
constexpr uint32_t kWhetstone = 221, kOil = 222, kStarWhetstone = 223, kLittleLock = 233, kRunestoneR = 352, kRunestoneSR = 353;

/// Gives the player one more piece, with the row, level, experience, rank and lock of this record.
inline Ref<BattleEquip> GivePiece(SampleClient& client, const EquipData& like) {
    Guid id;
    client.Server.Change([&](server::Player& player) {
        EquipData& piece = *player.AddEquip(like.EquipId);
        piece.Level = std::max(like.Level, 1);
        piece.Exp = like.Exp;
        piece.Rank = like.Rank;
        piece.IsLock = like.IsLock;
        id = piece.UniqueId;
    });
    client.Settle();
    return OwnedEquip(id);
}

/// Gives the piece to the first hero of the first team, as a weapon.
inline void Wear(SampleClient& client, const Guid& id) {
    client.Server.Change([&](server::Player& player) { player.Get<M2C_LoadTeam>()->Teams[0]->Members[0]->EquipId1 = id; });
    client.Settle();
}

/// The button of the level page that feeds this item to the piece.
inline Handle<SceneObject> FeedButton(SampleClient& client, uint32_t itemId) {
    const auto slots = client.Shown<EquipStrengthenLvPage>()->Object().AllBelow<ExpItemObj>();
    return slots[itemId - kWhetstone]->Object().Find("Feed");
}

inline Handle<EquipEnchantObj> EnchantSlot(SampleClient& client, int index) {
    return client.Shown<EquipStrengthenEnchantPage>()->Object().AllBelow<EquipEnchantObj>()[index];
}

}  // namespace game
