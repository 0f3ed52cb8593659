#include "core/assets/Insist.h"

#include "core/Tables.h"
#include "core/alerts/AskToRetry.h"
#include "engine/template/Template.h"
#include "settings/Captions.h"

namespace game {

template <class Load>
static Routine Repeat(Load& load, Text path, Load (*begin)(const Text&)) {
    constexpr uint32_t kQuit = 3008;
    for (co_await load; !load.Error().IsEmpty(); load = co_await begin(path)) {
        load = {};  // so that its archive closes, with what is half made
        co_await AskToRetry(GetString(TextId("Loading.Missing")), GetString(TextId("Loading.TryAgain")), GetString(kQuit));
    }
}

Routine Insist(AssetLoader::LoadAssetOperation<Template>& load, Text path) {
    return Repeat(load, std::move(path), &AssetLoader::LoadAsync<Template>);
}

Routine Insist(AssetLoader::LoadSceneOperation& load, Text path) {
    return Repeat(load, std::move(path), &AssetLoader::LoadSceneAsync);
}

}  // namespace game
