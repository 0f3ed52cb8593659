#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/scene/SceneObject.h"

namespace game {

class ButtonScale;
class HeroSDObj;

/// A hero as a small figure in a room, with an emote over the head. Heroes with a story can be tapped.
class ResidentSDObj final : public Component {
    COMPONENT(ResidentSDObj)

public:
    /// The row of the hero that is shown.
    uint32_t HeroId = 0;

    /// `clickBack` gets the story's id at a tap. `loadFinBack` runs when the figure is loaded.
    void Init(Action<uint32_t> clickBack, Action<> loadFinBack);
    void SetData(uint32_t heroId, const Text& emoticons, uint32_t dialogId);
    /// Returns how many seconds it takes.
    float PlayWin();
    void PlayAniToWait(const Text& aniName);
    void PlayMove();
    void PlayWait();
    /// Plays a state of the controller that moves the whole figure, like "Sleep". "Empty" lets it stand.
    void PlayAnimatior(const Text& state);
    void SetSide(bool right);

private:
    int32_t _sdSortingOrder = -100;
    Asset<SpriteAtlas> _emoticonsAtlas;
    Handle<HeroSDObj> _heroSDObj;
    Handle<Image> _emoticons;
    Handle<SceneObject> _eventEffect;
    Handle<Button> _btn;
    Handle<ButtonScale> _btnScale;
    Handle<StatePlayer> _animator;
    uint32_t _dialogId = 0;

    void BtnClick(const Action<uint32_t>& clickBack);
};

}  // namespace game
