#pragma once

#include "core/Prelude.h"

namespace game {

struct HeroTouchAniSetting;
struct VoiceSetting;
enum class HeroTouchPicType : int32_t;

/// Chooses what a hero says on the home screen. Null when no line fits.
struct HomeVoices {
    /// A random welcome. With `isOfTheDay`, lines for a special period, day or holiday are preferred to the plain ones.
    static Row<VoiceSetting> Greeting(uint32_t heroId, bool isOfTheDay);
    /// A random line for a touch on the hero.
    static Row<VoiceSetting> Chat(uint32_t heroId);

    // Touch areas.
    struct Area {
        Vector2 Middle, Size;
    };
    /// Reads "x/y/width/height", also with ";" or "#" between the numbers. Empty for anything else.
    static std::optional<Area> AreaOf(const Text& touchArea);
    static bool HasOwnLines(const HeroTouchAniSetting& area);
    static bool HasOwnLines(uint32_t heroId, HeroTouchPicType picType);
    /// The area's own lines that the player has unlocked.
    static Array<Row<VoiceSetting>> OfArea(const HeroTouchAniSetting& area, bool isAdult);
    static Row<VoiceSetting> ByWeight(const Array<Row<VoiceSetting>>& voices);
};

}  // namespace game
