#pragma once

#include "engine/Prelude.h"

namespace engine {

enum class PlatformKind : uint8_t { Windows, Android, IPhone, Web, Mac, Linux, Other };
ENUM(PlatformKind)

/// What the program knows of itself and the machine. The program sets it before anything else runs, tests at any time.
struct PlatformSettings {
    // A run-time value, so that the branches of every platform can be tested. The desktop build counts as Windows wherever it runs:
    // otherwise it finds no options file and no products.
    PlatformKind Kind = PlatformKind::Windows;
    Text ApplicationId = "lindenhall";
    Text ProductName = "Lindenhall";
    Text Version = "1.0.0";
    Text VersionCode = "1";
    Text Language;    // like "zh-TW"; the system's own when empty
    Text LaunchLink;  // the address that the program was started with
    // Folders without a "/" at the end. `Platform` finds the empty ones.
    Text ShippedData;  // archives that come with the program
    Text UserData;     // what the program keeps between runs
    Text ProgramData;  // the content tree, "Assets"
};

class Platform {
public:
    static PlatformSettings& Settings();

    static PlatformKind Kind() { return Settings().Kind; }
    static bool IsMobile() { return Kind() == PlatformKind::Android || Kind() == PlatformKind::IPhone; }
    static bool IsDebugBuild();
    static Text ApplicationId() { return Settings().ApplicationId; }
    static Text ProductName() { return Settings().ProductName; }
    static Text Version() { return Settings().Version; }
    static Text VersionCode() { return Settings().VersionCode; }
    static Text Language();
    static Text LaunchLink() { return Settings().LaunchLink; }
    /// A random id, made at the first call and kept between runs.
    static Text DeviceId();
    /// In bytes.
    static uint64_t MemoryInUse();

    static Text ShippedData();
    static Text UserData();
    static Text ProgramData();
};

}  // namespace engine
