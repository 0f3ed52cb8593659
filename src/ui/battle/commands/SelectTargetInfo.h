#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/scene/Component.h"
#include "ui/widgets/lists/RecycleList.h"

namespace protocol {
enum class BattleKind : uint8_t;
}

namespace game {

class BattleUnit;

class TargetPanel final : public Component {
    COMPONENT(TargetPanel)

public:
    void Initialize(BattleKind kind, Action<const Ref<BattleUnit>&> clickInfoAction);
    /// Hides without a living unit.
    void SetData(const Ref<BattleUnit>& unit);
    void UpdateHP();

private:
    Asset<SpriteAtlas> _elementAtlas, _buffIconAtlas;
    Handle<Image> _elementPic, _hPBar, _buffTemplate;
    Handle<Label> _unitName, _hPValue;
    Handle<Button> _infoBtn;
    OptionalHandle<Image> _stBar;
    Handle<SceneObject> _buffParent;
    // A number that falls from the bar when the HP have dropped.
    bool _enableHPValueForChangeAni = false;
    OptionalHandle<Label> _hpValueForChangeAni, _hpChangeAni;

    Ref<BattleUnit> _unit;
    RecycleList<Image> _buffIcons;
    BattleKind _kind {};
    int64_t _beforeHpValue = -1;  // -1 while they are not known

    void ShowBuffs();
    void ShowLoss(int64_t loss);
};

/// Shows the enemy that the player has picked.
class SelectTargetInfo final : public Component {
    COMPONENT(SelectTargetInfo)

public:
    Handle<TargetPanel> NomralInfo, BossInfo;
    Action<const Ref<BattleUnit>&> ShowBuffInfoAction;

    void Initialize(BattleKind kind);
    /// Shows nothing for null and for the player's side.
    void SetData(const Ref<BattleUnit>& unit);
    void UpdateBossHP();
};

}  // namespace game
