#pragma once

#include "core/Prelude.h"

namespace game {

/// Volume and mute switch of one channel. The player sets them, and they are kept.
class AudioParameter {
public:
    AudioParameter(Text prefVolume, Text prefMute, float defaultVolume, Action<float> setVolume, Action<bool> setMute);

    float Volume() const { return _volume; }
    /// From 0 to 1.
    void SetVolume(float value);
    bool Mute() const { return _mute; }
    void SetMute(bool value);
    void Reset();

private:
    Text _prefVolume, _prefMute;
    float _defaultVolume, _volume;
    bool _mute;
    Action<float> _setVolumeAction;
    Action<bool> _setMuteAction;
};

}  // namespace game
