#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"

namespace game {

/// Shows the one of its animations that the tables name for the season, else the first.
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
