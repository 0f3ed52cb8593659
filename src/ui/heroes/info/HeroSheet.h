#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/scene/Component.h"

// Parts of windows about one hero. Their layouts lie with that of `HeroInfoWnd`.

namespace game {

class BattleUnit;
class SkillInfo;
class SkillObj;

/// The hero's name, rarity, element, battle power and levels.
class HeroHead final : public Component {
    COMPONENT(HeroHead)

public:
    /// `rareVariant` is the `part` of `SetRareSprite`.
    void SetData(const BattleUnit& hero, int32_t maxLevel, const Text& rareVariant);

private:
    Asset<SpriteAtlas> _atlas;
    Handle<Image> _rarePic, _element;
    Handle<Label> _heroName, _battlePower, _rankLv, _favorabilityLv, _lv, _maxLv;
};

/// All skills of a hero. A click on one opens `SkillInfoWnd`.
class HeroSkills final : public Component {
    COMPONENT(HeroSkills)

public:
    void SetData(const BattleUnit& hero);

private:
    Handle<SkillObj> _normalSkill, _aceSkill;
    Array<Handle<SkillObj>> _activeSkills, _passiveSkills, _triggerSkills;
    Handle<SceneObject> _passiveSkillArea, _triggerSkillArea;
    bool _isInitialized = false;

    Array<Handle<SkillObj>> Icons() const;
    void ShowSkillInfo(Ref<SkillInfo> skill);
};

}  // namespace game
