#pragma once

#include "engine/assets/Asset.h"
#include "engine/scene/SceneObject.h"
#include "rules/battle/skills/SkillUse.h"
#include "timeline/DamageValueBase.h"

namespace game {

struct DamageValueInfo {
    DamageInfo::EffectType Effect {};
    float DelayTime = 0;
    int64_t Value = 0;  // shown without its sign
    int32_t Hit = 0;
    bool IsMiss = false, IsCrit = false;
    Decimal ElementRate {};
    std::optional<AddBuffInfo> AddBuff {};
};

/// A number or a word over a unit. It waits for its turn, rises, fades and removes itself.
class DamageValue final : public DamageValueBase {
    COMPONENT(DamageValue)

public:
    /// Its creator sets it before the first frame.
    std::optional<DamageValueInfo> ValueInfo;

    void SetBaseInfo(const DamageValueBaseInfo& info) override;
    void SetPosition(Vector2 position) override { Object().SetAnchorPosition(position); }

protected:
    Routine OnStart() override;
    void OnLateFrame() override { CheckPosition.Raise(*this); }

private:
    Asset<SpriteAtlas> _numberAtlas, _buffAtlas;
    Handle<PositionTween> _tweenP;
    Handle<AlphaTween> _tweenA;
    Handle<SceneObject> _effectParent, _numberParent, _buffParent;
    Handle<SceneObject> _criObj, _weakObj, _resistObj, _hpObj, _stObj;
    Handle<Image> _addPic, _decPic, _buffIcon;
    Handle<Label> _buffName, _tipWord;
    Color _nomralColor, _weakColor, _resistColor, _hpRecoverColor, _stChangeColor;

    void ShowContent();
    void ShowDamage();
    void ShowChange(const Handle<SceneObject>& word, const Handle<Image>& sign, const Color& color);
    void ShowBuff(const AddBuffInfo& buff);
    void ShowWord(uint32_t textId);
    void ShowDigits(float scale, const Color& color);
};

}  // namespace game
