#pragma once

#include "core/Prelude.h"
#include "core/assets/AssetHold.h"
#include "engine/scene/Component.h"

namespace game {

/// Shows what the archives have of one hero. A note replaces the picture, small figure or moving picture that is missing.
class HeroShowSet final : public Component {
    COMPONENT(HeroShowSet)

public:
    /// `heroPic` is the number of the hero's picture.
    Routine LoadHeroToSet(Text heroPic);

private:
    Handle<Image> _largeIcon, _battleIcon, _mediumIcon, _smallIcon;
    Handle<SceneObject> _heroSdTrans, _heroTrans;
    Array<Handle<Image>> _heroPics;  // body, face
    Handle<SceneObject> _noPic, _noSd, _noSkeleton;
    std::vector<AssetHold> _holds;

    void Clear();
    void ShowPicture(const Text& heroPic, const Asset<SpriteAtlas>& atlas);
    static Handle<RigView> ShowModel(const Asset<Template>& model, const Handle<SceneObject>& holder);
};

}  // namespace game
