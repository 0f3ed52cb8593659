#include "server/Replies.h"

#include "server/Player.h"

#include <unordered_set>

namespace server {

namespace {

bool IsResult(const TypeInfo& type) {
    return type.Kind == TypeKind::Enum && (type.Name.ends_with("Result") || type.Name.ends_with("ResultType"));
}

bool IsSuccess(const MemberInfo& code) {
    return code.Name == "Success" || code.Name == "Win";
}

/// How well a code says that the server has failed. Any refusal gets 1, a success 0.
int RateAsFailure(const MemberInfo& code) {
    const Text name = Text(code.Name).ToLower();
    if (name.StartsWith("success") || name == "win" || name == "lose" || name == "none") return 0;
    if (name.Contains("db") || name.Contains("system")) return 3;
    if (name.Contains("error") || name.Contains("fail")) return 2;
    return 1;
}

class ReplyFiller {
public:
    explicit ReplyFiller(const Player& player) : _player(player), _changes(player.Changes()) {}

    void Fill(const AnyRef& reply) {
        // If the reply has a field for quests, they go only there: one that is named twice would be announced twice.
        _hasQuestField =
            std::ranges::any_of(reply.Type().Fields, [](auto& field) { return &field.Type() == &TypeOf<Ref<UpdateQuestData>>(); });
        for (const FieldInfo& field : reply.Type().Fields) {
            if (field.Type().Kind == TypeKind::Ref && !RefAt(field, reply)) RefAt(field, reply) = RecordFor(field);
            if (IsListOfRecords(field.Type()) && ListAt(field, reply).empty()) FillList(field, reply);
            if (&field.Type() == &TypeOf<Array<Guid>>() && field.Name.starts_with("Remove")) {
                auto& ids = *static_cast<Array<Guid>*>(PlaceOf(field, reply));
                ids.Clear();
                for (const Ref<EquipData>& piece : TakeRemoved<EquipData>()) ids.Add(piece->UniqueId);
            }
        }
        ForEachRef(reply, [&](const AnyRef& record) { _told.insert(record.Address()); });
    }

    Array<Ref<ProtocolBase>> MessagesForTheRest() const {
        Array<Ref<ProtocolBase>> messages;
        for (const auto& [before, after, message] : _changes) {
            if (!_told.contains((after ? after : before).Address()) && !messages.Contains(message)) messages.Add(message);
        }
        for (Ref<ProtocolBase>& message : messages) {
            if (auto login = message.As<M2C_ClientLogin>()) message = New<M2C_UpdateAccount>({.AccountData = login->Data});
        }
        return messages;
    }

private:
    const Player& _player;
    const std::vector<Records::Change> _changes;
    std::unordered_set<void*> _told;
    bool _hasQuestField = false;
    bool _hasShown = false;

    Array<AnyRef> Changed(const TypeInfo& type, AnyRef Records::Change::* side = &Records::Change::After) const {
        Array<AnyRef> records;
        for (const Records::Change& change : _changes) {
            if (change.After && &change.After.Type() == &type) records.Add(change.*side);
        }
        return records;
    }
    template <class T>
    Array<Ref<T>> Changed() const {
        Array<Ref<T>> records = Empty;
        for (const AnyRef& record : Changed(TypeOf<T>())) records.Add(Ref<T>::From(record));
        return records;
    }
    /// The records that are gone. They count as told from then on.
    template <class T>
    Array<Ref<T>> TakeRemoved() {
        Array<Ref<T>> records;
        for (const Records::Change& change : _changes) {
            Ref<T> record = change.After ? nullptr : Ref<T>::From(change.Before);
            if (!record) continue;
            records.Add(record);
            _told.insert(record.Address());
        }
        return records;
    }

    Ref<UpdateQuestData> QuestUpdate() const {
        Array<Ref<QuestData>> quests = Changed<QuestData>();
        return quests.IsEmpty() ? nullptr : New<UpdateQuestData>({.UpdateDatas = quests});
    }

