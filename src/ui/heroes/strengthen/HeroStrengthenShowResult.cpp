#include "ui/heroes/strengthen/HeroStrengthenShowResult.h"

#include "core/Widgets.h"
#include "ui/heroes/strengthen/Changes.h"
#include "ui/widgets/icons/HeroObj.h"

namespace game {

COMPONENT_FIELDS(HeroStrengthenShowResult, _showTime, _bursts, _levelUps, _rowsArea, _rows)

namespace {

struct ShowKind {
    uint32_t Title;
    int32_t BattleUnit::* Level;
    bool (AbilityAddInfo::*AddEffects)(uint32_t heroId, int32_t oldLv, int32_t newLv);
    std::optional<HeroStrengthenKind> OpensSkills;
};
// In the order of `ShowType`.
constexpr ShowKind kShowKinds[] {
    {459, &BattleUnit::Level, nullptr, HeroStrengthenKind::Level},
    {460, &BattleUnit::RankLevel, &AbilityAddInfo::AddRankUpEffect, HeroStrengthenKind::Rank},
    {461, &BattleUnit::FavorabilityLevel, &AbilityAddInfo::AddFavorabilityEffect, {}},
    {498, &BattleUnit::BreakthroughLevel, &AbilityAddInfo::AddBreakthroughEffect, {}},
};
constexpr uint32_t kGotSkillText = 462;

}  // namespace

StatList HeroStrengthenShowResult::RowsOf(const Step& step) {
    if (static_cast<size_t>(step.Show) >= std::size(kShowKinds)) {
        Log::Warning(Format("Unknow ShowType, ShowType = {0}", static_cast<int>(step.Show)));
        return {};
    }
    if (!step.NewHero) return {};
    const ShowKind& kind = kShowKinds[static_cast<size_t>(step.Show)];
    const BattleUnit& hero = *step.NewHero;
    const int32_t level = hero.*kind.Level;
    if (level == step.OldLevel) return {};
    AbilityAddInfo gains;
    if (kind.AddEffects) {
        const bool hasEffects = (gains.*kind.AddEffects)(hero.Id, step.OldLevel, level);
        if (!hasEffects) return {};
    } else {
        gains.SetLevelUp();
    }

    StatList rows;
    rows.Add(HeroStrengthenChangeInfo::SetLevel(kind.Title, level, step.MaxLevel));
    gains.ShowAbilityAdd(hero, rows);
    if (!kind.OpensSkills) return rows;
    for (const Ref<SkillInfo>& skill : OpenedSkills(hero, *kind.OpensSkills, step.OldLevel, level))
        rows.Add(HeroStrengthenChangeInfo::SetGetSkill(FormatString(kGotSkillText, skill->Xml().Name)));
    return rows;
}

void HeroStrengthenShowResult::Play(const Step& step, Action<Handle<HeroStrengthenShowResult>> endAction) {
    const StatList rows = RowsOf(step);
    const bool hasRisen = !rows.Lines().IsEmpty();
    if (const auto kind = static_cast<size_t>(step.Show); kind < _bursts.Count()) {
        _bursts[kind]->Show();
        _levelUps[kind]->Show(hasRisen);
    }
    _rowsArea->Show(hasRisen);
    _rows->SetData(rows);
    Show();
    Start(EndLater(std::move(endAction)));
}

Routine HeroStrengthenShowResult::EndLater(Action<Handle<HeroStrengthenShowResult>> endAction) {
    co_await Seconds {_showTime};
    endAction(this);
    Delete();
}

}  // namespace game
