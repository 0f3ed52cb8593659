#include "engine/assets/AssetFiles.h"

#include "engine/routine/Work.h"
#include "engine/scene/World.h"
#include "libs/utilities/Format.h"

#include <set>

namespace engine {

namespace {

using OpenList = std::vector<std::shared_ptr<AssetFiles>>;

// Guards the list of what is open, and `_loaded` in each of its members.
std::mutex mutex;

// Every change replaces the list, so a search goes through the old one without the lock. Never destroyed, like the built-in files.
std::shared_ptr<const OpenList>& AllOpen() {
    static auto& all = *new std::shared_ptr<const OpenList>(std::make_shared<OpenList>());
    return all;
}

template <class F>
void ChangeOpen(F change) {
    auto changed = std::make_shared<OpenList>(*AllOpen());
    change(*changed);
    AllOpen() = std::move(changed);
}

std::shared_ptr<const OpenList> GetOpen() {
    BuiltIn::Files();  // opens the built-in files
    std::lock_guard lock(mutex);
    return AllOpen();
}

bool Fits(const AssetKind* kind, std::string_view path) {
    return !kind || kind->Fits(path);
}

/// An asset that is being finished. Those that it refers to are finished meanwhile, and so on; a chain that is too long throws.
class Finishing {
public:
    explicit Finishing(const Text& path) {
        constexpr int kMostNested = 100;
        if (_nested == kMostNested) throw FormatError(path + ": too many assets refer to one another in a row.");
        ++_nested;
    }
    ~Finishing() { --_nested; }

private:
    static inline int _nested = 0;  // on the main thread
};

}  // namespace

std::shared_ptr<AssetFiles> AssetFiles::Open(std::shared_ptr<const FileSource> source) {
    if (!source) return nullptr;
    auto files = std::make_shared<AssetFiles>();
    uint32_t index = 0;
    for (const Text& path : source->Paths()) files->_names.push_back({path.ToLower(), index++});
    std::ranges::sort(files->_names, {}, &Name::Lower);
    files->_source = std::move(source);
    {
        std::lock_guard lock(mutex);
        ChangeOpen([&](OpenList& open) { open.push_back(files); });
    }
    return {files.get(), [files](AssetFiles*) { files->Close(); }};
}

void AssetFiles::Close() {
    decltype(_loaded) dropped;  // freed after the lock, since an asset may hold an archive
    std::lock_guard lock(mutex);
    if (!std::exchange(_isOpen, false)) return;
    dropped.swap(_loaded);
    ChangeOpen([&](OpenList& open) { std::erase_if(open, [&](const auto& files) { return files.get() == this; }); });
}

AssetFiles::Place AssetFiles::MakePlace(uint32_t index, const AssetKind* kind) {
    return {shared_from_this(), index, kind ? kind : &AssetKind::OfFile(Paths()[index])};
}

AssetFiles::Place AssetFiles::FindExact(const AssetKind* kind, const Text& lower) {
    auto found = std::ranges::lower_bound(_names, lower, {}, &Name::Lower);
    return found != _names.end() && found->Lower == lower && Fits(kind, lower) ? MakePlace(found->Index, kind) : Place();
}

AssetFiles::Place AssetFiles::FindShort(const AssetKind* kind, const Text& lower) {
    const Name* first = nullptr;
    Text start = lower + ".";
    for (auto at = std::ranges::lower_bound(_names, start, {}, &Name::Lower); at != _names.end() && at->Lower.StartsWith(start); ++at) {
        bool isExtension = at->Lower.View().find_first_of("./", start.Length()) == std::string_view::npos;
        if (isExtension && Fits(kind, at->Lower) && (!first || at->Index < first->Index)) first = &*at;
    }
    return first ? MakePlace(first->Index, kind) : Place();
}

AssetFiles::Place AssetFiles::Find(const AssetKind* kind, std::string_view path) {
    if (!path.empty() && !IsSafePath(path)) {
        Log::Warning(Format("'{0}' cannot name a file.", path));
        return {};
    }
    Text lower = Text(path).ToLower();
    Place place = FindExact(kind, lower);
    return place ? place : FindShort(kind, lower);
}

AssetFiles::Place AssetFiles::FindAnywhere(const AssetKind* kind, std::string_view path) {
    Text lower = Text(path).ToLower();
    auto open = GetOpen();
    for (auto find : {&AssetFiles::FindExact, &AssetFiles::FindShort}) {
        for (const auto& files : *open) {
            if (Place place = (files.get()->*find)(kind, lower)) return place;
        }
    }
    return {};
}

Array<AssetFiles::Place> AssetFiles::FindAll(const AssetKind* kind, std::string_view start) {
    Text lower = Text(start).ToLower();
    Array<Place> places;
    for (auto at = std::ranges::lower_bound(_names, lower, {}, &Name::Lower); at != _names.end() && at->Lower.StartsWith(lower); ++at) {
        if (Fits(kind, at->Lower)) places.Add(MakePlace(at->Index, kind));
    }
    std::ranges::sort(places, {}, &Place::Index);
    return places;
}

AnyAsset AssetFiles::Decode(const Place& place, Array<Place>& wanted) {
    AssetFiles& files = *place.Files;
    std::pair key {place.Index, place.Kind};
    {
        std::lock_guard lock(mutex);
        if (auto found = files._loaded.find(key); found != files._loaded.end()) return found->second.Asset;
    }
    AssetFile file;
    file.Path = place.Path();
    file.Content = files.Read(place.Index);
    AnyAsset asset = place.Kind->Decode(file);
    if (!asset) return {};
    std::string_view name = file.Path;
    name.remove_prefix(name.rfind('/') + 1);
    asset.Object()->Name = name.substr(0, name.rfind('.'));
    asset.Object()->Path = file.Path;
    for (const auto& [kind, path] : file._wanted) {
        if (Place found = FindAnywhere(kind, path)) wanted.Add(found);
    }
    std::lock_guard lock(mutex);
    if (!files._isOpen) return asset;
    const auto [loaded, isFirst] = files._loaded.try_emplace(key, Loaded {asset});
    if (!isFirst) Post([late = std::move(asset)] {});  // another thread was quicker, and only the main one may destroy an asset
    return loaded->second.Asset;
}

AnyAsset AssetFiles::Take(const Place& place) {
    AssetFiles& files = *place.Files;
    std::pair key {place.Index, place.Kind};
    Array<Place> wanted;
    AnyAsset asset = Decode(place, wanted);
    if (!asset) return {};
    {
        std::lock_guard lock(mutex);
        auto loaded = files._loaded.find(key);
        if (loaded != files._loaded.end()) {
            // Finished from now on: assets that it refers to may ask for it meanwhile.
            if (std::exchange(loaded->second.IsFinished, true)) return asset;
        }
    }
    try {
        const Finishing finishing(place.Path());
        if (place.Kind->Finish) place.Kind->Finish(*asset.Object());
    } catch (...) {
        std::lock_guard lock(mutex);
        files._loaded.erase(key);
        throw;
    }
    return asset;
}

bool AssetFiles::IsReady(const Place& place) {
    std::lock_guard lock(mutex);
    auto loaded = place.Files->_loaded.find({place.Index, place.Kind});
    return loaded != place.Files->_loaded.end() && loaded->second.IsFinished;
}

struct AssetFiles::Decoded {
    AssetFiles::Place Place;
    Array<AnyAsset> Held;  // with those that it wants, so that nothing releases them before it is finished
    std::exception_ptr Error;
};

AssetFiles::Decoded AssetFiles::DecodeWithWanted(const Place& place) {
    Decoded decoded {.Place = place};
    Array<Place> wanted;
    try {
        decoded.Held.Add(Decode(place, wanted));
    } catch (...) {
        decoded.Error = std::current_exception();
    }
    std::set<std::pair<AssetFiles*, uint32_t>> seen {{place.Files.get(), place.Index}};
    for (uint32_t i = 0; i < wanted.Count(); ++i) {
        Place next = wanted[i];
        if (!seen.emplace(next.Files.get(), next.Index).second) continue;
        try {
            decoded.Held.Add(Decode(next, wanted));
        } catch (const std::exception&) {
            // The error is reported when somebody asks for this asset.
        }
    }
    return decoded;
}

AnyLoad AssetFiles::Missing(Text error) {
    AnyLoad load;
    load._state = std::make_shared<AnyLoad::State>(AnyLoad::State {.IsDone = true, .Error = std::move(error)});
    return load;
}

AnyLoad AssetFiles::Load(Array<Place> places) {
    auto state = std::make_shared<AnyLoad::State>();
    AnyLoad load;
    load._state = state;
    auto finish = [state](const Array<Decoded>& all) {
        for (const Decoded& decoded : all) {
            try {
                if (decoded.Error) std::rethrow_exception(decoded.Error);
                if (AnyAsset asset = Take(decoded.Place)) state->Assets.Add(std::move(asset));
            } catch (const std::exception& error) {
                state->Error = error.what();
                if (!state->Error.StartsWith(decoded.Place.Path())) state->Error = Format("{0}: {1}", decoded.Place.Path(), state->Error);
                Log::Error(state->Error);
            }
        }
        state->IsDone = true;
    };
    if (std::ranges::all_of(places, &IsReady)) {
        Array<Decoded> all;
        for (const Place& place : places) all.Add({.Place = place});
        finish(all);
        return load;
    }
    // The worker keeps nothing: an asset whose last reference it dropped would be destroyed on its thread.
    RunOnWorker([finish = std::move(finish), places = std::move(places)]() mutable {
        Array<Decoded> all;
        for (const Place& place : std::exchange(places, {})) all.Add(DecodeWithWanted(place));
        Post([finish = std::move(finish), all = std::move(all)] { finish(all); });
    });
    return load;
}

void AssetFiles::ReleaseUnused() {
    auto open = GetOpen();
    // An asset may hold others, so each round can leave more of them unused. They are destroyed outside the lock, since one may hold an
    // archive.
    std::vector<AnyAsset> unused;
    do {
        unused.clear();
        std::lock_guard lock(mutex);
        for (const auto& files : *open) {
            std::erase_if(files->_loaded, [&](const auto& loaded) {
                bool isUnused = loaded.second.Asset.IsLast();
                if (isUnused) unused.push_back(loaded.second.Asset);
                return isUnused;
            });
        }
    } while (!unused.empty());
}

}  // namespace engine
