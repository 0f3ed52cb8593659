#include "core/extensions/GUIExtensions.h"

#include "core/GData.h"
#include "core/assets/AssetLoader.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "engine/render/Particles.h"
#include "engine/render/SpriteView.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "libs/utilities/Format.h"

namespace game {

float GUIExtensions::SetTextWithPreferredWidth(Label& text, const Text& value) {
    text.text = value;
    text.Object().SetWidth(text.PreferredWidth());
    return text.Object().Width();
}

float GUIExtensions::SetTextWithPreferredHeight(Label& text, const Text& value) {
    text.text = value;
    text.Object().SetHeight(text.PreferredHeight());
    return text.Object().Height();
}

Text GUIExtensions::ToCountFormat(TimeSpan span, const Text& dayFormat, const Text& hourFormat, const Text& minuteFormat,
                                  const Text& secondFormat) {
    const std::pair<const Text&, int64_t> units[] {
        {dayFormat, TimeSpan::TicksPerDay}, {hourFormat, TimeSpan::TicksPerHour}, {minuteFormat, TimeSpan::TicksPerMinute}};
    for (const auto& [format, ticks] : units) {
        if (!format.IsEmpty() && span.Ticks >= ticks) return Format(format, span.Ticks / ticks);
    }
    return Format(secondFormat, span.Ticks / TimeSpan::TicksPerSecond);
}

Text GUIExtensions::ThousandsCommaFormat() {
    return PlayerPrefsManager::ThousandsComma.Get() ? "N0" : "";
}

Text GUIExtensions::Thousands(int64_t number) {
    return FormatArg(number).ToText(ThousandsCommaFormat());
}

static Routine LoadPicture(Handle<Image> picture, Text path, PictureOptions options) {
    auto load = co_await AssetLoader::LoadAsync<Sprite>(path);
    if (!picture) co_return;
    picture->sprite = load.GetAsset();
    if (!picture->sprite) co_return;
    if (options.IsResize) picture->UseNativeSize();
    if (options.Activate) picture->Show();
    if (options.Position) picture->Object().SetPosition(*options.Position);
}

static Routine LoadRenderer(Handle<SpriteView> renderer, Text path, std::optional<float> width) {
    renderer->sprite = nullptr;
    auto load = co_await AssetLoader::LoadAsync<Sprite>(path);
    if (!renderer) co_return;
    renderer->sprite = load.GetAsset();
    if (width) renderer->size = {*width, renderer->Area().Height};
}

RoutineHandle GUIExtensions::Load(Handle<Image> picture, const Text& path, PictureOptions options) {
    return GData::StartRoutine(LoadPicture(picture, path, options));
}

RoutineHandle GUIExtensions::Load(Handle<SpriteView> renderer, const Text& path, std::optional<float> width) {
    return GData::StartRoutine(LoadRenderer(renderer, path, width));
}

Color GUIExtensions::HexColor(std::string_view hex) {
    if (hex.starts_with('#')) hex.remove_prefix(1);
    // `Color` reads the alpha behind the colour.
    std::string text = "#" + (hex.size() == 8 ? std::string(hex.substr(2)) + std::string(hex.substr(0, 2)) : std::string(hex));
    Color color;
    if (!Color::TryParse(text, color)) throw FormatError(Format("'{0}' is no colour.", hex));
    return color;
}

void ParticleExtensions::SetAlpha(Particles& renderer, float alpha) {
    if (!renderer.material) return;
    Asset<Material> own = renderer.OwnMaterial();
    bool hasTint = own->Has("_TintColor");
    Color color = own->GetColor(hasTint ? "_TintColor" : "_Color").WithAlpha(hasTint ? alpha * 0.5f : alpha);
    for (const char* name : {"_Color", "_TintColor"}) {
        if (own->Has(name)) own->SetColor(name, color);
    }
}

}  // namespace game
