#pragma once

#include "libs/utilities/Callbacks.h"
#include "libs/utilities/Describe.h"
#include "libs/utilities/Format.h"

namespace NX {

enum class LogLevel : uint8_t { Debug = 1, Notice = 2, Warning = 4, Severe = 8, Error = 16 };
ENUM(LogLevel)
FLAG_OPERATORS(LogLevel)

struct LogRecord {
    LogRecord(LogLevel level, Text content, DateTime time);

    LogLevel Level;
    Text Content;
    DateTime Time;  // of the local clock
};

/// Marks the objects that can show log records.
class ILogTarget {
protected:
    ~ILogTarget() = default;
};

/// Where the libraries and rules report what they do. It writes nothing itself but hands the records whose level is switched on
/// to the targets that the host attaches. Any thread may log; a target runs on that thread, and its error reaches the caller.
class Logger {
public:
    static Logger& Instance();

    /// True when every given level is on. At first only `Debug` is off.
    bool operator[](LogLevel level) const noexcept { return (level & ~_levels) == LogLevel(); }
    void Switch(LogLevel level, bool on) noexcept { _levels = on ? _levels | level : _levels & ~level; }

    void AttachTarget(Action<const LogRecord&> callback);

    /// The content is the format with its placeholders filled, or the format as it stands when there are no arguments.
    template <class... A>
    void Log(LogLevel level, const Text& format, const A&... args) {
        ThrowIfNull(format, "format");
        if constexpr (sizeof...(A) == 0) {
            Log(LogRecord(level, format, DateTime::Now()));
        } else {
            Log(LogRecord(level, Format(format, args...), DateTime::Now()));
        }
    }
    template <class... A>
    void Notice(const Text& format, const A&... args) {
        Log(LogLevel::Notice, format, args...);
    }
    template <class... A>
    void Warning(const Text& format, const A&... args) {
        Log(LogLevel::Warning, format, args...);
    }
    void Log(const LogRecord& record) const;

private:
    LogLevel _levels = LogLevel::Notice | LogLevel::Warning | LogLevel::Severe | LogLevel::Error;
    Callbacks<const LogRecord&> _onLog;

    Logger() = default;
};

}  // namespace NX
