// The first draw, the hero book and the gift that raises favourability. The server hears only of the heroes that the player keeps.

#include "core/Tables.h"
#include "core/Widgets.h"
#include "core/alerts/AlertTexts.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "protocol/DrawCards.h"
#include "rules/battle/BattleUnit.h"
#include "rules/draw/DrawCardRows.h"
#include "rules/heroes/HeroRows.h"
#include "rules/items/ItemRows.h"
#include "settings/ParameterSetting.h"
#include "settings/RowSearch.h"
#include "settings/SmallRows.h"
#include "state/heroes/HeroSortFilterData.h"
#include "state/managers/AccountExtensionManager.h"
#include "state/managers/HeroManager.h"
#include "state/managers/ItemManager.h"
#include "ui/draw/DrawCardWnd.h"
#include "ui/draw/results/DrawResultWindow.h"
#include "ui/heroes/HeroStrengthenWnd.h"
#include "ui/heroes/book/HeroBookWnd.h"
#include "ui/shared/heroes/HeroPicker.h"
#include "ui/tutorial/GuideDraw.h"
#include "ui/tutorial/GuideWnd.h"

namespace game {

namespace {

constexpr uint32_t kKeepQuestion = 4173, kKeep = 1002, kDrawAgain = 4174;

uint32_t GuideHeroId() {
    return GetParameter<uint32_t>(ParameterDefine::GuideHero);
}

/// The favourability that opens the guide hero's special story.
int64_t FavorabilityNeeded() {
    // A story belongs to the guide hero if it has her id and is marked as special; of several, the
    // first in table order counts.
    auto isHers = [](Row<HeroDialogSetting> story) { return story->HeroId == GuideHeroId() && story->SpDialog == Solution::Yes; };
    const Row<HeroDialogSetting> story = FirstRowWhere(Tables().HeroDialog, isHers);
    // Without such a story the level is 0, so the sum below takes in just the rows up to level 0.
    const uint32_t level = story ? story->FavorabilityLevelOpen : 0;
    int64_t need = 0;
    for (Row<ExpSetting> row : Tables().Exp) {
        // Each row holds the cost of its own level, so the need is the sum up to and including the
        // story's level. With costs of 10, 20 and 30 for levels 1 to 3 and a story at level 2, it
        // is 30.
        if (row->Level <= level) need += row->HeroFavorability;
    }
    return need;
}

Row<ItemSetting> BestGift() {
    Row<ItemSetting> best;
    for (Row<ItemSetting> item : Tables().Item) {
        // The gift with the highest Parameter1 wins, and on a tie the later row replaces the
        // earlier. The result is null if no item raises favourability, which callers must check.
        if (item->ItemFeature == ItemFeature::HeroFavorability && (!best || item->Parameter1 >= best->Parameter1)) best = item;
    }
    return best;
}

/// Gives the player enough gifts to open the guide hero's special story. The login at the end discards them.
void LendGifts(const ItemSetting& gift) {
    int64_t amount = 1;
    // The division rounds down, so one more gift covers the remainder: a need of 250 with gifts
    // worth 100 gives 2 + 1 = 3. An exact 200 also gives 3, one to spare. A gift worth 0 skips the
    // division and leaves the amount at 1.
    if (gift.Parameter1 != 0) amount = std::max<int64_t>(FavorabilityNeeded() / gift.Parameter1 + 1, 1);
    ItemManager& items = Service<ItemManager>();
    Ref<ItemData> stack = items.GetItem(gift.Id);
    if (!stack) stack = New<ItemData>({.UniqueId = Guid::NewGuid(), .ItemId = gift.Id});
    // The amount is set, not added, so entering this step again does not pile gifts up. It also
    // replaces the count of a stack that the player already had.
    stack->Amount = static_cast<uint32_t>(amount);
    items.UpdateItem({stack});
}

}  // namespace

// The draw.

void GuideWnd::GoDrawCardWnd() {
    DrawCardWnd::Create_ForGuide();
}

void GuideWnd::SetDrawCardWnd(const Handle<DrawCardWnd>& drawCardWnd) {
    _drawCardWnd = drawCardWnd;
    // The guide waits until the window has reported itself, because the steps that follow work on
    // this handle.
    RunNext();
}

void GuideWnd::DrawCardStart() {
    const Row<DrawCardSetting> banner = Tables().DrawCard.Find(GetParameter<uint32_t>(ParameterDefine::GuideDrawId));
    // All is checked before anything changes, so a failed start leaves the last result and the
    // visible guide as they were.
    if (!_drawCardWnd || !banner || banner->DrawSets.IsEmpty()) return Log::Error("The tutorial's draw lacks its window or its banner.");
    const Array<Row<HeroSetting>> picks = PickGuideHeroes(*banner, GetParameter<uint32_t>(ParameterDefine::GuideDrawSSRAmount),
                                                          Service<AccountExtensionManager>().SelectBeforehandDrawHeroId());
    // The heroes owned before the draw go into the results along with the picks, so this list must
    // be gathered afresh for each draw.
    Array<uint32_t> owned;
    for (const Ref<HeroData>& hero : Service<HeroManager>().Datas()) owned.Add(hero->HeroId);
    // Emptied first, since the player may draw again; otherwise the heroes of a rejected draw
    // would stay among those of the new one.
    _drawResult = Empty;
    for (Row<HeroSetting> hero : picks) _drawResult.Add(hero->Id);

    // The reply is put together here in the form of the server's message, so the draw window can
    // play it without a request being sent.
    auto reply = New<M2C_DrawCard>({.DrawResults = GuideDrawResults(picks, owned, _lookHeroes)});
    reply->ShowAniEndResult = Empty;
    HideAll();
    _drawCardWnd->PlayDrawCard_ForGuide(reply);
}

void GuideWnd::DrawCardResultCall(const Handle<DrawResultWindow>& drawResult) {
    // Kept so that CloseDrawResult can close this window once the player has answered the
    // question.
    _drawResultWnd = drawResult;
    drawResult->DrawCardResultInit_ForGuide();
}

void GuideWnd::DrawCardResultCheckReDraw() {
    // Both answers close the shown result before they go on, so a second draw does not start
    // beneath the window of the first.
    auto closeAnd = [this](Operation next) {
        return Action<>(this, [this, next] {
            CloseDrawResult();
            (this->*next)();
        });
    };
    AlertYesNoWnd::Create(GetString(kAlertTitle), GetString(kKeepQuestion), GetString(kKeep), GetString(kDrawAgain),
                          closeAnd(&GuideWnd::RunNext), closeAnd(&GuideWnd::DrawCardStart), {});
}

void GuideWnd::CloseDrawResult() {
    // The handle is emptied before the window is closed, so a repeated call finds nothing and does
    // no harm.
    const auto result = std::exchange(_drawResultWnd, {});
    if (result) result->DrawCardResultClose_ForGuide();
}

// The hero book.

void GuideWnd::LendGuideHero() {
    HeroManager& heroes = Service<HeroManager>();
    // A hero that the player owns is used as she is and no temporary one is made. The same test
    // lets both the book and the favourability step call this method: the second call finds the
    // hero lent by the first.
    if (heroes.GetHero(GuideHeroId())) return;
    _tempHero_HeroBook = HeroManager::CreateHero(Tables().Hero.Find(GuideHeroId()), 1);
    if (_tempHero_HeroBook) heroes.UpdateHero({_tempHero_HeroBook});
}

void GuideWnd::GoHeroBookWnd() {
    LendGuideHero();
    HeroBookWnd::Create({.TarType = HeroBookWndType::Hero, .Parameter = GuideHeroId(), .HeroInfoTabType = HeroInfoTabType::Info});
}

void GuideWnd::SetHeroBookWnd(const Handle<HeroBookWnd>& heroBookWnd) {
    _heroBookWnd = heroBookWnd;
    RunNext();
}

void GuideWnd::HeroBookWnd_ChangeTab() {
    if (_heroBookWnd) _heroBookWnd->HeroBookWnd_ChangeTab_ForGuide();
    RunNext();
}

void GuideWnd::HeroBookWnd_OpenHeroDialog() {
    HideAll();  // a story lies below the overlay
    // Without the window there is nothing to play, so the guide moves on at once instead of
    // waiting. Otherwise this method does not call RunNext itself.
    if (!_heroBookWnd) return RunNext();
    _heroBookWnd->HeroBookWnd_OpenHeroDialog_ForGuide();
}

void GuideWnd::HeroBookWnd_OpenHeroDialog_Rver() {
    HideAll();
    if (!_heroBookWnd) return RunNext();
    _heroBookWnd->HeroBookWnd_OpenHeroDialog_Rver_ForGuide();
}

// Favourability.

void GuideWnd::GoHeroStrengthenWnd_Favorability() {
    LendGuideHero();
    const Row<ItemSetting> gift = BestGift();
    // Remembered for HeroStrengthenWnd_Add_Favorability, which runs in a later step and must spend
    // the same item that was lent here. It is 0 if there is no gift.
    _heroFavorabilityItemId = gift ? gift->Id : 0;
    if (gift) LendGifts(*gift);
    HeroStrengthenWnd::CreateOn(HeroStrengthenWnd::Page::Favorability, GuideHeroId());
}

void GuideWnd::SetHeroStrengthenWnd(const Handle<HeroStrengthenWnd>& heroStrengthenWnd) {
    _heroStrengthenWnd = heroStrengthenWnd;
    RunNext();
}

void GuideWnd::HeroStrengthenWnd_Add_Favorability() {
    if (!_heroStrengthenWnd) return RunNext();
    _heroStrengthenWnd->HeroStrengthenWnd_Add_Favorability_ForGuide(_heroFavorabilityItemId);
}

void GuideWnd::HeroStrengthenWnd_GoHeroBookWnd() {
    // If the window is gone, the book is opened directly, so this step still leads there.
    if (!_heroStrengthenWnd) return GoHeroBookWnd();
    _heroStrengthenWnd->HeroStrengthenWnd_GoHeroBookWnd_ForGuide();
}

}  // namespace game
