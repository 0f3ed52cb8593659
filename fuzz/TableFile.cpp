#include "Tables.h"
#include "libs/settings/XmlSettingSerializer.h"

/// Tables that can be loaded can be written, too, and then load as the same.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    auto load = [](fuzz::Tables& tables, std::string_view xml) {
        tables.LoadFromXmlFiles([&](const LoadXmlFileStep& step) { step.LoadXml(xml); });
        return XmlSettingSerializer(TypeOf<fuzz::Row>()).WriteXml(tables.Groups.Entries(), "row");
    };
    fuzz::Tables tables, again;
    Text written;
    try {
        written = load(tables, {reinterpret_cast<const char*>(data), size});
    } catch (const Error&) {
        return 0;
    }
    if (load(again, written) != written) __builtin_trap();
    return 0;
}
