/*
 * Shows what a claim has brought in three columns: base, elder and higher. Create opens the window
 * with the pass, the reply and a purchase callback; Assets names the background picture, and
 * SetData fills the columns and works out which tiers are locked. Each column passes its lock on
 * to its items and its buy button. The event window reuses all of this and only adds a banner.
 */
#include "ui/passes/season/PassResultWnd.h"

#include "core/Widgets.h"
#include "protocol/MonthlyActivities.h"
#include "rules/passes/MonthlyActivityRows.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/loading/PicturePath.h"

namespace game {

COMPONENT_FIELDS(MonthlyActivityResultItemObj, _superIcon, _lock)
COMPONENT_FIELDS(PassResultColumn, _title, _scroller, _itemTemplate, _noDataTip, _buyBtn)
COMPONENT_FIELDS(MonthlyActivityResultWnd, _backgroundPic, _base, _elder, _higher)
COMPONENT_FIELDS(EventActivityResultWnd, _banner)
const WindowSetup MonthlyActivityResultWnd::Setup {.Template = "Assets/Bundles/GUI/MonthlyActivityWnd/MonthlyActivityResultWnd"};
const WindowSetup EventActivityResultWnd::Setup {.Template = "Assets/Bundles/GUI/EventActivityWnd/EventActivityResultWnd"};

void MonthlyActivityResultItemObj::SetData(const Ref<ShowGetResult>& item, bool isLock) {
    _superIcon->SetData(item);
    _lock->Show(isLock);
}

void PassResultColumn::SetData(const Array<Ref<ShowGetResult>>& items, bool isLock) {
    // The lock is captured by value, because the list keeps this callback after SetData has
    // returned.
    _items.Init(_scroller, _itemTemplate,
                {this, [isLock](const Ref<ShowGetResult>& item, MonthlyActivityResultItemObj& slot) { slot.SetData(item, isLock); }});
    _items.WhenEmpty = _noDataTip;
    _items.Show(items);
    // The button is optional, and where it exists it appears only for a locked tier.
    if (_buyBtn) _buyBtn->Show(isLock);
}

void PassResultColumn::SetTitle(const Text& title) {
    _title->text = title;
}

Event<>& PassResultColumn::Buy() {
    // Works only for a column that has the button; the window calls it for elder and higher, not
    // for base.
    return _buyBtn->Click;
}

void MonthlyActivityResultWnd::Create(Row<MonthlyActivitySetting> monthlyActivityXml, const Claim& claim, Action<> onBuy) {
    Open<MonthlyActivityResultWnd>(monthlyActivityXml, claim, onBuy);
}

Array<Text> MonthlyActivityResultWnd::Assets(const Row<MonthlyActivitySetting>& monthlyActivityXml, const Claim&, const Action<>&) {
    return {PicturePath(monthlyActivityXml->BuyBanner)};
}

void MonthlyActivityResultWnd::SetData(Row<MonthlyActivitySetting> monthlyActivityXml, const Claim& claim, Action<> onBuy) {
    // Must build the same path as Assets, which is where the picture is requested.
    _backgroundPic->sprite = Loaded<Sprite>(PicturePath(monthlyActivityXml->BuyBanner));
    // Hides the image if no sprite was found, so it isn't drawn empty.
    _backgroundPic->Show(bool(_backgroundPic->sprite));
    _elder->SetTitle(monthlyActivityXml->ElderTitle);
    _higher->SetTitle(monthlyActivityXml->HigherTitle);
    _base->SetData(claim->BaseResults, /*isLock=*/false);
    // hasTotal unlocks both paid tiers at once; otherwise each needs its own flag. With only
    // hasElder set, elder is open and higher is locked.
    _elder->SetData(claim->ElderResults, !claim->hasTotal && !claim->hasElder);
    _higher->SetData(claim->HigherResults, !claim->hasTotal && !claim->hasHigher);
    for (const auto& tier : {_elder, _higher}) {
        tier->Buy().Add({this, [this, onBuy] {
            // Copied to the stack because Close may destroy the window, and with it this lambda
            // and its captures. Nothing after Close may touch a member.
            const Action<> buy = onBuy;
            Close();
            buy();
        }});
    }
}

void EventActivityResultWnd::Create(Row<MonthlyActivitySetting> monthlyActivityXml, const Claim& claim, Action<> onBuy,
                                    Asset<Sprite> banner) {
    Open<EventActivityResultWnd>(monthlyActivityXml, claim, onBuy, banner);
}

Array<Text> EventActivityResultWnd::Assets(const Row<MonthlyActivitySetting>& monthlyActivityXml, const Claim& claim, const Action<>& onBuy,
                                           const Asset<Sprite>&) {
    // The banner needs no path here, as it arrives as an asset in the arguments.
    return MonthlyActivityResultWnd::Assets(monthlyActivityXml, claim, onBuy);
}

void EventActivityResultWnd::SetData(Row<MonthlyActivitySetting> monthlyActivityXml, const Claim& claim, Action<> onBuy,
                                     Asset<Sprite> banner) {
    // The base fills the background and columns, and also connects the buy buttons, so only the
    // banner is left to do.
    MonthlyActivityResultWnd::SetData(monthlyActivityXml, claim, std::move(onBuy));
    _banner->sprite = banner;
}

}  // namespace game
