#pragma once

#include "protocol/records/GuildWars.h"
#include "rules/battle/BattleRows.h"
#include "rules/guilds/GuildWarRows.h"
#include "ui/widgets/info/SkillFace.h"
#include "ui/widgets/popups/SkillStrengthenWnd.h"

namespace game {

class GuildWarRes;
class SkillInfoBlock;
class SkillObj;

/// A skill that the members of a guild raise together in a war.
struct WarSkill {
    Row<GuildWarSkillSetting> WarSkillXml;
    Row<SkillSetting> SkillXml;
    Ref<GuildWarSkillData> SkillData;  // null until it is raised for the first time
    bool IsLock = false;

    int32_t Level() const { return SkillData ? static_cast<int32_t>(SkillData->Level) : 0; }
    Ref<SkillInfo> InfoAt(int32_t level) const;
};

/// The icon of a `WarSkill`.
class GuildWarSkill final : public SkillFace {
    COMPONENT(GuildWarSkill)

public:
    WarSkill Skill;
    Action<const WarSkill&> onClick;

    void SetData(WarSkill skill);

protected:
    void OnCreated() override;

private:
    Handle<Button> _btn;
    Handle<SceneObject> _lvObj, _maxTip;
    Handle<Label> _lv;
};

/// Lets the player put supplies into a skill. If the skill is locked or the war is not open, it only describes the skill.
class GuildWarSkillStrengthenWnd final : public SkillStrengthenWnd {
    COMPONENT(GuildWarSkillStrengthenWnd)

public:
    static const WindowSetup Setup;
    static Handle<GuildWarSkillStrengthenWnd> Create(const Handle<GuildWarSkillStrengthenWnd>& pattern, bool isOpen, const WarSkill& skill,
                                                     Ref<GuildWarPlayerScoreClient> playerScoreData);
    Row<GuildWarSkillSetting> WarSkillXml;

    void SetData(bool isOpen, const WarSkill& skill, const Ref<GuildWarPlayerScoreClient>& playerScoreData);

private:
    Handle<SceneObject> _nextArea;
    Handle<SkillInfoBlock> _skillBlock, _nextBlock, _infoBlock;
    Handle<Label> _lvText, _expValue, _todayUse;
    Handle<Image> _expBar;
    Handle<GuildWarRes> _res;

    void ShowInfo(const WarSkill& skill);
    void UpdatePage(const WarSkill& skill, uint32_t res);
};

/// Announces a skill that the guild has just brought to its first level.
class UnlockGuildSkillShow final : public Window {
    COMPONENT(UnlockGuildSkillShow)

public:
    static const WindowSetup Setup;
    static void Create(Ref<SkillInfo> skillInfo);
    void SetData(const Ref<SkillInfo>& skillInfo);

private:
    Handle<SkillObj> _skillObj;
    Handle<Label> _nameText;
};

}  // namespace game
