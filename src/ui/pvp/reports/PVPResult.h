#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/scene/Component.h"

namespace protocol {
struct BattleEndPVPInfo;
struct PVPReportData;
struct ReportHero;
}  // namespace protocol

namespace game {

class HeroObj;

/// The arena's part of a battle report: place, tier and score, and beside them the waves of three against three. A piece of the kit.
class PVPResult final : public Component {
    COMPONENT(PVPResult)

public:
    /// Hides without a result. `rankAtlas` is the arena's own.
    void SetData(const Ref<BattleEndPVPInfo>& info, const Asset<SpriteAtlas>& rankAtlas);

    /// One wave of a team, and whether it has won.
    struct WaveInfo {
        Handle<SceneObject> _winMark, _loseMark;
        Array<Handle<HeroObj>> _heros;
        Handle<Label> _power;

        /// Neither mark shows while `isWin` is empty.
        void SetData(std::optional<bool> isWin, int32_t wave, const Array<ReportHero>& heroes) const;
        RECORD(WaveInfo)
    };

private:
    Handle<Label> _pvp_NewRank, _rankName, _score, _pvpAddScore;
    Handle<Image> _rankPic, _pvpScoreBar;
    Handle<SceneObject> _withBouns, _pvp_3v3_TeamInfo;
    WaveInfo _wave_1_Info, _wave_2_Info, _wave_3_Info;

    void ShowWaves(const PVPReportData& report);
};

}  // namespace game
