#pragma once

#include "core/assets/AssetLoader.h"

namespace game {

/// Lets heroes speak, for the window that owns it.
class HeroVoicePlayAni final : public Owner {
public:
    explicit HeroVoicePlayAni(const Handle<Component>& host) : _host(host) {}

    /// Plays one of the lines that the hero says on the way to a battle. The callback runs when it begins, or at once when there is none.
    void PlayerGoBattleVoice(uint32_t heroId, Action<> playStartDo);
    /// Falls silent, and gives back what was loaded.
    void UnloadAssetBundle();

private:
    Handle<Component> _host;
    std::vector<AssetHold> _holds;

    Routine Play(Text voiceFile, Action<> playStartDo);
};

}  // namespace game
