#pragma once

#include "core/Prelude.h"

namespace game {

/// Where the client's own code says what it does, for a developer who fills these in. They write nothing, and what must be seen goes to
/// `Log`.
struct LogManager {
    template <class... A>
    static void Log(const A&...) {}
    template <class... A>
    static void LogFormat(const A&...) {}
    template <class... A>
    static void LogWarning(const A&...) {}
    template <class... A>
    static void LogWarningFormat(const A&...) {}
    template <class... A>
    static void LogError(const A&...) {}
    template <class... A>
    static void LogErrorFormat(const A&...) {}
};

}  // namespace game
