/*
 * Runs the hero picker: the rules for changing the line-up, the grid entry and the window that
 * joins them. A click in an entry reaches the window, which lets its HeroChoice change the line-up
 * and then redraws the tabs and the grid from it. The choice works on a copy, so the caller learns
 * of changes only through the answer in Confirm. SetData prepares the choice, the sort button and
 * the grid before it selects the first position, since that step draws from all of them.
 */
#include "ui/team/pickers/TeamSelectHeroWnd.h"

#include "core/Widgets.h"
#include "rules/battle/BattleUnit.h"
#include "ui/shared/heroes/HeroPicker.h"
#include "ui/shared/heroes/HeroSortBtn.h"
#include "ui/team/pickers/TeamSelectHeroInfo.h"
#include "ui/widgets/cards/HeroMediumObj.h"

namespace game {

COMPONENT_FIELDS(TeamSelectHeroObj, _heroMediumObj, _removeBtn, _changeSetBtn, _removeSelect)
COMPONENT_FIELDS(TeamSelectHeroWnd, _scroller, _slotTemplate, _heroInfo, _positions, _sureBtn, _heroSort)
const WindowSetup TeamSelectHeroWnd::Setup {.On = Layer::Front};

static constexpr uint32_t kCurrentSpotText = 6021, kInTeamText = 6022, kApplyHeroesQuestion = 6044;

// Compares ids and not pointers, because the window fetches its heroes anew and two objects may
// stand for one hero. Two nulls are the same, so two empty positions compare equal.
bool HeroChoice::IsSame(const Ref<BattleUnit>& a, const Ref<BattleUnit>& b) {
    return a && b ? a->UniqueId == b->UniqueId : !a && !b;
}

bool HeroChoice::IsInTeam(const Ref<BattleUnit>& hero) const {
    return std::ranges::any_of(_nowUseHeroes, [&](const Ref<BattleUnit>& member) { return IsSame(member, hero); });
}

int32_t HeroChoice::CheckOtherWaveDo(const Guid& heroId) const {
    // A hero already taken from another wave counts as free here, so later clicks need no second
    // confirmation by the move button.
    return _takenFromOtherWaves.Contains(heroId) ? 0 : _rules.CheckOtherWaveAction(heroId);
}

void HeroChoice::ClickHeroObj(const Ref<BattleUnit>& hero, bool changeSetBtn) {
    // Checked before the selection changes, so a refused hero leaves the choice as it was. Null
    // skips the check: a position may be emptied whatever the rules say.
    if (hero && !_rules.MayPlace(*hero)) return;
    _nowSelectHeroValue = hero;
    if (hero && IsInTeam(hero)) {
        if (!changeSetBtn) return;
        // The old place is cleared before the hero is set below; otherwise he would stand in two
        // places. If he stands at position 2 while position 0 is open, 2 becomes null and 0 gets
        // him. If he already stands at the open position, he is cleared and put back, which
        // changes nothing.
        std::ranges::replace_if(_nowUseHeroes, [&](const Ref<BattleUnit>& member) { return IsSame(member, hero); }, nullptr);
    } else if (hero && CheckOtherWaveDo(hero->UniqueId) > 0) {
        if (!changeSetBtn) return;
        _takenFromOtherWaves.Add(hero->UniqueId);
    }
    _nowUseHeroes.at(_position) = hero;
}

// The hero must not be null; the grid entry returns before this call when it has none.
HeroChoice::Marks HeroChoice::MarksOf(const Ref<BattleUnit>& hero) const {
    const bool isSelected = IsSame(hero, Selected());
    const bool isHere = IsSame(hero, _nowUseHeroes.at(_position));
    const bool inTeam = IsInTeam(hero);
    const int32_t wave = CheckOtherWaveDo(hero->UniqueId);
    // The text for the current spot needs both conditions. If another hero is selected, the one at
    // the open position gets the ordinary team text.
    const Text teamTip = GetString(isSelected && isHere ? kCurrentSpotText : kInTeamText);
    return {.Tip = inTeam ? teamTip : InWaveText(wave, GetString(kInTeamText)),
            .OffersMove = isSelected && !isHere && (inTeam || wave > 0) && _rules.MayPlace(*hero)};
}

bool HeroChoice::HasChange() const {
    // The line-ups are compared place by place, so two heroes who swap positions count as a
    // change.
    return !_takenFromOtherWaves.IsEmpty() || !std::ranges::equal(_originSelectHeroes, _nowUseHeroes, IsSame);
}

void TeamSelectHeroObj::Initialize(Action<Ref<BattleUnit>, bool> clickAction) {
    _heroMediumObj->Initialize({this, [clickAction](Ref<BattleUnit> hero) { clickAction(hero, false); }});
    _changeSetBtn->Click.Add({this, [this, clickAction] { clickAction(_heroMediumObj->Hero(), true); }});
    _removeBtn->Click.Add({this, [clickAction] { clickAction(nullptr, true); }});
}

void TeamSelectHeroObj::SetData(const Ref<BattleUnit>& hero, HeroSortType sortType, const HeroChoice& choice) {
    _heroMediumObj->SetData(hero, sortType);
    _removeBtn->Show(!hero);
    _removeSelect->Show(!choice.Selected());
    // The entry without a hero ends here, as everything below reads the hero.
    if (!hero) return _changeSetBtn->Hide();

    const HeroState state = choice.Rules().GetStateAction(*hero);
    const HeroEligibility eligibility = choice.Rules().EligibilityOf(*hero);
    _heroMediumObj->SetStateValue({state.IsKept, state.Hp, state.St});
    _heroMediumObj->SetDead(state.IsDead() || eligibility.Spent);
    // Death wins over a ban, so a dead hero doesn't get the ban mark as well.
    _heroMediumObj->SetBanActive(eligibility.Banned && !state.IsDead());
    _heroMediumObj->SetSkillExpRadio(choice.Rules().GetHeroStrengthenExpAdd(hero->Id));

    const HeroChoice::Marks marks = choice.MarksOf(hero);
    _heroMediumObj->SetTip(marks.Tip);
    _heroMediumObj->SetSelect(choice.Selected());
    _changeSetBtn->Show(marks.OffersMove);
}

void TeamSelectHeroWnd::Create(const Handle<TeamSelectHeroWnd>& pattern, Action<TeamHeros, Array<Guid>> resetTeamAction,
                               int32_t selectPosition, const TeamHeros& originSelectHeros, const TeamRules& rules) {
    OpenFrom(pattern, resetTeamAction, selectPosition, originSelectHeros, rules);
}

void TeamSelectHeroWnd::SetData(int32_t selectPosition, const TeamHeros& originSelectHeros, const TeamRules& rules) {
    _choice = {originSelectHeros, rules};
    _heroes = OwnedHeroUnits();
    _heroSort->Init(HeroSortFilterData(HeroSortUse::TeamSelectHeroWnd), {this, &TeamSelectHeroWnd::UpdateData});
    _heroInfo->Initialize();
    _positions->Initialize({this, &TeamSelectHeroWnd::ClickPositionTab});
    _grid.Init(_scroller, _slotTemplate, {this, [this](const Ref<BattleUnit>& hero, TeamSelectHeroObj& slot) {
        slot.SetData(hero, _heroSort->Sort().SortType, _choice);
    }});
    _grid.OnNew = {this, [this](TeamSelectHeroObj& slot) { slot.Initialize({this, &TeamSelectHeroWnd::ClickHeroObj}); }};
    _sureBtn->Click.Add({this, &TeamSelectHeroWnd::Confirm});
    ClickPositionTab(selectPosition);
}

// First "remove", then the hero who had the position, even if the filter hides that one.
Array<Ref<BattleUnit>> TeamSelectHeroWnd::Entries() const {
    // The entries start with one null element, which is the "remove" entry. If the position was
    // empty at the start, no hero matches the origin and all of them go through the sort and
    // filter.
    Array<Ref<BattleUnit>> entries(1), others;
    for (const Ref<BattleUnit>& hero : _heroes) {
        const bool hadPosition = HeroChoice::IsSame(hero, _choice.Origin());
        (hadPosition ? entries : others).Add(hero);
    }
    entries.AddRange(Arranged(others, _heroSort->Sort()));
    return entries;
}

void TeamSelectHeroWnd::UpdateData() {
    _heroInfo->SetData(_choice.Selected());
    _grid.Show(Entries());
}

void TeamSelectHeroWnd::OnOutdated() {
    _heroes = OwnedHeroUnits();
    const Ref<BattleUnit> selected = _choice.Selected();
    // The choice may still hold an object from before the update, so the panel gets the fresh one
    // with the same id. If there is none, the panel keeps what it shows.
    const auto now = std::ranges::find_if(_heroes, [&](const Ref<BattleUnit>& hero) { return HeroChoice::IsSame(hero, selected); });
    if (now != _heroes.end()) _heroInfo->SetData(*now);
    _grid.Update(Entries());
}

void TeamSelectHeroWnd::UpdateTabs() {
    _positions->Show(_choice.Position(), [&](int32_t position) {
        const Ref<BattleUnit>& hero = _choice.NowUseHeros().at(position);
        // An id of 0 makes the tab of an empty position hide its picture.
        return hero ? hero->Id : 0;
    });
}

void TeamSelectHeroWnd::ClickPositionTab(int32_t position) {
    _choice.SelectPosition(position);
    UpdateTabs();
    UpdateData();
}

void TeamSelectHeroWnd::ClickHeroObj(Ref<BattleUnit> hero, bool changeSetBtn) {
    // The panel is filled before the rules are asked, so the player can read about a hero who may
    // not be placed.
    _heroInfo->SetData(hero);
    _choice.ClickHeroObj(hero, changeSetBtn);
    UpdateTabs();
    // A click changes neither the list of heroes, nor the origin, nor the sort, so the entries
    // stay the same and need only a redraw.
    _grid.Refresh();
}

void TeamSelectHeroWnd::Confirm() {
    if (!_choice.HasChange()) return Close();
    AnswerFirst(_choice.NowUseHeros(), _choice.TakenFromOtherWaves());
}

void TeamSelectHeroWnd::CloseWnd() {
    if (!_choice.HasChange()) return Close();
    AskToApply(kApplyHeroesQuestion, {this, &TeamSelectHeroWnd::Confirm}, {this, [this] { Close(); }});
}

}  // namespace game
