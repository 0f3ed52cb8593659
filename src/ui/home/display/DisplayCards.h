#pragma once

#include "ui/home/display/DisplayChoices.h"
#include "ui/home/display/MainWndAniSetWnd.h"

namespace game {

class HeroPicObj;

/// The small pictures of CGs. Those that did not load are not tried again.
class CgThumbnails {
public:
    Routine Load(Text name);
    /// The picture of the CG's action, or the first one without an action. Null when there is none.
    Asset<Sprite> Find(const HeroVariant& cg) const;

private:
    struct Loaded {
        Asset<SpriteAtlas> Atlas;
        AssetHold Hold;
    };
    std::map<Text, Loaded> _atlases;
};

/// A small preview of a hero or a CG, with a button for its layout.
class DisplayCard : public Component {
    COMPONENT(DisplayCard)

public:
    using Click = Action<MainWndAniSetWnd::SetObjActionType, int32_t>;

    void Init(int32_t setIndex, std::shared_ptr<const CgThumbnails> thumbnails, Click click);
    int32_t SetIndex() const { return _setIndex; }
    void SetSelect(bool select) { _selectObj->Show(select); }

protected:
    void OnCreated() override;
    /// A CG shows its thumbnail and its action instead of `background` and `label`.
    void Draw(const HeroVariant& hero, const Asset<Sprite>& background, const Text& label);
    bool HasLabel() const { return _labelObj->IsShown(); }

private:
    Handle<Button> _btn, _setBtn;
    Handle<HeroPicObj> _heroPicObj;
    Handle<Image> _bg;
    Handle<SceneObject> _selectObj, _labelObj;
    Handle<Label> _labelText;

    int32_t _setIndex = 0;
    std::shared_ptr<const CgThumbnails> _thumbnails;
    Click _click;
};

/// The card of a display set. It changes the record that it was given.
class MainWndAniSetObj final : public DisplayCard {
    COMPONENT(MainWndAniSetObj)

public:
    const Ref<MainWndAniSetData>& Data() const { return _data; }
    void SetData(Ref<MainWndAniSetData> data);
    void SetBg(uint32_t mainBgId, bool useFull);
    /// Another hero drops the layout, and a CG the background.
    void SetHero(const HeroVariant& hero);

private:
    Asset<SpriteAtlas> _bgAtlas;
    Handle<SceneObject> _spriteMask, _emptyObj;
    Handle<Label> _numberText;
    /// By how much a label shortens the portrait.
    float _spriteMaskChangeYScale = 14;

    Ref<MainWndAniSetData> _data;
    std::optional<Vector2> _maskSize;

    void UpdateShow();
};

/// The card of one form of the chosen hero.
class MainWndAniSetSubObj final : public DisplayCard {
    COMPONENT(MainWndAniSetSubObj)

public:
    void SetData(const HeroVariant& hero);

private:
    Handle<SceneObject> _animatedTag;
};

}  // namespace game
