#include "ui/shared/heroes/HeroPicker.h"

#include "core/Tables.h"
#include "rules/battle/BattleUnit.h"
#include "rules/heroes/HeroRows.h"
#include "state/heroes/HeroSortFilterData.h"
#include "state/managers/HeroManager.h"

namespace game {

Array<Row<HeroBookSetting>> OwnedHeroBooks() {
    Array<Row<HeroBookSetting>> books;
    for (const Ref<HeroData>& hero : Service<HeroManager>().Datas()) {
        Row<HeroBookSetting> book = Tables().HeroBook.Find(hero->HeroId);
        if (book && !books.Contains(book)) books.Add(book);
    }
    std::ranges::stable_sort(books, {}, [](Row<HeroBookSetting> book) { return book->BookId; });
    return books;
}

Array<Ref<BattleUnit>> OwnedHeroUnits() {
    Array<Ref<BattleUnit>> units;
    for (const Ref<HeroData>& hero : Service<HeroManager>().Datas()) units.Add(New(BattleUnit(Tables(), hero)));
    return units;
}

std::tuple<bool, RareType, int32_t> MeritOf(const BattleUnit& hero, bool earnsBonus) {
    return {earnsBonus, hero.Rare, hero.Level};
}

Array<Guid> TakeBest(Array<Ref<BattleUnit>>& heroes, size_t count, const std::function<bool(const BattleUnit&)>& earnsBonus,
                     const std::function<bool(const BattleUnit&)>& canGo) {
    Array<Ref<BattleUnit>> ranked = heroes;
    if (canGo) ranked.RemoveIf([&](const Ref<BattleUnit>& hero) { return !canGo(*hero); });
    std::ranges::stable_sort(ranked, std::greater {}, [&](const Ref<BattleUnit>& hero) { return MeritOf(*hero, earnsBonus(*hero)); });
    Array<Guid> ids;
    for (const Ref<BattleUnit>& hero : ranked | std::views::take(count)) {
        ids.Add(hero->UniqueId);
        heroes.RemoveAt(heroes.IndexOf(hero));
    }
    return ids;
}

Array<Ref<BattleUnit>> Arranged(const Array<Ref<BattleUnit>>& heroes, const HeroSortFilterData& sort) {
    return sort.Sort(sort.Filter(heroes), Tables());
}

}  // namespace game
