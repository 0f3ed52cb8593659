/*
 * Builds the stage screen of a material event from its settings row: music, scenery, shop counters
 * and a tab for each listed area that has a row. SetData makes a single way back and passes it to
 * both the shop buttons and Fill, so both lead back to the same event. Assets has to name the
 * pictures that SetData and AddAreas later fetch with Loaded.
 */
#include "ui/arrive/ArriveBrushMaterialWnd.h"

#include "core/Widgets.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/shops/ShopRows.h"
#include "ui/arrive/ArriveScenery.h"
#include "ui/shop/ShopWnd.h"
#include "ui/widgets/counters/ResShowObj.h"
#include "ui/widgets/loading/PicturePath.h"

namespace game {

COMPONENT_FIELDS(ArriveBrushMaterialWnd, _scenery, _titleText, _resShowObjs, _areaTemplate)
const WindowSetup ArriveBrushMaterialWnd::Setup {.Template = "Assets/Bundles/GUI/ArriveBrushMaterialWnd/ArriveBrushMaterialWnd",
                                                 .On = Layer::Main};

void ArriveBrushMaterialWnd::Create(Row<ArriveBrushMaterialSetting> xml, const std::optional<OpenStageMapInfo>& info) {
    Open<ArriveBrushMaterialWnd>(xml, info);
}

Array<Text> ArriveBrushMaterialWnd::Assets(Row<ArriveBrushMaterialSetting> xml, const std::optional<OpenStageMapInfo>&) {
    Array<Text> paths = ArriveLook::Of(*xml).Paths();
    for (const Text& picture : xml->AreaStagePics) paths.Add(PicturePath(picture));
    return paths;
}

void ArriveBrushMaterialWnd::SetData(Row<ArriveBrushMaterialSetting> xml, const std::optional<OpenStageMapInfo>& info) {
    PlayEventMusic(xml->BGM);
    _scenery->SetData(ArriveLook::Of(*xml), [this](const Text& path) { return Loaded<AssetObject>(path); });
    _titleText->text = xml->Name;
    const Ref<ReturnTarget> wayBack = ReturnTo(&OpenAfterBattle, xml);
    SetRes(*xml, wayBack);
    AddAreas(*xml);
    Fill(info, wayBack);
}

// Tabs are appended and earlier ones stay, so a second run would add them again.
void ArriveBrushMaterialWnd::AddAreas(const ArriveBrushMaterialSetting& xml) {
    for (size_t i = 0; i < xml.AreaStageIds.Count(); ++i) {
        const Row<StageAreaSetting> area = Tables().StageArea.Find(xml.AreaStageIds[i]);
        if (!area) continue;
        // Ids and pictures pair up by index, and a skipped area doesn't shift the rest. With areas
        // 7, 8, 9 and pictures a, b, where 8 has no row, 7 gets a and 9 gets an empty name, not b.
        const Text picture = i < xml.AreaStagePics.Count() ? xml.AreaStagePics[i] : "";
        Handle<ArriveBrushMaterialAreaObj> tab = _areaTabs.Emplace(Duplicate(_areaTemplate, _areaTemplate->Object().Parent()));
        tab->Show();
        tab->SetArea(area, Loaded<Sprite>(PicturePath(picture)));
    }
}

void ArriveBrushMaterialWnd::SetRes(const ArriveBrushMaterialSetting& xml, const Ref<ReturnTarget>& wayBack) {
    // The layout fixes the number of counters. With three counters and one shop tab, the last two
    // are hidden; tabs beyond the last counter are ignored.
    for (size_t i = 0; i < _resShowObjs.Count(); ++i) {
        const Row<ShopTabSetting> tab = i < xml.ShopTabIds.Count() ? Tables().ShopTab.Find(xml.ShopTabIds[i]) : nullptr;
        _resShowObjs[i]->Show(bool(tab));
        if (!tab) continue;
        _resShowObjs[i]->SetData(tab->TarItemId, {this, [wayBack, id = tab->Id] { ShopWnd::Create(id, wayBack); }}, tab->Id);
    }
}

}  // namespace game
