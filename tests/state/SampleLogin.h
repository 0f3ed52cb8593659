#pragma once

#include "core/GData.h"
#include "engine/platform/Platform.h"
#include "network/ProtocolHandler.h"
#include "protocol/Serializer.h"
#include "server/Samples.h"
#include "settings/SettingLoader.h"
#include "state/LoginData.h"

namespace game {

/// The login of a sample player, from the bytes that the server sends to the handlers, without a connection.
class SampleLogin {
public:
    explicit SampleLogin(server::Sample sample) {
        for (const auto& message : server::MakeSample(sample).Messages()) _packages.Add(_serializer->SerializePrefixLength(message));
    }

    /// Gives the client the sample world's tables and the time at which the players were made.
    static void PrepareClient() {
        SettingLoader::LoadGameSetting(Service<GameSettingContext>(), Platform::ProgramData() + "/Resources/setting/tw", {});
        GData::SetServerTime(server::kSampleTime);
    }

    /// Handles the messages and returns them: the reply to the login, then those with the player's records.
    Array<Ref<ProtocolBase>> Run(uint32_t atMost = std::numeric_limits<uint32_t>::max()) const {
        WaitToLoginDataReady().ResetReady();
        Array<Ref<ProtocolBase>> messages;
        for (const Bytes& package : _packages | std::views::take(atMost)) {
            const Ref<ProtocolBase>& message = messages.Emplace(_serializer->DeserializePrefixLength(package));
            IProtocolHandler::Find(message.Type())->HandleBase(message);
        }
        return messages;
    }

private:
    std::shared_ptr<const NX::Network::ProtocolSerializer> _serializer = MakeSerializer();
    Array<Bytes> _packages;
};

}  // namespace game
