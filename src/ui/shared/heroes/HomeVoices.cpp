#include "ui/shared/heroes/HomeVoices.h"

#include "core/GData.h"
#include "core/Tables.h"
#include "libs/utilities/Probability.h"
#include "libs/utilities/RandomOne.h"
#include "rules/heroes/HeroRows.h"
#include "state/managers/HeroManager.h"

#include <numeric>

namespace game {

Row<VoiceSetting> HomeVoices::Greeting(uint32_t heroId, bool isOfTheDay) {
    using enum VoiceUse;
    static const Array<VoiceUse> kPreferred[] {{SpecialPeriod}, {SpecialDay}, {NewYear, ValentinesDay, Halloween, Christmas}, {Login}};
    Array<Row<VoiceSetting>> voices;
    for (const Array<VoiceUse>& uses : kPreferred) {
        voices.AddRange(Service<HeroManager>().GetVoiceXmls(heroId, uses));
        if (isOfTheDay && !voices.IsEmpty()) break;
    }
    return RandomOne(voices);
}

Row<VoiceSetting> HomeVoices::Chat(uint32_t heroId) {
    using enum VoiceUse;
    return Service<HeroManager>().GetVoiceXmlsRandomOne(heroId, {ViewsOnSlavery, ViewsOnRevolution, Dialog, Favorability, RelationalVoice});
}

std::optional<HomeVoices::Area> HomeVoices::AreaOf(const Text& touchArea) {
    const Array<Text> parts = touchArea.Replace(";", "/").Replace("#", "/").Split("/");
    std::array<int32_t, 4> numbers {};
    if (parts.Count() != numbers.size()) return std::nullopt;
    for (size_t i = 0; i < numbers.size(); ++i) {
        if (!TryParse(parts[i], numbers[i])) return std::nullopt;
    }
    return Area {{float(numbers[0]), float(numbers[1])}, {float(numbers[2]), float(numbers[3])}};
}

bool HomeVoices::HasOwnLines(const HeroTouchAniSetting& area) {
    return !area.TouchVoiceUseParameter.Trim().IsEmpty();
}

bool HomeVoices::HasOwnLines(uint32_t heroId, HeroTouchPicType picType) {
    return std::ranges::any_of(Tables().HeroTouchAni.Find(heroId),
                               [&](Row<HeroTouchAniSetting> area) { return area->PicType == picType && HasOwnLines(*area); });
}

Array<Row<VoiceSetting>> HomeVoices::OfArea(const HeroTouchAniSetting& area, bool isAdult) {
    Ref<HeroData> hero = Service<HeroManager>().GetHero(area.Id);
    const int64_t favorability = hero ? hero->FavorabilityLevel : 0, rank = hero ? hero->RankLevel : 0;
    Array<Row<VoiceSetting>> voices;
    for (Row<VoiceSetting> voice : Tables().Voice.Find(area.Id)) {
        const bool isOfArea = voice->Use == VoiceUse::Special && voice->UseParameter == area.TouchVoiceUseParameter;
        const bool isOpen =
            voice->IsOpen(GData::ServerTime()) && voice->FavorabilityLevelOpen <= favorability && voice->RankLevelOpen <= rank;
        if (isOfArea && isOpen && voice->R18_Only == (isAdult ? Solution::Yes : Solution::No)) voices.Add(voice);
    }
    return voices;
}

Row<VoiceSetting> HomeVoices::ByWeight(const Array<Row<VoiceSetting>>& voices) {
    Array<int> weights;
    for (Row<VoiceSetting> voice : voices) weights.Add(voice->UseParameter2);
    if (std::accumulate(weights.begin(), weights.end(), 0) <= 0) return {};
    const auto index = static_cast<size_t>(Probability::CumulativeDistribution(weights));
    return index < voices.Count() ? voices[index] : nullptr;
}

}  // namespace game
