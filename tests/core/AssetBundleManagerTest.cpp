#include "core/alerts/AlertYesNoWnd.h"
#include "core/assets/LoadResourceManager.h"
#include "engine/assets/ArchiveCache.h"
#include "engine/assets/FileSource.h"
#include "engine/assets/TextAsset.h"
#include "tests/driver/BareClient.h"

using namespace game;

namespace {

/// A program that came with some archives, and a server that may have newer ones.
class AssetBundles : public BareClient {
protected:
    using Files = std::map<std::string, Bytes>;
    Files Server;
    Array<Text> Addresses;
    int Asked = 0;     // requests for archives
    int Failures = 0;  // how many of the next requests fail
    Text Shipped = Folder.Path + "/shipped";
    OnPlatform On {PlatformKind::Windows};

    Http::Script Web {[this](const HttpCall& call) {
        Addresses.Add(call.Address);
        Text name = Url::Decode(call.Address.View().substr(call.Address.View().rfind('/') + 1));
        if (call.Address.StartsWith("file://")) {
            Bytes content = ReadFile(call.Address.View().substr(7));
            return content.IsNull() ? HttpAnswer {.Result = HttpResult::StatusError, .Error = "none"} : HttpAnswer {.Content = content};
        }
        name = name.View().substr(0, name.View().find('?'));
        Asked += name != "windows";
        if (Failures > 0) {
            --Failures;
            return HttpAnswer {.Result = HttpResult::ConnectionError, .Error = "gone"};
        }
        return HttpAnswer {.Content = Server[std::string(name)]};
    }};

    AssetBundles() {
        Platform::Settings().ShippedData = Shipped;
        ServerOption::Instance->AssetLoaderSource = AssetSource::AssetBundleUrl;
        ServerOption::Instance->AssetBundleUrl = "https://a/{0}/";
    }

    static Bytes Pack(const Text& path, std::string_view content) { return WriteArchive({{path, Bytes(content.begin(), content.end())}}); }
    /// Adds the manifest. `needs` are the archives that the first one needs.
    static Files Build(Files files, Array<Text> needs = {}) {
        Array<Manifest::Entry> entries;
        for (const auto& [name, content] : files) {
            entries.Add({.Name = name, .Hash = Hash128::Of(content), .Needs = entries.IsEmpty() ? needs : Array<Text>()});
        }
        Text xml = Manifest(entries).ToXml();
        files["windows"] = Pack(Manifest::EntryName, xml);
        return files;
    }
    void Ship(const Files& files) {
        for (const auto& [name, content] : files) WriteFile(Text(Shipped + "/" + Text(name)), content);
    }
    void Initialize() { Await(AssetBundleManager::Instance().Initialize(ServerOption::Instance, {})); }

    Text Load(const Text& path) {
        auto load = AssetLoader::LoadAsync<TextAsset>(path);
        _holds.push_back(load.Hold());
        Finish(load);
        if (!load.IsDone()) return "never";
        return load.GetAsset() ? load.GetAsset()->Text() : "none: " + load.Error();
    }
    void Finish(const AssetLoader::LoadAssetOperation<TextAsset>& load) {
        for (int i = 0; i < 200 && !load.IsDone(); ++i) {
            WorkerPool::Instance().WaitUntilIdle();
            Engine.Step();
        }
    }
    std::vector<AssetHold> _holds;

    int References(const Text& name) {
        Text error;
        auto* loaded = AssetBundleManager::Instance().GetLoadedAssetBundle(name, error);
        return loaded ? loaded->ReferencedCount : 0;
    }
};

const Text kWords = "Assets/Bundles/words/a.txt";

}  // namespace

TEST(NamingPaths, TheNearestArchiveHoldsAnAsset) {
    Array<Text> all {"assets-bundles-gui", "assets-bundles-gui-shop", "assets-bundles-gui-shop-a_png"};
    EXPECT_EQ(NamingPaths::GuessBundleName("Assets/Bundles/GUI/Shop/A.png", all), "Assets-Bundles-GUI-Shop-A_png");
    EXPECT_EQ(NamingPaths::GuessBundleName("Assets/Bundles/GUI/Shop/B.png", all), "Assets-Bundles-GUI-Shop");
    EXPECT_EQ(NamingPaths::GuessBundleName("Assets/Bundles/GUI/X/B.png", all), "Assets-Bundles-GUI");
    EXPECT_EQ(NamingPaths::GuessBundleName("Other/B.png", all), "Other-B_png");
}

TEST_F(AssetBundles, ComeFromTheProgramUnlessTheServerHasNewerOnes) {
    Files old = Build({{"assets-bundles-words", Pack(kWords, "old")}});
    Ship(old);
    Server = old;
    Initialize();
    EXPECT_EQ(Load(kWords), "old");
    EXPECT_EQ(Asked, 0);
    _holds.clear();
    Engine.Step(2);
    EXPECT_EQ(References("assets-bundles-words"), 0);

    Server = Build({{"assets-bundles-words", Pack(kWords, "new")}});
    Initialize();
    Failures = 3;
    EXPECT_EQ(Load(kWords), "new");
    EXPECT_EQ(Asked, 4);
    _holds.clear();
    Engine.Step(2);
    Failures = 4;
    ArchiveCache::Clear();
    EXPECT_TRUE(Load(kWords).StartsWith("none: Failed downloading bundle assets-bundles-words"));
    EXPECT_EQ(Load(kWords), "new");  // the next one tries again
}

