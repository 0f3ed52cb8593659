#include "protocol/Guilds.h"
#include "state/handlers/Handler.h"
#include "state/managers/AccountExtensionManager.h"
#include "state/managers/Character.h"
#include "state/managers/CoinManager.h"
#include "state/managers/CreateItemHandle.h"
#include "state/managers/DesignationManager.h"
#include "state/managers/GiftBoxManager.h"
#include "state/managers/GuildManager.h"
#include "state/managers/QuestManager.h"

namespace game {

// Steps that many replies share.
static constexpr auto StoreGuild = []<class M>(const Ref<M>& recv) { Service<GuildManager>().UpdateData(recv->Data); };
static constexpr auto StoreTitleCounts = []<class M>(const Ref<M>& recv) {
    Service<DesignationManager>().UpdateData(recv->DesignationRecord, /*checkSetTip=*/true);
};

HANDLER(M2C_LoadGuild, Always,
        Apply(&GuildManager::LoadData, &M2C_LoadGuild::HaveGuild, &M2C_LoadGuild::GuildName, &M2C_LoadGuild::Teams,
              &M2C_LoadGuild::Stickers))
HANDLER(M2C_OpenWndLoadGuild, Succeeded, StoreGuild, Apply(&GiftBoxManager::UpdateData, &M2C_OpenWndLoadGuild::UpdateGiftBoxs),
        StoreTitleCounts)
HANDLER(M2C_SearchGuild)
HANDLER(M2C_SearchPlayerForGuild)

HANDLER(M2C_CreateGuild, Succeeded, StoreGuild, Apply(&CoinManager::UpdateData, &M2C_CreateGuild::UpdateCoinData),
        Apply<QuestManager>(&QuestManager::UpdateData, &M2C_CreateGuild::UpdateQuest))
HANDLER(M2C_JoinGuild, Succeeded, Apply<Character>(&Character::UpdateData, &M2C_JoinGuild::UpdateAccount),
        Apply<QuestManager>(&QuestManager::UpdateData, &M2C_JoinGuild::UpdateQuest), StoreGuild)
HANDLER(M2C_InviteApplyGuild, Succeeded, Apply<Character>(&Character::UpdateData, &M2C_InviteApplyGuild::UpdateAccount),
        Apply<QuestManager>(&QuestManager::UpdateData, &M2C_InviteApplyGuild::UpdateQuest), StoreGuild)
HANDLER(M2C_DisbandGuild, Succeeded,
        Apply<AccountExtensionManager>(&AccountExtensionManager::UpdateData, &M2C_DisbandGuild::AccountExtension), StoreGuild)
HANDLER(M2C_LeaveGuild, Succeeded, Apply<AccountExtensionManager>(&AccountExtensionManager::UpdateData, &M2C_LeaveGuild::AccountExtension),
        StoreGuild)

HANDLER(M2C_DonateGuild, Succeeded, StoreGuild, Apply(&CoinManager::UpdateData, &M2C_DonateGuild::UpdateCoin),
        Apply(&GiftBoxManager::UpdateData, &M2C_DonateGuild::UpdateGiftBoxs),
        Apply<QuestManager>(&QuestManager::UpdateData, &M2C_DonateGuild::UpdateQuest), StoreTitleCounts)
HANDLER(M2C_CheckInGuild, Succeeded, Apply(&GuildManager::UpdateCheckIn, &M2C_CheckInGuild::UpdateGuildCheckIns),
        Apply(&GiftBoxManager::UpdateData, &M2C_CheckInGuild::UpdateGiftBoxs),
        Apply(&CreateItemHandle::UpdateData, &M2C_CheckInGuild::CreateItemUpdateData), StoreTitleCounts)
HANDLER(M2C_PrickGuildMember, Succeeded, StoreGuild, Apply(&CreateItemHandle::UpdateData, &M2C_PrickGuildMember::CreateItemUpdateData),
        StoreTitleCounts)
HANDLER(M2C_SendGuildMsg, Succeeded, StoreGuild, StoreTitleCounts,
        Apply<AccountExtensionManager>(&AccountExtensionManager::UpdateData, &M2C_SendGuildMsg::AccountExtension))

HANDLER(M2C_EditGuild, Succeeded, StoreGuild)
HANDLER(M2C_InviteGuild, Succeeded, StoreGuild)
HANDLER(M2C_InviteCancelGuild, Succeeded, StoreGuild)
HANDLER(M2C_InviteRejectGuild, Succeeded, StoreGuild)
HANDLER(M2C_JoinApplyGuild, Succeeded, StoreGuild)
HANDLER(M2C_JoinCancelGuild, Succeeded, StoreGuild)
HANDLER(M2C_JoinRejectGuild, Succeeded, StoreGuild)
HANDLER(M2C_KickGuild, Succeeded, StoreGuild)
HANDLER(M2C_SetMemberGuild, Succeeded, StoreGuild)
HANDLER(M2C_TransLeaderGuild, Succeeded, StoreGuild)

}  // namespace game
