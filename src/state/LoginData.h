#pragma once

#include "engine/routine/Routine.h"
#include "state/LoginManager.h"

namespace protocol {
struct LoginResultData;
}

namespace game {

/// Makes every manager forget its player, before the records of another account come.
void ForgetPlayer();
/// Takes what a login or a resume has changed. What the player is to be shown joins what still waits for the home screen, since the server
/// tells it only once a day.
void ApplyLoginResult(const LoginResultData& result);

/// Waits until every manager has its records: `co_await WaitToLoginDataReady();`
class WaitToLoginDataReady {
public:
    WaitToLoginDataReady();
    bool IsDone() const;
    /// Before a login, and before a session is resumed: the server then sends everything.
    void ResetReady();
    /// For a login that never ends: names in the log, each second, who still has no records after five.
    static Routine EditorWaitDataReady();

private:
    std::vector<ILoginDataWaitable*> _waiters;
};

}  // namespace game
