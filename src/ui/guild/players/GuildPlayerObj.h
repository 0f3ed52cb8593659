#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/scene/Component.h"

namespace game {

struct GuildPlayer;
class DesignationObj;
class GuildDesignationObj;
class ShowMainPicObj;

/// Shows a player of a guild: picture, name, and whatever else of it the layout has.
///
///     <GuildPlayerObj name="_player"><ShowMainPicObj name="_showMainPicObj"/><Label name="_name" markup="false"/></GuildPlayerObj>
class GuildPlayerObj final : public Component {
    COMPONENT(GuildPlayerObj)

public:
    void SetData(const GuildPlayer& player);

private:
    Asset<SpriteAtlas> _guildSticker;
    bool _useShowMainPic = true;  // off: the main hero
    uint32_t _levelText = 0;      // what stands around the level, if anything
    Handle<ShowMainPicObj> _showMainPicObj;
    Handle<Label> _name;
    OptionalHandle<Label> _level, _loginTime;
    OptionalHandle<DesignationObj> _designationObj;
    OptionalHandle<GuildDesignationObj> _guildDesignationObj;
    OptionalHandle<SceneObject> _memberTags;  // a child for each rank
};

}  // namespace game
