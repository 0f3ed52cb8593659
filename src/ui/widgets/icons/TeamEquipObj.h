#pragma once

#include "core/Prelude.h"
#include "engine/render/Sprite.h"
#include "engine/scene/SceneObject.h"

namespace game {

class BattleEquip;
struct EquipSetting;

/// The picture of a piece of equipment, for teams. It takes no presses. Without a piece it hides itself.
class TeamEquipObj final : public Component {
    COMPONENT(TeamEquipObj)

public:
    void Initialize() { SetEquipSetTag(false); }

    /// By the unique id of one of the player's pieces.
    void SetData(const Guid& equipId);
    void SetData(const Ref<BattleEquip>& equip);
    void SetData(Row<EquipSetting> xml);
    /// The mark of a piece that is part of a complete set.
    void SetEquipSetTag(bool active) { _equipSetTag->Show(active); }

private:
    Asset<SpriteAtlas> _equipIconAtlas, _equipRareAtlas;
    Handle<Image> _equipBackground, _equipIcon;
    Handle<SceneObject> _equipSetTag;

    void Draw(Row<EquipSetting> xml);
};

}  // namespace game
