#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/scene/Component.h"

namespace game {

struct GuildPlayer;
class DesignationObj;
class GuildDesignationObj;
class ShowMainPicObj;

/// Shows a player of a guild: a picture, the name, and the optional parts that the layout has.
///
///     <GuildPlayerObj name="_player"><ShowMainPicObj name="_showMainPicObj"/><Label name="_name" markup="false"/></GuildPlayerObj>
class GuildPlayerObj final : public Component {
    COMPONENT(GuildPlayerObj)

public:
    void SetData(const GuildPlayer& player);

private:
    Asset<SpriteAtlas> _guildSticker;
    bool _useShowMainPic = true;  // false: always the main hero
    uint32_t _levelText = 0;      // the text around the level; 0: the number alone
    Handle<ShowMainPicObj> _showMainPicObj;
    Handle<Label> _name;
    OptionalHandle<Label> _level, _loginTime;
    OptionalHandle<DesignationObj> _designationObj;
    OptionalHandle<GuildDesignationObj> _guildDesignationObj;
    OptionalHandle<SceneObject> _memberTags;  // a child for each rank
};

}  // namespace game
