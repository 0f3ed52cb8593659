#pragma once

#include "tests/client/SampleClient.h"
#include "tests/ui/Alerts.h"

namespace game {

/// What is pressed sends a request. Its reply comes after the player has been told that there is none.
template <class Press>
void AnswerLate(SampleClient& client, const Press& press) {
    client.HoldReplies(12);
    press();
    client.Pass(11);
    TakeAlert(client);
    client.Pass(3);
    client.Settle();  // the session is resumed
}

}  // namespace game
