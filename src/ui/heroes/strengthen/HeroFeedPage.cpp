#include "ui/heroes/strengthen/HeroFeedPage.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "protocol/Heroes.h"
#include "state/extensions/HeroExtensions.h"
#include "state/heroes/HeroStrengthenManager.h"
#include "state/managers/HeroManager.h"
#include "ui/heroes/strengthen/Changes.h"
#include "ui/heroes/strengthen/HeroStrengthenPreview.h"
#include "ui/heroes/strengthen/PageParts.h"
#include "ui/shared/items/HeldItems.h"

namespace game {

COMPONENT_FIELDS(HeroFeedPage, _infoArea, _maxArea, _expItems, _growthBar, _tipArea, _showResultParent, _tipText, _previewBtn,
                 _strengthenAllBtns, _showResultTemplate)

static constexpr uint32_t kOpensSkillText = 427, kNoNextLevelText = 437, kNoStockText = 438;

void HeroPage::UpdateHeroAfterStrenthen(const Ref<BattleUnit>& hero) {
    if (IsShowing(*hero)) UpdateData(hero);
    UpdateHeroAction(hero);
}

Ref<HeroData> HeroPage::OriginHeroData() const {
    return _originHero ? Service<HeroManager>().GetHero(_originHero->UniqueId) : nullptr;
}

Ref<BattleUnit> HeroPage::StoredHero() const {
    const Ref<BattleUnit> stored = UnitOf(OriginHeroData());
    return stored ? stored : _originHero;
}

HeroPrices HeroPage::Prices() const {
    return {Tables(), *HeroGrowSpCal, GData::ServerTime(), _originHero->Id};
}

void HeroPage::Speak(const BattleUnit& hero, VoiceUse use) const {
    const Array<Row<VoiceSetting>> lines = Service<HeroManager>().GetVoiceXmls(hero.Id, {use});
    if (!lines.IsEmpty()) PlayerHeroVoice(lines.First(), /*showLoading=*/false);
}

bool ShowRefusal(HeroStrengthenResultType result) {
    if (result == HeroStrengthenResultType::Success) return false;
    AlertWnd::Create(Text(), HeroExtensions::ToMessage(result));
    return true;
}

void HeroFeedPage::Init() {
    _previewBtn->Click.Add({this, &HeroFeedPage::ClickPreviewBtn});
    for (const Handle<Button>& button : _strengthenAllBtns) button->Click.Add(OpenStrengthenAllPreview);
    for (uint32_t i = 0; i < SlotCount(); ++i) {
        _expItems[i]->Initialize(AmountOfOnce(i));
        _expItems[i]->ClickItemAction = ClickItemAction;
        BindSlot(*_expItems[i]);
    }
}

void HeroFeedPage::EndShows() {
    if (_showResults.IsEmpty()) return;
    for (const Handle<HeroStrengthenShowResult>& show : std::exchange(_showResults, {})) {
        if (show) show->Delete();
    }
    ShowEndAction();
}

HeroGrowth HeroFeedPage::Growth() const {
    return {Tables(), _traits.Kind};
}

int64_t HeroFeedPage::WithBonus(int64_t exp) const {
    return HeroGrowSpCal->GetGrowSpValue(Growth().GrowSpType(), GData::ServerTime(), _originHero->Id, exp);
}

Array<Row<ItemSetting>> HeroFeedPage::SlotItems() const {
    return ItemsWith(Growth().Feature());
}

void HeroFeedPage::UpdateData(const Ref<BattleUnit>& hero) {
    CutHold();
    if (!IsShowing(*hero)) EndShows();
    _originHero = hero;
    const Array<Row<ItemSetting>> items = SlotItems();
    for (uint32_t i = 0; i < SlotCount(); ++i)
        _expItems[i]->SetData(i < items.Count() ? items[i] : nullptr, [this](int64_t exp) { return WithBonus(exp); });
    SetFakeData();
    const bool isMax = _fakeHeroData && IsCopyAtCap();
    _maxArea->Show(isMax);
    _infoArea->Show(!isMax);
}

void HeroFeedPage::UpdateExpItem() {
    for (const Handle<HeroStrengthenExpItem>& slot : _expItems) slot->Reset();
}

void HeroFeedPage::SetFakeData() {
    _fakeHeroData = PreviewCopy(OriginHeroData());
    _fakeHero = _originHero;
    UpdateExpItem();
    ShowCopy();
}

void HeroFeedPage::ResetData() {
    SetFakeData();
    UpdateBattlePowerAction(_originHero);
}

void HeroFeedPage::ShowCopy() {
    const HeroGrowth growth = Growth();
    // Shown for a hero who is not owned: level 1, or the highest rank or favourability.
    HeroData stranger {.HeroId = _originHero->Id, .BreakthroughLevel = _originHero->BreakthroughLevel};
    if (_traits.Kind != HeroStrengthenKind::Level) growth.Level(stranger) = growth.Cap(stranger);
    _growthBar->SetData(_traits.Kind, _fakeHeroData ? *_fakeHeroData : stranger);
    _tipText->text = _fakeHeroData ? NextTip(growth.Level(*_fakeHeroData)) : "";
    _tipArea->Show(!_tipText->text.IsEmpty());
}

Text HeroFeedPage::NextTip(int32_t level) const {
    const Array<Ref<SkillInfo>> skills = OpenedSkills(*_fakeHero, _traits.Kind, level, level + 1);
    return skills.IsEmpty() ? "" : FormatString(kOpensSkillText, skills.Last()->Xml().Name);
}

bool HeroFeedPage::IsCopyAtCap() const {
    return Growth().IsAtCap(*_fakeHeroData);
}

// The server rounds the bonus once for all items of a request, so a step gains the difference of two totals.
int64_t HeroFeedPage::GainOf(const ExpItemObj& slot, uint32_t before, uint32_t after) const {
    const int64_t each = slot.AddExp() / slot.AddAmountOfOnce;
    return WithBonus(each * after) - WithBonus(each * before);
}

// Stops at the cap, since the server also takes items that go past it.
uint32_t HeroFeedPage::PiecesOfStep(const ExpItemObj& slot) const {
    const HeroGrowth growth = Growth();
    const uint32_t used = slot.UseAmount();
    HeroData fed = *_fakeHeroData;
    uint32_t pieces = 0;
    while (pieces < slot.AddAmountOfOnce && !growth.IsAtCap(fed)) {
        growth.Add(fed, GainOf(slot, used + pieces, used + pieces + 1));
        ++pieces;
    }
    return pieces;
}

FeedPage::Then HeroFeedPage::Feed(const ExpItemObj& slot, uint32_t pieces) {
    const HeroGrowth growth = Growth();
    _levelBeforeStep = growth.Level(*_fakeHeroData);
    growth.Add(*_fakeHeroData, GainOf(slot, slot.UseAmount() - pieces, slot.UseAmount()));
    if (growth.Level(*_fakeHeroData) == _levelBeforeStep) return Then::GoOn;
    _fakeHero = UnitOf(_fakeHeroData);
    UpdateBattlePowerAction(_fakeHero);
    return SendsAtOnce(_levelBeforeStep) ? Then::SendNow : Then::GoOn;
}

void HeroFeedPage::ShowStep() {
    ShowCopy();
    ShowResult({.Show = _traits.Show, .OldLevel = _levelBeforeStep, .MaxLevel = Growth().Cap(*_fakeHeroData), .NewHero = _fakeHero});
}

void HeroFeedPage::SendFed(const ExpItemObj& slot) {
    Ref<HeroData> hero = OriginHeroData();
    const bool isAtCap = !hero || Growth().IsAtCap(*hero);
    if (isAtCap || slot.UseAmount() == 0) {
        AlertWnd::Create(isAtCap ? _traits.AtCapText : kNoStockText);
        return ResetData();
    }
    Send(HeroStrengthenManager::ToStrengthenProtocol(_traits.Kind, hero->UniqueId, slot.ItemId(), {}, slot.UseAmount(), 0));
}

void HeroFeedPage::Send(const Ref<C2M_HeroStrengthen>& request) {
    Ask(this, request, &HeroFeedPage::StrengthenCallBack, _addExpLock, {.TimeOut = {this, &HeroFeedPage::ResetData}});
}

void HeroFeedPage::StrengthenCallBack(Ref<M2C_HeroStrengthen> recv) {
    if (ShowRefusal(recv->Result)) return ResetData();
    if (!recv->UpdateHero) return Log::Warning(Format("M2C_HeroStrengthen{0} UpdateHero is null.", _traits.NameInLog));
    Strengthened(recv->OldHero, UnitOf(recv->UpdateHero));
}

void HeroFeedPage::ShowResult(const HeroStrengthenShowResult::Step& step) {
    Handle<HeroStrengthenShowResult> show = _showResults.Emplace(Duplicate(_showResultTemplate, _showResultParent));
    show->Play(step, {this, &HeroFeedPage::ShowResultEnd});
    ShowStartAction();
}

void HeroFeedPage::ShowResultEnd(Handle<HeroStrengthenShowResult> result) {
    if (_showResults.Last() == result) ShowEndAction();
    _showResults.RemoveIf([&](const Handle<HeroStrengthenShowResult>& show) { return show == result; });
}

void HeroFeedPage::ClickPreviewBtn() {
    if (!_fakeHeroData || IsAtEnd()) {
        AlertWnd::Create(kNoNextLevelText);
    } else {
        HeroStrengthenPreview::Create(_traits.Kind, _fakeHeroData);
    }
}

}  // namespace game
