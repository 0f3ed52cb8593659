#pragma once

#include <cstdlib>
#include <ctime>
#include <optional>
#include <string>

/// Gives an environment variable another value as long as this object lives.
class TemporaryVariable {
public:
    TemporaryVariable(const char* name, const std::string& value) : _name(name) {
        if (const char* before = std::getenv(name)) _before = before;
        Set(value);
    }
    ~TemporaryVariable() { Set(_before); }
    TemporaryVariable(const TemporaryVariable&) = delete;
    TemporaryVariable& operator=(const TemporaryVariable&) = delete;

private:
    const char* _name;
    std::optional<std::string> _before;

    void Set(const std::optional<std::string>& value) {
        value ? setenv(_name, value->c_str(), 1) : unsetenv(_name);
        tzset();  // the time zone is one of them
    }
};
