#include "engine/assets/FileSource.h"

#include "engine/assets/AssetKind.h"
#include "engine/platform/Files.h"
#include "libs/utilities/Format.h"

#include <filesystem>
#include <zip.h>

namespace engine {

namespace {

class Folder final : public FileSource {
public:
    Folder(const Text& folder, std::string_view prefix) : _folder(folder + "/"), _prefix(prefix) {
        namespace fs = std::filesystem;
        std::error_code error;
        fs::path root = std::string(_folder);
        for (fs::recursive_directory_iterator at(root, error), end; !error && at != end; at.increment(error)) {
            if (at->is_regular_file(error)) _paths.Add(_prefix + at->path().lexically_relative(root).generic_string());
        }
        std::ranges::sort(_paths);
    }

    Bytes Read(uint32_t index) const override {
        Text path = _folder + _paths[index].View().substr(_prefix.size());
        Bytes content = ReadFile(path);
        if (content.IsNull()) throw IoError(Format("Cannot read '{0}'.", path));
        return content;
    }

private:
    Text _folder;
    std::string _prefix;
};

bool HasDouble(const Array<Text>& paths) {
    std::vector<Text> names;
    for (const Text& path : paths) names.push_back(path.ToLower());
    std::ranges::sort(names);
    return std::ranges::adjacent_find(names) != names.end();
}

constexpr zip_uint64_t kMaxFileSize = 1u << 30;

// Deflate makes files at most 1032 times smaller, so nothing claims more room than the archive can fill.
bool IsPossibleSize(const zip_stat_t& entry) {
    if (entry.size > kMaxFileSize || entry.comp_size > kMaxFileSize) return false;
    return entry.comp_method == ZIP_CM_STORE ? entry.size == entry.comp_size
                                             : entry.comp_method == ZIP_CM_DEFLATE && entry.size <= (entry.comp_size + 1) * 1032;
}

class ZipArchive final : public FileSource {
public:
    explicit ZipArchive(Bytes content) : _content(std::move(content)) {
        zip_source_t* source = zip_source_buffer_create(_content.begin(), _content.Count(), 0, nullptr);
        if (!source) return;
        _zip.reset(zip_open_from_source(source, ZIP_RDONLY | ZIP_CHECKCONS, nullptr));
        if (!_zip) zip_source_free(source);
    }

    bool ReadNames() {
        if (!_zip) return false;
        zip_int64_t count = zip_get_num_entries(_zip.get(), 0);
        for (zip_int64_t i = 0; i < count; ++i) {
            zip_stat_t entry;
            constexpr zip_uint64_t kNeeded = ZIP_STAT_NAME | ZIP_STAT_SIZE | ZIP_STAT_COMP_SIZE | ZIP_STAT_COMP_METHOD;
            if (zip_stat_index(_zip.get(), static_cast<zip_uint64_t>(i), 0, &entry) != 0) return false;
            if ((entry.valid & kNeeded) != kNeeded || !IsSafePath(entry.name) || !IsPossibleSize(entry)) return false;
            _paths.Add(entry.name);
        }
        return count > 0 && !HasDouble(_paths);  // for libzip, no bytes at all are an empty archive
    }

    Bytes Read(uint32_t index) const override {
        std::lock_guard lock(_mutex);
        zip_stat_t entry;
        std::unique_ptr<zip_file_t, int (*)(zip_file_t*)> file(zip_fopen_index(_zip.get(), index, 0), &zip_fclose);
        if (file && zip_stat_index(_zip.get(), index, 0, &entry) == 0) {
            Bytes content(static_cast<uint32_t>(entry.size));
            uint8_t beyond;
            // The checksum is compared by the read that meets the end.
            if (zip_fread(file.get(), content.begin(), entry.size) == static_cast<zip_int64_t>(entry.size) &&
                zip_fread(file.get(), &beyond, 1) == 0)
                return content;
        }
        throw IoError(Format("'{0}' is damaged in its archive.", _paths[index]));
    }

private:
    Bytes _content;
    std::unique_ptr<zip_t, void (*)(zip_t*)> _zip {nullptr, &zip_discard};
    mutable std::mutex _mutex;  // one reader at a time
};

// True for files that are compressed already.
bool IsPacked(const Text& path) {
    Text name = path.ToLower();
    return std::ranges::any_of(std::array {".png", ".jpg", ".mp3", ".ogg", ".wav"}, [&](const char* end) { return name.EndsWith(end); });
}

}  // namespace

std::shared_ptr<FileSource> OpenFolder(const Text& folder, std::string_view prefix) {
    return std::make_shared<Folder>(folder, prefix);
}

std::shared_ptr<FileSource> OpenZip(Bytes content) {
    auto archive = std::make_shared<ZipArchive>(std::move(content));
    return archive->ReadNames() ? archive : nullptr;
}

Bytes WriteArchive(Array<ArchiveEntry> entries) {
    std::ranges::sort(entries, {}, &ArchiveEntry::Path);
    Array<Text> paths;
    for (const ArchiveEntry& entry : entries) paths.Add(entry.Path);
    if (paths.IsEmpty()) throw ArgumentError("An archive needs a file.", "entries");
    if (!std::ranges::all_of(paths, IsSafePath) || HasDouble(paths))
        throw ArgumentError("Every file in an archive needs a safe path of its own.", "entries");

    zip_source_t* target = zip_source_buffer_create(nullptr, 0, 0, nullptr);
    std::unique_ptr<zip_t, void (*)(zip_t*)> zip(target ? zip_open_from_source(target, ZIP_TRUNCATE, nullptr) : nullptr, &zip_discard);
    if (!zip) throw IoError("Cannot write an archive to memory.");
    zip_source_keep(target);
    std::unique_ptr<zip_source_t, void (*)(zip_source_t*)> kept(target, &zip_source_free);

    for (const ArchiveEntry& entry : entries) {
        zip_source_t* source = zip_source_buffer(zip.get(), entry.Content.begin(), entry.Content.Count(), 0);
        zip_int64_t index = zip_file_add(zip.get(), std::string(entry.Path).c_str(), source, ZIP_FL_ENC_UTF_8);
        if (index < 0) {
            zip_source_free(source);
            throw IoError(Format("Cannot add '{0}' to the archive: {1}", entry.Path, zip_strerror(zip.get())));
        }
        auto place = static_cast<zip_uint64_t>(index);
        constexpr zip_uint16_t kFirstDay = 1 << 5 | 1;  // 1980-01-01
        zip_file_set_dostime(zip.get(), place, 0, kFirstDay, 0);
        zip_set_file_compression(zip.get(), place, IsPacked(entry.Path) ? ZIP_CM_STORE : ZIP_CM_DEFLATE, 9);
    }
    if (zip_close(zip.get()) != 0) throw IoError(Format("Cannot write the archive: {0}", zip_strerror(zip.get())));
    zip.release();

    zip_stat_t size;
    if (zip_source_stat(target, &size) != 0 || zip_source_open(target) != 0) throw IoError("Cannot read the archive back.");
    Bytes content(static_cast<uint32_t>(size.size));
    zip_int64_t count = zip_source_read(target, content.begin(), content.Count());
    zip_source_close(target);
    if (count != static_cast<zip_int64_t>(size.size)) throw IoError("Cannot read the archive back.");
    return content;
}

}  // namespace engine