TEST_F(AssetBundles, ComeFromThePlacesOfThePlatform) {
    ServerOption::Instance->AssetBundleUrl = "https://a/{0}/{1}/";
    struct Case {
        PlatformKind Kind;
        Text Local, Remote;
    };
    for (const auto& [kind, local, remote] :
         {Case {PlatformKind::Windows, "file:///ship/windows", "https://a/windows/lindenhall/windows?v=864000"},
          Case {PlatformKind::Web, "/ship/webgl", "https://a/webgl/lindenhall/webgl?v=864000"},
          Case {PlatformKind::Android, "/ship/android", "https://a/android/42/android?v=864000"},
          Case {PlatformKind::IPhone, "file:///ship/ios", "https://a/ios//ios?v=864000"}}) {
        OnPlatform on(kind);
        Platform::Settings().ShippedData = "/ship";
        Platform::Settings().VersionCode = "42";
        Engine.SetUtc(DateTime(1970, 1, 2, 0, 0, 0, DateTimeKind::Utc));
        Server[std::string(NamingPaths::GetPlatformName().ToLower())] = Build({})["windows"];
        Addresses.Clear();
        Initialize();
        EXPECT_EQ(Addresses, (Array<Text> {local, remote}));
    }
}

TEST_F(AssetBundles, AreRefusedWhenTheyAreNotWhatTheListSays) {
    Server = Build({{"assets-bundles-words", Pack(kWords, "right")}});
    Server["assets-bundles-words"].Resize(40);
    Initialize();
    EXPECT_TRUE(Load(kWords).StartsWith("none: "));
    EXPECT_EQ(Asked, 4);
    EXPECT_TRUE(Load("Assets/Bundles/other").StartsWith("none: Hash of Bundle"));
}

TEST_F(AssetBundles, MayBePublishedAnewWhileTheClientRuns) {
    Server = Build({{"assets-bundles-words", Pack(kWords, "old")}});
    Initialize();
    Server = Build({{"assets-bundles-words", Pack(kWords, "new")}});
    EXPECT_EQ(Load(kWords), "new");
    EXPECT_EQ(Asked, 2);

    // The next version also needs another archive.
    _holds.clear();
    Engine.Step(2);
    ArchiveCache::Clear();
    Server = Build({{"assets-bundles-words", Pack(kWords, "newer")}, {"shared", Pack("shared", "b")}}, {"shared"});
    auto load = AssetLoader::LoadAsync<TextAsset>(kWords);
    Finish(load);
    EXPECT_EQ(load.GetAsset()->Text(), "newer");
    EXPECT_TRUE(load.Error().Contains("'shared'"));
    load = {};
    Engine.Step(2);
    EXPECT_EQ(Load(kWords), "newer");
    EXPECT_EQ(References("shared"), 1);
}

TEST_F(AssetBundles, StayOpenAsLongAsSomebodyUsesThem) {
    Server = Build({{"assets-bundles-words", Pack(kWords, "a")}, {"shared", Pack("shared", "b")}}, {"shared"});
    Initialize();
    Load(kWords);
    Load(kWords);
    EXPECT_EQ(References("shared"), 2);
    _holds.pop_back();
    Engine.Step();
    EXPECT_EQ(References("assets-bundles-words"), 1);
    // The only hold ends while the archive is still loading.
    AssetBundleManager::CallForceUnloadAll();
    _holds.clear();
    AssetLoader::LoadAsync<TextAsset>(kWords);
    Load(kWords);
    Engine.Step(2);
    EXPECT_EQ(References("assets-bundles-words"), 1);
    // The hold of a failed load ends just before the next try.
    _holds.clear();
    Engine.Step(2);
    ArchiveCache::Clear();
    Failures = 8;
    EXPECT_TRUE(Load(kWords).StartsWith("none: "));
    _holds.clear();
    EXPECT_EQ(Load(kWords), "a");
    EXPECT_EQ(References("shared"), 1);
    _holds.clear();
    Engine.Step(2);
    EXPECT_EQ(References("shared"), 0);
}

TEST_F(AssetBundles, AreNotClosedByHoldsOfAnEarlierOpening) {
    Server = Build({{"assets-bundles-words", Pack(kWords, "a")}});
    Initialize();
    Failures = 4;
    EXPECT_TRUE(Load(kWords).StartsWith("none: "));
    EXPECT_EQ(Load(kWords), "a");
    AssetBundleManager::CallForceUnloadAll();
    EXPECT_EQ(Load(kWords), "a");
    _holds.erase(_holds.begin(), _holds.begin() + 2);
    Engine.Step(2);
    EXPECT_EQ(References("assets-bundles-words"), 1);
}

