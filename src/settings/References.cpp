/*
 * Checks that what table rows name exists, as a row of another table or as an asset.
 * `RowReferences` objects put their declarations into one map by row type, and
 * `FindBrokenReferences` later goes through the registry's tables and has a `Check` follow each
 * declaration. The names in a column are gathered row by row, limited by the condition, and then
 * looked up among the target's ids or asked of `hasAsset`. A missing target becomes a line of the
 * report, while a mistake in a declaration throws. Load the tables first, because a run collects
 * the ids of a target just once.
 */
#include "settings/References.h"

#include "libs/utilities/Format.h"
#include "settings/GameSettingContext.h"

#include <map>
#include <set>

namespace game {

namespace {

std::map<const TypeInfo*, std::vector<Reference>>& Declared() {
    // Made at the first call, so static `RowReferences` objects in other source files can register
    // in whatever order they are constructed.
    static std::map<const TypeInfo*, std::vector<Reference>> references;
    return references;
}

const FieldInfo& FindColumn(const TypeInfo& row, std::string_view name) {
    const FieldInfo* field = row.FindField(name);
    if (!field) throw KeyNotFound(Format("{0} has no column {1}.", row.Name, name));
    return *field;
}

/// What the "*" of `column` stands for in each column that fits. One empty text if it has no "*".
std::vector<Text> FindStars(const TypeInfo& row, std::string_view column) {
    const size_t star = column.find('*');
    if (star == column.npos) return {""};
    const std::string_view start = column.substr(0, star), end = column.substr(star + 1);
    std::vector<Text> found;
    for (const FieldInfo& field : row.Fields) {
        // The name must be longer than both parts together, so the star stands for at least one
        // character and the parts cannot overlap. For "Hero_*_Id", "Hero_12_Id" gives "12", but
        // "Hero__Id" does not fit.
        if (field.Name.size() <= start.size() + end.size() || !field.Name.starts_with(start) || !field.Name.ends_with(end)) continue;
        found.push_back(field.Name.substr(start.size(), field.Name.size() - start.size() - end.size()));
    }
    if (found.empty()) throw KeyNotFound(Format("{0} has no column {1}.", row.Name, column));
    return found;
}

/// What a column has in one row: its value, or the entries of its list.
struct Cell {
    const TypeInfo& Type;
    NX::Items Entries;

    // The entries are known only as raw memory, so the step is the size that the type information
    // gives.
    const void* operator[](uint32_t entry) const { return static_cast<const char*>(Entries.First) + entry * Type.Size; }
};

Cell CellOf(const void* row, const FieldInfo& column) {
    const TypeInfo& type = column.Type();
    void* value = static_cast<char*>(const_cast<void*>(row)) + column.Offset;
    // A single value becomes a list of one entry, so callers can use the same loop for both kinds
    // of column.
    return type.Kind == TypeKind::Array ? Cell {type.Element(), type.Ops->View(value)} : Cell {type, {value, 1}};
}

/// The `When` of a reference.
class Condition {
public:
    Condition() = default;
    Condition(const TypeInfo& row, const Reference& reference, const Text& star) : _member(reference.When.second) {
        if (reference.When.first.empty()) return;
        // The star has the same text here as in the column of the reference. "Hero_2_Id" is thus
        // decided by "Hero_2_Type" and not by the type of another hero.
        _column = &FindColumn(row, Text(reference.When.first).Replace("*", star));
        _isList = _column->Type().Kind == TypeKind::Array;
        const TypeInfo& type = _isList ? _column->Type().Element() : _column->Type();
        // A text that is exactly the name of a member means that member alone. With members `Item`
        // and `ItemBox`, "Item" fits only the first, whereas "Box" is no whole name and fits each
        // member that contains it.
        _isWhole = std::ranges::find(type.Members, _member, &MemberInfo::Name) != type.Members.end();
        const auto fits = [&](const MemberInfo& member) { return member.Name.find(_member) != member.Name.npos; };
        // A condition that no member can meet would silently turn the reference off, so it throws.
        // Text columns are exempt, as their values are not listed in the type.
        if (type.Kind != TypeKind::Text && !std::ranges::any_of(type.Members, fits))
            throw KeyNotFound(Format("{0} of {1} is never {2}.", _column->Name, row.Name, _member));
    }

