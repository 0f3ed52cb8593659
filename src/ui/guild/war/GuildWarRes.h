#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/scene/Component.h"

namespace game {

/// An amount of the war's supplies beside their picture. A press on it tells what they are.
class GuildWarRes final : public Component {
    COMPONENT(GuildWarRes)

public:
    void SetData(int64_t amount);

protected:
    void OnCreated() override;

private:
    Asset<SpriteAtlas> _itemSmallAtlas;
    Handle<Button> _btn;
    Handle<Image> _icon;
    Handle<Label> _amount;
};

}  // namespace game
