#pragma once

#include "ui/story/parts/StoryPart.h"

namespace game {

/// A moving picture over the stage, and the button by which the player goes through its actions.
class StoryPicture final : public StoryPart {
    COMPONENT(StoryPicture)

public:
    void InsertDynamicCG(const InsertDynamicCGInfo& info);
    void DynamicCGChangeAction(const DynamicCGChangeActionInfo& info);
    void RemoveDynamicCG();
    void Begin() override;

private:
    Handle<SceneObject> _dynamicCGAnchor, _adaptiveBoundary;
    Handle<Camera> _mosaicCamera;
    Handle<Button> _changeActionNameBtn;
    Handle<RigView> _dynamicCG;
    Array<Text> _dynamicCGActionNames;
    uint32_t _dynamicCGActionNameIndex = 0;

    void PlayActions(const Array<Text>& names, float speed, bool isLoop, bool canChange);
    /// The chosen action; the first one if the present picture has fewer.
    uint32_t DynamicCGActionNameIndex();
    void ClickChangeActionName();
};

}  // namespace game
