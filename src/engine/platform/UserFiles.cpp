#include "engine/platform/UserFiles.h"

#include "engine/platform/Files.h"
#include "libs/utilities/Format.h"

#include <cerrno>
#include <fcntl.h>
#include <filesystem>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

namespace engine {

namespace fs = std::filesystem;

namespace {

struct {
    Text Folder;
    int Lock = -1;
} claim;

/// Whether `WriteFile` has named it. The player may have called a save of his own "player.records.new", or by its date.
bool IsHalfWritten(const fs::path& file) {
    const std::string number = file.stem().extension();
    return file.extension() == ".new" && std::ranges::count(number, '-') == 1 &&
           number.find_first_not_of(".-0123456789") == std::string::npos;
}

void Fail(std::string_view what, const Text& path, int error) {
    throw IoError(Format("Cannot {0} '{1}': {2}", what, path, std::error_code(error, std::generic_category()).message()));
}

}  // namespace

Bytes ReadFileIfAny(const Text& path) {
    Bytes content = ReadFile(path);
    if (!content.IsNull()) return content;
    const int file = open(std::string(path).c_str(), O_RDONLY | O_NONBLOCK | O_CLOEXEC);
    const int error = file < 0 ? errno : EIO;
    if (file >= 0) close(file);
    if (error != ENOENT && error != ENOTDIR) Fail("read", path, error);
    return {};
}

Text PutAside(const Text& path, std::string_view reason) {
    Text aside;
    for (int number = 1; aside.IsNull() || fs::exists(std::string(aside)); ++number) aside = Format("{0}.{1}-{2}", path, reason, number);
    if (std::rename(std::string(path).c_str(), std::string(aside).c_str()) != 0) Fail("rename", path, errno);
    return aside;
}

bool ClaimFolder(const Text& folder) {
    std::error_code ignored, unmade;
    if (fs::create_directories(std::string(folder), unmade)) fs::permissions(std::string(folder), fs::perms::owner_all, ignored);
    if (access(std::string(folder).c_str(), W_OK) != 0) Fail("write", folder, unmade ? unmade.value() : errno);
    // Locks the folder itself, since a file in it could be deleted. Never closed: the system frees the lock when the program ends, even in
    // a crash.
    const int lock = open(std::string(folder).c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (lock < 0) Fail("open", folder, errno);
    if (flock(lock, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) {  // some network disks know no locks
        close(lock);
        return false;
    }
    claim = {folder, lock};
    std::vector<fs::path> leftovers;
    for (fs::recursive_directory_iterator entry(std::string(folder), fs::directory_options::skip_permission_denied, ignored), end;
         entry != end; entry.increment(ignored)) {
        if (IsHalfWritten(entry->path())) leftovers.push_back(entry->path());
    }
    for (const fs::path& leftover : leftovers) fs::remove(leftover, ignored);
    return true;
}

void RequireClaim(const Text& file) {
    if (claim.Lock < 0 || !file.StartsWith(claim.Folder + "/")) return;
    struct stat claimed {}, found {};
    const bool isThere = fstat(claim.Lock, &claimed) == 0 && stat(std::string(claim.Folder).c_str(), &found) == 0;
    if (!isThere || claimed.st_ino != found.st_ino || claimed.st_dev != found.st_dev)
        throw IoError(Format("'{0}' was deleted while the game was running.", claim.Folder));
}

}  // namespace engine