    Ref<CreateItemUpdateData> ItemUpdate() {
        auto update = New<CreateItemUpdateData>({.UpdateItems = Changed<ItemData>(),
                                                 .UpdateHeros = Changed<HeroData>(),
                                                 .UpdateEquip = New<UpdateEquipData>({{}, Changed<EquipData>(), Changed<EquipBookData>()}),
                                                 .UpdateQuest = _hasQuestField ? nullptr : QuestUpdate(),
                                                 .UpdateIAPOpenTimes = Changed<IAPShopTimeOpenData>()});
        // The client shows the bought points anew when the coins come.
        if (!Changed<CoinData>().IsEmpty() || !Changed<AccountChargeData>().IsEmpty()) {
            update->UpdateCoinData = Ref<CoinData>::From(_player.FindSingle(TypeOf<CoinData>()));
        }
        for (const Ref<ItemData>& stack : TakeRemoved<ItemData>()) {
            update->UpdateItems.Add(New(*stack));
            update->UpdateItems.Last()->Amount = 0;
        }
        return update;
    }

    AnyRef RecordFor(const FieldInfo& field) {
        const TypeInfo& type = field.Type().Element();
        if (&type == &TypeOf<CreateItemUpdateData>()) return ItemUpdate();
        if (&type == &TypeOf<UpdateQuestData>()) return QuestUpdate();
        if (AnyRef single = _player.FindSingle(type)) return single;
        const Array<AnyRef> changed = Changed(type, field.Name.starts_with("Old") ? &Records::Change::Before : &Records::Change::After);
        return changed.Count() == 1 ? changed[0] : nullptr;
    }

    void FillList(const FieldInfo& field, const AnyRef& reply) {
        const TypeInfo& type = field.Type().Element().Element();
        auto fill = [&](const auto& records) {
            if (records.IsEmpty()) return;
            field.Type().Ops->Renew(PlaceOf(field, reply), records.Count());
            std::ranges::copy(records, ListAt(field, reply).begin());
        };
        if (&type == &TypeOf<DrawCardResultData>()) return fill(_player.HeroesShown);
        if (&type != &TypeOf<ShowGetResult>()) return fill(Changed(type));
        if (std::exchange(_hasShown, true)) return;
        fill(_player.Shown);
    }
};

}  // namespace

Ref<ProtocolBase> MakeSuccess(const TypeInfo& request) {
    const TypeInfo* type = ReplyOf(request);
    if (!type) return {};
    AnyRef reply = AnyRef::Make(*type);
    for (const FieldInfo& field : type->Fields) {
        if (!IsResult(field.Type())) continue;
        auto code = std::ranges::find_if(field.Type().Members, IsSuccess);
        if (code != field.Type().Members.end()) WriteMember(field.Type(), PlaceOf(field, reply), code->Value);
    }
    return Ref<ProtocolBase>::From(reply);
}

Ref<ProtocolBase> MakeFailure(const TypeInfo& request) {
    Ref<ProtocolBase> reply = MakeSuccess(request);
    if (!reply) return {};
    bool tells = false;
    for (const FieldInfo& field : reply.Type().Fields) {
        if (!IsResult(field.Type())) continue;
        const MemberInfo& code = *std::ranges::max_element(field.Type().Members, {}, RateAsFailure);
        if (RateAsFailure(code) == 0) continue;
        WriteMember(field.Type(), PlaceOf(field, reply), code.Value);
        tells = true;
    }
    return tells ? reply : nullptr;
}

Ref<ProtocolBase> MakeRefusal(const TypeInfo& request, Refusal why) {
    if (Ref<ProtocolBase> reply = MakeSuccess(request)) {
        for (const FieldInfo& field : reply.Type().Fields) {
            if (&field.Type() != why.Type) continue;
            WriteMember(field.Type(), PlaceOf(field, reply), why.Code);
            return reply;
        }
    }
    throw TypeMismatch(Format("Its reply has no place for {0}.", MemberName(*why.Type, why.Code)));
}

Array<Ref<ProtocolBase>> MakeAllRefusals(const TypeInfo& request) {
    Array<Ref<ProtocolBase>> refusals;
    const TypeInfo* type = ReplyOf(request);
    if (!type) return refusals;
    for (const FieldInfo& field : type->Fields) {
        if (!IsResult(field.Type())) continue;
        for (const MemberInfo& code : field.Type().Members) {
            if (RateAsFailure(code) == 0) continue;
            refusals.Add(MakeSuccess(request));
            WriteMember(field.Type(), PlaceOf(field, refusals.Last()), code.Value);
        }
    }
    return refusals;
}

Array<Ref<ProtocolBase>> CompleteReply(const Ref<ProtocolBase>& reply, const Player& player) {
    ReplyFiller filler(player);
    if (reply) filler.Fill(reply);
    return filler.MessagesForTheRest();
}

}  // namespace server
