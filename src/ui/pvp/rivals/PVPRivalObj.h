#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/scene/Component.h"
#include "libs/utilities/Guid.h"

namespace protocol {
struct PVPPlayerData;
struct PVPRivalData;
}  // namespace protocol

namespace game {

class PVPLineup;
class PVPProfile;
struct PVPOverweightSetting;
struct PVPSetSetting;

/// The player's record and bonus in an arena.
struct PVPStanding {
    Row<PVPSetSetting> Set {};
    Ref<protocol::PVPPlayerData> Player {};
    Row<PVPOverweightSetting> Overweight {};  // the bonus in force

    struct Gain {
        int32_t Base = 0, Real = 0;

        bool operator==(const Gain&) const = default;
    };
    /// The points for a win, without and with the bonus.
    Gain ForAWin() const;
    /// True when the bonus applies against this rival. Some bonuses need a rival of at least, or at most, the player's tier.
    bool HasBonusAgainst(const protocol::PVPRivalData& rival) const;
};

/// Shows a rival and the points for a win, on the rival's card and in `PVPRival3v3TeamWnd`.
class PVPRivalInfo final : public Component {
    COMPONENT(PVPRivalInfo)

public:
    void SetData(const PVPStanding& own, const protocol::PVPRivalData& rival, int64_t battlePower, const Asset<SpriteAtlas>& rankAtlas);

private:
    Handle<PVPProfile> _profile;
    Handle<Label> _baseGain, _realGain;
    Handle<SceneObject> _baseGainObj, _overweightTag;
};

/// The card of a rival to choose.
class PVPRivalObj final : public Component {
    COMPONENT(PVPRivalObj)

public:
    /// The callback gets the rival's account.
    void Init(const Asset<SpriteAtlas>& pvpRankAtlas, Action<Guid> callBack);
    /// Hides without a rival.
    void SetData(const PVPStanding& own, const Ref<protocol::PVPRivalData>& rivalData);
    void BtnClick();

private:
    Handle<Button> _btn;
    Handle<PVPRivalInfo> _info;
    Handle<PVPLineup> _lineup;
    Asset<SpriteAtlas> _pvpRankAtlas;
    Action<Guid> _callBack;
    Ref<protocol::PVPRivalData> _rivalData;
};

}  // namespace game
