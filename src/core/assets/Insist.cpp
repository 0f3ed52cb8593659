#include "core/assets/Insist.h"

#include "core/Tables.h"
#include "core/alerts/AlertTexts.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "core/alerts/AskToRetry.h"
#include "engine/template/Template.h"
#include "settings/Captions.h"

namespace game {

static Text Question() {
    return GetString(TextId("Loading.Missing"));
}
static Text TryAgain() {
    return GetString(TextId("Loading.TryAgain"));
}

template <class Load>
static Routine Repeat(Load& load, Text path, Load (*begin)(const Text&)) {
    constexpr uint32_t kQuit = 3008;
    for (co_await load; !load.Error().IsEmpty(); load = co_await begin(path)) {
        load = {};  // so that its archive closes, with what is half made
        co_await AskToRetry(Question(), TryAgain(), GetString(kQuit));
    }
}

Routine Insist(AssetLoader::LoadAssetOperation<Template>& load, Text path) {
    return Repeat(load, std::move(path), &AssetLoader::LoadAsync<Template>);
}

Routine Insist(AssetLoader::LoadSceneOperation& load, Text path) {
    return Repeat(load, std::move(path), &AssetLoader::LoadSceneAsync);
}

Routine Offer(AssetLoader::LoadAssetOperation<Template>& load, Text path) {
    for (co_await load; !load.Error().IsEmpty(); load = co_await AssetLoader::LoadAsync<Template>(path)) {
        const Owner owner;
        bool isWanted = false;
        const Handle<AlertYesNoWnd> alert = AlertYesNoWnd::Create(GetString(kAlertTitle), Question(), TryAgain(), GetString(kAlertCancel),
                                                                  {&owner, [&isWanted] { isWanted = true; }}, {});
        co_await Until {[alert] { return !alert; }};
        if (!isWanted) co_return;
        load = {};  // as above
    }
}

}  // namespace game
