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
    /// Gives the new width.
    static float SetTextWithPreferredWidth(Label& text, const Text& value);
    static float SetTextWithPreferredHeight(Label& text, const Text& value);
    static void MoveInHierarchy(SceneObject& object, int delta) { object.SetIndex(object.Index() + delta); }

    /// The largest unit that the span fills and that has a format: "{0} days", else "{0} hours", and so on. Seconds always do.
    static Text ToCountFormat(TimeSpan span, const Text& dayFormat, const Text& hourFormat, const Text& minuteFormat,
                              const Text& secondFormat);
    /// How the player wants numbers: with commas between the thousands, or without.
    static Text ThousandsCommaFormat();
    static Text Thousands(int64_t number);

    /// Shows a sprite as soon as it is loaded, and nothing when there is none.
    static RoutineHandle Load(Handle<Image> picture, const Text& path, PictureOptions options = {});
    /// The same for a sprite in the world. `width` changes its width alone.
    static RoutineHandle Load(Handle<SpriteView> renderer, const Text& path, std::optional<float> width = {});

    /// "#RRGGBB" or "#AARRGGBB"
    static Color HexColor(std::string_view hex);
};

struct ParticleExtensions {
    static void SetAlpha(Particles& renderer, float alpha);
};

}  // namespace game
