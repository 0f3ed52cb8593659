/*
 * Lists the player's heroes as cards in a large or a medium layout and opens the strengthening
 * screen for the one clicked. SetData reads the saved layout, prepares both grids, the buttons and
 * the event bonuses, and only then lists heroes. After that a new sort order, the quest filter, a
 * layout switch and outdated data all lead to ListHeroes, which builds the list anew and gives it
 * to the grid of the shown layout. The grid calls back into FillCard for its cards. Event bonuses
 * are read once per opening, but the supported heroes with each listing.
 */
#include "ui/heroes/HeroSelectWnd.h"

#include "core/Widgets.h"
#include "engine/tween/Tween.h"
#include "rules/battle/BattleUnit.h"
#include "rules/events/ActivityAdd.h"
#include "rules/heroes/HeroRows.h"
#include "state/managers/ActivityAddManager.h"
#include "state/managers/HeroManager.h"
#include "state/quests/QuestCal.h"
#include "ui/heroes/HeroSelectGrowSpWnd.h"
#include "ui/heroes/HeroStrengthenWnd.h"
#include "ui/shared/heroes/HeroPicker.h"
#include "ui/shared/heroes/HeroSortBtn.h"
#include "ui/team/TeamWnd.h"
#include "ui/widgets/cards/HeroLargeObj.h"
#include "ui/widgets/cards/HeroMediumObj.h"
#include "ui/widgets/time/RunningLine.h"

