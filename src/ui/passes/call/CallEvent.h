#pragma once

#include "core/alerts/ResultTexts.h"
#include "protocol/Shops.h"
#include "protocol/records/NewReturnCalls.h"
#include "rules/quests/QuestRows.h"
#include "rules/shops/ShopRows.h"
#include "settings/ParameterSetting.h"
#include "state/quests/QuestCal.h"

namespace protocol {
struct C2M_LoadNewReturnCall;
}

namespace game {

struct ActivityRewardGroupSetting;
struct ActivityRewardNewReturnCallSetting;

/// What a player can be in the event. Everybody calls others; the server says who is new or has come back.
enum class CallRole : int32_t { Call, New, Return };

/// What differs between the roles: who has them, the quests, and the shop with its points.
struct CallRoleFacts {
    bool NewReturnCallData::* IsHeld = nullptr;  // null for callers
    QuestPlaceType Quests {};
    CoinType Coin {};
    ParameterDefine CoinItem {};
    uint32_t NewReturnCallData::* Points = nullptr;
    uint32_t ActivityRewardNewReturnCallSetting::* ShopTab = nullptr;
    M2C_BuyShopProduct::ResultType NotEnough {};

    static const CallRoleFacts& Of(CallRole role);
};

/// The player's state in the event. The server's record comes with every reply, and no manager keeps it.
struct CallEvent {
    using Link = Ref<NewReturnCallLinkClient>;

    Row<ActivityRewardGroupSetting> Xml;
    Row<ActivityRewardNewReturnCallSetting> CallXml;
    Ref<NewReturnCallClient> Client;

    /// Its rows are null for an event that the tables lack.
    static CallEvent Of(const Ref<NewReturnCallClient>& client);
    /// A request for the player's present record.
    Ref<C2M_LoadNewReturnCall> LoadRequest() const;

    bool IsNewOrReturn() const { return Client && (Client->IsNew || Client->IsReturn); }
    // The links that others have made to the player: unconfirmed and confirmed ones.
    Array<Link> WaitingLinks() const;
    Array<Link> ConfirmedLinks() const;
    /// The player's confirmed link to the one who has called them, or null.
    Link OwnLink() const;
    /// Empty before the player is linked.
    Array<QuestCal::Listed> Quests(CallRole role) const;

private:
    Array<Link> LinksToPlayer(bool isConfirmed) const;
};

namespace Detail {
std::vector<ResultText> CallTexts(const TypeInfo& results);
}

/// All replies of the event name their results alike, but number them differently. A result without a text shows nothing.
template <class Reply>
const ResultTexts<Reply>& CallTexts() {
    static const ResultTexts<Reply> texts {Others::Nothing, {Detail::CallTexts(TypeOf<decltype(Reply::Result)>())}};
    return texts;
}

}  // namespace game