    bool Holds(const void* row, uint32_t entry) const {
        if (!_column) return true;
        const Cell cell = CellOf(row, *_column);
        // A list decides entry by entry, a single value decides for the whole row. If the deciding
        // list is shorter, the entries beyond its end do not hold and are not checked.
        const uint32_t deciding = _isList ? entry : 0;
        if (deciding >= cell.Entries.Count) return false;
        if (cell.Type.Kind == TypeKind::Text) return static_cast<const Text*>(cell[deciding])->Contains(_member);
        const Text name = MemberName(cell.Type, ReadMember(cell.Type, cell[deciding]));
        return _isWhole ? name == _member : name.Contains(_member);
    }

private:
    const FieldInfo* _column = nullptr;
    std::string_view _member;
    bool _isList = false, _isWhole = false;
};

/// Adds what a number or a text names. A text can hold several names with any of the `separators` between them.
void AddNames(const TypeInfo& type, const void* value, std::string_view separators, Array<Text>& names) {
    if (type.Kind == TypeKind::Text) {
        std::string_view rest = *static_cast<const Text*>(value);
        while (!rest.empty()) {
            // The last name has no separator after it, so `min` ends it at the end of the text.
            // The same care below keeps `remove_prefix` in range. With "/#;" as separators,
            // "12//0;7" adds 12 and 7: the empty part and the 0 name nothing.
            const size_t end = std::min(rest.find_first_of(separators), rest.size());
            if (const std::string_view name = rest.substr(0, end); !name.empty() && name != "0") names.Add(name);
            rest.remove_prefix(std::min(end + 1, rest.size()));
        }
    } else {
        WithNumber(type.Kind, [&](auto number) {
            // `number` comes in with the type that belongs to the kind, and the copy fills it from
            // the raw memory of the row.
            std::memcpy(&number, value, sizeof number);
            if (number != 0) names.Add(Format("{0}", number));
        });
    }
}

Array<Text> NamesIn(const void* row, const FieldInfo& column, std::string_view separators, const Condition& condition = {}) {
    Array<Text> names = Empty;
    const Cell cell = CellOf(row, column);
    for (uint32_t i = 0; i < cell.Entries.Count; ++i) {
        // Passes the index on, so that of two parallel lists each entry is decided by its partner.
        if (condition.Holds(row, i)) AddNames(cell.Type, cell[i], separators, names);
    }
    return names;
}

const FieldInfo& KeyColumn(const TypeInfo& row) {
    // The first column is the key. A row class without fields of its own has it in its base.
    return (row.Fields.empty() ? row.Base() : row).Fields[0];
}

/// The key of a row as the file writes it. There, members of enumerations have other names.
Text KeyInFile(const RowClass& table, const void* row) {
    const Cell key = CellOf(row, KeyColumn(table.Type()));
    const MemberInfo* member = key.Type.FindMember(ReadMember(key.Type, key[0]));
    // A key that is no member of an enumeration, such as a plain number, gets its text from the
    // table.
    return member ? Text(member->FileName) : table.KeyText(row);
}

Text FilesOf(const RowClass& row, std::string_view between) {
    Text files;
    for (const auto& file : row.Files) files += (files.IsEmpty() ? Text() : Text(between)) + Text(file.FileName);
    return files;
}

// One run over the declarations. It remembers the ids of each target and the answer for each asset
// path, so many rows can name the same thing at the cost of one lookup. It holds the registry and
// `hasAsset` by reference, so both must outlive it.
class Check {
public:
    Check(GameSettingContext& tables, const std::function<bool(const Text&)>& hasAsset) : _tables(tables), _hasAsset(hasAsset) {}

    void Follow(const RowClass& table, const Reference& reference) {
        const TypeInfo& type = table.Type();
        for (const Text& star : FindStars(type, reference.Column)) {
            const FieldInfo& column = FindColumn(type, Text(reference.Column).Replace("*", star));
            const Condition condition(type, reference, star);
            const bool isAsset = reference.To.find('/') != reference.To.npos;
            for (const void* row : _tables.FindTable(type).Entries()) {
                // A "/" or "#" can be part of an asset's name, so only ";" separates there.
                // Between ids of rows all three separate: "12#3" is two ids for a table, but one
                // name for an asset.
                const Array<Text> names = NamesIn(row, column, isAsset ? ";" : "/#;", condition);
                for (const Text& fault : isAsset ? FindMissingAssets(names, reference.To) : FindMissingRows(names, reference.To))
                    _report += Format("{0}: {1} of {2} names {3}\n", FilesOf(table, " or "), column.FileName, KeyInFile(table, row), fault);
            }
        }
    }

