#pragma once

#include "protocol/records/Heroes.h"
#include "ui/widgets/icons/Icon.h"

namespace game {

struct HeroSetting;

/// The icon of a hero. Without a row or record it hides itself. Its rarity's letters, its level and its mask begin hidden.
class HeroObj final : public Icon {
    COMPONENT(HeroObj)

public:
    Row<HeroSetting> Xml;

    /// Call it with an action to receive the presses. Only the first call counts.
    void Initialize(Action<HeroObj&, ActionType> actionBack = {});

    void SetEmpty();
    /// `level` is not used: only a record shows its level.
    void SetData(Row<HeroSetting> xml, int32_t level = 0, uint32_t amount = 0);
    void SetData(const Ref<HeroData>& data);
    /// A level below 1 is not shown.
    void SetLevel(int32_t level);
    /// An amount below 2 is not shown.
    void SetAmount(uint32_t amount);

    void SetRareActive(bool active);
    void SetLvActive(bool active);
    /// Greys a hero that the player lacks.
    void SetMaskActive(bool active) { _mask->Show(active); }
    void SetElemantActive(bool active);

protected:
    void Report(ActionType type) override { _actionBack(*this, type); }

private:
    Asset<SpriteAtlas> _heroAtlas, _heroElementAtlas, _heroRareAtlas;
    Handle<Image> _rareBg, _heroIcon, _elemant, _rare;
    Handle<Label> _heroLv, _amount;
    Handle<SceneObject> _mask;
    Action<HeroObj&, ActionType> _actionBack;
    bool _isInit = false;
};

}  // namespace game
