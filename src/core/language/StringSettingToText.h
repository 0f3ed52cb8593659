#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"

namespace game {

/// Gives a label a text of the tables and its language's font. In a layout, `caption` or `font` on the label adds this component.
class StringSettingToText final : public Component {
    COMPONENT(StringSettingToText)

public:
    /// If this is empty, the label of the same object is taken.
    OptionalHandle<Label> Text;
    /// 0: `Caption` names the text. Without either, the label keeps its own.
    uint32_t StringId = 0;
    /// Names the text if `StringId` is 0, like "Shop.Buy".
    NX::Text Caption;
    bool Started = false;

    uint32_t Id() const;
    /// Ignores an empty text.
    void SetText(const NX::Text& text);
    /// Shows the text of the tables.
    void OnInjectResource();

protected:
    Routine OnStart() override;
    void OnShown() override;

private:
    void UseLanguageFont();
};

}  // namespace game
