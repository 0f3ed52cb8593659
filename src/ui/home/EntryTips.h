#pragma once

#include "core/Prelude.h"
#include "protocol/records/Banners.h"

namespace game {

struct ActivityRewardGroupSetting;
struct IAPSetting;

/// Whether an entry of the home window or the menu has something for the player now, and whether those that come and go are there.
struct EntryTips {
    /// How many rewards wait.
    static int32_t Quests();
    static bool Explore();
    static bool GiftBox();
    static bool Resident();
    static bool Guild();
    static bool GuildWar();

    struct FreeStamina {
        int32_t ShowTag = 0;  // which button stands for it
        bool CanGet = false;
    };
    static FreeStamina GetAP();

    static bool ActiveNoviceSprintQuestBtn();
    static bool NoviceSprint();
    static Text NoviceSprintTime();
    static bool ActiveVeteranReturnsBtn();
    static bool VeteranReturns();
    /// The event that runs; null for none.
    static Row<ActivityRewardGroupSetting> ActiveNewReturnCallBtn();
    /// The time left for an entry that ends then.
    static Text TimeLeft(DateTime end);

    /// Null for none.
    static Ref<BannerActivityListData> Questionnaire();
    /// The month cards to remind the player of.
    static Array<Row<IAPSetting>> EndingMonthCards();
};

}  // namespace game
