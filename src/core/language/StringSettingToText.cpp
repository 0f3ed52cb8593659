#include "core/language/StringSettingToText.h"

#include "core/Widgets.h"
#include "core/language/LanguageController.h"
#include "settings/StringSetting.h"

namespace game {

COMPONENT_FIELDS(StringSettingToText, As("target", Text), StringId, As("caption", Caption))

uint32_t StringSettingToText::Id() const {
    return StringId ? StringId : TextId(Caption);
}

void StringSettingToText::SetText(const NX::Text& text) {
    if (!Text) Text = Object().Get<Label>();
    if (Text && !text.IsEmpty()) Text->text = text;
}

void StringSettingToText::OnInjectResource() {
    if (Id() == 0 || Tables().String.Count() == 0) return;
    SetText(StringId ? GetString(StringId) : GetString(Tables(), Id(), "string#" + Caption));
}

Routine StringSettingToText::OnStart() {
    Started = true;
    if (!Text) Text = Object().Get<Label>();
    if (Text && Text->font) UseLanguageFont();
    OnInjectResource();
    return {};
}

void StringSettingToText::OnShown() {
    if (Started) OnInjectResource();
}

void StringSettingToText::UseLanguageFont() {
    auto [font, spacing] = Service<LanguageController>().GetLanguageFontSet(Text->font->Name);
    if (!font || font == Text->font) return;  // the copy of a label that has been shown has the font already
    Text->font = font;
    Text->lineSpacing += spacing;
}

}  // namespace game
