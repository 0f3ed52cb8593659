#include "core/prefs/Pref.h"

#include "core/Game.h"
#include "core/PlayerView.h"
#include "engine/prefs/Prefs.h"

namespace game {

template <class T>
Text Pref<T>::Key() const {
    return _owner == PrefOf::Device ? _key : Service<PlayerView>().AccountId().ToText() + _key;
}

template <class T>
T Pref<T>::Get() const {
    if constexpr (std::same_as<T, Text>) {
        return Prefs::GetText(Key(), _otherwise);
    } else if constexpr (std::same_as<T, float>) {
        return Prefs::GetFloat(Key(), _otherwise);
    } else if constexpr (std::same_as<T, bool>) {
        return Prefs::GetInt(Key(), _otherwise) == 1;
    } else {
        return Prefs::GetInt(Key(), _otherwise);
    }
}

template <class T>
void Pref<T>::Set(const T& value) const {
    if constexpr (std::same_as<T, Text>) {
        Prefs::SetText(Key(), value);
    } else if constexpr (std::same_as<T, float>) {
        Prefs::SetFloat(Key(), value);
    } else {
        Prefs::SetInt(Key(), value);
    }
    if (_save == PrefSave::AtOnce) Prefs::Save();
}

template <class T>
bool Pref<T>::IsStored() const {
    return Prefs::Has(Key());
}

template <class T>
void Pref<T>::Delete() const {
    Prefs::Delete(Key());
}

template class Pref<int32_t>;
template class Pref<bool>;
template class Pref<float>;
template class Pref<Text>;

void NewMarks::Add(const Array<uint32_t>& ids) const {
    if (ids.IsEmpty()) return;
    Text list = _list.Get();
    for (uint32_t id : ids) list = Format(list.IsEmpty() ? "{1}" : "{0},{1}", list, id);
    _list.Set(list);
}

Array<uint32_t> NewMarks::Get() const {
    Array<uint32_t> ids;
    Text list = _list.Get();
    if (list.IsEmpty()) return ids;
    for (const Text& piece : list.Split(",")) {
        if (!TryParse(piece, ids.Emplace())) {
            Log::Warning(_name + ":Error");
            Log::Warning(Format("'{0}' is no list of ids.", list));
            return {};
        }
    }
    return ids;
}

}  // namespace game
