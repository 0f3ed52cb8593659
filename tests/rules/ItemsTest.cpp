/*
 * Checks the costs ItemSynthesisTools works out for making and transforming items, and the levels
 * and enchant items EquipProcess reads from tables. The Synthesis fixture fills fresh settings
 * with a small chain of recipes before each of its tests, and ToText flattens a cost list so that
 * its order is compared along with its amounts.
 */
#include "rules/equips/EquipProcess.h"
#include "rules/items/ItemSynthesisTools.h"
#include "settings/GameSettingContext.h"
#include "settings/ParameterSetting.h"
#include "tests/rules/Tables.h"

#include <gtest/gtest.h>

namespace {

using namespace game;

constexpr uint32_t A = 1, B = 2, C = 3, Ring1 = 4, Ring2 = 5, Lost = 6, Safe = 9;

// C is made from 3 B, B from 2 A, with a safe item from 2 B and 1 A.
class Synthesis : public testing::Test {
protected:
    GameSettingContext _settings;

    void SetUp() override {
        Fill(_settings.Item, {{.Id = A}, {.Id = B}, {.Id = C}, {.Id = Ring1}, {.Id = Ring2}, {.Id = Lost}, {.Id = Safe}});
        // The safe recipe takes one unit less of the source plus one safe item, so B costs 2 A, or
        // 1 A and 1 safe item.
        auto set = [](uint32_t id, uint32_t source, uint32_t cost) {
            return ItemSynthesisSetSetting {.Id = id,
                                            .SynthesisSourceId = source,
                                            .SynthesisCostNum = cost,
                                            .SafeSynthesisCostNum = cost - 1,
                                            .SynthesisSafeCostItemNum = 1};
        };
        // The rings are made from each other, and 77, the source of Lost, has no item row.
        Fill(_settings.ItemSynthesisSets,
             {set(A, 0, 1), set(B, A, 2), set(C, B, 3), set(Ring1, Ring2, 2), set(Ring2, Ring1, 2), set(Lost, 77, 1)});
    }

    static std::string ToText(const ItemCosts& costs) {
        std::string text;
        for (const AwardItem& item : costs) text += std::to_string(item.ItemId) + "x" + std::to_string(item.Amount) + " ";
        return text;
    }
};

TEST_F(Synthesis, MakesWhatIsMissingFromItsOwnSource) {
    struct Case {
        uint32_t Item, Amount, SafeItem, HeldB;
        const char* Costs;  // "2x6 " is six of item 2
    };
    // For 2 C with 4 B held, 6 B are needed, so the 4 are used and the missing 2 cost 4 A. With
    // the safe item and 1 B held, 2 safe items and 4 B are needed, and the 3 missing B add 3 safe
    // items and 3 A. The A for 7 B is charged in full at 14 although 10 are held, and the ring
    // chain ends before it repeats.
    for (auto [item, amount, safeItem, heldB, costs] :
         {Case {C, 2, 0, 10, "2x6 "}, Case {C, 2, 0, 4, "2x4 1x4 "}, Case {C, 2, 0, 0, "2x0 1x12 "}, Case {C, 2, Safe, 4, "9x2 2x4 "},
          Case {C, 2, Safe, 1, "9x5 2x1 1x3 "}, Case {B, 7, 0, 0, "1x14 "}, Case {C, 0, 0, 9, ""}, Case {A, 1, 0, 9, ""},
          Case {Safe, 1, 0, 9, ""}, Case {Lost, 1, 0, 9, ""}, Case {Ring1, 1, 0, 0, "5x1 4x0 "}}) {
        auto held = [&, heldB = heldB](uint32_t id) -> uint32_t { return id == A ? 10 : id == B ? heldB : id == Ring2; };
        EXPECT_EQ(ToText(ItemSynthesisTools::GetSynthesisCost(_settings, _settings.Item.Find(item), true, safeItem, amount, held)), costs)
            << item;
    }
    EXPECT_TRUE(ItemSynthesisTools::GetSynthesisCost(_settings, nullptr, false, 0, 1, [](uint32_t) { return 9; }).IsEmpty());
}

TEST_F(Synthesis, TransformsOnlyWithinAnEntry) {
    const ItemSynthesisSetting page {
        .Id = 1, .Items = {A, B, 77}, .TransformCostNum = 3, .SafeTransformCostNum = 2, .TransformSafeCostItemNum = 1};
    struct Case {
        uint32_t Material, SafeItem;
        const char* Costs;
    };
    // The cost is for each item made, so 4 B take 12 A, or 4 safe items and 8 A. The target
    // itself, C, which is not on the page, and 77, which has no item row, give no costs.
    for (auto [material, safeItem, costs] :
         {Case {A, 0, "1x12 "}, Case {A, Safe, "9x4 1x8 "}, Case {B, 0, ""}, Case {C, 0, ""}, Case {77, 0, ""}, Case {0, 0, ""}}) {
        EXPECT_EQ(ToText(ItemSynthesisTools::GetTransformCost(_settings, &page, _settings.Item.Find(B), material, true, safeItem, 4)),
                  costs)
            << material;
    }
}

TEST(Equips, GrowAndAreEnchanted) {
    GameSettingContext settings;
    Fill(settings.Exp, {{.Level = 2, .EquipExp = 50}, {.Level = 3, .EquipExp = 80}});
    EXPECT_EQ(EquipProcess::GetNextLevelExp(settings, 2), 80);
    EXPECT_EQ(EquipProcess::GetNextLevelExp(settings, 3), 0);
    // Level 2 takes 50 of the 70, and the 20 left are short of the 80 for level 3.
    EXPECT_EQ(EquipProcess::EquipAddExp(settings, 70, 20, {1, 0}), (LevelExp {2, 20}));

    Fill(settings.Parameter, {{.Id = ParameterDefine::Item_EnchantLockItemId, .Value = 608},
                              {.Id = ParameterDefine::Equip_EnchantLockItem_Cost_Amount, .Value = 3},
                              {.Id = ParameterDefine::Item_Enchant_N_ItemId, .Value = 612},
                              {.Id = ParameterDefine::Item_Enchant_SSR_ItemId, .Value = 615}});
    EXPECT_EQ(EquipProcess::EnchantLockItemId(settings), 608u);
    EXPECT_EQ(EquipProcess::EnchantLockItemCostAmount(settings), 3u);
    EXPECT_EQ(EquipProcess::GetEnchantItemId(settings, EquipRare::N), 612u);
    EXPECT_EQ(EquipProcess::GetEnchantItemId(settings, EquipRare::SSR), 615u);
    // No parameter belongs to All, so the answer is 0 and not an error.
    EXPECT_EQ(EquipProcess::GetEnchantItemId(settings, EquipRare::All), 0u);
}

}  // namespace
