#include "settings/References.h"

#include "libs/utilities/Format.h"
#include "settings/GameSettingContext.h"

#include <map>
#include <set>

namespace game {

namespace {

std::map<const TypeInfo*, std::vector<Reference>>& Declared() {
    static std::map<const TypeInfo*, std::vector<Reference>> references;
    return references;
}

const void* ValueOf(const void* row, const FieldInfo& field) {
    return static_cast<const char*>(row) + field.Offset;
}

const FieldInfo& FindColumn(const TypeInfo& row, std::string_view name) {
    const FieldInfo* field = row.FindField(name);
    if (!field) throw KeyNotFound(Format("{0} has no column {1}.", row.Name, name));
    return *field;
}

/// What stands for the "*" of a reference in each column that it means; one empty text when it has none.
std::vector<Text> FindStars(const TypeInfo& row, std::string_view column) {
    const size_t star = column.find('*');
    if (star == column.npos) return {""};
    const std::string_view start = column.substr(0, star), end = column.substr(star + 1);
    std::vector<Text> found;
    for (const FieldInfo& field : row.Fields) {
        if (field.Name.size() <= start.size() + end.size() || !field.Name.starts_with(start) || !field.Name.ends_with(end)) continue;
        found.push_back(field.Name.substr(start.size(), field.Name.size() - start.size() - end.size()));
    }
    if (found.empty()) throw KeyNotFound(Format("{0} has no column {1}.", row.Name, column));
    return found;
}

/// What a number, a text or a list of them names. Texts may hold several, with one of the separators between them.
void AddNames(const TypeInfo& type, const void* value, std::string_view separators, Array<Text>& names) {
    if (type.Kind == TypeKind::Array) {
        const TypeInfo& item = type.Element();
        const NX::Items items = type.Ops->View(value);
        for (uint32_t i = 0; i < items.Count; ++i) AddNames(item, static_cast<const char*>(items.First) + i * item.Size, separators, names);
    } else if (type.Kind == TypeKind::Text) {
        std::string_view rest = *static_cast<const Text*>(value);
        while (!rest.empty()) {
            const size_t end = std::min(rest.find_first_of(separators), rest.size());
            if (const std::string_view name = rest.substr(0, end); !name.empty() && name != "0") names.Add(name);
            rest.remove_prefix(std::min(end + 1, rest.size()));
        }
    } else {
        WithNumber(type.Kind, [&](auto number) {
            std::memcpy(&number, value, sizeof number);
            if (number != 0) names.Add(Format("{0}", number));
        });
    }
}

Array<Text> NamesIn(const void* row, const FieldInfo& field, std::string_view separators) {
    Array<Text> names = Empty;
    AddNames(field.Type(), ValueOf(row, field), separators, names);
    return names;
}

Text FilesOf(const RowClass& row, std::string_view between) {
    Text files;
    for (const auto& file : row.Files) files += (files.IsEmpty() ? Text() : Text(between)) + Text(file.FileName);
    return files;
}

/// The rows for which a reference holds.
class Condition {
public:
    Condition(const TypeInfo& row, const Reference& reference, const Text& star) : _member(reference.When.second) {
        if (reference.When.first.empty()) return;
        _column = &FindColumn(row, Text(reference.When.first).Replace("*", star));
        const auto members = _column->Type().Members;
        _isWhole = std::ranges::find(members, _member, &MemberInfo::Name) != members.end();
        if (!members.empty() &&
            !std::ranges::any_of(members, [&](const MemberInfo& member) { return member.Name.find(_member) != member.Name.npos; }))
            throw KeyNotFound(Format("{0} of {1} is never {2}.", _column->Name, row.Name, _member));
    }

