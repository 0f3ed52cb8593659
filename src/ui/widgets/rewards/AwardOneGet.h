#pragma once

#include "core/Window.h"
#include "protocol/records/Rewards.h"

namespace game {

class SuperIcon;

/// Presents a single reward. A tap closes it once `_waitPlayTime` has passed.
class AwardOneGet final : public Window {
    COMPONENT(AwardOneGet)

public:
    static const WindowSetup Setup;
    /// `showSP` adds the special effect.
    static void Create(const Ref<ShowGetResult>& showData, bool showSP = false, Action<> endBack = {});
    /// Opens at once, from the template that the caller holds.
    static Handle<AwardOneGet> Create(const Handle<AwardOneGet>& pattern, const Ref<ShowGetResult>& showData);
    void SetData(const Ref<ShowGetResult>& show, bool showSP);

protected:
    void OnCreated() override;
    bool CanClose() override;

private:
    Handle<SuperIcon> _superIcon;
    Handle<Button> _btn;
    Handle<Label> _comment;
    Handle<SceneObject> _spObj;
    float _waitPlayTime = 1.5f;
    double _startTime = 0;
};

}  // namespace game
