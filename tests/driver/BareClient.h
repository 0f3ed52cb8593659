#pragma once

#include "core/GData.h"
#include "core/PermanentControl.h"
#include "core/ServerOption.h"
#include "core/Tables.h"
#include "core/Window.h"
#include "core/assets/AssetLoader.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "libs/utilities/WorkerPool.h"
#include "tests/driver/Driver.h"
#include "tests/driver/OnPlatform.h"

#include <gtest/gtest.h>

namespace server {
class GameServer;
}

namespace game {

/// For tests of what lies below the windows: there are services and canvases, but the tables are empty, the doors lead nowhere and nobody
/// is logged in. A test fails for every logged error that it has not taken.
class BareClient : public testing::Test, public Driver {
protected:
    BareClient();
    ~BareClient() override;

    /// The first call starts a game server and connects the client to it over a real socket.
    server::GameServer& Server();
    /// Runs frames in which no time passes, for what comes from another thread.
    void WaitUntil(const std::function<bool()>& isSo);

private:
    std::unique_ptr<server::GameServer> _server;
};

}  // namespace game
