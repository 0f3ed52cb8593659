/*
 * Turns asset paths into loaded assets, while `AssetFiles` does the searching, decoding and
 * caching. An `Archive` is a shared handle that is null once closed, and `BuiltIn` wraps one such
 * handle for the whole program. `Start` and `StartAll` return a load to wait for; the other
 * loaders finish before they return and give an empty asset on failure.
 */
#include "engine/assets/Archive.h"

#include "engine/assets/AssetFiles.h"
#include "engine/platform/Platform.h"
#include "libs/utilities/Format.h"

namespace engine {

namespace {

Text MissingText(const AssetKind* kind, std::string_view path) {
    return Format("There is no {0} '{1}'.", kind ? kind->Name : "asset", path);
}

// Null for a file that is missing, holds something else or is damaged. Damage is logged.
AnyAsset TakeLogged(const AssetFiles::Place& place) {
    AnyAsset asset;
    if (place) Guard(place.Path(), "Load", [&] { asset = AssetFiles::Take(place); });
    return asset;
}

// Never destroyed, since it holds templates. Their components may use globals that are gone at the end of the program.
Archive& BuiltInFiles() {
    // The first call opens the folder, which takes the lock in `AssetFiles`, so a caller must not
    // hold that lock.
    static auto& files = *new Archive(Archive::OpenFolder(Platform::ProgramData() + "/Resources", "Assets/Resources/"));
    return files;
}

}  // namespace

Archive Archive::Open(std::shared_ptr<const FileSource> files) {
    Archive archive;
    archive._files = AssetFiles::Open(std::move(files));
    return archive;
}

Archive Archive::Open(Bytes content) {
    return Open(OpenZip(std::move(content)));
}

Archive Archive::OpenFolder(const Text& folder, std::string_view prefix) {
    // Without `engine::` the name would mean this method and hide the free function.
    return Open(engine::OpenFolder(folder, prefix));
}

void Archive::Close() {
    // Clearing the handle first makes a second call do nothing. Copies share the files but keep
    // their own handle.
    if (auto files = std::exchange(_files, nullptr)) files->Close();
}

const Array<Text>& Archive::Paths() const {
    static const Array<Text> none;
    return _files ? _files->Paths() : none;
}

bool Archive::HoldsScene() const {
    return std::ranges::any_of(Paths(), [](const Text& path) { return path.ToLower().EndsWith(".scene"); });
}

AnyLoad Archive::Start(const AssetKind* kind, std::string_view path) const {
    AssetFiles::Place place = _files ? _files->Find(kind, path) : AssetFiles::Place();
    return place ? AssetFiles::Load({place}) : AssetFiles::Missing(MissingText(kind, path));
}

AnyLoad Archive::StartAll(const AssetKind* kind, std::string_view folder) const {
    // The slash keeps the folder `Icons` from matching `IconsOld/a.png`. An empty start matches
    // every path.
    return _files ? AssetFiles::Load(_files->FindAll(kind, folder.empty() ? Text("") : Text(folder) + "/"))
                  : AssetFiles::Missing("The archive is closed.");
}

const Archive& BuiltIn::Files() {
    return BuiltInFiles();
}

void BuiltIn::Use(Archive files) {
    // Assigns into the same object, so references from `Files` stay valid and see the new archive.
    BuiltInFiles() = std::move(files);
}

AnyAsset BuiltIn::Load(const AssetKind* kind, std::string_view path) {
    return Files() ? TakeLogged(Files()._files->Find(kind, Prefix + path)) : AnyAsset();
}

Array<AnyAsset> BuiltIn::LoadAll(const AssetKind* kind, std::string_view path) {
    if (!Files()) return {};
    AssetFiles& files = *Files()._files;
    // A file of that name wins; the folder is searched only when there is none.
    AssetFiles::Place file = files.Find(kind, Prefix + path);
    Array<AnyAsset> assets;
    for (const auto& place : file ? Array {file} : files.FindAll(kind, Prefix + path + "/")) {
        if (AnyAsset asset = TakeLogged(place)) assets.Add(std::move(asset));
    }
    return assets;
}

AnyAsset FindAsset(const AssetKind* kind, std::string_view path) {
    size_t hash = path.find('#');
    bool isPart = hash != std::string_view::npos;
    AnyAsset asset;
    // For `atlas.png#coin` the hash is at 9: the file is `atlas.png`, the part `coin`. `kind`
    // describes the part, so the file is sought as any kind.
    if (IsSafePath(path)) asset = TakeLogged(AssetFiles::FindAnywhere(isPart ? nullptr : kind, path.substr(0, hash)));
    if (asset && isPart) asset = asset.Object()->Part(path.substr(hash + 1));
    if (!asset) Log::Warning(MissingText(kind, path));
    return asset;
}

void ReleaseUnused() {
    AssetFiles::ReleaseUnused();
}

}  // namespace engine
