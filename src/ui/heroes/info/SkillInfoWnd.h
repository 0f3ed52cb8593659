#pragma once

#include "core/Window.h"

namespace game {

class SkillInfo;
class SkillInfoObj;

/// The base of the pop-ups whose arrows lead through a list of skills.
class SkillPagesWnd : public Window {
    COMPONENT(SkillPagesWnd)

protected:
    /// Call it once. A single page has no arrows.
    void SetPages(uint32_t count, int32_t index);
    /// `index` is empty if `SetPages` got one outside the list.
    virtual void ShowPage(std::optional<uint32_t> index) = 0;

private:
    Handle<Button> _leftArrow, _rightArrow;
    int32_t _count = 0, _index = 0;

    void TurnTo(int32_t index);
};

class SkillInfoWnd final : public SkillPagesWnd {
    COMPONENT(SkillInfoWnd)

public:
    static const WindowSetup Setup;
    static void Create(Array<Ref<SkillInfo>> skills, int32_t index);
    void SetData(const Array<Ref<SkillInfo>>& skills, int32_t index);

private:
    Handle<SkillInfoObj> _skillInfo;
    Array<Ref<SkillInfo>> _skills;

    void ShowPage(std::optional<uint32_t> index) override;
};

}  // namespace game
