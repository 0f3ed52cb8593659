#pragma once

#include "server/GameServer.h"

namespace server {

/// Asks the server as the client of a sample player would, but without one: `Ask(C2M_LeaveGuild())->Result`.
template <Sample kPlayer>
struct Asking {
    GameServer Server;

    explicit Asking(int seed = 1) : Server({.Player = kPlayer, .Seed = seed}) {}

    template <class T>
    auto Ask(T request) {
        return Server.Ask(New(std::move(request)));
    }
};

}  // namespace server
