#pragma once

#include "libs/utilities/Json.h"
#include "state/managers/HeroManager.h"
#include "state/managers/TeamManager.h"
#include "state/teams/TeamClearShowData.h"
#include "tests/client/SampleClient.h"
#include "ui/shared/team/Members.h"

namespace game {

/// The player's heroes by their number, from 0; the first five are the first stage team.
inline const HeroData& OwnHero(uint32_t index) {
    return *Service<HeroManager>().Datas()[index];
}
inline Members StageTeam(uint32_t team) {
    return MembersOf(Service<TeamManager>().GetTeam(team));
}

/// A hero in the record of a battle that was won. With 0 HP he has fallen.
inline Ref<TeamClearHeroData> ClearHero(uint8_t position, uint32_t heroId, Array<uint32_t> equipIds = Empty, int64_t hp = 100) {
    return New<TeamClearHeroData>(
        {.Position = position, .HeroId = heroId, .Level = 30, .RankLevel = 2, .EquipIds = std::move(equipIds), .Power = 1200, .HP = hp});
}
inline Ref<TeamClearData> ClearRecord(const Array<Array<Ref<TeamClearHeroData>>>& waves) {
    TeamClearWaveHeroInfoData info;
    for (const auto& heros : waves) info.Wavres.Add(New<TeamClearWaveData>({.Heros = heros}));
    return New<TeamClearData>({.PlayerLevel = 30, .WaveHeroInfo = ToJson(info)});
}

/// Presses a button in the first row of the open list of clear teams.
void PressInFirstRow(SampleClient& client, std::string_view button);
/// The entry of the open picker's grid that shows this hero or piece, scrolled into view.
Handle<Component> PickerEntry(SampleClient& client, const Guid& id);
/// Chooses a hero in the picker of a slot of the open editor. A hero of another slot or wave is moved.
void PickHero(SampleClient& client, const Text& slot, const Guid& heroId);
/// Chooses a piece of gear likewise. `tab` is the caption of its kind, like "Charms".
void PickEquip(SampleClient& client, const Text& slot, const Text& tab, const Guid& equipId);

}  // namespace game
