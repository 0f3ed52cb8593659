#include "engine/template/DataAsset.h"

#include "engine/template/FieldReader.h"
#include "libs/utilities/Format.h"

namespace engine {

struct DataAsset::Source {
    explicit Source(const AssetFile& file) : File(file), Xml(File) {}

    AssetFile File;
    XmlFile Xml;
};

const AssetKind DataAsset::Kind {"DataAsset", ".data", &DataAsset::Decode, &DataAsset::Finish};

AnyAsset DataAsset::Decode(const AssetFile& file) {
    auto asset = std::make_shared<DataAsset>();
    asset->_source = std::make_shared<Source>(file);
    FieldReader::WantAssets(asset->_source->Xml.Root(), file);
    return asset;
}

void DataAsset::Finish(AssetObject& asset) {
    auto& self = static_cast<DataAsset&>(asset);
    auto source = std::exchange(self._source, nullptr);
    pugi::xml_node root = source->Xml.Root();
    const TypeInfo* type = FindRecord(root.name());
    if (!type) source->Xml.Fail(root, Format("there is no record \"{0}\".", root.name()));
    self._record = AnyRef::Make(*type);
    FieldReader(source->Xml, {.File = self.Path}).ReadRecord(root, {self._record.Address(), type});
}

}  // namespace engine
