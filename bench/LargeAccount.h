#pragma once

#include "protocol/Equips.h"
#include "protocol/Heroes.h"
#include "protocol/Items.h"

/// The messages that load what a player owns at login.
namespace bench {

inline NX::Guid IdOf(uint32_t number) {
    NX::Guid id;
    for (uint8_t& byte : id.Bytes) byte = static_cast<uint8_t>((number = number * 1103515245 + 12345) >> 16);
    return id;
}

inline constexpr uint32_t kSkillsOfAHero = 4;

inline NX::Ref<protocol::M2C_LoadHero> MakeHeroes(uint32_t count) {
    auto message = NX::New<protocol::M2C_LoadHero>();
    for (uint32_t i = 0; i < count; ++i) {
        auto n = static_cast<int32_t>(i);
        auto hero =
            NX::New<protocol::HeroData>({.UniqueId = IdOf(i), .AccountId = IdOf(1u << 30), .HeroId = 1000 + i % 300, .Flag = i % 2});
        hero->Level = 1 + n % 120;
        hero->Exp = n * 1234;
        hero->FavorabilityLevel = 1 + n % 10;
        hero->FavorabilityExp = n * 17;
        hero->RankLevel = 1 + n % 6;
        hero->RankLevelExp = n * 3;
        hero->BreakthroughLevel = n % 5;
        hero->LastGuildCrusadeBatteTime = NX::DateTime(638000000000000000 + n, NX::DateTimeKind::Utc);
        hero->Hp_PotentialLevel = hero->Atk_PotentialLevel = hero->Def_PotentialLevel = n % 30;
        hero->Crit_PotentialLevel = hero->CritDamage_PotentialLevel = n % 20;
        hero->ARMS_Add = "1001#1002#1003";
        hero->FaceMaskUse = i % 2;
        for (uint32_t s = 0; s < kSkillsOfAHero; ++s) {
            hero->Skills.Add(NX::New<protocol::HeroSkill>({.UniqueId = IdOf(i * kSkillsOfAHero + s),
                                                           .HeroId = hero->UniqueId,
                                                           .SkillId = 20000 + i * kSkillsOfAHero + s,
                                                           .Level = 1 + n % 10,
                                                           .Proficiency = n * 5}));
        }
        message->Heros.Add(hero);
    }
    return message;
}

inline NX::Ref<protocol::M2C_LoadItem> MakeItems(uint32_t count) {
    auto message = NX::New<protocol::M2C_LoadItem>();
    for (uint32_t i = 0; i < count; ++i) {
        message->Datas.Add(NX::New<protocol::ItemData>({.UniqueId = IdOf(i), .AccountId = IdOf(1u << 30), .ItemId = i, .Amount = i * 7}));
    }
    return message;
}

inline NX::Ref<protocol::M2C_LoadEquip> MakeEquips(uint32_t count) {
    auto message = NX::New<protocol::M2C_LoadEquip>();
    for (uint32_t i = 0; i < count; ++i) {
        auto equip = NX::New<protocol::EquipData>({.UniqueId = IdOf(i), .AccountId = IdOf(1u << 30), .EquipId = i % 500, .Level = 10});
        for (int32_t e = 0; e < 3; ++e) {
            equip->Enchants.Add(NX::New<protocol::EquipEnchantData>(
                {.Id = IdOf(i + 5000), .EquipId = equip->UniqueId, .SettingIndex = e, .EffectValue = e * 5}));
        }
        message->Datas.Add(equip);
    }
    return message;
}

/// 2,000 heroes, items and pieces of equipment.
inline const std::vector<NX::Ref<protocol::ProtocolBase>>& LargeAccount() {
    static const std::vector<NX::Ref<protocol::ProtocolBase>> messages {MakeHeroes(400), MakeItems(800), MakeEquips(800)};
    return messages;
}

}  // namespace bench
