#pragma once

#include "core/Window.h"
#include "state/heroes/HeroSortFilterData.h"
#include "ui/widgets/cards/HeroMediumObj.h"
#include "ui/widgets/lists/GridView.h"

namespace game {

class HeroSortBtn;

/// Picks one of the player's heroes, for the profile, an expedition or the board game. It sends nothing.
class SelectHeroMediumWnd final : public AnswerWindow<Ref<BattleUnit>> {
    COMPONENT(SelectHeroMediumWnd)

public:
    static const WindowSetup Setup;
    /// `selectHeroBack` gets null when the player confirms without a hero.
    static void Create(HeroSortFilterData::WndUseType wndUseType, Guid defaultSelect, Action<Ref<BattleUnit>> selectHeroBack);
    /// Picks the player's main hero. `chosen` runs only when it is another hero than now.
    static void CreateForMainHero(Action<Ref<BattleUnit>> chosen);
    void SetData(HeroSortFilterData::WndUseType wndUseType, Guid defaultSelect);
    /// Lists the heroes anew. The selected one stays so unless it is filtered out.
    void SetSort(HeroSortFilterData sortFilterData);

protected:
    void OnOutdated() override { _heroes.Update(ListAndSelect(SelectedId())); }

private:
    Handle<Button> _sureBtn;
    Handle<HeroSortBtn> _heroSortBtn;
    Handle<ScrollList> _scroller;
    Handle<SceneObject> _noDataTip;
    Handle<HeroMediumObj> _heroMediumObj;
    GridView<Ref<BattleUnit>, HeroMediumObj> _heroes;
    Ref<BattleUnit> _selectHero;

    Guid SelectedId() const;
    /// Returns the sorted and filtered heroes. Without the one with this id, none is selected.
    Array<Ref<BattleUnit>> ListAndSelect(const Guid& selectId);
};

}  // namespace game
