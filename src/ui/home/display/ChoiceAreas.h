#pragma once

#include "core/prefs/PlayerPrefsManager.h"
#include "ui/home/display/DisplayCards.h"
#include "ui/shared/heroes/HeroPicker.h"

namespace game {

class HeroObj;

// The two tabs of the display settings, and what they are made of.

/// A button that reverses the order of a list. The choice is stored.
class OrderButton final : public Component {
    COMPONENT(OrderButton)

public:
    void Init(const Pref<bool>& ascending, Action<> changed);
    bool IsAscending() const { return _isAscending; }

private:
    Handle<Button> _sortBtn;
    Handle<Label> _sortText;
    Handle<SceneObject> _sortIcon;
    bool _isAscending = true;

    void SetSortValue(bool ascending);
};

/// One background of the grid.
class MainWndAniSetBgObj final : public Component {
    COMPONENT(MainWndAniSetBgObj)

public:
    void SetData(const MainBgSetting& background, bool isSelected);

private:
    Asset<SpriteAtlas> _bgAtlas;
    Handle<Image> _pic;
    Handle<Label> _titleText, _lockText;
    Handle<SceneObject> _lockObj, _animatedTag, _selectObj;
};

/// The grid of backgrounds.
class MainWndAniSetWnd::BgSetArea final : public Component {
    COMPONENT(BgSetArea)

public:
    /// `selectIdBack` gets a background and whether to show its full-screen variant, `openShopBack` the product that unlocks one.
    void Init(Action<uint32_t, bool> selectIdBack, Action<uint32_t> openShopBack);
    /// If `selectedId` is not listed, the first usable background is chosen, and `selectIdBack` runs.
    void SetData(uint32_t selectedId, bool useFull);

private:
    Handle<ScrollList> _scroller;
    Handle<MainWndAniSetBgObj> _slotTemplate;
    Handle<OrderButton> _order;
    Handle<Switch> _dynamicBgBtn, _useFullBtn;
    Handle<SceneObject> _noneObj;

    GridView<Row<MainBgSetting>, MainWndAniSetBgObj> _grid;
    uint32_t _selectedId = 0;
    Action<uint32_t, bool> _selectIdBack;
    Action<uint32_t> _openShopBack;

    void ShowFullSwitch();
    void Relist();
    void Announce();
    void ObjClickBack(const MainBgSetting& background);
    void DynamicBgBtnClick(bool on);
};

/// One hero of the grid.
class MainWndAniSetHeroCell final : public Component {
    COMPONENT(MainWndAniSetHeroCell)

public:
    void SetData(uint32_t heroId);
    void SetSelect(bool select) { _selectObj->Show(select); }

private:
    Handle<HeroObj> _icon;
    Handle<SceneObject> _selectObj;
};

/// The grid of the player's heroes, and the forms of the chosen one.
class MainWndAniSetWnd::HeroSetArea final : public Component {
    COMPONENT(HeroSetArea)

public:
    /// `selectIdBack` gets the chosen form and whether to open its layout. A click on a CG only runs `openHcgSet`.
    void Init(std::shared_ptr<CgThumbnails> thumbnails, Action<const HeroVariant&, bool> selectIdBack,
              Action<const HeroVariant&> openHcgSet);
    /// For a hero that the player does not own, `selectIdBack` gets an empty form.
    void SetData(const HeroVariant& current);
    /// Chooses the CG of this name, with this action.
    void SetHcgAniIndex(const Text& name, int32_t index);

private:
    static constexpr int32_t kNone = -1;

    Handle<ScrollList> _scroller;
    Handle<MainWndAniSetHeroCell> _slotTemplate;
    Handle<MainWndAniSetSubObj> _variantTemplate;
    Handle<OrderButton> _order;
    Handle<SceneObject> _noneObj;

    HeroPicker<uint32_t, MainWndAniSetHeroCell> _picker;
    Array<HeroVariant> _variants;
    int32_t _selectIndex = kNone;
    RecycleList<MainWndAniSetSubObj> _cards;
    std::shared_ptr<CgThumbnails> _thumbnails;
    Action<const HeroVariant&, bool> _selectIdBack;
    Action<const HeroVariant&> _openHcgSet;
    RoutineHandle _collecting;

    HeroVariant Selected() const { return _selectIndex == kNone ? HeroVariant() : _variants[_selectIndex]; }
    void SetMainWndAniSet(const HeroVariant& current, bool announce);
    Routine LoadToSetMainWndAniSet(HeroVariant current, bool announce);
    void SetCreate(Array<HeroVariant> variants, const HeroVariant& current, bool announce);
    void ShowVariants();
    void SetCallBack(SetObjActionType action, int32_t index);
    void SortBtnClick();
};

}  // namespace game
