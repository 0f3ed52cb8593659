/*
 * Routes account replies into the managers that hold the player's state. Each handler names a
 * message, a condition on its result and then the steps to run, most of which hand a field of the
 * reply to a manager. The basic account record goes to Character, while the extension record goes
 * to AccountExtensionManager, so a reply that changes both needs a step for each. Replies with
 * rewards also pass through CreateItemHandle. Loads and the pushed account update are applied
 * without a check of the result.
 */
#include "core/prefs/PlayerPrefsManager.h"
#include "protocol/Account.h"
#include "state/handlers/Handler.h"
#include "state/managers/AccountExtensionManager.h"
#include "state/managers/Character.h"
#include "state/managers/CreateItemHandle.h"
#include "state/managers/DesignationManager.h"
#include "state/managers/FatigueManager.h"
#include "state/managers/GuildManager.h"

namespace game {

namespace {

// Saves the name in the preferences. It reads the name from Character and not from the reply, so
// it has to run after the step that updates Character; placed earlier, it would save the old name.
void RememberName(const M2C_Rename&) {
    PlayerPrefsManager::PlayerName.Set(Service<Character>().Name());
}

/// Does not mark the title as new, since the player has just chosen it.
void WearGuildTitle(const M2C_SetGuildDesignation& recv) {
    // The fixed second argument is why this reply has a step of its own, where the other account
    // updates use Apply with just the record.
    Service<Character>().UpdateData(recv.UpdateAccount, /*checkTip=*/false);
}

}  // namespace

// LoadData takes its four fields in one call, so their order must match its parameters. Updates
// instead use one Apply for each record: a reply with both AccountExtension and VeteranReturns
// calls AccountExtensionManager twice, and the type of the field picks the overload. The manager
// is spelled out in angle brackets because the address of an overloaded method does not tell the
// compiler which one is meant. The ranking replies at the end are listed without steps, so they
// change no manager here.
HANDLER(M2C_LoadAccountExtension, Always,
        Apply(&AccountExtensionManager::LoadData, &M2C_LoadAccountExtension::Data, &M2C_LoadAccountExtension::VeteranReturns,
              &M2C_LoadAccountExtension::AccountLimits, &M2C_LoadAccountExtension::MainWndAniSets))
HANDLER(M2C_LoadDesignation, Always, Apply(&DesignationManager::LoadData, &M2C_LoadDesignation::Datas, &M2C_LoadDesignation::RecordData))
HANDLER(M2C_UpdateAccount, Always, Apply<Character>(&Character::UpdateData, &M2C_UpdateAccount::AccountData))
HANDLER(M2C_ChangeBirthday, Succeeded, Apply<Character>(&Character::UpdateData, &M2C_ChangeBirthday::UpdateAccount),
        Apply<AccountExtensionManager>(&AccountExtensionManager::UpdateData, &M2C_ChangeBirthday::AccountExtension))
HANDLER(M2C_ChangeMainBg, Succeeded, Apply<Character>(&Character::UpdateData, &M2C_ChangeMainBg::UpdateAccount),
        Apply<AccountExtensionManager>(&AccountExtensionManager::UpdateData, &M2C_ChangeMainBg::AccountExtension))
HANDLER(M2C_ChangeDesignation, Succeeded, Apply<Character>(&Character::UpdateData, &M2C_ChangeDesignation::AccountData))
HANDLER(M2C_SetMainHero, Succeeded, Apply<Character>(&Character::UpdateData, &M2C_SetMainHero::UpdateAccount))
HANDLER(M2C_SetMainStickers, Succeeded, Apply<Character>(&Character::UpdateData, &M2C_SetMainStickers::UpdateAccount))
HANDLER(M2C_SetGuildDesignation, Succeeded, WearGuildTitle,
        Apply<GuildManager>(&GuildManager::UpdateData, &M2C_SetGuildDesignation::LoadData))
HANDLER(M2C_Rename, Succeeded, Apply<Character>(&Character::UpdateData, &M2C_Rename::AccountData),
        Apply<AccountExtensionManager>(&AccountExtensionManager::UpdateData, &M2C_Rename::AccountExtension), RememberName)
HANDLER(M2C_UpdateMessage, Succeeded, Apply<Character>(&Character::UpdateData, &M2C_UpdateMessage::AccountData),
        Apply<AccountExtensionManager>(&AccountExtensionManager::UpdateData, &M2C_UpdateMessage::AccountExtension))
HANDLER(M2C_GetDailyAP, Succeeded, Apply<Character>(&Character::UpdateData, &M2C_GetDailyAP::UpdateAccount),
        Apply<AccountExtensionManager>(&AccountExtensionManager::UpdateData, &M2C_GetDailyAP::AccountExtension),
        Apply(&FatigueManager::UpdateData, &M2C_GetDailyAP::UpdateFatigue))
HANDLER(M2C_GetSetAward, Succeeded,
        Apply<AccountExtensionManager>(&AccountExtensionManager::UpdateData, &M2C_GetSetAward::AccountExtension),
        Apply(&CreateItemHandle::UpdateData, &M2C_GetSetAward::CreateItemUpdateData))
HANDLER(M2C_GetVeteranReturnsAward, Succeeded,
        Apply<AccountExtensionManager>(&AccountExtensionManager::UpdateData, &M2C_GetVeteranReturnsAward::AccountExtensionData),
        Apply<AccountExtensionManager>(&AccountExtensionManager::UpdateData, &M2C_GetVeteranReturnsAward::VeteranReturns),
        Apply(&CreateItemHandle::UpdateData, &M2C_GetVeteranReturnsAward::CreateItemUpdateData))
HANDLER(M2C_LoginDaysLoginGiftGet, Succeeded,
        Apply<AccountExtensionManager>(&AccountExtensionManager::UpdateData, &M2C_LoginDaysLoginGiftGet::AccountExtension),
        Apply<AccountExtensionManager>(&AccountExtensionManager::UpdateData, &M2C_LoginDaysLoginGiftGet::VeteranReturns),
        Apply(&CreateItemHandle::UpdateData, &M2C_LoginDaysLoginGiftGet::CreateItemUpdateData))
HANDLER(M2C_SetAutoEquipSellSet, Succeeded,
        Apply<AccountExtensionManager>(&AccountExtensionManager::UpdateData, &M2C_SetAutoEquipSellSet::AccountExtension))
HANDLER(M2C_SetSetAwardFlag, Succeeded,
        Apply<AccountExtensionManager>(&AccountExtensionManager::UpdateData, &M2C_SetSetAwardFlag::AccountExtension))
HANDLER(M2C_SetMainWndAniSet, Succeeded,
        Apply<AccountExtensionManager>(&AccountExtensionManager::UpdateData, &M2C_SetMainWndAniSet::AccountExtension),
        Apply<AccountExtensionManager>(&AccountExtensionManager::UpdateData, &M2C_SetMainWndAniSet::MainWndAniSets))
HANDLER(M2C_PlayerRankingLoad)
HANDLER(M2C_PlayerHistoryRankingLoad)

}  // namespace game
