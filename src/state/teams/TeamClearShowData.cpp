#include "state/teams/TeamClearShowData.h"

#include "state/StoredJson.h"

namespace game {

const Array<Ref<TeamClearWaveData>>& TeamClearShowData::HeroWaves() const {
    if (!_waves) {
        _waves = FromStoredJson<TeamClearWaveHeroInfoData>(_data->WaveHeroInfo).Wavres;
        for (Ref<TeamClearWaveData>& wave : *_waves) {
            if (!wave) wave = New<TeamClearWaveData>();  // so the later waves keep their numbers
            wave->Heros.RemoveIf([](const AnyRef& hero) { return !hero; });
        }
    }
    return *_waves;
}

bool TeamClearShowData::HasHeroes() const {
    return std::ranges::any_of(HeroWaves(), [](const Ref<TeamClearWaveData>& wave) { return !wave->Heros.IsEmpty(); });
}

}  // namespace game
