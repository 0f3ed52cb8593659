#pragma once

#include "ui/widgets/figures/HeroPicObj.h"

namespace engine {
class AlphaGroup;
}

namespace game {

/// One hero of a layout that is being edited: a `HeroPicObj` on a base that can be moved, sized and dimmed, whichever form it shows.
class HeroPicObjForMainAni final : public Component {
    COMPONENT(HeroPicObjForMainAni)

public:
    void SetData(uint32_t heroBookId, bool animated);
    void SetMovePosAndSize(Vector2 position, float size);
    float PicAlpha() const { return _heroPicObj->SkeletonAlpha(); }
    void SetPicAlpha(float alpha);
    /// An empty name changes nothing. The animation does not lead back to the idle one.
    void ChangeFace(const Text& aniName, const Text& facePic);

    /// For its offsets, sorting, mask, effects and tap.
    HeroPicObj& Picture() const { return *_heroPicObj; }

private:
    Handle<SceneObject> _moveBase;
    Handle<AlphaGroup> _alphaGroup;
    Handle<HeroPicObj> _heroPicObj;
};

}  // namespace game
