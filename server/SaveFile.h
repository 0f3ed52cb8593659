#pragma once

#include "libs/utilities/Array.h"
#include "libs/utilities/Errors.h"

namespace server {

/// There is a saved player, but neither the last save nor the one before it can be read. `SaveFile::PutAside` lets a new player begin.
struct DamagedSave : NX::IoError {
    using IoError::IoError;
};

/// Saves a player with a checksum, and keeps the save before. If the last save is damaged, the one before is loaded.
class SaveFile {
public:
    /// An empty path saves nothing.
    explicit SaveFile(NX::Text path) : _path(std::move(path)) {}

    struct Saved {
        NX::Bytes Records {};  // null when there is no player
        NX::Text Damaged {};   // if the last save was damaged: its new name. `Records` are then from the save before
    };
    /// Throws `DamagedSave`, and another `IoError` when a file may not be read.
    Saved Load() const;
    /// The save before the one that `Load` took, for when that has records that can't be read. Null without a good one.
    NX::Bytes LoadBefore() const;
    /// Throws `IoError` when it cannot be written; the last save then stays.
    void Store(const NX::Bytes& records) const;
    /// Renames all saves and stores these records in their place. Returns the new name of the latest; null when there was none. Throws
    /// `IoError` when the records cannot be written; the old saves then stay.
    NX::Text Replace(const NX::Bytes& records, std::string_view reason = "damaged") const;
    /// Renames all saves, so that a new player can begin. Returns the new name of the latest; null when there was none.
    NX::Text PutAside(std::string_view reason = "damaged") const;

private:
    NX::Text _path;

    NX::Text Before() const { return _path + ".before"; }
};

}  // namespace server
