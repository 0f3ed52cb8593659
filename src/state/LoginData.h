#pragma once

#include "core/Prelude.h"
#include "engine/routine/Routine.h"

namespace game {

/// A manager whose records come with the login. It is found under this type too, and is ready when its load message was handled.
class ILoginDataWaitable {
public:
    virtual ~ILoginDataWaitable() = default;
    virtual bool LoginDataReady() const = 0;
    virtual void ResetReady() = 0;
};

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
