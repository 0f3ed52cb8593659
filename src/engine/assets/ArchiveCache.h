#pragma once

#include "engine/assets/Hash128.h"
#include "engine/http/Http.h"

namespace engine {

/// Keeps downloaded archives between runs, the newest version of each.
class ArchiveCache {
public:
    /// The versions of an archive that are in the cache.
    static Array<Hash128> Hashes(const Text& name);
    /// Takes the archive from the cache if this version is there, else from the address. A download with another hash is a `DataError`. One
    /// that cannot be kept still succeeds; `unkept` then gets the reason before the request ends.
    static HttpRequest Fetch(const Text& address, const Text& name, const Hash128& hash, HttpOptions options = {},
                             std::shared_ptr<Text> unkept = {});
    static void Clear();
};

}  // namespace engine
