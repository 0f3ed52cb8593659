/*
 * Supplies made-up draw results and taps a played draw through to its end, for tests and
 * galleries.
 */
#include "tests/ui/draw/DrawSteps.h"

#include "engine/scene/World.h"
#include "ui/draw/perform/DrawCardPerform.h"

namespace game {

Ref<DrawCardResultData> DrawnHero(uint32_t heroId, bool isNew) {
    // A hero already owned brings 5 of an item and 20 fragments, a new one neither.
    return New<DrawCardResultData>(
        {.DataId = heroId, .DataAmount = 1, .IsNew = isNew, .TransItemAmount = isNew ? 0u : 5u, .FragmentsAmount = isNew ? 0u : 20u});
}

Ref<M2C_DrawCard> TenHeroes() {
    auto drawn = New<M2C_DrawCard>({.DrawCardId = kPlainBanner, .SetId = 2});
    for (uint32_t id : {kAnSSR, kAnR, 10005u, 10003u, 10008u, kAnSR, 10010u, 10015u, 10011u, 10016u}) {
        drawn->DrawResults.Add(DrawnHero(id, id == kAnSSR || id == kAnSR));
    }
    drawn->DrawResults[3]->PickUpHero = true;
    drawn->ShowExResult.Add(New<ShowGetResult>({.ShowId = 270, .ShowAmount = 10}));
    return drawn;
}

void WatchDraw(Driver& client) {
    client.PassUntil([] { return !World::FindAll<DrawCardPerform>().IsEmpty(); }, 5);
    // Taps every 0.7 seconds until the button can no longer be pressed; the limit of 100 ends the
    // loop if that never happens.
    for (int taps = 0; taps < 100 && client.CanPress("_screenBtn"); ++taps) {
        client.Press("_screenBtn");
        client.Pass(0.7);
    }
    client.Pass(1.5);
}

void PassDraw(Driver& client) {
    WatchDraw(client);
    client.Press("Done");
}

}  // namespace game
