#include "server/rules/ArriveBonuses.h"

#include "libs/utilities/Format.h"
#include "rules/arrive/ArriveHalves.h"

namespace server {

using Half = ArriveBeforeAfterType;

namespace {

/// The event that a stage area belongs to; null when the area is of another type.
template <StageAreaType Type>
auto EventOf(const auto& events, const StageAreaSetting& area) {
    uint32_t id = 0;
    return area.AreaType == Type && TryParse(area.TypeParam1, id) ? events.Find(id) : nullptr;
}

Half HalfOf(const ArriveSetting& event, const StageAreaSetting& area) {
    return std::ranges::count(ArriveHalves::StageAreas(event, Half::前半), area.Id) > 0 ? Half::前半 : Half::後半;
}

}  // namespace

ArriveBonuses::ArriveBonuses(Player& player, uint32_t arriveId, ArriveBeforeAfterType half) : _player(player) {
    const Row<ArriveBookSetting> book = ArriveHalves::Book(player.Tables, arriveId, half);
    if (!book) return;
    for (const CollectBook& hero : book->CollectBooks) {
        if (player.Hero(hero.CollectHero)) _heroes.Add(hero);
    }
}

ArriveBonuses ArriveBonuses::Of(Player& player, const StageSetting& stage) {
    const Row<StageAreaSetting> area = player.Tables.StageArea.Find(stage.AreaStage);
    const auto event = area ? EventOf<StageAreaType::Arrive>(player.Tables.Arrive, *area) : nullptr;
    return event ? ArriveBonuses(player, event->Id, HalfOf(*event, *area)) : ArriveBonuses(player, 0, {});
}

Array<Ref<ExtraSkill>> ArriveBonuses::Skills() const {
    Array<Ref<ExtraSkill>> skills = Empty;
    for (const CollectBook& hero : _heroes) {
        if (hero.BonusSkillId != 0) skills.Add(New<ExtraSkill>({.SkillId = hero.BonusSkillId, .Level = 1}));
    }
    return skills;
}

bool IsEventOpen(Player& player, const StageAreaSetting& area) {
    if (const auto event = EventOf<StageAreaType::Arrive>(player.Tables.Arrive, area))
        return event->IsOpen(player.Now, player.ResetTime()) && event->Half(player.Now) >= HalfOf(*event, area);
    const auto materials = EventOf<StageAreaType::ArriveBrushMaterial>(player.Tables.ArriveBrushMaterial, area);
    return !materials || materials->IsOpen(player.Now, player.ResetTime());
}

}  // namespace server
