#pragma once

#include "ui/shared/equipment/EquipActions.h"
#include "ui/shared/screens/ScreenWindow.h"
#include "ui/shared/ways/GetWayRouter.h"
#include "ui/widgets/tabs/TabSet.h"

namespace game {

class BattleEquip;
class EquipInfoPanel;
class EquipObj;
class EquipStrengthenEnchantPage;
class EquipStrengthenLvPage;
class EquipStrengthenRankUpPage;
class EquipStrengthenShowResult;
class HelpBtn;
class ResShowObj;
struct ItemSetting;

/// Strengthens and enchants a piece of gear. Its pages report each change of the piece; the window then shows the page that is due.
class EquipStrengthenWnd final : public ScreenWindow {
    COMPONENT(EquipStrengthenWnd)

public:
    enum class Page : uint8_t { StrengthenAndRankUp, Enchant };
    struct OpenInfo {
        Ref<BattleEquip> Equip;
        Page OpenPage = Page::StrengthenAndRankUp;
        Ref<ReturnTarget> BackInfo;
    };

    static const WindowSetup Setup;
    static void Create(const OpenInfo& openInfo);
    /// For `ReturnTo`. If the piece is gone, `EquipSelectWnd` opens.
    static void Reopen(const OpenInfo& openInfo);
    void SetData(const OpenInfo& openInfo);
    OpenInfo ToOpenInfo() const { return {_equip, _tabs.Selected(), CameFrom()}; }

protected:
    void OnOutdated() override;
    void Back() override;

private:
    Handle<EquipInfoPanel> _equipInfo;
    Handle<EquipObj> _onAnvil;
    Handle<EquipStrengthenLvPage> _equipStrengthenLvPage;
    Handle<EquipStrengthenRankUpPage> _equipStrengthenRankUpPage;
    Handle<EquipStrengthenEnchantPage> _equipStrengthenenchantPage;
    Handle<EquipStrengthenShowResult> _showResultTemplate;
    Handle<SceneObject> _strengthenAndRankUpArea, _maxPage, _enchantArea, _noEnchantPage, _resultParent;
    Array<Handle<TabButtonObj>> _tabBtns;
    Handle<HelpBtn> _helpBtn;
    Handle<ResShowObj> _moneyResShowObj;

    TabSet<Page> _tabs;
    EquipActions _actions;
    GetWayRouter _ways;
    Ref<BattleEquip> _equip;  // as last reported; during a hold, the copy that is fed

    void BindPages();
    void UpdatePage(Page page);
    /// `refresh` also fills a level page that is already shown, which drops a hold.
    void ShowStrengthenPage(bool refresh);
    void ShowEnchantPage();
    void UpdateEquipInfo();

    void UpdateEquip(Ref<BattleEquip> equip);
    void ShowLvResult(int32_t oldLevel, Ref<BattleEquip> equip);
    void ShowRankUpResult(Ref<BattleEquip> equip);
    void ClickLockEquip();
    void ShowLock();
    void ClickItem(Row<ItemSetting> itemXml);
    void GoToSource(GetWayType type, AnyRow xml);
};

}  // namespace game
