#pragma once

#include "engine/Prelude.h"

namespace engine {

/// Small values that the program keeps between runs. A missing key, and a value of another type, gives the default.
class Prefs {
public:
    static int32_t GetInt(const Text& key, int32_t otherwise = 0);
    static float GetFloat(const Text& key, float otherwise = 0);
    static Text GetText(const Text& key, const Text& otherwise = "");
    static void SetInt(const Text& key, int32_t value);
    static void SetFloat(const Text& key, float value);
    static void SetText(const Text& key, const Text& value);
    static bool Has(const Text& key);
    static void Delete(const Text& key);

    /// Renames every key that begins with `from`, so that it begins with `to`. Replaces the values that are there.
    static void Move(const Text& from, const Text& to);

    /// Writes the changes to the file. The end of the program does so, too.
    static void Save();
    /// Saves some seconds after the last change. Called each frame.
    static void SaveInTime();
    /// Forgets unsaved changes. The next call reads the file anew.
    static void Reload();
};

}  // namespace engine
