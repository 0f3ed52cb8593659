#pragma once

#include "core/Prelude.h"

namespace game {

struct DesignationSetting;
struct GuildStickersSetting;
struct QuestSetting;
enum class QuestTargetType : uint8_t;

/// Which titles or stickers a list shows, and in which direction. Each group is a set of bits.
struct AchievementSortFilterData {
    /// Held, not held.
    enum class AchievementHaveType : int32_t { 持有 = 1, 未持有 = 2, All = 3, NoUse = 2048 };
    /// Ordinary, advanced, premium, legend.
    enum class AchievementLevelType : int32_t { 普通 = 1, 高級 = 2, 特級 = 4, 傳說 = 8, All = 15, NoUse = 2048 };
    /// Battle, challenge, guild, hero, training, other, collection.
    enum class AchievementGetForType : int32_t {
        戰鬥 = 1,
        挑戰 = 2,
        公會 = 4,
        角色 = 8,
        培養 = 16,
        其他 = 32,
        蒐集 = 64,
        All = 127,
        NoUse = 2048
    };
    /// Profession, story, behaviour, narrative, deeds, relation.
    enum class AchievementXmlType : int32_t { 職業 = 1, 故事 = 2, 行為 = 4, 敘述 = 8, 事蹟 = 16, 關係 = 32, All = 63, NoUse = 2048 };
    /// Hero, event, other.
    enum class StickersClassifyType : int32_t { 角色 = 1, 活動 = 2, 其他 = 4, All = 7, NoUse = 2048 };

    AchievementHaveType HaveType = AchievementHaveType::All;
    AchievementLevelType LevelType = AchievementLevelType::All;
    AchievementGetForType GetForType = AchievementGetForType::All;
    AchievementXmlType XmlType = AchievementXmlType::All;
    StickersClassifyType ClassifyType = StickersClassifyType::All;
    bool IsPositive = true;  // ascending

    void Reset() { *this = {}; }
    /// True when no filter is set.
    bool IsAll() const;
    /// For the button that opens the filter.
    Text Caption() const;
    static AchievementGetForType TransAchievementGetForType(QuestTargetType targetType);

    /// The achievements that grant a title.
    Array<Row<QuestSetting>> GetShowData(DateTime utcNow) const;
    Array<Row<DesignationSetting>> GetGuildShowData(DateTime utcNow) const;
    /// `checkSetMaskAct` is true for a sticker that the player lacks.
    Array<Row<GuildStickersSetting>> GetGuildStickersShowData(DateTime utcNow,
                                                              const Func<bool(Row<GuildStickersSetting>)>& checkSetMaskAct) const;
};

}  // namespace game
