#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"

namespace game {

struct HeroBookSetting;
struct HeroSetting;

/// A hero in the list, with the switches that put him into the draw and mark him there.
class ShowHeroToDrawObj final : public Component {
    COMPONENT(ShowHeroToDrawObj)

public:
    enum class ActionType : int32_t { Select, New, PickUp };

    Row<HeroSetting> HeroXml;

    void SetData(Row<HeroSetting> hero, Row<HeroBookSetting> book, Action<ShowHeroToDrawObj&, ActionType> actionBack);
    /// The hero's place in the selection; 0 for none.
    void SetNumber(uint32_t number);

    bool IsSelect() const;
    bool IsNew() const;
    bool IsPickUp() const;
    // A change also calls `actionBack`.
    void SetSelect(bool isOn);
    void SetNew(bool isOn);
    void SetPickUp(bool isOn);

private:
    Handle<Label> TextNum, HeroText;
    Handle<Switch> ToggleSelect, ToggleNew, TogglePickUp;
};

}  // namespace game
