#include "ui/items/TreasureInfoWnd.h"

#include "core/Widgets.h"
#include "rules/items/ItemRows.h"
#include "state/managers/HeroManager.h"
#include "ui/items/ItemInfoWnd.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/rewards/RewardName.h"
#include "ui/widgets/rewards/ShowTipInfo.h"

namespace game {

COMPONENT_FIELDS(TreasureInfoObj, _superIcon, _articleName, _prob)
COMPONENT_FIELDS(TreasureInfoWnd, _content, _scroller, _treasureInfoObjTemplate)
const WindowSetup TreasureInfoWnd::Setup {.Template = "Assets/Bundles/GUI/TreasureInfoWnd/TreasureInfoWnd"};

namespace {

constexpr uint32_t kOneOfText = 5106, kAllOfText = 5107, kNewHeroText = 5108;

/// For a treasure inside a treasure, `ShowTipInfo` would open a second list.
void IconActionBack(SuperIcon& icon, SuperIconActionType type) {
    if (type != SuperIconActionType::Click) return;
    if (Row<ItemSetting> item = icon.Xml.As<ItemSetting>()) return ItemInfoWnd::Create(item);
    ShowTipInfo::ShowWnd(icon.Xml);
}

}  // namespace

Text TreasureName(const TreasureSetting& xml) {
    switch (xml.ArticleType) {
        case ArticleType::Item: return ItemName(xml.ArticleId);
        case ArticleType::Equip: return RewardName(ShowGetType::Equip, xml.ArticleId);
        case ArticleType::Hero: return RewardName(ShowGetType::Hero, xml.ArticleId);
        default: return "";
    }
}

bool HoldsNewHero(const TreasureSetting& xml) {
    return xml.ArticleType == ArticleType::Hero && !Service<HeroManager>().GetHero(xml.ArticleId);
}

Text TreasureChanceText(int32_t weights, int32_t totalWeights) {
    if (totalWeights < 1) return "";
    const double percent = static_cast<float>(weights) / static_cast<float>(totalWeights) * 100;
    return Format("{0:0.##}%", std::nearbyint(percent * 100) / 100);
}

void TreasureInfoObj::InitObj() {
    _superIcon->InitIcon(&IconActionBack);
}

void TreasureInfoObj::SetData(const TreasureSetting& xml, int32_t totalWeights) {
    _superIcon->SetData(xml.ArticleType, xml.ArticleId, 0);
    const Text name = TreasureName(xml);
    if (xml.ArticleType == ArticleType::Item) {
        _articleName->text = FormatString(TextId("Popups.Amount"), name, xml.ArticleAmount);
    } else {
        _articleName->text = HoldsNewHero(xml) ? FormatString(kNewHeroText, name) : name;
    }
    _prob->text = TreasureChanceText(xml.Weights, totalWeights);
}

void TreasureInfoWnd::Create(Row<ItemSetting> itemXml) {
    const bool isDrawn = itemXml->ItemFeature == ItemFeature::RepeatTeasure || itemXml->ItemFeature == ItemFeature::WeightsTeasure;
    const uint32_t treasureId = itemXml->CanOpenTreasure() ? static_cast<uint32_t>(itemXml->Parameter1) : 0;
    Create(GetString(isDrawn ? kOneOfText : kAllOfText), treasureId);
}

void TreasureInfoWnd::Create(const Text& content, uint32_t treasureId) {
    Open<TreasureInfoWnd>(content, treasureId);
}

void TreasureInfoWnd::SetData(const Text& content, uint32_t treasureId) {
    _content->text = content;
    Array<Row<TreasureSetting>> treasureXmls = Empty;
    for (Row<TreasureSetting> xml : Tables().Treasures.Find(treasureId)) {
        treasureXmls.Add(xml);
        _totalWeights += xml->Weights;
    }
    _list.Init(_scroller, _treasureInfoObjTemplate,
               {this, [this](const Row<TreasureSetting>& xml, TreasureInfoObj& obj) { obj.SetData(*xml, _totalWeights); }});
    _list.OnNew = [](TreasureInfoObj& obj) { obj.InitObj(); };
    _list.Show(std::move(treasureXmls));
}

}  // namespace game
