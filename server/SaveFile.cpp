#include "server/SaveFile.h"

#include "engine/platform/Files.h"
#include "engine/platform/UserFiles.h"
#include "libs/utilities/Format.h"
#include "libs/utilities/Utility.h"

#include <cstdio>
#include <filesystem>
#include <unistd.h>

namespace server {

using namespace NX;

namespace {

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
    }
    throw DamagedSave(Format("'{0}' is damaged.", path));
}

}  // namespace

SaveFile::Saved SaveFile::Load() const {
    if (_path.IsEmpty()) return {};
    try {
        if (Bytes last = ReadWhole(_path); !last.IsNull()) return {.Records = std::move(last)};
    } catch (const DamagedSave&) {
        Bytes before = ReadWhole(Before());
        if (before.IsNull()) throw;
        return {.Records = std::move(before), .Damaged = engine::PutAside(_path)};  // or the next save would move it over the good one
    }
    return {.Records = ReadWhole(Before())};
}

Bytes SaveFile::LoadBefore() const {
    if (!std::filesystem::exists(std::string(_path))) return {};  // then `Load` took the save before
    try {
        return ReadWhole(Before());
    } catch (const DamagedSave&) {
        return {};
    }
}

void SaveFile::Store(const Bytes& records) const {
    if (_path.IsEmpty()) return;
    engine::RequireClaim(_path);
    const Bytes digest = Utility::SHA256Hash(records);
    Bytes file(kMark.begin(), kMark.end());
    file.AddRange(digest);
    file.AddRange(records);
    // For a moment there is only the save before, where `Load` finds it.
    std::rename(std::string(_path).c_str(), std::string(Before()).c_str());
    // The file holds the key that resumes a session.
    engine::WriteFile(_path, file, engine::FileCare::Personal);
}

Text SaveFile::Replace(const Bytes& records, std::string_view reason) const {
    const Text fresh = Format("{0}.{1}-0.new", _path, getpid());  // a name that `ClaimFolder` knows as a leftover
    SaveFile(fresh).Store(records);                               // first, since the disk may be full
    Text latest = PutAside(reason);
    if (std::rename(std::string(fresh).c_str(), std::string(_path).c_str()) != 0) throw IoError(Format("Cannot rename '{0}'.", fresh));
    return latest;
}

Text SaveFile::PutAside(std::string_view reason) const {
    if (_path.IsEmpty()) return {};
    Text latest;
    for (const Text& path : {Before(), _path}) {
        if (std::filesystem::exists(std::string(path))) latest = engine::PutAside(path, reason);
    }
    return latest;
}

}  // namespace server
