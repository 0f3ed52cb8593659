#include "rules/items/ItemRows.h"
#include "rules/passes/MonthlyActivityRows.h"
#include "settings/Captions.h"
#include "tests/client/Gallery.h"
#include "tests/ui/passes/season/PassSamples.h"
#include "ui/passes/season/MonthlyActivityBuyLvWnd.h"
#include "ui/passes/season/PassResultWnd.h"
#include "ui/passes/season/PassTiersWnd.h"

using namespace game;

namespace {

Row<MonthlyActivitySetting> Pass(uint32_t id) {
    return Tables().MonthlyActivities.Find(id);
}

/// A reply that also lists the rewards of a tier that the player has not bought.
Ref<M2C_GetMonthlyActivityReward> Claim() {
    auto reward = [](uint32_t id, uint32_t amount) {
        return New<ShowGetResult>({.ShowType = ShowGetType::Item, .ShowId = id, .ShowAmount = amount});
    };
    return New<M2C_GetMonthlyActivityReward>({.hasElder = true,
                                              .BaseResults = {reward(211, 5), reward(201, 1), reward(101, 3000), reward(112, 1)},
                                              .ElderResults = {reward(102, 30), reward(212, 5)},
                                              .HigherResults = {reward(342, 3), reward(113, 1)}});
}

}  // namespace

GALLERY(MonthlyActivityWnd) {
    HavePass(client, kMonthlyPass, 4, 60, 2);
    OpenMonthly();
}
GALLERY(MonthlyActivityWnd_Loop) {
    HavePass(client, kMonthlyPass, 20, 340, 18);
    HaveTier(client, 236);
    OpenMonthly();
}
GALLERY(MonthlyActivityWnd_Quests) {
    HaveTier(client, 234);
    OpenMonthly();
    client.Press(GetString(TextId("Passes.Quests")));
}
GALLERY(MonthlyActivityWnd_Weekly) {
    FinishQuests(client, {5111, 5122});
    OpenMonthly();
    client.Press(GetString(TextId("Passes.Quests")));
    client.Press(GetString(23058));
}
GALLERY(EventActivityWnd) {
    HavePass(client, kEventPass, 9, 50, 8);
    HaveTier(client, 231);
    EventActivityWnd::Create(kEventPass);
}
GALLERY(EventActivityWnd_Loop) {
    HavePass(client, kEventPass, 30, 120, 30);
    EventActivityWnd::Create(kEventPass);
}
GALLERY(EventActivityWnd_Quests) {
    FinishQuests(client, {5041});
    EventActivityWnd::Create(kEventPass);
    client.Press(GetString(TextId("Passes.Quests")));
    client.Press(GetString(23058));
}
GALLERY(MonthlyActivityBuyLvWnd) {
    HavePass(client, kMonthlyPass, 4, 60);
    MonthlyActivityBuyLvWnd::Create(Pass(kMonthlyPass), {});
    client.Press("_addBtn");
}
GALLERY(MonthlyActivityBuyConfirmWnd) {
    MonthlyActivityBuyConfirmWnd::Create(Pass(kMonthlyPass));
}
GALLERY(EventActivityBuyConfirmWnd) {
    HaveTier(client, 231);
    EventActivityWnd::Create(kEventPass);
    client.Press("_buyIapBtn");
}
GALLERY(MonthlyActivityResultWnd) {
    MonthlyActivityResultWnd::Create(Pass(kMonthlyPass), Claim(), {});
}
GALLERY(EventActivityResultWnd) {
    HavePass(client, kEventPass, 3, 0);
    EventActivityWnd::Create(kEventPass);
    client.Press("_getAllBtn");
}