    bool Holds(const void* row) const {
        if (!_column) return true;
        const TypeInfo& type = _column->Type();
        if (type.Kind == TypeKind::Text) return static_cast<const Text*>(ValueOf(row, *_column))->Contains(_member);
        const Text name = MemberName(type, ReadMember(type, ValueOf(row, *_column)));
        return _isWhole ? name == _member : name.Contains(_member);
    }

private:
    const FieldInfo* _column = nullptr;
    std::string_view _member;
    bool _isWhole = false;
};

class Check {
public:
    Check(GameSettingContext& tables, const std::function<bool(const Text&)>& hasAsset) : _tables(tables), _hasAsset(hasAsset) {}

    void Follow(const RowClass& table, const Reference& reference) {
        const TypeInfo& type = table.Type();
        for (const Text& star : FindStars(type, reference.Column)) {
            const FieldInfo& column = FindColumn(type, Text(reference.Column).Replace("*", star));
            const Condition condition(type, reference, star);
            for (const void* row : _tables.FindTable(type).Entries()) {
                if (!condition.Holds(row)) continue;
                for (const Text& fault : reference.To.find('/') != reference.To.npos ? FindMissingAssets(row, column, reference.To)
                                                                                     : FindMissingRows(row, column, reference.To))
                    _report += Format("{0}: {1} of {2} names {3}\n", FilesOf(table, " or "), column.FileName, table.KeyText(row), fault);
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
        auto [known, isNew] = _targets.try_emplace(to);
        if (!isNew) return known->second;
        const std::string_view name = to.substr(0, to.find('.'));
        const std::span<const PropertyMeta> tables = _tables.Metas();
        const auto table = std::ranges::find(tables, name, &PropertyMeta::Name);
        if (table == tables.end()) throw KeyNotFound(Format("There is no table {0}.", name));
        const TypeInfo& type = table->Row->Type();
        const FieldInfo& key =
            name != to ? FindColumn(type, to.substr(name.size() + 1)) : (type.Fields.empty() ? type.Base() : type).Fields[0];
        Target& target = known->second;
        target.Lacks = FilesOf(*table->Row, " and ") + (table->Row->Files.size() > 1 ? " lack" : " lacks");
        if (name != to) target.Lacks += Format(" as a {0}", key.FileName);
        for (const void* row : _tables.FindTable(type).Entries()) {
            for (const Text& id : NamesIn(row, key, ";")) target.Ids.insert(id);
        }
        return target;
    }

    Array<Text> FindMissingRows(const void* row, const FieldInfo& column, std::string_view to) {
        Array<Text> missing = Empty;
        const Target& target = TargetOf(to);
        for (const Text& id : NamesIn(row, column, "/#;")) {
            if (!target.Ids.contains(id)) missing.Add(Format("{0}, which {1}.", id, target.Lacks));
        }
        return missing;
    }

    Array<Text> FindMissingAssets(const void* row, const FieldInfo& column, std::string_view to) {
        Array<Text> missing = Empty;
        for (const Text& name : NamesIn(row, column, ";")) {
            Text path = (to.starts_with("Assets/") ? "" : "Assets/Bundles/") + Text(to).Replace("{0}", name);
            // A moving background is a template.
            if (name.StartsWith("BackgroundPreafab") || name.StartsWith("BackgroundTemplate")) path = path.Replace(".png", ".xml");
            const auto [known, isNew] = _assets.try_emplace(path);
            if (isNew) known->second = _hasAsset(path);
            if (known->second) continue;
            const Array<Text> halves = path.Split("#");
            missing.Add(Format(halves.Count() > 1 ? "{0}, which {1} lacks." : "{0}, but there is no {1}.", name, halves.First()));
        }
        return missing;
    }
};

}  // namespace

RowReferences::RowReferences(const TypeInfo& row, std::initializer_list<Reference> references) {
    Declared()[&row] = references;
}

Text FindBrokenReferences(GameSettingContext& tables, const std::function<bool(const Text& path)>& hasAsset) {
    Check check(tables, hasAsset);
    for (const PropertyMeta& table : tables.Metas()) {
        for (const Reference& reference : Declared()[&table.Row->Type()]) check.Follow(*table.Row, reference);
    }
    return check.Report();
}

}  // namespace game
