/*
 * Declares the messages for drawing cards, trading extra items for a hero, spinning a draw's
 * turntable and reading the draw log. Each request is tied to its reply type by M2CBack. The
 * replies combine a result code with changed records and with rewards to show. Their codes agree
 * only at the start: 0 to 2 mean the same in every reply with a result, and later values depend on
 * the message.
 */
#pragma once

#include "protocol/Message.h"
#include "protocol/records/Coins.h"
#include "protocol/records/DrawCards.h"
#include "protocol/records/Rewards.h"
#include "protocol/records/Shops.h"

namespace protocol {

struct C2M_DrawCard : M2CBack<struct M2C_DrawCard> {
    uint32_t DrawCardId = 0;
    int32_t SetId = 0;            // which of the banner's ways to draw
    bool UseReplaceItem = false;  // pays with the item that replaces the price
    uint32_t DrawUseCount = 1;    // 10 repeats a single draw, with such items only
    MESSAGE(C2M_DrawCard, M2CBack)
};

/// Also made by the client, to show other rewards like a draw.
struct M2C_DrawCard : ProtocolBase {
    enum class ResultType : uint8_t {
        // Being 0, this is the default of Result, so a message that the client makes for display
        // counts as successful without setting it.
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        DataError,
        DrawXmlNull,
        DrawXmlNotOpen,
        ShopXmlNull,
        NoOpenShop,
        TreasureNull,
        ExtraItemNull,
        // Has the value 10 here and 8 in the exchange reply, so the number alone does not tell the
        // reason.
        NoEnoughItem,
        NoEnoughMoney,
        NoEnoughPoint,
        NoEnoughChargePoint,
        NoBuyTimes,
        IAPPar1NotEqualDrawXmlId,
        GuaranteeTreasureNull,
        GuaranteeTreasureIsItem,
    };

    ResultType Result {};
    Array<Ref<DrawCardRecord>> UpdateDrawCardRecords = Empty;
    Array<Ref<ShopData>> UpdateShops = Empty;
    // The member has the same name as its type. The qualifier keeps the type lookup apart from the
    // member; without it the name would change meaning within the struct, which compilers may
    // reject.
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    // Unlike the arrays around it, this one is not initialised with Empty.
    Array<Ref<AccountChargeData>> UpdateCharges;
    uint32_t DrawCardId = 0;
    int32_t SetId = 0;
    bool UseReplaceItem = false;
    bool SingleMutiDraw = false;  // a single draw, ten times
    Array<Ref<DrawCardResultData>> DrawResults = Empty;
    Array<Ref<DrawCardLog>> Logs = Empty;
    Array<Ref<ShowGetResult>> ShowAniEndResult = Empty;  // rewards to show after the animation
    Array<Ref<ShowGetResult>> ShowExResult = Empty;
    bool DrawEquipInBox = false;
    MESSAGE(M2C_DrawCard)
};
ENUM(M2C_DrawCard::ResultType)

/// Trades extra items, which draws bring, for a hero.
struct C2M_DrawCardExchange : M2CBack<struct M2C_DrawCardExchange> {
    uint32_t DrawCardId = 0;
    uint32_t ExtraItemChangeId = 0;
    MESSAGE(C2M_DrawCardExchange, M2CBack)
};

struct M2C_DrawCardExchange : ProtocolBase {
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        DataError,
        DrawXmlNull,
        DrawXmlNotOpen,
        // The codes up to DrawXmlNotOpen match those of the draw reply; from this one, value 6,
        // they differ.
        DrawItemExchangeXmlNull,
        HeroXmlNull,
        NoEnoughItem,
        TreasureNull,
        TreasureHeroNull,
    };

    ResultType Result {};
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<DrawCardResultData>> DrawResults = Empty;
    MESSAGE(M2C_DrawCardExchange)
};
ENUM(M2C_DrawCardExchange::ResultType)

/// Spins the turntable of a draw.
struct C2M_DrawCardTurntable : M2CBack<struct M2C_DrawCardTurntable> {
    uint32_t DrawCardId = 0;
    MESSAGE(C2M_DrawCardTurntable, M2CBack)
};

struct M2C_DrawCardTurntable : ProtocolBase {
    enum class ResultType : uint8_t {
        Success,
        Load_Db_Fail,
        Account_Not_Find,
        DataError,
        DrawXmlNull,
        DrawXmlNotOpen,
        DrawTurntableXmlNull,
        TurntableOverTotal,
        TurntableDayMax,
    };

    ResultType Result {};
    Array<Ref<DrawCardRecord>> UpdateDrawCardRecords = Empty;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    // The default 0 cannot be told apart from a stop at index 0, so check Result before using it.
    int32_t GetIndex = 0;  // where it stopped
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    MESSAGE(M2C_DrawCardTurntable)
};
ENUM(M2C_DrawCardTurntable::ResultType)

struct C2M_GetDrawCardLog : M2CBack<struct M2C_GetDrawCardLog> {
    // Has no parameters; the request type itself says what is wanted.
    MESSAGE(C2M_GetDrawCardLog, M2CBack)
};

struct M2C_GetDrawCardLog : ProtocolBase {
    enum class ResultType : uint8_t { Success, Load_Db_Fail, Account_Not_Find };

    ResultType Result {};
    Array<Ref<DrawCardLog>> Datas = Empty;
    MESSAGE(M2C_GetDrawCardLog)
};
ENUM(M2C_GetDrawCardLog::ResultType)

struct M2C_LoadDrawCard : ProtocolBase {
    // Holds the same record type as UpdateDrawCardRecords in the draw and turntable replies, but
    // comes without a result code.
    Array<Ref<DrawCardRecord>> Datas = Empty;
    MESSAGE(M2C_LoadDrawCard)
};

}  // namespace protocol
