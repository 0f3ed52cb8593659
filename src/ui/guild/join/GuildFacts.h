#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/scene/Component.h"

namespace protocol {
struct GuildClient;
}

namespace game {

class ShowMainPicObj;

/// What a stranger may know of a guild.
class GuildFacts final : public Component {
    COMPONENT(GuildFacts)

public:
    void SetData(const GuildClient& guild);
    /// The caption of the button to join, or to apply.
    static Text JoinText(const GuildClient& guild);

private:
    Asset<SpriteAtlas> _guildSticker;
    bool _useShowMainPic = true;
    OptionalHandle<ShowMainPicObj> _showMainPicObj;  // the leader's
    Handle<Label> _guildName, _leaderName, _memberNum, _lvLimitText;
    OptionalHandle<Label> _info;
    Array<Handle<SceneObject>> _atmosphereTags, _conditionTags;
};

}  // namespace game
