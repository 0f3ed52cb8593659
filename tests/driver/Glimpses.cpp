#include "tests/driver/Glimpses.h"

#include "engine/ui/Image.h"
#include "tests/driver/Sight.h"

namespace game {

void Glimpses::Look() {
    std::set<const SceneObject*> met;
    for (const Seen& seen : SeeAll()) {
        auto* image = dynamic_cast<const Image*>(seen.What);
        if (Sight::IsFadedOut(seen) || Sight::AreaOf(seen).Within(seen.Clip).IsEmpty() ||
            (image && (image->LacksSprite() || image->fill <= 0)))
            continue;
        for (const SceneObject* object = &seen.What->Object(); object && met.insert(object).second; object = object->Parent().Get()) {
            _names.insert(object->Name().Replace(" (copy)", ""));
            for (const auto& component : object->RawComponents()) _names.insert(component->ClassName());
        }
    }
}

Array<Text> Glimpses::Lacks(Array<Text> names) const {
    names.RemoveIf([this](const Text& name) { return _names.contains(name); });
    return names;
}

}  // namespace game
