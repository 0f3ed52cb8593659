#pragma once

#include "core/Prelude.h"
#include "protocol/records/Account.h"

namespace game {

struct MainBgSetting;

// What a display set may be made of. None of it needs a screen.

/// A hero in one of the forms that a set can show.
struct HeroVariant {
    static constexpr int32_t NoAction = -1;

    uint32_t HeroId = 0;
    MainAniSetType AniSetType = MainAniSetType::Pic;
    /// Of a CG: "name#action".
    Text AniSetPar {};

    static HeroVariant Of(const MainWndAniSetData& set) { return {set.HeroId, set.AniSetType, set.AniSetPar}; }
    static HeroVariant Cg(uint32_t heroId, const Text& name, int32_t action);

    bool IsAnimated() const { return AniSetType == MainAniSetType::Skeleton; }
    bool IsCg() const { return AniSetType == MainAniSetType::Hcg; }
    Text CgName() const;
    int32_t CgAction() const;
    /// Changes only a CG.
    void SetCGAction(int32_t index);

    bool operator==(const HeroVariant&) const = default;
};

/// The still picture, and the model if the hero has one and is at the highest rank.
Array<HeroVariant> PictureVariants(uint32_t heroId);
/// The stories of a hero that may show a CG and that the player has earned.
Array<uint32_t> EarnedCgStories(uint32_t heroId);

/// The first background that is free; 0 when there is none.
uint32_t DefaultBackgroundId();
/// The backgrounds that have been released, also locked ones.
Array<Row<MainBgSetting>> ListedBackgrounds(bool animatedOnly, bool ascending);
bool CanUseBackground(const MainBgSetting& background);
Text BackgroundLockText(const MainBgSetting& background);

/// In an edition without CGs, replaces a CG with the hero's picture on the default background.
void FitToEdition(MainWndAniSetData& set);
/// Copies of all the player's sets, the empty ones too.
Array<Ref<MainWndAniSetData>> SetsToEdit();
/// Copies of a set's slots, with new ones for missing numbers. The first has the set's own hero.
Array<Ref<MainWndAniSetHeroData>> LayoutSlots(const MainWndAniSetData& set);
bool HasOwnLayout(const MainWndAniSetData& set);
/// Who may stand in this slot: the player's heroes that the set does not show elsewhere.
Array<HeroVariant> SlotCandidates(const MainWndAniSetData& set, int32_t setNum);
/// The heroes about whom this one has lines.
Array<uint32_t> RelatedHeroes(uint32_t heroId);
/// Null when the set has no such slot.
Ref<MainWndAniSetHeroData> FindSlot(const MainWndAniSetData& set, int32_t setNum);

}  // namespace game
