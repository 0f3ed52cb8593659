/*
 * Fills a small window with today's stamina and the attempts earned by it. The caller says whether
 * the war is open; if it is not, an alert appears instead and the result is null.
 */
#include "ui/guild/war/CheckPtWnd.h"

#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "state/managers/GuildManager.h"
#include "ui/guild/GuildWarPoints.h"
#include "ui/guild/war/WarFacts.h"
#include "ui/stages/StageMapWnd.h"

namespace game {

COMPONENT_FIELDS(CheckPtWnd, _attemptsLeft, _apValue, _attemptsEarned, _bar, _stageBtn)
const WindowSetup CheckPtWnd::Setup {.On = Layer::Front};

Handle<Window> CheckPtWnd::Create(const Handle<CheckPtWnd>& pattern, bool isOpen) {
    if (isOpen) return OpenFrom(pattern);
    AlertMessage::Create(GetString(kWarNotOpen));
    return {};
}

void CheckPtWnd::SetData() {
    // One snapshot of today's record feeds the three labels and the bar, so they agree with one
    // another.
    const GuildWarToday today = WarFacts::Today();
    _attemptsLeft->text = Format("{0}", WarFacts::AttemptsLeft(today));
    _apValue->text = Format("{0}/{1}", today.CostAP, GuildWarApForAll());
    _attemptsEarned->text = Format("{0}/{1}", GuildManager::GetWarTimesMax(today.CostAP), GuildManager::GuildWarTimesMax());
    _bar->fill = GuildWarAttemptsShare(today.CostAP);
    _stageBtn->Click.Add({this, [this] {
        StageMapWnd::Create();
        Close();
    }});
}

}  // namespace game
