/*
 * Defines the guild sticker row, its two enums and the test for whether a sticker is open yet.
 */
#pragma once

#include "settings/TimeWindow.h"

namespace game {

enum class StickersClassifyType : int32_t { None, Hero, Activity };
ENUM(StickersClassifyType)

/// How a sticker is obtained.
enum class GuildStickersCondType : int32_t { None, ClearStage, NoviceSprintQuest, QuestComplete, GetComplete, BuyShop };
ENUM(GuildStickersCondType)

struct GuildStickersSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"guild_stickers.xml"}};

    uint32_t Id = 0;
    Text Icon;
    bool Open = false;
    Text OpenTimeStr;
    int32_t Order = 0;
    StickersClassifyType ClassifyType {};
    GuildStickersCondType UseCond {};
    uint32_t UseCondPar = 0;
    Text ShowCommon, ShowName, Directions;

    // Derived from OpenTimeStr, so it is missing from the column list.
    DateTime OpenTime;

    // The opening moment itself counts as open. There is no end time, so afterwards just the Open
    // flag can close the sticker.
    bool IsOpen(DateTime utcNow) const { return Open && utcNow >= OpenTime; }

    uint32_t Index() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    void TimeInitialize(const Text& timeZone);
    ROW(GuildStickersSetting)
};

}  // namespace game
