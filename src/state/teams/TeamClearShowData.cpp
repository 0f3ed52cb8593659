#include "state/teams/TeamClearShowData.h"

#include "state/StoredJson.h"

namespace game {

const Array<Ref<TeamClearWaveData>>& TeamClearShowData::HeroWaves() const {
    if (!_waves) {
        auto isNull = [](const AnyRef& entry) { return !entry; };
        _waves = FromStoredJson<TeamClearWaveHeroInfoData>(_data->WaveHeroInfo).Wavres;
        _waves->RemoveIf(isNull);
        for (const Ref<TeamClearWaveData>& wave : *_waves) wave->Heros.RemoveIf(isNull);
    }
    return *_waves;
}

}  // namespace game
