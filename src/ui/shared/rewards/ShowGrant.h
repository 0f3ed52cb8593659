#pragma once

// Written in ui/draw/ShowGrant.cpp.

#include "core/Prelude.h"
#include "protocol/records/DrawCards.h"
#include "protocol/records/Rewards.h"

namespace game {

/// What a reply has brought, in the order in which it is shown. Empty lists are skipped.
struct Grant {
    Array<Ref<DrawCardResultData>> Drawn {};
    Array<Ref<ShowGetResult>> Rewards {};
    Array<Ref<IAPShopTimeOpenData>> Offers {};
};

/// Shows what a reply has brought, even if its window has closed. `end` runs after the last pop-up.
///
///     ShowGrant({.Drawn = reply->DrawResults, .Rewards = reply->ShowResult, .Offers = OffersOf(reply->CreateItemUpdateData)});
void ShowGrant(const Grant& grant, Action<> end = {});

/// The offers that have just opened.
inline Array<Ref<IAPShopTimeOpenData>> OffersOf(const Ref<CreateItemUpdateData>& update) {
    return update ? update->UpdateIAPOpenTimes : nullptr;
}

}  // namespace game
