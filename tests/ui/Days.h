#pragma once

#include "tests/client/SampleClient.h"

namespace game {

/// Lets days pass in a single frame, for the client and for the server.
inline void LetDaysPass(SampleClient& client, int days) {
    client.Engine.Advance(0, days * 86400.0);
    client.Settle();
}

}  // namespace game
