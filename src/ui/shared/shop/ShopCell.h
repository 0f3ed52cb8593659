#pragma once

#include "engine/scroll/ScrollList.h"
#include "libs/utilities/AnyRow.h"
#include "ui/shared/shop/PriceTag.h"
#include "ui/shared/shop/ShopCatalog.h"

namespace game {

class SuperIcon;

/// The base of both kinds of card. A card only reports presses; its window decides what is bought.
class ShopCard : public ListCell {
    COMPONENT(ShopCard)

public:
    /// `Refresh` tells that the sale has run out.
    enum class ActionType : uint8_t { Click, Detailed, Refresh, MutiSelect };
    using ActionBack = Action<ActionType, AnyRow>;

protected:
    struct SetValue {
        Text Name;
        uint32_t CostItemId = 0, CostValue = 0;
        Text CostOld, DiscountValue;
        ParticleType ShowParType {};
        bool ShowNewTag = false;
        ShopLimitType LimitType {};
        SalePeriod Period {};
        /// Why the card is locked, apart from its time; empty if it isn't.
        Text LockText {};
    };

    AnyRow _tarXml;
    ActionBack _actionCal;
    Handle<Image> _titleTagIcon;

    static SetValue ValueOf(const ShopSetting& good);
    void SetShow(const SetValue& value);
    void ShowLimit(bool isShown, int64_t left, uint32_t limitAmount);
    void Report(ActionType type) { _actionCal(type, _tarXml); }
    void OnCreated() override;

private:
    Handle<Button> _btn;
    Handle<PriceTag> _price;
    Handle<Label> _name, _limitAmount, _limitNote, _limitTimeVal, _lockText;
    Handle<SceneObject> _particle1, _particle2, _newTagIcon, _limitAmountObj, _limitTimeObj, _lockObj;
    OptionalHandle<SceneObject> _soldOutObj;
};

/// The card of a good or a product, in the grid or as a line of the long list.
class ShopCommodity final : public ShopCard {
    COMPONENT(ShopCommodity)

public:
    void Initialize(ActionBack actionCal) { _actionCal = std::move(actionCal); }
    /// Shows a good or a product. Hides for a good that is paid with an event's points.
    void SetData(AnyRow xml);
    /// Updates the amount that is left and the time of a pass.
    void RefreshCellView();

    /// Shows the time that a sale has left, and nothing once it is over. `ended` runs when that happens.
    static void SetLimitTimeVal(const Handle<Label>& text, DateTime end, Action<> ended = {});

protected:
    void OnCreated() override;

private:
    Asset<SpriteAtlas> _bannerAtlas, _iconAtlas;
    Asset<Sprite> _baseSprite;
    Handle<Image> _banner, _bannerIcon;
    Handle<Button> _infoBtn;
    Handle<Label> _monthCardText;
    Handle<SceneObject> _qtmPercentOffObj;

    void ShowGood(Row<ShopSetting> good);
    void ShowProduct(Row<IAPSetting> product);
    void ShowBanner(const Text& banner, const Text& bannerIcon);
    static Text TryGetMonthCardLimitInfo(const IAPSetting& product);
};

/// The card of a good of the exchange, which can be ticked to be bought with others.
class ShopExchange final : public ShopCard {
    COMPONENT(ShopExchange)

public:
    struct Tick {
        bool CanSelect = false, IsSelected = false;
    };
    using CheckMultiSelect = Func<Tick(Row<ShopSetting>)>;

    void Initialize(ActionBack actionCal, CheckMultiSelect checkMutiSelect);
    void SetData(Row<ShopSetting> xml);
    void UpdateLimitAmount();
    void RefreshCellView() { UpdateLimitAmount(); }

protected:
    void OnCreated() override;

private:
    Asset<SpriteAtlas> _bannerAtlas, _titleTagAtlas;
    Handle<SuperIcon> _superIcon;
    Handle<Button> _mutiSelectBtn;
    Handle<SceneObject> _untickedObj, _tickedObj;
    CheckMultiSelect _checkMultiSelect;
};

/// A slot of a shop's `GridView`: it shows the card that fits its entry.
class ShopCell final : public Component {
    COMPONENT(ShopCell)

public:
    using ActionType = ShopCard::ActionType;

    void Initialize(const ShopCard::ActionBack& calAction, ShopExchange::CheckMultiSelect checkMutiSelect = {});
    void SetData(AnyRow entry, bool isExchange);
    void RefreshCellView();

private:
    Handle<ShopCommodity> ObjCommodity;
    Handle<ShopExchange> ObjExchange;
};
/// The cell for returning players has another layout.
using VeteranReturnsShopCell = ShopCell;

}  // namespace game
