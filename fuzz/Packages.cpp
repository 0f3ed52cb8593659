#include "libs/network/ProtocolSerializer.h"
#include "libs/serialization/Reflections.h"

using namespace NX;
using namespace NX::Network;

/// The first two bytes choose a message of the catalogue and the rest is its content, or, when they choose none, the whole package.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    static const auto serializer = [] {
        ProtocolSerializerOptions options;
        options.SetLenghtByteCount(4);
        return ProtocolSerializer(std::move(options));
    }();
    uint16_t choice;
    if (size < sizeof choice) return 0;
    std::memcpy(&choice, data, sizeof choice);
    std::span<const uint8_t> content(data + sizeof choice, size - sizeof choice);
    try {
        Ref<ProtocolBase> message;
        if (const auto& types = serializer.GetSerializableTypes(); choice < types.size()) {
            Serialization::Writer object;
            object.Write(Serialization::Reflections::HashTypeCode(*types[choice]));
            object.WriteBytes(content.data(), content.size());
            message = Ref<ProtocolBase>::From(serializer.Serializer().Deserialize(object.Written()));
        } else {
            message = serializer.DeserializePrefixLength(content);
        }
        if (message) serializer.DeserializePrefixLength(serializer.SerializePrefixLength(message));
        ToString(message);
    } catch (const Error&) {
        // What is no message ends in an error, and in nothing worse.
    }
    return 0;
}
