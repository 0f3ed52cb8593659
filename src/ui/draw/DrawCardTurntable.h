#pragma once

#include "core/Window.h"
#include "ui/widgets/lists/RecycleList.h"

namespace game {

class SuperIcon;
struct DrawTurntableSetting;

/// A prize on the wheel.
class AniSubTurntable final : public Component {
    COMPONENT(AniSubTurntable)

public:
    Handle<SceneObject> _select;
    Handle<SuperIcon> _superIcon;
};

/// Lights the prizes of a banner's turntable one after the other, up to the one that the server has chosen, and offers to share that.
class DrawCardTurntable final : public Window {
    COMPONENT(DrawCardTurntable)

public:
    static const WindowSetup Setup;
    /// `endback` runs at the end; at once without a row or for an index outside the wheel.
    static void Create(Row<DrawTurntableSetting> drawTurntableXml, int32_t playIndex, Action<> endback);
    void SetData(Row<DrawTurntableSetting> drawTurntableXml, int32_t playIndex);

protected:
    bool CanClose() override { return _enableMaskBtn; }

private:
    bool _enableMaskBtn = false;
    int32_t _baseRunAdd = 2;  // whole laps before the last
    float _waitEndSec = 0.5f, _radius = 200;
    Handle<AniSubTurntable> _slotTemplate;
    Handle<SceneObject> _wheel;
    Handle<AlphaTween> _tA;  // its value goes from 0 to 1
    RecycleList<AniSubTurntable> _slots;

    void Light(int32_t index);
    Routine PlayAni(Row<DrawTurntableSetting> drawTurntableXml, int32_t playIndex);
};

}  // namespace game
