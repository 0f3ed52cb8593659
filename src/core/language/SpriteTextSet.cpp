#include "core/language/SpriteTextSet.h"

#include "core/Game.h"
#include "core/language/LanguageController.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

namespace game {

COMPONENT_FIELDS(SpriteTextSet, _checkButton)

static void Translate(Asset<Sprite>& sprite) {
    if (sprite) sprite = Service<LanguageController>().GetLanguagePicTextSprite(sprite->Name);
}

void SpriteTextSet::CheckDo() {
    CheckImage();
    if (_checkButton) CheckButton();
}

void SpriteTextSet::CheckImage() {
    if (Handle<Image> image = Object().Get<Image>()) Translate(image->sprite);
}

void SpriteTextSet::CheckButton() {
    Handle<Button> button = Object().Get<Button>();
    if (!button) return;
    ButtonSprites sprites = button->StateSprites();
    for (Asset<Sprite>* sprite : {&sprites.Highlighted, &sprites.Pressed, &sprites.Selected, &sprites.Disabled}) Translate(*sprite);
    button->SetStateSprites(sprites);
}

}  // namespace game
