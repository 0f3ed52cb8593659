#include "ui/draw/details/DrawCardHeroHaveDetailWnd.h"

#include "core/Widgets.h"
#include "rules/draw/DrawCardRows.h"
#include "rules/heroes/HeroRows.h"
#include "state/managers/HeroManager.h"
#include "ui/shared/heroes/HeroFilterWnd.h"

namespace game {

COMPONENT_FIELDS(DrawCardHeroHaveDetailWnd, _title, _filterBtn, _noHaveBtn, _haveTag, _emptyObj, _scroller, _slotTemplate)
const WindowSetup DrawCardHeroHaveDetailWnd::Setup {.Template = "Assets/Bundles/GUI/DrawCardHeroHaveDetailWnd/DrawCardHeroHaveDetailWnd",
                                                    .On = Layer::Front};

void DrawCardHeroHaveDetailWnd::Create(Row<DrawCardSetting> drawCardXml) {
    if (!drawCardXml) return;
    const auto& ways = drawCardXml->DrawSets;
    Create(drawCardXml->Name, Tables().Treasures.Find(ways.IsEmpty() ? 0 : ways.First().Draw_Treasure_Id));
}

void DrawCardHeroHaveDetailWnd::Create(const Text& title, Array<Row<TreasureSetting>> showDatas) {
    Open<DrawCardHeroHaveDetailWnd>(title, showDatas);
}

void DrawCardHeroHaveDetailWnd::OnCreated() {
    _filterBtn->Click.Add({this, &DrawCardHeroHaveDetailWnd::ClickSortBtn});
    _noHaveBtn->Click.Add({this, [this] {
        _showHave = !_showHave;
        UpdateShow();
    }});
}

void DrawCardHeroHaveDetailWnd::SetData(const Text& title, const Array<Row<TreasureSetting>>& showDatas) {
    _title->text = title;
    _showDatas = showDatas;
    _grid.Init(_scroller, _slotTemplate,
               [](const PoolEntry& entry, DrawCardDetailCellHero& slot) { slot.SetDataForDraw(entry, /*showProb=*/false); });
    _grid.WhenEmpty = _emptyObj;
    UpdateShow();
}

void DrawCardHeroHaveDetailWnd::ClickSortBtn() {
    HeroFilterWnd::Create(_sortFilterData, {this, [this](HeroSortFilterData chosen) {
        _sortFilterData = chosen;
        UpdateShow();
    }});
}

bool DrawCardHeroHaveDetailWnd::IsWanted(uint32_t heroId) const {
    if (!_showHave && Service<HeroManager>().GetHero(heroId)) return false;
    const Row<HeroBookSetting> book = Tables().HeroBook.Find(heroId);
    if (!book) Log::Error("heroXml != Null");
    return book && !_sortFilterData.RareFilter(Tables().Hero.Find(heroId)->Rare) && !_sortFilterData.ElementFilter(book->Element);
}

void DrawCardHeroHaveDetailWnd::UpdateShow() {
    _haveTag->Show(!_showHave);
    PoolOdds pool = PoolOdds::Of(_showDatas);
    pool.KeepHeroes();
    pool.Entries.RemoveIf([&](const PoolEntry& entry) { return !IsWanted(entry.Xml->ArticleId); });
    _grid.Show(pool.Entries);
}

}  // namespace game
