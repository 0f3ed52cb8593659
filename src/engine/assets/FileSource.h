#pragma once

#include "engine/Prelude.h"

namespace engine {

/// Where the files of assets lie: a folder or an archive.
class FileSource {
public:
    virtual ~FileSource() = default;

    /// In stored order.
    const Array<Text>& Paths() const { return _paths; }
    /// The content of the file at this place in `Paths`, on any thread. Throws `IoError`.
    virtual Bytes Read(uint32_t index) const = 0;

protected:
    Array<Text> _paths;
};

/// All files below the folder. Each is named by the prefix and its path inside the folder.
std::shared_ptr<FileSource> OpenFolder(const Text& folder, std::string_view prefix);

/// Opens an archive in memory. Null when it is none or damaged, or has a name or a size that no archive of ours has.
std::shared_ptr<FileSource> OpenZip(Bytes content);

struct ArchiveEntry {
    Text Path;
    Bytes Content;
};
/// The same entries make the same bytes, whatever their order.
Bytes WriteArchive(Array<ArchiveEntry> entries);

}  // namespace engine
