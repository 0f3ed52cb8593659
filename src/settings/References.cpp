#include "settings/References.h"

#include "libs/utilities/Format.h"
#include "settings/GameSettingContext.h"

#include <map>
#include <unordered_set>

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

/// Of a number, a list or a text like "101/102". What is no number counts as -1, which no row has.
void AddNumbers(const TypeInfo& type, const void* value, std::vector<int64_t>& numbers) {
    if (type.Kind == TypeKind::Array) {
        const TypeInfo& item = type.Element();
        const NX::Items items = type.Ops->View(value);
        for (uint32_t i = 0; i < items.Count; ++i) AddNumbers(item, static_cast<const char*>(items.First) + i * item.Size, numbers);
    } else if (type.Kind == TypeKind::Text) {
        for (const Text& id : static_cast<const Text*>(value)->Replace("#", "/").Replace(";", "/").Split("/")) {
            int64_t number = 0;
            if (!id.IsEmpty()) numbers.push_back(TryParse(id, number) ? number : -1);
        }
    } else {
        WithNumber(type.Kind, [&](auto number) {
            std::memcpy(&number, value, sizeof number);
            numbers.push_back(static_cast<int64_t>(number));
        });
    }
}

std::vector<int64_t> NumbersIn(const void* row, const FieldInfo& field) {
    std::vector<int64_t> numbers;
    AddNumbers(field.Type(), ValueOf(row, field), numbers);
    return numbers;
}

bool IsAsset(std::string_view to) {
    return to.find('/') != to.npos;
}

bool Holds(const void* row, const TypeInfo& type, const Reference& reference) {
    const auto& [column, member] = reference.When;
    if (column.empty()) return true;
    const FieldInfo& field = FindColumn(type, column);
    const TypeInfo& kind = field.Type();
    if (kind.Kind == TypeKind::Text) return static_cast<const Text*>(ValueOf(row, field))->Contains(member);
    const Text name = MemberName(kind, ReadMember(kind, ValueOf(row, field)));
    const bool isOne = std::ranges::find(kind.Members, member, &MemberInfo::Name) != kind.Members.end();
    return isOne ? name == member : name.Contains(member);
}

/// Follows the references of all rows, and remembers where they lead.
class Check {
public:
    Check(GameSettingContext& tables, const std::function<bool(const Text&)>& hasAsset) : _tables(tables), _hasAsset(hasAsset) {}

    CheckedReference Follow(const PropertyMeta& table, const Reference& reference) {
        const TypeInfo& type = table.Row->Type();
        const FieldInfo& column = FindColumn(type, reference.Column);
        CheckedReference result {.Name = Format("{0}.{1} -> {2}", table.Name, reference.Column, reference.To)};
        for (const void* row : _tables.FindTable(type).Entries()) {
            if (!Holds(row, type, reference)) continue;
            const Array<Text> missing =
                IsAsset(reference.To) ? MissingAssets(row, column, reference.To) : MissingRows(row, column, reference.To);
            ++result.Uses;
            for (const Text& name : missing)
                result.Broken.Add(Format("{0}: {1} of {2} names {3}, which is missing.", table.Row->Files.front().FileName, column.FileName,
                                         table.Row->KeyText(row), name));
        }
        return result;
    }

private:
    GameSettingContext& _tables;
    const std::function<bool(const Text&)>& _hasAsset;
    std::map<std::string_view, std::unordered_set<int64_t>> _ids;  // by `Reference::To`
    std::map<Text, bool> _assets;

    const std::unordered_set<int64_t>& IdsOf(std::string_view to) {
        auto [known, isNew] = _ids.try_emplace(to);
        if (!isNew) return known->second;
        const std::string_view name = to.substr(0, to.find('.'));
        const std::span<const PropertyMeta> tables = _tables.Metas();
        const auto table = std::ranges::find(tables, name, &PropertyMeta::Name);
        if (table == tables.end()) throw KeyNotFound(Format("There is no table {0}.", name));
        const TypeInfo& type = table->Row->Type();
        const FieldInfo& key =
            name != to ? FindColumn(type, to.substr(name.size() + 1)) : (type.Fields.empty() ? type.Base() : type).Fields[0];
        for (const void* row : _tables.FindTable(type).Entries()) {
            for (int64_t id : NumbersIn(row, key)) known->second.insert(id);
        }
        return known->second;
    }

    Array<Text> MissingRows(const void* row, const FieldInfo& column, std::string_view to) {
        Array<Text> missing;
        for (int64_t id : NumbersIn(row, column)) {
            if (id != 0 && !IdsOf(to).contains(id)) missing.Add(Format("{0} in {1}", id, to));
        }
        return missing;
    }

    Array<Text> MissingAssets(const void* row, const FieldInfo& column, std::string_view to) {
        Array<Text> names;
        if (column.Type().Kind == TypeKind::Text) {
            names.Add(*static_cast<const Text*>(ValueOf(row, column)));
        } else {
            for (int64_t id : NumbersIn(row, column)) names.Add(id ? Format("{0}", id) : Text());
        }
        Array<Text> missing;
        for (const Text& name : names) {
            if (name.IsEmpty()) continue;
            Text path = (to.starts_with("Assets/") ? "" : "Assets/Bundles/") + Text(to).Replace("{0}", name);
            // A moving background is a template.
            if (name.StartsWith("BackgroundPreafab") || name.StartsWith("BackgroundTemplate")) path = path.Replace(".png", ".xml");
            const auto [known, isNew] = _assets.try_emplace(path);
            if (isNew) known->second = _hasAsset(path);
            if (!known->second) missing.Add(path);
        }
        return missing;
    }
};

}  // namespace

RowReferences::RowReferences(const TypeInfo& row, std::initializer_list<Reference> references) {
    Declared()[&row] = references;
}

Array<CheckedReference> CheckReferences(GameSettingContext& tables, const std::function<bool(const Text& path)>& hasAsset) {
    Check check(tables, hasAsset);
    Array<CheckedReference> results;
    for (const PropertyMeta& table : tables.Metas()) {
        for (const Reference& reference : Declared()[&table.Row->Type()]) results.Add(check.Follow(table, reference));
    }
    return results;
}

}  // namespace game
