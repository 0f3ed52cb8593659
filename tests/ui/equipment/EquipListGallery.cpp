#include "core/Tables.h"
#include "rules/heroes/HeroKinds.h"
#include "settings/Captions.h"
#include "tests/client/Gallery.h"
#include "tests/ui/equipment/Pieces.h"
#include "ui/equipment/EquipInfoWnd.h"
#include "ui/equipment/EquipIntactInfoWnd.h"
#include "ui/equipment/EquipKindInfoWnd.h"
#include "ui/equipment/EquipSelectWnd.h"
#include "ui/equipment/EquipSetInfoWnd.h"
#include "ui/shared/equipment/EquipSortFilterWnd.h"

using namespace game;

static Ref<BattleEquip> Best(uint32_t equipId) {
    return EquipExtensions::ToBattleEquip(Tables().Equip.Find(equipId), true);
}

GALLERY(EquipSelectWnd, .Player = "late") {
    EquipSelectWnd::Create();
    client.Click<EquipSelectWnd>("_teamShowBtn");
}

GALLERY(EquipSelectWnd_Empty) {
    EquipSortFilterData none;
    none.ArmsFilter = EquipKind::None;
    EquipSelectWnd::Create({{.SortFilterData = none}});
}

GALLERY(ArmsSortFilterWnd) {
    ArmsSortFilterWnd::Create({}, {});
}

GALLERY(EquipCommonSortFilterWnd) {
    EquipCommonSortFilterWnd::Create({}, {});
}

GALLERY(EquipIntactInfoWnd) {
    EquipIntactInfoWnd::Create(0, GetString(5451), {Best(kStarwoodSword), Best(kTrailSword)});
}

GALLERY(EquipIntactInfoWnd_Skills) {
    EquipIntactInfoWnd::Create(0, "", {Best(kStarwoodScarf)});
    client.Press(GetString(TextId("Gear.Skills")));
}

GALLERY(EquipSetInfoWnd) {
    EquipSetInfoWnd::Create(Tables().EquipSettingRelation.GetEquipSet(kStarwoodSword));
}

GALLERY(EquipKindInfoWnd) {
    EquipKindInfoWnd::Create(ArmsType::Bow);
}

GALLERY(EquipInfoWnd) {
    EquipInfoWnd::Create(Tables().Equip.Find(kTrailSword));
}
