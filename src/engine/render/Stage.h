#pragma once

#include "engine/render/Camera.h"
#include "engine/render/Drawable.h"

namespace engine {

/// A drawable at its place on the screen.
struct Seen {
    Drawable* What;  // good until something is made, moved or destroyed
    Camera* By;      // none when it lies over everything
    PixelMap Map;    // from the space of its object to the screen
    PixelRect Clip;
    float Alpha;
    PixelRect Sides;               // of the innermost area that clips it; empty without one
    std::vector<PixelRect> Parts;  // what masks leave of `Clip`, where that is more than one rectangle

    /// The rectangles in which it shows, none over another.
    std::span<const PixelRect> Shown() const { return Parts.empty() ? std::span(&Clip, 1) : std::span(Parts); }
};

/// Every visible drawable that a camera sees or that lies over everything, the topmost last. Drawing and aiming both go by it.
std::vector<Seen> SeeAll();

/// What a press at this place meets, in pixels from the left bottom corner.
std::optional<Seen> FindTop(Vector2 position);
/// What a press at this place meets in a result of `SeeAll`, in pixels from the left top corner; null for nothing.
const Seen* FindTop(std::span<const Seen> all, Vector2 pixel);

/// Where a player would press an object: in the middle of what it shows first, or near a corner when something covers that. If all of these
/// are covered, or lie outside what a list shows, still the middle. In pixels from the left bottom corner; none when it is hidden.
std::optional<Vector2> FindOnScreen(const SceneObject& object);

/// How an object that draws itself lies on the screen; none when it is hidden.
std::optional<Seen> FindSeen(const SceneObject& object);

/// The point of an object's own space at a place on the screen, in pixels from the left bottom corner; none when it is hidden.
std::optional<Vector2> FindPoint(const SceneObject& object, Vector2 pixel);

/// Records the frame as it stands.
void DrawAll(Drawing& drawing);

/// The window goes on showing the last picture in place of this frame. For what would only flash, like the screen behind between two
/// windows; whoever calls it sees to it that it ends soon.
void KeepLastPicture();

/// A picture of the frame as it stands, also when there is no window.
Picture Capture();

}  // namespace engine
