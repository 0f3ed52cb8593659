#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"

namespace game {

/// A tag whose texts take turns, one for each run of its tween. One text stands still, and without any it is hidden.
///
///     <RunningLine name="_tag" size="140 24"/>
///     _tag->UpdateTag({GetString(2045), GetString(2059)});
class RunningLine final : public Component {
    COMPONENT(RunningLine)

public:
    void UpdateTag(Array<Text> texts);

protected:
    void OnCreated() override;

private:
    Handle<AlphaTween> _tagAni;
    Handle<Label> _text;
    Array<Text> _showTexts;
    uint32_t _showIndex = 0;

    void AniSet(Tween&);
};

}  // namespace game
