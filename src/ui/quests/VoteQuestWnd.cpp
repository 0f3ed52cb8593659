/*
 * Opens the quest window of one vote event and decides which quests belong to it: those whose
 * VoteSetId equals the id that Create takes from the vote row.
 */
#include "ui/quests/VoteQuestWnd.h"

#include "core/Widgets.h"
#include "rules/events/VoteRows.h"
#include "rules/quests/QuestRows.h"
#include "state/managers/Character.h"
#include "ui/shared/quests/TodaysLogin.h"
#include "ui/widgets/time/PeriodText.h"

namespace game {

COMPONENT_FIELDS(VoteQuestWnd)
const WindowSetup VoteQuestWnd::Setup {.Template = "Assets/Bundles/GUI/QuestWnd/VoteQuestWnd", .On = Layer::Front};

void VoteQuestWnd::Create(Row<VoteSetSetting> xml, Action<> onRefresh) {
    // The row is read right here for its id and times, so xml must not be null.
    OpenOnTodaysLogin(OpenInLine<VoteQuestWnd>(
        Event {xml->Id, Service<Character>().MainHeroBookId(), EventPeriodText(xml->StartTime, xml->EndTime)}, onRefresh));
}

bool VoteQuestWnd::BelongsTo(uint32_t eventId, const QuestSetting& quest) const {
    return eventId == quest.VoteSetId;
}

}  // namespace game
