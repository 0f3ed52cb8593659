#pragma once

#include "core/Prelude.h"
#include "libs/utilities/Format.h"

namespace game {

/// Whose value it is: of everybody on this device, or of the account that is logged in.
enum class PrefOf : uint8_t { Device, Account };

enum class PrefSave : uint8_t {
    Later,  // with the program's end, or with the next one that is written at once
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
    /// As it stands in the store.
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

/// The same for each of many things: `kHeroSortType[use].Get()`. The key is a format that takes the thing.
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

/// Ids of the account that are new to the player, in the order in which they came. One may stand there twice.
class NewMarks {
public:
    constexpr NewMarks(Text key, Text name) : _list(PrefOf::Account, std::move(key), ""), _name(std::move(name)) {}

    bool HasAny() const { return _list.IsStored(); }
    void Add(const Array<uint32_t>& ids) const;
    /// Nothing, with a warning, when the text is broken.
    Array<uint32_t> Get() const;
    void Clear() const { _list.Delete(); }

private:
    Pref<Text> _list;
    Text _name;  // for the warning
};

}  // namespace game
