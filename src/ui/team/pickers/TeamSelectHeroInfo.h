/*
 * Declares the panel that shows one hero's picture, level, stats and skills on two tabbed pages,
 * or a notice when there is no hero.
 */
#pragma once

#include "engine/render/Sprite.h"
#include "ui/widgets/lists/RecycleList.h"
#include "ui/widgets/tabs/TabSet.h"

namespace game {

// Forward declarations are enough, because the header uses these types only in references and as
// template arguments.
class BattleUnit;
class SkillInfoBlock;
class StatLines;

/// The hero picker's panel about one hero.
class TeamSelectHeroInfo final : public Component {
    COMPONENT(TeamSelectHeroInfo)

public:
    enum class TabType : uint8_t { Status, Skill };

    // Binds the tabs and opens Status. SetData leaves the tabs alone, so the open page stays when
    // another hero is shown.
    void Initialize();
    /// Null shows that nobody is chosen.
    void SetData(const Ref<BattleUnit>& hero);

private:
    Asset<SpriteAtlas> _heroIconAtlas, _commonAtlas;
    Handle<SceneObject> _noHeroObj, _tableObj, _statusPage, _skillPage;
    Handle<Image> _rareBg, _heroIcon, _rare, _element, _expBar;
    Handle<Label> _name, _favorabilityLevel, _level, _maxLevel, _needExp, _rankLevel, _battlePower;
    Handle<StatLines> _status;
    Handle<SkillInfoBlock> _skillTemplate;
    Array<Handle<TabButtonObj>> _tabBtns;
    TabSet<TabType> _tabs;
    RecycleList<SkillInfoBlock> _skills;

    // These four take a reference because SetData has already ruled out null.
    void SetHead(const BattleUnit& hero);
    void SetLevel(const BattleUnit& hero);
    void SetStatus(const BattleUnit& hero);
    void SetSkills(const BattleUnit& hero);
};

}  // namespace game
