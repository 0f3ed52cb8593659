#include "engine/assets/Archive.h"
#include "engine/assets/FileSource.h"
#include "engine/assets/Manifest.h"
#include "engine/assets/TextAsset.h"
#include "engine/testing/TestEngine.h"
#include "tests/engine/TemporaryFolder.h"

#include <latch>
#include <thread>

using namespace engine;

namespace {

ArchiveEntry File(const char* path, std::string_view content) {
    return {path, Bytes(content.begin(), content.end())};
}

template <class T>
const AssetLoad<T>& Finish(TestEngine& engine, const AssetLoad<T>& load) {
    while (!load.IsDone()) engine.Step();
    return load;
}

// A file that names another one, which may name it back.
class Page final : public AssetObject {
public:
    static const AssetKind Kind;
    Text NextPath;
    Asset<Page> Next;

    AnyAsset Part(std::string_view name) const override { return name == "next" ? Next : nullptr; }
};

AnyAsset DecodePage(const AssetFile& file) {
    if (file.Content.IsEmpty()) return {};
    if (file.AsText() == "damaged") throw FormatError("It is damaged.");
    auto page = std::make_shared<Page>();
    page->NextPath = ResolvePath(file.Path, file.AsText());
    file.Want(&Page::Kind, page->NextPath);
    return page;
}

void FinishPage(AssetObject& asset) {
    auto& page = static_cast<Page&>(asset);
    page.Next = FindAsset<Page>(page.NextPath);
}

const AssetKind Page::Kind {"Page", ".page", &DecodePage, &FinishPage};

/// Is decoded by a worker and, before that has finished, by the main thread too.
class Twin final : public AssetObject {
public:
    static const AssetKind Kind;
    static inline const std::thread::id Main = std::this_thread::get_id();
    static inline std::latch Begun {1}, Found {1};
    static inline std::atomic<int> DestroyedElsewhere = 0;

    ~Twin() override { DestroyedElsewhere += std::this_thread::get_id() != Main; }
};

AnyAsset DecodeTwin(const AssetFile&) {
    if (std::this_thread::get_id() != Twin::Main) {
        Twin::Begun.count_down();
        Twin::Found.wait();
    }
    return std::make_shared<Twin>();
}

const AssetKind Twin::Kind {"Twin", ".twin", &DecodeTwin};

}  // namespace

TEST(Archive, FindsAssetsByName) {
    TestEngine engine;
    Archive archive =
        Archive::Open(WriteArchive({File("Assets/A/b.txt", "b"), File("Assets/A/a.txt", "a"), File("Assets/A/a.xml", "<a/>")}));
    ASSERT_TRUE(archive);
    for (auto [name, content] : {std::pair {"assets/a/B.TXT", "b"}, {"Assets/A/b", "b"}, {"Assets/A/a", "a"}, {"Assets/A/a.xml", "<a/>"}})
        EXPECT_EQ(Finish(engine, archive.LoadAsync<TextAsset>(name)).GetAsset()->Text(), content) << name;

    auto missing = Finish(engine, archive.LoadAsync<TextAsset>("Assets/A"));
    EXPECT_FALSE(missing.GetAsset());
    EXPECT_EQ(missing.Error(), "There is no TextAsset 'Assets/A'.");

    auto all = Finish(engine, archive.LoadAllAsync<TextAsset>()).GetAllAssets();
    ASSERT_EQ(all.Count(), 3u);
    EXPECT_EQ(all[0]->Path, "Assets/A/a.txt");
    EXPECT_EQ(all[2]->Name, "b");
    EXPECT_FALSE(archive.HoldsScene());
}

TEST(Archive, EqualContentMakesEqualBytes) {
    Bytes one = WriteArchive({File("b.png", "b"), File("a.txt", "aaaaaaaa")});
    EXPECT_EQ(one, WriteArchive({File("a.txt", "aaaaaaaa"), File("b.png", "b")}));
    for (const char* path : {"../a", "/a", "a\\b", "c:a", ""}) EXPECT_THROW(WriteArchive({File(path, "")}), ArgumentError) << path;
    EXPECT_THROW(WriteArchive({File("a", ""), File("A", "")}), ArgumentError);
}

TEST(Archive, RefusesWhatIsDamaged) {
    std::string content(300, 'x');
    Bytes whole = WriteArchive({File("stored.png", "a picture"), File("packed.txt", content)});
    // A damaged archive returns each file unchanged, or fails.
    auto check = [&](Bytes bytes, uint32_t at) {
        auto source = OpenZip(std::move(bytes));
        for (uint32_t i = 0; source && i < source->Paths().Count(); ++i) {
            try {
                Bytes read = source->Read(i);
                EXPECT_TRUE(AsText(read) == content || AsText(read) == "a picture") << at;
            } catch (const IoError&) {
            }
        }
    };
    for (uint32_t i = 0; i < whole.Count(); ++i) {
        Bytes changed = whole;
        changed[i] ^= 0x55;
        check(std::move(changed), i);
        EXPECT_FALSE(OpenZip(Bytes(whole.begin(), whole.begin() + i))) << i;
    }
    std::string outside(AsText(whole));
    for (size_t at; (at = outside.find("stored")) != std::string::npos;) outside.replace(at, 6, "../red");
    EXPECT_FALSE(Archive::Open(Bytes(outside.begin(), outside.end())));
}

