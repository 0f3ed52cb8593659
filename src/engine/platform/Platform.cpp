#include "engine/platform/Platform.h"

#include "engine/log/Log.h"
#include "engine/platform/Files.h"

#include <SDL2/SDL.h>
#include <filesystem>
#include <fstream>
#include <unistd.h>

namespace engine {

ENUM_NAMES("engine.PlatformKind", PlatformKind, Windows, Android, IPhone, Web, Mac, Linux, Other)

namespace {

namespace fs = std::filesystem;

// The folder that holds "content": an installed program lies beside it, a build some folders below. Without one that can be trusted, the
// program's own folder.
const fs::path& ProgramRoot() {
    static const fs::path root = [] {
        std::error_code error;
        const fs::path start = fs::read_symlink("/proc/self/exe", error).parent_path();
        for (fs::path at = start;; at = at.parent_path()) {
            if (fs::is_directory(at / "content" / "Assets", error) && IsTrusted((at / "content").string())) return at;
            if (at == at.parent_path()) return start;
        }
    }();
    return root;
}

Text FindUserData() {
    // By the rules for this folder, one that is empty or relative counts as not set.
    const auto find = [](const char* variable) {
        const char* folder = std::getenv(variable);
        return fs::path(folder && *folder == '/' ? folder : "");
    };
    const std::string name(Platform::ApplicationId());
    if (const fs::path data = find("XDG_DATA_HOME"); !data.empty()) return (data / name).string();
    if (const fs::path home = find("HOME"); !home.empty()) return (home / ".local" / "share" / name).string();
    return (ProgramRoot() / "user").string();
}

Text FindLanguage() {
    std::unique_ptr<SDL_Locale, void (*)(void*)> locales(SDL_GetPreferredLocales(), &SDL_free);
    if (!locales || !locales->language) return "en";
    std::string language = locales->language;
    return locales->country ? language + "-" + locales->country : language;
}

}  // namespace

PlatformSettings& Platform::Settings() {
    static PlatformSettings settings;
    return settings;
}

bool Platform::IsDebugBuild() {
#ifdef NDEBUG
    return false;
#else
    return true;
#endif
}

Text Platform::Language() {
    Text& language = Settings().Language;
    if (language.IsEmpty()) language = FindLanguage();
    return language;
}

Text Platform::DeviceId() {
    Text file = UserData() + "/device-id";
    Guid id;
    if (!Guid::TryParse(AsText(ReadFile(file)), id)) {
        static const Guid fresh = Guid::NewGuid();  // stays the same in this run even if it can't be saved
        id = fresh;
        Guard("Platform", "DeviceId", [&] { WriteFile(file, AsBytes(id.ToText()), FileCare::Personal); });
    }
    return id.ToText();
}

uint64_t Platform::MemoryInUse() {
    uint64_t whole = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> whole >> resident;
    return resident * static_cast<uint64_t>(sysconf(_SC_PAGESIZE));
}

Text Platform::ShippedData() {
    Text& folder = Settings().ShippedData;
    if (folder.IsEmpty()) folder = (ProgramRoot() / "shipped").string();
    return folder;
}

Text Platform::UserData() {
    Text& folder = Settings().UserData;
    if (folder.IsEmpty()) folder = FindUserData();
    return folder;
}

Text Platform::ProgramData() {
    Text& folder = Settings().ProgramData;
    if (folder.IsEmpty()) folder = (ProgramRoot() / "content" / "Assets").string();
    return folder;
}

}  // namespace engine
