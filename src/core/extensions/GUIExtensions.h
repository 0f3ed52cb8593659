#pragma once

#include "core/Prelude.h"
#include "engine/scene/SceneObject.h"

namespace engine {
class SpriteView;
}

namespace game {

struct PictureOptions {
    bool IsResize = false;  // the picture takes the size of the sprite
    bool Activate = false;
    std::optional<Vector3> Position {};
};

struct GUIExtensions {
    /// Both fit the label to its text, and return the new width or height.
    static float SetTextWithPreferredWidth(Label& text, const Text& value);
    static float SetTextWithPreferredHeight(Label& text, const Text& value);
    static void MoveInHierarchy(SceneObject& object, int delta) { object.SetIndex(object.Index() + delta); }

    /// Counts the time in the largest unit that it fills. A format is like "{0} days". Units with an empty one are left out, except for
    /// seconds.
    static Text ToCountFormat(TimeSpan span, const Text& dayFormat, const Text& hourFormat, const Text& minuteFormat,
                              const Text& secondFormat);
    /// How the player wants numbers: with commas between the thousands, or without.
    static Text ThousandsCommaFormat();
    static Text Thousands(int64_t number);

    /// Shows a sprite as soon as it is loaded, and nothing when there is none.
    static RoutineHandle Load(Handle<Image> picture, const Text& path, PictureOptions options = {});
    /// Shows a sprite in the world as soon as it is loaded. `width` sets its width, but not its height.
    static RoutineHandle Load(Handle<SpriteView> renderer, const Text& path, std::optional<float> width = {});

    /// "#RRGGBB" or "#AARRGGBB"
    static Color HexColor(std::string_view hex);
};

struct ParticleExtensions {
    static void SetAlpha(Particles& renderer, float alpha);
};

}  // namespace game
