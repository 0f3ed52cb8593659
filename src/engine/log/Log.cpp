#include "engine/log/Log.h"

#include "engine/log/ErrorCalls.h"
#include "libs/utilities/Calls.h"

#include <cstdio>

namespace engine {
namespace {

std::mutex mutex;
Log::Capture* capture = nullptr;

constexpr size_t kKeptCalls = 30;
auto& errorCalls = *new std::deque<std::pair<Text, NX::Calls>>;  // by message, the latest first; never destroyed

}  // namespace

void Log::Write(LogLevel level, const Text& message) {
    std::unique_lock lock(mutex);
    if (capture) {
        capture->_lines.Add({level, message});
        return;
    }
    lock.unlock();
    const Text whole = level == LogLevel::Error ? message + CallsOf(message) : message;
    static constexpr const char* names[] {"", "warning: ", "error: "};
    std::fprintf(stderr, "%s%.*s\n", names[static_cast<int>(level)], static_cast<int>(whole.Length()), whole.View().data());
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

Text CallsOf(const Text& message) {
    std::lock_guard lock(mutex);
    const auto found = std::ranges::find(errorCalls, message, &std::pair<Text, NX::Calls>::first);
    return found == errorCalls.end() ? Text("") : found->second.ToText();
}

void LogCurrentError(std::string_view className, std::string_view call) {
    Text message = Text(className) + "." + call + ": ";
    auto remember = [&](const NX::Error& error) {
        message += error.Message();
        std::lock_guard lock(mutex);
        errorCalls.emplace_front(message, NX::Calls::OfLastMisuse());
        if (errorCalls.size() > kKeptCalls) errorCalls.pop_back();
    };
    try {
        throw;
    } catch (const NX::NullReference& error) {
        remember(error);
    } catch (const NX::IndexOutOfRange& error) {
        remember(error);
    } catch (const std::exception& error) {
        message += error.what();
    } catch (...) {
        message += "unknown error";
    }
    Log::Error(message);
}

}  // namespace engine
