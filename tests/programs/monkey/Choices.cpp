/*
 * Gives each target on the screen three hashes, by which tries and routes are remembered from
 * screen to screen. Find starts from the place in the layout, then mixes in the caption and the
 * opener, and for the finest mark the texts of the whole screen. Digits and commas are dropped
 * from paths and texts, so that a running counter does not make a new mark.
 */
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

Mark FamilyOf(const Target& target) {
    return MarkOf(WithoutNumbers(Sight::PathOf(*target.Object)));
}

Mark KindOf(const Target& target, uint64_t within) {
    constexpr int kDistinctEntries = 12;
    // A caption stays with its entry when the list is sorted, or is another tab's.
    const std::string caption = target.Captions.IsEmpty() ? "" : WithoutNumbers(target.Captions.First());
    // A caption needs three letters to serve, and "Lv. 12" has only two. Otherwise the name
    // decides, without its list number where that is above 12: list/15/buy becomes buy, while
    // list/7/buy stays.
    if (std::ranges::count_if(caption, [](unsigned char letter) { return std::isalpha(letter); }) > 2) return MarkOf(caption, within);
    const Array<Text> steps = target.Name.Split("/");
    int entry = 0;
    const bool isFarDown = steps.Count() == 3 && TryParse(steps[1], entry) && entry > kDistinctEntries;
    return MarkOf(isFarDown ? steps[2] : target.Name, within);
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
    // The result lies between 1 and kMarks - 1, so it fits tables of kMarks counters and leaves 0
    // free for "none".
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
    // Stored at first sight, so later presses inside the pop-up do not change its opener.
    _popups.Add({const_cast<SceneObject*>(&window), pressed});
    return pressed;
}

}  // namespace game
