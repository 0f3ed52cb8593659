#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "protocol/records/Banners.h"

namespace game {

struct MonthlyActivitySetting;

/// The monthly pass and the events with levels of their own, as the home screen presents them.
struct Passes {
    /// The one that runs, else the next to come, else the last that has ended; null for none.
    static Row<MonthlyActivitySetting> Chosen(DateTime utcNow);
    /// The banners of the events, that which ends first at the front.
    static Array<Ref<BannerActivityListData>> EventBanners();
    /// Null unless the banner points to one.
    static Row<MonthlyActivitySetting> EventOf(const BannerActivityListData& banner);
    /// What one press claims: the pass, an event for each banner, and those of the voice dramas.
    static Array<Row<MonthlyActivitySetting>> Covered();
    static bool HasReward(Row<MonthlyActivitySetting> event);

    /// False, with a message that says why, while it does not run.
    static bool CheckOpen(const MonthlyActivitySetting& pass);
    static void Open(Row<MonthlyActivitySetting> pass);
    /// Without a pass the button is hidden, with the cell that it stands in.
    static void ShowOn(Button& button, SceneObject& tip, Row<MonthlyActivitySetting> pass, const Asset<SpriteAtlas>& atlas);
    /// The pressed picture's name is that of the plain one with an ending.
    static void SetIcon(Button& button, const Asset<SpriteAtlas>& atlas, const Text& icon, std::string_view pressed = "_Pressed");
};

}  // namespace game
