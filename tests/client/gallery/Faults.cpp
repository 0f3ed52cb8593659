#include "tests/client/gallery/Faults.h"

#include "core/language/LanguageController.h"
#include "engine/log/ErrorCalls.h"
#include "engine/render/SpriteView.h"
#include "engine/render/Surface.h"
#include "engine/scroll/ScrollArea.h"
#include "engine/scroll/ScrollList.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/PressStop.h"
#include "engine/ui/TextInput.h"
#include "libs/utilities/Format.h"
#include "tests/driver/Sight.h"

namespace game {

namespace {

constexpr int kSlack = 3;          // pixels by which letters may lean over an edge
constexpr float kLegible = 10.5f;  // least size of Chinese and Japanese letters

PixelRect Shrunk(const PixelRect& area) {
    return {area.Left + kSlack, area.Top + kSlack, area.Right - kSlack, area.Bottom - kSlack};
}
bool FitsAcross(const PixelRect& inner, const PixelRect& outer) {
    return inner.Left >= outer.Left - kSlack && inner.Right <= outer.Right + kSlack;
}
bool FitsDown(const PixelRect& inner, const PixelRect& outer) {
    return inner.Top >= outer.Top - kSlack && inner.Bottom <= outer.Bottom + kSlack;
}
bool Fits(const PixelRect& inner, const PixelRect& outer) {
    return FitsAcross(inner, outer) && FitsDown(inner, outer);
}

/// Whether all of the area can be seen, at once or after scrolling.
bool ComesIntoView(const Seen& seen, const PixelRect& area) {
    bool across = FitsAcross(area, seen.Clip), down = FitsDown(area, seen.Clip);
    for (Handle<SceneObject> above = seen.What->Object().Parent(); above; above = above->Parent()) {
        if (Handle<ScrollList> list = above->Get<ScrollList>()) {
            (list->horizontal ? across : down) = true;
        } else if (Handle<ScrollArea> moved = above->Get<ScrollArea>()) {
            across |= moved->horizontal;
            down |= moved->vertical;
        } else if (above->Get<TextInput>()) {
            return true;
        }
    }
    return across && down;
}

/// Kana or Han characters, U+3040 to U+9FFF.
bool HasAsianLetters(std::string_view text) {
    for (size_t i = 0; i + 1 < text.size(); ++i) {
        const auto first = static_cast<unsigned char>(text[i]), second = static_cast<unsigned char>(text[i + 1]);
        if ((first == 0xE3 && second > 0x80) || (first > 0xE3 && first <= 0xE9)) return true;
    }
    return false;
}

class ScreenCheck {
public:
    Array<Fault> Run() {
        for (const Seen& seen : _sight.All()) {
            if (seen.Alpha <= 0) continue;
            if (auto* label = dynamic_cast<const Label*>(seen.What)) CheckText(seen, *label);
            if (LacksSprite(seen)) Add(FaultKind::MissingAsset, seen, "has no sprite");
            Handle<Control> control = seen.What->Object().Get<Control>();
            if (control && control->interactable && control->IsEnabled() && seen.What == control->Object().Get<Image>().Get()) {
                CheckButton(seen);
            }
        }
        return _faults;
    }

private:
    const Sight _sight;
    std::vector<const Seen*> _texts;  // those that were checked, and so lie below the next one
    Array<Fault> _faults;

    void Add(FaultKind kind, const Seen& seen, const Text& what) { _faults.Add({kind, Sight::PathOf(seen.What->Object()) + " " + what}); }
    static Text Quoted(const Seen& text) { return "\"" + static_cast<const Label*>(text.What)->Lay().Plain().Replace("\n", " ") + "\""; }
    /// The size of its letters on a screen that is 720 high.
    static float HeightOf(const Seen& seen, const Label& label) {
        return label.Lay().FontSize() * seen.Map.AxisY.Length() * kCanvasHeight / static_cast<float>(ScreenArea().Height());
    }
    static bool AreOfOneWindow(const Seen& a, const Seen& b) {
        return &Sight::WindowOf(a.What->Object()) == &Sight::WindowOf(b.What->Object());
    }

    static bool LacksSprite(const Seen& seen) {
        if (Sight::IsFadedOut(seen)) return false;
        if (auto* view = dynamic_cast<const SpriteView*>(seen.What)) return !view->sprite && view->size == Vector2::Zero;
        auto* image = dynamic_cast<const Image*>(seen.What);
        // The image of a switch or a slider only takes the presses; its parts show it.
        const bool isHitArea = seen.What->Object().Get<Control>() && seen.What->Object().ChildCount() > 0;
        return image && image->LacksSprite() && !isHitArea;
    }

