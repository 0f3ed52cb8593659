#pragma once

#include "core/Prelude.h"
#include "libs/utilities/Format.h"

namespace game {

/// Whose value it is: of everybody on this device, or of the account that is logged in.
enum class PrefOf : uint8_t { Device, Account };

enum class PrefSave : uint8_t {
    Later,  // when the program ends, or with the next value that is saved at once
    AtOnce,
};

/// One small value that is kept on the device: a number, a switch or a text.
template <class T>
class Pref {
public:
    constexpr Pref(PrefOf owner, Text key, T otherwise = {}, PrefSave save = PrefSave::Later)
        : _key(std::move(key)), _otherwise(std::move(otherwise)), _owner(owner), _save(save) {}

    T Get() const;
    void Set(const T& value) const;
    bool IsStored() const;
    void Delete() const;
    /// For an account, it begins with the account's id.
    Text Key() const;

private:
    Text _key;
    T _otherwise;
    PrefOf _owner;
    PrefSave _save;
};
extern template class Pref<int32_t>;
extern template class Pref<bool>;
extern template class Pref<float>;
extern template class Pref<Text>;

/// A `Pref` for each value of a type: `kHeroSortType[use].Get()`. The key is a format that takes the value.
template <class T, class K>
class PrefFor {
public:
    constexpr PrefFor(PrefOf owner, Text key, T otherwise = {}) : _key(std::move(key)), _otherwise(std::move(otherwise)), _owner(owner) {}

    Pref<T> operator[](const K& which) const { return {_owner, Format(_key, which), _otherwise}; }

private:
    Text _key;
    T _otherwise;
    PrefOf _owner;
};

/// A stored list of ids that are new to the player, the oldest first. An id may be in it twice.
class NewMarks {
public:
    constexpr NewMarks(Text key, Text name) : _list(PrefOf::Account, std::move(key), ""), _name(std::move(name)) {}

    bool HasAny() const { return _list.IsStored(); }
    void Add(const Array<uint32_t>& ids) const;
    /// Empty when the stored text is broken, which is logged.
    Array<uint32_t> Get() const;
    void Clear() const { _list.Delete(); }

private:
    Pref<Text> _list;
    Text _name;  // for the warning
};

}  // namespace game
