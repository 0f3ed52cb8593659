#include "ui/heroes/HeroSelectGrowSpWnd.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/ResultTexts.h"
#include "core/extensions/WordSprites.h"
#include "protocol/Heroes.h"
#include "rules/battle/BattleUnit.h"
#include "rules/heroes/HeroRows.h"
#include "state/managers/Character.h"
#include "state/managers/HeroManager.h"
#include "ui/heroes/info/HeroSheet.h"
#include "ui/widgets/icons/HeroObj.h"
#include "ui/widgets/icons/HeroPictures.h"
#include "ui/widgets/time/Countdown.h"

namespace game {

COMPONENT_FIELDS(HeroSelectGrowSpSlot, _heroObj, MaskObj, SelectMaskObj, MaskText)
COMPONENT_FIELDS(HeroSelectGrowSpCell, _heroObj, ChoseMask, MaxObj, SelectObj, ChoseMaskText)
COMPONENT_FIELDS(HeroSelectGrowSpCheckWnd, _heroObj, _iconTrans, _sureBtn)
COMPONENT_FIELDS(HeroSelectGrowSpWnd, _heroAtlas, _title, _time, _sureBtn, _heroJoinBtn, _heroNoJoinBtn, _sureBtnMask, _slotParent, _detail,
                 _slotTemplate, _cellTemplate, _scroller, _selectHeroIcon, _head, _skills)
const WindowSetup HeroSelectGrowSpCheckWnd::Setup {.Template = "Assets/Bundles/GUI/HeroSelectGrowSpWnd/HeroSelectGrowSpCheckWnd"};
const WindowSetup HeroSelectGrowSpWnd::Setup {.Template = "Assets/Bundles/GUI/HeroSelectGrowSpWnd/HeroSelectGrowSpWnd"};

namespace {

constexpr uint32_t kTitleText = 322, kEndText = 324, kSavedText = 328, kChosenText = 330, kLevelNeededText = 331;
const ResultTexts<M2C_SetHeroSelectGrowSp> kSetHeroSelectGrowSp {Run(M2C_SetHeroSelectGrowSp::ResultType::Load_Db_Fail, 341, 9)};

bool CheckHeroMax(const BattleUnit& hero) {
    return HeroManager::IsHeroMaxLevelWithBreakthrough(hero) && HeroManager::IsHeroMaxRank(hero) &&
           HeroManager::IsHeroMaxSkillLevelAll(hero) && HeroManager::IsHeroMaxFavorabilityLevel(hero);
}

void ShowOwnedHero(HeroObj& icon, uint32_t heroId) {
    icon.SetData(Service<HeroManager>().GetHero(heroId));
    icon.SetLvActive(true);
}

}  // namespace

bool CanBeSupported(uint32_t heroId, uint32_t groupId) {
    Row<HeroSetting> hero = Tables().Hero.Find(heroId);
    return hero && hero->SelectGrowSpActivityIds.Contains(groupId);
}

bool CanSupportAnother() {
    const HeroManager& heroes = Service<HeroManager>();
    const uint32_t groupId = HeroManager::GetSelectGrowSpId();
    const Array<uint32_t> saved = heroes.GetSelectGrowSpHeroIds(groupId);
    if (std::cmp_greater_equal(saved.Count(), HeroManager::GetSelectGrowSpMaxNum(groupId, Service<Character>().Level()))) return false;
    return std::ranges::any_of(heroes.Datas(), [&](const Ref<HeroData>& hero) {
        return CanBeSupported(hero->HeroId, groupId) && !saved.Contains(hero->HeroId) && !CheckHeroMax(BattleUnit(Tables(), hero));
    });
}

Array<GrowSpSlot> GrowSpSlots(const Array<Row<HeroSelectGrowSpSetting>>& tiers, int32_t playerLevel, const Array<uint32_t>& saved,
                              const Array<uint32_t>& chosen) {
    using enum GrowSpSlot::Status;
    Array<uint32_t> heroes = saved;
    heroes.AddRange(chosen);
    Array<GrowSpSlot> slots;
    size_t open = 0;
    for (Row<HeroSelectGrowSpSetting> tier : tiers) {
        const bool isByLevel = tier->ConditionType == HeroSelectGrowSpConditionType::玩家等級;  // nothing else unlocks a tier
        for (int32_t i = 0; i < tier->SelectNum; ++i) {
            if (!isByLevel || std::cmp_less(playerLevel, tier->ConditionTarget)) {
                slots.Add({.NowStatus = Lock, .LevelNeeded = isByLevel ? std::optional(tier->ConditionTarget) : std::nullopt});
            } else {
                slots.Add({.NowStatus = open < saved.Count() ? IsUse : CanUse, .HeroId = open < heroes.Count() ? heroes[open] : 0});
                ++open;
            }
        }
    }
    return slots;
}

void HeroSelectGrowSpSlot::SetData(const GrowSpSlot& slot, Action<uint32_t> click) {
    _heroObj->Initialize({this, [click](HeroObj& icon, Icon::ActionType) { click(icon.Xml->Id); }});
    ShowOwnedHero(*_heroObj, slot.HeroId);
    SelectMaskObj->Show(slot.NowStatus == GrowSpSlot::Status::IsUse);
    MaskObj->Show(slot.NowStatus == GrowSpSlot::Status::Lock);
    MaskText->text = slot.LevelNeeded ? FormatString(kLevelNeededText, *slot.LevelNeeded) : Text("-");
}

void HeroSelectGrowSpCell::SetData(uint32_t heroId, bool isFullyGrown, const Text& mask) {
    _heroObj->SetData(Tables().Hero.Find(heroId));
    MaxObj->Show(isFullyGrown);
    ChoseMask->Show(!mask.IsEmpty());
    ChoseMaskText->text = mask;
}

void HeroSelectGrowSpCell::OnClick(Action<> click) {
    _heroObj->OnClick(std::move(click));
}

void HeroSelectGrowSpCheckWnd::Create(Array<uint32_t> heroIds, Action<> actionBack) {
    Open<HeroSelectGrowSpCheckWnd>(actionBack, heroIds);
}

void HeroSelectGrowSpCheckWnd::SetData(const Array<uint32_t>& heroIds) {
    _heroIds = heroIds;
    ShowHeroes();
    _sureBtn->Click.Add({this, [this] { Answer(); }});
}

void HeroSelectGrowSpCheckWnd::ShowHeroes() {
    _heroes.Fill(_heroIds, _heroObj, _iconTrans, [](uint32_t heroId, HeroObj& icon) { ShowOwnedHero(icon, heroId); });
}

void HeroSelectGrowSpWnd::Create(Action<> actionBack) {
    if (uint32_t groupId = HeroManager::GetSelectGrowSpId()) Open<HeroSelectGrowSpWnd>(groupId, actionBack);
}

void HeroSelectGrowSpWnd::SetData(uint32_t groupId, Action<> actionBack) {
    _groupId = groupId;
    _actionBack = std::move(actionBack);
    _heroSelectGrowSpSettings = Tables().HeroSelectGrowSp.Find(groupId);
    _showDatas.Rule = Picks::One;
    _showDatas.Init(_scroller, _cellTemplate,
                    {this, [this](const Ref<BattleUnit>& hero, HeroSelectGrowSpCell& cell) { FillCell(*hero, cell); }});
    _showDatas.OnChange = {this, &HeroSelectGrowSpWnd::SetInfo};
    _heroJoinBtn->Click.Add({this, &HeroSelectGrowSpWnd::Join});
    _heroNoJoinBtn->Click.Add({this, [this] { Leave(_showDatas.Chosen()->Id); }});
    _sureBtn->Click.Add({this, &HeroSelectGrowSpWnd::SureBtnClick});
    ShowCampaign();
    UpdateWnd();
}

Array<GrowSpSlot> HeroSelectGrowSpWnd::Slots() const {
    return GrowSpSlots(_heroSelectGrowSpSettings, Service<Character>().Level(), _useHeroes, _addHeroes);
}

void HeroSelectGrowSpWnd::ShowCampaign() {
    _title->text = FormatString(kTitleText, Slots().Count());
    const DateTime end = _heroSelectGrowSpSettings.IsEmpty() ? DateTime() : _heroSelectGrowSpSettings.First()->EndTime;
    _time->text = end == DateTime() ? Text("") : FormatString(kEndText, GameTimeText(end));
}

void HeroSelectGrowSpWnd::UpdateWnd() {
    _useHeroes = Service<HeroManager>().GetSelectGrowSpHeroIds(_groupId);
    const Guid shownId = _showDatas.Chosen() ? _showDatas.Chosen()->UniqueId : Guid();
    Array<Ref<BattleUnit>> heroes = OwnedHeroUnits();
    heroes.RemoveIf([this](const Ref<BattleUnit>& hero) { return !CanBeSupported(hero->Id, _groupId); });
    const auto stillListed = std::ranges::find(heroes, shownId, [](const Ref<BattleUnit>& hero) { return hero->UniqueId; });
    Array<Ref<BattleUnit>> shown;
    if (!heroes.IsEmpty()) shown.Add(stillListed == heroes.end() ? heroes.First() : *stillListed);
    // `CanJoin` looks for room beside those who have been added again.
    for (uint32_t heroId : std::exchange(_addHeroes, {})) {
        const auto hero = std::ranges::find(heroes, heroId, [](const Ref<BattleUnit>& unit) { return unit->Id; });
        if (hero != heroes.end() && CanJoin(**hero)) _addHeroes.Add(heroId);
    }
    _showDatas.Update(std::move(heroes), std::move(shown));
    SetInfo();
    UpdateChoice();
}

void HeroSelectGrowSpWnd::UpdateChoice() {
    _selectObjs.Fill(Slots(), _slotTemplate, _slotParent, [this](const GrowSpSlot& slot, HeroSelectGrowSpSlot& view) {
        view.SetData(slot, {this, &HeroSelectGrowSpWnd::Leave});
    });
    _sureBtnMask->Show(_addHeroes.IsEmpty());
    _showDatas.Grid().Refresh();
    UpdateAddBtn();
}

void HeroSelectGrowSpWnd::SetInfo() {
    const Ref<BattleUnit> hero = _showDatas.Chosen();
    _detail->Show(bool(hero));
    if (!hero) return;
    SetSprite(_selectHeroIcon, _heroAtlas, HeroPicName(hero->Id));
    _head->SetData(*hero, HeroManager::HeroMaxLevel(hero->Id, hero->BreakthroughLevel), "04");
    _skills->SetData(*hero);
    UpdateAddBtn();
}

void HeroSelectGrowSpWnd::UpdateAddBtn() {
    const Ref<BattleUnit> hero = _showDatas.Chosen();
    _heroJoinBtn->Show(hero && CanJoin(*hero));
    _heroNoJoinBtn->Show(hero && _addHeroes.Contains(hero->Id));
}

void HeroSelectGrowSpWnd::FillCell(const BattleUnit& hero, HeroSelectGrowSpCell& cell) const {
    Text mask;
    if (_useHeroes.Contains(hero.Id)) {
        mask = GetString(kSavedText);
    } else if (_addHeroes.Contains(hero.Id)) {
        mask = GetString(kChosenText);
    }
    cell.SetData(hero.Id, CheckHeroMax(hero), mask);
}

bool HeroSelectGrowSpWnd::CanJoin(const BattleUnit& hero) const {
    auto isFree = [](const GrowSpSlot& slot) { return slot.NowStatus == GrowSpSlot::Status::CanUse && slot.HeroId == 0; };
    return !_useHeroes.Contains(hero.Id) && !_addHeroes.Contains(hero.Id) && !CheckHeroMax(hero) && std::ranges::any_of(Slots(), isFree);
}

void HeroSelectGrowSpWnd::Join() {
    if (!CanJoin(*_showDatas.Chosen())) return;
    _addHeroes.Add(_showDatas.Chosen()->Id);
    UpdateChoice();
}

void HeroSelectGrowSpWnd::Leave(uint32_t heroId) {
    _addHeroes.RemoveIf([heroId](uint32_t id) { return id == heroId; });
    UpdateChoice();
}

void HeroSelectGrowSpWnd::SureBtnClick() {
    if (_addHeroes.IsEmpty()) return;
    HeroSelectGrowSpCheckWnd::Create(_addHeroes, {this, [this] {
        Ask(this, New<C2M_SetHeroSelectGrowSp>({.GroupId = _groupId, .SelectHeroIds = _addHeroes}),
            &HeroSelectGrowSpWnd::SetHeroSelectGrowSpRecv, _busy);
    }});
}

void HeroSelectGrowSpWnd::SetHeroSelectGrowSpRecv(Ref<M2C_SetHeroSelectGrowSp> reply) {
    if (kSetHeroSelectGrowSp.ShowError(reply)) return;
    _showDatas.Grid().StartOver();
    UpdateWnd();
    _actionBack();
}

}  // namespace game
