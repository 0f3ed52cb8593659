#pragma once

#include "core/Busy.h"
#include "ui/guild/war/GuildWarSkills.h"
#include "ui/widgets/lists/RecycleList.h"

namespace protocol {
struct M2C_GuildWarSkillStrengthen;
}

namespace game {

/// The skills of a guild war, on the map and beside a boss. A press on one opens the pop-up that raises it.
///
///     <Include template="./SkillBar" name="_skillBar"/>
///     _skillBar->onRefresh = {this, &GuildBossWnd::Refresh};
///     _skillBar->onOutdated = {this, &GuildBossWnd::OnOutdated};
///     _skillBar->SetSkill(_warData);
class GuildWarSkillBar final : public Component {
    COMPONENT(GuildWarSkillBar)

public:
    /// Runs when the host should load the war again and call `SetSkill`.
    Action<> onRefresh;
    /// Runs in place of the host's `OnOutdated` while the pop-up lies over it.
    Action<> onOutdated;

    void SetSkill(Ref<GuildWarClient> war);

protected:
    void OnDestroyed() override;

private:
    Handle<SceneObject> _skillTrans;
    Handle<GuildWarSkill> _skillTemplate;
    Handle<GuildWarSkillStrengthenWnd> _strengthenTemplate, _strengthenWnd;
    Ref<GuildWarClient> _war;
    RecycleList<GuildWarSkill> _skills;
    Busy _busy;

    int IndexOfShown() const;
    void UpdateSkillStrengthenWnd();
    void ShowSkill(const WarSkill& skill);
    void ClickWarSkill(const WarSkill& skill);
    void Step(int step);
    void Strengthen(int32_t amount);
    void StrengthenRecv(Ref<M2C_GuildWarSkillStrengthen> reply);
};

}  // namespace game
