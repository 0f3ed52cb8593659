#pragma once

#include "core/Window.h"
#include "tools/scenes/bundles/HeroShowSet.h"

namespace game {

/// For testers: plays stories and shows heroes from the archives of any server. Nobody logs in.
class BundleTestControl final : public Window {
    COMPONENT(BundleTestControl)

public:
    static const WindowSetup Setup;
    static void Create(Action<> end = {}) { Open<BundleTestControl>(end); }
    void SetData() { _isOpened = true; }

protected:
    Routine OnStart() override;

private:
    Handle<Label> _error;
    Handle<TextInput> _url, _dialogId, _heroPicId;
    Handle<DropDown> _dropdown;
    Handle<Button> _playDialog, _playHero, _cloasePlayHero;
    Handle<HeroShowSet> _heroShowSet;

    bool _isOpened = false;  // false in a layout of an archive, which could use this component to change the servers
    bool _needBundleManagerInitialize = true;
    RoutineHandle _play, _loadHero;

    void ServerUrlDropdown();
    void SetUrl();
    void PlayDialog();
    void PlayHero();
    void Play(Action<> show);
    Routine CheckToPlay(Action<> show);

    Routine LoadGameSetting();
    void ShowError(const Text& error);
};

}  // namespace game
