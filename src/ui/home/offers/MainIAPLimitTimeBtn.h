#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/scene/Component.h"
#include "protocol/records/Purchases.h"

namespace game {

/// The button for some offers. It shows the oldest with its time, and how many there are.
class MainIAPLimitTimeBtn final : public Component {
    COMPONENT(MainIAPLimitTimeBtn)

public:
    enum class ActionType : int32_t { Reset, Click };  // the time is up; the button was pressed
    using ActionBack = Action<ActionType, Ref<IAPShopTimeOpenData>>;

    /// `datas` must not be empty.
    void SetData(const Array<Ref<IAPShopTimeOpenData>>& datas, ActionBack actionBack);
    const Asset<SpriteAtlas>& LimitTimePackAtlas() const { return _limitTimePackAtlas; }

protected:
    void OnCreated() override;

private:
    Asset<SpriteAtlas> _limitTimePackAtlas;
    Handle<Button> _btn;
    Handle<Label> _nameText, _tiemText, _tipNum;
    Handle<SceneObject> _timeArea, _tip;
    Ref<IAPShopTimeOpenData> _data;
    ActionBack _actionBack;
};

}  // namespace game
