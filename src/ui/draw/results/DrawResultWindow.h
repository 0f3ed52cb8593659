#pragma once

#include "core/Window.h"
#include "ui/draw/DrawOffers.h"

namespace game {

class DrawCardBtnObj;
class DrawCardPerform;
class DrawCardResultHeroSet;

/// The base of the windows that show what a draw has brought and offer to repeat it.
class DrawAgainWindow : public Window {
    COMPONENT(DrawAgainWindow)

public:
    /// Called when the next draw has come or timed out, and when the player leaves for another window.
    void CheckSendDrawToClose() { Close(); }

protected:
    Ref<M2C_DrawCard> _protocol;

    /// The button shows only while the drawn banner is selected and the player can repeat the draw.
    void CheckCreateDrawBtn(const SelectedBanner& getSelectXml, const DrawAgain& callBack);
    virtual bool CanDrawAgain() const { return true; }
    void OnFrame() override;
    void OnOutdated() override { ShowDrawBtn(); }

private:
    Handle<DrawCardBtnObj> _drawCardBtnObj;
    SelectedBanner _getSelectXml;

    bool IsDrawnBannerSelected() const;
    void ShowDrawBtn();
};

/// The points of one kind that a draw has added.
class DrawPointGain final : public Component {
    COMPONENT(DrawPointGain)

public:
    /// Hides itself if `gains` lacks the item.
    void SetData(uint32_t itemId, const Array<Ref<ShowGetResult>>& gains);

private:
    Asset<SpriteAtlas> _itemSmallAtlas;
    Handle<Image> _icon;
    Handle<Label> _name, _amount, _addAmount;
};

/// What a draw has brought. The cards fly in, pop-ups follow, and only then the window can be closed.
class DrawResultWindow : public DrawAgainWindow {
    COMPONENT(DrawResultWindow)

public:
    /// Opens `DrawCardResultOne` or, for several results, `DrawCardResult`. With a banner and `callBack` it offers to draw again. When it
    /// has closed or cannot open, `perform` is closed and `endBack` runs.
    static void Create(Ref<M2C_DrawCard> protocol, SelectedBanner getSelectXml, DrawAgain callBack, Action<> endBack,
                       Handle<DrawCardPerform> perform);
    static Array<Text> Assets(const Ref<M2C_DrawCard>& protocol, const SelectedBanner&, const DrawAgain&, const Handle<DrawCardPerform>&);
    void SetData(const Ref<M2C_DrawCard>& protocol, const SelectedBanner& getSelectXml, const DrawAgain& callBack,
                 const Handle<DrawCardPerform>& perform);
    /// During the opening this only skips to its end.
    void CloseWnd() override;
    /// Called at the end of the opening.
    void AniEndDo();

    /// From now on, closing asks whether to keep the draw.
    void DrawCardResultInit_ForGuide() { _isGuided = true; }
    void DrawCardResultClose_ForGuide() { Close(); }

protected:
    bool CanDrawAgain() const override { return _aniEnd; }

private:
    Handle<StatePlayer> _ani, _ani2;
    Array<Handle<DrawCardResultHeroSet>> _heros;
    Handle<SceneObject> _exAwardSet;
    Handle<DrawPointGain> _guaranteedPoint, _equipPoint;
    bool _isOpened = false, _aniEnd = false, _isGuided = false;

    void ShowPoints();
    void PlayEnd();
    Routine ShowFollowUps();
};

}  // namespace game
