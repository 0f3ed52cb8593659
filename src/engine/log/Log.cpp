#include "engine/log/Log.h"

#include "engine/log/ErrorCalls.h"
#include "libs/utilities/Calls.h"

#include <cstdio>

namespace engine {
namespace {

std::mutex mutex;
Log::Capture* capture = nullptr;

/// Messages quote files and answers, whose control characters would steer the terminal.
std::string WithoutControls(std::string_view message) {
    std::string shown(message);
    for (size_t i = 0; i < shown.size(); ++i) {
        const auto c = static_cast<unsigned char>(shown[i]);
        if ((c < ' ' && c != '\n' && c != '\t') || c == 0x7F) shown[i] = '?';
        if (c >= 0x80 && c < 0xA0 && i > 0 && shown[i - 1] == '\xC2') shown.replace(i - 1, 2, "??");  // control characters of two bytes
    }
    return shown;
}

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
    const std::string whole = WithoutControls(level == LogLevel::Error ? message + CallsOf(message) : message);
    static constexpr const char* names[] {"", "warning: ", "error: "};
    std::fprintf(stderr, "%s%s\n", names[static_cast<int>(level)], whole.c_str());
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
