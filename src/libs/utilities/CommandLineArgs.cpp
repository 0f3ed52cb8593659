/*
 * Keeps a program's arguments in their order and looks up switches among them. GetAll does the
 * matching; GetValues cuts its results down to the values, and the getters for the first and last
 * value pick from those.
 */
#include "libs/utilities/CommandLineArgs.h"

#include "libs/utilities/Types.h"

#include <fstream>
#include <iterator>

namespace NX {

CommandLineArgs::CommandLineArgs(Array<Text> args) : _args(std::move(args)) {
    // Tests the member, as the parameter has already been moved from.
    ThrowIfNull(_args, "args");
}

CommandLineArgs::CommandLineArgs(const Text& commandLine) {
    ThrowIfNull(commandLine, "commandLine");
    _args = commandLine.Split(" ");
}

const CommandLineArgs& CommandLineArgs::Environment() {
    static const CommandLineArgs args = [] {
        std::ifstream file("/proc/self/cmdline", std::ios::binary);
        std::string line {std::istreambuf_iterator<char>(file), {}};
        if (!line.empty()) line.pop_back();  // each argument ends in a zero
        // The length is given because a view made from "\0" alone would be empty.
        return CommandLineArgs(Text(line).Split(std::string_view("\0", 1)));
    }();
    return args;
}

Array<Text> CommandLineArgs::GetAll(std::string_view name) const {
    constexpr size_t kDashes = 2;
    Array<Text> found;
    for (const Text& arg : _args) {
        if (arg.Length() < kDashes) continue;
        std::string_view rest = arg.View().substr(kDashes);
        // The name must reach to the end or to an equals sign: `port` finds --port and --port=80,
        // but not --portable.
        if (rest.starts_with(name) && (rest.size() == name.size() || rest[name.size()] == '=')) found.Add(arg);
    }
    return found;
}

Array<Text> CommandLineArgs::GetValues(std::string_view name) const {
    Array<Text> values = GetAll(name);
    for (Text& value : values) {
        // Only the first equals sign separates, so --filter=a=b has the value a=b.
        const size_t equals = value.View().find('=');
        value = equals == std::string_view::npos ? Text("") : Text(value.View().substr(equals + 1));
    }
    return values;
}

Text CommandLineArgs::GetFirstValue(std::string_view name) const {
    Array<Text> values = GetValues(name);
    return values.IsEmpty() ? Text() : values.First();
}

Text CommandLineArgs::GetLastValue(std::string_view name) const {
    Array<Text> values = GetValues(name);
    return values.IsEmpty() ? Text() : values.Last();
}

bool CommandLineArgs::TryGetIntAt(int index, int& value) const {
    value = 0;
    return index < Length() && TryParse(_args[static_cast<size_t>(index)], value);
}

Text CommandLineArgs::ToText() const {
    Text text = "[CommandLineArgs: ";
    // Comparing addresses finds the first argument, even when a later one has the same text.
    for (const Text& arg : _args) text += (&arg == _args.begin() ? "" : " ") + arg;
    return text + "]";
}

}  // namespace NX
