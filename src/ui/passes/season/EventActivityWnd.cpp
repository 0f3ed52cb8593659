/*
 * Opens the window for an event's pass and adds what is special to it on top of the shared pass
 * window. `Create` turns away ids that don't belong to an event pass, and `SetData` hands the base
 * its text ids and switches before setting the logo, the experience icons and the mask button. The
 * two overrides open this pass's own purchase and result windows, giving each the pass row and the
 * logo.
 */
#include "ui/passes/season/EventActivityWnd.h"

#include "core/Widgets.h"
#include "engine/log/Log.h"
#include "protocol/MonthlyActivities.h"
#include "rules/heroes/HeroRows.h"
#include "rules/passes/MonthlyActivityRows.h"
#include "ui/passes/season/PassResultWnd.h"
#include "ui/passes/season/PassTiersWnd.h"
#include "ui/shared/quests/TodaysLogin.h"
#include "ui/widgets/figures/HeroPicObj.h"
#include "ui/widgets/icons/ItemPicture.h"

namespace game {

COMPONENT_FIELDS(EventActivityWnd, _itemSmallAtlas, _logo, _expIcons, _faceMaskBtn)
const WindowSetup EventActivityWnd::Setup {.Template = "Assets/Bundles/GUI/EventActivityWnd/EventActivityWnd", .On = Layer::Main};

void EventActivityWnd::Create(uint32_t activityId, Ref<ReturnTarget> back) {
    const Row<MonthlyActivitySetting> xml = Tables().MonthlyActivities.Find(activityId);
    // An unknown id is dropped silently, while a pass of another type leaves a warning in the log.
    if (!xml) return;
    if (xml->ActivityType != MonthlyActivityType::Activity) return Log::Warning("MonthlyActivityXml Not Activity");
    OpenOnTodaysLogin(OpenInLine<EventActivityWnd>(xml, back));
}

void EventActivityWnd::SetData(Row<MonthlyActivitySetting> xml, Ref<ReturnTarget> back) {
    ShowPass(xml,
             {.LevelText = 23068,
              .ExpText = 23066,
              .TopLevelText = 23067,
              .EndTimeText = 23061,
              .AlwaysAsksServer = true,
              .MovesHero = true,
              .Quests = {.StartsAtLatestWeek = true,
                         .HidesEmptyPeriods = true,
                         .ClaimedLast = true,
                         .KeepsPlace = false,
                         .TipsWhenClosed = true,
                         .AlwaysAsksForBonus = true,
                         .ShowsDraws = true}},
             xml->EXPItemId, std::move(back));
    // Without a logo of its own the pass keeps the sprite already on the image. The purchase and
    // result windows take theirs from `_logo`, so they show the same one.
    if (Logo()) _logo->sprite = Logo();
    for (const Handle<Image>& icon : _expIcons) SetItemIcon(icon, _itemSmallAtlas, xml->EXPItemId);
    const Row<HeroBookSetting> hero = Tables().HeroBook.Find(xml->HeroId);
    // The button is hidden both when the pass has no hero row and when the hero has no mask.
    _faceMaskBtn->Show(hero && hero->HaveFaceMask);
    _faceMaskBtn->Click.Add({this, [this] { _heroPicObj->TryChangeFaceMask(); }});
}

void EventActivityWnd::OpenBuyConfirm() {
    EventActivityBuyConfirmWnd::Create(Pass().Xml(), _logo->sprite);
}

// `onBuy` is only passed on; nothing here runs it.
void EventActivityWnd::ShowReward(const Ref<M2C_GetMonthlyActivityReward>& reply, Action<> onBuy) {
    EventActivityResultWnd::Create(Pass().Xml(), reply, std::move(onBuy), _logo->sprite);
}

}  // namespace game
