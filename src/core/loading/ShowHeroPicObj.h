#pragma once

#include "core/Prelude.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Component.h"
#include "rules/heroes/HeroKinds.h"

namespace game {

/// Heroes to leaf through while something loads. The texts of the tables name them.
class ShowHeroPicObj final : public Component {
    COMPONENT(ShowHeroPicObj)

public:
    void NextHero() { Turn(1); }
    void PreviousHero() { Turn(-1); }

protected:
    void OnCreated() override;

private:
    struct Entry {
        Text Picture, Name;
        RareType Rare = RareType::R;
        Text Introduction;
    };

    Asset<SpriteAtlas> _atlas;
    Handle<Image> _heroPic, _rarePic;
    Handle<Label> _nameText, _introText;
    Handle<Button> _leftBtn, _rightBtn;
    Handle<SceneObject> _boxRow, _boxFrame, _boxMark;  // one frame a hero, with a mark in that of the shown one
    Handle<PositionTween> _slideIn;
    float _aniTpX = 0;

    Array<Entry> _showValue;
    Array<Handle<SceneObject>> _marks;
    int32_t _index = 0;

    void ReadEntries();
    void Turn(int32_t by);
    void ShowHero();
};

}  // namespace game
