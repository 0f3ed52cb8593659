#include "rules/battle/BattleUnit.h"
#include "tests/client/Gallery.h"
#include "ui/damage/DamageInfoWnd.h"
#include "ui/shared/heroes/HeroPicker.h"

using namespace game;

GALLERY(DamageInfoWnd) {
    Array<Ref<BattleUnit>> units;
    for (int64_t damage : {128450, 96020, 15, 60210, 0}) {
        units.Add(OwnedHeroUnits()[units.Count()]);
        units.Last()->CumulativeDamage = damage;
    }
    DamageInfoWnd::Create(units);
}
