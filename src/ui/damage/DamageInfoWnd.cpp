/*
 * Shows the damage of each unit in a battle as a list, with the sum above it. Create turns away an
 * empty list; SetData then finds the sum and the highest value in one pass before it fills the
 * list, because each cell scales its bar by that highest value.
 */
#include "ui/damage/DamageInfoWnd.h"

#include "core/LogManager.h"
#include "core/Widgets.h"
#include "rules/battle/BattleUnit.h"
#include "ui/widgets/cards/HeroMediumObj.h"
#include "ui/widgets/stats/ShareOf.h"

namespace game {

COMPONENT_FIELDS(DamageInfoUnit, _hero, _topMark, _name, _damage, _bar)
COMPONENT_FIELDS(DamageInfoWnd, _total, _scroller, _cellTemplate)
const WindowSetup DamageInfoWnd::Setup {.Template = "Assets/Bundles/GUI/DamageBattle/DamageInfoWnd"};

static constexpr uint32_t kTotal = 21192;

void DamageInfoUnit::SetData(const Ref<BattleUnit>& unit, int64_t maxDamageValue) {
    _hero->SetData(unit, HeroSortType::Level);
    _name->text = unit->Name;
    _damage->text = Format("{0}", unit->CumulativeDamage);
    _bar->fill = ShareOf(unit->CumulativeDamage, maxDamageValue);
    // Units that tie for the highest damage each get the mark.
    _topMark->Show(unit->CumulativeDamage >= maxDamageValue);
}

void DamageInfoWnd::Create(Array<Ref<BattleUnit>> units) {
    if (units.IsEmpty()) return LogManager::LogWarning("No Hero Data");
    Open<DamageInfoWnd>(units);
}

void DamageInfoWnd::SetData(Array<Ref<BattleUnit>> units) {
    // Null entries have to go first, since the loop and the cells read every unit.
    units.RemoveIf([](const Ref<BattleUnit>& unit) { return !unit; });
    int64_t most = 0, total = 0;
    for (const Ref<BattleUnit>& unit : units) {
        most = std::max(most, unit->CumulativeDamage);
        total += unit->CumulativeDamage;
    }
    _total->text = FormatString(kTotal, total);
    // The highest value is captured by copy, so the cells do not depend on the locals of this
    // call.
    _units.Init(_scroller, _cellTemplate, {this, [most](const Ref<BattleUnit>& unit, DamageInfoUnit& cell) { cell.SetData(unit, most); }});
    _units.Show(units);
}

}  // namespace game
