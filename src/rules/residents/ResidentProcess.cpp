#include "rules/residents/ResidentProcess.h"

#include "libs/utilities/Probability.h"
#include "protocol/records/Heroes.h"

namespace game {

namespace {

/// The row's events, with the joint one if all heroes that it needs are in the room.
Array<HeroEvent> EventsOf(const ResidentHeroEventSetting& row, const Array<uint32_t>& heroIds) {
    Array<HeroEvent> events = row.HeroEvents;
    if (row.Linkedemoticons.IsEmpty() || row.LinkedHeros.IsEmpty()) return events;
    bool areHere = std::ranges::all_of(row.LinkedHeros.Split(";"), [&](const Text& piece) {
        uint32_t heroId;
        return TryParse(piece, heroId) && heroIds.Contains(heroId);
    });
    if (areHere) events.Add({row.Linkedemoticons, row.LinkedProb, row.LinkedDialog});
    return events;
}

}  // namespace

bool ResidentProcess::CanEnter(const ResidentSetting& room, const HeroData& hero) {
    auto reaches = [&](int32_t level) { return level >= int64_t {room.HeroInCondPar}; };
    switch (room.HeroInCond) {
        case ResidentHeroInCond::HeroLv: return reaches(hero.Level);
        case ResidentHeroInCond::HeroFavorability: return reaches(hero.FavorabilityLevel);
        case ResidentHeroInCond::HeroRank: return reaches(hero.RankLevel);
        default: return true;
    }
}

bool ResidentProcess::IsBonusHero(const ResidentSetting& room, uint32_t heroId) {
    auto isHero = [&](const auto& bonus) { return bonus.HeroId == heroId; };
    return std::ranges::any_of(room.HeroAddPars, isHero) || std::ranges::any_of(room.HeroItemProbDrops, isHero);
}

uint32_t ResidentProcess::GetAwardCount(const ResidentSetting& room, DateTime startTime, DateTime utcNow) {
    const bool hasHeroes = startTime != DateTime();
    if (!hasHeroes || utcNow <= startTime || room.GetAwardTimeUnit == 0) return 0;
    int64_t minutes = (utcNow - startTime).Ticks / TimeSpan::TicksPerMinute;
    return static_cast<uint32_t>(std::min<int64_t>(minutes / room.GetAwardTimeUnit, room.GetAwardTimeUnitLimit));
}

HeroEvent ResidentProcess::DrawEvent(const GameSettingContext& settings, ResidentShowType room, uint32_t heroId,
                                     const Array<uint32_t>& heroIds, int64_t runMinutes) {
    HeroEvent drawn;
    for (Row<ResidentHeroEventSetting> row : settings.ResidentHeroEvent) {
        if (row->HeroId != heroId || row->ShowType != room || row->WaitTime >= runMinutes) continue;
        Array<HeroEvent> events = EventsOf(*row, heroIds);
        int weights = 0;
        for (const HeroEvent& event : events) weights += static_cast<int>(event.Probability);
        int roll = Probability::GetRandomInt(1, std::max(100, weights));
        if (const HeroEvent* picked = PickEvent(events, static_cast<uint32_t>(roll))) drawn = *picked;
        if (!drawn.Emoticons.IsEmpty()) break;
    }
    return drawn;
}

const HeroEvent* ResidentProcess::PickEvent(const Array<HeroEvent>& events, uint32_t roll) {
    for (const HeroEvent& event : events) {
        if (roll <= event.Probability) return &event;
        roll -= event.Probability;
    }
    return nullptr;
}

bool ResidentProcess::DrawSpecialEvent(const GameSettingContext& settings, ResidentShowType room, uint32_t heroId, const Text& workKey) {
    for (Row<ResidentHeroEventSetting> row : settings.ResidentHeroEvent) {
        if (row->ShowType != room || row->HeroId != heroId || row->SP_EventPar != workKey) continue;
        return Probability::GetRandomInt(1, 100) < static_cast<int>(row->SP_EvenProb);
    }
    return false;
}

}  // namespace game
