#pragma once

#include "core/Window.h"
#include "ui/shared/heroes/HeroPicker.h"

namespace game {

/// An entry of the book as a card. A hero that the player lacks is a shadow without a name.
class HeroMediumHeroBookObj final : public Component {
    COMPONENT(HeroMediumHeroBookObj)

public:
    void SetData(Row<HeroBookSetting> hero);
    void SetSelect(bool select) { _select->Show(select); }

private:
    Asset<SpriteAtlas> _heroAtlas;
    Handle<Image> _heroImage, _blackImage;
    Handle<Label> _bookText, _nameText;
    Handle<SceneObject> _select, _tip;
};

/// Asks which hero the book should show.
class HeroBookWndChangeHeroWnd final : public AnswerWindow<Row<HeroBookSetting>> {
    COMPONENT(HeroBookWndChangeHeroWnd)

public:
    static const WindowSetup Setup;
    /// `claimBack` runs when the rewards of stories have been claimed from here.
    static void Create(uint32_t defaultSelect, Action<Row<HeroBookSetting>> selectHeroBack, Action<> claimBack = {});
    void SetData(uint32_t defaultSelect, Action<> claimBack);

private:
    Handle<ScrollList> _scroller;
    Handle<HeroMediumHeroBookObj> _slotTemplate;
    Handle<Button> _sureBtn, _noHaveBtn, _batchGetBtn;
    Handle<SceneObject> _haveOnlyTag, _batchGetMask;
    HeroPicker<Row<HeroBookSetting>, HeroMediumHeroBookObj> _picker;
    Action<> _claimBack;
    bool _showNoHave = true;

    void UpdateData(Row<HeroBookSetting> selected);
    void SureBtnClick();
    void NoHaveBtnClick();
    void BatchGetBtnClick();
};

}  // namespace game
