#include "ui/home/bar/TabPrompts.h"

#include "core/EnvironmentValue.h"
#include "core/GData.h"
#include "core/Tables.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "libs/utilities/Json.h"
#include "rules/draw/DrawCardRows.h"
#include "rules/events/ActivityAdd.h"
#include "rules/shops/ShopRows.h"
#include "settings/ParameterSetting.h"
#include "settings/SmallRows.h"
#include "state/managers/ActivityAddManager.h"
#include "state/managers/HeroManager.h"
#include "state/managers/ShopManager.h"
#include "state/quests/QuestCal.h"
#include "ui/heroes/HeroSelectGrowSpWnd.h"
#include "ui/heroes/book/BookContents.h"
#include "ui/shared/shop/ShopCatalog.h"

namespace game {

namespace {

constexpr uint32_t kHeroExpBonus = 2044, kFreeDraw = 2045, kExchangeEnds = 2046, kExpeditionBonus = 2059;

struct StageTagData {
    NX::Text Text, StartTimeStr, EndTimeStr;
    RECORD(StageTagData)

    bool IsOpen(DateTime utcNow) const {
        DateTime start, end;
        if (!DateTime::TryParse(StartTimeStr, start) || !DateTime::TryParse(EndTimeStr, end)) {
            throw FormatError(Format("\"{0}\" to \"{1}\" is no span of time.", StartTimeStr, EndTimeStr));
        }
        return Settings::GameToUtc(start) <= utcNow && utcNow <= Settings::GameToUtc(end);
    }
};
RECORD_FIELDS("StageTagData", StageTagData, Text, StartTimeStr, EndTimeStr)

Array<Text> AnnouncedStageTags() {
    Array<Text> texts;
    const Text json = EnvironmentValue(EnvironmentVariableDefine::MainBarStageTagShow);
    if (json.IsEmpty()) return texts;
    try {
        for (const StageTagData& tag : FromJson<Array<StageTagData>>(json)) {
            if (tag.IsOpen(GData::ServerTime())) texts.Add(tag.Text);
        }
        return texts;
    } catch (const std::exception& fault) {
        Log::Error(Format("MainBarStageTagShow cannot be read. {0}", fault.what()));
        return {};
    }
}

Array<Ref<ActivityAddData>> Bonuses(ActivityAddType type) {
    Array<Ref<ActivityAddData>> bonuses = Service<ActivityAddManager>().GetActivityAddStageAdd().CheckDatas;
    bonuses.RemoveIf([&](const Ref<ActivityAddData>& bonus) { return bonus->AddType != type; });
    return bonuses;
}

bool IsFreeToday(const DrawSet& set) {
    Row<ShopSetting> offer = set.DrawType == DrawCardCostType::Shop ? Tables().Shop.Find(set.Draw_Cost_Type_Id) : nullptr;
    return offer && offer->Price == 0 && offer->LimitType == ShopLimitType::Day &&
           Service<ShopManager>().CanBuy(offer, GData::ServerTime());
}

bool IsListedExchange(const ShopTabSetting& tab) {
    return tab.TabType == ShopTabType::Exchange && tab.TabSubType != ShopSubTabType();
}

/// Asks `fits` only once for each kind of hero, since a player may own many of the same.
bool AnyKindOfHero(const std::function<bool(uint32_t heroId)>& fits) {
    const HeroManager& heroes = Service<HeroManager>();
    return std::ranges::any_of(heroes.Datas(),
                               [&](const Ref<HeroData>& hero) { return heroes.GetHero(hero->HeroId) == hero && fits(hero->HeroId); });
}

}  // namespace

Array<Text> TabPrompts::HeroTags() {
    const auto bonuses = Bonuses(ActivityAddType::Hero_Strengthen_Exp_Scale);
    auto latest = std::ranges::max_element(bonuses, {}, [](const Ref<ActivityAddData>& bonus) { return bonus->StartTime; });
    if (latest == bonuses.end() || (*latest)->AddParameter1 <= 1) return {};
    return {FormatString(kHeroExpBonus, (*latest)->AddParameter1)};
}

Array<Text> TabPrompts::StageTags() {
    Array<Text> texts = AnnouncedStageTags();
    if (!Bonuses(ActivityAddType::Expedition_Normal_Award_Add_Ratio).IsEmpty()) texts.Add(GetString(kExpeditionBonus));
    return texts;
}

Array<Text> TabPrompts::DrawTags(const Array<Row<DrawCardSetting>>& draws) {
    auto hasFreeSet = [](Row<DrawCardSetting> draw) { return std::ranges::any_of(draw->DrawSets, IsFreeToday); };
    return std::ranges::any_of(draws, hasFreeSet) ? Array {GetString(kFreeDraw)} : Array<Text>();
}

Array<Text> TabPrompts::ShopTags() {
    const DateTime now = GData::ServerTime(), never(DateTime::MaxTicks);
    DateTime firstEnd = never;
    for (Row<ShopTabSetting> tab : ShopManager::GetOpenShopTab(now)) {
        if (IsListedExchange(*tab) && tab->EndTime != DateTime()) firstEnd = std::min(firstEnd, tab->EndTime);
    }
    const auto days = static_cast<int32_t>((firstEnd - now).TotalDays());
    if (firstEnd == never || days > GetParameter(ParameterDefine::Main_Bar_Shop_Tag_Show_Before_Day)) return {};
    return {FormatString(kExchangeEnds, std::max(days, 1))};
}

bool TabPrompts::HeroTip() {
    if (CanSupportAnother()) return true;
    QuestCal::Memo memo;
    return AnyKindOfHero([&](uint32_t heroId) {
        return std::ranges::any_of(Service<QuestCal>().GetHeroShowXml(heroId, GData::ServerTime(), memo), &QuestCal::Listed::CanGet);
    });
}

bool TabPrompts::ShopTip() {
    return std::ranges::any_of(ShopManager::GetOpenShopTab(GData::ServerTime()), [](Row<ShopTabSetting> tab) {
        return (IsListedExchange(*tab) || tab->TabType == ShopTabType::Shop) && HasFreeTake(tab);
    });
}

bool TabPrompts::BookTip() {
    for (Row<WorldInfoSetting> info : Tables().WorldInfo) {
        if (IsWorldInfoOpen(info) && !PlayerPrefsManager::HadReadWorldInfo(info->Id)) return true;
    }
    if (PlayerPrefsManager::HadDesignationGetNew() || AnyKindOfHero(std::not_fn(&PlayerPrefsManager::HadReadHeroBook_HeroInfo)))
        return true;
    const HeroManager& heroes = Service<HeroManager>();
    return std::ranges::any_of(heroes.Datas(), [&](const Ref<HeroData>& hero) { return heroes.HaveHeroDialogTip(hero); });
}

}  // namespace game
