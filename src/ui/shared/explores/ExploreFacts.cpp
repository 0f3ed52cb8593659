#include "ui/shared/explores/ExploreFacts.h"

#include "core/Tables.h"
#include "core/alerts/ResultTexts.h"
#include "engine/log/Log.h"
#include "protocol/Explores.h"
#include "rules/battle/BattleUnit.h"
#include "rules/explores/ExploreProcess.h"
#include "rules/explores/ExploreRuns.h"
#include "rules/heroes/HeroRows.h"
#include "rules/quests/QuestRows.h"
#include "rules/stages/StageRows.h"
#include "state/extensions/QuestExtensions.h"
#include "state/managers/Character.h"
#include "state/managers/HeroManager.h"
#include "state/managers/StageManager.h"
#include "ui/shared/heroes/HeroPicker.h"

namespace game {

namespace {

constexpr uint32_t kHours = 9514, kMinutes = 9515, kNeedsStage = 9519, kNeedsQuest = 9520, kNeedsHero = 9521, kNeedsLevel = 9522,
                   kNoBonus = 9537;
constexpr std::pair<ElementType, uint32_t> kElementNames[] {{ElementType::Fire, 9523},  {ElementType::Water, 9524},
                                                            {ElementType::Wood, 9525},  {ElementType::Chaos, 9528},
                                                            {ElementType::Light, 9526}, {ElementType::Dark, 9527}};

// All replies of explores have the same codes.
const ResultTexts<M2C_ExploreStart> kRefusals {Run(ExploreProtocolResultType::Load_Db_Fail, 9571, 12),
                                               Run(ExploreProtocolResultType::No_Item_Xml, 9583, 4)};

void Append(Text& line, const Text& gap, const Text& more) {
    line = line.IsEmpty() ? more : line + gap + more;
}

Text ConditionText(ExploreOpenCond condition, uint32_t value) {
    switch (condition) {
        case ExploreOpenCond::ClearStage: {
            Row<StageSetting> stage = Tables().Stage.Find(value);
            return stage ? FormatString(kNeedsStage, stage->Chapter, stage->Name) : FormatString(kNeedsStage, "", "");
        }
        case ExploreOpenCond::ClearQuest:
            return FormatString(kNeedsQuest, QuestExtensions::GetContentShow(Tables(), Tables().Quest.Find(value)));
        case ExploreOpenCond::HaveHero: {
            Row<HeroBookSetting> book = Tables().HeroBook.Find(value);
            return FormatString(kNeedsHero, book ? book->Name : Text(""));
        }
        case ExploreOpenCond::PlayerLevel: return FormatString(kNeedsLevel, value);
        default: return "undefine";
    }
}

}  // namespace

bool IExploreHelper::IsRuningExplore(const Ref<IExploreData>& data) const {
    return ExploreProcess::IsRuningExplore(data);
}

bool IExploreHelper::IsRunEndExplore(DateTime utcNow, Row<IExploreSetting> xml, const Ref<IExploreData>& data) const {
    return ExploreProcess::IsRunEndExplore(utcNow, xml, data);
}

bool IExploreHelper::IsHeroInExplore(const Guid& heroId) const {
    return ExploreProcess::IsHeroInExplore(Datas(), heroId);
}

bool IExploreHelper::IsHeroInExplore(const Array<Guid>& heroIds) const {
    return ExploreProcess::IsHeroInExplore(Datas(), heroIds);
}

ExploreBonusTest IExploreHelper::BonusTestOf(Row<IExploreSetting> xml) {
    return [xml](ElementType element, const Array<uint32_t>& features) { return ExploreProcess::IsBonusAdd(xml, element, features); };
}

bool ExploreFacts::EarnsBonus(uint32_t heroId, const ExploreBonusTest& test) {
    Row<HeroSetting> hero = Tables().Hero.Find(heroId);
    Row<HeroBookSetting> book = Tables().HeroBook.Find(heroId);
    return hero && book && test(book->Element, hero->Features);
}

Array<uint32_t> ExploreFacts::HeroIdsOf(const Array<Guid>& uniqueIds) {
    Array<uint32_t> ids;
    for (const Guid& uniqueId : uniqueIds) {
        if (Ref<HeroData> hero = Service<HeroManager>().GetHero(uniqueId)) ids.Add(hero->HeroId);
    }
    return ids;
}

Array<Ref<ExploreGoData>> ExploreFacts::PlanGoAll(const Array<Row<IExploreSetting>>& explores, const IExploreHelper& helper) {
    Array<Ref<BattleUnit>> atHome = OwnedHeroUnits();
    atHome.RemoveIf([&](const Ref<BattleUnit>& hero) {
        return !Tables().Hero.Find(hero->Id) || !Tables().HeroBook.Find(hero->Id) || helper.IsHeroInExplore(hero->UniqueId);
    });
    Array<Ref<ExploreGoData>> plan;
    for (Row<IExploreSetting> explore : explores) {
        const ExploreBonusTest test = IExploreHelper::BonusTestOf(explore);
        const Array<Guid> party =
            TakeBest(atHome, std::max(helper.MaxExploreHeroAmount(), 0), [&](const BattleUnit& hero) { return EarnsBonus(hero.Id, test); });
        if (!party.IsEmpty()) plan.Add(New<ExploreGoData>({.ExploreId = explore->Id, .HeroIds = party}));
    }
    return plan;
}

int32_t ExploreFacts::MostSkips(TimeSpan left, int64_t minutesEach, int64_t held) {
    const auto minutes = static_cast<int64_t>(left.TotalMinutes());
    const int64_t whole = minutesEach == 0 ? 0 : minutes / minutesEach;
    return static_cast<int32_t>(std::min(held, whole + 1));  // one more for the rest
}

bool ExploreFacts::CheckExploreLock(const IExploreSetting& xml) {
    auto hasPassed = [](uint32_t id) { return Service<StageManager>().StageIsPass(id); };
    auto hasHero = [](uint32_t id) { return static_cast<bool>(Service<HeroManager>().GetHero(id)); };
    const ExploreStanding player {.HasPassed = hasPassed, .HasHero = hasHero, .Level = Service<Character>().Level()};
    return !player.Opens(xml);
}

Text ExploreFacts::LockText(const IExploreSetting& xml) {
    Text lines = "";
    for (auto [condition, value] : {std::pair {xml.OpenCond1, xml.OpenCondPar1}, {xml.OpenCond2, xml.OpenCondPar2}}) {
        if (condition != ExploreOpenCond::None) Append(lines, "\n", ConditionText(condition, value));
    }
    return lines;
}

Text ExploreFacts::BonusText(const IExploreSetting& xml) {
    Text element = "", features = "";
    for (auto [type, name] : kElementNames) {
        if (type == xml.ConformsElement) element = GetString(name);
    }
    for (uint32_t id : xml.Features) {
        if (auto feature = Tables().Feature.Find(id)) Append(features, " ", feature->FeatureName);
    }
    if (element.IsEmpty() && features.IsEmpty()) return GetString(kNoBonus);
    return element.IsEmpty() ? features : FormatString(TextId("Explore.Bonus"), element, features);
}

Text ExploreFacts::GetShowCostTime(uint32_t minutes) {
    Text line = "";
    if (minutes >= 60) line = FormatString(kHours, minutes / 60);
    if (minutes % 60 != 0) Append(line, " ", FormatString(kMinutes, minutes % 60));
    return line;
}

bool ExploreFacts::ShowError(ExploreProtocolResultType resultType) {
    if (resultType == ExploreProtocolResultType::Success) return false;
    Log::Info(Format("resultType={0}", resultType));
    kRefusals.Show(resultType);
    return true;
}

}  // namespace game
