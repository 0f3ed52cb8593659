#pragma once

#include "engine/routine/Routine.h"
#include "state/LoginManager.h"

namespace protocol {
struct LoginResultData;
}

namespace game {

/// Makes every manager forget its player, before the records of another account come.
void ForgetPlayer();
/// Applies what the server reports at a login or a resumed session. News that the home screen has not shown yet is kept, since the server
/// reports it only once.
void ApplyLoginResult(const LoginResultData& result);

/// Waits until every manager has its records: `co_await WaitToLoginDataReady();`
class WaitToLoginDataReady {
public:
    WaitToLoginDataReady();
    bool IsDone() const;
    /// Makes every manager wait for its records, which the server sends anew after a login or a resume.
    void ResetReady();
    /// Helps when a login never ends: after five seconds it logs, every second, which managers still have no records.
    static Routine EditorWaitDataReady();

private:
    std::vector<ILoginDataWaitable*> _waiters;
};

}  // namespace game
