/*
 * Passes a record on to the attached targets when its level is switched on; empty callbacks are
 * refused on attaching, null contents on building the record.
 */
#include "libs/utilities/Logger.h"

namespace NX {

FLAG_NAMES("NX.Loggers.LogLevel", LogLevel, Debug, Notice, Warning, Severe, Error)

LogRecord::LogRecord(LogLevel level, Text content, DateTime time) : Level(level), Content(std::move(content)), Time(time) {
    // Tests the member, since `content` has been moved from by now.
    ThrowIfNull(Content, "content");
}

Logger& Logger::Instance() {
    static Logger logger;
    return logger;
}

void Logger::AttachTarget(Action<const LogRecord&> callback) {
    if (!callback) throw ArgumentNull("callback");
    _onLog.Add(std::move(callback));
}

void Logger::Log(const LogRecord& record) const {
    if ((*this)[record.Level]) _onLog(record);
}

}  // namespace NX
