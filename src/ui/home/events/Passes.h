#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "protocol/records/Banners.h"

namespace game {

struct MonthlyActivitySetting;

/// The monthly pass and the events with levels of their own, as the home screen presents them.
struct Passes {
    /// The pass that is open, else the next one, else the latest of the past; null for none.
    static Row<MonthlyActivitySetting> Chosen(DateTime utcNow);
    /// The banners of the events, sorted by their ends.
    static Array<Ref<BannerActivityListData>> EventBanners();
    /// Null unless the banner points to an event.
    static Row<MonthlyActivitySetting> EventOf(const BannerActivityListData& banner);
    /// What one press claims: the pass, the events that have a banner, and those of the open voice dramas.
    static Array<Row<MonthlyActivitySetting>> Covered();
    static bool HasReward(Row<MonthlyActivitySetting> event);

    /// While the pass is closed, this is false, and a message tells the player why.
    static bool CheckOpen(const MonthlyActivitySetting& pass);
    static void Open(Row<MonthlyActivitySetting> pass);
    /// Shows the pass on its button. Without a pass, the button's parent is hidden.
    static void ShowOn(Button& button, SceneObject& tip, Row<MonthlyActivitySetting> pass, const Asset<SpriteAtlas>& atlas);
    /// `pressed` ends the name of the pressed picture.
    static void SetIcon(Button& button, const Asset<SpriteAtlas>& atlas, const Text& icon, std::string_view pressed = "_Pressed");
};

}  // namespace game
