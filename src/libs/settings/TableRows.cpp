/*
 * Stores the rows of a table in raw memory blocks and finds them by key through a hash table with
 * open addressing. Rows are at first only made, in `_blocks` and `_made`; `AddRange` then runs the
 * load check and puts those that pass into `_rows` and, if the class has a key, into `_groups` and
 * `_slots`. A slot gives the number of a group and the group gives a range of `_rows`, which is
 * the path a lookup takes. Rows that are dropped or forgotten stay in their block until the
 * destructor. `SettingTable` answers from the rows given to it last, and as empty before that.
 */
#include "libs/settings/TableRows.h"

#include "libs/settings/Zip.h"

#include <bit>

namespace NX::Settings {

namespace {

uint64_t Hash(PackedKey key) noexcept {
    uint64_t hash = static_cast<uint64_t>(key) * 0x9E3779B97F4A7C15 ^ static_cast<uint64_t>(key >> 64) * 0xC2B2AE3D27D4EB4F;
    // `Slot` takes only the low bits, so the high ones are folded into them.
    return hash ^ hash >> 32;
}

}  // namespace

TableRows::~TableRows() {
    const TypeInfo& type = _class.Type();
    for (const Block& block : _blocks) {
        // Only the first `Count` places hold constructed rows; the rest up to `Capacity` is raw
        // memory.
        for (uint32_t i = 0; i < block.Count; ++i) type.Ops->Destroy(block.Memory + size_t {i} * type.Size);
        ::operator delete(block.Memory, std::align_val_t(type.Align));
    }
}

void TableRows::Reserve(size_t count) {
    const TypeInfo& type = _class.Type();
    if (!count) return;
    // Grows the list first, so that the `push_back` below cannot throw and lose the new memory.
    _blocks.reserve(_blocks.size() + 1);
    char* memory = static_cast<char*>(::operator new(count * type.Size, std::align_val_t(type.Align)));
    _blocks.push_back({memory, 0, static_cast<uint32_t>(count)});
    _made.reserve(_made.size() + count);
}

void* TableRows::Make() {
    // Each new block is as large as all rows pending so far: 16, 16, 32, 64 and so on. Earlier
    // blocks never move, so row pointers stay valid.
    if (_blocks.empty() || _blocks.back().Count == _blocks.back().Capacity) Reserve(std::max<size_t>(16, _made.size()));
    Block& block = _blocks.back();
    const TypeInfo& type = _class.Type();
    void* row = block.Memory + size_t {block.Count} * type.Size;
    type.Ops->Construct(row);
    // Counted only after construction, so a row whose constructor throws is not destroyed later.
    ++block.Count;
    _made.push_back(row);
    return row;
}

char* TableRows::MakeRoom(uint32_t count) {
    if (!count) return nullptr;
    // Opens a block of its own even if the last one has room, since the rows have to lie side by
    // side.
    Reserve(count);
    Block& block = _blocks.back();
    for (size_t size = _class.Type().Size; block.Count < count; ++block.Count) _made.push_back(block.Memory + block.Count * size);
    return block.Memory;
}

// Needs a row made since the last `AddRange`, and that row must be the last one of the last block.
void TableRows::Unmake() noexcept {
    _class.Type().Ops->Destroy(_made.back());
    _made.pop_back();
    --_blocks.back().Count;
}

bool TableRows::Check(void* row) const {
    auto name = [&] {
        const std::string_view type = _class.Type().Name;
        return Format("type = {0}, index = {1}", type.substr(type.find_last_of(".+") + 1), _class.KeyText ? _class.KeyText(row) : Text());
    };
    try {
        return _class.OnLoadFinished(row);
    } catch (const TableError& error) {
        throw TableError(error.Message(), name() + (error.English().IsEmpty() ? Text("") : ": " + error.English()));
    } catch (const std::exception&) {
        // Keeps the first exception nested in the one that names the row.
        std::throw_with_nested(InvalidOperation("{ " + name() + " }"));
    }
}

void TableRows::AddRange() {
    // Takes the pending rows away first, so that a call that throws does not leave them for the
    // next one.
    std::vector<void*> rows = std::move(_made);
    _made.clear();
    _rows.reserve(_rows.size() + rows.size());
    if (!_class.Key) {
        for (void* row : rows) {
            if (Check(row)) _rows.push_back(row);
        }
    } else if (_class.IsGrouped) {
        AddGrouped(rows);
    } else {
        AddIndexed(rows);
    }
    if (_class.Less) Sort();
}

void TableRows::AddIndexed(std::span<void* const> rows) {
    // Done once before the loop: `Slot` needs a free slot to end its search, and a rebuild would
    // invalidate the slot pointers.
    ReserveIndex(_groups.size() + rows.size());
    for (void* row : rows) {
        if (!Check(row)) continue;
        PackedKey key = _class.Key(row);
        uint32_t* slot = Slot(key);
        // The rows before the repeated one have already been added.
        if (*slot) ThrowRepeated(row);
        _groups.push_back({key, static_cast<uint32_t>(_rows.size()), 1});
        _rows.push_back(row);
        *slot = static_cast<uint32_t>(_groups.size());
    }
}

void TableRows::AddGrouped(std::span<void* const> rows) {
    std::vector<std::pair<uint32_t, void*>> kept;  // with the number of their group, counted from 1
    kept.reserve(rows.size());
    for (void* row : rows) {
        if (Check(row)) kept.push_back({0, row});
    }

    // New groups stand in the order of their first rows. A row of a group from an earlier call is an error: no new group begins
    // after it, and the groups before it are completed.
    ReserveIndex(_groups.size() + kept.size());
    // Group numbers up to `old` come from earlier calls. For keys A, B, A in an empty table, the
    // groups become A with First 0 and Count 2, and B with First 2 and Count 1, so the rows end up
    // as A, A, B.
    const uint32_t old = GroupCount();
    const void* repeated = nullptr;
    for (auto& [group, row] : kept) {
        PackedKey key = _class.Key(row);
        uint32_t* slot = Slot(key);
        if (*slot && *slot <= old && !repeated) repeated = row;
        if (!*slot && !repeated) {
            _groups.push_back({key, 0, 0});
            *slot = GroupCount();
        }
        group = *slot;
        if (group > old) ++_groups[group - 1].Count;
    }

    uint32_t next = static_cast<uint32_t>(_rows.size());
    for (uint32_t i = old; i < GroupCount(); ++i) {
        _groups[i].First = next;
        next += _groups[i].Count;
        // Starts again from 0 as the fill position, and is back at the full count after the loop
        // below.
        _groups[i].Count = 0;
    }
    _rows.resize(next);
    for (auto [group, row] : kept) {
        // Also skips number 0, the rows whose group was not begun because a repeated one came
        // before.
        if (group <= old) continue;
        Group& to = _groups[group - 1];
        _rows[to.First + to.Count] = row;
        ++to.Count;
    }
    if (repeated) ThrowRepeated(repeated);
}

void TableRows::Sort() {
    std::ranges::sort(_groups, [&](const Group& a, const Group& b) { return _class.Less(_rows[a.First], _rows[b.First]); });
    std::vector<const void*> sorted;
    for (Group& group : _groups) {
        sorted.push_back(_rows[group.First]);
        group.First = static_cast<uint32_t>(sorted.size()) - 1;
    }
    _rows = std::move(sorted);
    // Sorting has changed the group numbers, and only an empty index makes `ReserveIndex` build it
    // anew.
    _slots.clear();
    ReserveIndex(_groups.size());
}

void TableRows::ThrowRepeated(const void* row) const {
    throw ArgumentError(Format("An item with the same key has already been added. Key: {0}", _class.KeyText(row)));
}

// Makes room for so many groups. At least half of the slots stay free.
void TableRows::ReserveIndex(size_t groups) {
    if (_slots.size() >= groups * 2 && !_slots.empty()) return;
    // `Slot` masks with the size less one, so it must be a power of two: 5 groups give 16 slots.
    _slots.assign(std::bit_ceil(std::max<size_t>(groups * 2, 8)), 0);
    for (uint32_t i = 0; i < _groups.size(); ++i) *Slot(_groups[i].Key) = i + 1;
}

// Walks on from the hashed place, around the end, to the key or a free slot. The index must not be
// empty.
uint32_t* TableRows::Slot(PackedKey key) {
    size_t mask = _slots.size() - 1;
    size_t at = Hash(key) & mask;
    while (_slots[at] && _groups[_slots[at] - 1].Key != key) at = (at + 1) & mask;
    return &_slots[at];
}

std::span<const void* const> TableRows::Find(PackedKey key) const noexcept {
    if (_slots.empty()) return {};
    // `Slot` changes nothing itself; it is not const because the adding methods write through its
    // result.
    uint32_t group = *const_cast<TableRows*>(this)->Slot(key);
    return group ? GroupAt(group - 1) : std::span<const void* const>();
}

uint32_t SettingTable::Count() const noexcept {
    return static_cast<uint32_t>(Entries().size());
}

void SettingTable::Replace(std::shared_ptr<TableRows> rows) {
    // The new rows own the ones they replace, so spans handed out earlier stay valid as long as
    // the new rows live.
    rows->_retired = std::exchange(_rows, rows);
}

std::span<const void* const> SettingTable::Entries() const noexcept {
    return _rows ? _rows->All() : std::span<const void* const>();
}

std::span<const void* const> SettingTable::Find(PackedKey key) const noexcept {
    return _rows ? _rows->Find(key) : std::span<const void* const>();
}

uint32_t SettingTable::GroupCount() const noexcept {
    return _rows ? _rows->GroupCount() : 0;
}

// Unlike the other lookups this needs loaded rows and an index below `GroupCount`.
std::span<const void* const> SettingTable::GroupAt(uint32_t index) const noexcept {
    return _rows->GroupAt(index);
}

}  // namespace NX::Settings
