#include "core/extensions/EngineExtension.h"

#include "engine/assets/Manifest.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace game {

// Transforms

void TransformExtension::AdjustLocalScale(SceneObject& t, Part x, Part y, Part z) {
    Vector3 old = t.Scale();
    t.SetScale({x.value_or(old.X), y.value_or(old.Y), z.value_or(old.Z)});
}

void TransformExtension::AdjustLocalPosition(SceneObject& t, Part x, Part y, Part z) {
    Vector3 old = t.Position();
    t.SetPosition({x.value_or(old.X), y.value_or(old.Y), z.value_or(old.Z)});
}

void TransformExtension::AdjustPosition(SceneObject& t, Part x, Part y, Part z) {
    Vector3 old = t.WorldPosition();
    t.SetWorldPosition({x.value_or(old.X), y.value_or(old.Y), z.value_or(old.Z)});
}

void TransformExtension::SetPositionAndRotationInTransform(SceneObject& self, const SceneObject& target, Vector3 position,
                                                           const Quaternion& rotation) {
    self.SetWorldPosition(target.ToWorld(position));
    self.SetWorldRotation(target.WorldRotation() * rotation);
}

// Materials

namespace {

constexpr std::string_view kOutline = "NX/NpcOutline", kOutlineDiffuse3 = "NX/NpcOutlineDiffuse3", kOutlineSimple = "NX/NpcOutlineSimple";

Asset<Material> Outline(std::string_view shader, float width, std::optional<Color> color = {}) {
    static Asset<Material> outline;
    if (!outline) {
        outline = Material::Make(shader);
        if (color) outline->SetColor("_Color", *color);
        if (width > 0) outline->SetFloat("_Outline", width);
    }
    return outline;
}

}  // namespace

Asset<Material> MaterialExtension::OutlineMaterial() {
    return Outline(kOutline, 0.6f, Color {0, 0, 0, 0.8f});
}
Asset<Material> MaterialExtension::OutlineDiffuse3() {
    return Outline(kOutlineDiffuse3, 1.7f);
}
Asset<Material> MaterialExtension::OutlineNxSimple() {
    return Outline(kOutlineSimple, 0);
}
bool MaterialExtension::IsOutline(const Material& mat) {
    return mat.ShaderName() == kOutline || mat.ShaderName() == kOutlineDiffuse3 || mat.ShaderName() == kOutlineSimple;
}

// Graphics

void EngineExtension::SetGraphicMaterial(Drawable& graphic, const Asset<Material>& mat, bool includeChilds) {
    graphic.material = mat;
    if (!includeChilds) return;
    for (const auto& below : graphic.Object().AllBelow<Drawable>()) below->material = mat;
}

void EngineExtension::SetTextPerferredSize(Label& text, bool setWidth, bool setHeight) {
    if (setWidth) text.Object().SetWidth(text.PreferredWidth());
    if (setHeight) text.Object().SetHeight(text.PreferredHeight());
}

Routine EngineExtension::TweenColor(Array<Handle<Drawable>> graphics, Color to, float dur, Action<> onEnd) {
    Array<Color> from;
    for (const auto& graphic : graphics) from.Add(graphic ? graphic->color : to);
    auto isGone = [&] { return graphics.Count() == 1 && !graphics[0]; };
    const double start = Clock::Now();
    while (Clock::Now() < start + dur && !isGone()) {
        float share = std::clamp(static_cast<float>((Clock::Now() - start) / dur), 0.0f, 1.0f);
        for (uint32_t i = 0; i < graphics.Count(); ++i) {
            if (graphics[i]) graphics[i]->color = Mix(from[i], to, share);
        }
        co_await FixedTick();
    }
    for (const auto& graphic : graphics) {
        if (graphic) graphic->color = to;
    }
    onEnd();
}

Routine EngineExtension::TweenColor(Array<Handle<Drawable>> graphics, Color from, Color to, float dur, Action<> onEnd) {
    for (const auto& graphic : graphics) {
        if (graphic) graphic->color = from;
    }
    return TweenColor(std::move(graphics), to, dur, std::move(onEnd));
}

Routine EngineExtension::FillAni(Handle<Image> img, float to, float dur, Action<> onEnd) {
    float from = img->fill;
    const double start = Clock::Now();
    while (img && Clock::Now() < start + dur) {
        img->fill = Mix(from, to, static_cast<float>((Clock::Now() - start) / dur));
        co_await FixedTick();
    }
    if (img) img->fill = to;
    onEnd();
}

Routine EngineExtension::FillAni(Handle<Image> img, float from, float to, float dur, Action<> onEnd) {
    img->fill = from;
    return FillAni(img, to, dur, std::move(onEnd));
}

// Values

bool EngineExtension::TryParse(std::string_view text, Vector3& v) {
    v = {};
    Array<Text> parts = Text(text).Split(",");
    return parts.Count() == 3 && NX::TryParse(parts[0], v.X) && NX::TryParse(parts[1], v.Y) && NX::TryParse(parts[2], v.Z);
}

Vector3 EngineExtension::Multiply(Vector3 v, std::optional<float> x, std::optional<float> y, std::optional<float> z) {
    return v * Vector3(x.value_or(1), y.value_or(1), z.value_or(1));
}

uint32_t EngineExtension::TotalHash(const Manifest& manifest) {
    uint32_t sum = 0;
    for (const Text& name : manifest.Names()) {
        for (uint32_t word : manifest.Hash(name).Words()) sum += word;
    }
    return sum;
}

}  // namespace game
