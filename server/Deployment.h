#pragma once

#include "server/Publisher.h"

namespace server {

/// A whole deployment on this machine: the game server, the publisher, the data files and archives that `./dev pack` made, and the pages
/// that tell a client where they are. All of it lies on the loopback address.
class Deployment {
public:
    /// Writes the options by which a client finds it into `optionsFolder`.
    Deployment(Text packedFolder, const Text& optionsFolder, GameServerOptions options = {});

    GameServer& Game() { return _game; }
    const server::Publisher& Publisher() const { return _publisher; }
    /// The content at a path like "/server_env"; null when there is none. A request for a language's tables also sets the player's
    /// language.
    Bytes Find(std::string_view path);

private:
    const Text _folder;
    GameServer _game;
    server::Publisher _publisher {_game};
    engine::LocalServer _web;

    std::string Answer(const engine::LocalServer::Request& request);
};

}  // namespace server
