// The three that list changes: the show after a step, the preview of the next one, and the result of all at once.

#include "ui/heroes/strengthen/HeroStrengthenShowResult.h"

#include "core/Widgets.h"
#include "protocol/Heroes.h"
#include "rules/heroes/HeroGrowth.h"
#include "ui/heroes/strengthen/Changes.h"
#include "ui/heroes/strengthen/HeroStrengthenAllResult.h"
#include "ui/heroes/strengthen/HeroStrengthenPreview.h"
#include "ui/widgets/icons/HeroObj.h"
#include "ui/widgets/info/SkillObj.h"

namespace game {

COMPONENT_FIELDS(HeroStrengthenShowResult, _showTime, _bursts, _levelUps, _rowsArea, _rows)
COMPONENT_FIELDS(HeroStrengthenPreview, _heroObj, _name, _rows)
COMPONENT_FIELDS(HeroStrengthenAllResult, _heroObj, _name, _statusArea, _openArea, _skillArea, _skillParent, _statusRows, _openRows,
                 _skillTemplate, _sureBtn)

const WindowSetup HeroStrengthenPreview::Setup {.Template = "Assets/Bundles/GUI/HeroStrengthenWnd/HeroStrengthenPreview",
                                                .On = Layer::Front};
const WindowSetup HeroStrengthenAllResult::Setup {.Template = "Assets/Bundles/GUI/HeroStrengthenWnd/HeroStrengthenAllResult",
                                                  .On = Layer::Front};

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

void ShowHero(HeroObj& icon, Label& name, const Ref<HeroData>& hero) {
    Row<HeroBookSetting> book = Tables().HeroBook.Find(hero->HeroId);
    icon.SetData(hero);
    icon.SetElemantActive(false);
    name.text = book ? book->Name : "";
}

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
    AbilityAddInfo gains;
    if (level == step.OldLevel || (kind.AddEffects && !(gains.*kind.AddEffects)(hero.Id, step.OldLevel, level))) return {};
    if (!kind.AddEffects) gains.SetLevelUp();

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

void HeroStrengthenPreview::Create(HeroStrengthenKind kind, const Ref<HeroData>& heroData) {
    if (!heroData) return Log::Warning("HeroData is null.");
    Open<HeroStrengthenPreview>(kind, PreviewCopy(heroData));
}

void HeroStrengthenPreview::SetData(HeroStrengthenKind kind, const Ref<HeroData>& heroData) {
    Ref<HeroData> next = PreviewCopy(heroData);
    ++HeroGrowth(Tables(), kind).Level(*next);
    ShowHero(*_heroObj, *_name, next);
    _rows->SetData(NextStepRows(kind, *UnitOf(heroData), *UnitOf(next)));
}

void HeroStrengthenAllResult::Create(const Ref<M2C_HeroStrengthen>& data) {
    if (!data) return Log::Error("M2C_HeroStrengthen Protocol is null.");
    if (!data->OldHero) return Log::Error("Old Hero is null.");
    if (!data->UpdateHero) return Log::Error("New Hero is null.");
    Open<HeroStrengthenAllResult>(data);
}

void HeroStrengthenAllResult::SetData(const Ref<M2C_HeroStrengthen>& data) {
    _sureBtn->Click.Add({this, &Window::CloseWnd});
    ShowHero(*_heroObj, *_name, data->UpdateHero);
    const BattleUnit oldHero(Tables(), data->OldHero), newHero(Tables(), data->UpdateHero);
    auto fill = [](SceneObject& area, StatLines& lines, const StatList& rows) {
        area.Show(!rows.Lines().IsEmpty());
        lines.SetData(rows);
    };
    fill(*_statusArea, *_statusRows, StatusRows(oldHero, newHero));
    fill(*_openArea, *_openRows, OpenedRows(oldHero, newHero));
    const Array<Ref<SkillInfo>> risen = RisenSkills(oldHero, newHero);
    _skillArea->Show(!risen.IsEmpty());
    _skills.Fill(risen, _skillTemplate, _skillParent, [](const Ref<SkillInfo>& skill, SkillObj& icon) { icon.SetData(skill); });
}

}  // namespace game
