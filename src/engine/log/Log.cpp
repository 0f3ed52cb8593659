#include "engine/log/Log.h"

#include <cstdio>

namespace engine {
namespace {

std::mutex mutex;
Log::Capture* capture = nullptr;

}  // namespace

void Log::Write(LogLevel level, const Text& message) {
    std::lock_guard lock(mutex);
    if (capture) {
        capture->_lines.Add({level, message});
        return;
    }
    static constexpr const char* names[] {"", "warning: ", "error: "};
    std::fprintf(stderr, "%s%.*s\n", names[static_cast<int>(level)], static_cast<int>(message.Length()), message.View().data());
}

Log::Capture::Capture() {
    std::lock_guard lock(mutex);
    _outer = std::exchange(capture, this);
}

Log::Capture::~Capture() {
    std::lock_guard lock(mutex);
    capture = _outer;
}

Array<LogLine> Log::Capture::Lines() const {
    std::lock_guard lock(mutex);
    return _lines;
}

Array<LogLine> Log::Capture::Take() {
    std::lock_guard lock(mutex);
    return std::exchange(_lines, {});
}

void LogCurrentError(std::string_view className, std::string_view call) {
    Text message;
    try {
        throw;
    } catch (const std::exception& error) {
        message = error.what();
    } catch (...) {
        message = "unknown error";
    }
    Log::Error(Text(className) + "." + call + ": " + message);
}

}  // namespace engine
