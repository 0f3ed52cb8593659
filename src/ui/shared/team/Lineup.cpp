#include "ui/shared/team/Lineup.h"

#include "core/Tables.h"
#include "protocol/records/Expeditions.h"
#include "rules/battle/BattleUnit.h"
#include "rules/events/ActivityAdd.h"
#include "rules/expeditions/ExpeditionRows.h"
#include "state/extensions/EquipExtensions.h"
#include "state/managers/ActivityAddManager.h"
#include "state/managers/EquipManager.h"
#include "state/managers/HeroManager.h"
#include "state/managers/StageManager.h"
#include "state/managers/TeamManager.h"
#include "state/teams/TeamClearShowData.h"

namespace game {

namespace {

constexpr uint32_t kTeamNumberText = 6001;

Guid TakeBestPiece(Row<EquipSetting> wanted, std::set<Guid>& used) {
    if (!wanted) return {};
    Ref<EquipData> best;
    for (const Ref<EquipData>& piece : Service<EquipManager>().Datas()) {
        if (piece->EquipId != wanted->Id || used.contains(piece->UniqueId)) continue;
        if (!best || piece->Level > best->Level) best = piece;
    }
    if (!best) return {};
    used.insert(best->UniqueId);
    return best->UniqueId;
}

/// False when the place stays empty.
bool Place(Lineup& lineup, int32_t position, const Ref<HeroData>& hero, const TeamRules& rules) {
    if (!hero || position < 1 || position > MaxPosition) return false;
    if (rules.CheckOtherWaveAction(hero->UniqueId) > 0) {
        lineup.HasSkipped = true;
        return false;
    }
    lineup.Heros.at(position - 1) = New(BattleUnit(Tables(), hero));
    return true;
}

}  // namespace

HeroEligibility HeroEligibility::InStage(Row<StageSetting> stageXml, uint32_t heroId) {
    const bool usable = StageManager::HeroCanInStage(stageXml, heroId);
    return {.Usable = usable, .Banned = !usable};
}

HeroEligibility TeamRules::EligibilityOf(const BattleUnit& hero) const {
    return CheckBanAction(hero.Id, hero.UniqueId);
}

float TeamRules::GetHeroStrengthenExpAdd(uint32_t heroId) const {
    return ShowStageAdd ? Service<ActivityAddManager>().GetActivityAddStageAdd().Hero_Stage_SkillExp_Ratio(heroId) : 1;
}

Lineup FitClearWave(const Ref<TeamClearWaveData>& wave, std::set<Guid>& usedEquips, const TeamRules& rules) {
    Lineup lineup;
    if (!wave) return lineup;
    for (int32_t position = 1; position <= MaxPosition; ++position) {
        auto theirs = std::ranges::find_if(wave->Heros, [&](const Ref<TeamClearHeroData>& hero) { return hero->Position == position; });
        if (theirs == wave->Heros.end()) continue;
        const Ref<HeroData> own = Service<HeroManager>().GetHero((*theirs)->HeroId);
        if (!Place(lineup, position, own, rules)) continue;
        const auto [weapon, accessory, amulet] = PickEquipRows((*theirs)->EquipIds);
        lineup.Equips.at(position - 1) = {own->UniqueId, TakeBestPiece(weapon, usedEquips), TakeBestPiece(accessory, usedEquips),
                                          TakeBestPiece(amulet, usedEquips)};
    }
    return lineup;
}

Lineup CopyStageTeam(const Ref<TeamData>& team, const TeamRules& rules) {
    Lineup lineup;
    if (!team) return lineup;
    for (const Ref<TeamMemberData>& member : team->Members) {
        if (!member) continue;
        if (!Place(lineup, member->Position, Service<HeroManager>().GetHero(member->HeroId), rules)) continue;
        lineup.Equips.at(member->Position - 1) = {member->HeroId, member->EquipId1, member->EquipId2, member->EquipId3};
    }
    return lineup;
}

Ref<TeamClearWaveData> ClearWaveOf(const TeamClearShowData& record, int32_t wave) {
    return wave >= 1 && std::cmp_less_equal(wave, record.HeroWaves().Count()) ? record.HeroWaves()[wave - 1] : nullptr;
}

EquipRows PickEquipRows(const Array<uint32_t>& equipIds) {
    EquipRows picked;
    for (uint32_t id : equipIds) {
        Row<EquipSetting> row = Tables().Equip.Find(id);
        if (!row) continue;
        Row<EquipSetting>& place = picked.at(static_cast<size_t>(EquipExtensions::ToShowType(row->Kind)));
        if (!place) place = row;
    }
    return picked;
}

EquipRows EquipRowsOf(const EditEquipData& worn) {
    auto rowOf = [](const Guid& id) {
        const Ref<EquipData> piece = Service<EquipManager>().GetData(id);
        return piece ? Tables().Equip.Find(piece->EquipId) : nullptr;
    };
    return {rowOf(worn.Equip1), rowOf(worn.Equip2), rowOf(worn.Equip3)};
}

Ref<BattleUnit> OwnUnit(const Guid& heroUid) {
    const Ref<HeroData> hero = Service<HeroManager>().GetHero(heroUid);
    return hero ? New(BattleUnit(Tables(), hero)) : nullptr;
}

Text StageTeamName(uint32_t team) {
    const Ref<TeamData> stored = Service<TeamManager>().GetTeam(team);
    return stored && !stored->TeamName.IsEmpty() ? stored->TeamName : FormatString(kTeamNumberText, team);
}

uint32_t ExpeditionTeamOf(Row<ExpeditionSetting> expeditionXml) {
    return expeditionXml->EffectType == ExpeditionEffectType::None ? ExpeditionTeamData::NormalTeam : expeditionXml->Id;
}

}  // namespace game
