/*
 * Selects, orders and words the table rows that the hero book shows. The functions filter by
 * opening time, edition, ownership and progress, which they read afresh from the services on each
 * call, so a result is a snapshot that does not follow later changes. ReviewChapters takes the
 * longest path: IsUnlocked filters the scenes, ByGroup splits them into chapters, and
 * FirstVersionOf and Merged fold later versions of a chapter into the first.
 */
#include "ui/heroes/book/BookContents.h"

#include "core/GData.h"
#include "core/GameDefine.h"
#include "core/Tables.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "rules/guilds/GuildRows.h"
#include "rules/heroes/HeroRows.h"
#include "rules/quests/QuestContent.h"
#include "rules/quests/QuestRows.h"
#include "rules/shops/ShopRows.h"
#include "rules/stages/StageRows.h"
#include "rules/towers/TowerRows.h"
#include "settings/RowSearch.h"
#include "settings/SmallRows.h"
#include "state/managers/ActivityDialogRecordManager.h"
#include "state/managers/HeroManager.h"
#include "state/managers/StageManager.h"

namespace game {

namespace {

using Scenes = Array<Row<ReviewDialogSetting>>;
using RecordType = ActivityDialogRecordData::ActivityDialogType;

constexpr uint32_t kNeedsFavorability = 9011, kNeedsRank = 9016, kNeedsBoth = 9017, kOtherVoice = 9199;
/// In the order of `VoiceUse`.
constexpr uint32_t kVoiceNames[] {kOtherVoice, 9101, 9102, 9103, 9104, 9105, 9107, 9108, 9106, 9131, 9109, 9110, 9111, 9112, 9113, 9114,
                                  9115,        9116, 9117, 9118, 9119, 9120, 9121, 9122, 9123, 9124, 9125, 9126, 9127, 9128, 9129, 9130};

// Sorting comes before the split, so the rows inside each group ascend by id. A group exists only
// once a row was added to it, which lets ReviewChapters call First() on each one.
template <class R>
std::map<uint32_t, Array<Row<R>>> ByGroup(Array<Row<R>> rows) {
    std::map<uint32_t, Array<Row<R>>> groups;
    for (Row<R> row : SortedById(std::move(rows))) groups[row->GroupId].Add(row);
    return groups;
}

// Stories marked as SpDialog appear only in the R18 edition.
bool IsOffered(Row<HeroDialogSetting> dialog) {
    return GameDefine::IsR18 || dialog->SpDialog == Solution::No;
}

// The record keeps a floor number and not a stage id, so the floor is found by counting the stages
// of the same tower and difficulty with a smaller id. This relies on ids rising with the floors.
// With stages 101, 102 and 103, stage 103 is floor 2: a record at 3 passes, and a record at 2
// passes if that floor is cleared or mustBeCleared is false. An unknown stage or a tower without a
// record counts as not reached.
bool HasReachedFloor(uint32_t towerStageId, bool mustBeCleared) {
    Row<TowerStageSetting> stage = Tables().TowerStage.Find(towerStageId);
    const auto record = stage ? Service<ActivityDialogRecordManager>().GetData(RecordType::Tower, stage->TowerId) : nullptr;
    if (!record) return false;
    const auto floor = std::ranges::count_if(Tables().TowerStage, [&](Row<TowerStageSetting> other) {
        return other->TowerId == stage->TowerId && other->DiffType == stage->DiffType && other->Id < stage->Id;
    });
    const bool isNormal = stage->DiffType == DifficultType::Normal;
    const int32_t reached = isNormal ? record->TowerFloor() : record->TowerExFloor();
    const bool isCleared = isNormal ? record->TowerFloorClear() : record->TowerExFloorClear();
    return reached > floor || (reached == floor && (isCleared || !mustBeCleared));
}

// A condition type without a case here falls through to false, so its scene stays locked.
bool IsUnlocked(const ReviewDialogSetting& scene) {
    using enum ReviewDialogOpenCondType;
    const auto& records = Service<ActivityDialogRecordManager>();
    switch (scene.OpenCondType) {
        case None: return true;
        case ClearStage: return Service<StageManager>().StageIsPass(scene.StageId());
        case TowerStart: return scene.TowerStart() && records.HaveStartRecord(RecordType::Tower, scene.TowerId());
        case TowerStageId_Star: return HasReachedFloor(scene.TowerStageId(), /*mustBeCleared=*/false);
        case TowerStageId_Clear: return HasReachedFloor(scene.TowerStageId(), /*mustBeCleared=*/true);
        case Expedition:
            // A scene may be tied to the start, to the end or to both; either matching record is
            // enough. With neither flag set it stays locked.
            return (scene.ExpeditionStart() && records.HaveStartRecord(RecordType::Expedition, scene.ExpeditionId())) ||
                   (scene.ExpeditionEnd() && records.HaveFinishRecord(RecordType::Expedition, scene.ExpeditionId()));
        case ActivityRewardGroup:
            return (scene.ActivityRewardGroupStart() && records.HaveActivityRewardStartRecord(scene.ActivityRewardGroupId())) ||
                   (scene.ActivityRewardGroupEnd() && records.HaveActivityRewardFinishRecord(scene.ActivityRewardGroupId()));
        case ActivityRewardMonopolyCycle: {
            const auto record = records.GetData(RecordType::ActivityReward_Monopoly, scene.ActivityRewardGroupId());
            // The cycle must be passed, not just reached: a scene with cycle 2 opens when the
            // record stands at 3.
            return record && record->MonopolyCycle() > scene.ActivityRewardMonopolyCycle();
        }
    }
    return false;
}

// Returns locked scenes too. Merged needs the full list, because it matches two versions by
// position.
Scenes ScenesOfGroup(uint32_t groupId) {
    return SortedById(RowsWhere(Tables().ReviewDialog, [&](Row<ReviewDialogSetting> scene) { return scene->GroupId == groupId; }));
}

// Versions of a chapter share a GroupIdMerge other than 0, and the smallest group id among them is
// the first version. If groups 12 and 20 both have merge id 5, each yields 12. A merge id of 0
// means there are no other versions, and the scene's own group is returned.
uint32_t FirstVersionOf(const ReviewDialogSetting& scene) {
    uint32_t first = scene.GroupId;
    for (Row<ReviewDialogSetting> other : Tables().ReviewDialog) {
        if (scene.GroupIdMerge != 0 && other->GroupIdMerge == scene.GroupIdMerge) first = std::min(first, other->GroupId);
    }
    return first;
}

/// The scenes of the first version that are unlocked there, or whose counterpart in the later version is.
Scenes Merged(uint32_t firstGroup, const Scenes& unlockedOfFirst, const Scenes& unlockedOfLater) {
    // The group of the later version is read from its first unlocked scene, so unlockedOfLater
    // must not be empty.
    const Scenes first = ScenesOfGroup(firstGroup), later = ScenesOfGroup(unlockedOfLater.First()->GroupId);
    Scenes merged;
    for (uint32_t i = 0; i < first.Count(); ++i) {
        // Scenes correspond by their place in the full group, not by id. If the first version is
        // 1, 2, 3 and the later one 11, 12, then an unlocked 12 lists scene 2. Scene 3 has no
        // counterpart and needs its own unlock.
        if (unlockedOfFirst.Contains(first[i]) || (i < later.Count() && unlockedOfLater.Contains(later[i]))) merged.Add(first[i]);
    }
    return merged;
}

}  // namespace

// Heroes

Array<Row<HeroBookSetting>> OpenHeroBooks(bool ownedOnly) {
    auto books = RowsWhere(Tables().HeroBook, [&](Row<HeroBookSetting> book) {
        return book->IsOpen(GData::ServerTime()) && (!ownedOnly || Service<HeroManager>().GetHero(book->Id));
    });
    // The stable sort leaves entries with the same BookId in table order.
    std::ranges::stable_sort(books, {}, [](Row<HeroBookSetting> book) { return book->BookId; });
    return books;
}

bool HasBookNews(uint32_t heroId) {
    const Ref<HeroData> hero = Service<HeroManager>().GetHero(heroId);
    return hero && (!PlayerPrefsManager::HadReadHeroBook_HeroInfo(heroId) || Service<HeroManager>().HaveHeroDialogTip(hero));
}

bool ReachesFavorability(uint32_t heroId, int64_t level) {
    const Ref<HeroData> hero = Service<HeroManager>().GetHero(heroId);
    // A required level of 0 is therefore met even without the hero.
    return (hero ? hero->FavorabilityLevel : 0) >= level;
}

Array<Row<HeroDialogSetting>> DialogsOf(uint32_t heroId) {
    return SortedById(
        RowsWhere(Tables().HeroDialog, [&](Row<HeroDialogSetting> dialog) { return dialog->HeroId == heroId && IsOffered(dialog); }));
}

Array<Row<HeroDialogSetting>> ClaimableDialogs() {
    const HeroManager& heroes = Service<HeroManager>();
    Array<Row<HeroDialogSetting>> claimable;
    for (const Ref<HeroData>& hero : heroes.Datas()) {
        for (Row<HeroDialogSetting> dialog : Tables().HeroDialog) {
            // The check for duplicates matters when two owned heroes share a HeroId: one of them
            // with enough favourability is enough, and the story is still listed once.
            if (dialog->HeroId != hero->HeroId || !IsOffered(dialog) || claimable.Contains(dialog)) continue;
            // The two levels may differ in signedness, and a plain comparison could convert a
            // negative value into a huge one.
            const bool isEarned = std::cmp_less_equal(dialog->FavorabilityLevelOpen, hero->FavorabilityLevel);
            if (isEarned && !heroes.IsHaveGetDialogAward(dialog->Id)) claimable.Add(dialog);
        }
    }
    return claimable;
}

// Locked lines stay in the list; VoiceLockText tells them apart. Lines with the same use keep
// their table order.
Array<Row<VoiceSetting>> VoicesOf(uint32_t heroId) {
    auto voices = RowsWhere(Tables().Voice.Find(heroId), [](Row<VoiceSetting> voice) {
        return voice->IsShow() && voice->IsOpen(GData::ServerTime()) && (GameDefine::IsR18 || voice->R18_Only == Solution::No);
    });
    std::ranges::stable_sort(voices, {}, [](Row<VoiceSetting> voice) { return voice->Use; });
    return voices;
}

Text VoiceName(const VoiceSetting& voice) {
    if (!voice.UseText.IsEmpty()) return voice.UseText;
    const auto use = static_cast<size_t>(voice.Use);
    // A use beyond the end of the name table gets the general name instead of reading past the
    // array.
    return GetString(use < std::size(kVoiceNames) ? kVoiceNames[use] : kOtherVoice);
}

// The GroupId of a voice is the id of its hero. A hero who is not owned counts as level 0 and rank
// 0, so a line without requirements is unlocked for everyone.
Text VoiceLockText(const VoiceSetting& voice) {
    const Ref<HeroData> hero = Service<HeroManager>().GetHero(voice.GroupId);
    const uint32_t favorability = voice.FavorabilityLevelOpen, rank = voice.RankLevelOpen;
    if (ReachesFavorability(voice.GroupId, favorability) && std::cmp_greater_equal(hero ? hero->RankLevel : 0, rank)) return "";
    // Both requirements are named even if just one is unmet. With favourability 5 and rank 3
    // required, a hero at 7 and 2 still gets the text with both.
    if (favorability != 0 && rank != 0) return FormatString(kNeedsBoth, favorability, rank);
    return rank != 0 ? FormatString(kNeedsRank, rank) : FormatString(kNeedsFavorability, favorability);
}

// Stories

std::map<uint32_t, Scenes> ReviewChapters(ReviewDialogType type) {
    const auto unlocked = ByGroup(RowsWhere(Tables().ReviewDialog, [&](Row<ReviewDialogSetting> scene) {
        return scene->ReviewType == type && scene->OpenTime <= GData::ServerTime() && IsUnlocked(*scene);
    }));
    std::map<uint32_t, Scenes> chapters;
    // The map runs through the groups in ascending order, so the first version is stored before
    // any later one is merged into it. If nothing of the first version is unlocked,
    // chapters[first] starts as an empty list and the merge still works. A third version merges
    // into the result of the second.
    for (const auto& [group, scenes] : unlocked) {
        const uint32_t first = FirstVersionOf(*scenes.First());
        chapters[first] = first == group ? scenes : Merged(first, chapters[first], scenes);
    }
    // A merge can come out empty when the unlocked later scenes lie beyond the length of the first
    // version.
    std::erase_if(chapters, [](const auto& chapter) { return chapter.second.IsEmpty(); });
    return chapters;
}

Array<Row<CGSetting>> CGXmlGroupData::Unlocked() const {
    return SortedById(RowsWhere(ShowXmls, [](Row<CGSetting> cg) {
        switch (cg->OpenCondType) {
            case CGOpenCondType::HeroDialogId: return Service<HeroManager>().IsHaveGetDialogAward(cg->OpenCondValue);
            case CGOpenCondType::ClearStage: return Service<StageManager>().StageIsPass(cg->OpenCondValue);
            // Other condition types count as open, the opposite of what IsUnlocked does for
            // scenes.
            default: return true;
        }
    }));
}

// Pictures still locked are included, so a card exists even when Unlocked() would return nothing
// for it.
Array<CGXmlGroupData> CGGroups() {
    auto isOffered = [](Row<CGSetting> cg) { return GameDefine::IsR18 || cg->NormalOpen == Solution::Yes; };
    Array<CGXmlGroupData> groups;
    for (auto& [id, rows] : ByGroup(RowsWhere(Tables().CG, isOffered))) groups.Add({id, std::move(rows)});
    return groups;
}

bool IsWorldInfoOpen(Row<WorldInfoSetting> info) {
    switch (info->OpenCondType) {
        case WorldInfoOpenCondType::ClearStage: return Service<StageManager>().StageIsPass(info->OpenCondValue_1);
        case WorldInfoOpenCondType::FavorabilityLevel:
            // Ownership is checked separately because ReachesFavorability treats a missing hero as
            // level 0 and would pass a required level of 0.
            return Service<HeroManager>().GetHero(info->OpenCondValue_1) &&
                   ReachesFavorability(info->OpenCondValue_1, info->OpenCondValue_2);
        default: return true;
    }
}

// A group without an unlocked entry has no key in the result.
std::map<uint32_t, Array<Row<WorldInfoSetting>>> WorldInfoGroups() {
    return ByGroup(RowsWhere(Tables().WorldInfo, IsWorldInfoOpen));
}

// Records

Text StickerDescription(const GuildStickersSetting& sticker) {
    constexpr uint32_t kFromRewards = 4, kFromStart = 9431, kFromStage = 9432, kFromSprint = 9433, kFromQuest = 9434, kFromShop = 9435;
    // A text written for the sticker itself wins over the one built from its condition.
    if (!sticker.ShowCommon.IsEmpty()) return sticker.ShowCommon;
    using enum GuildStickersCondType;
    // The meaning of UseCondPar depends on the condition: the id of a stage, quest or shop row, or
    // a number that goes into the text as it is. A missing stage or shop row leaves the
    // placeholder blank.
    switch (sticker.UseCond) {
        case ClearStage: {
            Row<StageSetting> stage = Tables().Stage.Find(sticker.UseCondPar);
            return FormatString(kFromStage, stage ? stage->Chapter : Text(""));
        }
        case NoviceSprintQuest: return FormatString(kFromSprint, sticker.UseCondPar);
        case QuestComplete:
            return FormatString(kFromQuest, QuestContent::GetContentShow(Tables(), Tables().Quest.Find(sticker.UseCondPar)));
        case GetComplete: return GetString(kFromRewards);
        case BuyShop: {
            Row<ShopSetting> article = Tables().Shop.Find(sticker.UseCondPar);
            return FormatString(kFromShop, article ? article->Name : Text(""));
        }
        default: return GetString(kFromStart);
    }
}

}  // namespace game
