#include "ui/shared/titles/AchievementSortFilterData.h"

#include "core/Tables.h"
#include "rules/account/AccountRows.h"
#include "rules/guilds/GuildRows.h"
#include "rules/quests/QuestKinds.h"
#include "state/managers/DesignationManager.h"
#include "state/managers/QuestManager.h"

namespace game {

namespace {

using Filter = AchievementSortFilterData;

template <class Group>
bool Passes(Group chosen, Group bit) {
    return chosen == Group::All || (static_cast<int32_t>(chosen) & static_cast<int32_t>(bit)) != 0;
}

/// The bit for a kind: kind 1 has the first bit. `NoUse` for an unknown kind.
template <class Group>
Group BitOf(auto kind) {
    const int number = static_cast<int>(kind);
    const bool isListed = number >= 1 && std::cmp_less_equal(number, std::bit_width(static_cast<uint32_t>(Group::All)));
    return isListed ? static_cast<Group>(1 << (number - 1)) : Group::NoUse;
}

bool PassesHeld(Filter::AchievementHaveType chosen, auto isHeld) {
    using enum Filter::AchievementHaveType;
    if (chosen != 持有 && chosen != 未持有) return true;
    return isHeld() == (chosen == 持有);
}

bool PassesClass(Filter::StickersClassifyType chosen, StickersClassifyType ofSticker) {
    switch (chosen) {
        case Filter::StickersClassifyType::角色: return ofSticker == StickersClassifyType::Hero;
        case Filter::StickersClassifyType::活動: return ofSticker == StickersClassifyType::Activity;
        case Filter::StickersClassifyType::其他: return ofSticker == StickersClassifyType::None;
        default: return true;
    }
}

template <class T>
Array<Row<T>> Ordered(Array<Row<T>> rows, bool isAscending, auto key) {
    std::ranges::stable_sort(rows, [&](Row<T> a, Row<T> b) { return isAscending ? key(a) < key(b) : key(b) < key(a); });
    return rows;
}

constexpr auto IdOf = [](auto row) { return row->Id; };

}  // namespace

bool AchievementSortFilterData::IsAll() const {
    return HaveType == AchievementHaveType::All && LevelType == AchievementLevelType::All && GetForType == AchievementGetForType::All &&
           XmlType == AchievementXmlType::All && ClassifyType == StickersClassifyType::All;
}

Text AchievementSortFilterData::Caption() const {
    constexpr uint32_t kAllText = 4803, kFilteredText = 4809;
    return GetString(IsAll() ? kAllText : kFilteredText);
}

Filter::AchievementGetForType AchievementSortFilterData::TransAchievementGetForType(QuestTargetType targetType) {
    return static_cast<AchievementGetForType>(1 << static_cast<int>(QuestKind::Of(targetType).Source));
}

Array<Row<QuestSetting>> AchievementSortFilterData::GetShowData(DateTime utcNow) const {
    const TimeSpan refreshTimeSpan = ResetTime();
    Array<Row<QuestSetting>> titles;
    for (Row<QuestSetting> quest : Tables().Quest) {
        if (quest->QuestType != QuestType::Achievement || quest->AchievementGet.IsEmpty()) continue;
        if (!quest->Open || quest->StartTime > utcNow) continue;
        if (!PassesHeld(HaveType, [&] { return Service<QuestManager>().QuestIsGetAward(quest, utcNow, refreshTimeSpan); })) continue;
        if (Passes(LevelType, BitOf<AchievementLevelType>(quest->AchievementLevel)) &&
            Passes(XmlType, BitOf<AchievementXmlType>(quest->AchievementType)) &&
            Passes(GetForType, TransAchievementGetForType(quest->TargetType)))
            titles.Add(quest);
    }
    return Ordered(std::move(titles), IsPositive, IdOf);
}

Array<Row<DesignationSetting>> AchievementSortFilterData::GetGuildShowData(DateTime utcNow) const {
    const DesignationManager& designations = Service<DesignationManager>();
    Array<Row<DesignationSetting>> titles;
    for (const Ref<DesignationData>& awarded : designations.Datas()) {
        if (Row<DesignationSetting> title = Tables().Designations.Find(awarded->SettingId)) titles.Add(title);
    }
    for (Row<DesignationSetting> title : Tables().Designations) {
        if (title->IsRecordLog()) titles.Add(title);
    }
    titles.RemoveIf([&](Row<DesignationSetting> title) {
        return !PassesHeld(HaveType, [&] { return designations.DesignationCanUse(title, utcNow); });
    });
    return Ordered(std::move(titles), IsPositive, IdOf);
}

Array<Row<GuildStickersSetting>> AchievementSortFilterData::GetGuildStickersShowData(
    DateTime utcNow, const Func<bool(Row<GuildStickersSetting>)>& checkSetMaskAct) const {
    Array<Row<GuildStickersSetting>> stickers;
    for (Row<GuildStickersSetting> sticker : Tables().GuildStickers) {
        if (sticker->IsOpen(utcNow) && PassesClass(ClassifyType, sticker->ClassifyType) &&
            PassesHeld(HaveType, [&] { return !checkSetMaskAct(sticker); }))
            stickers.Add(sticker);
    }
    return Ordered(std::move(stickers), IsPositive, [](Row<GuildStickersSetting> row) { return std::pair {row->Order, row->Id}; });
}

}  // namespace game
