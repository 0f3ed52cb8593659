/*
 * Lets the player level, rank up and enchant one piece of gear, held in _equip. SetData binds the
 * three pages and the tabs; selecting a tab runs UpdatePage, which fills the page that is due. The
 * pages report a changed piece through UpdateEquip, while changes from elsewhere arrive in
 * OnOutdated, which reads the stored piece again. Both end in ShowStrengthenPage or
 * ShowEnchantPage, so the choice of page is made in one place.
 */
#include "ui/equipment/EquipStrengthenWnd.h"

#include "core/LogManager.h"
#include "core/Widgets.h"
#include "rules/battle/BattleEquip.h"
#include "ui/equipment/EquipSelectWnd.h"
#include "ui/equipment/strengthen/EquipStrengthenEnchantPage.h"
#include "ui/equipment/strengthen/EquipStrengthenLvPage.h"
#include "ui/equipment/strengthen/EquipStrengthenRankUpPage.h"
#include "ui/equipment/strengthen/EquipStrengthenShowResult.h"
#include "ui/items/ItemIntactInfoWnd.h"
#include "ui/shared/equipment/EquipInfoBlocks.h"
#include "ui/widgets/buttons/HelpBtn.h"
#include "ui/widgets/counters/Currency.h"
#include "ui/widgets/counters/ResShowObj.h"
#include "ui/widgets/icons/EquipObj.h"

