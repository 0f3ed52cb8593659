#include "libs/utilities/Calls.h"

#include <execinfo.h>

extern "C" [[gnu::weak]] void __sanitizer_symbolize_pc(void* address, const char* format, char* text, size_t size);

namespace NX {

namespace {

constexpr int kMostLines = 8;

/// A file's name from the root of the checkout; empty for what is not ours.
std::string_view OwnFile(std::string_view file) {
    if (file.find("googletest") != file.npos) return {};
    for (std::string_view folder : {"/src/", "/server/", "/tests/"}) {
        if (file.starts_with(folder.substr(1))) return file;
        if (const size_t at = file.find(folder); at != file.npos) return file.substr(at + 1);
    }
    return {};
}

}  // namespace

Calls Calls::Now() {
    Calls calls;
    if (__sanitizer_symbolize_pc) backtrace(calls._addresses.data(), static_cast<int>(calls._addresses.size()));
    return calls;
}

Text Calls::ToText() const {
    std::string text;
    int lines = 0;
    for (void* address : _addresses) {
        if (!address || lines == kMostLines) break;
        char names[2048] {};
        // The address is that of the next instruction, hence the -1. Each function that was inlined there follows behind a zero.
        __sanitizer_symbolize_pc(static_cast<char*>(address) - 1, "%f %s:%l", names, sizeof names - 1);
        for (std::string_view line = names; !line.empty(); line = line.data() + line.size() + 1) {
            const size_t end = line.rfind(' ') + 1;
            const std::string_view file = OwnFile(line.substr(end));
            if (file.empty() || file.starts_with("src/libs/utilities/")) continue;
            text.append("\n    ").append(line.substr(0, end)).append(file);
            ++lines;
        }
    }
    return text;
}

}  // namespace NX
