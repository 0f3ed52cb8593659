#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/scene/Component.h"

namespace game {

struct DesignationSetting;
struct QuestSetting;

/// The title that a player wears for an achievement, with its badge. A piece of the kit.
class DesignationObj final : public Component {
    COMPONENT(DesignationObj)

public:
    /// Takes the id of the achievement. Without one it shows "No Title".
    void SetData(uint32_t designationId);
    void SetData(Row<QuestSetting> xml);

private:
    Asset<SpriteAtlas> _designationKindAtlas;
    Handle<Label> _designationText;
    Handle<Image> _designationKindIm;
};

/// The title that a player wears for the guild, with its badge. A piece of the kit.
class GuildDesignationObj final : public Component {
    COMPONENT(GuildDesignationObj)

public:
    /// For the owner to show.
    Handle<SceneObject> _lockArea;

    void SetData(Row<DesignationSetting> xml);

private:
    Asset<SpriteAtlas> _designationKindAtlas;
    Handle<Label> _designationText;
    Handle<Image> _designationKindImage;
};

}  // namespace game
