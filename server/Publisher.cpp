#include "server/Publisher.h"

#include "engine/http/Http.h"
#include "engine/log/Log.h"
#include "engine/platform/Platform.h"
#include "libs/utilities/Format.h"
#include "server/rules/Purchases.h"

namespace server {

RECORD_FIELDS("Server.PublisherUser", PublisherUser, Token, Coins, PaidProducts)

namespace {

using engine::Url;
using Request = engine::LocalServer::Request;

constexpr Text kBadToken = R"({"result": "1001", "reason": "The token is not valid."})";

/// True for an address that leads to the game on this machine: a loopback address, or a link to the program. No other may get the token.
bool IsOfTheGame(std::string_view address) {
    constexpr std::string_view kHere = "http://127.0.0.1:";
    if (!address.starts_with(kHere)) return address.starts_with(std::string(engine::Platform::ApplicationId()) + "://");
    address.remove_prefix(kHere.size());
    const size_t portEnd = address.find_first_not_of("0123456789");
    return portEnd != std::string_view::npos && address[portEnd] == '/';
}

WebAnswer LeadBack(const Request& request, const Text& query) {
    return {.Location = Url::Query(request.Target, "callback") + "?" + query};
}

WebAnswer LoginPage(Player& player, const Request& request) {
    Text& token = player.Kept<PublisherUser>().Token;
    if (Url::Query(request.Target, "logout") == "true") {
        token = "";
        return LeadBack(request, "logout=true");
    }
    token = Guid::NewGuid().ToText();
    return LeadBack(request, "token=" + token);
}

WebAnswer PaymentPage(Player& player, const Request& request) {
    PublisherUser& user = player.Kept<PublisherUser>();
    if (!user.HasToken(Url::Query(request.Target, "jwt"))) return {kBadToken};
    user.Coins += Publisher::CoinsOfAPayment;
    return {"Thank you."};
}

WebAnswer BuyPage(Player& player, const Request& request) {
    int32_t page = 0;
    if (!TryParse(Url::Query(request.Target, "page"), page) || page < 1) return {"There is no such page."};
    for (Row<IAPSetting> product : player.Tables.IAP) {
        if (product->Platform != PayPlatform::QTM || product->URLIndex != page) continue;
        const bool isBooked = BookPayment(player, *product);
        return {isBooked ? "Thank you." : "Sold out."};
    }
    return {"There is no such page."};
}

/// Answers with these members of a JSON object, if the request has the user's token.
WebAnswer Tell(Player& player, const Request& request, const Text& members) {
    if (!player.Kept<PublisherUser>().HasToken(request.Authorization)) return {kBadToken};
    return {R"({"result": "0000", )" + members + "}"};
}

WebAnswer UserInfo(Player& player, const Request& request) {
    return Tell(player, request, R"("user_info": {"user_id": "1", "account": "keeper", "nickname": "Keeper"})");
}

WebAnswer BindStatus(Player& player, const Request& request) {
    return Tell(player, request, R"("is_bound": true, "game_account": "player")");
}

WebAnswer UserCoins(Player& player, const Request& request) {
    return Tell(player, request, Format(R"("coins": {0})", player.Kept<PublisherUser>().Coins));
}

struct Route {
    std::string_view Path;
    WebAnswer (*Answer)(Player& player, const Request& request);
};
constexpr Route kRoutes[] {
    {"/login/", LoginPage},
    {"//payment", PaymentPage},
    {"/buy", BuyPage},
    {"/api/getUserInfo", UserInfo},
    {"/api/checkBindGameStatus", BindStatus},
    {"/api/getUserCoins", UserCoins},
};

}  // namespace

Text Publisher::DomainDocument() const {
    return Format(R"({{"config": ["{0}/domains.json"], "login": ["{0}"], "payment": "{0}"}})", Address);
}

ConnectionSetting Publisher::Connection() const {
    int32_t pages = 0;
    for (Row<IAPSetting> product : SampleTables().IAP) pages = std::max(pages, product->URLIndex);
    ConnectionSetting connection = _game.Connection();
    for (int32_t page = 1; page <= pages; ++page) connection.QPLBuyURLs.Add(Format("{0}/buy?page={1}", Address, page));
    connection.NormalBuyURLs = connection.HBuyURLs = connection.QPLBuyURLs;
    return connection;
}

std::optional<WebAnswer> Publisher::Answer(const Request& request) const {
    const std::string_view path = std::string_view(request.Target).substr(0, request.Target.find('?'));
    if (path == "/domains.json") return WebAnswer {DomainDocument()};
    if (path == "/api/checkLoginUrl") return WebAnswer {};
    const auto route = std::ranges::find(kRoutes, path, &Route::Path);
    if (route == std::end(kRoutes)) return std::nullopt;
    WebAnswer answer;
    auto visit = [&](Player& player) { answer = route->Answer(player, request); };
    if (route->Answer != LoginPage) {
        _game.Change(visit);
        return answer;
    }
    if (!IsOfTheGame(Url::Query(request.Target, "callback"))) return WebAnswer {"This page is for the game."};
    // The client waits for the page to lead back, so it must do that even when the player can't be saved.
    const bool isSaved = engine::Guard("Publisher", "Answer", [&] { _game.Change(visit); });
    return isSaved ? answer : LeadBack(request, "error=unsaved");
}

}  // namespace server
