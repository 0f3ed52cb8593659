#pragma once

#include "state/OrderedMap.h"

namespace game {

namespace Detail {
template <class T, class K>
T RecordOf(K T::*);
}

/// Keeps records as the server sent them, under one key field or two, in the order of first arrival. A record that comes again takes the
/// place of the old one.
///
///     RecordStore<&StageData::StageId> _stages;
///     RecordStore<&TowerHeroStateData::TowerId, &TowerHeroStateData::HeroId> _heroStates;  // _heroStates.Find({towerId, heroId})
///
/// Where the key is a field of the record's base, name the record: `RecordStoreOf<GuildMemberClient, &GuildMemberClient::AccountId>`.
template <class Record, auto Key, auto... SecondKey>
class RecordStoreOf {
public:
    using Records = Array<Ref<Record>>;

    /// Replaces everything.
    void Load(const Records& records) {
        Clear();
        Update(records);
    }
    /// Adds or replaces records. False for a null list, which changes nothing.
    bool Update(const Records& records) {
        for (const Ref<Record>& record : records) Put(record);
        return !records.IsNull();
    }
    /// Null changes nothing.
    void Put(const Ref<Record>& record) {
        if (!record) return;
        uint32_t place = _index.FindOrAdd(MapKey((*record).*Key, (*record).*SecondKey...));
        if (place == _records.Count()) return _records.Add(record);
        _records[place] = record;
    }
    void Remove(MapKey key) {
        int32_t place = _index.Find(key);
        if (place < 0) return;
        _index.RemoveAt(place);
        _records.RemoveAt(place);
    }
    void RemoveAll(const std::ranges::range auto& keys) {
        for (const auto& key : keys) Remove(key);
    }
    void Clear() {
        _index.Clear();
        _records.Clear();
    }

    /// Null when there is none.
    Ref<Record> Find(MapKey key) const {
        int32_t place = _index.Find(key);
        return place < 0 ? nullptr : _records[place];
    }
    bool Contains(MapKey key) const { return _index.Find(key) >= 0; }
    /// One field of a record; 0, false or empty when there is no record.
    template <class V>
    V ValueOf(MapKey key, V Record::* field) const {
        int32_t place = _index.Find(key);
        return place < 0 ? V() : (*_records[place]).*field;
    }
    template <class F>
    Ref<Record> FirstWhere(F fits) const {
        for (const Ref<Record>& record : _records) {
            if (fits(*record)) return record;
        }
        return nullptr;
    }
    template <class F>
    Records Where(F fits) const {
        Records found = Empty;
        for (const Ref<Record>& record : _records) {
            if (fits(*record)) found.Add(record);
        }
        return found;
    }

    /// No entry is null.
    const Records& All() const { return _records; }
    uint32_t Count() const { return _records.Count(); }
    const Ref<Record>* begin() const { return _records.begin(); }
    const Ref<Record>* end() const { return _records.end(); }

private:
    KeyIndex _index;
    Records _records = Empty;
};

template <auto Key, auto... SecondKey>
using RecordStore = RecordStoreOf<decltype(Detail::RecordOf(Key)), Key, SecondKey...>;

}  // namespace game
