#pragma once

#include "settings/Prelude.h"

#include <functional>

namespace game {

class GameSettingContext;

/// A column that leads elsewhere: its numbers name rows of the table `To`, by their key or by the column behind a dot ("VIP.GroupId").
/// With a "/" in it, `To` is the path of an asset that the column's texts complete, below "Assets/Bundles/" unless it is whole; behind a
/// "#" stands a sprite of an atlas, and a path that ends in "/" is a folder. 0 and an empty text lead nowhere. `When` names a column of the
/// same row and the member for which this holds, or what the names of several members share; when both are lists, each entry decides about
/// the one at its place. A "*" stands for what the names of several columns differ in, "Hero_*_Id".
struct Reference {
    std::string_view Column, To;
    std::pair<std::string_view, std::string_view> When {};
};

/// Made by ROW_REFERENCES.
struct RowReferences {
    RowReferences(const TypeInfo& row, std::initializer_list<Reference> references);
};

/// Follows all of them, and gives a line for each row that names what is missing. `hasAsset` is asked for whole paths. Throws `KeyNotFound`
/// for a reference that speaks of a table, column or member that there isn't.
Text FindBrokenReferences(GameSettingContext& tables, const std::function<bool(const Text& path)>& hasAsset);

}  // namespace game

/// Beside the ROW_FIELDS of the class. Tests and the packer follow each of them.
///
///     ROW_REFERENCES(ShopSetting, {"ShopTabId", "ShopTab"}, {"Parameter1", "Item", {"Effect", "GiveItem"}})
#define ROW_REFERENCES(Class, ...) static const ::game::RowReferences k##Class##References(TypeOf<Class>(), {__VA_ARGS__});
