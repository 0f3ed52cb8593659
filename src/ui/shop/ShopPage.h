#pragma once

#include "core/Prelude.h"
#include "engine/render/Sprite.h"
#include "engine/scene/SceneObject.h"

namespace game {

struct ShopTabSetting;

/// A tab in the column at the side of the shop. A locked one tells what unlocks it, and ignores presses.
class ShopPage final : public Component {
    COMPONENT(ShopPage)

public:
    void Init(Action<Row<ShopTabSetting>> callBack) { _callBack = std::move(callBack); }
    /// Hides if `xml` is null.
    void SetData(Row<ShopTabSetting> xml);
    Row<ShopTabSetting> ShopTabXml() const { return _shopTabXml; }
    /// Updates the badge for something free.
    void ReSetHit();
    void SetSelect(bool select);

protected:
    void OnCreated() override;

private:
    Asset<SpriteAtlas> _bannerAtlas;
    Handle<Button> _btn;
    Handle<Image> _banner;
    Handle<Label> _name, _lockText;
    Handle<SceneObject> _shopLook, _exchangeLook, _selectObj, _hint, _lockObj;
    Vector3 _selectedPos;
    Row<ShopTabSetting> _shopTabXml;
    bool _isLock = false;
    Action<Row<ShopTabSetting>> _callBack;
};

}  // namespace game
