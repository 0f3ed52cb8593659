#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"

namespace game {

/// A place in a ranking: a medal for each of the first three, the number for all others. A piece of the kit.
class RankMark final : public Component {
    COMPONENT(RankMark)

public:
    /// Shows nothing for a place below 1.
    void SetData(int32_t ranking);
    /// Shows "-" for a player who has no place yet.
    void SetOwn(int32_t ranking);

private:
    Array<Handle<SceneObject>> _medals;
    Handle<Label> _rankText;
};

}  // namespace game
