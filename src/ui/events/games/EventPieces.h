#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/scene/SceneObject.h"

namespace game {

// Parts that several events share. The layout of each lies in GUI/Events/, under the name of its class.

class SuperIcon;
struct ActivityRewardListSetting;
struct HeroBookSetting;

/// A prize, ticked once it is won.
class SuperIconWithTag final : public Component {
    COMPONENT(SuperIconWithTag)

public:
    /// Without a row it is empty.
    void SetData(Row<ActivityRewardListSetting> xml, bool isTaken);

private:
    Handle<SuperIcon> superIcon;
    Handle<SceneObject> gatTag;
};

/// A hero's name, rarity, weapon and element, and where the layout has one, the face.
class ShowHeroInfo final : public Component {
    COMPONENT(ShowHeroInfo)

public:
    /// Without a hero it is blank.
    void SetInfo(Row<HeroBookSetting> book);

private:
    Asset<SpriteAtlas> _signAtlas, _heroAtlas;
    Handle<Image> _rarePic, _arms, _element;
    OptionalHandle<Image> _icon;
    Handle<Label> _heroName;
};

/// The index at which a ladder of rewards opens; 0 when the first step is not taken yet.
template <class Step>
int StepBeforeFirstUntaken(const Array<Step>& steps, auto&& isTaken) {
    const auto firstUntaken = std::ranges::find_if_not(steps, isTaken);
    return std::max(0, int(firstUntaken - steps.begin()) - 1);
}

}  // namespace game
