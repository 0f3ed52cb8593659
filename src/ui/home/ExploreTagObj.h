#pragma once

#include "ui/home/MainWnd.h"

namespace game {

/// The tags of the explore entry, which take turns.
class MainWnd::ExploreTagObj final : public Component {
    COMPONENT(ExploreTagObj)

public:
    void UpdateTag(bool isLock);
    /// True only for more than one tag.
    bool HaveTag() const { return _showObjs.Count() > 1; }

protected:
    void OnCreated() override;

private:
    Handle<AlphaTween> _exploreTagAni;
    Array<Handle<SceneObject>> _exploreAwardTags;  // the bonus on rewards, and that on mastery
    Array<Handle<Label>> _exploreAwardTexts;
    Handle<SceneObject> _exploreOpenTag;
    Array<Handle<SceneObject>> _showObjs;
    uint32_t _showIndex = 0;

    void AniSet(Tween&);
    void ShowTag(uint32_t index);
};

}  // namespace game
