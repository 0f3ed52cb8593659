/*
 * Takes a draw to its results on one of three paths. A pool without heroes opens the item results
 * at once, a draw that brought no hero skips the performance, and any other draw loads its art,
 * plays the performance and then reaches the results through `EndAniDo`.
 */
#include "ui/draw/ShowDraw.h"

#include "core/EscapeManager.h"
#include "core/PermanentControl.h"
#include "core/Tables.h"
#include "protocol/DrawCards.h"
#include "ui/draw/perform/DrawCardPerform.h"
#include "ui/draw/results/DrawCardItemEquipResult.h"
#include "ui/draw/results/DrawResultWindow.h"

namespace game {

// False if the banner or the set is unknown, so such a draw is shown on hero cards.
static bool IsFromPoolWithoutHeroes(const M2C_DrawCard& drawn) {
    const Row<DrawCardSetting> banner = Tables().DrawCard.Find(drawn.DrawCardId);
    return banner && std::ranges::any_of(banner->DrawSets, [&](const DrawSet& set) {
        return set.DrawSetId == drawn.SetId && HoldsNoHero(set.Draw_Treasure_Id);
    });
}

void ShowDraw(const Ref<M2C_DrawCard>& protocol, const DrawShow& show) {
    if (!show.AlwaysCards && IsFromPoolWithoutHeroes(*protocol))
        return DrawCardItemEquipResult::Create(protocol, show.GetSelectXml, show.Again, show.AfterPerformance);

    PermanentControl& host = *GData::PermanentControl;
    // Holds `show` by value, since the callback can run long after the caller's reference has
    // ended.
    const DrawCardPerform::EndEvent EndAniDo {&host, [show](Ref<M2C_DrawCard> drawn, Handle<DrawCardPerform> perform) {
        show.AfterPerformance();
        DrawResultWindow::Create(drawn, show.GetSelectXml, show.Again, show.End, perform);
    }};
    if (!DrawCardPerform::HasHero(*protocol)) return EndAniDo(protocol, nullptr);

    // Both end when the performance opens.
    GData::EscapeManager->Lock = true;
    host.OpenLoading();
    const auto playType = show.PlayFull ? DrawCardPerform::PlayType::DrawCard : DrawCardPerform::PlayType::OtherGet;
    auto art = std::make_shared<LoadDrawCardRes>();
    // The callback's copy of `art` keeps the resources alive until the performance takes them
    // over.
    art->LoadResource(GData::PermanentControl, protocol, {&host, [=] { DrawCardPerform::Create(protocol, art, EndAniDo, playType); }});
}

}  // namespace game
