#pragma once

#include "tests/client/SampleClient.h"
#include "tests/ui/Alerts.h"

namespace game {

/// Runs `press`, whose request gets its reply only after the time-out. Closes the alert that tells of the time-out.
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
