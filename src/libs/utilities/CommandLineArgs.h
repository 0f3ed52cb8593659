#pragma once

#include "libs/utilities/Array.h"

namespace NX {

/// The arguments of a program, with switches of the form --name or --name=value, which may be repeated.
class CommandLineArgs {
public:
    explicit CommandLineArgs(Array<Text> args);
    /// Splits at every single blank.
    explicit CommandLineArgs(const Text& commandLine);
    /// What this process was started with, the program's name first.
    static const CommandLineArgs& Environment();

    const Array<Text>& Args() const { return _args; }
    int Length() const { return static_cast<int>(_args.Count()); }
    /// The first argument; null when there is none.
    Text Command() const { return _args.IsEmpty() ? Text() : _args[0]; }
    auto begin() const { return _args.begin(); }
    auto end() const { return _args.end(); }

    /// The whole arguments with this name, like "--name=value".
    Array<Text> GetAll(std::string_view name) const;
    bool Has(std::string_view name) const { return !GetAll(name).IsEmpty(); }
    /// What these arguments have behind the equals sign; empty for those without one.
    Array<Text> GetValues(std::string_view name) const;
    /// Null when no argument has the name.
    Text GetFirstValue(std::string_view name) const;
    Text GetLastValue(std::string_view name) const;
    bool TryGetIntAt(int index, int& value) const;

    Text ToText() const;

private:
    Array<Text> _args;
};

}  // namespace NX
