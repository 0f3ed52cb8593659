#pragma once

#include "libs/utilities/Text.h"

#include <utility>

namespace NX {

/// A small number for each running copy of a program on this machine: the lowest that no other copy holds. It is free
/// again when the process or this object ends.
class FileLockInstanceCounter {
public:
    /// Throws `IoError` when all 254 numbers are taken.
    static FileLockInstanceCounter Get(const Text& name);

    FileLockInstanceCounter(FileLockInstanceCounter&& other) noexcept
        : _path(std::move(other._path)), _file(std::exchange(other._file, -1)), _instanceId(other._instanceId) {}
    FileLockInstanceCounter& operator=(FileLockInstanceCounter other) noexcept {
        std::swap(_path, other._path);
        std::swap(_file, other._file);
        std::swap(_instanceId, other._instanceId);
        return *this;
    }
    ~FileLockInstanceCounter() { Dispose(); }

    uint8_t InstanceId() const { return _instanceId; }
    void Dispose();

private:
    std::string _path;
    int _file = -1;
    uint8_t _instanceId = 0;

    FileLockInstanceCounter() = default;
};

}  // namespace NX
