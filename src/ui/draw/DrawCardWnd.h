#pragma once

#include "core/Busy.h"
#include "ui/draw/BannerSet.h"
#include "ui/draw/DrawOffers.h"
#include "ui/shared/screens/ScreenWindow.h"
#include "ui/widgets/lists/ListView.h"

namespace game {

class DrawButtons;
class ResShowObj;

/// A banner in the list.
class DrawCardBannerObj final : public ListCell {
    COMPONENT(DrawCardBannerObj)

public:
    void SetData(const DrawCardSetting& drawXml, const Asset<SpriteAtlas>& bannerPicAtlas, bool isSelected);

private:
    Handle<Image> _banner;
    Handle<Label> _name;
    Handle<SceneObject> _select;
};

/// The button of a banner's daily turntable.
class TurntableBtn final : public Component {
    COMPONENT(TurntableBtn)

public:
    void Init(Action<> callBack);
    /// Hides the button also for a banner without a turntable.
    void SetData(bool showTurntableBtn, uint32_t drawCardId);

private:
    Handle<Button> _btn;
    Handle<Label> _dayUse, _totalUse;
    Handle<SceneObject> _mask;
};

/// The recruiting screen: one of the open banners with its ways to draw, its items and buttons for its details.
class DrawCardWnd final : public ScreenWindow {
    COMPONENT(DrawCardWnd)

public:
    using CallBackWnd = ReturnTarget;
    using Banners = Array<Row<DrawCardSetting>>;

    static constexpr Text atlasPath = "Assets/Bundles/LoadData/BannerPic/BannerPic";
    static const WindowSetup Setup;

    /// Opens at the first banner if the wanted one is not listed. Without a way back there is no back button, and the back key leads home.
    static void Create(uint32_t defaultSelectId = 0, Ref<CallBackWnd> backWndObj = {});
    /// Lists only the tutorial's banner, even if that is not open.
    static void Create_ForGuide();
    /// The banners that are listed now, in their order.
    static Banners GetShowDatas();

    static Array<Text> Assets(const Banners&, Row<DrawCardSetting> defaultSelect, const Ref<CallBackWnd>&);
    void SetData(const Banners& showDatas, Row<DrawCardSetting> defaultSelect, const Ref<CallBackWnd>& backWndObj);
    Row<DrawCardSetting> GetSelectXml() const { return _selectXml; }
    /// Shows a draw that the tutorial has made up.
    void PlayDrawCard_ForGuide(const Ref<M2C_DrawCard>& tempProtocol);

protected:
    void OnCreated() override;
    void OnBackKey() override {
        if (_drawListObj->IsShown()) return ShowDrawList(false);
        CloseWnd();
    }
    void OnOutdated() override;

private:
    Handle<DrawCardBannerObj> _drawCardBannerObjTemplate;
    Handle<Button> _backBtn, _leftBtn, _rightBtn, _extraAwardBtn, _spExtraAwardBtn, _detailedBtn, _logBtn, _drawListShowBtn;
    Handle<TurntableBtn> _turntableBtn;
    Handle<BannerSet> _bannerSet;
    Handle<DrawButtons> _drawCardBtnObjTrans;
    Handle<SceneObject> _openTimeTextObj, _commonTextObj, _drawListObj, _emptyObj;
    Array<Handle<SceneObject>> _bannerObjs;  // hidden without a banner
    Array<Handle<SceneObject>> _drawListTags;
    Array<Handle<Label>> _openTimeText;
    Handle<Label> _nameText, _commonText;
    Handle<ScrollList> _scroller;
    Handle<ResShowObj> _exchangeResShowObj, _gpShopExchangeResShowObj, _costResShowObj, _pointResShowObj, _equipPointResShowObj,
        _show_Item_1_ResShowObj;

    Banners _showDatas;
    Row<DrawCardSetting> _selectXml;
    ListView<Row<DrawCardSetting>, DrawCardBannerObj> _list;
    bool _isScrollerReload = false;
    Busy _busy;

    void ResetShowList(const Banners& showDatas, Row<DrawCardSetting> defaultSelect);
    void SetWnd();
    /// Updates the draw buttons. When there are none, the turntable's button shows.
    void ShowOffers();
    void ShowPeriod();
    void ShowCounters(const DrawCardSetting& banner);
    void ShowDrawList(bool show);
    void LeftRightBtnClick(bool left);
    void DrawCardBannerBack(Row<DrawCardSetting> xml);
    /// Runs after a draw, which may have hidden the banner.
    void CheckSelectHide();
    void DetailedBtnClick();
    Ref<ReturnTarget> WayBack() const;
    void TurntableBtnBack();
    static Routine SendTurntable(Handle<DrawCardWnd> wnd, Row<DrawTurntableSetting> turntable, Busy::Hold);
};

}  // namespace game
