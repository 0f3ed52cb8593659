#include "ui/title/SplashSceneManager.h"

#include "engine/input/Keys.h"
#include "engine/scene/World.h"
#include "engine/template/Steering.h"
#include "ui/widgets/layout/ShowOnly.h"

namespace game {

COMPONENT_FIELDS(SplashSceneManager, As("splashList", _splashList), As("splashTimeList", _splashTimeList),
                 As("splashDisabledList", _splashDisabledList), As("isInactiveLastSplash", _isInactiveLastSplash),
                 As("nextSceneName", _nextSceneName))
static const Steering splashSteers {SplashSceneManager::StaticInfo()};

Routine SplashSceneManager::OnStart() {
    Next();
    ShowOnly(_splashList, _index);
    return {};
}

void SplashSceneManager::Next() {
    const auto count = static_cast<int32_t>(_splashList.Count());
    auto isDisabled = [&](uint32_t i) { return i < _splashDisabledList.Count() && _splashDisabledList[i]; };
    do {
        ++_index;
    } while (_index < count && isDisabled(static_cast<uint32_t>(_index)));
    if (_index >= count) _index = -1;
}

void SplashSceneManager::OnFrame() {
    if (Keys::AnyWentDown()) Skip();
    if (_index < 0) {
        Enable(false);
        World::LoadScene(_nextSceneName);
        return;
    }
    const auto current = static_cast<uint32_t>(_index);
    if (current < _splashTimeList.Count()) {
        float& left = _splashTimeList[current];
        left = std::max(left - static_cast<float>(Clock::FrameSeconds()), 0.0f);
        if (left > 0) return;
    }
    Next();
    if (_index >= 0) _splashList[static_cast<uint32_t>(_index)]->Show();
    if (_index >= 0 || _isInactiveLastSplash) _splashList[current]->Hide();
}

}  // namespace game
