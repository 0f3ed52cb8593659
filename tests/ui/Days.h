#pragma once

#include "tests/client/SampleClient.h"

namespace game {

/// For the client and the server, at one go.
inline void LetDaysPass(SampleClient& client, int days) {
    client.Engine.Advance(0, days * 86400.0);
    client.Settle();
}

}  // namespace game
