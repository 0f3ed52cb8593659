#include "core/prefs/PlayerPrefsManager.h"
#include "protocol/Heroes.h"
#include "state/handlers/Handler.h"
#include "state/managers/AccountExtensionManager.h"
#include "state/managers/CoinManager.h"
#include "state/managers/CreateItemHandle.h"
#include "state/managers/HeroManager.h"
#include "state/managers/QuestManager.h"

namespace game {

namespace {

void MarkUnlocked(const Ref<HeroData>& hero, int32_t oldFavorability) {
    if (hero && oldFavorability < hero->FavorabilityLevel)
        PlayerPrefsManager::SetGameNewTagForHeroFavorabilityLevel(hero->HeroId, oldFavorability, hero->FavorabilityLevel);
}

void MarkAfterStrengthening(const M2C_HeroStrengthen& recv) {
    if (recv.OldHero) MarkUnlocked(recv.UpdateHero, recv.OldHero->FavorabilityLevel);
}

void MarkAfterTouch(const M2C_HeroMainFavorability& recv) {
    MarkUnlocked(recv.UpdateHero, recv.OldFavorabilityLevel);
}

}  // namespace

HANDLER(M2C_LoadHero, Always,
        Apply(&HeroManager::LoadHero, &M2C_LoadHero::Heros, &M2C_LoadHero::HeroGetDialogAwards, &M2C_LoadHero::HeroSelectGrowSps))
HANDLER(M2C_UpdateHero, Always, Apply(&HeroManager::UpdateHero, &M2C_UpdateHero::UpdateDatas),
        Apply(&HeroManager::RemoveHeroData, &M2C_UpdateHero::RemoveDatas))
HANDLER(M2C_HeroStrengthen, Succeeded, Apply(&CoinManager::UpdateData, &M2C_HeroStrengthen::UpdateCoin),
        Apply(&HeroManager::UpdateHero, One(&M2C_HeroStrengthen::UpdateHero)),
        Apply(&CreateItemHandle::UpdateData, &M2C_HeroStrengthen::CreateItemUpdateData), MarkAfterStrengthening)
HANDLER(M2C_HeroMainFavorability, Succeeded,
        Apply<AccountExtensionManager>(&AccountExtensionManager::UpdateData, &M2C_HeroMainFavorability::AccountExtension),
        Apply(&HeroManager::UpdateHero, One(&M2C_HeroMainFavorability::UpdateHero)),
        Apply<QuestManager>(&QuestManager::UpdateData, &M2C_HeroMainFavorability::UpdateQuest), MarkAfterTouch)
HANDLER(M2C_GetHeroDialogAward, Succeeded, Apply<HeroManager>(&HeroManager::UpdateData, &M2C_GetHeroDialogAward::HeroGetDialogAwards),
        Apply(&CreateItemHandle::UpdateData, &M2C_GetHeroDialogAward::CreateItemUpdateData))
HANDLER(M2C_GetHeroDialogRead, Succeeded, Apply<HeroManager>(&HeroManager::UpdateData, &M2C_GetHeroDialogRead::HeroGetDialogAwards),
        Apply(&CreateItemHandle::UpdateData, &M2C_GetHeroDialogRead::CreateItemUpdateData))
HANDLER(M2C_HeroUseFaceMask, Succeeded, Apply(&HeroManager::UpdateHero, &M2C_HeroUseFaceMask::UpdateHeros))
HANDLER(M2C_SetHeroSelectGrowSp, Succeeded, Apply<HeroManager>(&HeroManager::UpdateData, &M2C_SetHeroSelectGrowSp::HeroSelectGrowSps))
HANDLER(M2C_HeroStimulatePotential, Succeeded, Apply(&CreateItemHandle::UpdateData, &M2C_HeroStimulatePotential::CreateItemUpdateData))
HANDLER(M2C_HeroStimulatePotentialReset, Succeeded,
        Apply(&CreateItemHandle::UpdateData, &M2C_HeroStimulatePotentialReset::CreateItemUpdateData))
HANDLER(M2C_SetHeroCommandCustom)

}  // namespace game
