#include "ui/draw/details/PoolOdds.h"

#include "core/Widgets.h"
#include "engine/log/Log.h"
#include "rules/battle/BattleUnit.h"
#include "rules/equips/EquipRows.h"
#include "rules/heroes/HeroRows.h"
#include "rules/items/ItemRows.h"
#include "state/managers/HeroManager.h"
#include "ui/heroes/info/HeroInfoWnd.h"
#include "ui/widgets/cards/HeroMediumObj.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/stats/ShareOf.h"

namespace game {

COMPONENT_FIELDS(DrawCardDetailProbObj, _name, _prob, _pickUp)
COMPONENT_FIELDS(DrawCardDetailCellHero, _heroMediumObj, _probObj, _pickUp, _prob, _haves)
COMPONENT_FIELDS(DrawCardItemEquipDetailCellObj, _superIcon, _prob, _pickUp, _haveHeroNoTag)

namespace {

constexpr uint32_t kPercent = 10115, kNameOfSSR = 10117, kNameOfSR = 10118, kNameOfR = 10119;

std::optional<float> ChanceIn(int64_t weight, int64_t total) {
    return total == 0 ? std::nullopt : std::optional(ShareOf(weight, total));
}

/// Heroes, items and equipment each have their own enumeration of rarities.
template <class Rare>
Text WithRarity(const Text& name, Rare rare) {
    if (rare == Rare::SSR) return FormatString(kNameOfSSR, name);
    if (rare == Rare::SR) return FormatString(kNameOfSR, name);
    return rare == Rare::R ? FormatString(kNameOfR, name) : name;
}

Text NameOf(const TreasureSetting& row) {
    if (row.ArticleType == ArticleType::Item) {
        if (Row<ItemSetting> item = Tables().Item.Find(row.ArticleId)) return WithRarity(item->Name, item->Rank);
    } else if (row.ArticleType == ArticleType::Equip) {
        if (Row<EquipSetting> equip = Tables().Equip.Find(row.ArticleId)) return WithRarity(equip->Name, equip->Rare);
    } else if (row.ArticleType == ArticleType::Hero) {
        const Row<HeroBookSetting> book = Tables().HeroBook.Find(row.ArticleId);
        if (Row<HeroSetting> hero = Tables().Hero.Find(row.ArticleId)) return WithRarity(book ? book->FullName : Text(), hero->Rare);
    }
    return {};
}

}  // namespace

PoolOdds PoolOdds::Of(Array<Row<TreasureSetting>> rows) {
    std::ranges::stable_sort(rows, {}, [](Row<TreasureSetting> row) { return row->Sort; });
    PoolOdds odds;
    for (Row<TreasureSetting> row : rows) odds.TotalWeight += row->Weights;
    for (Row<TreasureSetting> row : rows) odds.Entries.Add({row, ChanceIn(row->Weights, odds.TotalWeight)});
    return odds;
}

PoolOdds PoolOdds::Of(uint32_t treasureGroup) {
    return Of(Tables().Treasures.Find(treasureGroup));
}

void PoolOdds::KeepHeroes() {
    Entries.RemoveIf([](const PoolEntry& entry) {
        const bool isHero = entry.Xml->ArticleType == ArticleType::Hero;
        if (isHero && Tables().Hero.Find(entry.Xml->ArticleId)) return false;
        Log::Error(isHero ? "heroXml != Null" : "ArticleType != ArticleType.Hero");
        return true;
    });
}

std::optional<float> PoolOdds::ChanceOf(RareType rare) const {
    int64_t weight = 0;
    for (const PoolEntry& entry : Entries) {
        const Row<HeroSetting> hero = entry.Xml->ArticleType == ArticleType::Hero ? Tables().Hero.Find(entry.Xml->ArticleId) : nullptr;
        if (hero && hero->Rare == rare) weight += entry.Xml->Weights;
    }
    return ChanceIn(weight, TotalWeight);
}

Text ChanceText(std::optional<float> chance) {
    return chance ? FormatString(kPercent, Format("{0:0.00}", *chance * 100)) : Text();
}

void DrawCardDetailProbObj::SetData(const PoolEntry& entry) {
    _name->text = NameOf(*entry.Xml);
    _prob->text = ChanceText(entry.Chance);
    _pickUp->Show(entry.Xml->IsPickUp());
}

void DrawCardDetailCellHero::OnCreated() {
    _heroMediumObj->OnClick({this, [this] { HeroInfoWnd::Create(_heroId); }});
}

void DrawCardDetailCellHero::SetDataForDraw(const PoolEntry& entry, bool showProb) {
    _heroId = entry.Xml->ArticleId;
    const Ref<HeroData> hero = HeroManager::CreateHero(Tables().Hero.Find(_heroId), 1);
    _heroMediumObj->SetDataForDraw(hero ? New(BattleUnit(Tables(), hero)) : nullptr);
    _probObj->Show(showProb && hero);
    _prob->text = ChanceText(entry.Chance);
    _pickUp->Show(entry.Xml->IsPickUp());
    const bool isOwned = bool(Service<HeroManager>().GetHero(_heroId));
    _haves[0]->Show(showProb && isOwned);
    _haves[1]->Show(showProb && !isOwned);
}

void DrawCardItemEquipDetailCellObj::SetData(const PoolEntry& entry) {
    _xml = entry.Xml;
    _superIcon->InitIcon({this, [this](SuperIcon& icon, SuperIconActionType type) {
        if (_xml->ArticleType != ArticleType::Hero) return SuperIcon::ShowTip(icon, type);
        if (type == SuperIconActionType::Click) HeroInfoWnd::Create(_xml->ArticleId);
    }});
    _superIcon->SetData(_xml);
    _prob->text = ChanceText(entry.Chance);
    _pickUp->Show(_xml->IsPickUp());
    _haveHeroNoTag->Show(_xml->ArticleType == ArticleType::Hero && !Service<HeroManager>().GetHero(_xml->ArticleId));
}

}  // namespace game
