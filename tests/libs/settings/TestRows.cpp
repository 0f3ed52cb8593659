/*
 * Ties the test types to their spelling in files, such as 一般 for Plain and `part` for Parts, and
 * registers the five tables. ItemRow::Loads is left out on purpose of the field list, so it is
 * neither written nor read.
 */
#include "tests/libs/settings/TestRows.h"

namespace tables_test {

ENUM_NAMES("Test.Kind", Kind, As("一般", Plain), Rare)
FLAG_NAMES("Test.Places", Places, None, As("左", Left), As("右", Right))
ROW_FIELDS("Test.ItemRow", ItemRow, As("id", Id), Name, ItemKind, Where, Weight, Open, Price, Big, As("part", Parts), Notes)
ROW_FIELDS("Test.PlaceRow", PlaceRow, Id, Place)
ROW_FIELDS("Test.WaveRow", WaveRow, Group, Wave)
ROW_FIELDS("Test.EarlyRow", EarlyRow, Id)

SETTING_TABLE_LIST(Tables, items, Zitems, Places, Waves, Zulu)

void Load(SettingContext& context, const std::map<std::string_view, std::string_view>& files) {
    context.LoadFromXmlFiles([&](const LoadXmlFileStep& step) {
        auto file = files.find(step.FileName);
        step.LoadXml(file == files.end() ? "<root/>" : file->second);
    });
}

}  // namespace tables_test
