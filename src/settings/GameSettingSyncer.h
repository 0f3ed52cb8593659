#pragma once

#include "settings/GameSettingContext.h"

namespace game {

/// Holds the registry in use while another one is loaded beside it. Those before it stay too, since rows and texts of theirs may be in use
/// anywhere.
class GameSettingSyncer {
public:
    /// Empty at first.
    std::shared_ptr<GameSettingContext> Settings() const { return _data.load()->Context; }
    /// Null until the first reload has ended.
    Text Hash() const { return _data.load()->Hash; }

    /// A new registry to be loaded; the one in use stays.
    std::shared_ptr<GameSettingContext> BeginReload() const { return std::make_shared<GameSettingContext>(); }
    /// Puts the loaded registry to use. Null changes nothing.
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
