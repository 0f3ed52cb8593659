#pragma once

#include "engine/render/Drawable.h"
#include "engine/scene/World.h"

namespace engine {

/// A plain rectangle that takes presses.
class Box final : public Drawable {
    COMPONENT(Box)

public:
    Box() { hit = true; }
    void Draw(Pen& pen) override { pen.Plain(Object().Bounds(), color); }

    static Handle<Box> Make(Text name, Rect place, const Handle<SceneObject>& parent = {}) {
        Handle<SceneObject> object = World::Make(std::move(name), parent);
        object->SetSize(place.Size());
        object->SetAnchorPosition(place.Center());
        return object->Add<Box>();
    }
};

/// A canvas over everything, or an area that clips and fades its whole tree.
class Frame final : public DrawScope {
    COMPONENT(Frame)

public:
    bool isCanvas = false;
    float alpha = 1;
    void Change(DrawState& state) const override {
        state.Alpha *= alpha;
        if (isCanvas) {
            state.IsCanvas = true;
        } else {
            state.ClipTo(Object().Bounds());
        }
    }

    static Handle<SceneObject> MakeCanvas() {
        Handle<SceneObject> object = World::Make("Canvas");
        object->SetSize({1280, 720});
        object->Add<Frame>()->isCanvas = true;
        return object;
    }
};

}  // namespace engine
