/*
 * Checks that the damage window skips an empty place, totals the damage and scales each bar to the
 * highest value.
 */
#include "core/Widgets.h"
#include "rules/battle/BattleUnit.h"
#include "tests/client/TestClient.h"
#include "ui/damage/DamageInfoWnd.h"
#include "ui/shared/heroes/HeroPicker.h"

using namespace game;

TEST_F(TestClient, TheDamageBarsAreScaledToTheHighest) {
    auto units = OwnedHeroUnits();
    units[0]->CumulativeDamage = units[2]->CumulativeDamage = 800;
    units[1]->CumulativeDamage = 200;
    DamageInfoWnd::Create({units[0], nullptr, units[1], units[2]});
    EXPECT_EQ(TextOf<DamageInfoWnd>("_total"), FormatString(21192, 1800));
    // Four places give three rows, as the null is left out. Against the top of 800, 200 fills 0.25
    // of its bar, and both units with 800 carry the mark.
    for (auto [row, damage, isTop] : {std::tuple {0, "800", true}, {1, "200", false}, {2, "800", true}}) {
        const auto cell = CellOf<DamageInfoWnd>("_scroller", row);
        EXPECT_EQ(TextOf(cell, "_damage"), damage);
        EXPECT_EQ(Widget(cell, "_topMark")->IsShown(), isTop);
        EXPECT_FLOAT_EQ(Widget(cell, "_bar")->Get<Image>()->fill, isTop ? 1 : 0.25f);
    }
}
