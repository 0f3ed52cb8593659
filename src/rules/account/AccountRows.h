#pragma once

#include "rules/items/RewardItems.h"
#include "settings/TimeWindow.h"

namespace protocol {
struct GuildWarPlayerScoreData;
}

namespace game {

/// What a player title is given for. When a guild war ends, to whoever has the most points, kills, resources, guerrilla battles or explores
/// (up to 公會戰探索次數最多). From the guild's log: for the best donation of a day, donations X days in a row, check-ins in a row, lucky
/// places, messages, stickers, gifts X days in a row, gifts given, gifts received, and for being among the first X or the X-th to check in.
enum class DesignationType : int32_t {
    None,
    公會戰分數最高,
    公會戰擊殺次數最多,
    公會戰資源點獲得最多,
    公會戰游擊次數最多,
    公會戰探索次數最多,
    得到當日貢獻MVP,
    連續貢獻X天,
    連續公會簽到,
    得到幸運位X次,
    公會留言版發言X次,
    擁有貼圖張數,
    連續X天贈禮他人,
    贈禮他人X次,
    收到他人贈禮X次,
    前X個順序進行公會簽到,
    第X個順序進行公會簽到,
};
ENUM(DesignationType)

struct DesignationSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"designation.xml"}};

    uint32_t Id = 0;
    Text ShowText, Pic;
    game::DesignationType DesignationType {};
    int32_t DesignationTypePar = 0;  // the X of the type
    Text RewardContentText;
    Array<uint32_t> ItemIds, ItemNums;

    Array<Ref<BaseItem>> Items;

    /// True for titles that are counted from the guild's log, and not awarded when a guild war ends.
    bool IsRecordLog() const;
    /// The player who wins the title at the end of a guild war. Null when nobody has scored, and for the other titles.
    static Ref<GuildWarPlayerScoreData> GetGuildDesignationPlayer(const Array<Ref<GuildWarPlayerScoreData>>& playerScores,
                                                                  game::DesignationType designationType);
    bool OnLoadFinished();

    uint32_t Index() const { return Id; }
    ROW(DesignationSetting)
};

/// The event before the game's launch in which cards can be drawn.
struct BeforehandData {
    int32_t BeforehandDailyDraw = 0;
    uint32_t BeforehandId_1 = 0, BeforehandId_2 = 0;  // the pools
    DateTime ProbUpTime;                              // from then on the odds are better

    void SetValue(int32_t dailyDraw, uint32_t id1, uint32_t id2, DateTime probUpTime) { *this = {dailyDraw, id1, id2, probUpTime}; }
    void OnClear() { *this = {}; }
};

/// The event for players who come back.
struct VeteranReturnsData {
    uint8_t Tag = 0;
    int32_t DrawShowHours = 0;
    DateTime CreateRoleTime, CheckLoginTime;  // the latest times at which characters that take part were made and last played
    DateTime StartTime, EndTime;

    void SetValue(uint8_t tag, int32_t drawShowHours, DateTime createRoleTime, DateTime checkLoginTime, DateTime startTime,
                  DateTime endTime) {
        *this = {tag, drawShowHours, createRoleTime, checkLoginTime, startTime, endTime};
    }
    /// Keeps the tag.
    void OnClear() { *this = {.Tag = Tag}; }
    bool IsRuning(DateTime utcNow) const { return InWindow(utcNow, StartTime, EndTime); }
    bool CanGetThis(DateTime playerCreateRoleTime, DateTime playerLastLoginTime) const {
        return playerCreateRoleTime <= CreateRoleTime && playerLastLoginTime <= CheckLoginTime;
    }
};

}  // namespace game
