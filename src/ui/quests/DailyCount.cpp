#include "ui/quests/DailyCount.h"

#include "core/GameTime.h"
#include "core/Widgets.h"
#include "rules/quests/DailyCountAwards.h"
#include "state/managers/QuestManager.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/stats/ShareOf.h"

namespace game {

COMPONENT_FIELDS(DailyCountObj, Scale, _countText, _notGetIcon, _getIcon)
COMPONENT_FIELDS(DailyCountShow, _btn, _bar, _dailyCountObjs)
COMPONENT_FIELDS(QuestDailyCountShowAwardWnd, _noteText, _awardObjs, _countTexts, _superIcons)
const WindowSetup QuestDailyCountShowAwardWnd::Setup {.Template = "Assets/Bundles/GUI/QuestWnd/QuestDailyCountShowAwardWnd"};

int32_t DailyCountNow() {
    return Service<QuestManager>().DailyQuestGetAwardCount(GData::ServerTime(), ResetTime());
}

void DailyCountObj::SetData(int32_t lastGetCount, int32_t getCount) {
    LastGetCount = lastGetCount;
    GetCount = getCount;
    _countText->text = Format("{0}", GetCount);
    Show(GetCount > 0);
}

float DailyCountObj::SetCount(int32_t count) {
    const bool isReached = count >= GetCount;
    _getIcon->Show(isReached);
    _notGetIcon->Show(!isReached);
    if (isReached) return Scale;
    return count > LastGetCount ? ShareOf(count - LastGetCount, GetCount - LastGetCount) * Scale : 0;
}

void DailyCountShow::Init() {
    const auto awards = DailyCountAwards(Tables());
    for (size_t i = 0; i < awards.size(); ++i) _dailyCountObjs[i]->SetData(i == 0 ? 0 : awards[i - 1].Count, awards[i].Count);
    _btn->Click.Add(&QuestDailyCountShowAwardWnd::Create);
}

void DailyCountShow::SetCount(int32_t count) {
    float fill = 0;
    for (const Handle<DailyCountObj>& stretch : _dailyCountObjs) fill += stretch->SetCount(count);
    _bar->fill = fill;
}

void QuestDailyCountShowAwardWnd::Create() {
    Open<QuestDailyCountShowAwardWnd>();
}

void QuestDailyCountShowAwardWnd::SetData() {
    constexpr uint32_t kNoteText = 18109;
    _noteText->text = FormatString(kNoteText, DailyCountNow(), ResetTimeText());
    const auto awards = DailyCountAwards(Tables());
    for (size_t i = 0; i < awards.size(); ++i) {
        _awardObjs[i]->Show(awards[i].Count >= 1);
        _countTexts[i]->text = Format("{0}", awards[i].Count);
        _superIcons[i]->SetItem(awards[i].ItemId, awards[i].Amount);
    }
}

}  // namespace game
