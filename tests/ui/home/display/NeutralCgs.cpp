#include "core/assets/AssetLoader.h"
#include "engine/assets/FileSource.h"
#include "tests/driver/SampleContent.h"
#include "tests/ui/home/display/Stored.h"

namespace game {

namespace {

constexpr std::string_view kCg = R"(<RigView file="Assets/Bundles/LoadData/HCG/Pond/Pond.rig"/>)";
constexpr std::string_view kStory = R"(<root>
        <dialog_show id="1" show_type="InsertDynamicCG" parameter1="Pond"/>
        <dialog_show id="2" show_type="InsertDynamicCG" parameter1="Pond2"/></root>)";
constexpr std::pair<const char*, std::string_view> kFiles[] {
    {"Assets/Bundles/LoadData/HCG/Pond/Pond.rig", R"(<rig>
        <bone name="Water"/><bone name="Raft" parent="Water" at="0 110"/>
        <plate bone="Water" size="700 200" color="#4A90C2"/><plate bone="Raft" size="180 30" color="#A9744A"/>
        <animation name="rest" seconds="1"><key bone="Raft" turn="0 0"/></animation>
        <animation name="rock" seconds="1"><key bone="Raft" turn="0 0; 0.5 8; 1 0"/></animation></rig>)"},
    {"Assets/Bundles/LoadData/HCG/Pond/Pond.xml", kCg},
    {"Assets/Bundles/LoadData/HCG/Pond2/Pond2.xml", kCg},
    {"Assets/Bundles/LoadData/HCG_Thumbnail/Pond/Pond.spriteatlas",
     R"(<atlas><blank name="pond_0101" size="32 18"/><blank name="pond_0102" size="32 18"/></atlas>)"},
    {"Assets/DialogXml/en/777/dialog_show.xml", kStory},
    {"Assets/DialogXml/tw/777/dialog_show.xml", kStory},
    {"Assets/DialogXml/jp/777/dialog_show.xml", kStory},
};

class WithCgs final : public FileSource {
public:
    WithCgs() {
        for (const auto& file : kFiles) _paths.Add(file.first);
        _paths.AddRange(_content->Paths());
    }
    Bytes Read(uint32_t index) const override {
        if (index >= std::size(kFiles)) return _content->Read(index - uint32_t(std::size(kFiles)));
        return Bytes(kFiles[index].second.begin(), kFiles[index].second.end());
    }

private:
    std::shared_ptr<FileSource> _content = SampleContent("Assets/", "Assets/Resources/");
};

}  // namespace

void MountNeutralCgs() {
    static const Archive& files = *new Archive(Archive::Open(std::make_shared<WithCgs>()));
    AssetLoader::Mount(files);
}

}  // namespace game
