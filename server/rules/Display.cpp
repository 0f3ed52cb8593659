#include "protocol/Shops.h"
#include "rules/heroes/HeroRows.h"
#include "server/Samples.h"
#include "settings/SmallRows.h"

namespace server {
namespace {

using enum M2C_SetMainWndAniSet::ResultType;

void RequireHero(Player& player, uint32_t heroId) {
    if (heroId == 0) return;
    Require(player.Tables.HeroBook.Find(heroId), No_HeroBook_Xml_Datas);
    Require(player.Hero(heroId), No_Hero_Datas);
}

void RequireBackground(Player& player, uint32_t id) {
    using enum MainBgSetting::OpenContType;
    if (id == 0) return;
    Row<MainBgSetting> row = Require(player.Tables.MainBg.Find(id), DateError);
    if (row->OpenCond == ClearStage) Require(player.HasPassed(row->OpenCondPar), DateError);
    if (row->OpenCond == BuyShop) Require(Find(player.Get<M2C_LoadShop>()->Datas, &ShopData::ShopId, row->OpenCondPar), DateError);
}

void Store(Player& player, const MainWndAniSetData& set) {
    MainWndAniSetData& stored =
        *player.FindOrAdd(player.Get<M2C_LoadAccountExtension>()->MainWndAniSets, &MainWndAniSetData::SetId, set.SetId);
    stored = set;
    stored.AccountId = player.Id();
}

void SetMainWndAniSet(Player& player, const C2M_SetMainWndAniSet& request, M2C_SetMainWndAniSet& reply) {
    const int32_t amount = std::max(player.Parameter<int32_t>(ParameterDefine::MainWndAniSetAmount), 1);
    for (const Ref<MainWndAniSetData>& set : request.AniSets) {
        Require(set && set->SetId >= 0 && set->SetId < amount, DateError);
        Require(set->HeroSets.Count() <= player.Parameter(ParameterDefine::MainWndAniSetSubAmount), DateError);
        RequireHero(player, set->HeroId);
        RequireBackground(player, set->MainBgId);
        for (const Ref<MainWndAniSetHeroData>& slot : set->HeroSets) RequireHero(player, Require(slot, DateError)->HeroId);
        Store(player, *set);
    }
    reply.MainWndAniSets = player.Get<M2C_LoadAccountExtension>()->MainWndAniSets;
}

/// The late player has a second set: a hero at the highest rank, and so animated, between two friends.
void ArrangeHome(Player& player, Sample sample) {
    constexpr uint32_t kHall = 1, kFireflies = 5;
    if (sample != Sample::Late) return;
    const Array<Ref<HeroData>>& heroes = player.Heroes();
    HeroData& star = *heroes.Last();
    star.RankLevel = player.Parameter<int32_t>(ParameterDefine::Hero_Max_Rank_Level);
    auto slot = [](int32_t setNum, const HeroData& hero, int32_t x, float size) {
        return New<MainWndAniSetHeroData>({.SetId = 1, .SetNum = setNum, .HeroId = hero.HeroId, .PosX = x, .Size = size});
    };
    Store(player, {.SetId = 0, .MainBgId = kHall, .HeroId = heroes.First()->HeroId});
    Store(player, {.SetId = 1,
                   .MainBgId = kFireflies,
                   .HeroId = star.HeroId,
                   .AniSetType = MainAniSetType::Skeleton,
                   .HeroSets = {slot(1, star, 0, 1), slot(2, *heroes[1], -200, 0.66f), slot(3, *heroes[2], 200, 0.66f)}});
}

const Rules rules {SetMainWndAniSet};
const OnSample onSample {ArrangeHome};

}  // namespace
}  // namespace server
