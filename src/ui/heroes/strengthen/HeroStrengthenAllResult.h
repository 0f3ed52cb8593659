#pragma once

#include "core/Window.h"
#include "ui/widgets/lists/RecycleList.h"

namespace protocol {
struct M2C_HeroStrengthen;
}

namespace game {

class HeroObj;
class SkillObj;
class StatLines;

/// Tells what strengthening all at once has raised and opened.
class HeroStrengthenAllResult final : public Window {
    COMPONENT(HeroStrengthenAllResult)

public:
    static const WindowSetup Setup;
    static void Create(const Ref<M2C_HeroStrengthen>& data);
    void SetData(const Ref<M2C_HeroStrengthen>& data);

private:
    Handle<HeroObj> _heroObj;
    Handle<Label> _name;
    Handle<SceneObject> _statusArea, _openArea, _skillArea, _skillParent;
    Handle<StatLines> _statusRows, _openRows;
    Handle<SkillObj> _skillTemplate;
    Handle<Button> _sureBtn;
    RecycleList<SkillObj> _skills;
};

}  // namespace game
