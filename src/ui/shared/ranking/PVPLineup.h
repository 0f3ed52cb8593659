#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"

namespace protocol {
struct PVPRivalData;
struct PVPRivalHero;
}  // namespace protocol

namespace game {

class HeroObj;
enum class PVPBattleType : int32_t;
struct PVPBotSetting;

/// A team for the arena. A single wave is shown whole; of three waves, each shows its power and its first hero who is not hidden. A piece
/// of the kit.
///
///     _lineup->SetData(set->BattleType, rival->TeamHeros);
class PVPLineup final : public Component {
    COMPONENT(PVPLineup)

public:
    using Heroes = Array<Ref<protocol::PVPRivalHero>>;

    /// The bot's heroes in all three waves; empty without a row.
    static Heroes OfBot(Row<PVPBotSetting> bot);
    static Heroes Of(const protocol::PVPRivalData& rival);
    /// The power of a wave, or of all for 0. Gear and hidden heroes count.
    static int64_t PowerOf(const Heroes& heroes, int32_t wave = 0);

    void SetData(PVPBattleType battleType, const Heroes& heroes);

    struct RivalHeros {
        Array<Handle<HeroObj>> _heroObjs;
        Array<Handle<SceneObject>> rivalHeroHideObjs;
        Array<OptionalHandle<Label>> teamPowers;

        /// Null for an empty place.
        void SetHero(uint32_t place, const Ref<protocol::PVPRivalHero>& hero, bool isHidden) const;
        RECORD(RivalHeros)
    };

private:
    Handle<SceneObject> _oneWave, _threeWaves;
    RivalHeros _rivalHero_1V1, _rivalHero_3V3;
};

}  // namespace game
