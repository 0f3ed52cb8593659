/*
 * Fills three windows around a pool of heroes. The detail window lists the heroes with their
 * chances, and a click on one opens the hero window, which receives the same `OpenHeroView`
 * callback for its view button. The select window stands apart: it lets the player keep the
 * present hero or take the drawn one, and reports the answer through `_selectBack`. It does not
 * close itself after that.
 */
#include "ui/draw/campaign/BeforehandPopups.h"

#include "core/Widgets.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "rules/battle/BattleUnit.h"
#include "rules/heroes/HeroRows.h"
#include "rules/items/ItemRows.h"
#include "state/managers/HeroManager.h"
#include "ui/events/games/EventPieces.h"
#include "ui/shared/heroes/HeroTotem.h"
#include "ui/widgets/cards/HeroMediumObj.h"
#include "ui/widgets/figures/HeroPicObj.h"
#include "ui/widgets/figures/HeroSDObj.h"

namespace game {

COMPONENT_FIELDS(BeforehandDetailCellHero, _heroMediumObj, _prob, _pickUp)
COMPONENT_FIELDS(BeforehandDetailWnd, _tabBtns, _heroShowObj, _noteObj, _scroller, _slotTemplate)
COMPONENT_FIELDS(BeforehandShowHeroWnd, _heroPicObj, _heroSDObj, _showHero, _totemPic, _heroViewBtn)
COMPONENT_FIELDS(BeforehandSelectWnd, _keepHero, _drawHero, _keepSelectBtn, _drawSelectBtn, _sureBtn, _keepSelectTag, _drawSelectTag,
                 _title, _titleSelect, _drawSelectObj)

const WindowSetup BeforehandDetailWnd::Setup {.Template = "Assets/Bundles/GUI/Beforehand/BeforehandDetailWnd", .On = Layer::Main};
const WindowSetup BeforehandShowHeroWnd::Setup {.Template = "Assets/Bundles/GUI/Beforehand/BeforehandShowHeroWnd", .On = Layer::Main};
const WindowSetup BeforehandSelectWnd::Setup {
    .Template = "Assets/Bundles/GUI/Beforehand/BeforehandSelectWnd", .On = Layer::Main, .Back = BackKey::None};

// Passed to `AlertYesNoWnd` when the chosen hero has a lower rarity than the other.
static constexpr uint32_t kKeepTheLesser = 28013;

// An id without a row counts as `R`, so sorting and comparing work for unknown heroes too.
static RareType RarityOf(uint32_t heroId) {
    const Row<HeroSetting> hero = Tables().Hero.Find(heroId);
    return hero ? hero->Rare : RareType::R;
}

void BeforehandDetailCellHero::SetDataForDraw(const PoolEntry& entry) {
    // A pool entry holds only the hero's id, but the card takes a `BattleUnit`, so a hero is
    // created just for display. If that gives null, the card gets null as well.
    const Ref<HeroData> hero = HeroManager::CreateHero(Tables().Hero.Find(entry.Xml->ArticleId), 1);
    _heroMediumObj->SetDataForDraw(hero ? New(BattleUnit(Tables(), hero)) : nullptr);
    _prob->text = ChanceText(entry.Chance);
    _pickUp->Show(entry.Xml->IsPickUp());
}

void BeforehandDetailCellHero::OnClick(Action<> click) {
    _heroMediumObj->OnClick(std::move(click));
}

void BeforehandDetailWnd::Create(uint32_t treasureId, OpenHeroView opneHeroView) {
    Open<BeforehandDetailWnd>(treasureId, std::move(opneHeroView));
}

void BeforehandDetailWnd::SetData(uint32_t treasureId, OpenHeroView opneHeroView) {
    _openHeroView = std::move(opneHeroView);
    _tabs.Bind(_tabBtns, {{BeforehandDetailTabType::HeroInfo}, {BeforehandDetailTabType::Note}});
    // Set before `Select`, so that the first selection also reaches `TabBtnBack` and only the hero
    // page is visible.
    _tabs.OnShow = {this, &BeforehandDetailWnd::TabBtnBack};
    _tabs.Select(BeforehandDetailTabType::HeroInfo);

    PoolOdds odds = PoolOdds::Of(treasureId);
    // Comes before the sort, because `RarityOf` reads each `ArticleId` as a hero id, which holds
    // only for hero entries.
    odds.KeepHeroes();
    // Highest rarity first. The sort is stable, so heroes of equal rarity keep their order from
    // the pool.
    std::ranges::stable_sort(odds.Entries, std::greater(), [](const PoolEntry& entry) { return RarityOf(entry.Xml->ArticleId); });
    _grid.Init(_scroller, _slotTemplate, [](const PoolEntry& entry, BeforehandDetailCellHero& slot) { slot.SetDataForDraw(entry); });
    _grid.OnClick = {this, [this](const PoolEntry& entry, BeforehandDetailCellHero&) { ClickHeroObj(entry.Xml->ArticleId); }};
    _grid.Show(odds.Entries);
}

void BeforehandDetailWnd::TabBtnBack(BeforehandDetailTabType tab) {
    _heroShowObj->Show(tab == BeforehandDetailTabType::HeroInfo);
    _noteObj->Show(tab == BeforehandDetailTabType::Note);
}

void BeforehandDetailWnd::ClickHeroObj(uint32_t heroId) {
    // A hero without a row in `HeroBook` has nothing to show, so the click does nothing.
    if (const Row<HeroBookSetting> book = Tables().HeroBook.Find(heroId)) BeforehandShowHeroWnd::Create(book, _openHeroView);
}

void BeforehandShowHeroWnd::Create(Row<HeroBookSetting> book, OpenHeroView opneHeroView) {
    Open<BeforehandShowHeroWnd>(book, std::move(opneHeroView));
}

void BeforehandShowHeroWnd::SetData(Row<HeroBookSetting> book, OpenHeroView opneHeroView) {
    _heroViewBtn->Click.Add({this, [opneHeroView, book] { opneHeroView(book); }});
    _showHero->SetInfo(book);
    _heroPicObj->UsePicCanvas = false;
    _heroPicObj->SetData(book, /*useSkeleton=*/true);
    _heroSDObj->ClickAction = {this, [this] { _heroSDObj->PlayAtkAniToWait(0); }};
    _heroSDObj->SetData(book, {});
    ShowTotem(_totemPic, _totem, book->TotemIconName);
}

void BeforehandSelectWnd::SetData(const Ref<BeforehandDrawData>& data, Action<uint32_t> selectBack) {
    _data = data;
    _selectBack = std::move(selectBack);
    _keepSelectBtn->Click.Add({this, [this] { SetKeepSelect(true); }});
    _drawSelectBtn->Click.Add({this, [this] { SetKeepSelect(false); }});
    _sureBtn->Click.Add({this, &BeforehandSelectWnd::SureBtnClick});
    // The present hero is selected at the start, so confirming without a click keeps it.
    SetKeepSelect(true);

    // A `BoxHeroId` of 0 means that there is no second hero. The window then only presents the
    // kept one, under the other title.
    const bool hasChoice = data->BoxHeroId != 0;
    _title->Show(!hasChoice);
    _titleSelect->Show(hasChoice);
    _drawSelectObj->Show(hasChoice);
    _keepHero->SetInfo(Tables().HeroBook.Find(data->SelectHeroId));
    _drawHero->SetInfo(Tables().HeroBook.Find(data->BoxHeroId));
}

// Compares the ids and not the references, so a new message about the same two heroes still
// matches. `SetData` must have run before, because `_data` is dereferenced.
bool BeforehandSelectWnd::Offers(const Ref<BeforehandDrawData>& data) const {
    return data && data->SelectHeroId == _data->SelectHeroId && data->BoxHeroId == _data->BoxHeroId;
}

void BeforehandSelectWnd::SetKeepSelect(bool keep) {
    _keepSelect = keep;
    _keepSelectTag->Show(keep);
    _drawSelectTag->Show(!keep);
}

void BeforehandSelectWnd::SureBtnClick() {
    // With no choice to make, 0 is reported and not the id of the kept hero.
    if (_data->BoxHeroId == 0) return _selectBack(0);
    const uint32_t chosen = _keepSelect ? _data->SelectHeroId : _data->BoxHeroId;
    const uint32_t other = _keepSelect ? _data->BoxHeroId : _data->SelectHeroId;
    // Asks only when the player gives up the rarer hero. Equal rarity passes without a question,
    // whichever side is chosen.
    if (RarityOf(chosen) >= RarityOf(other)) return _selectBack(chosen);
    // `chosen` is copied into the callback, so the answer applies to the hero the question was
    // about. No callback is given for a refusal, so `_selectBack` is not called and the choice
    // stays open.
    const Handle<AlertYesNoWnd> question = AlertYesNoWnd::Create(kKeepTheLesser, {this, [this, chosen] { _selectBack(chosen); }});
    if (question) question->CommentText()->bestFit = false;
}

}  // namespace game