namespace game {

COMPONENT_FIELDS(EquipStrengthenWnd, _equipInfo, _onAnvil, _equipStrengthenLvPage, _equipStrengthenRankUpPage, _equipStrengthenenchantPage,
                 _showResultTemplate, _strengthenAndRankUpArea, _maxPage, _enchantArea, _noEnchantPage, _resultParent, _tabBtns, _helpBtn,
                 _moneyResShowObj)
const WindowSetup EquipStrengthenWnd::Setup {.Template = "Assets/Bundles/GUI/EquipStrengthenWnd/EquipStrengthenWnd", .On = Layer::Main};

void EquipStrengthenWnd::Create(const OpenInfo& openInfo) {
    // SetData reads the id of the piece, so null must stop here.
    if (!openInfo.Equip) return LogManager::LogWarning("BattleEquip is null.");
    Open<EquipStrengthenWnd>(openInfo);
}

void EquipStrengthenWnd::SetData(const OpenInfo& openInfo) {
    Ref<BattleEquip> owned = OwnedEquip(openInfo.Equip->UniqueId());
    // The stored piece is preferred, as the one passed in may be out of date; that one serves only
    // if no stored piece is found.
    _equip = owned ? owned : openInfo.Equip;
    SetWayBack(openInfo.BackInfo);
    _moneyResShowObj->SetData(MoneyItemId());
    _onAnvil->SetData(_equip->Xml);
    _equipInfo->Initialize({this, &EquipStrengthenWnd::ClickLockEquip});
    UpdateEquipInfo();
    BindPages();
    _tabs.Bind(_tabBtns, {{Page::StrengthenAndRankUp}, {Page::Enchant}});
    // Set before Select, which thereby shows the first page. The pages must be bound by then.
    _tabs.OnShow = {this, &EquipStrengthenWnd::UpdatePage};
    _tabs.Select(openInfo.OpenPage);
}

// The pages are of different types, so a generic function gives them the callbacks they share,
// before Initialize runs. Only levelling and ranking up have results to show.
void EquipStrengthenWnd::BindPages() {
    auto bind = [this](const auto& page) {
        page->UpdateInfoAction = {this, &EquipStrengthenWnd::UpdateEquip};
        page->ClickItemAction = {this, &EquipStrengthenWnd::ClickItem};
        page->Initialize();
    };
    bind(_equipStrengthenLvPage);
    bind(_equipStrengthenRankUpPage);
    bind(_equipStrengthenenchantPage);
    _equipStrengthenLvPage->ShowResultAction = {this, &EquipStrengthenWnd::ShowLvResult};
    _equipStrengthenRankUpPage->ShowResultAction = {this, &EquipStrengthenWnd::ShowRankUpResult};
}

void EquipStrengthenWnd::Back() {
    EquipSelectWnd::Create();
}

void EquipStrengthenWnd::UpdatePage(Page page) {
    const bool isEnchant = page == Page::Enchant;
    _strengthenAndRankUpArea->Show(!isEnchant);
    _enchantArea->Show(isEnchant);
    if (isEnchant) {
        ShowEnchantPage();
    } else {
        ShowStrengthenPage(/*refresh=*/true);
    }

    // Each tab has its own help group, so the first visit to each is noted separately.
    const auto help = isEnchant ? WndGroupValueType::EquipStrengthenWnd_Enchant : WndGroupValueType::EquipStrengthenWnd_StrengthenAndRankUp;
    _helpBtn->SetGroup(help);
    ShowHelpOnFirstVisit(help);
}

void EquipStrengthenWnd::ShowStrengthenPage(bool refresh) {
    // Levels come before ranks. At level 15 of 20 the level page shows; at 20 of 20 with rank 1 of
    // 3 the rank page; at 20 of 20 with rank 3 of 3 only the notice that nothing is left.
    const bool canLevel = _equip->Level() < _equip->MaxLevel();
    const bool canRank = !canLevel && _equip->Rank() < _equip->MaxRank();
    // A visible level page is left alone when it reported the change itself. If it was hidden, as
    // after a rank-up that raised the highest level, it must be filled before it shows.
    if (canLevel && (refresh || !_equipStrengthenLvPage->IsShown())) _equipStrengthenLvPage->UpdateData(_equip);
    if (canRank) _equipStrengthenRankUpPage->UpdateData(_equip);
    _equipStrengthenLvPage->Show(canLevel);
    _equipStrengthenRankUpPage->Show(canRank);
    _maxPage->Show(!canLevel && !canRank);
}

void EquipStrengthenWnd::ShowEnchantPage() {
    const bool hasSlots = _equip->EnchantFieldAmount() > 0;
    _equipStrengthenenchantPage->Show(hasSlots);
    _noEnchantPage->Show(!hasSlots);
    // Without slots there is nothing to fill, and the notice stands in for the page.
    if (hasSlots) _equipStrengthenenchantPage->UpdateData(_equip);
}

void EquipStrengthenWnd::UpdateEquipInfo() {
    _equipInfo->SetData(_equip);
    ShowLock();
}

void EquipStrengthenWnd::UpdateEquip(Ref<BattleEquip> equip) {
    _equip = std::move(equip);
    UpdateEquipInfo();
    if (_tabs.Selected() == Page::Enchant) return ShowEnchantPage();
    ShowStrengthenPage(/*refresh=*/false);
}

void EquipStrengthenWnd::ShowLvResult(int32_t oldLevel, Ref<BattleEquip> equip) {
    // Each result gets its own copy of the template. The old level is passed along because the
    // piece already has the new one.
    Duplicate(_showResultTemplate, _resultParent)->ShowLv(oldLevel, *equip);
}

void EquipStrengthenWnd::ShowRankUpResult(Ref<BattleEquip> equip) {
    Duplicate(_showResultTemplate, _resultParent)->ShowRankUp(*equip);
}

void EquipStrengthenWnd::ClickLockEquip() {
    // Only the lock is redrawn afterwards, so the pages keep what the player has set.
    _actions.ToggleLock(_equip->UniqueId(), {this, &EquipStrengthenWnd::ShowLock});
}

// Reads the stored piece: the reported one may be older than the last press on the lock.
void EquipStrengthenWnd::ShowLock() {
    _equipInfo->RefreshLock(OwnedEquip(_equip->UniqueId()));
}

void EquipStrengthenWnd::ClickItem(Row<ItemSetting> itemXml) {
    ItemIntactInfoWnd::Create(itemXml, {this, &EquipStrengthenWnd::GoToSource});
}

void EquipStrengthenWnd::GoToSource(GetWayType type, AnyRow xml) {
    // ToOpenInfo carries the open tab and the earlier way back, so the chain of windows survives
    // the detour. Reopen is used because the piece may be gone by then.
    _ways.Go(type, xml, ReturnTo(&EquipStrengthenWnd::Reopen, ToOpenInfo()));
}

void EquipStrengthenWnd::OnOutdated() {
    const Ref<BattleEquip> owned = OwnedEquip(_equip->UniqueId());
    if (!owned) return CloseWnd();
    // This must come before _equip is replaced: the level page is still feeding its own copy, and
    // a refresh would break that off.
    if (_equipStrengthenLvPage->IsFeeding()) return;
    _equip = owned;
    UpdateEquipInfo();
    if (_tabs.Selected() == Page::Enchant) {
        ShowEnchantPage();
    } else {
        // The change came from outside the page, so even a visible level page is filled again.
        ShowStrengthenPage(/*refresh=*/true);
    }
    _equipStrengthenenchantPage->AskAgain();
}

}  // namespace game
