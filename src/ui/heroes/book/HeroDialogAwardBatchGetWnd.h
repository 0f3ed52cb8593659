#pragma once

#include "core/Busy.h"
#include "core/Window.h"
#include "protocol/Heroes.h"
#include "ui/widgets/lists/ListView.h"

namespace game {

class SuperIcon;
struct HeroDialogSetting;

/// The reward of one story.
class HeroDialogAwardBatchGetObj final : public ListCell {
    COMPONENT(HeroDialogAwardBatchGetObj)

public:
    void SetData(Row<HeroDialogSetting> xml);

private:
    Handle<SuperIcon> _icon;
    Handle<Label> _heroNameText, _dialogNameText;
    Handle<SceneObject> _adultTag;
};

/// Claims the rewards of all open stories at once, without reading them.
class HeroDialogAwardBatchGetWnd final : public Window {
    COMPONENT(HeroDialogAwardBatchGetWnd)

public:
    static const WindowSetup Setup;
    /// `updateWnd` runs only after a claim.
    static void Create(Action<> updateWnd);
    void SetData(Action<> updateWnd);

private:
    Handle<ScrollList> _scroller;
    Handle<HeroDialogAwardBatchGetObj> _cellTemplate;
    Handle<Button> _sureBtn;
    ListView<Row<HeroDialogSetting>, HeroDialogAwardBatchGetObj> _list;
    Action<> _updateWnd;
    Busy _busy;

    void SureBtnClick();
    void GetHeroDialogAwardRecv(Ref<M2C_GetHeroDialogAward> reply);
};

}  // namespace game
