#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/scene/SceneObject.h"
#include "rules/events/VoteRows.h"

namespace game {

class SuperIcon;

/// The picture of a target: an item, a piece of equipment, a hero or something else (`TargetPic.xml`). A layout with a `_heroPic` shows
/// heroes there, large.
class VoteTargetPic final : public Component {
    COMPONENT(VoteTargetPic)

public:
    /// Without a target the picture is empty.
    void SetData(Row<VoteTargetSetting> target);
    /// The target's subtitle, or else the name of the item, equipment or hero.
    static Text SubTitleOf(Row<VoteTargetSetting> target);

private:
    Asset<SpriteAtlas> _iconAtlas, _heroAtlas;
    Handle<SuperIcon> _superIcon;
    Handle<Image> _otherPic;
    OptionalHandle<Image> _heroPic;

    void ShowHero(uint32_t heroId);
};

/// The targets of a set, in the order of the table.
Array<Row<VoteTargetSetting>> VoteTargetsOf(uint32_t setId);

}  // namespace game
