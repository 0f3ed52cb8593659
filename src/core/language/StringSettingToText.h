#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"

namespace game {

/// Gives a label a text of the tables and its language's font. In a layout, `caption` or `font` on the label adds this component.
class StringSettingToText final : public Component {
    COMPONENT(StringSettingToText)

public:
    /// The label; that of the same object where there is none.
    OptionalHandle<Label> Text;
    /// 0: the label keeps its text.
    uint32_t StringId = 0;
    /// In place of the number: "Shop.Buy".
    NX::Text Caption;
    bool Started = false;

    uint32_t Id() const;
    /// An empty one is ignored.
    void SetText(const NX::Text& text);
    void OnInjectResource();

protected:
    Routine OnStart() override;
    void OnShown() override;

private:
    void UseLanguageFont();
};

}  // namespace game
