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

/// The heroes that somebody leads into the arena. Of one wave it shows all, of three the first one that others may see, and each wave's
/// power. A piece of the kit.
///
///     _lineup->SetData(set->BattleType, rival->TeamHeros);
class PVPLineup final : public Component {
    COMPONENT(PVPLineup)

public:
    using Heroes = Array<Ref<protocol::PVPRivalHero>>;

    /// Of all three waves; none without a row.
    static Heroes OfBot(Row<PVPBotSetting> bot);
    static Heroes Of(const protocol::PVPRivalData& rival);
    /// What they wear counts, and so do those who are hidden. Wave 0 is all waves.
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
