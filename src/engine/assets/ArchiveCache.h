#pragma once

#include "engine/assets/Hash128.h"
#include "engine/http/Http.h"

namespace engine {

/// Keeps downloaded archives between runs, the newest version of each.
class ArchiveCache {
public:
    /// The versions that are here.
    static Array<Hash128> Hashes(const Text& name);
    /// Gives the archive from the cache if it holds this version, else from the address. Only content that has the hash is given or kept.
    /// An archive for which there is no room is given all the same; `unkept` tells the reason by the end of the request.
    static HttpRequest Fetch(const Text& address, const Text& name, const Hash128& hash, HttpOptions options = {},
                             std::shared_ptr<Text> unkept = {});
    static void Clear();
};

}  // namespace engine
