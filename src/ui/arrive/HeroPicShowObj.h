#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"

namespace game {

class HeroPicObj;
class HeroVoicePlayAni;
struct VoiceSetting;

/// The hero of an event as a still picture. A touch makes the hero speak.
class HeroPicShowObj final : public Component {
    COMPONENT(HeroPicShowObj)

public:
    /// Stops the voice, even if the hero stays the same.
    void SetData(uint32_t heroBookId);
    /// Sets the hero's depth. Below 0, the one from the layout counts.
    void BgSetToHeroPosZ(float z);
    void PlayGreetVoice();

protected:
    void OnCreated() override;

private:
    Handle<SceneObject> _heroPicTrans, _dialogVoiceObj;
    Handle<StatePlayer> _breathe;
    Handle<Button> _herpPicBtn;
    Handle<HeroPicObj> _heroPicObj;
    Handle<Label> _dialogVoiceText, _dialogHeroNameText;
    std::shared_ptr<HeroVoicePlayAni> _heroVoicePlayAni;
    float _basePosZ = 500;

    void HeroPicBtnClick();
    void PlayVoice(Row<VoiceSetting> voice);
};

}  // namespace game
