#pragma once

#include "core/Prelude.h"
#include "core/assets/AssetHold.h"
#include "engine/scene/Component.h"

namespace game {

/// Shows what the archives have of one hero: icons, picture, small figure and moving picture. A note stands in for each of the last three
/// that is missing.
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
