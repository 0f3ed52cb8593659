#include "ui/draw/details/DrawCardDetailWnd.h"

#include "core/Widgets.h"
#include "rules/items/ItemRows.h"
#include "ui/draw/DrawOffers.h"

namespace game {

COMPONENT_FIELDS(PoolDetailWindow, _scroller, _title, _contemt, _tabBtns, _probObj, _infoObj, _noteObj, _probTrans, _probTemplate)
COMPONENT_FIELDS(DrawCardDetailWnd, _rProb, _srProb, _ssrProb, _slotTemplate)
COMPONENT_FIELDS(DrawCardItemEquipDetailWnd, _slotTemplate)
const WindowSetup DrawCardDetailWnd::Setup {.Template = "Assets/Bundles/GUI/DrawCardWnd/DrawCardDetailWnd", .On = Layer::Front};
const WindowSetup DrawCardItemEquipDetailWnd::Setup {.Template = "Assets/Bundles/GUI/DrawCardWnd/DrawCardItemEquipDetailWnd",
                                                     .On = Layer::Front};

/// Logs an error and returns 0 for a banner without a way to draw.
static uint32_t PoolOf(const DrawCardSetting& banner) {
    if (!banner.DrawSets.IsEmpty()) return banner.DrawSets.First().Draw_Treasure_Id;
    Log::Error("drawCardXml.DrawSets.Count <= 0");
    return 0;
}

void ShowPoolDetails(Row<DrawCardSetting> drawCardXml) {
    const uint32_t pool = PoolOf(*drawCardXml);
    if (!Tables().Treasures.Find(pool)) return;
    if (HoldsOnlyHeroes(pool)) return DrawCardDetailWnd::Create(drawCardXml);
    DrawCardItemEquipDetailWnd::Create(drawCardXml);
}

void PoolDetailWindow::SetData(Row<DrawCardSetting> drawCardXml) {
    ShowPool(drawCardXml->Name, drawCardXml->RuleDescription, PoolOdds::Of(PoolOf(*drawCardXml)));
}

void PoolDetailWindow::ShowPool(const Text& title, const Text& notes, PoolOdds odds) {
    using enum DrawCardDetailTabType;
    _title->text = title;
    _contemt->text = notes;
    PrepareOdds(odds);
    _showDatas = odds.Entries;
    _lines.Fill(_showDatas, _probTemplate, _probTrans, [](const PoolEntry& entry, DrawCardDetailProbObj& line) { line.SetData(entry); });
    _tabs.Bind(_tabBtns, {{Prob}, {Info}, {Note}});
    _tabs.OnShow = {this, &PoolDetailWindow::TabBtnBack};
    _tabs.Select(Prob);
}

void PoolDetailWindow::TabBtnBack(DrawCardDetailTabType tab) {
    _probObj->Show(tab == DrawCardDetailTabType::Prob);
    _infoObj->Show(tab == DrawCardDetailTabType::Info);
    _noteObj->Show(tab == DrawCardDetailTabType::Note);
    if (tab != DrawCardDetailTabType::Info) return;
    if (std::exchange(_infoReload, true)) return;
    ShowContents(_showDatas);
}

void DrawCardDetailWnd::Create(Row<DrawCardSetting> drawCardXml) {
    Open<DrawCardDetailWnd>(drawCardXml);
}

void DrawCardDetailWnd::PrepareOdds(PoolOdds& odds) {
    odds.KeepHeroes();
    _rProb->text = ChanceText(odds.ChanceOf(RareType::R));
    _srProb->text = ChanceText(odds.ChanceOf(RareType::SR));
    _ssrProb->text = ChanceText(odds.ChanceOf(RareType::SSR));
}

void DrawCardDetailWnd::ShowContents(const Array<PoolEntry>& entries) {
    _grid.Init(_scroller, _slotTemplate,
               [](const PoolEntry& entry, DrawCardDetailCellHero& slot) { slot.SetDataForDraw(entry, /*showProb=*/true); });
    _grid.Show(entries);
}

void DrawCardItemEquipDetailWnd::Create(Row<DrawCardSetting> drawCardXml) {
    Open<DrawCardItemEquipDetailWnd>(drawCardXml);
}

void DrawCardItemEquipDetailWnd::ShowContents(const Array<PoolEntry>& entries) {
    _grid.Init(_scroller, _slotTemplate, [](const PoolEntry& entry, DrawCardItemEquipDetailCellObj& slot) { slot.SetData(entry); });
    _grid.Show(entries);
}

}  // namespace game
