#pragma once

#include "core/Prelude.h"
#include "engine/render/Sprite.h"
#include "engine/scene/SceneObject.h"

namespace game {

struct ShopTabSetting;

/// A tab of the shop, in the column at its side. A locked one tells what opens it, and takes no press.
class ShopPage final : public Component {
    COMPONENT(ShopPage)

public:
    void Init(Action<Row<ShopTabSetting>> callBack) { _callBack = std::move(callBack); }
    /// It hides without one.
    void SetData(Row<ShopTabSetting> xml);
    Row<ShopTabSetting> ShopTabXml() const { return _shopTabXml; }
    /// Works out its badge anew.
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
