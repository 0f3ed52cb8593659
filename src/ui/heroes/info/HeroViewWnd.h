#pragma once

#include "core/Window.h"
#include "ui/widgets/buttons/ScrollWheelUpdate.h"

namespace game {

class HeroPicObj;
struct HeroBookSetting;

/// A hero's picture on the whole screen, to be zoomed and turned.
class HeroViewWnd final : public Window {
    COMPONENT(HeroViewWnd)

public:
    static const WindowSetup Setup;
    static void Create(Row<HeroBookSetting> heroBook, bool useSkeleton);
    static void Create(const Handle<SceneObject>& parent, Row<HeroBookSetting> heroBook, bool useSkeleton);
    void SetData(const Handle<SceneObject>& parent, Row<HeroBookSetting> heroBook, bool useSkeleton);

protected:
    void OnCreated() override;
    void OnFrame() override { _scrollWheelUpdate.Update(); }

private:
    float _minScale = 0.5f;
    Handle<SceneObject> _scaleTrans, _controls;
    Handle<HeroPicObj> _heroPicObj;
    Handle<Slider> _zoomSlider;
    Handle<Button> _skeletonBtn, _rotateBtn, _hideBtn, _showBtn, _faceMaskBtn;
    ScrollWheelUpdate _scrollWheelUpdate {0.5f, 0.001f};
    bool _isUpright = false;  // turned for a device that is held upright

    void Zoom(float value);
    void Rotate();
    void ShowControls(bool show);
};

}  // namespace game
