#pragma once

#include "libs/utilities/Array.h"
#include "libs/utilities/Errors.h"

namespace server {

/// There is a saved player, but neither the last save nor the one before it can be read. Whoever begins anew says so first.
struct DamagedSave : NX::IoError {
    using IoError::IoError;
};

/// Where a player is saved: with a checksum, and with the save before beside it, which takes the place of one that is damaged.
class SaveFile {
public:
    /// An empty path saves nothing.
    explicit SaveFile(NX::Text path) : _path(std::move(path)) {}

    struct Saved {
        NX::Bytes Records {};  // null when there is no player
        NX::Text Damaged {};   // the new name of the last save, when these are the records of the one before it
    };
    /// Throws `DamagedSave`, and another `IoError` when a file may not be read.
    Saved Load() const;
    /// The save before, for when the last one is whole and yet cannot be understood; null without a good one.
    NX::Bytes LoadBefore() const;
    /// Throws `IoError` when it cannot be written; the last save then stays.
    void Store(const NX::Bytes& records) const;
    /// The same in place of a last save that could not be understood, which is put aside whole. Its new name.
    NX::Text Replace(const NX::Bytes& records) const;
    /// Makes room for a new player. What was there keeps its content under other names.
    void PutAside() const;

private:
    NX::Text _path;

    NX::Text Before() const { return _path + ".before"; }
};

}  // namespace server
