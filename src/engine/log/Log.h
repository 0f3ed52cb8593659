#pragma once

#include "engine/Prelude.h"

namespace engine {

enum class LogLevel : uint8_t { Info, Warning, Error };

struct LogLine {
    LogLevel Level = LogLevel::Info;
    Text Message;

    friend bool operator==(const LogLine&, const LogLine&) = default;
};

/// May be used from any thread.
class Log {
public:
    static void Info(const Text& message) { Write(LogLevel::Info, message); }
    static void Warning(const Text& message) { Write(LogLevel::Warning, message); }
    static void Error(const Text& message) { Write(LogLevel::Error, message); }
    static void Write(LogLevel level, const Text& message);

    /// Collects the lines that are written while it lives, in place of printing them.
    class Capture {
    public:
        Capture();
        ~Capture();
        Capture(const Capture&) = delete;
        Capture& operator=(const Capture&) = delete;

        Array<LogLine> Lines() const;
        /// Returns the lines so far and forgets them.
        Array<LogLine> Take();

    private:
        friend class Log;
        Array<LogLine> _lines;
        Capture* _outer;
    };
};

/// Writes the error that is being handled as one line: "AlertWnd.OnStart: Object reference is null."
void LogCurrentError(std::string_view className, std::string_view call);

/// Runs client code and logs what it throws. False when it threw.
template <class F>
bool Guard(std::string_view className, std::string_view call, F&& run) {
    try {
        run();
        return true;
    } catch (...) {
        LogCurrentError(className, call);
        return false;
    }
}

}  // namespace engine
