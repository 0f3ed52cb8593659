#pragma once

#include "core/Window.h"

namespace game {

/// For writers: shows how the game describes a skill.
class SkillNameShowCanvas final : public Window {
    COMPONENT(SkillNameShowCanvas)

public:
    static const WindowSetup Setup;
    static void Create(Action<> end = {}) { Open<SkillNameShowCanvas>(end); }

protected:
    Routine OnStart() override;

private:
    Text _xmlLanguage = "";  // of the tables; empty: the player's
    Handle<SceneObject> _settingLoadMask;
    Handle<TextInput> _idInput;
    Handle<Label> _showText;
    Handle<Button> _playBtn, _reflashXmlBtn;
    bool _isLoading = false;  // while the tables are loaded anew

    Routine LoadTables();
    void PlayBtnClick();
    void ReflashXmlBtnClick();
    Routine ReLoadSettingFromResourceXmlFileToSet();
};

}  // namespace game
