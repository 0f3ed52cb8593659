#pragma once

#include "state/heroes/HeroSortFilterData.h"
#include "ui/shared/heroes/HeroPicker.h"

namespace game {

class HeroMediumObj;
class HeroSortBtn;

/// A hero's card with its place in the choice, and the mark of a bonus.
class HeroChoiceCell final : public Component {
    COMPONENT(HeroChoiceCell)

public:
    void OnClick(Action<> click);
    /// `note` is written across the card.
    void SetData(const Ref<BattleUnit>& hero, HeroSortType sortType, bool earnsBonus, const Text& note);
    /// 0 when the hero is not chosen.
    void SetNumber(int number);

private:
    Handle<HeroMediumObj> _card;
    Handle<SceneObject> NumberTipAreaObj, ExploreBonusObj;
    Handle<Label> NumberTipAreaText;
};

/// The box in which the player chooses who is sent somewhere, with sort, reset and suggestion. Its window has the button that confirms.
///
///     <MySelectWnd><HeroChoiceBox name="_choice"/></MySelectWnd>
class HeroChoiceBox final : public Component {
    COMPONENT(HeroChoiceBox)

public:
    struct Rules {
        int32_t Most = 1;
        HeroSortFilterData::WndUseType Use {};
        std::function<bool(uint32_t heroId)> EarnsBonus;
        /// True for a hero who can't go, with the note for the card.
        std::function<std::pair<bool, Text>(const Guid& uniqueId)> Ban;
    };

    void SetData(const Rules& rules, const Array<Guid>& chosen);
    /// In the order of choosing; after a sort or filter in that of the list.
    Array<Guid> Chosen() const;
    /// Lists the player's heroes anew without scrolling. Chosen heroes who may still go stay chosen.
    void Renew();

private:
    Handle<ScrollList> _scroller;
    Handle<HeroChoiceCell> _cellTemplate;
    Handle<HeroSortBtn> _heroSortBtn;
    Handle<Button> _resetBtn, _recommonBtn;
    Handle<SceneObject> _resetBtnMask, _noDataTip;
    Handle<Label> _countText;

    HeroPicker<Ref<BattleUnit>, HeroChoiceCell> _picker;
    Array<Ref<BattleUnit>> _heroes;
    Rules _rules;

    void FillCell(const Ref<BattleUnit>& hero, HeroChoiceCell& cell);
    void UpdateData(const Array<Ref<BattleUnit>>& chosen);
    void UpdateWndInfo();
    void RecommonBtnClick();
};

}  // namespace game
