/*
 * Declares an event quest window for votes: SetData passes the event and the refresh action on to
 * ShowEvent, and BelongsTo supplies the match between quest and event.
 */
#pragma once

#include "ui/quests/EventQuestWindow.h"

namespace game {

struct VoteSetSetting;

class VoteQuestWnd final : public EventQuestWindow {
    COMPONENT(VoteQuestWnd)

public:
    static const WindowSetup Setup;
    static void Create(Row<VoteSetSetting> xml, Action<> onRefresh);
    void SetData(const Event& event, Action<> onRefresh) { ShowEvent(event, std::move(onRefresh)); }

protected:
    bool BelongsTo(uint32_t eventId, const QuestSetting& quest) const override;
};

}  // namespace game
