#pragma once

#include "core/Window.h"
#include "state/heroes/HeroSortFilterData.h"
#include "ui/draw/details/PoolOdds.h"
#include "ui/widgets/lists/GridView.h"

namespace game {

struct DrawCardSetting;

/// The heroes of a pool, with or without those that the player owns.
class DrawCardHeroHaveDetailWnd final : public Window {
    COMPONENT(DrawCardHeroHaveDetailWnd)

public:
    static const WindowSetup Setup;
    static void Create(Row<DrawCardSetting> drawCardXml);
    static void Create(const Text& title, Array<Row<TreasureSetting>> showDatas);
    void SetData(const Text& title, const Array<Row<TreasureSetting>>& showDatas);

protected:
    void OnCreated() override;

private:
    Handle<Label> _title;
    Handle<Button> _filterBtn, _noHaveBtn;
    Handle<SceneObject> _haveTag, _emptyObj;
    Handle<ScrollList> _scroller;
    Handle<DrawCardDetailCellHero> _slotTemplate;
    GridView<PoolEntry, DrawCardDetailCellHero> _grid;
    Array<Row<TreasureSetting>> _showDatas;
    HeroSortFilterData _sortFilterData;
    bool _showHave = true;

    void ClickSortBtn();
    bool IsWanted(uint32_t heroId) const;
    void UpdateShow();
};

}  // namespace game
