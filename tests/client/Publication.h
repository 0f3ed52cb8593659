#pragma once

#include "core/Prelude.h"

namespace game {

/// What a deployment has published anew while the client runs, in place of the packed files.
class Publication {
public:
    /// Tables in which one text has changed. Who asks for them at first still gets the tag of the old ones, as from a cache.
    void ChangeText(const Text& old, const Text& now);
    /// The archive that is needed next.
    void RenewArchive();

    /// What the deployment offers at a path now; `packed` gives what it began with, or null.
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
