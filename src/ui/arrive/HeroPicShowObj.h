#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"

namespace game {

class HeroPicObj;
class HeroVoicePlayAni;
struct VoiceSetting;

/// The hero of an event as a still picture, who says one of the hero's lines when touched.
class HeroPicShowObj final : public Component {
    COMPONENT(HeroPicShowObj)

public:
    /// Whoever speaks falls silent, also when it is the same hero.
    void SetData(uint32_t heroBookId);
    /// How far behind the window it stands. Below 0: as the layout says.
    void BgSetToHeroPosZ(float z);
    /// A welcome.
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
