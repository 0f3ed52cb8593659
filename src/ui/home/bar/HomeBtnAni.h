#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"

namespace game {

/// Shows the animation that the tables name for the season, or else the first one.
class HomeBtnAni final : public Component {
    COMPONENT(HomeBtnAni)

public:
    struct HomeBtnAniData {
        Text Name = "", StartTimeStr = "", EndTimeStr = "";
        RECORD(HomeBtnAniData)

        bool IsOpen(DateTime utcNow) const;
    };

protected:
    void OnCreated() override { SetAniObj(); }

private:
    Array<Handle<SceneObject>> _aniObjs;

    void SetAniObj();
    void SetAniObj(int index);
    /// -1 for none.
    int FindAniObj(const Text& name) const;
};

}  // namespace game
