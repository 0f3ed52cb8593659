#pragma once

#include "libs/utilities/Format.h"
#include "protocol/Activities.h"
#include "server/GameServer.h"
#include "state/managers/HeroManager.h"
#include "tests/client/SampleClient.h"
#include "ui/heroes/HeroStrengthenWnd.h"
#include "ui/heroes/strengthen/Changes.h"

namespace game {

/// Liese has a growth bonus of her own, Blaze has none.
constexpr uint32_t kLiese = 10001, kBlaze = 10002;

inline Ref<HeroData> RecordOf(uint32_t heroId = kLiese) {
    return Service<HeroManager>().GetHero(heroId);
}

/// An event for all heroes, and the newest campaign for Liese.
inline void GiveEveryBonus(server::Player& player) {
    using enum ActivityAddType;
    for (auto [type, scale] : {std::pair {Hero_Strengthen_Exp_Scale, 1.5f},
                               {Hero_Strengthen_RankExp_Scale, 1.3f},
                               {Hero_Strengthen_FavorabilityExp_Scale, 1.1f},
                               {Hero_Strengthen_Skill_Discount_Scale, 0.7f}}) {
        player.Get<M2C_LoadActivityAdd>()->Datas.Add(New<ActivityAddData>(
            {.Id = player.NewId(), .AddType = type, .AddParameter1 = scale, .StartTime = player.Now, .EndTime = player.Now.AddDays(5)}));
    }
    player.FindOrAdd(player.Get<M2C_LoadHero>()->HeroSelectGrowSps, &HeroSelectGrowSpData::GroupId, HeroManager::GetSelectGrowSpId())
        ->Selects = Format("[{0}]", kLiese);
}

/// Takes Liese back to her beginnings, lets `change` move her on from there, and opens the window on her, with Blaze beside her.
inline void OpenPupil(SampleClient& client, HeroStrengthenWnd::Page page, const std::function<void(HeroData&)>& change = {},
                      const Ref<ReturnTarget>& back = {}) {
    client.Server.Change([&](server::Player& player) {
        HeroData& hero = *player.Hero(kLiese);
        hero.Level = hero.RankLevel = hero.FavorabilityLevel = 1;
        hero.BreakthroughLevel = 0;
        for (const Ref<HeroSkill>& skill : hero.Skills) skill->Level = 1;
        if (change) change(hero);
    });
    client.Settle();
    HeroStrengthenWnd::Create(page, {UnitOf(RecordOf(kLiese)), UnitOf(RecordOf(kBlaze))}, 0, back);
    client.Settle();
}

}  // namespace game
