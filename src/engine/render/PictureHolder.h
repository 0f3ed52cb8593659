#pragma once

#include "engine/render/Picture.h"

namespace engine {

/// A component that shows a picture which the program makes, like a frame of a video: `Get<PictureHolder>()` finds it on an object.
class PictureHolder {
public:
    virtual void SetPicture(const Picture& picture) = 0;

protected:
    virtual ~PictureHolder() = default;
};

}  // namespace engine
