// The profile, the help's first visits and gift codes.

#include "protocol/Account.h"
#include "protocol/Gifts.h"
#include "protocol/Guides.h"
#include "rules/account/Birthday.h"
#include "rules/account/PlayerName.h"
#include "rules/guilds/GuildRows.h"
#include "rules/heroes/HeroRows.h"
#include "server/Rule.h"

namespace server {
namespace {

/// Refuses a change of the name, the message or the birthday within a minute of the last one.
void BeginCoolDown(Player& player, Refusal tooOften) {
    Require(player.Now >= player.Extension().NextRenameTime, tooOften);
    player.Extension().NextRenameTime = player.Now.AddMinutes(1);
}

void Rename(Player& player, const C2M_Rename& request, M2C_Rename&) {
    using enum M2C_Rename::ResultType;
    BeginCoolDown(player, TooOftenUpdatePlayerInfo);
    RequireSuccess(CheckPlayerName(player.Tables, request.UpdateName, NameNull));
    player.Account()->Name = request.UpdateName;
}

void UpdateMessage(Player& player, const C2M_UpdateMessage& request, M2C_UpdateMessage&) {
    using enum M2C_UpdateMessage::ResultType;
    BeginCoolDown(player, TooOftenUpdatePlayerInfo);
    Require(CountCharacters(request.UpdateMessage) <= player.Parameter(ParameterDefine::Player_Message_Max), LengthError);
    Require(game::Settings::CheckTextOK(player.Tables, game::Settings::CheckTextType::PlayerMsg, request.UpdateMessage), BannedWord);
    player.Account()->Message = request.UpdateMessage;
}

void ChangeBirthday(Player& player, const C2M_ChangeBirthday& request, M2C_ChangeBirthday&) {
    using enum M2C_ChangeBirthday::ResultType;
    BeginCoolDown(player, TooOftenUpdatePlayerInfo);
    Require(Birthday::IsValid(request.Birthday_Month, request.Birthday_Day), BirthdayError);
    player.Account()->BirthdayMonth = request.Birthday_Month;
    player.Account()->BirthdayDay = request.Birthday_Day;
}

void SetMainHero(Player& player, const C2M_SetMainHero& request, M2C_SetMainHero&) {
    using enum M2C_SetMainHero::ResultType;
    const Ref<HeroData> hero = Require(player.Hero(request.HeroUid), No_Hero_Datas);
    player.Account()->MainHeroBookId = Require(player.Tables.HeroBook.Find(hero->HeroId), No_HeroBook_Xml_Datas)->Id;
}

void SetMainStickers(Player& player, const C2M_SetMainStickers& request, M2C_SetMainStickers&) {
    using enum M2C_SetMainStickers::ResultType;
    const bool isSticker = request.TarType == C2M_SetMainStickers::StickersType::Stickers;
    if (isSticker) {
        Row<GuildStickersSetting> sticker = player.Tables.GuildStickers.Find(request.TarId);
        Require(sticker && sticker->IsOpen(player.Now), NoStickers_Xml_Datas);
    } else {
        Require(player.Hero(request.TarId), No_Hero_Datas);
        Require(player.Tables.HeroBook.Find(request.TarId), No_HeroBook_Xml_Datas);
    }
    player.Account()->MainStickersId = request.TarId * 10 + isSticker;
}

void SetDispersionGuide(Player& player, const C2M_SetDispersionGuide& request, M2C_SetDispersionGuide&) {
    const auto flag = static_cast<uint64_t>(request.DispersionGuideFlag);
    Require(std::has_single_bit(flag), M2C_SetDispersionGuide::ResultType::DataError);
    DispersionGuideFlagType& seen = player.Get<M2C_LoadGuide>()->GuideData->DispersionGuideFlag;
    seen = static_cast<DispersionGuideFlagType>(static_cast<uint64_t>(seen) | flag);
}

struct GiftCode {
    std::string_view Code;
    uint32_t Money, Points;
};
constexpr GiftCode kGiftCodes[] {{"LANTERN", 0, 100}, {"KETTLE", 5'000, 50}};

struct UsedGiftCodes {
    Array<Text> Codes;
    RECORD(UsedGiftCodes)
};
RECORD_FIELDS("Server.UsedGiftCodes", UsedGiftCodes, Codes)

void GetVitemForCode(Player& player, const C2M_GetVitemForCode& request, M2C_GetVitemForCode& reply) {
    using enum M2C_GetVitemForCode::ResultType;
    const Text code = request.VitemCode.ToUpper();
    const GiftCode* gift = std::ranges::find(kGiftCodes, code.View(), &GiftCode::Code);
    Require(gift != std::end(kGiftCodes), CodeError);
    Array<Text>& used = player.Kept<UsedGiftCodes>().Codes;
    Require(!used.Contains(code), IsGet);
    used.Add(code);
    reply.GetMoneyAmount = gift->Money;
    player.GrantMoney(gift->Money);
    player.GrantPoints(gift->Points);
}

const Rules rules {Rename, UpdateMessage, ChangeBirthday, SetMainHero, SetMainStickers, SetDispersionGuide, GetVitemForCode};

}  // namespace
}  // namespace server
