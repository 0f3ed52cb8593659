#pragma once

#include "core/Prelude.h"
#include "engine/render/Stage.h"

namespace engine {
class Label;
}

namespace game {

/// Something that a finger can reach.
struct Target {
    Handle<SceneObject> Object;
    /// "ShopWnd/2/Buy": the window, the entry of a list, the object. No other target of the screen has it.
    Text Name;
    Array<Text> Captions;
    bool TakesPress = false, TakesDrag = false, TakesText = false;
};

enum class Gesture : uint8_t { Press, Drag };

/// The screen as a player sees it, good until the next frame. Areas and places are in pixels from the left top corner.
class Sight {
public:
    /// Everything that is drawn, the topmost last.
    const std::vector<Seen>& All() const { return _all; }

    Array<Target> Targets() const;
    /// Finds targets by name, by caption, or by a path of objects, classes and list entries of which steps may be left out.
    Array<Target> Find(const Text& name) const;
    /// Where a finger has to go down for the object to get the gesture; none when there is no such place.
    std::optional<Vector2> Reach(const SceneObject& object, Gesture gesture = Gesture::Press) const;
    /// What a finger meets there; null for nothing.
    const Seen* TopAt(Vector2 place) const;

    /// The texts that can be read, without their markup.
    Array<Text> Texts() const;
    bool CanRead(const Label& label) const;
    /// Whether a picture that lies above it hides the area.
    bool IsHidden(const Seen& seen, const PixelRect& area) const;

    /// The windows, the texts and the targets, a line each.
    Text Describe() const;

    /// The object's whole rectangle; for a label, that of its letters.
    static PixelRect AreaOf(const Seen& seen);
    static bool IsFadedOut(const Seen& seen);
    /// The object or the one around it that lies directly below a canvas; without a canvas, the root.
    static const SceneObject& WindowOf(const SceneObject& object);
    /// From its window on: "ShopWnd/Box/Title".
    static Text PathOf(const SceneObject& object);

private:
    std::vector<Seen> _all = SeeAll();

    bool CanRead(const Seen& seen) const;
};

}  // namespace game
