#include "engine/platform/Files.h"

#include "libs/utilities/Format.h"

#include <cerrno>
#include <fcntl.h>
#include <filesystem>
#include <sys/stat.h>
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

// Reads or writes the whole buffer, in several calls if need be. Gives a smaller count at the end of a file, and nothing after an error.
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

/// Writes the folder of a renamed file to the disk, or a power cut could undo the renaming. Some network disks can't do that.
void SyncFolderOf(const std::filesystem::path& file) {
    const std::filesystem::path folder = file.parent_path();
    if (const OpenFile names(folder.empty() ? "." : folder.string(), O_RDONLY | O_DIRECTORY); names) fsync(names);
}

}  // namespace

Bytes ReadFile(const Text& path) {
    const OpenFile file(std::string(path), O_RDONLY | O_NONBLOCK);  // a pipe in its place would keep us waiting
    struct stat found {};
    if (!file || fstat(file, &found) != 0 || !S_ISREG(found.st_mode) || !std::in_range<uint32_t>(found.st_size)) return {};
    Bytes content(static_cast<uint32_t>(found.st_size));
    auto count = Transfer(read, file, content.begin(), content.Count());
    if (!count) return {};
    content.Resize(static_cast<uint32_t>(*count));
    return content;
}

void WriteFile(const Text& path, std::span<const uint8_t> content, FileCare care) {
    static std::atomic<uint32_t> number;
    std::string name(path);
    std::string fresh = name + "." + std::to_string(getpid()) + "-" + std::to_string(++number) + ".new";
    bool personal = care == FileCare::Personal;
    std::error_code ignored;
    if (auto folder = std::filesystem::path(name).parent_path(); !folder.empty()) std::filesystem::create_directories(folder, ignored);

    unlink(fresh.c_str());  // left by a program that had the same process id and died
    OpenFile file(fresh, O_WRONLY | O_CREAT | O_EXCL, personal ? 0600 : 0644);
    bool written = file && Transfer(write, file, content.data(), content.size()) == content.size() && (!personal || fsync(file) == 0);
    const bool isClosed = file.Close();
    written = written && isClosed && std::rename(fresh.c_str(), name.c_str()) == 0;
    if (written && personal) SyncFolderOf(name);
    if (written) return;
    auto reason = std::error_code(errno, std::generic_category()).message();
    unlink(fresh.c_str());
    throw IoError(Format("Cannot write '{0}': {1}", path, reason));
}

bool IsTrusted(const Text& folder) {
    const std::filesystem::path path = std::string(folder);
    struct stat link, about, above, program;
    if (lstat(path.c_str(), &link) != 0 || stat(path.c_str(), &about) != 0 || stat(path.parent_path().c_str(), &above) != 0 ||
        stat("/proc/self/exe", &program) != 0)
        return false;
    // Who can put another folder in the place of this one can do the same with the program. In a sticky folder, only owners can.
    if (above.st_mode & S_IWOTH && !(above.st_mode & S_ISVTX)) return true;
    const auto canChangeProgram = [&](uid_t user) {
        return user == 0 || user == geteuid() || user == program.st_uid || user == above.st_uid;
    };
    return !(about.st_mode & S_IWOTH) && canChangeProgram(about.st_uid) && canChangeProgram(link.st_uid);
}

}  // namespace engine
