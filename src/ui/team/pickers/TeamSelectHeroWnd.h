#pragma once

#include "core/Window.h"
#include "state/heroes/HeroSortFilterData.h"
#include "ui/team/pickers/HeroChoice.h"
#include "ui/team/pickers/PickerParts.h"
#include "ui/widgets/lists/GridView.h"

namespace game {

class HeroMediumObj;
class HeroSortBtn;
class TeamSelectHeroInfo;

/// One entry of the hero picker's grid: a hero, or the button that empties the position.
class TeamSelectHeroObj final : public Component {
    COMPONENT(TeamSelectHeroObj)

public:
    /// The action gets the hero, and whether it is to be moved here from elsewhere.
    void Initialize(Action<Ref<BattleUnit>, bool> clickAction);
    void SetData(const Ref<BattleUnit>& hero, HeroSortType sortType, const HeroChoice& choice);

private:
    Handle<HeroMediumObj> _heroMediumObj;
    Handle<Button> _removeBtn, _changeSetBtn;
    Handle<SceneObject> _removeSelect;
};

/// Chooses the heroes of five positions. It answers only after a change: with all five, and with the heroes taken from other waves.
class TeamSelectHeroWnd final : public AnswerWindow<TeamHeros, Array<Guid>> {
    COMPONENT(TeamSelectHeroWnd)

public:
    static const WindowSetup Setup;
    /// `selectPosition` counts from 0.
    static void Create(const Handle<TeamSelectHeroWnd>& pattern, Action<TeamHeros, Array<Guid>> resetTeamAction, int32_t selectPosition,
                       const TeamHeros& originSelectHeros, const TeamRules& rules);
    void SetData(int32_t selectPosition, const TeamHeros& originSelectHeros, const TeamRules& rules);
    /// Asks first when there are changes.
    void CloseWnd() override;

protected:
    void OnOutdated() override;

private:
    Handle<ScrollList> _scroller;
    Handle<TeamSelectHeroObj> _slotTemplate;
    Handle<TeamSelectHeroInfo> _heroInfo;
    Handle<PositionTabs> _positions;
    Handle<Button> _sureBtn;
    Handle<HeroSortBtn> _heroSort;

    HeroChoice _choice;
    Array<Ref<BattleUnit>> _heroes;
    GridView<Ref<BattleUnit>, TeamSelectHeroObj> _grid;

    Array<Ref<BattleUnit>> Entries() const;
    void UpdateData();
    void UpdateTabs();
    void ClickPositionTab(int32_t position);
    void ClickHeroObj(Ref<BattleUnit> hero, bool changeSetBtn);
    void Confirm();
};

}  // namespace game
