#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/scene/SceneObject.h"
#include "rules/events/VoteRows.h"

namespace game {

class SuperIcon;

/// The picture of what stands for election: an item, a piece of equipment, a hero or something else. The piece `TargetPic.xml`; one with a
/// `_heroPic` shows heroes in that, large.
class VoteTargetPic final : public Component {
    COMPONENT(VoteTargetPic)

public:
    /// Nothing for a target that the table lacks.
    void SetData(Row<VoteTargetSetting> target);
    /// The line under its title: its own, else the name of what it is.
    static Text SubTitleOf(Row<VoteTargetSetting> target);

private:
    Asset<SpriteAtlas> _iconAtlas, _heroAtlas;
    Handle<SuperIcon> _superIcon;
    Handle<Image> _otherPic;
    OptionalHandle<Image> _heroPic;

    void ShowHero(uint32_t heroId);
};

/// All of a set, in the order of the table.
Array<Row<VoteTargetSetting>> VoteTargetsOf(uint32_t setId);

}  // namespace game
