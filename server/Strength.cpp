#include "server/Strength.h"

#include "libs/utilities/Probability.h"
#include "rules/battle/BattleRows.h"
#include "rules/equips/EquipProcess.h"
#include "rules/equips/EquipRows.h"
#include "rules/heroes/HeroRows.h"

namespace server {

void AddHeroes(Player& player, const Strength& strength, Array<uint32_t> ids) {
    for (Row<HeroSetting> row : player.Tables.Hero) {
        if (!ids.Contains(row->Id)) ids.Add(row->Id);
    }
    for (uint32_t i = 0; i < strength.Heroes; ++i) {
        HeroData& hero = *player.AddHero(ids[i % ids.Count()]);
        // The first team is the best; the other heroes have room to grow.
        auto upTo = [&](int32_t best) { return i < kTeamSize ? best : Probability::GetRandomInt(1, best); };
        hero.Level = upTo(strength.HeroLevel);
        hero.RankLevel = upTo(strength.Rank);
        hero.FavorabilityLevel = upTo(2 * strength.Rank - 1);
        for (Row<HeroBreakthroughMaterialSetting> step : player.Tables.HeroBreakthroughMaterial.Find(hero.HeroId)) {
            if (step->LimitLevel < hero.Level) ++hero.BreakthroughLevel;
        }
        for (const Ref<HeroSkill>& skill : hero.Skills) {
            skill->Level = std::clamp(player.Tables.Skill.Find(skill->SkillId)->MaxLevel, 1, hero.RankLevel);
        }
    }
}

void AddEquips(Player& player, const Strength& strength, uint32_t firstRow) {
    const Rows<EquipSetting> rows = player.Tables.Equip.All();
    for (uint32_t i = 0; i < strength.Equips; ++i) {
        const EquipSetting& row = *rows[(firstRow + i) % rows.Count()];
        EquipData& piece = *player.AddEquip(row.Id);
        piece.Level = Probability::GetRandomInt(1, std::clamp(strength.HeroLevel / 2, 1, row.GetMaxLevel(row.RankLimit)));
        while (row.GetMaxLevel(piece.Rank) < piece.Level) ++piece.Rank;
    }
}

void FormTeam(Player& player, uint8_t members) {
    auto team = New<TeamData>({.UniqueId = player.NewId(), .AccountId = player.Id(), .Team = 1});
    Array<Ref<EquipData>> spare = player.Equips();
    std::ranges::stable_sort(spare, std::greater(),
                             [&](const Ref<EquipData>& piece) { return player.Tables.Equip.Find(piece->EquipId)->Rare; });
    auto take = [&](EquipKind kind) {
        for (uint32_t i = 0; i < spare.Count(); ++i) {
            const Ref<EquipData> piece = spare[i];
            if (player.Tables.Equip.Find(piece->EquipId)->Kind != kind) continue;
            spare.RemoveAt(i);
            return piece->UniqueId;
        }
        return Guid();
    };
    for (uint8_t position = 1; position <= members; ++position) {
        const HeroData& hero = *player.Heroes()[position - 1];
        const ArmsType arms = player.Tables.Hero.Find(hero.HeroId)->Arms;
        team->Members.Add(New<TeamMemberData>({.UniqueId = player.NewId(),
                                               .TeamId = team->UniqueId,
                                               .Position = position,
                                               .HeroId = hero.UniqueId,
                                               .EquipId1 = take(HeroArmsToEquipKind(arms)),
                                               .EquipId2 = take(EquipKind::Accessory),
                                               .EquipId3 = take(EquipKind::Amulet)}));
    }
    player.Get<M2C_LoadTeam>()->Teams.Add(team);
}

}  // namespace server
