/*
 * Gives HTTP requests a store on disk, with one folder for each archive. The hash is both the
 * file's name and the check of its content, when it is read and when it is kept. A wrong hash
 * makes `Keep` throw, while a failed write only costs the copy.
 */
#include "engine/assets/ArchiveCache.h"

#include "engine/assets/AssetKind.h"
#include "engine/log/Log.h"
#include "engine/platform/Platform.h"
#include "libs/utilities/Format.h"

#include <filesystem>

namespace engine {

namespace {

namespace fs = std::filesystem;

Text CacheFolder() {
    return Platform::UserData() + "/archives";
}

// The name becomes a folder that `Keep` deletes whole. With "." that would be the entire cache,
// and a slash could reach into another archive's folder.
bool IsSafeName(std::string_view name) {
    return IsSafePath(name) && name != "." && name.find('/') == std::string_view::npos;
}

// Every archive has a folder. Its file there is named by the hash.
class CachedArchive final : public HttpStore {
public:
    CachedArchive(const Text& name, const Hash128& hash, bool isHere, std::shared_ptr<Text> unkept)
        : _folder(CacheFolder() + "/" + name),
          _file(_folder + "/" + hash.Text()),
          _hash(hash),
          _isHere(isHere),
          _unkept(std::move(unkept)) {}

    Bytes Find() override {
        Bytes content = ReadFile(_file);
        if (content.IsNull() || Hash128::Of(content) == _hash) return content;
        Log::Warning(Format("The cached file '{0}' is damaged and will be fetched again.", _file));
        std::error_code error;
        // With `error` passed, a failed removal does not throw, and the empty result still leads
        // to a new download.
        fs::remove(std::string(_file), error);
        return {};
    }

    void Keep(const Bytes& content) override {
        // Checked before anything is deleted, so a wrong download leaves the older version in
        // place. Local files must match too.
        if (Hash128 hash = Hash128::Of(content); hash != _hash)
            throw FormatError(Format("The archive has the hash {0}, not {1}.", hash.Text(), _hash.Text()));
        if (_isHere) return;
        // A full disk makes the next run slower, not this one fail.
        try {
            std::error_code error;
            // Removes older versions before writing; if the write then fails, none is left.
            fs::remove_all(std::string(_folder), error);
            WriteFile(_file, content);
        } catch (const IoError& error) {
            Log::Warning(error.Message());
            if (_unkept) *_unkept = error.Message().Replace(_file, CacheFolder());
        }
    }

private:
    Text _folder, _file;
    Hash128 _hash;
    bool _isHere;  // the address is a file of this machine, so a copy would be of no use
    std::shared_ptr<Text> _unkept;
};

}  // namespace

Array<Hash128> ArchiveCache::Hashes(const Text& name) {
    Array<Hash128> hashes;
    std::error_code error;
    if (!IsSafeName(name)) return hashes;
    // A folder that does not exist sets `error` and gives no entries, so the result is empty.
    // Content is not checked here: a damaged file is still listed until `Find` reads it.
    for (const auto& file : fs::directory_iterator(std::string(CacheFolder() + "/" + name), error)) {
        if (Hash128 hash; Hash128::TryParse(file.path().filename().string(), hash)) hashes.Add(hash);
    }
    return hashes;
}

HttpRequest ArchiveCache::Fetch(const Text& address, const Text& name, const Hash128& hash, HttpOptions options,
                                std::shared_ptr<Text> unkept) {
    if (!IsSafeName(name)) {
        Log::Warning(Format("'{0}' cannot name an archive.", name));
        return {};
    }
    // Replaces any store that the caller has set in `options`.
    options.Store = std::make_shared<CachedArchive>(name, hash, address.StartsWith("file://"), std::move(unkept));
    return Http::Get(address, std::move(options));
}

void ArchiveCache::Clear() {
    std::error_code error;
    fs::remove_all(std::string(CacheFolder()), error);
}

}  // namespace engine
