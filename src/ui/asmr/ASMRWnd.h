#pragma once

#include "ui/shared/screens/ScreenWindow.h"
#include "ui/widgets/lists/GridView.h"

namespace game {

class HelpBtn;
class HeroPicObj;
struct ASMRItemSetting;

/// A voice drama in the list. A tap opens it; a button of its own leads to the pass that goes with it.
class ASMRItemObj final : public Component {
    COMPONENT(ASMRItemObj)

public:
    Action<Row<ASMRItemSetting>> GoClick;

    void OnClick(Action<> click);
    void SetData(Row<ASMRItemSetting> xml);

protected:
    void OnCreated() override;

private:
    Asset<SpriteAtlas> _bannerAtlas;
    Handle<Button> _btn, _go_btn;
    Handle<Image> _banner;
    Handle<Label> _name;
    Handle<SceneObject> _objTip, _newTagIcon, _unlockTag, _go_btn_Tip;
    Row<ASMRItemSetting> _xml;
};

/// The voice dramas.
class ASMRWnd final : public ScreenWindow {
    COMPONENT(ASMRWnd)

public:
    static const WindowSetup Setup;
    /// Also opens the drama with this id, if the list has it.
    static void Create(uint32_t defaultSelectId = 0);
    void SetData(uint32_t defaultSelectId);

protected:
    void OnOutdated() override { _grid.Update(Listed()); }

private:
    Handle<HeroPicObj> _heroPicObj;
    Handle<ScrollList> _scroller;
    Handle<ASMRItemObj> _cellTemplate;
    Handle<SceneObject> _allTag, _emptyText;  // `_allTag` shows while only unlocked dramas are listed
    Handle<Button> _allBtn;
    Handle<HelpBtn> _helpBtn;

    GridView<Row<ASMRItemSetting>, ASMRItemObj> _grid;
    bool _showAll = true;

    Array<Row<ASMRItemSetting>> Listed() const;
    void OpenDetail(Row<ASMRItemSetting> xml);
    /// Opens the drama's pass. The way back leads here, and with `reopensDetail` on to the drama.
    static void GoToPass(Row<ASMRItemSetting> xml, bool reopensDetail);
};

}  // namespace game
