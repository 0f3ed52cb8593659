#include "tests/client/Gallery.h"
#include "tests/ui/equipment/Pieces.h"
#include "ui/equipment/EquipStrengthenWnd.h"
#include "ui/equipment/strengthen/SelectMaterialEquipWnd.h"

using namespace game;
using Page = EquipStrengthenWnd::Page;

static void OpenWith(SampleClient& client, const EquipData& piece, Page page = Page::StrengthenAndRankUp) {
    EquipStrengthenWnd::Create({GivePiece(client, piece), page});
    client.Settle();
}

static void Enchant(SampleClient& client) {
    client.Press("_enchantBtn");
    client.Press("EquipEnchantAlert/_sureBtn");
}

static void OpenEnchanted(SampleClient& client) {
    OpenWith(client, {.EquipId = kStarwoodSword, .Level = 24}, Page::Enchant);
    Enchant(client);
    client.Press("EquipEnchantResult/_sureBtn");
    client.Click(EnchantSlot(client, 1), "_lockBtn");
}

GALLERY(EquipStrengthenWnd) {
    OpenWith(client, {.EquipId = kStarwoodSword, .Level = 4});
    client.Press(FeedButton(client, kOil));
    client.Pass(0.2);
}

GALLERY(EquipStrengthenPreview, .HasMainBar = true) {
    OpenWith(client, {.EquipId = kStarwoodSword, .Level = 4});
    client.Press("_previewBtn");
}

GALLERY(EquipStrengthenAllPreview, .Player = "late", .HasMainBar = true) {
    OpenWith(client, {.EquipId = kStarwoodScarf, .Level = 38});
    client.Press("_strengthenAllBtn");
}

GALLERY(EquipStrengthenAllResult, .Player = "late", .HasMainBar = true) {
    OpenWith(client, {.EquipId = kStarwoodScarf, .Level = 38});
    client.Press("_strengthenAllBtn");
    client.Press("EquipStrengthenAllPreview/_sureBtn");
    client.Pass(15);  // until the quest that this completes is announced
}

GALLERY(EquipStrengthenWnd_RankUp, .Player = "late") {
    OpenWith(client, {.EquipId = kStarwoodScarf, .Level = 48, .Rank = 1});
}

GALLERY(EquipStrengthenWnd_Max) {
    OpenWith(client, {.EquipId = kStarwoodSword, .Level = 80, .Rank = 5, .IsLock = true});
}

GALLERY(EquipStrengthenWnd_NoSlots) {
    OpenWith(client, {.EquipId = kNoviceBell}, Page::Enchant);
}

GALLERY(EquipEnchantAlert, .HasMainBar = true) {
    OpenWith(client, {.EquipId = kStarwoodSword}, Page::Enchant);
    client.Press("_enchantBtn");
}

GALLERY(EnchantLockAlert, .HasMainBar = true) {
    OpenEnchanted(client);
}

GALLERY(EquipStrengthenWnd_Enchant) {
    OpenEnchanted(client);
    client.Press("EnchantLockAlert/_sureBtn");
}

GALLERY(EquipEnchantResult, .HasMainBar = true) {
    OpenEnchanted(client);
    client.Press("EnchantLockAlert/_sureBtn");
    Enchant(client);
}

GALLERY(SelectMaterialEquipWnd, .Player = "late") {
    GivePiece(client, {.EquipId = kStarwoodSword, .IsLock = true});
    const Guid spare = GivePiece(client, {.EquipId = kStarwoodSword})->UniqueId();
    SelectMaterialEquipWnd::Create(GivePiece(client, {.EquipId = kStarwoodSword})->UniqueId(), 2, {spare}, {});
}
