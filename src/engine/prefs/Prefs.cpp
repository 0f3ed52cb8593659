#include "engine/prefs/Prefs.h"

#include "engine/log/Log.h"
#include "engine/platform/Files.h"
#include "engine/platform/Platform.h"
#include "engine/platform/UserFiles.h"
#include "engine/time/Clock.h"
#include "libs/utilities/Json.h"

namespace engine {

namespace {

// One of the three values is set.
struct StoredValue {
    Text Key;
    std::optional<int32_t> Int;
    std::optional<float> Float;
    Text String;
    RECORD(StoredValue)
};
RECORD_FIELDS("engine.StoredValue", StoredValue, Key, Int, Float, String)

using Values = std::map<Text, StoredValue>;

constexpr double kSecondsToSave = 3;

std::optional<Values> loaded;
bool isChanged = false;
std::optional<double> saveAt;

Text FileName() {
    return Platform::UserData() + "/preferences.json";
}

Values ReadValues() {
    Values values;
    const bool isWell = Guard("Prefs", "Read", [&] {
        const Bytes file = ReadFileIfAny(FileName());
        if (file.IsNull()) return;
        for (StoredValue& value : FromJson<Array<StoredValue>>(AsText(file))) values[value.Key] = value;
    });
    if (!isWell) Guard("Prefs", "PutAside", [] { PutAside(FileName()); });
    return values;
}

Values& All() {
    if (!loaded) loaded = ReadValues();
    return *loaded;
}

const StoredValue& Find(const Text& key) {
    static const StoredValue none;
    auto found = All().find(key);
    return found == All().end() ? none : found->second;
}

void NoteChange() {
    isChanged = true;
    saveAt = Clock::RealNow() + kSecondsToSave;
}

void Set(StoredValue value) {
    All()[value.Key] = value;
    NoteChange();
}

}  // namespace

int32_t Prefs::GetInt(const Text& key, int32_t otherwise) {
    return Find(key).Int.value_or(otherwise);
}

float Prefs::GetFloat(const Text& key, float otherwise) {
    return Find(key).Float.value_or(otherwise);
}

Text Prefs::GetText(const Text& key, const Text& otherwise) {
    const Text& value = Find(key).String;
    return value.IsNull() ? otherwise : value;
}

void Prefs::SetInt(const Text& key, int32_t value) {
    Set({.Key = key, .Int = value});
}

void Prefs::SetFloat(const Text& key, float value) {
    Set({.Key = key, .Float = value});
}

void Prefs::SetText(const Text& key, const Text& value) {
    Set({.Key = key, .String = value.IsNull() ? "" : value});
}

bool Prefs::Has(const Text& key) {
    return All().contains(key);
}

void Prefs::Delete(const Text& key) {
    if (All().erase(key) > 0) NoteChange();
}

void Prefs::Move(const Text& from, const Text& to) {
    Array<StoredValue> moved;
    for (const auto& [key, value] : All()) {
        if (key.StartsWith(from)) moved.Add(value);
    }
    for (StoredValue& value : moved) {
        Delete(value.Key);
        value.Key = to + value.Key.View().substr(from.Length());
        Set(value);
    }
}

void Prefs::SaveInTime() {
    if (saveAt && Clock::HasPassed(*saveAt, Clock::RealNow())) Save();
}

void Prefs::Save() {
    saveAt.reset();  // also when the save fails: the next change tries again
    if (!isChanged) return;
    Array<StoredValue> values;
    for (const auto& [key, value] : All()) values.Add(value);
    isChanged = !Guard("Prefs", "Save", [&] {
        RequireClaim(FileName());
        WriteFile(FileName(), AsBytes(ToJson(values, {.Indented = true, .LeaveOutNull = true})), FileCare::Personal);
    });
}

void Prefs::Reload() {
    loaded.reset();
    isChanged = false;
    saveAt.reset();
}

}  // namespace engine
