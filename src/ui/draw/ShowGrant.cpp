/*
 * Shows a grant in order: drawn heroes, rewards, offers. The chain is built from its end, so each
 * stage receives the next one as its callback, and a stage with nothing to show calls it at once.
 */
#include "ui/shared/rewards/ShowGrant.h"

#include "core/GData.h"
#include "core/PermanentControl.h"
#include "protocol/DrawCards.h"
#include "ui/draw/ShowDraw.h"
#include "ui/shop/offers/IAPBuyConfirmWnd.h"
#include "ui/widgets/rewards/ShowRresultToShow.h"

namespace game {

namespace {

Action<> Then(std::function<void()> step) {
    return {&*GData::PermanentControl, std::move(step)};
}

void ShowDrawn(const Grant& grant, Action<> next) {
    if (grant.Drawn.IsEmpty()) return next();
    ShowDraw(New<M2C_DrawCard>({.DrawResults = grant.Drawn}), {.End = next});
}

void ShowRewards(const Grant& grant, Action<> next) {
    if (grant.Rewards.IsEmpty()) return next();
    ShowRresultToShow::ShowWndWithCheckOne(grant.Rewards, next);
}

}  // namespace

void ShowGrant(const Grant& grant, Action<> end) {
    // `[=]` copies the whole grant, not the reference, because the windows close long after this
    // function has returned.
    const Action<> offers = Then([=] { IAPBuyConfirmWnd::Create(end, grant.Offers); });
    ShowDrawn(grant, Then([=] { ShowRewards(grant, offers); }));
}

}  // namespace game
