/*
 * Declares the window that presents a claimed pass reward, its variant for events, and the parts
 * they are built from. A window owns one column per tier, and each column owns a grid of item
 * slots. Create, Assets and SetData take the same arguments in the same order, so a change to one
 * signature has to be carried through to the others.
 */
#pragma once

#include "core/Window.h"
#include "protocol/records/Rewards.h"
#include "ui/widgets/lists/GridView.h"

namespace protocol {
struct M2C_GetMonthlyActivityReward;
}

namespace game {

class SuperIcon;
struct MonthlyActivitySetting;

// One reward in a column: the item's icon with a lock over it when the tier isn't owned.
class MonthlyActivityResultItemObj final : public Component {
    COMPONENT(MonthlyActivityResultItemObj)

public:
    void SetData(const Ref<ShowGetResult>& item, bool isLock);

private:
    Handle<SuperIcon> _superIcon;
    Handle<SceneObject> _lock;
};
using EventActivityResultItemObj = MonthlyActivityResultItemObj;

/// What a claim has brought in one tier.
class PassResultColumn final : public Component {
    COMPONENT(PassResultColumn)

public:
    void SetData(const Array<Ref<ShowGetResult>>& items, bool isLock);
    void SetTitle(const Text& title);
    // The click event of _buyBtn, so call it only on a column that has that button.
    Event<>& Buy();

private:
    Handle<Label> _title;
    Handle<ScrollList> _scroller;
    Handle<MonthlyActivityResultItemObj> _itemTemplate;
    Handle<SceneObject> _noDataTip;
    // May be absent, since the base tier is never locked and has nothing to sell.
    OptionalHandle<Button> _buyBtn;
    GridView<Ref<ShowGetResult>, MonthlyActivityResultItemObj> _items;
};

/// What a claim has brought, tier by tier. A tier that the player lacks is locked, and can be bought from here.
class MonthlyActivityResultWnd : public Window {
    COMPONENT(MonthlyActivityResultWnd)

public:
    using Claim = Ref<M2C_GetMonthlyActivityReward>;

    static const WindowSetup Setup;
    static void Create(Row<MonthlyActivitySetting> monthlyActivityXml, const Claim& claim, Action<> onBuy);
    static Array<Text> Assets(const Row<MonthlyActivitySetting>& monthlyActivityXml, const Claim& claim, const Action<>& onBuy);
    void SetData(Row<MonthlyActivitySetting> monthlyActivityXml, const Claim& claim, Action<> onBuy);

private:
    Handle<Image> _backgroundPic;
    // Only _elder and _higher can be locked; _base is always shown as open.
    Handle<PassResultColumn> _base, _elder, _higher;
};

/// For the pass of an event, with its logo.
class EventActivityResultWnd final : public MonthlyActivityResultWnd {
    COMPONENT(EventActivityResultWnd)

public:
    // These members hide those of the base class and don't override them, so the type named in the
    // call decides which set is used. Opening an event pass through the base's Create would give
    // the plain window.
    static const WindowSetup Setup;
    static void Create(Row<MonthlyActivitySetting> monthlyActivityXml, const Claim& claim, Action<> onBuy, Asset<Sprite> banner);
    static Array<Text> Assets(const Row<MonthlyActivitySetting>& monthlyActivityXml, const Claim& claim, const Action<>& onBuy,
                              const Asset<Sprite>& banner);
    // Calls the base's SetData by its qualified name before it sets the banner.
    void SetData(Row<MonthlyActivitySetting> monthlyActivityXml, const Claim& claim, Action<> onBuy, Asset<Sprite> banner);

private:
    Handle<Image> _banner;
};

}  // namespace game
