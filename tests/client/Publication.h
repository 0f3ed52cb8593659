#pragma once

#include "core/Prelude.h"

namespace game {

/// What a deployment has published anew while the client runs, in place of the packed files.
class Publication {
public:
    /// Publishes tables in which the text `old` reads `now`. The first request for their tag still gets the old one, as from a cache.
    void ChangeText(const Text& old, const Text& now);
    /// Publishes a new version of the archive that is needed next, and empties the cache.
    void RenewArchive();

    /// What the deployment offers at a path now; `packed` returns the packed file or null.
    using Packed = std::function<Bytes(std::string_view path)>;
    Bytes Find(std::string_view path, const Packed& packed);

private:
    std::map<Text, Text> _texts;
    bool _isTagOld = false, _isArchiveDue = false;
    std::map<Text, Bytes> _archives;

    Bytes TablesOf(const Bytes& packed) const;
    Bytes ManifestOf(const Bytes& packed) const;
};

}  // namespace game
