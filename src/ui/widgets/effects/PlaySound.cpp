#include "ui/widgets/effects/PlaySound.h"

#include "core/audio/AudioManager.h"

namespace game {

COMPONENT_FIELDS(PlaySound, _audioClip, _delayTime, _loop, _canReplay)

void PlaySound::OnShown() {
    const bool wasShown = std::exchange(IsPlay, true);
    if (wasShown && !_canReplay) return;
    if (_audioClip) Start(Play());
}

Routine PlaySound::Play() {
    if (_delayTime > 0) co_await Seconds {_delayTime};
    if (!_audioClip) co_return;
    AudioManager::Player player = Service<AudioManager>().PlaySound(_audioClip, _loop);
    if (_loop) _loops.Add(player);
}

void PlaySound::OnDestroyed() {
    for (const std::weak_ptr<AudioPlayer>& loop : _loops) {
        if (AudioManager::Player player = loop.lock()) player->Release();
    }
}

}  // namespace game
