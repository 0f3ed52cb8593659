#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/scene/Component.h"

namespace protocol {
struct PVPReportClient;
struct PVPRivalData;
}  // namespace protocol

namespace game {

class DesignationObj;
class ShowMainPicObj;
struct PVPBotSetting;

/// What the arena shows about a player or a bot, as far as it is known.
struct PVPPerson {
    Text Name = "";
    std::optional<int32_t> Lv {};
    std::optional<uint32_t> Score {};
    uint32_t MainHeroBookId = 0;
    std::optional<uint32_t> DesignationId {};

    static PVPPerson Of(Row<PVPBotSetting> bot);
    static PVPPerson Of(const protocol::PVPRivalData& rival);
    static PVPPerson Of(const Ref<protocol::PVPReportClient>& client);
};

/// Shows a `PVPPerson`, with the tier that the score has in the arena `setId`.
class PVPProfile final : public Component {
    COMPONENT(PVPProfile)

public:
    void SetData(uint32_t setId, const PVPPerson& person, int64_t battlePower, const Asset<SpriteAtlas>& rankAtlas);

private:
    Handle<Image> _rankPic;
    Handle<Label> _rankName, _score, _lv, _name, _battlePower;
    Handle<ShowMainPicObj> _mainHero;
    Handle<DesignationObj> _designation;
    uint32_t _levelTextId = 16263;
};

}  // namespace game
