#pragma once

#include "core/EscapeManager.h"
#include "engine/assets/Asset.h"
#include "rules/battle/BuffForIcon.h"
#include "ui/widgets/lists/ListView.h"

namespace game {

class BattleUnit;

/// One buff of the list: what it does, and the rounds and uses that it has left.
class BuffInfoObj final : public ListCell {
    COMPONENT(BuffInfoObj)

public:
    void SetData(const Buff_ForIcon& buff);

private:
    Asset<SpriteAtlas> _buffIconAtlas;
    Handle<Image> _icon;
    Handle<Label> _comment, _remainRound, _remainTimes;
};

/// Lists the buffs of a unit. It is a part of the battle's layout, and only shows and hides.
class BuffInfoWnd final : public Component {
    COMPONENT(BuffInfoWnd)

public:
    void Initialize();
    void Open(const Ref<BattleUnit>& unit);
    void Close() { Hide(); }

protected:
    void OnHidden() override { _back = {}; }

private:
    Handle<BuffInfoObj> _cellTemplate;
    Handle<Button> _maskBtn, _closeBtn;
    Handle<Label> _unitName;
    Handle<ScrollList> _scroller;
    Handle<SceneObject> _noBuffTip;
    ListView<Buff_ForIcon, BuffInfoObj> _buffs;
    EscapeManager::Entry _back;
};

}  // namespace game
