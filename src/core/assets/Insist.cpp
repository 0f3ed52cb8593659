#include "core/assets/Insist.h"

#include "core/Tables.h"
#include "core/alerts/AlertWnd.h"
#include "engine/template/Template.h"

namespace game {

template <class Load>
static Routine Repeat(Load& load, Text path, Load (*begin)(const Text&)) {
    constexpr uint32_t kErrorText = 1009;
    for (co_await load; !load.Error().IsEmpty(); load = co_await begin(path)) {
        load = {};  // so that its archive closes, with what is half made
        Handle<AlertWnd> alert = AlertWnd::Create({}, FormatString(kErrorText, path));
        if (alert) alert->Object().MoveToLast();  // it may be an earlier one, below the loading overlay
        co_await NextFrame();
        co_await Until {[&] { return !alert || !alert->IsShown(); }};
    }
}

Routine Insist(AssetLoader::LoadAssetOperation<Template>& load, Text path) {
    return Repeat(load, std::move(path), &AssetLoader::LoadAsync<Template>);
}

Routine Insist(AssetLoader::LoadSceneOperation& load, Text path) {
    return Repeat(load, std::move(path), &AssetLoader::LoadSceneAsync);
}

}  // namespace game
