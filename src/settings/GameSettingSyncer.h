#pragma once

#include "settings/GameSettingContext.h"

namespace game {

/// Holds the registry in use while the next one is loaded. Earlier registries are never freed, since their rows and texts may still be in
/// use.
class GameSettingSyncer {
public:
    /// Without rows until the first reload has ended.
    std::shared_ptr<GameSettingContext> Settings() const { return _data.load()->Context; }
    /// Null until the first reload has ended.
    Text Hash() const { return _data.load()->Hash; }

    /// Returns a new registry to load into.
    std::shared_ptr<GameSettingContext> BeginReload() const { return std::make_shared<GameSettingContext>(); }
    /// Replaces the registry in use. Null changes nothing.
    void EndReload(std::shared_ptr<GameSettingContext> context, const Text& hash) {
        if (context) _data = std::make_shared<const Data>(std::move(context), hash, _data.load());
    }

private:
    struct Data {
        std::shared_ptr<GameSettingContext> Context;
        Text Hash;
        std::shared_ptr<const Data> Before;
        Data(std::shared_ptr<GameSettingContext> context, Text hash, std::shared_ptr<const Data> before)
            : Context(std::move(context)), Hash(std::move(hash)), Before(std::move(before)) {}
    };
    std::atomic<std::shared_ptr<const Data>> _data {std::make_shared<const Data>(BeginReload(), Text(), nullptr)};
};

}  // namespace game