TEST(Archive, FinishesAssetsThatNameEachOther) {
    TestEngine engine;
    Archive archive =
        Archive::Open(WriteArchive({File("book/one.page", "./two"), File("book/two.page", "./one"), File("book/bad.page", "damaged"),
                                    File("book/none.page", ""), File("book/end.page", "./nowhere")}));
    Asset<Page> one = Finish(engine, archive.LoadAsync<Page>("book/one")).GetAsset();
    EXPECT_EQ(one->Next->Next, one);
    EXPECT_EQ(FindAsset<Page>("book/two.page#next"), one);
    EXPECT_TRUE(engine.TakeLog().IsEmpty());

    EXPECT_EQ(Finish(engine, archive.LoadAsync<Page>("book/bad")).Error(), "book/bad.page: It is damaged.");
    EXPECT_FALSE(FindAsset<Page>("book/none"));
    EXPECT_FALSE(FindAsset<Page>("../one"));
    EXPECT_FALSE(archive.LoadAsync<Page>("book/../book/one").GetAsset());
    EXPECT_EQ(engine.TakeLog().Last().Message, "'book/../book/one' cannot name a file.");
    EXPECT_FALSE(Finish(engine, archive.LoadAsync<Page>("book/end")).GetAsset()->Next);
    EXPECT_EQ(engine.TakeLog().Last().Message, "There is no Page 'book/nowhere'.");
    EXPECT_EQ(Finish(engine, archive.LoadAllAsync<Page>()).GetAllAssets().Count(), 3u);
    one->Next = nullptr;  // or the two would keep each other
}

TEST(Archive, ClosingLeavesWhatIsInUse) {
    TestEngine engine;
    Archive archive = Archive::Open(WriteArchive({File("a.txt", "a"), File("b.txt", "b")}));
    Asset<TextAsset> kept = FindAsset<TextAsset>("a");
    EXPECT_EQ(FindAsset<TextAsset>("a"), kept);
    ReleaseUnused();
    EXPECT_EQ(FindAsset<TextAsset>("a"), kept);

    auto late = archive.LoadAsync<TextAsset>("b");
    archive.Close();
    EXPECT_FALSE(FindAsset<TextAsset>("a"));
    EXPECT_EQ(kept->Text(), "a");
    EXPECT_TRUE(kept.IsLast());
    EXPECT_EQ(Finish(engine, late).GetAsset()->Text(), "b");
}

TEST(Archive, DestroysAssetsOnTheMainThreadAlone) {
    TestEngine engine;
    Archive archive = Archive::Open(WriteArchive({File("a.twin", "a")}));
    auto load = archive.LoadAsync<Twin>("a");
    Twin::Begun.wait();
    auto found = FindAsset<Twin>("a");
    Twin::Found.count_down();
    EXPECT_EQ(Finish(engine, load).GetAsset(), found);
    EXPECT_EQ(Twin::DestroyedElsewhere, 0);
}

TEST(Manifest, ComesBackAsWritten) {
    TestEngine engine;
    Hash128 hash = Hash128::Of(AsBytes("x"));
    EXPECT_EQ(hash.Text(), "2d711642b726b04401627ca9fbac32f5");
    Manifest written({{"a", hash, 5, {"b", "c"}}, {"b", hash, 6, {}}});
    Archive archive = Archive::Open(WriteArchive({{Manifest::EntryName, [&] {
        Text xml = written.ToXml();
        return Bytes(xml.View().begin(), xml.View().end());
    }()}}));
    Asset<Manifest> read = Finish(engine, archive.LoadAsync<Manifest>(Manifest::EntryName)).GetAsset();
    EXPECT_EQ(read->Names(), (Array<Text> {"a", "b"}));
    EXPECT_EQ(read->Hash("a"), hash);
    EXPECT_EQ(read->Size("b"), 6u);
    EXPECT_EQ(read->Needs("a"), (Array<Text> {"b", "c"}));
    EXPECT_FALSE(read->Hash("none").IsValid());
    for (const char* bad : {"", "<manifest version='2'/>", "<manifest version='1'><archive name='a' hash='12'/></manifest>"})
        EXPECT_THROW(Manifest::Parse(bad), FormatError) << bad;
}

TEST(BuiltIn, ComesFromAFolder) {
    TestEngine engine;
    TemporaryFolder folder;
    for (const char* name : {"setting/b.xml", "setting/a.xml", "setting2/c.xml"}) WriteFile(folder.Path + "/" + name, AsBytes(name));
    Archive before = BuiltIn::Files();
    BuiltIn::Use(Archive::OpenFolder(folder.Path, "Assets/Resources/"));
    EXPECT_EQ(BuiltIn::Load<TextAsset>("setting/b")->Text(), "setting/b.xml");
    EXPECT_EQ(FindAsset<TextAsset>("Assets/Resources/setting2/c.xml")->Text(), "setting2/c.xml");
    EXPECT_EQ(Finish(engine, BuiltIn::LoadAsync<TextAsset>("Setting/A")).GetAsset()->Text(), "setting/a.xml");
    EXPECT_EQ(BuiltIn::LoadAll<TextAsset>("setting").Count(), 2u);
    EXPECT_EQ(BuiltIn::LoadAll<TextAsset>("setting/a").Count(), 1u);
    EXPECT_FALSE(BuiltIn::Load<TextAsset>("setting"));
    BuiltIn::Use(before);
}
