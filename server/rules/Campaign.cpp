// The draw campaign before the launch.

#include "protocol/Beforehand.h"
#include "rules/account/AccountRows.h"
#include "rules/items/ItemRows.h"
#include "server/GameServer.h"
#include "server/Publisher.h"
#include "server/Wording.h"
#include "server/rules/Login.h"

namespace server {

namespace {

using enum BeforehandResultType;

/// Stands for the draws of all other players.
constexpr int32_t kDrawsOfOthers = 128'450;

struct Campaign {
    Ref<BeforehandDrawData> Data;
    DateTime Day;
    int32_t Draws = 0;
    RECORD(Campaign)
};
RECORD_FIELDS("Server.Campaign", Campaign, Data, Day, Draws)

Campaign& TodaysCampaign(Player& player) {
    Campaign& campaign = player.Kept<Campaign>();
    Require(campaign.Data, NoBeforehandData);
    const DateTime lastDay = std::exchange(campaign.Day, player.Now);
    if (player.HasReset(lastDay)) {
        campaign.Data->DayDrawCount = 0;
        campaign.Data->TwitterUse = false;
    }
    return campaign;
}

void Load(Player& player, const C2M_BeforehandLoad& request, M2C_BeforehandLoad& reply) {
    Require(request.ProtocolHash == GameServer::ProtocolHash(), RejectProtocolMismatch);
    Require(!request.AccountName.IsEmpty(), RejectEmptyAcc);
    Require(player.Kept<PublisherUser>().HasToken(request.Token), RejectTokenError);
    if (auto& data = player.Kept<Campaign>().Data; !data) data = New<BeforehandDrawData>({.AccountName = request.AccountName});
    const Campaign& campaign = TodaysCampaign(player);
    reply.UpdateData = campaign.Data;
    reply.TotalDrawCount = kDrawsOfOthers + campaign.Draws;
    reply.ServerTime = player.Now;
}

/// The first hero drawn is the player's choice. Each later one can be chosen in its place, until the next draw.
uint32_t Draw(const Player& player, BeforehandDrawData& data) {
    const BeforehandData& terms = player.Tables.Beforehand;
    Require(data.DayDrawCount < terms.BeforehandDailyDraw, DayLimitError);
    ++data.DayDrawCount;
    const uint32_t heroId = Require(player.DrawFrom(terms.BeforehandId_1), MakeBeforeHandHeroError)->ArticleId;
    if (data.SelectHeroId == 0) data.SelectHeroId = heroId;
    data.BoxHeroId = heroId == data.SelectHeroId ? 0 : heroId;
    return heroId;
}

void Command(Player& player, const C2M_BeforehandCmd& request, M2C_BeforehandCmd& reply) {
    Campaign& campaign = TodaysCampaign(player);
    BeforehandDrawData& data = *campaign.Data;
    Require(request.AccountName == data.AccountName, NoBeforehandData);
    switch (request.Cmd) {
        case C2M_BeforehandCmd::CmdType::Draw:
            reply.DrawHeroId = Draw(player, data);
            ++campaign.Draws;
            break;
        case C2M_BeforehandCmd::CmdType::Select:
            Require(data.BoxHeroId != 0 && (request.SelectHeroId == data.BoxHeroId || request.SelectHeroId == data.SelectHeroId),
                    SelectError);
            data.SelectHeroId = request.SelectHeroId;
            data.BoxHeroId = 0;
            break;
        case C2M_BeforehandCmd::CmdType::Reflash:
            Require(!data.TwitterUse, TwitterUseError);
            data.TwitterUse = true;
            data.DayDrawCount = 0;
            break;
    }
    reply.Cmd = request.Cmd;
    reply.UpdateData = campaign.Data;
    reply.TotalDrawCount = kDrawsOfOthers + campaign.Draws;
}

/// After the launch, the hero who was kept comes once.
void SendPick(Player& player, LoginResultData&) {
    const Ref<BeforehandDrawData> data = player.Kept<Campaign>().Data;
    uint32_t& sent = player.Extension().SelectBeforehandDrawHeroId;
    if (!data || data->SelectHeroId == 0 || sent != 0) return;
    sent = data->SelectHeroId;
    player.SendGift(GiftBoxType::Hero, sent, 1, CaptionToken("Gifts.CampaignPick"));
}

const Rules rules {Load, Command};
const OnLogin onLogin {SendPick};

}  // namespace

}  // namespace server
