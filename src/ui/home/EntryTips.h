#pragma once

#include "core/Prelude.h"
#include "protocol/records/Banners.h"

namespace game {

struct ActivityRewardGroupSetting;
struct IAPSetting;

/// Whether an entry of the home window or the menu has something for the player now. `Active...` tells whether the entry is there at all.
struct EntryTips {
    /// The number of rewards to claim.
    static int32_t Quests();
    static bool Explore();
    static bool GiftBox();
    static bool Resident();
    static bool Guild();
    static bool GuildWar();

    struct FreeStamina {
        int32_t ShowTag = 0;  // the index of the button to show
        bool CanGet = false;
    };
    static FreeStamina GetAP();

    static bool ActiveNoviceSprintQuestBtn();
    static bool NoviceSprint();
    static Text NoviceSprintTime();
    static bool ActiveVeteranReturnsBtn();
    static bool VeteranReturns();
    /// The open event; null for none.
    static Row<ActivityRewardGroupSetting> ActiveNewReturnCallBtn();
    /// The time left until `end`, as a text.
    static Text TimeLeft(DateTime end);

    /// The open one that began first; null for none.
    static Ref<BannerActivityListData> Questionnaire();
    /// The month cards that end soon, without those whose reminder is switched off.
    static Array<Row<IAPSetting>> EndingMonthCards();
};

}  // namespace game
