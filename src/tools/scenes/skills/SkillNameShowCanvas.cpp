#include "tools/scenes/skills/SkillNameShowCanvas.h"

#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "engine/ui/TextInput.h"
#include "rules/battle/BattleRows.h"
#include "state/extensions/SkillComments.h"
#include "tools/scenes/tables/ResourceTables.h"

namespace game {

COMPONENT_FIELDS(SkillNameShowCanvas, _xmlLanguage, _settingLoadMask, _idInput, _showText, _playBtn, _reflashXmlBtn)
const WindowSetup SkillNameShowCanvas::Setup {.Template = "Assets/Bundles/GUI/SkillNameShowCanvas/SkillNameShowCanvas", .On = Layer::Main};

// What a skill's description is made of, and environment_variable, which every load needs.
static constexpr std::string_view kTables[] {"skill_effect_hero", "string",     "skill_effect_monster",
                                             "element_counter",   "skill_hero", "buff",
                                             "skill_monster",     "feature",    "environment_variable"};

Routine SkillNameShowCanvas::OnStart() {
    _settingLoadMask->Show();
    co_await LoadTables();
    Log::Info("Xml Load Complete");
    _reflashXmlBtn->Click.Add({this, &SkillNameShowCanvas::ReflashXmlBtnClick});
    _playBtn->Click.Add({this, &SkillNameShowCanvas::PlayBtnClick});
    _settingLoadMask->Hide();
}

Routine SkillNameShowCanvas::LoadTables() {
    return LoadSettingFromResourceXmlFile(_xmlLanguage, kTables);
}

void SkillNameShowCanvas::ReflashXmlBtnClick() {
    if (std::exchange(_isLoading, true)) return;
    Start(ReLoadSettingFromResourceXmlFileToSet());
}

Routine SkillNameShowCanvas::ReLoadSettingFromResourceXmlFileToSet() {
    co_await LoadTables();
    AlertWnd::Create("", "刷新成功");
    _isLoading = false;
}

void SkillNameShowCanvas::PlayBtnClick() {
    if (_isLoading) return;
    uint32_t id;
    if (!TryParse(_idInput->Text(), id)) {
        AlertWnd::Create("", "輸入錯誤");
    } else if (const Row<SkillSetting> skill = Tables().Skill.Find(id)) {
        _showText->text = SkillComments::ParseSkillComment(Tables(), skill);
    } else {
        AlertWnd::Create("", "無技能資料");
    }
}

}  // namespace game
