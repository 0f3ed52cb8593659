#pragma once

#include "core/Prelude.h"

namespace game {

struct HeroTouchAniSetting;
struct VoiceSetting;
enum class HeroTouchPicType : int32_t;

/// Which line a hero says on the home screen. Each choice may come out null.
struct HomeVoices {
    /// With `isOfTheDay`, the line of a special period, day or holiday goes before the plain welcome; else all are as likely.
    static Row<VoiceSetting> Greeting(uint32_t heroId, bool isOfTheDay);
    /// For a touch.
    static Row<VoiceSetting> Chat(uint32_t heroId);

    // Touch areas.
    struct Area {
        Vector2 Middle, Size;
    };
    /// Of "x/y/width/height".
    static std::optional<Area> AreaOf(const Text& touchArea);
    static bool HasOwnLines(const HeroTouchAniSetting& area);
    static bool HasOwnLines(uint32_t heroId, HeroTouchPicType picType);
    /// Those of its own lines that the player has unlocked.
    static Array<Row<VoiceSetting>> OfArea(const HeroTouchAniSetting& area, bool isAdult);
    static Row<VoiceSetting> ByWeight(const Array<Row<VoiceSetting>>& voices);
};

}  // namespace game
