#include "ui/widgets/rewards/ShowRresultToShow.h"

#include "core/Widgets.h"
#include "protocol/Quests.h"
#include "rules/quests/QuestRows.h"
#include "ui/widgets/rewards/AwardOneGet.h"
#include "ui/widgets/rewards/MutiShowInfoWnd.h"

namespace game {

void ShowRresultToShow::ShowWndWithCheckOne(const Array<Ref<ShowGetResult>>& showResult, Action<> endBack) {
    if (showResult.Count() == 1) return AwardOneGet::Create(showResult[0], /*showSP=*/false, endBack);
    MutiShowInfoWnd::Create(/*showGet=*/true, showResult, /*showAchievementGet=*/false, endBack);
}

void ShowRresultToShow::ShowWndWithCheckOneForQuest(const Ref<M2C_GetQuestReward>& protocol, Action<> endBack) {
    Array<uint32_t> stickers;
    bool achievement = false;
    for (const Ref<QuestData>& record : protocol->UpdateQuests) {
        Row<QuestSetting> quest = record && record->IsGetAward ? Tables().Quest.Find(record->QuestId) : nullptr;
        if (!quest) continue;
        if (quest->GuildStickersGet != 0) stickers.Add(quest->GuildStickersGet);
        achievement |= quest->QuestType == QuestType::Achievement;
    }
    if (protocol->ShowResult.IsEmpty() && !achievement) return endBack();
    if (!achievement && stickers.IsEmpty()) return ShowWndWithCheckOne(protocol->ShowResult, endBack);
    MutiShowInfoWnd::Create(/*showGet=*/true, protocol->ShowResult, achievement, stickers, endBack);
}

}  // namespace game
