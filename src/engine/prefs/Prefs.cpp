#include "engine/prefs/Prefs.h"

#include "engine/log/Log.h"
#include "engine/platform/Files.h"
#include "engine/platform/Platform.h"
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

std::optional<Values> loaded;
bool isChanged = false;

Text FileName() {
    return Platform::UserData() + "/preferences.json";
}

Values ReadValues() {
    Values values;
    Bytes file = ReadFile(FileName());
    if (file.IsEmpty()) return values;
    Guard("Prefs", "Read", [&] {
        for (StoredValue& value : FromJson<Array<StoredValue>>(AsText(file))) values[value.Key] = value;
    });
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

void Set(StoredValue value) {
    All()[value.Key] = value;
    isChanged = true;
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
    isChanged |= All().erase(key) > 0;
}

void Prefs::Save() {
    if (!isChanged) return;
    Array<StoredValue> values;
    for (const auto& [key, value] : All()) values.Add(value);
    isChanged = !Guard("Prefs", "Save", [&] {
        WriteFile(FileName(), AsBytes(ToJson(values, {.Indented = true, .LeaveOutNull = true})), FileCare::Personal);
    });
}

void Prefs::Reload() {
    loaded.reset();
    isChanged = false;
}

}  // namespace engine
