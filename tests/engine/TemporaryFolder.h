#pragma once

#include "engine/platform/Platform.h"

#include <filesystem>

/// An empty folder for the user data of the program. It is deleted with this object.
class TemporaryFolder {
public:
    TemporaryFolder() {
        std::string name = std::filesystem::temp_directory_path() / "lindenhall-XXXXXX";
        Path = mkdtemp(name.data());
        _before = std::exchange(engine::Platform::Settings().UserData, Path);
    }
    ~TemporaryFolder() {
        engine::Platform::Settings().UserData = _before;
        std::filesystem::remove_all(std::string(Path));
    }
    TemporaryFolder(const TemporaryFolder&) = delete;
    TemporaryFolder& operator=(const TemporaryFolder&) = delete;

    NX::Text Path;

private:
    NX::Text _before;
};
