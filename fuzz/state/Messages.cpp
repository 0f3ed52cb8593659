/*
 * Builds server messages from fuzzed bytes and delivers them to a client that is logged in.
 * FuzzedMaker chooses each value, often from the ids that KnownValues collected from the tables
 * and managers, so that handlers get past their lookups. Client and KnownValues last for the whole
 * process, while preferences and login are renewed for each input. Nothing here catches
 * exceptions, so one that gets out of a handler or manager ends the run.
 */
#include "core/prefs/PlayerPrefsManager.h"
#include "engine/assets/Archive.h"
#include "engine/prefs/Prefs.h"
#include "engine/testing/TestEngine.h"
#include "protocol/Serializer.h"
#include "server/Samples.h"
#include "settings/GameSettingContext.h"
#include "state/managers/Character.h"
#include "state/managers/EquipManager.h"
#include "state/managers/HeroManager.h"
#include "state/managers/ItemManager.h"
#include "tests/driver/SampleContent.h"
#include "tests/engine/TemporaryFolder.h"
#include "tests/state/StrangeMessages.h"

#include <fuzzer/FuzzedDataProvider.h>

using namespace game;
using namespace game::tests;

namespace {

/// Random numbers and ids name nothing, so most are picked among those that the tables and the player have.
struct KnownValues {
    Array<Array<uint32_t>> RowIds;  // by table
    // Never empty, as Pick needs at least one element.
    Array<Guid> Ids {Guid(), Service<Character>().AccountId()};

    KnownValues() {
        for (const PropertyMeta& meta : Service<GameSettingContext>().Metas()) AddRows(meta);
        for (const auto& hero : Service<HeroManager>().Datas()) Ids.Add(hero->UniqueId);
        for (const auto& equip : Service<EquipManager>().Datas()) Ids.Add(equip->UniqueId);
        for (const auto& item : Service<ItemManager>().Datas()) Ids.Add(item->UniqueId);
    }
    void AddRows(const PropertyMeta& meta) {
        Array<uint32_t> ids;
        for (const void* row : meta.Table(Service<GameSettingContext>()).Entries()) {
            if (meta.Row->Key) ids.Add(static_cast<uint32_t>(meta.Row->Key(row)));
        }
        // Tables without keys or rows are left out: for an empty list, the size() - 1 in Pick
        // would wrap round to the largest size_t.
        if (!ids.IsEmpty()) RowIds.Add(std::move(ids));
    }
};

class FuzzedMaker final : public MessageMaker {
public:
    FuzzedMaker(FuzzedDataProvider& input, const KnownValues& known) : _input(input), _known(known) {}

    template <class R>
    const auto& Pick(const R& among) {
        return among[_input.ConsumeIntegralInRange<size_t>(0, among.size() - 1)];
    }

private:
    FuzzedDataProvider& _input;
    const KnownValues& _known;

    int Roll(int most) { return _input.ConsumeIntegralInRange(0, most); }

    // True in three of four cases. Once the input is used up, Roll gives 0 and this gives false,
    // so records stop nesting.
    bool HasRecord(int) override { return Roll(3) != 0; }
    // From -1 to 3, and -1 when the input is used up.
    int ListLength(int) override { return Roll(4) - 1; }
    int64_t Number() override {
        switch (Roll(3)) {
            case 0: return Roll(15) - 2;
            case 1: return _input.ConsumeIntegral<int64_t>();
            // Half of the numbers are row ids. The table is picked first and then the row, so a
            // small table is as likely as a large one.
            default: return Pick(Pick(_known.RowIds));
        }
    }
    // Made from raw bits, so NaN, the infinities and denormal values occur as well.
    double Fraction() override { return std::bit_cast<float>(_input.ConsumeIntegral<uint32_t>()); }
    // One in eight values is any number from 0 to 255, whether or not the enumeration has a member
    // for it.
    int64_t Member(const TypeInfo& enumeration, int) override { return Roll(7) == 7 ? Roll(255) : Pick(enumeration.Members).Value; }
    Text Words() override {
        static const Array<Text> likely {{}, "", "1", "null", "[1,-1,2]", "[null]", "[{}]", R"([{"HeroSets":[null]}])"};
        return Roll(3) == 3 ? Text(_input.ConsumeRandomLengthString(40)) : Pick(likely);
    }
    DateTime Time() override {
        switch (Roll(7)) {
            case 0: return {};
            case 1: return DateTime(DateTime::MaxTicks);
            case 2: return DateTime(_input.ConsumeIntegralInRange<int64_t>(0, DateTime::MaxTicks));
            // Between 128 hours before the sample time and 127 hours after it.
            default: return server::kSampleTime + TimeSpan::Hours(Roll(255) - 128);
        }
    }
    Guid Id() override {
        if (Roll(1)) return Pick(_known.Ids);
        Guid id;
        // Only eight such ids exist, so the same one is likely to turn up repeatedly in a message.
        id.Bytes[0] = static_cast<uint8_t>(Roll(7));
        return id;
    }
};

struct Client {
    // Declared before the engine, so it is made earlier and removed later.
    TemporaryFolder UserData;
    TestEngine Engine {server::kSampleTime};

    Client() {
        BuiltIn::Use(Archive::Open(SampleContent("Assets/Resources/")));
        LoadSampleTables();
        LogInAnew();
    }
};

}  // namespace

/// The input is a few messages for a client that is logged in. Whatever they hold, no handler and no manager may throw.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    static Client client;
    // Must come after the client, whose constructor loads the tables and logs in; the ids are read
    // from both.
    static const KnownValues known;
    static const auto serializer = protocol::MakeSerializer();

    FuzzedDataProvider input(data, size);
    FuzzedMaker maker(input, known);
    Prefs::Reload();
    LogInAnew();
    for (const auto& notification :
         {PlayerPrefsManager::ApNotification, PlayerPrefsManager::ExploreNotification, PlayerPrefsManager::NightNotification})
        notification.Set(input.ConsumeBool());
    for (int i = 0; i < 4 && input.remaining_bytes() > 0; ++i) {
        Ref<ProtocolBase> message = maker.Make(*maker.Pick(ServerMessages()));
        // The round trip through bytes gives the handlers an object as the serializer reads it,
        // not as the maker built it.
        Deliver(serializer->DeserializePrefixLength(serializer->SerializePrefixLength(message)));
    }
    AskManagers();
    client.Engine.TakeLog();
    return 0;
}
