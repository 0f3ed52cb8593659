#pragma once

#include "settings/Prelude.h"

#include <functional>

namespace game {

class GameSettingContext;

/// What the values of a column name: rows of a table, or assets. 0 and an empty text name nothing.
struct Reference {
    /// Can have a "*" for the part in which the names of several columns differ: "Hero_*_Id".
    std::string_view Column;
    /// A table, whose rows are found by their key or by the column after a dot ("VIP.GroupId"). With a "/" it is the path of an asset, in
    /// which "{0}" is the value. That lies below "Assets/Bundles/" unless the path begins with "Assets/". A "#" precedes a sprite of an
    /// atlas; a path that ends in "/" is a folder.
    std::string_view To;
    /// Limits the reference to rows in which this column has this value, or one whose name contains the text. If both columns are lists,
    /// each entry decides about the one with the same index.
    std::pair<std::string_view, std::string_view> When {};
};

/// Made by ROW_REFERENCES.
struct RowReferences {
    RowReferences(const TypeInfo& row, std::initializer_list<Reference> references);
};

/// Checks all references. Returns a line for each missing row or asset that a table names. `hasAsset` gets full paths. Throws `KeyNotFound`
/// when a reference itself names an unknown table, column or member.
Text FindBrokenReferences(GameSettingContext& tables, const std::function<bool(const Text& path)>& hasAsset);

}  // namespace game

/// Declares the references of a row class, beside its ROW_FIELDS. Tests and the packer check them.
///
///     ROW_REFERENCES(ShopSetting, {"ShopTabId", "ShopTab"}, {"Parameter1", "Item", {"Effect", "GiveItem"}})
#define ROW_REFERENCES(Class, ...) static const ::game::RowReferences k##Class##References(TypeOf<Class>(), {__VA_ARGS__});
