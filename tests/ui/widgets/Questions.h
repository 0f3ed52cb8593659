/*
 * Defines two sample windows, each a layout plus a Create that passes the caller's data and answer
 * action to OpenFrom. SweepWnd leaves the rest to AmountQuestion, while FilterWnd's SetData ties
 * three rows of choices to the fields of a RankFilter and then starts the editing.
 */
#pragma once

#include "ui/widgets/costs/AmountQuestion.h"
#include "ui/widgets/selectors/EditCopy.h"

// The least that a feature has to write to ask for an amount, and to let a filter be edited.

namespace game {

class SweepWnd final : public AmountQuestion {
    COMPONENT(SweepWnd)

public:
    static constexpr std::string_view kLayout = R"(
        <SweepWnd hidden="true">
          <Popup title="1004" size="720 400">
            <SelectAmountObj name="_selectAmountObj" at="top"/>
            <Group at="bottom" stretch="width" size="0 70"><CostLine name="_costLine"/></Group>
            <TextButton slot="buttons" name="_sureBtn" caption="1002"/>
          </Popup>
        </SweepWnd>)";
    static inline const WindowSetup Setup {};
    static void Create(const Handle<SweepWnd>& pattern, Terms terms, Action<int32_t> answer) { OpenFrom(pattern, answer, terms); }
};

struct RankFilter {
    // A set of flags: 1 is R, 2 is SR and 4 is SSR, so 7 holds all three.
    int Ranks = 7;
    bool IsFire = true, IsWater = true;
    bool IsPositive = true;
};

class FilterWnd final : public EditCopy<RankFilter> {
    COMPONENT(FilterWnd)

public:
    // The choices that have a name are the ones a test presses by path, such as R/_btn.
    static constexpr std::string_view kLayout = R"(
        <FilterWnd hidden="true">
          <Popup title="1004" size="640 460">
            <Column>
              <Choices name="_ranks" text="Rarity"><Choice text="All"/><Choice name="R" text="R"/><Choice name="SR" text="SR"/><Choice text="SSR"/></Choices>
              <Choices name="_elements" text="Element"><Choice text="All"/><Choice text="Fire"/><Choice name="Water" text="Water"/></Choices>
              <Choices name="_orders" text="Order"><Choice text="Rising"/><Choice name="Falling" text="Falling"/></Choices>
            </Column>
            <TextButton slot="buttons" name="_resetBtn" text="Reset" look="plain"/>
            <TextButton slot="buttons" name="_sureBtn" caption="1002"/>
          </Popup>
        </FilterWnd>)";
    static inline const WindowSetup Setup {};
    static void Create(const Handle<FilterWnd>& pattern, RankFilter filter, Action<RankFilter> answer) {
        OpenFrom(pattern, answer, filter);
    }
    void SetData(const RankFilter& filter) {
        // Values match the layout's choices by position, 7 being All and 4 SSR, so a change of
        // order in one needs the same in the other.
        Bind(_ranks, &RankFilter::Ranks, {7, 1, 2, 4}, AnyOf(7));
        // Two switches serve three choices, the first being All. KeepsLast leaves a switch on when
        // it is the only one and is pressed again.
        BindSwitches(_elements, {&RankFilter::IsFire, &RankFilter::IsWater}, Emptied::KeepsLast);
        Bind(_orders, &RankFilter::IsPositive, {true, false});
        Edit(filter);
    }

private:
    Handle<SceneObject> _ranks, _elements, _orders;
};

}  // namespace game
