#include "state/heroes/VoiceOccasion.h"

#include "rules/heroes/HeroRows.h"
#include "state/managers/Character.h"
#include "state/managers/HeroManager.h"

namespace game {

namespace {

struct MonthDay {
    int32_t Month = 0, Day = 0;

    auto operator<=>(const MonthDay&) const = default;
};

/// Reads a day like "2/14". Empty for a day that not even a leap year has.
std::optional<MonthDay> ReadDay(const Text& text) {
    constexpr int kLeapYear = 2000;
    const Array<Text> parts = text.Split("/");
    MonthDay day;
    if (parts.Count() != 2 || !TryParse(parts[0], day.Month) || !TryParse(parts[1], day.Day)) return {};
    if (day.Month < 1 || day.Month > 12 || day.Day < 1 || day.Day > DateTime::DaysInMonth(kLeapYear, day.Month)) return {};
    return day;
}

/// True during a period like "2/28-3/1". A period across the year's end needs two rows.
bool IsInPeriod(MonthDay today, const Text& period) {
    const Array<Text> bounds = period.Split("-");
    if (bounds.Count() != 2) return false;
    const std::optional<MonthDay> first = ReadDay(bounds[0]), last = ReadDay(bounds[1]);
    return first && last && *first <= today && today <= *last;
}

bool HasNamedHero(const Text& parameter) {
    for (const Text& part : parameter.Split(";")) {
        if (uint32_t heroId = 0; TryParse(part, heroId)) return static_cast<bool>(Service<HeroManager>().GetHero(heroId));
    }
    return false;
}

MonthDay Birthday() {
    const Character& character = Service<Character>();
    return {static_cast<int32_t>(character.BirthdayMonth()), static_cast<int32_t>(character.BirthdayDay())};
}

}  // namespace

bool IsOccasionOf(const VoiceSetting& voice, DateTime gameNow) {
    const MonthDay today {gameNow.Month(), gameNow.Day()};
    switch (voice.Use) {
        case VoiceUse::Birthday: return today == Birthday();
        case VoiceUse::NewYear: return today == MonthDay {1, 1};
        case VoiceUse::ValentinesDay: return today == MonthDay {2, 14};
        case VoiceUse::Halloween: return today == MonthDay {10, 31};
        case VoiceUse::Christmas: return today == MonthDay {12, 25};
        case VoiceUse::SpecialDay: return today == ReadDay(voice.UseParameter);
        case VoiceUse::SpecialPeriod: return IsInPeriod(today, voice.UseParameter);
        case VoiceUse::RelationalVoice: return HasNamedHero(voice.UseParameter);
        default: return true;
    }
}

}  // namespace game
