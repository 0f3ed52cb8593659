/*
 * Shows one hero out of a list and the pages on which it is strengthened, with its figures, battle
 * power, quest count and bonus tags around them. SetData connects the pages by callbacks, chooses
 * a page and then calls ChangeHero, which also serves the arrows. When a page or the preview has
 * changed a hero, the new unit comes back through UpdateHero, which puts it into the list and
 * refreshes the frame if that hero is shown. The list, the index and the current page are the
 * shared state, and the hero is looked up from them each time through Hero(). Back returns to the
 * given target, or to the roster if there is none.
 */
#include "ui/heroes/HeroStrengthenWnd.h"

#include "core/GameDefine.h"
#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "engine/tween/Tween.h"
#include "rules/events/ActivityAdd.h"
#include "settings/ParameterSetting.h"
#include "state/heroes/HeroSortFilterData.h"
#include "state/managers/ActivityAddManager.h"
#include "state/managers/Character.h"
#include "state/managers/HeroManager.h"
#include "state/quests/QuestCal.h"
#include "ui/heroes/HeroQuestWnd.h"
#include "ui/heroes/HeroSelectWnd.h"
#include "ui/heroes/book/HeroBookWnd.h"
#include "ui/heroes/info/HeroViewWnd.h"
#include "ui/heroes/info/SDAppreciationWnd.h"
#include "ui/heroes/strengthen/Changes.h"
#include "ui/heroes/strengthen/FeedPages.h"
#include "ui/heroes/strengthen/HeroStrengthenAllPreview.h"
#include "ui/items/ItemIntactInfoWnd.h"
#include "ui/shared/Guide.h"
#include "ui/shared/help/HelpWnd.h"
#include "ui/shared/heroes/HeroPicker.h"
#include "ui/shared/heroes/HeroTotem.h"
#include "ui/shared/heroes/HeroVoicePlayAni.h"
#include "ui/shared/screens/MainScreen.h"
#include "ui/widgets/figures/HeroPicObj.h"
#include "ui/widgets/figures/HeroSDObj.h"
#include "ui/widgets/icons/HeroPictures.h"
#include "ui/widgets/layout/ShowOnly.h"
#include "ui/widgets/tabs/WrapStep.h"
#include "ui/widgets/time/RunningLine.h"