    const Text& Report() const { return _report; }

private:
    struct Target {
        Text Lacks;  // "shop.xml lacks"
        std::set<Text> Ids;
    };

    GameSettingContext& _tables;
    const std::function<bool(const Text&)>& _hasAsset;
    std::map<std::string_view, Target> _targets;  // by `Reference::To`
    std::map<Text, bool> _assets;
    Text _report;

    const Target& TargetOf(std::string_view to) {
        // The entries of a map stay in place when others are added, so the returned reference
        // remains valid. The key is only a view of `Reference::To`, whose text must outlive this
        // map.
        auto [known, isNew] = _targets.try_emplace(to);
        if (!isNew) return known->second;
        const std::string_view name = to.substr(0, to.find('.'));
        const std::span<const PropertyMeta> tables = _tables.Metas();
        const auto table = std::ranges::find(tables, name, &PropertyMeta::Name);
        if (table == tables.end()) throw KeyNotFound(Format("There is no table {0}.", name));
        const TypeInfo& type = table->Row->Type();
        // "VIP.GroupId" splits into the table "VIP" and the column "GroupId". Without a dot,
        // `name` equals `to` and the key column serves.
        const FieldInfo& key = name != to ? FindColumn(type, to.substr(name.size() + 1)) : KeyColumn(type);
        Target& target = known->second;
        // The end of the message is built once for the target: "shop.xml lacks", or "a.xml and
        // b.xml lack" for a table with two files.
        target.Lacks = FilesOf(*table->Row, " and ") + (table->Row->Files.size() > 1 ? " lack" : " lacks");
        if (name != to) target.Lacks += Format(" as a {0}", key.FileName);
        for (const void* row : _tables.FindTable(type).Entries()) {
            // Ids pass through the same conversion as the names that are looked up, so the number
            // 12 in one table matches the text "12" in another. A list adds each of its entries.
            for (const Text& id : NamesIn(row, key, ";")) target.Ids.insert(id);
        }
        return target;
    }

    Array<Text> FindMissingRows(const Array<Text>& names, std::string_view to) {
        Array<Text> missing = Empty;
        const Target& target = TargetOf(to);
        for (const Text& id : names) {
            if (!target.Ids.contains(id)) missing.Add(Format("{0}, which {1}.", id, target.Lacks));
        }
        return missing;
    }

    Array<Text> FindMissingAssets(const Array<Text>& names, std::string_view to) {
        Array<Text> missing = Empty;
        for (const Text& name : names) {
            // For "Icons/{0}.png" the name "sword" gives "Assets/Bundles/Icons/sword.png".
            Text path = (to.starts_with("Assets/") ? "" : "Assets/Bundles/") + Text(to).Replace("{0}", name);
            // A moving background is a template.
            if (name.StartsWith("BackgroundPreafab") || name.StartsWith("BackgroundTemplate")) path = path.Replace(".png", ".xml");
            // Keyed by the finished path, so `hasAsset` is asked once even if different columns
            // lead there.
            const auto [known, isNew] = _assets.try_emplace(path);
            if (isNew) known->second = _hasAsset(path);
            if (known->second) continue;
            // With a "#" the message names the atlas before it as what lacks the sprite. Otherwise
            // it names the whole path.
            const Array<Text> halves = path.Split("#");
            missing.Add(Format(halves.Count() > 1 ? "{0}, which {1} lacks." : "{0}, but there is no {1}.", name, halves.First()));
        }
        return missing;
    }
};

}  // namespace

RowReferences::RowReferences(const TypeInfo& row, std::initializer_list<Reference> references) {
    // Replaces the list of the row class and does not add to it. A declaration in a header runs
    // once for each source file that includes it, and adding would then repeat lines of the
    // report.
    Declared()[&row] = references;
}

Text FindBrokenReferences(GameSettingContext& tables, const std::function<bool(const Text& path)>& hasAsset) {
    Check check(tables, hasAsset);
    for (const PropertyMeta& table : tables.Metas()) {
        // A table without declarations gets an empty list here, so nothing is followed.
        for (const Reference& reference : Declared()[&table.Row->Type()]) check.Follow(*table.Row, reference);
    }
    return check.Report();
}

}  // namespace game
