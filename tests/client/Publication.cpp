#include "tests/client/Publication.h"

#include "core/Game.h"
#include "engine/assets/ArchiveCache.h"
#include "engine/assets/FileSource.h"
#include "engine/assets/Manifest.h"
#include "engine/http/Http.h"
#include "libs/settings/SettingContextSeriailization.h"
#include "libs/utilities/Format.h"
#include "libs/utilities/Utility.h"
#include "settings/GameSettingContext.h"
#include "settings/StringSetting.h"
#include "tests/rules/Tables.h"

namespace game {

namespace {

Bytes BytesOf(std::string_view text) {
    return {text.begin(), text.end()};
}

Bytes WithOneMoreFile(const Bytes& packed) {
    const auto archive = OpenZip(packed);
    Array<ArchiveEntry> entries {{"published", Bytes {1}}};
    for (uint32_t i = 0; i < archive->Paths().Count(); ++i) entries.Add({archive->Paths()[i], archive->Read(i)});
    return WriteArchive(entries);
}

}  // namespace

void Publication::ChangeText(const Text& old, const Text& now) {
    _texts[old] = now;
    _isTagOld = true;
}

void Publication::RenewArchive() {
    ArchiveCache::Clear();
    _isArchiveDue = true;
}

Bytes Publication::Find(std::string_view path, const Packed& packed) {
    constexpr std::string_view kTables = "/settings.bytes", kTag = "/settings.bytes.hash";
    if (!_texts.empty() && path.ends_with(kTables)) return TablesOf(packed(path));
    if (!_texts.empty() && path.ends_with(kTag)) {
        const bool isTagOld = std::exchange(_isTagOld, false);
        const std::string_view tables = path.substr(0, path.rfind('.'));
        if (!isTagOld) return BytesOf(Utility::CalcMD5String(Find(tables, packed)).ToLower());
    }
    Bytes content = packed(path);
    const Text name = Url::Decode(path.substr(path.rfind('/') + 1));
    if (_isArchiveDue && name.StartsWith("assets-") && !content.IsNull()) {
        _isArchiveDue = false;
        _archives[name] = WithOneMoreFile(content);
    }
    if (const auto renewed = _archives.find(name); renewed != _archives.end()) return renewed->second;
    const bool isManifest = path == Format("/{0}/{0}", name).View();
    return isManifest && !_archives.empty() ? ManifestOf(content) : content;
}

Bytes Publication::TablesOf(const Bytes& packed) const {
    const auto& options = Service<SettingContextSeriailizationOptions>();
    GameSettingContext tables;
    SettingContextSeriailizationExtensions::LoadFromSerializeStream(tables, packed, options);
    Array<StringSetting> texts;
    for (Row<StringSetting> row : tables.String) {
        const auto changed = _texts.find(row->text);
        texts.Add({{row->id, changed == _texts.end() ? row->text : changed->second}});
    }
    Fill(tables.String, texts);
    return SettingContextSeriailizationExtensions::SaveToSerializeStream(tables, options);
}

Bytes Publication::ManifestOf(const Bytes& packed) const {
    const auto old = Manifest::Parse(AsText(OpenZip(packed)->Read(0)));
    Array<Manifest::Entry> entries;
    for (const Text& name : old->Names()) {
        const auto renewed = _archives.find(name);
        const Hash128 hash = renewed == _archives.end() ? old->Hash(name) : Hash128::Of(renewed->second);
        entries.Add({.Name = name, .Hash = hash, .Size = old->Size(name), .Needs = old->Needs(name)});
    }
    return WriteArchive({{Manifest::EntryName, BytesOf(Manifest(entries).ToXml())}});
}

}  // namespace game
