#pragma once

#include "engine/assets/Asset.h"
#include "engine/scene/SceneObject.h"
#include "ui/draw/DrawOffers.h"

namespace game {

/// The button of one way to draw from the selected banner. It hides itself when that is not on offer.
///
///     <Include template="Assets/Bundles/GUI/DrawCardWnd/DrawCardBtnObj"/>
class DrawCardBtnObj final : public Component {
    COMPONENT(DrawCardBtnObj)

public:
    /// `callBack` gets the index of this way in `DrawSets`, and whether to draw ten times.
    void Init(SelectedBanner getSelectXml, Action<int32_t, bool> callBack);
    void SetData(DrawEntry entry);
    void SetEmpty();
    void ResetObj();

protected:
    void OnCreated() override;

private:
    Asset<SpriteAtlas> _itemSmallAtlas;
    Handle<Button> _btn;
    Array<Handle<SceneObject>> _bgObjs;
    Array<Handle<Image>> _pointIcons;
    Handle<Image> _tarIcon, _eventIm, _stepAwardIcon;
    Handle<Label> _drawCost_b, _drawCost_w, _drawText_b, _drawText_w, _stepAwardAmount;
    Array<Handle<Label>> _eventTexts;
    Handle<SceneObject> _freeObj, _eventObj, _stepAward, _btnMask;

    SelectedBanner _getSelectXml;
    Action<int32_t, bool> _callBack;
    DrawEntry _entry;

    void ShowTexts(const DrawSet& set, const DrawOffer& offer);
    void ShowTag(const Text& spriteName);
};

}  // namespace game
