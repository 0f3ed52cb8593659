/*
 * Assembles the window for a new player's first days from two gift calendars and a quest page.
 * `SetData` gives the pages their settings and callbacks before `ShowPages`, because that call
 * selects the first page at once and the pages depend on those values.
 */
#include "ui/passes/sprint/NoviceSprintWnd.h"

#include "core/Widgets.h"
#include "rules/quests/QuestRows.h"
#include "settings/ParameterSetting.h"
#include "ui/passes/sprint/DayQuestPage.h"
#include "ui/passes/sprint/LoginGiftPage.h"
#include "ui/shared/quests/TodaysLogin.h"
#include "ui/shared/ways/QuestRouter.h"

namespace game {

COMPONENT_FIELDS(NoviceSprintWnd, _7DayLoginGigt, _30DayLoginGigt, _noviceSprintQuestPage)
const WindowSetup NoviceSprintWnd::Setup {.Template = "Assets/Bundles/GUI/NoviceSprintWnd/NoviceSprintWnd", .On = Layer::Front};

void NoviceSprintWnd::Create() {
    OpenOnTodaysLogin(OpenInLine<NoviceSprintWnd>());
}

void NoviceSprintWnd::SetData() {
    using enum ParameterDefine;
    auto initGifts = [&](const Handle<NoviceSprintLoginGiftPage>& page, ParameterDefine group, ParameterDefine totalDays) {
        // The page gets this window because it hides it while drawn results are on screen.
        page->InitPage(this, GetParameter<uint32_t>(group), GetParameter(totalDays));
    };
    initGifts(_7DayLoginGigt, LoginDays_7_Day_LoginGift_GroupId, LoginDays_7_Day_LoginGift_TotalDays);
    initGifts(_30DayLoginGigt, LoginDays_30_Day_LoginGift_GroupId, LoginDays_30_Day_LoginGift_TotalDays);
    _noviceSprintQuestPage->InitPage(
        {this, [this](Row<QuestSetting> quest) { QuestRouter::Go(quest, {.Leave = this, .EventStages = false}); }});
    // The order of this list is the order of the tabs, and the first entry is the page shown on
    // opening.
    ShowPages({_7DayLoginGigt, _noviceSprintQuestPage, _30DayLoginGigt});
}

}  // namespace game