TEST_F(AssetBundles, HoldScenesToo) {
    Server = Build({{"assets-bundles-map", Pack("Assets/Bundles/Map/Meadow.scene", R"(<Scene><Object name="Ground"/></Scene>)")}});
    Initialize();
    Handle<SceneObject> old = World::Make("Old");
    auto load = AssetLoader::LoadSceneAsync("Assets/Bundles/Map/Meadow");
    WaitUntil([&] { return load.IsDone(); });
    Engine.Step();
    EXPECT_TRUE(World::FindNamed("Ground"));
    EXPECT_FALSE(old);
    EXPECT_TRUE(ServerOption::Instance);
}

TEST_F(AssetBundles, SayWhenAnArchiveLacksAnAsset) {
    Server = Build({{"assets-bundles-words", Pack(kWords, "a")}});
    Initialize();
    EXPECT_GT(Load("Assets/Bundles/words/b.txt").Length(), Text("none: ").Length());
}

TEST_F(AssetBundles, FailWithAnErrorBeforeTheManifestIsLoaded) {
    EXPECT_EQ(Load(kWords), "none: The bundle 'assets-bundles-words-a_txt' is neither loaded nor on its way.");
    EXPECT_EQ(TakeErrors(), Array<Text> {"GuessBundleName require AssetBundleManifest initialized."});
}

TEST_F(AssetBundles, AskThePlayerWhileTheServerHasNoList) {
    Failures = 1;
    Server = Build({{"assets-bundles-words", Pack(kWords, "a")}, {"../bad", Pack("x", "x")}});
    RoutineHandle run = GData::StartRoutine(AssetBundleManager::Instance().Initialize(ServerOption::Instance, {}));
    while (!World::FindFirst<AlertYesNoWnd>()) Engine.Step();
    EXPECT_TRUE(run.IsRunning());
    Click<AlertYesNoWnd>("_sureBtn");
    while (run.IsRunning()) Engine.Step();
    EXPECT_EQ(AssetBundleManager::Instance().AllBundleNames(), Array<Text> {"assets-bundles-words"});
}

TEST_F(AssetBundles, AScreenLoadsAndFreesAllThatItNeeds) {
    Server = Build({{"assets-bundles-words", Pack(kWords, "a")}, {"kept", Pack("kept", "b")}});
    Initialize();
    LoadResourceManager loader(2);
    bool isOver = false;
    Array<float> progress;
    auto load = [&](Array<LoadResourceInfo> infos) {
        isOver = false;
        progress.Clear();
        loader.Load(GData::RoutineHost, infos, {&loader, [&] { isOver = true; }}, {&loader, [&](float at) { progress.Add(at); }});
    };
    // A text is no sprite, so its load is tried three times.
    load({{ResourceKind::Sprite, kWords},
          {ResourceKind::Sprite, kWords},
          {ResourceKind::Sprite, "Other/Resources/a"},
          {ResourceKind::Preload, "kept"},
          {ResourceKind::None, ""}});
    for (int i = 0; i < 100 && !isOver; ++i) {
        WorkerPool::Instance().WaitUntilIdle();
        Engine.Step();
    }
    EXPECT_TRUE(isOver);
    EXPECT_EQ(progress.First(), 0);
    EXPECT_EQ(progress.Last(), 1);
    EXPECT_FALSE(loader.GetSprite(kWords));
    EXPECT_EQ(References("assets-bundles-words"), 3);
    loader.ReleaseResource();
    Engine.Step();
    EXPECT_EQ(References("assets-bundles-words"), 0);
    EXPECT_EQ(References("kept"), 1);
    load({});
    EXPECT_TRUE(isOver);
    EXPECT_EQ(TakeErrors(), Array<Text> {"LoadResourceManager.Load: Resources API Require AssetPath Prefix: assets/resources/"});
}

TEST_F(BareClient, AssetPathsThatNameNothingAreRefused) {
    auto message = [](const Text& path) {
        try {
            AssetLoader::LoadAsync<TextAsset>(path);
            return Text("");
        } catch (const Error& error) {
            return error.Message();
        }
    };
    EXPECT_EQ(message(""), "AssetPath is empty.");
    EXPECT_EQ(message("Other/Resources/a"), "Resources API Require AssetPath Prefix: assets/resources/");
    EXPECT_EQ(message("assets/RESOURCES/../../secret"), "");
    EXPECT_THROW(AssetLoader::LoadAsync<TextAsset>("Assets/Resources/a").GetAllAssets(), InvalidOperation);
    EXPECT_THROW(AssetLoader::LoadAllAsync<TextAsset>("Assets/Resources/a").GetAsset(), InvalidOperation);
    AssetLoader::Mount({});
    EXPECT_TRUE(message("Assets/Bundles/a").StartsWith("Call LoadAsync with"));
}