namespace game {

COMPONENT_FIELDS(HeroSelectObj, _heroLargeObj, _heroMediumObj, _eventGrowUpTag, _growUpTag, _selectGrowUpTag)
RECORD_FIELDS("HeroSelectWnd.Table", HeroSelectWnd::Table, _obj, Scroller, _cardTemplate)
COMPONENT_FIELDS(HeroSelectWnd, _largeTable, _mediumTable, _heroSortBtn, _showHaveTipBtn, _changeDisplayBtn, _editTeamBtn, _selectGrowSpBtn,
                 _showHaveTipBtnTag, _selectGrowSpBtnTip, _noDataTip, _aniChangeDisplayTweenR, _periodActivityShow)
const WindowSetup HeroSelectWnd::Setup {.Template = "Assets/Bundles/GUI/HeroSelectWnd/HeroSelectWnd", .On = Layer::Main};

namespace {

/// Tells which heroes have a quest to claim. It remembers its answers, so make a new one for each list.
class QuestRewards {
public:
    bool ExistFor(uint32_t heroId) {
        // try_emplace adds the hero with false if it is new, so the quests are searched on the
        // first question about a hero and later ones get the stored answer.
        auto [known, isNew] = _known.try_emplace(heroId);
        if (isNew) known->second = std::ranges::any_of(Service<QuestCal>().GetHeroShowXml(heroId, _now, _memo), &QuestCal::Listed::CanGet);
        return known->second;
    }

private:
    // One moment for the whole object, so that all heroes of a list are judged by the same time.
    const DateTime _now = GData::ServerTime();
    QuestCal::Memo _memo;
    std::map<uint32_t, bool> _known;
};

bool OwnsAny(auto fits) {
    return std::ranges::any_of(Service<HeroManager>().Datas(), [&](const Ref<HeroData>& hero) { return fits(hero->HeroId); });
}

}  // namespace

// Falls through to the medium card without a check, so a layout without a large card must have a
// medium one.
HeroCard& HeroSelectObj::Card() const {
    return _heroLargeObj ? static_cast<HeroCard&>(*_heroLargeObj) : *_heroMediumObj;
}

void HeroSelectObj::OnClick(Action<> click) {
    if (_heroMediumObj) _heroMediumObj->Initialize();
    Card().OnClick(std::move(click));
}

void HeroSelectObj::SetData(const Ref<BattleUnit>& hero, HeroSortType sortType, const Marks& marks) {
    if (_heroLargeObj) {
        _heroLargeObj->SetData(hero, sortType);
    } else {
        _heroMediumObj->SetData(hero, sortType);
    }
    Card().SetLvExpRadio(marks.ExpRatio);
    Card().SetTipExclamation(marks.HasQuestReward);
    // A hero without a settings row just gets no growth tag.
    Row<HeroSetting> row = Tables().Hero.Find(hero->Id);
    _growUpTag->Show(row && row->GrowSpOpen(GData::ServerTime()));
    _eventGrowUpTag->Show(marks.HasEventBonus);
    _selectGrowUpTag->Show(marks.IsSupported);
}

void HeroSelectWnd::Create(const std::optional<HeroSortFilterData>& heroSortFilterData, float scrollPosition) {
    Open<HeroSelectWnd>(heroSortFilterData.value_or(HeroSortFilterData(HeroSortUse::HeroSelectWnd)), scrollPosition);
}

// The order matters: the display mode decides which grid gets the heroes, and the campaign id is
// needed by InitButtons and by each listing. Both must be set before UpdateData.
void HeroSelectWnd::SetData(const HeroSortFilterData& sort, float scrollPosition) {
    _displayMode = static_cast<DisplayMode>(PlayerPrefsManager::HeroSelectDisplayMode.Get());
    _selectGrowSpId = HeroManager::GetSelectGrowSpId();
    InitTable(_largeCards, _largeTable, /*perLine=*/1);
    InitTable(_mediumCards, _mediumTable, /*perLine=*/0);  // as many as fit
    _heroSortBtn->Init(sort, {this, &HeroSelectWnd::UpdateData});
    InitButtons();
    InitBonuses();
    UpdateData();
    // Comes after UpdateData because the place can only be restored once the list has its heroes.
    // A position of 0 needs no second load.
    if (scrollPosition != 0) ShownTable().Scroller->Reload(scrollPosition);
}

// The click handler passes the grid's own items, so the strengthening screen steps through the
// heroes as they are sorted and filtered here.
void HeroSelectWnd::InitTable(Cards& cards, const Table& table, int perLine) {
    cards.Init(table.Scroller, table._cardTemplate,
               {this, [this](const Ref<BattleUnit>& hero, HeroSelectObj& card) { FillCard(hero, card); }}, perLine);
    cards.OnClick = {this, [this, &cards](const Ref<BattleUnit>& hero, HeroSelectObj&) { SelectHero(cards.Items(), hero); }};
    cards.WhenEmpty = _noDataTip;
}

// Whether the quest filter and the campaign button appear is decided here, once per opening. Later
// listings change only their tags.
void HeroSelectWnd::InitButtons() {
    QuestRewards rewards;
    _showHaveTipBtn->Show(OwnsAny([&](uint32_t heroId) { return rewards.ExistFor(heroId); }));
    _showHaveTipBtn->Click.Add({this, [this] {
        _showOnlyHaveTip = !_showOnlyHaveTip;
        UpdateData();
    }});
    _selectGrowSpBtn->Show(_selectGrowSpId != 0 && OwnsAny([&](uint32_t heroId) { return CanBeSupported(heroId, _selectGrowSpId); }));
    _selectGrowSpBtn->Click.Add({this, [this] { HeroSelectGrowSpWnd::Create({this, &HeroSelectWnd::UpdateData}); }});
    _changeDisplayBtn->Click.Add({this, &HeroSelectWnd::ChangeDisplayBtnClick});
    _editTeamBtn->Click.Add([] { TeamWnd::Create(/*selectTeam=*/1, /*stageId=*/0, {}); });
}

void HeroSelectWnd::InitBonuses() {
    const ActivityAddStageAdd bonuses = Service<ActivityAddManager>().GetActivityAddStageAdd();
    const Array<Text> texts = HeroStrengthenWnd::BonusTexts(bonuses);
    _strengthenExpAdd = bonuses.Hero_Strengthen_Exp_Scale();
    // A single bonus text is enough to put the event badge on every card.
    _hasEventBonus = !texts.IsEmpty();
    _periodActivityShow->SetData(texts);
}

// With `keepsPlace` the grid is updated in place, for a refresh the player did not ask for.
// Otherwise it is shown afresh, as after a change of sort order, filter or layout.
void HeroSelectWnd::ListHeroes(bool keepsPlace) {
    UpdateGrowSp();
    Array<Ref<BattleUnit>> heroes = Arranged(OwnedHeroUnits(), _heroSortBtn->Sort());
    if (_showOnlyHaveTip) {
        QuestRewards rewards;
        // Filtering after sorting leaves the remaining heroes in their order.
        heroes.RemoveIf([&](const Ref<BattleUnit>& hero) { return !rewards.ExistFor(hero->Id); });
    }
    _showHaveTipBtnTag->Show(_showOnlyHaveTip);
    const bool isMedium = _displayMode == DisplayMode::Medium;
    _largeTable._obj->Show(!isMedium);
    _mediumTable._obj->Show(isMedium);
    Cards& cards = isMedium ? _mediumCards : _largeCards;
    if (keepsPlace) return cards.Update(std::move(heroes));
    cards.Show(std::move(heroes));
}

// Runs before the cards are filled, since FillCard looks up the ids stored here.
void HeroSelectWnd::UpdateGrowSp() {
    _selectGrowSpHeroIds = Service<HeroManager>().GetSelectGrowSpHeroIds(_selectGrowSpId);
    _selectGrowSpBtnTip->Show(CanSupportAnother());
}

// Asks for the quest reward with a fresh QuestRewards, so a card filled later does not show an
// answer remembered from an earlier listing.
void HeroSelectWnd::FillCard(const Ref<BattleUnit>& hero, HeroSelectObj& card) const {
    card.SetData(hero, _heroSortBtn->Sort().SortType,
                 {.HasQuestReward = QuestRewards().ExistFor(hero->Id),
                  .HasEventBonus = _hasEventBonus,
                  .IsSupported = _selectGrowSpHeroIds.Contains(hero->Id),
                  .ExpRatio = _strengthenExpAdd});
}

void HeroSelectWnd::ChangeDisplayBtnClick() {
    _displayMode = _displayMode == DisplayMode::Medium ? DisplayMode::Large : DisplayMode::Medium;
    // Stored at once, so the next opening starts in this layout.
    PlayerPrefsManager::HeroSelectDisplayMode.Set(static_cast<int32_t>(_displayMode));
    _aniChangeDisplayTweenR->Restart();
    UpdateData();
}

// If the hero is not in the list, the negative index is raised to 0 and the first hero is shown.
// The return target records the sort order and scroll progress of this moment, which lets Create
// bring back the same view.
void HeroSelectWnd::SelectHero(const Array<Ref<BattleUnit>>& heros, const Ref<BattleUnit>& hero) const {
    HeroStrengthenWnd::Create(HeroStrengthenWnd::Page::Status, heros, std::max(heros.IndexOf(hero), 0),
                              ReturnTo(&HeroSelectWnd::Create, std::optional(_heroSortBtn->Sort()), ShownTable().Scroller->Progress()));
}

}  // namespace game
