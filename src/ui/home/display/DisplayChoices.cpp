/*
 * Works out what a display set may hold: a hero's forms, the CG stories earned, the backgrounds on
 * offer and the slots of a layout. The functions keep no state; they read the tables, the managers
 * and the record they are given. SetsToEdit and LayoutSlots return copies for an editor to change,
 * while FitToEdition changes its argument in place. Set ids count from 0, but slot numbers count
 * from 1, and FindSlot matches a slot on both.
 */
#include "ui/home/display/DisplayChoices.h"

#include "core/GData.h"
#include "core/GameDefine.h"
#include "core/Tables.h"
#include "rules/asmr/ASMRRows.h"
#include "rules/heroes/HeroRows.h"
#include "rules/shops/ShopRows.h"
#include "rules/stages/StageRows.h"
#include "settings/ParameterSetting.h"
#include "settings/RowSearch.h"
#include "settings/SmallRows.h"
#include "state/managers/ASMRItemManager.h"
#include "state/managers/AccountExtensionManager.h"
#include "state/managers/HeroManager.h"
#include "state/managers/ShopManager.h"
#include "state/managers/StageManager.h"
#include "ui/shared/heroes/HeroPicker.h"
#include "ui/widgets/loading/PicturePath.h"

namespace game {

namespace {

using OpenCond = MainBgSetting::OpenContType;

constexpr uint32_t kClearStage = 4542, kClearEvent = 4550, kBuyProduct = 4565;

// A slot without a hero is default wherever it stands. Otherwise it must show the set's own hero,
// unmoved, unrotated and at normal size.
bool IsDefault(const MainWndAniSetHeroData& slot, uint32_t mainHeroId) {
    if (slot.HeroId == 0) return true;
    // A size just below 1 counts as 1.
    const float thousandths = std::trunc(slot.Size * 1000);
    // Truncating gives the size a little slack: 0.9995 becomes 999 and passes, while 0.99 becomes
    // 990 and counts as a change.
    return slot.HeroId == mainHeroId && slot.PosX == 0 && slot.PosY == 0 && (thousandths == 999 || thousandths == 1000) &&
           slot.Rotation == 0;
}

}  // namespace

// Packs name and action into the one parameter that CgName and CgAction split again: "a" with
// action 2 becomes "a#2", and with NoAction "a#-1".
HeroVariant HeroVariant::Cg(uint32_t heroId, const Text& name, int32_t action) {
    return {heroId, MainAniSetType::Hcg, Format("{0}#{1}", name, action)};
}

Text HeroVariant::CgName() const {
    return AccountExtensionManager::TryTransMainWndAniSetPar(AniSetPar).first;
}

int32_t HeroVariant::CgAction() const {
    return AccountExtensionManager::TryTransMainWndAniSetPar(AniSetPar).second;
}

// Builds the whole value anew, so the name is kept and the parameter stays in the form that Cg
// writes.
void HeroVariant::SetCGAction(int32_t index) {
    if (IsCg()) *this = Cg(HeroId, CgName(), index);
}

// The still picture comes first and is there even when the hero has no book row; only the model
// depends on that row and on the rank.
Array<HeroVariant> PictureVariants(uint32_t heroId) {
    Array<HeroVariant> variants {{heroId}};
    Row<HeroBookSetting> book = Tables().HeroBook.Find(heroId);
    if (book && book->HaveSkeleton && Service<HeroManager>().IsHeroMaxRank(heroId)) variants.Add({heroId, MainAniSetType::Skeleton});
    return variants;
}

// Gathers from two sources: the hero's own dialogues, earned through their award, and the parts of
// unlocked dramas about the hero. Nothing removes a story that both sources name.
Array<uint32_t> EarnedCgStories(uint32_t heroId) {
    Array<uint32_t> stories;
    for (Row<HeroDialogSetting> story : Tables().HeroDialog) {
        // The award is looked up by the row's Id, but callers get the DialogId.
        if (story->HeroId == heroId && story->SpDialog == Solution::Yes && Service<HeroManager>().IsHaveGetDialogAward(story->Id))
            stories.Add(story->DialogId);
    }
    for (Row<ASMRItemSetting> drama : Tables().ASMRItemSettings) {
        // Tested before the inner loop, so the parts table is scanned only for dramas that count.
        if (drama->TargetHeroId != heroId || !Service<ASMRItemManager>().IsUnlock(drama->Id)) continue;
        for (Row<ASMRItemDialogSetting> part : Tables().ASMRItemDialogSettings) {
            if (part->ASMRItemId == drama->Id && part->SpDialog == Solution::Yes) stories.Add(part->DialogId);
        }
    }
    return stories;
}

// Takes the lowest Id, whatever the table's order: free rows 5, 3 and 9 give 3. While searching, 0
// means that nothing has been found yet.
uint32_t DefaultBackgroundId() {
    uint32_t first = 0;
    for (Row<MainBgSetting> row : Tables().MainBg) {
        if (row->OpenCond == OpenCond::None && (first == 0 || row->Id < first)) first = row->Id;
    }
    return first;
}

Array<Row<MainBgSetting>> ListedBackgrounds(bool animatedOnly, bool ascending) {
    Array<Row<MainBgSetting>> listed = SortedById(RowsWhere(Tables().MainBg, [&](Row<MainBgSetting> row) {
        // Release goes by server time, not the device clock. Whether the player has unlocked a row
        // is left to CanUseBackground.
        return (!animatedOnly || IsTemplateName(row->BgPath)) && row->OpenTime <= GData::ServerTime();
    }));
    if (!ascending) std::ranges::reverse(listed);
    return listed;
}

// OpenCondPar is a product id under BuyShop and a stage id under ClearStage. Any other condition
// counts as met, and the release time is not looked at here.
bool CanUseBackground(const MainBgSetting& background) {
    if (background.OpenCond == OpenCond::BuyShop) return Service<ShopManager>().GetBuyAmount(background.OpenCondPar) > 0;
    return background.OpenCond != OpenCond::ClearStage || Service<StageManager>().StageIsPass(background.OpenCondPar);
}

// A row's own ShowCommon text wins, even for a background that can be used. An empty result does
// not prove that it is usable, since a missing product or stage row gives one too.
Text BackgroundLockText(const MainBgSetting& background) {
    if (!background.ShowCommon.IsEmpty()) return background.ShowCommon;
    if (CanUseBackground(background)) return {};
    if (background.OpenCond == OpenCond::BuyShop) {
        Row<ShopSetting> product = Tables().Shop.Find(background.OpenCondPar);
        return product ? FormatString(kBuyProduct, product->Name) : Text();
    }
    // Only ClearStage gets this far, because CanUseBackground accepts every condition other than
    // this one and BuyShop.
    Row<StageSetting> stage = Tables().Stage.Find(background.OpenCondPar);
    return stage ? FormatString(background.Type == MainBgSetting::MainBgType::活動 ? kClearEvent : kClearStage, stage->Chapter) : Text();
}

void FitToEdition(MainWndAniSetData& set) {
    if (GameDefine::IsR18 || set.AniSetType != MainAniSetType::Hcg) return;
    set.AniSetType = MainAniSetType::Pic;
    set.MainBgId = DefaultBackgroundId();
    set.MainBgFull = false;
}

Array<Ref<MainWndAniSetData>> SetsToEdit() {
    const Array<Ref<MainWndAniSetData>> stored = Service<AccountExtensionManager>().GetMainWndAniSet();
    Array<Ref<MainWndAniSetData>> sets;
    // At least one set is made: an amount of 0 still gives id 0, and 3 gives ids 0, 1 and 2.
    // Stored sets with higher ids are left out.
    for (int32_t id = 0; id < std::max(GetParameter(ParameterDefine::MainWndAniSetAmount), 1); ++id) {
        auto found = std::ranges::find_if(stored, [&](const Ref<MainWndAniSetData>& set) { return set->SetId == id; });
        sets.Add(AccountExtensionManager::CopyMainWndAniSet(id, found == stored.end() ? nullptr : *found));
        // Works on the copy, so the stored set keeps its CG.
        FitToEdition(*sets.Last());
    }
    return sets;
}

// Returns the set's own record, not a copy, so a change to it changes the set. Null entries are
// skipped.
Ref<MainWndAniSetHeroData> FindSlot(const MainWndAniSetData& set, int32_t setNum) {
    for (const Ref<MainWndAniSetHeroData>& slot : set.HeroSets) {
        if (slot && slot->SetId == set.SetId && slot->SetNum == setNum) return slot;
    }
    return nullptr;
}

// The slot with number n lands at index n - 1, without gaps, and the layout editor finds its slots
// by that rule.
Array<Ref<MainWndAniSetHeroData>> LayoutSlots(const MainWndAniSetData& set) {
    Array<Ref<MainWndAniSetHeroData>> slots = Empty;
    for (int32_t setNum = 1; setNum <= GetParameter(ParameterDefine::MainWndAniSetSubAmount); ++setNum) {
        Ref<MainWndAniSetHeroData> stored = FindSlot(set, setNum);
        slots.Add(stored ? New(*stored) : New<MainWndAniSetHeroData>({.SetId = set.SetId, .SetNum = setNum, .Size = 1}));
    }
    if (!slots.IsEmpty()) {
        // Overrides what the stored slot said, so a new hero for the set also reaches a layout
        // saved earlier.
        slots.First()->HeroId = set.HeroId;
        slots.First()->AniSetType = set.AniSetType;
    }
    return slots;
}

// One slot alone is no layout. Beyond that, a moved main hero is enough, and so is any other hero,
// even at the default place.
bool HasOwnLayout(const MainWndAniSetData& set) {
    return set.HeroSets.Count() > 1 &&
           std::ranges::any_of(set.HeroSets, [&](const Ref<MainWndAniSetHeroData>& slot) { return slot && !IsDefault(*slot, set.HeroId); });
}

Array<HeroVariant> SlotCandidates(const MainWndAniSetData& set, int32_t setNum) {
    Array<uint32_t> taken {set.HeroId};
    for (const Ref<MainWndAniSetHeroData>& slot : set.HeroSets) {
        // The slot's own hero is not counted as taken, so it stays on offer. With main hero 10,
        // slot 2 showing 20 and slot 3 showing 30, slot 3 may keep 30 but not take 10 or 20.
        if (slot && slot->SetNum != setNum) taken.Add(slot->HeroId);
    }
    Array<HeroVariant> candidates;
    for (Row<HeroBookSetting> book : OwnedHeroBooks()) {
        if (!taken.Contains(book->Id)) candidates.AddRange(PictureVariants(book->Id));
    }
    return candidates;
}

Array<uint32_t> RelatedHeroes(uint32_t heroId) {
    Array<uint32_t> related;
    for (Row<VoiceSetting> voice : Service<HeroManager>().GetVoiceXmls(heroId, {VoiceUse::RelationalVoice})) {
        for (const Text& piece : voice->UseParameter.Split(";")) {
            // Pieces that are no number are skipped, and repeats are dropped in order of first
            // mention: "12;15;12" gives 12 and 15.
            if (uint32_t other = 0; TryParse(piece, other) && !related.Contains(other)) related.Add(other);
        }
    }
    return related;
}

}  // namespace game
