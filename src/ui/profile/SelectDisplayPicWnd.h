#pragma once

#include "core/Busy.h"
#include "core/Window.h"
#include "ui/widgets/figures/DisplayPic.h"
#include "ui/widgets/lists/GridView.h"

namespace protocol {
struct M2C_SetMainStickers;
}

namespace game {

/// One picture of the picker.
class SelectDisplayPicObj final : public Component {
    COMPONENT(SelectDisplayPicObj)

public:
    void SetData(DisplayPic pic, const Asset<SpriteAtlas>& guildSticker, bool isSelected);

private:
    Asset<SpriteAtlas> _heroAtlas;
    Handle<Image> _icon;
    Handle<SceneObject> _select;
};

/// Picks the picture that others see beside the player's name. It answers once the picture has changed.
class SelectDisplayPicWnd final : public AnswerWindow<> {
    COMPONENT(SelectDisplayPicWnd)

public:
    static const WindowSetup Setup;
    static void Create(Action<> updateBack);
    void SetData();

protected:
    void OnOutdated() override;

private:
    using PicGrid = GridView<DisplayPic, SelectDisplayPicObj>;

    Handle<Button> _sureBtn, _changeDisplayBtn;
    Handle<Label> _scolerTitle1, _scolerTitle2, _changeDisplayBtnText;
    Handle<ScrollList> _scolerTrans1, _scolerTrans2;
    Handle<SelectDisplayPicObj> _slotTemplate;
    PicGrid _first, _second;
    Array<DisplayPic> _showHeroBase, _showStickersBase;
    std::optional<DisplayPic> _selected;
    uint32_t _wornCode = 0;
    bool _heroFirst = true;
    Busy _busy;

    void InitGrid(PicGrid& grid, const Handle<ScrollList>& scroller);
    void SetShow();
    void Select(DisplayPic pic);
    void Send();
    void SetMainStickersRecv(Ref<M2C_SetMainStickers> reply);
};

}  // namespace game
