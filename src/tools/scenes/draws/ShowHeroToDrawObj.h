#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"

namespace game {

struct HeroBookSetting;
struct HeroSetting;

/// A hero who can be drawn, with what the draw makes of him.
class ShowHeroToDrawObj final : public Component {
    COMPONENT(ShowHeroToDrawObj)

public:
    enum class ActionType : int32_t { Select, New, PickUp };

    Row<HeroSetting> HeroXml;

    void SetData(Row<HeroSetting> hero, Row<HeroBookSetting> book, Action<ShowHeroToDrawObj&, ActionType> actionBack);
    /// Its place among the selected ones; 0 for none.
    void SetNumber(uint32_t number);

    bool IsSelect() const;
    bool IsNew() const;
    bool IsPickUp() const;
    // Each tells of the change.
    void SetSelect(bool isOn);
    void SetNew(bool isOn);
    void SetPickUp(bool isOn);

private:
    Handle<Label> TextNum, HeroText;
    Handle<Switch> ToggleSelect, ToggleNew, TogglePickUp;
};

}  // namespace game
