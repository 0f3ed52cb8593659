/*
 * Works out what can be done with each room and words it for the windows. Most answers start from
 * the stay that `ResidentManager` holds for a room, compared with the server time.
 * `ObjBtnCDTimeSet` turns one stay into flags and waiting times, and the lists of rooms to claim
 * or to fill are filters over those flags. `PlanGoAll` combines the entry rules of `IsHeroBan`
 * with the player's heroes to propose who goes where; it only returns the plan.
 */
#include "ui/residents/ResidentFacts.h"

#include "core/GData.h"
#include "core/Tables.h"
#include "rules/battle/BattleUnit.h"
#include "rules/residents/ResidentProcess.h"
#include "rules/stages/StageRows.h"
#include "state/managers/Character.h"
#include "state/managers/HeroManager.h"
#include "state/managers/ResidentManager.h"
#include "state/managers/StageManager.h"
#include "ui/shared/heroes/HeroPicker.h"
#include "ui/widgets/counters/Currency.h"
#include "ui/widgets/rewards/RewardName.h"
#include "ui/widgets/time/Countdown.h"

namespace game {

namespace {

constexpr uint32_t kInOtherRoom = 27056, kNeedsLevel = 27057, kNeedsFavorability = 27058, kNeedsRank = 27059;

Text ConditionText(const ResidentSetting& room) {
    switch (room.HeroInCond) {
        case ResidentHeroInCond::HeroLv: return FormatString(kNeedsLevel, room.HeroInCondPar);
        case ResidentHeroInCond::HeroFavorability: return FormatString(kNeedsFavorability, room.HeroInCondPar);
        case ResidentHeroInCond::HeroRank: return FormatString(kNeedsRank, room.HeroInCondPar);
        default: return "";
    }
}

// `isSo` is a plain function pointer, so the lambdas passed here cannot capture anything. All
// rooms are judged by the same `now`.
Array<uint32_t> IdsWhere(const Array<Row<ResidentSetting>>& rooms, bool (*isSo)(const ObjBtnCDTimeSet&)) {
    const DateTime now = GData::ServerTime();
    Array<uint32_t> ids = Empty;
    for (Row<ResidentSetting> room : rooms) {
        ObjBtnCDTimeSet timer;
        timer.SetTimeText(room, now);
        if (isSo(timer)) ids.Add(room->Id);
    }
    return ids;
}

}  // namespace

// Starts from the empty state, so a room without a running stay ends with `CanSelectHero` true and
// nothing to claim or wait for. For a running stay, the change of heroes counts from `HeroInTime`
// and the earnings from `StartTime`; the two can differ.
void ObjBtnCDTimeSet::SetTimeText(Row<ResidentSetting> xml, DateTime utcNow) {
    SetEmpty();
    const Ref<ResidentData> stay = Service<ResidentManager>().GetData(xml->Id);
    if (!ResidentFacts::IsRunning(stay)) return;
    const DateTime change = ResidentProcess::GetChangeTime(*xml, stay->HeroInTime);
    CanSelectHero = utcNow >= change;
    if (!CanSelectHero) SelectHeroCDTime = change - utcNow;
    CanRunUpdate = true;
    // Nothing is earned up to the start. The stay still counts as able to earn, but has no
    // countdown for it.
    if (utcNow <= stay->StartTime) return;
    const uint32_t count = ResidentProcess::GetAwardCount(*xml, stay->StartTime, utcNow);
    CanGetAwardCount = static_cast<int32_t>(count);
    CanGetAward = count > 0;
    // At the limit the stay stops earning and gets no countdown. With a limit of 10, a count of 3
    // leaves the wait for the 4th award, while a count of 10 leaves none.
    CanRunUpdate = count < xml->GetAwardTimeUnitLimit;
    if (CanRunUpdate) GetAwardCDTime = ResidentProcess::GetAwardTime(*xml, stay->StartTime, count + 1) - utcNow;
}

Text ObjBtnCDTimeSet::SelectHeroCDTimeStr() const {
    return SelectHeroCDTime ? ClockText(*SelectHeroCDTime) : "";
}

Text ObjBtnCDTimeSet::GetAwardCDTimeStr() const {
    return GetAwardCDTime ? ClockText(*GetAwardCDTime) : "";
}

bool ResidentFacts::IsRunning(const Ref<ResidentData>& stay) {
    // A stay can exist without anybody in it; the default `StartTime` marks that.
    return stay && stay->StartTime != DateTime();
}

DateTime ResidentFacts::HeroInTime(const ResidentSetting& xml) {
    const Ref<ResidentData> stay = Service<ResidentManager>().GetData(xml.Id);
    return stay ? stay->HeroInTime : DateTime();
}

// Another room is checked first, so its text wins over an unmet condition. Staying in this same
// room is no obstacle. A hero the manager does not find is kept out too, with the text of the
// room's condition.
std::pair<bool, Text> ResidentFacts::IsHeroBan(const Guid& heroId, const ResidentSetting& xml) {
    for (const Ref<ResidentData>& stay : Service<ResidentManager>().Datas()) {
        if (IsRunning(stay) && stay->ResidentId != xml.Id && stay->HeroIds.Contains(heroId)) return {true, GetString(kInOtherRoom)};
    }
    const Ref<HeroData> hero = Service<HeroManager>().GetHero(heroId);
    if (hero && ResidentProcess::CanEnter(xml, *hero)) return {false, ""};
    return {true, ConditionText(xml)};
}

Array<uint32_t> ResidentFacts::RoomsToClaim(const Array<Row<ResidentSetting>>& rooms) {
    return IdsWhere(rooms, [](const ObjBtnCDTimeSet& timer) { return timer.CanGetAward; });
}

Array<uint32_t> ResidentFacts::RoomsToFill(const Array<Row<ResidentSetting>>& rooms) {
    // An empty room passes, because `CanSelectHero` is true by default.
    return IdsWhere(rooms, [](const ObjBtnCDTimeSet& timer) { return timer.CanSelectHero && !timer.CanGetAward; });
}

bool ResidentFacts::IsReached(const ResidentSetting& xml) {
    // `cmp_greater_equal` compares the values correctly even if one type is signed and the other
    // is not. Conditions other than the two here count as reached.
    if (xml.OpenCond == ResidentOpenCond::PlayerLevel) return std::cmp_greater_equal(Service<Character>().Level(), xml.OpenCondPar);
    if (xml.OpenCond == ResidentOpenCond::ClearStage) return Service<StageManager>().StageIsPass(xml.OpenCondPar);
    return true;
}

Text ResidentFacts::LockText(const ResidentSetting& xml, const LockWords& words) {
    if (IsReached(xml)) return "";
    if (xml.OpenCond == ResidentOpenCond::PlayerLevel) return FormatString(words.Level, xml.OpenCondPar);
    // Only `ClearStage` gets this far, since `IsReached` is true for any other condition but the
    // level, so the parameter is a stage's id.
    const Row<StageSetting> stage = Tables().Stage.Find(xml.OpenCondPar);
    return FormatString(words.Stage, stage && !stage->Chapter.IsEmpty() ? stage->Chapter : words.NoChapter);
}

bool ResidentFacts::IsForSale(const ResidentSetting& xml) {
    // A stay held by the manager, even one with nobody in it, means that the room is no longer for
    // sale.
    return xml.OpenNeedMoney > 0 && !Service<ResidentManager>().GetData(xml.Id);
}

Text ResidentFacts::EarningsText(const ResidentSetting& xml) {
    Text earnings;
    // Zero amounts are skipped before the separator is added, so amounts of 100, 0 and 5 give two
    // parts with one dot between them.
    auto add = [&](const Text& name, uint32_t amount) {
        if (amount == 0) return;
        if (!earnings.IsEmpty()) earnings += " · ";
        earnings += WithAmount(name, amount);
    };
    add(ItemName(MoneyItemId()), xml.GetMoney);
    add(GetString(TextId("Widgets.LevelExp")), xml.GetHeroExp);
    add(GetString(TextId("Residents.Affinity")), xml.GetHeroFavorability);
    for (const ItemDrop& drop : xml.ItemDrops) add(ItemName(drop.ItemId), drop.ItemAmount);
    return FormatString(TextId("Residents.Earns"), xml.GetAwardTimeUnit, earnings);
}

Array<Ref<ResidentGoData>> ResidentFacts::PlanGoAll(const Array<uint32_t>& residentIds) {
    // One list serves all rooms, so the order of `residentIds` decides who chooses first.
    // `IsHeroBan` sees only the stays that the manager holds, not this plan, so it cannot keep a
    // hero from being planned twice; that rests on sharing the list.
    Array<Ref<BattleUnit>> heroes = OwnedHeroUnits();
    heroes.RemoveIf([](const Ref<BattleUnit>& hero) { return !Tables().Hero.Find(hero->Id) || !Tables().HeroBook.Find(hero->Id); });
    Array<Ref<ResidentGoData>> plan;
    for (uint32_t id : residentIds) {
        const Row<ResidentSetting> room = Tables().Resident.Find(id);
        if (!room) continue;
        auto earnsBonus = [&](const BattleUnit& hero) { return ResidentProcess::IsBonusHero(*room, hero.Id); };
        auto canGo = [&](const BattleUnit& hero) { return !IsHeroBan(hero.UniqueId, *room).first; };
        const Array<Guid> chosen = TakeBest(heroes, room->InAmount, earnsBonus, canGo);
        if (!chosen.IsEmpty()) plan.Add(New<ResidentGoData>({.ResidentId = id, .HeroIds = chosen}));
    }
    return plan;
}

}  // namespace game
