/*
 * Turns a battle into gzip-compressed JSON of its storage record and back. `Read` undoes the steps
 * of `Write` in reverse order, so a change to one needs its counterpart in the other.
 */
#include "rules/pvp/StoredBattle.h"

#include "libs/network/PayloadLayers.h"
#include "libs/utilities/Json.h"
#include "protocol/records/Battles.h"

namespace game {

using NX::Network::GZipStreamCompress;
using NX::Serialization::Writer;

Array<uint8_t> StoredBattle::Write(const CreateBattleData& battle) {
    const Text json = ToJson(*battle.ToPVPStoreData());
    // The view does not own its characters, so `json` has to live until the compression is done.
    const std::string_view text = json;
    Writer packed;
    GZipStreamCompress().AfterSerialize({reinterpret_cast<const uint8_t*>(text.data()), text.size()}, packed);
    return Array<uint8_t>(packed.Written().begin(), packed.Written().end());
}

Ref<CreateBattleData> StoredBattle::Read(const Array<uint8_t>& stored) {
    Writer unpacked;
    const std::span<const uint8_t> json = GZipStreamCompress().BeforeDeserialize({stored.begin(), stored.end()}, unpacked);
    return FromJson<CreateBattleDataForPVPStore>({reinterpret_cast<const char*>(json.data()), json.size()}).ToBattleData();
}

}  // namespace game
