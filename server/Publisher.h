#pragma once

#include "engine/http/LocalServer.h"
#include "server/GameServer.h"

namespace server {

/// The publisher's only user. The record is kept with the player, so that a payment and what it buys are saved together or not at all.
struct PublisherUser {
    Text Token = "";  // empty while logged out
    int32_t Coins = 100'000;
    Array<uint32_t> PaidProducts = Empty;  // paid on a web page, but not granted yet

    bool HasToken(const Text& token) const { return !Token.IsEmpty() && token == Token; }
    RECORD(PublisherUser)
};

struct WebAnswer {
    Text Content = "";
    Text Location {};  // if not empty, the browser is sent there
};

/// Stands in for the publisher's web service. Its user is no guest and is bound to the game account "player". Its pages ask nothing:
/// they do at once what a player would have agreed to.
class Publisher {
public:
    static constexpr Text AppId = "758", DomainFile = "marivel_domain_v1.json";
    static constexpr int32_t CoinsOfAPayment = 10'000;

    explicit Publisher(GameServer& game, Text address = {}) : Address(std::move(address)), _game(game) {}

    /// Without a "/" at the end.
    Text Address;

    Text DomainDocument() const;
    /// The game server's entry of the connection list, with the pages that sell products: page N sells the first product with `URLIndex` N.
    ConnectionSetting Connection() const;
    /// Null for a path that the publisher does not have. May be called on any thread.
    std::optional<WebAnswer> Answer(const engine::LocalServer::Request& request) const;

private:
    GameServer& _game;
};

}  // namespace server
