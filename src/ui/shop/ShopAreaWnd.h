#pragma once

#include "ui/shared/screens/ScreenWindow.h"

namespace game {

class HeroPicObj;
class HeroVoicePlayAni;
class ResShowObj;
class RunningLine;

/// The hub before the shop and the exchange, with a hero behind the counter.
class ShopAreaWnd final : public ScreenWindow {
    COMPONENT(ShopAreaWnd)

public:
    static const WindowSetup Setup;
    static void Create();
    static Array<Text> Assets();
    void SetData();

protected:
    void OnOutdated() override { ShowHints(); }

private:
    using RunTipText = RunningLine;

    Handle<Image> _bg;
    Handle<HeroPicObj> _heroPicObj;
    Handle<Label> _dialogVoiceText, _dialogHeroNameText;
    Handle<ResShowObj> _moneyResShowObj, _pointResShowObj;
    Handle<Button> _exchangeBtn, _shopBtn, _heroBtn;
    Handle<SceneObject> _exchangeHint, _shopHint, _dialogObj;
    Handle<RunTipText> _exchangeRunTipText, _shopRunTipText;
    std::shared_ptr<HeroVoicePlayAni> _heroVoicePlayAni;
    uint32_t _heroId = 0;

    /// Badges for what is free, and lines about what ends soon.
    void ShowHints();
    void ShowHero();
    void PlayVoice();
    static void ExchangeBtnClick();
    static void ShopBtnClick();
};

}  // namespace game
