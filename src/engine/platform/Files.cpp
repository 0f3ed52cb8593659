#include "engine/platform/Files.h"

#include "libs/utilities/Format.h"

#include <cerrno>
#include <fcntl.h>
#include <filesystem>
#include <sys/file.h>
#include <unistd.h>

namespace engine {

namespace {

class OpenFile {
public:
    OpenFile(const std::string& path, int flags, mode_t mode = 0) : _file(open(path.c_str(), flags | O_CLOEXEC, mode)) {}
    OpenFile(const OpenFile&) = delete;
    ~OpenFile() { Close(); }

    explicit operator bool() const { return _file >= 0; }
    operator int() const { return _file; }
    bool Close() { return _file < 0 || close(std::exchange(_file, -1)) == 0; }

private:
    int _file;
};

// Handles the whole buffer with as many calls as it takes; false after an error, the count of bytes until the end of a file.
template <class Call, class Byte>
std::optional<size_t> Transfer(Call call, int file, Byte* bytes, size_t count) {
    size_t done = 0;
    while (done < count) {
        ssize_t step = call(file, bytes + done, count - done);
        if (step < 0 && errno == EINTR) continue;
        if (step < 0) return {};
        if (step == 0) break;
        done += static_cast<size_t>(step);
    }
    return done;
}

constexpr std::string_view kHalfWritten = ".new";

[[noreturn]] void Fail(std::string_view what, const Text& path, int error) {
    throw IoError(Format("{0} '{1}': {2}", what, path, std::error_code(error, std::generic_category()).message()));
}

}  // namespace

Bytes ReadFile(const Text& path) {
    std::error_code error;
    std::string name(path);
    auto size = std::filesystem::file_size(name, error);  // fails for folders
    OpenFile file(name, O_RDONLY);
    if (error || !file || size > std::numeric_limits<uint32_t>::max()) return {};
    Bytes content(static_cast<uint32_t>(size));
    auto count = Transfer(read, file, content.begin(), content.Count());
    if (!count) return {};
    content.Resize(static_cast<uint32_t>(*count));
    return content;
}

Bytes ReadFileIfAny(const Text& path) {
    Bytes content = ReadFile(path);
    if (!content.IsNull()) return content;
    const OpenFile file(std::string(path), O_RDONLY);
    if (!file && (errno == ENOENT || errno == ENOTDIR)) return {};
    Fail("Cannot read", path, file ? EIO : errno);
}

void WriteFile(const Text& path, std::span<const uint8_t> content, FileCare care) {
    static std::atomic<uint32_t> number;
    std::string name(path);
    std::string fresh = name + "." + std::to_string(getpid()) + "-" + std::to_string(++number) + std::string(kHalfWritten);
    bool personal = care == FileCare::Personal;
    std::error_code ignored;
    if (auto folder = std::filesystem::path(name).parent_path(); !folder.empty()) std::filesystem::create_directories(folder, ignored);

    unlink(fresh.c_str());  // of a program that had the same number and died
    OpenFile file(fresh, O_WRONLY | O_CREAT | O_EXCL, personal ? 0600 : 0644);
    bool written = file && Transfer(write, file, content.data(), content.size()) == content.size() && (!personal || fsync(file) == 0);
    written = file.Close() && written && std::rename(fresh.c_str(), name.c_str()) == 0;
    if (written) return;
    const int reason = errno;
    unlink(fresh.c_str());
    Fail("Cannot write", path, reason);
}

Text PutAside(const Text& path) {
    for (int number = 1;; ++number) {
        Text aside = Format("{0}.damaged-{1}", path, number);
        if (std::filesystem::exists(std::string(aside))) continue;
        if (std::rename(std::string(path).c_str(), std::string(aside).c_str()) != 0) Fail("Cannot rename", path, errno);
        return aside;
    }
}

bool ClaimFolder(const Text& folder) {
    namespace fs = std::filesystem;
    std::error_code ignored;
    fs::create_directories(std::string(folder), ignored);
    const Text path = folder + "/in-use";
    // Never closed: the system gives the lock back when the program ends, however that comes about.
    const int file = open(std::string(path).c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    if (file < 0) Fail("Cannot write", path, errno);
    if (flock(file, LOCK_EX | LOCK_NB) != 0) return close(file), false;

    std::vector<fs::path> leftovers;
    for (fs::recursive_directory_iterator entry(std::string(folder), fs::directory_options::skip_permission_denied, ignored), end;
         entry != end; entry.increment(ignored)) {
        if (entry->path().extension() == kHalfWritten) leftovers.push_back(entry->path());
    }
    for (const fs::path& leftover : leftovers) fs::remove(leftover, ignored);
    return true;
}

}  // namespace engine