    void CheckText(const Seen& seen, const Label& label) {
        const PixelRect ink = Sight::AreaOf(seen);
        if (label.text.IsEmpty() || ink.IsEmpty() || Sight::IsFadedOut(seen)) return;
        if (label.text.Contains("string#")) Add(FaultKind::MissingText, seen, "shows " + Quoted(seen));
        if (LanguageController::LanguageKey() == "en" && HasAsianLetters(label.text))
            Add(FaultKind::OtherLanguage, seen, "shows " + Quoted(seen));
        if (HasAsianLetters(label.text) && HeightOf(seen, label) < kLegible) {
            Add(FaultKind::TooSmall, seen, Format("has letters of {0:F1}: {1}", HeightOf(seen, label), Quoted(seen)));
        }
        const bool isTyped = static_cast<bool>(label.Object().Above<TextInput>());
        if (!isTyped && !Fits(ink, seen.Map.Around(label.Object().Bounds()))) {
            Add(FaultKind::CutOff, seen, "has no room for " + Quoted(seen));
        } else if (!ComesIntoView(seen, ink)) {
            Add(FaultKind::CutOff, seen, "shows only a part of " + Quoted(seen));
        }
        for (const Seen* below : _texts) {
            if (Collide(*below, seen)) Add(FaultKind::Overlap, seen, "lies over " + Sight::PathOf(below->What->Object()));
        }
        _texts.push_back(&seen);
    }

    bool Collide(const Seen& below, const Seen& above) const {
        const PixelRect lower = Sight::AreaOf(below), upper = Sight::AreaOf(above);
        const PixelRect both = lower.Within(below.Clip).Within(upper).Within(above.Clip);
        if (both.Width() <= kSlack || both.Height() <= kSlack) return false;
        const bool isShadow = Quoted(below) == Quoted(above) && Fits(Shrunk(lower), upper);
        // A box or a dark veil between the two keeps them apart.
        return !isShadow && std::none_of(&below + 1, &above, [&](const Seen& between) {
            auto* image = dynamic_cast<const Image*>(between.What);
            return image && !image->LacksSprite() && between.Alpha * between.What->color.A >= 0.5f &&
                   Fits(both, Sight::AreaOf(between).Within(between.Clip));
        });
    }

    void CheckButton(const Seen& seen) {
        const PixelRect area = Sight::AreaOf(seen), screen = ScreenArea(), shown = area.Within(seen.Clip);
        // A backdrop may be larger than the screen, and what is not on a canvas moves with a camera.
        const bool mustFit = Canvas::Around(seen.What->Object()) && area.Width() < screen.Width() && area.Height() < screen.Height();
        if (mustFit && !Fits(area, screen) && !ComesIntoView(seen, area)) return Add(FaultKind::OffScreen, seen, "lies off the screen");
        if (_sight.Reach(seen.What->Object())) return;
        if (!Fits(area, seen.Clip) && (!mustFit || ComesIntoView(seen, area))) return;
        const Seen* top = _sight.TopAt({float(shown.Left + shown.Right) / 2, float(shown.Top + shown.Bottom) / 2});
        if (shown.IsEmpty() || !top || top < &seen) return Add(FaultKind::Unreachable, seen, "takes no presses");
        if (!IsMeantToBlock(*top, seen)) Add(FaultKind::Unreachable, seen, "lies under " + Sight::PathOf(top->What->Object()));
    }

    /// True for the kit's cover, a window in front, or a veil over the whole screen with something on it.
    bool IsMeantToBlock(const Seen& top, const Seen& button) const {
        if (top.What->Object().Above<PressStop>() || !AreOfOneWindow(top, button)) return true;
        const Seen* last = &_sight.All().back();
        return std::any_of(&button + 1, last, [&](const Seen& veil) {
            return veil.What->hit && Fits(ScreenArea(), Sight::AreaOf(veil)) &&
                   std::any_of(&veil + 1, last + 1, [&](const Seen& above) { return AreOfOneWindow(veil, above); });
        });
    }
};

}  // namespace

Text Fault::ToText() const {
    constexpr std::string_view kNames[] {
        "error",          "missing text",   "other language", "missing asset",  "field without an object", "text cut off",
        "text over text", "text too small", "unreachable",    "off the screen", "not given back",          "not in the gallery"};
    return Format("{0}: {1}", kNames[static_cast<size_t>(Kind)], What);
}

Array<Fault> FindScreenFaults() {
    return ScreenCheck().Run();
}

Array<Fault> FindLogFaults(const Array<LogLine>& log) {
    Array<Fault> faults;
    for (const auto& [level, message] : log) {
        const bool isSound = message.Contains(".mp3") || message.Contains("AudioClip") || message.Contains("no sound");
        if (level == engine::LogLevel::Error) faults.Add({FaultKind::Error, message + engine::CallsOf(message)});
        if (level != engine::LogLevel::Warning) continue;
        if (message.Contains("There is no ") && !isSound) faults.Add({FaultKind::MissingAsset, message});
        if (message.Contains("is not bound")) faults.Add({FaultKind::Unbound, message});
    }
    return faults;
}

}  // namespace game
