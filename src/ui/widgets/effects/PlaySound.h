#pragma once

#include "core/Prelude.h"
#include "engine/audio/AudioClip.h"
#include "engine/scene/SceneObject.h"

namespace game {

class AudioPlayer;

/// Plays a sound when its object is shown: `<with><PlaySound _audioClip="..."/></with>`. Hiding the object stops only a sound that is still
/// delayed; a loop ends with the component.
class PlaySound final : public Component {
    COMPONENT(PlaySound)

public:
    /// True once the object was shown, also without a clip.
    bool IsPlay = false;

    /// Counts from the next showing, or from the end of a running delay.
    void SetAudio(Asset<AudioClip> audioClip) { _audioClip = std::move(audioClip); }

protected:
    void OnShown() override;
    void OnDestroyed() override;

private:
    Asset<AudioClip> _audioClip;
    float _delayTime = -1;
    bool _loop = false, _canReplay = false;
    Array<std::weak_ptr<AudioPlayer>> _loops;

    Routine Play();
};

}  // namespace game
