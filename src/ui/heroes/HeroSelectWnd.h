/*
 * Declares the roster screen and the card it is made of. The window owns one grid for each layout,
 * and `_displayMode` tells which of them is shown and filled. A card gets its hero and badges
 * through SetData and does no lookups for events or quests itself; the window passes these in as
 * Marks.
 */
#pragma once

#include "engine/scene/OptionalHandle.h"
#include "state/heroes/HeroSortFilterData.h"
#include "ui/shared/screens/ScreenWindow.h"
#include "ui/widgets/lists/GridView.h"

namespace game {

class HeroCard;
class HeroLargeObj;
class HeroMediumObj;
class HeroSortBtn;
class RunningLine;

/// A card of the roster with its badges.
class HeroSelectObj : public Component {
    COMPONENT(HeroSelectObj)

public:
    // What the window knows about a hero beyond its unit. The defaults stand for a card with no
    // badges.
    struct Marks {
        bool HasQuestReward = false, HasEventBonus = false, IsSupported = false;
        float ExpRatio = 1;
    };
    void SetData(const Ref<BattleUnit>& hero, HeroSortType sortType, const Marks& marks);
    void OnClick(Action<> click);

private:
    // The layout has one of the two.
    OptionalHandle<HeroLargeObj> _heroLargeObj;
    OptionalHandle<HeroMediumObj> _heroMediumObj;
    Handle<SceneObject> _eventGrowUpTag, _growUpTag, _selectGrowUpTag;

    // The card in use through its common base, for calls that are the same for both sizes.
    HeroCard& Card() const;
};

/// The list of the player's heroes.
class HeroSelectWnd final : public ScreenWindow {
    COMPONENT(HeroSelectWnd)

public:
    // The number is written to the player's preferences, so changing the order would change the
    // meaning of saved choices.
    enum class DisplayMode : int32_t { Large, Medium };

    static const WindowSetup Setup;
    /// By default, lists all heroes, sorted as the last time. The list opens at its start for a `scrollPosition` of 0, and at its end
    /// for 1.
    static void Create(const std::optional<HeroSortFilterData>& heroSortFilterData = {}, float scrollPosition = 0);
    void SetData(const HeroSortFilterData& sort, float scrollPosition);

    struct Table {
        Handle<SceneObject> _obj;
        Handle<ScrollList> Scroller;
        Handle<HeroSelectObj> _cardTemplate;
        RECORD(Table)
    };

protected:
    void OnOutdated() override { ListHeroes(/*keepsPlace=*/true); }

private:
    using Cards = GridView<Ref<BattleUnit>, HeroSelectObj>;

    Table _largeTable, _mediumTable;
    Handle<HeroSortBtn> _heroSortBtn;
    Handle<Button> _showHaveTipBtn, _changeDisplayBtn, _editTeamBtn, _selectGrowSpBtn;
    Handle<SceneObject> _showHaveTipBtnTag, _selectGrowSpBtnTip, _noDataTip;
    Handle<Tween> _aniChangeDisplayTweenR;
    Handle<RunningLine> _periodActivityShow;
    // Both are set up on opening, but a listing fills only the shown one. The other keeps its
    // former heroes until the layout is switched.
    Cards _largeCards, _mediumCards;

    DisplayMode _displayMode = DisplayMode::Large;
    bool _showOnlyHaveTip = false, _hasEventBonus = false;
    float _strengthenExpAdd = 1;
    // 0 means no campaign, which hides the campaign button.
    uint32_t _selectGrowSpId = 0;
    Array<uint32_t> _selectGrowSpHeroIds;

    // Follows `_displayMode`, so the scroll progress must be read before the mode changes.
    const Table& ShownTable() const { return _displayMode == DisplayMode::Medium ? _mediumTable : _largeTable; }
    void InitTable(Cards& cards, const Table& table, int perLine);
    void InitButtons();
    void InitBonuses();
    void UpdateData() { ListHeroes(/*keepsPlace=*/false); }
    void ListHeroes(bool keepsPlace);
    void UpdateGrowSp();
    void FillCard(const Ref<BattleUnit>& hero, HeroSelectObj& card) const;
    void ChangeDisplayBtnClick();
    void SelectHero(const Array<Ref<BattleUnit>>& heros, const Ref<BattleUnit>& hero) const;
};

}  // namespace game
