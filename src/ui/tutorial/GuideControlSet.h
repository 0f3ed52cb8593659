#pragma once

#include "rules/guides/GuideRows.h"
#include "ui/tutorial/GuideWnd.h"

namespace game {

class HeroSDObj;

/// How a step looks.
struct GuideWnd::ControlSetData {
    ControlSetData() = default;
    explicit ControlSetData(const GuideSetting& row);

    uint32_t Id = 0;
    bool ShowBlackMask = false, ShowFrame = false, ShowArrow = false;
    bool AnyTapGoesOn = false;
    AnchorPresetType AnchorPreset {};
    Vector2 FrameAnchorPos, FrameSize;
    float FrameRotationAngles = 0;
    game::ArrowType ArrowType {};
    Vector3 TextPos;
    Text Info;
};

/// A panel for a step's words, one for each direction of the arrow.
class ArrowAndInfoSet final : public Component {
    COMPONENT(ArrowAndInfoSet)

public:
    game::ArrowType ArrowType {};
    Handle<SceneObject> ObjRect, Arrow, SdTrans, TapNote;
    Handle<Label> InfoText;
    Vector3 AnchoredPositionBase;
};

/// The frame, the dark around it, and the guide hero with her words.
class GuideWnd::ControlSet final : public Component {
    COMPONENT(ControlSet)

public:
    ControlSetData ControlData;

    void Init();
    void SetData(ControlSetData data);
    void HideAll();

private:
    Handle<SceneObject> _frameRect, _frameRotation, _frameTable, _frameMask;
    Array<Handle<ArrowAndInfoSet>> _arraws;
    Handle<HeroSDObj> _heroSDObj;

    void PlaceFrame();
    void Fill(ArrowAndInfoSet& panel);
};

}  // namespace game
