#include "ui/heroes/strengthen/HeroStrengthenAllResult.h"

#include "core/Widgets.h"
#include "protocol/Heroes.h"
#include "ui/heroes/strengthen/Changes.h"
#include "ui/heroes/strengthen/HeroStrengthenPreview.h"
#include "ui/widgets/icons/HeroObj.h"
#include "ui/widgets/info/SkillObj.h"

namespace game {

COMPONENT_FIELDS(HeroStrengthenAllResult, _heroObj, _name, _statusArea, _openArea, _skillArea, _skillParent, _statusRows, _openRows,
                 _skillTemplate, _sureBtn)

const WindowSetup HeroStrengthenAllResult::Setup {.Template = "Assets/Bundles/GUI/HeroStrengthenWnd/HeroStrengthenAllResult",
                                                  .On = Layer::Front};

void HeroStrengthenAllResult::Create(const Ref<M2C_HeroStrengthen>& data) {
    if (!data) return Log::Error("M2C_HeroStrengthen Protocol is null.");
    if (!data->OldHero) return Log::Error("Old Hero is null.");
    if (!data->UpdateHero) return Log::Error("New Hero is null.");
    Open<HeroStrengthenAllResult>(data);
}

void HeroStrengthenAllResult::SetData(const Ref<M2C_HeroStrengthen>& data) {
    _sureBtn->Click.Add({this, &Window::CloseWnd});
    HeroStrengthenPreview::ShowHero(*_heroObj, *_name, data->UpdateHero);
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
