#pragma once

#include "core/Busy.h"
#include "core/Window.h"
#include "protocol/DrawCards.h"
#include "ui/widgets/lists/ListView.h"

namespace game {

class HeroObj;
struct DrawCardSetting;
struct DrawExtraItemChangeSetting;

/// A hero on offer, and how near the player is to the price.
class DrawCardExchangeObj final : public ListCell {
    COMPONENT(DrawCardExchangeObj)

public:
    void SetData(const DrawExtraItemChangeSetting& offer);

private:
    Asset<SpriteAtlas> _itemSmallAtlas, _heroElementAtlas, _heroRareAtlas;
    Handle<HeroObj> _heroObj;
    Handle<SceneObject> _heroArea, _notGetTag;
    Handle<Image> _elemant, _rare, _bar, _costIcon;
    Handle<Label> _rank, _info, _heroName, _costValue, _costValueRed;

    void ShowHero(uint32_t heroId);
};

/// Trades a banner's points for a hero of the player's choice. It answers with the reply to a successful exchange.
class DrawCardExchangeWnd final : public AnswerWindow<Ref<M2C_DrawCardExchange>> {
    COMPONENT(DrawCardExchangeWnd)

public:
    static const WindowSetup Setup;
    static void Create(Row<DrawCardSetting> drawCardXml, Action<Ref<M2C_DrawCardExchange>> callBack);
    void SetData(Row<DrawCardSetting> drawCardXml);

protected:
    bool CanClose() override { return !_busy; }
    void OnOutdated() override {
        SetCostValue();
        _showXmls.Refresh();
    }

private:
    using Offer = Row<DrawExtraItemChangeSetting>;

    Asset<SpriteAtlas> _itemSmallAtlas;
    Handle<Label> _title, _costValue;
    Handle<SceneObject> _costIconObj;
    Handle<Image> _costIcon;
    Handle<ScrollList> _scroller;
    Handle<DrawCardExchangeObj> _cellTemplate;
    ListView<Offer, DrawCardExchangeObj> _showXmls;
    Row<DrawCardSetting> _drawCardXml;
    Busy _busy;

    void SetCostValue();
    void ClickExchangeObj(Offer offer);
    void ExchangeRecv(Ref<M2C_DrawCardExchange> reply);
};

}  // namespace game
