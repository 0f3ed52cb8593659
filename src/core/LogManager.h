#pragma once

#include "core/Prelude.h"
#include "engine/log/Log.h"
#include "engine/platform/Platform.h"
#include "libs/utilities/Format.h"

namespace game {

/// The log of the client's own code, for developers. The build that players get doesn't write it; what must be logged there, too, goes to
/// `Log`.
struct LogManager {
    static void Log(const Text& message) { Write(LogLevel::Info, message); }
    static void LogWarning(const Text& message) { Write(LogLevel::Warning, message); }
    static void LogError(const Text& message) { Write(LogLevel::Error, message); }

    template <class... A>
    static void LogFormat(std::string_view format, const A&... args) {
        Log(Format(format, args...));
    }
    template <class... A>
    static void LogWarningFormat(std::string_view format, const A&... args) {
        LogWarning(Format(format, args...));
    }
    template <class... A>
    static void LogErrorFormat(std::string_view format, const A&... args) {
        LogError(Format(format, args...));
    }

private:
    using LogLevel = engine::LogLevel;
    static void Write(LogLevel level, const Text& message) {
        if (engine::Platform::IsDebugBuild()) engine::Log::Write(level, message);
    }
};

}  // namespace game
