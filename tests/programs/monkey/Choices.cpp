#include "tests/programs/monkey/Choices.h"

#include "core/GData.h"
#include "engine/ui/Label.h"

namespace game {

namespace {

std::string WithoutNumbers(std::string_view text) {
    std::string rest(text);
    std::erase_if(rest, [](char letter) { return (letter >= '0' && letter <= '9') || letter == ','; });
    return rest;
}

/// "ShopWnd/2/Buy#3" gives "ShopWnd//Buy".
Mark FamilyOf(const Target& target) {
    return MarkOf(WithoutNumbers(target.Name.Split("#").First()));
}

Mark KindOf(const Target& target, Mark within) {
    constexpr int kDistinctEntries = 12;
    const Array<Text> steps = target.Name.Split("/");
    int entry = 0;
    if (steps.Count() != 3 || !TryParse(steps[1], entry)) return MarkOf(target.Name, within);
    // An entry's caption stays with it when the list is sorted, or is another tab's.
    const std::string caption = target.Captions.IsEmpty() ? "" : WithoutNumbers(target.Captions.First());
    const bool isNamed = std::ranges::any_of(caption, [](unsigned char letter) { return std::isalpha(letter); });
    return MarkOf(isNamed ? Text(caption) : entry > kDistinctEntries ? steps[2] : target.Name, within);
}

Mark GistOf(const Sight& sight) {
    Mark gist = 0;
    for (const Seen& seen : sight.All()) {
        if (auto* label = dynamic_cast<const Label*>(seen.What)) gist = MarkOf(WithoutNumbers(label->text), gist);
    }
    return gist;
}

}  // namespace

Mark MarkOf(std::string_view name, uint64_t within) {
    uint64_t hash = 0xcbf29ce484222325 + within * 0x9e3779b97f4a7c15;
    for (unsigned char letter : name) hash = (hash ^ letter) * 0x100000001b3;
    return 1 + Mark(hash % (kMarks - 1));
}

Array<Choice> ChoiceFinder::Find(const Sight& sight, Mark pressed) {
    _popups.RemoveIf([](const Popup& popup) { return !popup.Window; });
    const Mark gist = GistOf(sight);
    Array<Choice> choices;
    for (const Target& target : sight.Targets()) {
        const Mark family = FamilyOf(target);
        const Mark kind = KindOf(target, Both(family, OpenerOf(target, pressed)));
        choices.Add({target, family, kind, MarkOf(target.Name, gist)});
    }
    return choices;
}

Mark ChoiceFinder::OpenerOf(const Target& target, Mark pressed) {
    const SceneObject& window = Sight::WindowOf(*target.Object);
    if (!GData::AlertCanvas || !window.IsWithin(*GData::AlertCanvas)) return 0;
    for (const Popup& popup : _popups) {
        if (popup.Window.Get() == &window) return popup.Opener;
    }
    _popups.Add({const_cast<SceneObject*>(&window), pressed});
    return pressed;
}

}  // namespace game
