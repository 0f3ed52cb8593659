#pragma once

#include "core/Window.h"
#include "ui/widgets/icons/ItemObj.h"

namespace game {

class PriceTag;
struct IAPSetting;
struct MonthlyActivitySetting;

/// The price of a tier, with a button that buys it or a note that the player owns it.
class PassOfferObj final : public Component {
    COMPONENT(PassOfferObj)

public:
    enum class State : uint8_t { Hidden, ForSale, Owned };

    void SetProduct(Row<IAPSetting> product, State state);
    Event<>& Buy();

private:
    Handle<Button> _buyBtn;
    Handle<SceneObject> _buyComplete;
    Handle<PriceTag> _price;
};

/// Sells the paid tiers of a pass, each by itself or both together. It stays open after a purchase.
class MonthlyActivityBuyConfirmWnd : public Window {
    COMPONENT(MonthlyActivityBuyConfirmWnd)

public:
    static const WindowSetup Setup;
    static void Create(Row<MonthlyActivitySetting> monthlyActivityXml);
    static Array<Text> Assets(const Row<MonthlyActivitySetting>& monthlyActivityXml);
    void SetData(Row<MonthlyActivitySetting> monthlyActivityXml);

protected:
    void OnOutdated() override { ShowTiers(); }

private:
    Handle<Image> _bannerPic;
    Handle<Label> _elderTitle, _higherTitle, _elderInfo, _higherInfo;
    Array<Handle<ItemObj>> _elderItemObjs, _higherItemObjs;
    Handle<PassOfferObj> _elder, _higher, _all;
    Row<MonthlyActivitySetting> _xml;

    void ShowTiers();
    void BuyIap(uint32_t iapId);
};

/// For the pass of an event, with its logo.
class EventActivityBuyConfirmWnd final : public MonthlyActivityBuyConfirmWnd {
    COMPONENT(EventActivityBuyConfirmWnd)

public:
    static const WindowSetup Setup;
    static void Create(Row<MonthlyActivitySetting> monthlyActivityXml, Asset<Sprite> logo);
    static Array<Text> Assets(const Row<MonthlyActivitySetting>& monthlyActivityXml, const Asset<Sprite>& logo);
    void SetData(Row<MonthlyActivitySetting> monthlyActivityXml, Asset<Sprite> logo);

private:
    Handle<Image> _logoPic;
};

}  // namespace game
