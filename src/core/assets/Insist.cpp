#include "core/assets/Insist.h"

#include "core/EscapeManager.h"
#include "core/GData.h"
#include "core/Tables.h"
#include "core/alerts/AlertTexts.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "core/alerts/AskToRetry.h"
#include "engine/template/Template.h"
#include "settings/Captions.h"

namespace game {

namespace {

Text Question() {
    return GetString(TextId("Loading.Missing"));
}

Routine AskOrQuit(bool&) {
    return AskToRetry(Question());
}

Routine AskOrLeave(bool& isWanted) {
    const Owner owner;
    const Action<> tryAgain {&owner, [&isWanted] { isWanted = true; }};
    isWanted = false;
    const Handle<AlertYesNoWnd> alert = AlertYesNoWnd::Create(GetString(kAlertTitle), Question(), GetString(TextId("Loading.TryAgain")),
                                                              GetString(kAlertCancel), tryAgain, {});
    const bool isLocked = std::exchange(GData::EscapeManager->Lock, false);  // whoever loads has locked the back key
    co_await Until {[alert] { return !alert; }};
    GData::EscapeManager->Lock = isLocked;
}

template <class Load>
Routine Repeat(Load& load, Text path, Load (*begin)(const Text&), Routine (*ask)(bool& isWanted)) {
    bool isWanted = true;
    co_await load;
    while (!load.Error().IsEmpty()) {
        load = {};  // so that the archive of the failed load is released
        co_await ask(isWanted);
        if (!isWanted) co_return;
        load = co_await begin(path);
    }
}

}  // namespace

Routine Insist(AssetLoader::LoadAssetOperation<Template>& load, Text path) {
    return Repeat(load, std::move(path), &AssetLoader::LoadAsync<Template>, &AskOrQuit);
}
Routine Insist(AssetLoader::LoadSceneOperation& load, Text path) {
    return Repeat(load, std::move(path), &AssetLoader::LoadSceneAsync, &AskOrQuit);
}

Routine Offer(AssetLoader::LoadAssetOperation<Template>& load, Text path) {
    return Repeat(load, std::move(path), &AssetLoader::LoadAsync<Template>, &AskOrLeave);
}
Routine Offer(AssetLoader::LoadAssetOperation<TextAsset>& load, Text path) {
    return Repeat(load, std::move(path), &AssetLoader::LoadAsync<TextAsset>, &AskOrLeave);
}
Routine Offer(AssetLoader::LoadSceneOperation& load, Text path) {
    return Repeat(load, std::move(path), &AssetLoader::LoadSceneAsync, &AskOrLeave);
}

}  // namespace game
