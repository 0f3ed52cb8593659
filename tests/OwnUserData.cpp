#include <cstdlib>
#include <filesystem>

namespace {

/// Also a test that does not ask for a folder never touches the options and the player of another run.
const struct OwnUserData {
    std::string Path = std::filesystem::temp_directory_path() / "lindenhall-XXXXXX";

    OwnUserData() { setenv("XDG_DATA_HOME", mkdtemp(Path.data()), true); }
    ~OwnUserData() { std::filesystem::remove_all(Path); }
} userData;

}  // namespace
