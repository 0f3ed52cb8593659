/*
 * Decides which pass and which events count at the moment, and holds the helpers that check, open
 * and draw them. The pass comes from the settings rows of type `None`, the events from rows of
 * type `Activity` that a banner or a voice drama points to. `Covered` joins both into one list, on
 * which the claim and the window that lists all events work.
 */
#include "ui/home/events/Passes.h"

#include "core/GData.h"
#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "rules/asmr/ASMRRows.h"
#include "rules/passes/MonthlyActivityRows.h"
#include "state/managers/BannerManager.h"
#include "ui/passes/season/EventActivityWnd.h"
#include "ui/passes/season/MonthlyActivityWnd.h"
#include "ui/shared/ways/BannerRouter.h"
#include "ui/widgets/time/Countdown.h"

namespace game {

namespace {

constexpr uint32_t kPassOver = 23046, kPassOpens = 23076;

// Lets only event rows through. An id that belongs to a pass gives null, just like an unknown one.
Row<MonthlyActivitySetting> FindEvent(uint32_t id) {
    Row<MonthlyActivitySetting> event = Tables().MonthlyActivities.Find(id);
    return event && event->ActivityType == MonthlyActivityType::Activity ? event : nullptr;
}

}  // namespace

Row<MonthlyActivitySetting> Passes::Chosen(DateTime utcNow) {
    Row<MonthlyActivitySetting> next, last;
    // The first open pass ends the search. Until then the nearest future start and the latest past
    // start are kept: on day 10, with closed passes that start on days 1, 5, 20 and 30, the one
    // from day 20 is returned, and without the last two the one from day 5. Of equal starts the
    // first row stays.
    for (Row<MonthlyActivitySetting> pass : Tables().MonthlyActivities) {
        if (pass->ActivityType != MonthlyActivityType::None) continue;
        if (pass->IsOpen(utcNow)) return pass;
        if (pass->StartTime > utcNow) {
            if (!next || pass->StartTime < next->StartTime) next = pass;
        } else if (!last || pass->StartTime > last->StartTime) {
            last = pass;
        }
    }
    return next ? next : last;
}

Array<Ref<BannerActivityListData>> Passes::EventBanners() {
    Array<Ref<BannerActivityListData>> banners = Service<BannerManager>().GetActivityListDatas();
    banners.RemoveIf(
        [](const Ref<BannerActivityListData>& banner) { return banner->GoTo != BannerActivityListData::GoToType::活動活耀度; });
    // The sort is stable, so banners with the same end keep the order in which the manager lists
    // them.
    std::ranges::stable_sort(banners, {}, [](const Ref<BannerActivityListData>& banner) { return banner->EndTime; });
    return banners;
}

Row<MonthlyActivitySetting> Passes::EventOf(const BannerActivityListData& banner) {
    return FindEvent(BannerRouter::IdOf(banner).value_or(0));
}

Array<Row<MonthlyActivitySetting>> Passes::Covered() {
    Array<Row<MonthlyActivitySetting>> covered;
    if (auto pass = Chosen(GData::ServerTime())) covered.Add(pass);
    for (const Ref<BannerActivityListData>& banner : EventBanners()) {
        if (auto event = EventOf(*banner)) covered.Add(event);
    }
    for (Row<ASMRItemSetting> drama : Tables().ASMRItemSettings) {
        auto event = FindEvent(drama->MonthlyActivityId);
        // Several dramas can share an event, and its banner may have added it already. Without
        // this check it would be listed twice, and asked for twice in a claim.
        if (event && drama->IsOpen(GData::ServerTime()) && !covered.Contains(event)) covered.Add(event);
    }
    return covered;
}

bool Passes::HasReward(Row<MonthlyActivitySetting> event) {
    // Null counts as no reward, so callers can pass the result of a lookup straight in.
    return event && EventActivityWnd::CheckTip(event);
}

bool Passes::CheckOpen(const MonthlyActivitySetting& pass) {
    const DateTime now = GData::ServerTime();
    if (pass.IsOpen(now)) return true;
    // The pass is known to be closed here, so a start that isn't in the future means that it is
    // over.
    AlertMessage::Create(pass.StartTime <= now ? GetString(kPassOver) : FormatString(kPassOpens, GameTimeText(pass.StartTime)));
    return false;
}

void Passes::Open(Row<MonthlyActivitySetting> pass) {
    if (CheckOpen(*pass)) MonthlyActivityWnd::Create(pass);
}

void Passes::ShowOn(Button& button, SceneObject& tip, Row<MonthlyActivitySetting> pass, const Asset<SpriteAtlas>& atlas) {
    button.Object().Parent()->Show(static_cast<bool>(pass));
    if (!pass) return;
    SetIcon(button, atlas, pass->Icon);
    // `Chosen` may return a future or past pass. Its icon is shown all the same, but the badge
    // needs an open one.
    tip.Show(pass->IsOpen(GData::ServerTime()) && MonthlyActivityWnd::CheckTip(pass, GData::ServerTime()));
}

void Passes::SetIcon(Button& button, const Asset<SpriteAtlas>& atlas, const Text& icon, std::string_view pressed) {
    button.Object().Get<Image>()->sprite = atlas->Find(icon);
    // The sprites are read, changed and set again so that those of the other states are kept. With
    // the default ending, an icon "A" takes "A_Pressed" as its pressed picture.
    ButtonSprites sprites = button.StateSprites();
    sprites.Pressed = atlas->Find(icon + pressed);
    button.SetStateSprites(sprites);
}

}  // namespace game
