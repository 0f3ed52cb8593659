#include "ui/heroes/strengthen/FeedPages.h"

#include "core/Widgets.h"
#include "core/extensions/HeroIcons.h"
#include "engine/animation/StatePlayer.h"
#include "engine/input/Keys.h"
#include "protocol/Heroes.h"
#include "rules/heroes/HeroProcess.h"
#include "settings/ParameterSetting.h"
#include "state/managers/Character.h"
#include "state/managers/HeroManager.h"
#include "state/managers/ItemManager.h"
#include "ui/heroes/HeroPlotUnlockShow.h"
#include "ui/heroes/book/HeroBookWnd.h"
#include "ui/heroes/strengthen/Changes.h"
#include "ui/heroes/strengthen/PageParts.h"
#include "ui/heroes/strengthen/UnlockHeroSkeletonShow.h"
#include "ui/shared/Guide.h"
#include "ui/widgets/layout/ShowOnly.h"

namespace game {

COMPONENT_FIELDS(HeroBreakthroughArea, _atlas, _nowMaxLv, _nextMaxLv, _playerLvLimit, _breakthroughPic, _stageMarks, _breakthroughUpAni,
                 _price, _breakthroughBtn, _breakthroughBtnMask)
COMPONENT_FIELDS(HeroStrengthenLvPage, _hp, _atk, _expArea, _breakthroughArea)
COMPONENT_FIELDS(HeroStrengthenRankUpPage)
COMPONENT_FIELDS(HeroStrengthenFavorabilityPage, _plotUnlockShow)

namespace {

using ShowType = HeroStrengthenShowResult::ShowType;
constexpr uint32_t kLevelMaxText = 437, kRankMaxText = 442, kFavorabilityMaxText = 448;
constexpr uint32_t kOpensStoryText = 447, kLevelCapText = 488, kPlayerLevelText = 495;
constexpr float kBreakthroughSeconds = 2;

/// The favourability that opens the hero's first special story, or else the first one; 0 without stories.
int32_t LevelOfGuidedStory(uint32_t heroId) {
    const Array<Row<HeroDialogSetting>> stories = OpenedStories(heroId, -1, std::numeric_limits<int32_t>::max());
    auto special = std::ranges::find_if(stories, [](Row<HeroDialogSetting> story) { return story->SpDialog == Solution::Yes; });
    if (stories.IsEmpty()) return 0;
    return static_cast<int32_t>((special == stories.end() ? stories.First() : *special)->FavorabilityLevelOpen);
}

}  // namespace

// The breakthrough.

void HeroBreakthroughArea::Initialize(Action<> callBreak, Action<Row<ItemSetting>> itemObjBack) {
    _breakthroughBtn->Click.Add({this, [this, callBreak] {
        if (!ShowRefusal(FindShortage())) callBreak();
    }});
    _price->Initialize(std::move(itemObjBack));
}

HeroStrengthenResultType HeroBreakthroughArea::FindShortage() const {
    using enum HeroStrengthenResultType;
    if (!_hasPlayerLevel) return Breakthrough_PlayerLv_Limit;
    if (!_price->HasMaterials()) return Material_Not_Enough;
    return _price->HasMoney() ? Success : Money_Not_Enough;
}

void HeroBreakthroughArea::SetData(const HeroPrices& prices, int32_t breakthroughLevel) {
    _breakthroughUpAni->Finish();
    Row<HeroBreakthroughMaterialSetting> now = prices.Breakthrough(breakthroughLevel), next = prices.Breakthrough(breakthroughLevel + 1);
    _breakthroughBtn->Show(now && next);
    _breakthroughPic->Show(now && next);
    if (!now || !next) return SetEmpty();
    _nowMaxLv->text = FormatString(kLevelCapText, now->LimitLevel);
    _nextMaxLv->text = FormatString(kLevelCapText, next->LimitLevel);
    HeroIcons::SetBreakthrougPic(breakthroughLevel, _breakthroughPic, _atlas);
    _price->SetData(prices.Of(*next));
    const int32_t playerLevel = HeroProcess::BreakthroughPlayerLevel(Tables(), next->BreakthrougLevel);
    _hasPlayerLevel = Service<Character>().Level() >= playerLevel;
    _playerLvLimit->SetText(FormatString(kPlayerLevelText, playerLevel), _hasPlayerLevel);
    _breakthroughBtnMask->Show(FindShortage() != HeroStrengthenResultType::Success);
    ShowOnly(_stageMarks, StageOf(breakthroughLevel));
}

void HeroBreakthroughArea::SetEmpty() {
    _nowMaxLv->text = _nextMaxLv->text = "-";
    _playerLvLimit->SetText("-");
    _price->SetEmpty("-");
    ShowOnly(_stageMarks, -1);
}

Routine HeroBreakthroughArea::TryPlayBreakthroughUp(int32_t newLevel, float wait) {
    _breakthroughUpAni->Play(Format("HeroStatusInfoBreakthroughResultP{0}", StageOf(newLevel)));
    co_await Seconds {wait / 2};
    HeroIcons::SetBreakthrougPic(newLevel, _breakthroughPic, _atlas);
    co_await Seconds {wait / 2};
}

// The level.

HeroStrengthenLvPage::HeroStrengthenLvPage() : HeroFeedPage({HeroStrengthenKind::Level, ShowType::Lv, kLevelMaxText, "Level"}) {}

void HeroStrengthenLvPage::Init() {
    HeroFeedPage::Init();
    _breakthroughArea->Initialize({this, &HeroStrengthenLvPage::SendBreakthroughLevel}, ClickItemAction);
}

void HeroStrengthenLvPage::UpdateData(const Ref<BattleUnit>& hero) {
    _breakthroughUp.Stop();
    HeroFeedPage::UpdateData(hero);
    const int32_t cap = HeroManager::HeroMaxLevel(hero->Id, hero->BreakthroughLevel);
    const bool breaksThrough = hero->Level >= cap && cap < HeroManager::HeroMaxLevel(hero->Id, hero->BreakthroughLevel + 1);
    _expArea->Show(!breaksThrough);
    _breakthroughArea->Show(breaksThrough);
    if (breaksThrough) _breakthroughArea->SetData(Prices(), hero->BreakthroughLevel);
}

bool HeroStrengthenLvPage::IsAtEnd() const {
    int32_t lastBreakthrough = 0;
    return _fakeHero->Level == HeroManager::HeroMaxBreakthroughMaxLevel(_fakeHero->Id, lastBreakthrough);
}

void HeroStrengthenLvPage::ShowCopy() {
    HeroFeedPage::ShowCopy();
    _hp->text = Format("{0}", _fakeHero->MaxHP());
    _atk->text = Format("{0}", _fakeHero->BaseAtk());
}

void HeroStrengthenLvPage::SendBreakthroughLevel() {
    if (!_fakeHeroData) return;
    auto step = New<HeroStrengthenData>({.Kind = HeroStrengthenKind::Level, .BreakthroughLevel = _fakeHeroData->BreakthroughLevel + 1});
    Send(New<C2M_HeroStrengthen>({.HeroId = _fakeHeroData->UniqueId, .Datas = {step}}));
}

void HeroStrengthenLvPage::Strengthened(const Ref<HeroData>&, const Ref<BattleUnit>& hero) {
    if (IsActive() && IsShowing(*hero) && _originHero->BreakthroughLevel < hero->BreakthroughLevel) {
        UpdateHeroAction(hero);
        _breakthroughUp = Start(ShowBreakthroughLevelResult(_originHero->BreakthroughLevel, hero));
    } else {
        UpdateHeroAfterStrenthen(hero);
        if (_breakthroughArea->IsActive()) RestPresses();  // the taps that have fed the hero may run on
    }
    Speak(*hero, VoiceUse::StrengthenLevel);
}

Routine HeroStrengthenLvPage::ShowBreakthroughLevelResult(int32_t oldLv, Ref<BattleUnit> newHero) {
    const Busy::Hold hold = _addExpLock.Take();
    int32_t lastBreakthrough = 0;
    HeroManager::HeroMaxBreakthroughMaxLevel(newHero->Id, lastBreakthrough);
    ShowResult({.Show = ShowType::BreakthroughLevel, .OldLevel = oldLv, .MaxLevel = lastBreakthrough, .NewHero = newHero});
    co_await _breakthroughArea->TryPlayBreakthroughUp(newHero->BreakthroughLevel, kBreakthroughSeconds);
    UpdateData(newHero);
}

// The rank.

HeroStrengthenRankUpPage::HeroStrengthenRankUpPage() : HeroFeedPage({HeroStrengthenKind::Rank, ShowType::Rank, kRankMaxText, "Rank"}) {}

Array<Row<ItemSetting>> HeroStrengthenRankUpPage::SlotItems() const {
    Array<Row<ItemSetting>> items(SlotCount());
    std::ranges::fill(items, Tables().Item.Find(GetParameter<uint32_t>(ParameterDefine::Item_CommonRankUpItemId)));
    Row<HeroSetting> hero = Tables().Hero.Find(_originHero->Id);
    items.Last() = hero && OriginHeroData() ? Tables().Item.Find(hero->RankUpItemId) : nullptr;
    return items;
}

uint32_t HeroStrengthenRankUpPage::AmountOfOnce(uint32_t slot) const {
    const bool isLast = slot + 1 == SlotCount();
    if (slot == 0 || isLast) return 1;
    return 10 * AmountOfOnce(slot - 1);
}

void HeroStrengthenRankUpPage::Strengthened(const Ref<HeroData>& oldHero, const Ref<BattleUnit>& hero) {
    UpdateHeroAfterStrenthen(hero);
    if (!UnlockHeroSkeletonShow::CreateAtMaxRank(oldHero, *hero)) Speak(*hero, VoiceUse::StrengthenRank);
}

// The favourability.

HeroStrengthenFavorabilityPage::HeroStrengthenFavorabilityPage()
    : HeroFeedPage({HeroStrengthenKind::Favorability, ShowType::Favorability, kFavorabilityMaxText, "Favorability"}) {}

void HeroStrengthenFavorabilityPage::Init() {
    HeroFeedPage::Init();
    _plotUnlockShow->Initialize();
    _plotUnlockShow->GoToStoryAction = &GoToStory;
}

bool HeroStrengthenFavorabilityPage::SendsAtOnce(int32_t oldLv) const {
    return !OpenedStories(_fakeHero->Id, oldLv, _fakeHero->FavorabilityLevel).IsEmpty();
}

Text HeroStrengthenFavorabilityPage::NextTip(int32_t level) const {
    const Array<Row<HeroDialogSetting>> stories = OpenedStories(_fakeHero->Id, level, level + 1);
    return stories.IsEmpty() ? "" : FormatString(kOpensStoryText, stories.First()->DialogName);
}

void HeroStrengthenFavorabilityPage::Strengthened(const Ref<HeroData>& oldHero, const Ref<BattleUnit>& hero) {
    UpdateHeroAfterStrenthen(hero);
    const bool hasRisen = oldHero && oldHero->FavorabilityLevel != hero->FavorabilityLevel;
    if (hasRisen && !OpenedStories(hero->Id, oldHero->FavorabilityLevel, hero->FavorabilityLevel).IsEmpty()) OpenPlotUnlockShow(hero->Id);
    Speak(*hero, hasRisen ? VoiceUse::StrengthenFavorability : VoiceUse::ReceivedGift);
}

void HeroStrengthenFavorabilityPage::OpenPlotUnlockShow(uint32_t heroId) {
    _plotUnlockShow->Open(heroId);
}

void HeroStrengthenFavorabilityPage::GoToStory(uint32_t heroId) {
    HeroBookWnd::Create({.TarType = HeroBookWndType::Hero, .Parameter = heroId, .HeroInfoTabType = HeroInfoTabType::Dialog});
}

void HeroStrengthenFavorabilityPage::HeroStrengthenWnd_Add_Favorability_ForGuide(uint32_t heroFavorabilityItemId) {
    if (Ref<ItemData> gift = Service<ItemManager>().GetItem(heroFavorabilityItemId)) gift->Amount = 0;
    if (Ref<HeroData> hero = OriginHeroData()) {
        hero->FavorabilityLevel = LevelOfGuidedStory(hero->HeroId);
        Strengthened(New<HeroData>({.FavorabilityLevel = 0}), UnitOf(hero));
    }
    Guide::Next(1);
}

void HeroStrengthenFavorabilityPage::HeroStrengthenWnd_GoHeroBookWnd_ForGuide() {
    GoToStory(_originHero ? _originHero->Id : 0);
}

}  // namespace game
