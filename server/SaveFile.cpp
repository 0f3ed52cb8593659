#include "server/SaveFile.h"

#include "engine/platform/Files.h"
#include "engine/platform/UserFiles.h"
#include "libs/utilities/Format.h"
#include "libs/utilities/Logger.h"
#include "libs/utilities/Utility.h"

#include <cstdio>
#include <filesystem>

namespace server {

using namespace NX;

namespace {

// Files of older versions begin with the length of their first record, which is never so large.
constexpr std::string_view kMark = "PLR1";
constexpr size_t kDigestBytes = 32, kHeadBytes = kMark.size() + kDigestBytes;

/// Null when there is no such file.
Bytes ReadWhole(const Text& path) {
    const Bytes file = engine::ReadFileIfAny(path);
    if (file.IsNull()) return {};
    const std::span<const uint8_t> all = file;
    if (engine::AsText(all).starts_with(kMark) && all.size() >= kHeadBytes) {
        const auto records = all.subspan(kHeadBytes);
        const Bytes digest = Utility::SHA256Hash(records);
        if (std::ranges::equal(digest, all.subspan(kMark.size(), kDigestBytes))) return Bytes(records.begin(), records.end());
    } else if (uint32_t first = 0; all.size() > sizeof first) {
        std::memcpy(&first, all.data(), sizeof first);
        if (first <= all.size() - sizeof first) return file;
    }
    throw IoError(Format("'{0}' is damaged.", path));
}

}  // namespace

Bytes SaveFile::Load() const {
    if (_path.IsEmpty()) return {};
    Text fault = "";
    for (const Text& path : {_path, Before()}) {
        try {
            Bytes records = ReadWhole(path);
            if (records.IsNull()) continue;
            if (!fault.IsEmpty()) {
                Logger::Instance().Warning("The save before the last one is used: {0}", fault);
                engine::PutAside(_path);  // so that the next save does not move it over the good one
            }
            return records;
        } catch (const IoError& error) {
            if (fault.IsEmpty()) fault = error.Message();
        }
    }
    if (!fault.IsEmpty()) throw DamagedSave(fault);
    return {};
}

void SaveFile::Store(const Bytes& records) const {
    if (_path.IsEmpty()) return;
    const Bytes digest = Utility::SHA256Hash(records);
    Bytes file(kMark.begin(), kMark.end());
    file.AddRange(digest);
    file.AddRange(records);
    // For a moment there is only the save before, where `Load` finds it.
    std::rename(std::string(_path).c_str(), std::string(Before()).c_str());
    // The file holds the key that resumes a session.
    engine::WriteFile(_path, file, engine::FileCare::Personal);
}

void SaveFile::PutAside() const {
    for (const Text& path : {_path, Before()}) {
        if (std::filesystem::exists(std::string(path))) engine::PutAside(path);
    }
}

}  // namespace server
