#include "libs/utilities/FileLockInstanceCounter.h"

#include "libs/utilities/Format.h"

#include <filesystem>
#include <iostream>
#include <sys/file.h>
#include <sys/stat.h>
#include <system_error>
#include <unistd.h>

namespace NX {

namespace {

/// Throws `std::system_error` when it cannot get the lock, mostly because another copy of the program holds it.
int OpenLocked(const std::string& path) {
    int file = open(path.c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0600);
    if (file >= 0 && flock(file, LOCK_EX | LOCK_NB) == 0) {
        // The copy that held the lock may have deleted the file in the meantime, and a third may have made a new one.
        struct stat locked {}, named {};
        if (fstat(file, &locked) == 0 && stat(path.c_str(), &named) == 0 && locked.st_ino == named.st_ino) return file;
        errno = EBUSY;
    }
    std::system_error error(errno, std::generic_category());
    if (file >= 0) close(file);
    throw error;
}

}  // namespace

FileLockInstanceCounter FileLockInstanceCounter::Get(const Text& name) {
    if (name.IsEmpty()) throw ArgumentError("name is a null or empty string", "name");
    for (int id = 1; id <= 254; ++id) {
        try {
            auto folder = std::filesystem::temp_directory_path() / name.View();
            std::filesystem::create_directories(folder);
            FileLockInstanceCounter counter;
            counter._path = folder / (std::to_string(id) + ".lock");
            counter._file = OpenLocked(counter._path);
            counter._instanceId = static_cast<uint8_t>(id);
            std::cout << Format("Take id {0} success.", id) << std::endl;
            return counter;
        } catch (const std::exception& error) {
            std::cout << Format("Take id {0} fail: {1}", id, error.what()) << std::endl;
        }
    }
    throw IoError("Can't create lock file");
}

void FileLockInstanceCounter::Dispose() {
    if (_file < 0) return;
    unlink(_path.c_str());  // before the lock ends, or this could delete the next holder's file
    close(std::exchange(_file, -1));
}

}  // namespace NX
