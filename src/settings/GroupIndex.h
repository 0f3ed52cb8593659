#pragma once

#include "libs/settings/SettingTables.h"
#include "settings/Prelude.h"

namespace game {

class GameSettingContext;

/// Lookups over one table. The registry fills them after each load. It empties them only in `Clear`, so call that before you load again.
struct IGameSettingGroup {
    virtual ~IGameSettingGroup() = default;
    virtual void ClearGroup() = 0;
    virtual void SetGroup(const GameSettingContext& context) = 0;
};

/// All rows of the table whose row class is `row`.
std::span<const void* const> RowsOf(const GameSettingContext& context, const TypeInfo& row);
template <class R>
Rows<R> RowsOf(const GameSettingContext& context) {
    return Rows<R>(RowsOf(context, TypeOf<R>()));
}

namespace Detail {

template <class M>
struct MemberOf;
template <class T, class R>
struct MemberOf<T R::*> {
    using Class = R;
    using Type = T;
};
template <class T, class R>
struct MemberOf<T (R::*)() const> {
    using Class = R;
    using Type = std::remove_cvref_t<T>;
};

struct KeyHash {
    size_t operator()(PackedKey key) const noexcept { return std::hash<uint64_t>()(static_cast<uint64_t>(key ^ key >> 64)); }
};

}  // namespace Detail

/// The rows of a table by one or two of their columns:
///
///     struct MonsterGroups final : GroupIndex<&MonsterGroupSetting::GroupId> {
///         Array<Row<MonsterGroupSetting>> GetMonsterGroups(uint32_t group) const { return Find(group); }
///     };
template <auto First, auto... More>
class GroupIndex : public IGameSettingGroup {
public:
    using R = typename Detail::MemberOf<decltype(First)>::Class;

    /// In table order; empty when there are none.
    Array<Row<R>> Find(typename Detail::MemberOf<decltype(First)>::Type first,
                       typename Detail::MemberOf<decltype(More)>::Type... more) const {
        auto found = _groups.find(Key(first, more...));
        return found == _groups.end() ? Array<Row<R>>() : found->second;
    }

    void ClearGroup() override { _groups.clear(); }
    void SetGroup(const GameSettingContext& context) override {
        for (Row<R> row : RowsOf<R>(context)) _groups[Key(std::invoke(First, *row), std::invoke(More, *row)...)].Add(row);
    }

private:
    std::unordered_map<PackedKey, Array<Row<R>>, Detail::KeyHash> _groups;

    template <class... K>
    static PackedKey Key(const K&... parts) {
        PackedKey key = 0;
        ((key = key << 64 | static_cast<uint64_t>(parts)), ...);
        return key;
    }
};

/// A reward row and the places of a ranking that it rewards: from `Ranking` to the one before `Next`. A `Next` of 0 means no end.
template <class R>
struct RankBand {
    int32_t Ranking = 0;
    int32_t Next = 0;
    Row<R> Setting;
};

/// The reward rows of rankings. A row rewards the places from its `Ranking` to the one before the next row's, the last row all that follow.
template <class R>
class RankBands : public IGameSettingGroup {
public:
    /// The bands of a ranking, that of the last places first.
    Array<RankBand<R>> Find(uint32_t id) const {
        auto found = _bands.find(id);
        return found == _bands.end() ? Array<RankBand<R>>() : found->second;
    }
    /// Null for a place that has no reward.
    Row<R> At(uint32_t id, int32_t ranking) const {
        auto found = _bands.find(id);
        if (ranking <= 0 || found == _bands.end()) return nullptr;
        for (const RankBand<R>& band : found->second) {
            if (band.Ranking <= ranking) return band.Setting;
        }
        return nullptr;
    }

    void ClearGroup() override { _bands.clear(); }
    void SetGroup(const GameSettingContext& context) override {
        _bands.clear();
        for (Row<R> row : RowsOf<R>(context)) _bands[row->Id].Add({row->Ranking, 0, row});
        for (auto& [id, bands] : _bands) {
            std::ranges::stable_sort(bands, std::greater(), &RankBand<R>::Ranking);
            for (uint32_t i = 1; i < bands.Count(); ++i) bands[i].Next = bands[i - 1].Ranking;
        }
    }

private:
    std::unordered_map<uint32_t, Array<RankBand<R>>> _bands;
};

}  // namespace game