namespace game {

COMPONENT_FIELDS(HeroStrengthenWnd, _enablePreview2, _tabBtns, _pages, _upTags, _rareBgs, _rareTotemFrames, _favorabilityPage, _heroPicObj,
                 _heroSDObj, _heroPicTweens, _heroPicMoveTween, _totem, _heroName, _battlePowerText, _heroQuestCount, _heroQuestTip,
                 _strengthenAllArea, _sdArea, _leftArrow, _rightArrow, _helpBtn, _heroBookBtn, _heroQuestBtn, _heroViewBtn, _sdBtn,
                 _strengthenAllBtn, _strengthenAllMaxBtn, _potentialLockBtn, _periodActivityShow)
const WindowSetup HeroStrengthenWnd::Setup {.Template = "Assets/Bundles/GUI/HeroStrengthenWnd/HeroStrengthenWnd", .On = Layer::Main};

namespace {

using Page = HeroStrengthenWnd::Page;
using Way = HeroStrengthenKind;

struct PageInfo {
    Page Key;
    WndGroupValueType Help;
    // The way of strengthening preselected when the page opens the preview for all. Empty for
    // pages that do not offer it.
    std::optional<Way> Raises;
};
// The entries must stand in the order of the Page values, because InfoOf uses the value as an
// index. The pages and up tags of the layout are indexed in the same way, so a new page needs its
// place in all of them.
constexpr PageInfo kPages[] {
    {Page::Status, WndGroupValueType::HeroStrengthenWnd_Status, {}},
    {Page::Lv, WndGroupValueType::HeroStrengthenWnd_Lv, Way::Level},
    {Page::RankUp, WndGroupValueType::HeroStrengthenWnd_RankUp, Way::Rank},
    {Page::Skill, WndGroupValueType::HeroStrengthenWnd_Skill, Way::Skill},
    {Page::PotentialStimulation, WndGroupValueType::HeroStrengthenWnd_PotentialStimulation, {}},
    {Page::Favorability, WndGroupValueType::HeroStrengthenWnd_Favorability, Way::Favorability},
};
constexpr uint32_t kAllDoneText = 480, kPotentialLockedText = 506;
constexpr Text kCalmFace = GameDefine::HeroPicFace_011_一般, kProudFace = GameDefine::HeroPicFace_041_樂,
               kTouchedFace = GameDefine::HeroPicFace_042_樂_臉紅;

const PageInfo& InfoOf(Page page) {
    return kPages[static_cast<size_t>(page)];
}

/// Whether a bonus changes what the page gives or costs.
bool HasBonus(Page page, const HeroStrengthenAddCal& bonus, uint32_t heroId) {
    // A sample amount sent through each bonus calculation: if it comes back changed, there is a
    // bonus. A gain might turn 1000 into 1200 and a discount into 900, and both count. A bonus too
    // small to alter 1000 does not show.
    constexpr uint32_t kProbe = 1000;
    const DateTime now = GData::ServerTime();
    auto gains = [&](HeroGrowSpType type) { return bonus.GetGrowSpValue(type, now, heroId, kProbe) != kProbe; };
    switch (page) {
        // The level page covers breakthroughs as well as levels, so a bonus on either one marks
        // it.
        case Page::Lv: return bonus.GetGrowSpBreakthroughValue(now, heroId, kProbe) != kProbe || gains(HeroGrowSpType::Lv);
        case Page::RankUp: return gains(HeroGrowSpType::Rank);
        case Page::Skill: return bonus.GetGrowSpSkillValue(now, heroId, kProbe) != kProbe;
        case Page::PotentialStimulation: return bonus.GetGrowSpStimulatePotentialValue(now, heroId, kProbe) != kProbe;
        case Page::Favorability: return gains(HeroGrowSpType::Favorability);
        default: return false;
    }
}

// `key` is the member to compare, either the hero's id or its unique id. The list is built as the
// roster would show it by default, so the arrows follow that order. If no hero matches, the first
// one is opened.
void CreateOnListed(Page page, auto key, const auto& wanted, Ref<ReturnTarget> back) {
    const Array<Ref<BattleUnit>> heroes = Arranged(OwnedHeroUnits(), HeroSortFilterData(HeroSortUse::HeroSelectWnd));
    const auto found = std::ranges::find(heroes, wanted, [key](const Ref<BattleUnit>& hero) { return (*hero).*key; });
    HeroStrengthenWnd::Create(page, heroes, found == heroes.end() ? 0 : static_cast<int32_t>(found - heroes.begin()), std::move(back));
}

}  // namespace

void HeroStrengthenWnd::Create(Page page, Array<Ref<BattleUnit>> heros, int32_t heroIndex, Ref<ReturnTarget> back) {
    Open<HeroStrengthenWnd>(page, std::move(heros), heroIndex, std::move(back));
}

void HeroStrengthenWnd::CreateOn(Page page, uint32_t heroId, Ref<ReturnTarget> back) {
    CreateOnListed(page, &BattleUnit::Id, heroId, std::move(back));
}

// Searches by unique id, so it finds the very same hero again in a newly made list. No return
// target is passed, so Back then leads to the roster.
void HeroStrengthenWnd::Reopen(Page page, Guid heroId) {
    CreateOnListed(page, &BattleUnit::UniqueId, heroId, {});
}

// Also used by the roster, which derives its event badge from whether there are texts here.
Array<Text> HeroStrengthenWnd::BonusTexts(const ActivityAddStageAdd& events) {
    using enum ActivityAddType;
    return ActivityAddManager::GetActivityAddHeroAddText(events,
                                                         {Hero_Strengthen_Exp_Scale, Hero_Strengthen_RankExp_Scale,
                                                          Hero_Strengthen_Skill_Discount_Scale, Hero_Strengthen_FavorabilityExp_Scale},
                                                         0);
}

// The steps depend on each other. ReadBonuses must precede Connect, which hands the calculator to
// the pages. LockPotentials must precede ChangeHero, because the up tags ask whether the lock
// button is shown. SetPage comes before ChangeHero so that the hero's data goes to the page that
// was asked for.
void HeroStrengthenWnd::SetData(Page page, const Array<Ref<BattleUnit>>& heros, int32_t heroIndex, const Ref<ReturnTarget>& back) {
    _heroes = heros;
    _heroIndex = heroIndex;
    _backWndObj = back;
    _voice = std::make_shared<HeroVoicePlayAni>(this, Func<bool()>(this, [] { return true; }));
    ReadBonuses();
    Array<TabSet<Page>::Entry> tabs;
    for (const PageInfo& info : kPages) {
        Connect(info.Key);
        // Count() is the number of tabs added so far and thus the index of this page: for Skill
        // three are already in, which gives `_pages[3]`.
        tabs.Add({info.Key, _pages[tabs.Count()]});
    }
    _tabs.Bind(_tabBtns, tabs);
    _tabs.OnAsk = {this, &HeroStrengthenWnd::ClickTab};
    LockPotentials();
    BindButtons();
    SetPage(page);
    ChangeHero();
    ShowHelpOnFirstVisit(InfoOf(page).Help);
}

Routine HeroStrengthenWnd::OnStart() {
    Guide::Ready(this);
    return {};
}

// Null for an empty list or an index out of range. cmp_less compares the signed index with the
// count without turning a negative index into a huge number.
Ref<BattleUnit> HeroStrengthenWnd::Hero() const {
    return _heroIndex >= 0 && std::cmp_less(_heroIndex, _heroes.Count()) ? _heroes[_heroIndex] : nullptr;
}

uint32_t HeroStrengthenWnd::HeroId() const {
    return Hero() ? Hero()->Id : 0;
}

// Every object in `_pages` must be a HeroPage; the cast to a reference throws for another type.
HeroPage& HeroStrengthenWnd::PageOf(Page page) const {
    return dynamic_cast<HeroPage&>(*_pages[static_cast<size_t>(page)]);
}

// Setting up.

void HeroStrengthenWnd::ReadBonuses() {
    // Read once per opening. All pages and the preview share the one calculator made here.
    const ActivityAddStageAdd events = Service<ActivityAddManager>().GetActivityAddStageAdd();
    _periodActivityShow->SetData(BonusTexts(events));
    const uint32_t campaign = HeroManager::GetSelectGrowSpId();
    _heroGrowSpCal =
        std::make_shared<HeroStrengthenAddCal>(events, Tables(), campaign, Service<HeroManager>().GetSelectGrowSpHeroIds(campaign));
}

// Callbacks get the page's key by value, so that one arriving late can tell whether its page is
// still the one shown.
void HeroStrengthenWnd::Connect(Page key) {
    HeroPage& page = PageOf(key);
    page.HeroGrowSpCal = _heroGrowSpCal;
    // A page updates itself. If its reply or time-out comes while another page is shown, that one is updated, too.
    page.UpdateHeroAction = {this, [this, key](Ref<BattleUnit> hero) {
        UpdateHero(hero);
        if (key != _nowPage) UpdatePage();
    }};
    // A hidden page may report a hero other than the one on screen, so in that case the current
    // hero's figures are shown instead.
    page.UpdateBattlePowerAction = {this, [this, key](Ref<BattleUnit> hero) { UpdateBattlePowerAndTips(key == _nowPage ? hero : Hero()); }};
    page.ClickItemAction = {this, &HeroStrengthenWnd::ClickItem};
    page.ShowStartAction = {this, [this, key] { StrengthenShowStart(key); }};
    page.ShowEndAction = {this, &HeroStrengthenWnd::StrengthenShowEnd};
    page.PlayerHeroVoice = {this, &HeroStrengthenWnd::PlayHeroVoice};
    if (std::optional<Way> kind = InfoOf(key).Raises)
        page.OpenStrengthenAllPreview = {this, [this, kind] { OpenHeroStrengthenAllPreview({*kind}); }};
}

void HeroStrengthenWnd::LockPotentials() {
    const int32_t leastLevel = GetParameter(ParameterDefine::HeroStimulatePotential_PlayerLvLimit);
    // Shown below the required level only: with a limit of 30, a player of level 29 sees the lock
    // and one of level 30 does not. A click on it tells the level needed.
    _potentialLockBtn->Show(Service<Character>().Level() < leastLevel);
    _potentialLockBtn->Click.Add({this, [leastLevel] { AlertMessage::Create(FormatString(kPotentialLockedText, leastLevel)); }});
}

void HeroStrengthenWnd::BindButtons() {
    auto bind = [this](const Handle<Button>& button, auto click) { button->Click.Add({this, click}); };
    bind(_leftArrow, [this] { Step(-1); });
    bind(_rightArrow, [this] { Step(1); });
    // Reads the page at the time of the click, so one handler serves all pages.
    bind(_helpBtn, [this] { HelpWnd::CreateWithDispersionGuideCheck(InfoOf(_nowPage).Help, /*noneOpen=*/true); });
    bind(_heroBookBtn, [this] { HeroBookWnd::Create({.TarType = HeroBookWndType::Hero, .Parameter = HeroId()}); });
    bind(_heroQuestBtn, [this] { HeroQuestWnd::Create(HeroId(), {this, [this] { UpdateBattlePowerAndTips(Hero()); }}); });
    bind(_heroViewBtn, [this] {
        // A hero without a book entry opens nothing.
        if (Row<HeroBookSetting> book = Tables().HeroBook.Find(HeroId())) HeroViewWnd::Create(book, /*useSkeleton=*/false);
    });
    bind(_sdBtn, [this] {
        if (!Hero()) return Log::Info("Hero is null.");
        SDAppreciationWnd::Create(Hero());
    });
    // Both buttons do the same. For a fully strengthened hero, the call ends in a message instead
    // of the preview.
    for (const Handle<Button>& button : {_strengthenAllBtn, _strengthenAllMaxBtn})
        bind(button, [this] { OpenHeroStrengthenAllPreview({Way::Level, Way::Skill, Way::Favorability}); });
}

// Pages.

void HeroStrengthenWnd::SetPage(Page page) {
    // Must be read before `_nowPage` is overwritten below.
    const bool wasWide = _nowPage == Page::PotentialStimulation;
    const bool isWide = page == Page::PotentialStimulation;
    _nowPage = page;
    _tabs.Select(page);
    // Without a hero UpdatePage never fills the page, so it is hidden rather than left with empty
    // content.
    if (!Hero()) _tabs.Shown()->Hide();
    _strengthenAllArea->Show(!isWide);
    _sdArea->Show(!isWide);
    // The picture moves only when the potential page is entered or left. From Lv to Skill both
    // flags are false and it stays where it is.
    if (isWide || wasWide) _heroPicMoveTween->Play(isWide);
}

void HeroStrengthenWnd::ClickTab(Page page) {
    // A click on the open tab must not reload the page.
    if (page == _nowPage) return;
    SetPage(page);
    UpdatePage();
    ShowHelpOnFirstVisit(InfoOf(page).Help);
}

void HeroStrengthenWnd::UpdatePage() {
    if (Hero()) PageOf(_nowPage).UpdateData(Hero());
}

// The hero.

void HeroStrengthenWnd::Step(int32_t step) {
    // A negative result is raised to 0. If the index stays the same, the next line returns, so the
    // voice is not cut off and nothing is loaded again.
    const int32_t index = std::max(WrapStep(_heroIndex, static_cast<int32_t>(_heroes.Count()), step), 0);
    if (index == _heroIndex) return;
    _heroIndex = index;
    _voice->Stop();
    ChangeHero();
}

// Swaps the list's entry for the unit the manager holds now, since the list may have been made
// before the hero last changed. If the manager has none, the old entry stays.
void HeroStrengthenWnd::TakeStoredHero() {
    if (!Hero()) return;
    if (const Ref<BattleUnit> stored = UnitOf(Service<HeroManager>().GetHero(Hero()->UniqueId))) _heroes[_heroIndex] = stored;
}

// Lighter than ChangeHero: the page gets only UpdateItem, and the figures, name and totem are left
// alone. The stored hero is taken first so that the updates after it use current values.
void HeroStrengthenWnd::OnOutdated() {
    if (!Hero()) return;
    TakeStoredHero();
    PageOf(_nowPage).UpdateItem();
    UpdateBattlePowerAndTips(Hero());
    UpdateStrengthenAllBtns();
}

// Also copes with no hero: the name and totem become empty, and the rarity index is -1, as it is
// for a hero without a rarity.
void HeroStrengthenWnd::ChangeHero() {
    TakeStoredHero();
    const Ref<BattleUnit> hero = Hero();
    UpdatePage();
    ShowFigures(hero);
    _heroName->text = hero ? hero->Name : "";
    const int rarity = hero && hero->Rare != RareType::None ? RareIndex(hero->Rare) : -1;
    ShowOnly(_rareBgs, rarity);
    ShowOnly(_rareTotemFrames, rarity);
    UpdateBattlePowerAndTips(hero);
    UpdateStrengthenAllBtns();
    UpdateTotem(hero ? hero->TotemIconName : "");
    UpdateUpTags();
}

void HeroStrengthenWnd::ShowFigures(const Ref<BattleUnit>& hero) {
    const Ref<HeroData> record = hero ? Service<HeroManager>().GetHero(hero->UniqueId) : nullptr;
    _heroSDObj->SetData(HeroId(), {.Shadow = false});
    // Puts the calm face back, which may still be another one from a strengthening show of the
    // previous hero.
    _heroPicObj->ChangeFace("", kCalmFace);
    // Taken from the stored record, and off if there is none. Set before SetData, which loads the
    // picture.
    _heroPicObj->UseFaceMask = record && record->FaceMaskUse;
    _heroPicObj->SetData(HeroId(), /*useSkeleton=*/false);
}

void HeroStrengthenWnd::UpdateTotem(const Text& name) {
    ShowTotem(_totem, _totems, name, {.NativeSize = true});
}

void HeroStrengthenWnd::UpdateUpTags() {
    for (const PageInfo& page : kPages) {
        // A bonus is not advertised on a page the player cannot open yet. The lock button's
        // visibility serves as the record of that.
        const bool isLocked = page.Key == Page::PotentialStimulation && _potentialLockBtn->IsShown();
        _upTags[static_cast<size_t>(page.Key)]->Show(!isLocked && HasBonus(page.Key, *_heroGrowSpCal, HeroId()));
    }
}

// Exactly one of the two is visible. No hero counts as not finished.
void HeroStrengthenWnd::UpdateStrengthenAllBtns() {
    const bool isMax = Hero() && StrengthenAllPlan::IsStrengthenMax(*Hero());
    _strengthenAllBtn->Show(!isMax);
    _strengthenAllMaxBtn->Show(isMax);
}

void HeroStrengthenWnd::UpdateBattlePowerAndTips(const Ref<BattleUnit>& hero) {
    if (!hero) return;
    _battlePowerText->text = Format("{0}", hero->BattlePower);
    QuestCal::Memo memo;
    // Counts the quests whose reward can be claimed. With 3 of them the tip appears with the
    // number 3; with none the tip is hidden.
    const auto waiting =
        std::ranges::count_if(Service<QuestCal>().GetHeroShowXml(hero->Id, GData::ServerTime(), memo), &QuestCal::Listed::CanGet);
    _heroQuestTip->Show(waiting > 0);
    _heroQuestCount->text = Format("{0}", waiting);
    MainScreen::UpdateMainBarHeroPrompt();
}

// Each entry with the same unique id is replaced, even if another hero is on screen, so stepping
// back to it shows the new values.
void HeroStrengthenWnd::UpdateHero(const Ref<BattleUnit>& hero) {
    for (Ref<BattleUnit>& entry : _heroes) {
        if (hero && entry->UniqueId == hero->UniqueId) entry = hero;
    }
    // Compares pointers, which works because the loop has just put `hero` into the list. If it is
    // not the shown hero, the frame needs no change.
    if (Hero() != hero) return;
    UpdateBattlePowerAndTips(hero);
    UpdateStrengthenAllBtns();
}

// For changes made in the preview: no page knows of them, so the shown one must be filled again.
void HeroStrengthenWnd::UpdateHeroAfterStrenthen(Ref<BattleUnit> hero) {
    UpdateHero(hero);
    UpdatePage();
}

// Runs when a page begins to show its result. The favorability page gets a face of its own;
// StrengthenShowEnd undoes both the face and the movement.
void HeroStrengthenWnd::StrengthenShowStart(Page page) {
    _heroPicObj->ChangeFace("", page == Page::Favorability ? kTouchedFace : kProudFace);
    for (const Handle<PositionTween>& tween : _heroPicTweens) tween->Restart();
}

void HeroStrengthenWnd::StrengthenShowEnd() {
    _heroPicObj->ChangeFace("", kCalmFace);
    for (const Handle<PositionTween>& tween : _heroPicTweens) {
        // Stopped before the reset, so that a running tween cannot move the picture away from its
        // resting place again.
        tween->Stop();
        tween->SetValue({});
    }
}

void HeroStrengthenWnd::PlayHeroVoice(Row<VoiceSetting> xml, bool showLoading) {
    // While a voice is loading, a further request is dropped, not queued.
    if (!_voice->LoadingVoiceData()) _voice->PlayHeroVoice(xml, showLoading);
}

// Ways out.

void HeroStrengthenWnd::OpenHeroStrengthenAllPreview(const Array<Way>& defaultKinds) {
    // The null check must stay first, as the next line dereferences the hero.
    if (!Hero()) return Log::Warning("OriginHero is null");
    if (StrengthenAllPlan::IsStrengthenMax(*Hero())) return AlertMessage::Create(GetString(kAllDoneText));
    const HeroStrengthenAllPreview::OpenInfo info {
        Hero(), _heroGrowSpCal, {this, &HeroStrengthenWnd::UpdateHeroAfterStrenthen}, defaultKinds};
    if (_enablePreview2) return HeroStrengthenAllPreview2::Create(info);
    HeroStrengthenAllPreview::Create(info);
}

void HeroStrengthenWnd::ClickItem(Row<ItemSetting> itemXml) {
    ItemIntactInfoWnd::Create(itemXml, {this, &HeroStrengthenWnd::GoToSource});
}

// The shop gets the present list and index back unchanged. Neither return target carries
// `_backWndObj` on, so after coming back from a source, Back leads to the roster.
void HeroStrengthenWnd::GoToSource(GetWayType type, AnyRow setting) {
    // A battle changes heroes, so after one the list is made anew.
    Ref<ReturnTarget> back = type == GetWayType::ShopWnd ? ReturnTo(&Create, _nowPage, _heroes, _heroIndex, Ref<ReturnTarget>())
                                                         : ReturnTo(&Reopen, _nowPage, Hero()->UniqueId);
    _ways.Go(type, setting, back);
}

void HeroStrengthenWnd::Back() {
    if (!_backWndObj) return HeroSelectWnd::Create();
    // Passes the hero shown now, which after use of the arrows may differ from the one the screen
    // was opened with.
    _backWndObj->Reopen({.HeroId = HeroId()});
}

void HeroStrengthenWnd::OnBackKey() {
    // The page goes first: if it had a step of its own to take back, the window stays open.
    if (!PageOf(_nowPage).StepBack()) ScreenWindow::OnBackKey();
}

void HeroStrengthenWnd::HeroStrengthenWnd_Add_Favorability_ForGuide(uint32_t heroFavorabilityItemId) {
    _favorabilityPage->HeroStrengthenWnd_Add_Favorability_ForGuide(heroFavorabilityItemId);
}

void HeroStrengthenWnd::HeroStrengthenWnd_GoHeroBookWnd_ForGuide() {
    _favorabilityPage->HeroStrengthenWnd_GoHeroBookWnd_ForGuide();
}

}  // namespace game
