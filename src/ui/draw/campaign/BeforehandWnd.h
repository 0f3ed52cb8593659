#pragma once

#include "core/MissedNews.h"
#include "core/Window.h"
#include "core/audio/AudioManager.h"
#include "protocol/Beforehand.h"
#include "ui/widgets/loading/AssetSlot.h"

namespace game {

class BeforehandSelectWnd;
class HeroPicObj;
class HeroSDObj;
class ShowHeroInfo;
struct HeroBookSetting;

/// The best heroes of the campaign's pool, one after the other, each with its voice.
class BeforehandShowcase final : public Component {
    COMPONENT(BeforehandShowcase)

public:
    void SetData(uint32_t treasureId);
    /// False also stops the voice.
    void SetRunAutoNext(bool run);

protected:
    void OnFrame() override;

private:
    float _autoNextHeroTime = 5;
    Handle<HeroPicObj> _heroPicObj;
    Handle<HeroSDObj> _heroSDObj;
    Handle<ShowHeroInfo> _showHero;
    Handle<Button> _leftArrowBtn, _rightArrowBtn;
    Array<Row<HeroBookSetting>> _showData;
    int _showIndex = 0;
    double _nextUpdateTime = 0;
    bool _runAutoNext = false;
    AssetSlot<AudioClip> _heroVoices {AssetSlot<AudioClip>::Failures::Remember};
    AudioManager::Player _voicePlaying;

    void AddHeroIndex(int step);
    void UpdateShowHero();
    void PlayHeroVoice(uint32_t heroId);
    void StopVoice();
};

/// The draw campaign before the launch, which a build can run in place of the login. The player draws some times a day and keeps one hero.
/// No way leads into the game.
class BeforehandWnd final : public Window {
    COMPONENT(BeforehandWnd)

public:
    /// What can be done today: draw, share for more draws, or nothing.
    struct DrawBtnInfo {
        Handle<SceneObject> _obj, rateUpTip, _noDrawObj;
        Handle<Button> _drawBtn, _twitterBtn;
        Handle<Image> _drawBtnCountImage;

        void SetData(const Ref<BeforehandDrawData>& data, const Array<Asset<Sprite>>& countImages);
        RECORD(DrawBtnInfo)
    };

    static const WindowSetup Setup;
    /// For `Doors::Beforehand`. It ignores the token and asks the publisher for a new one. `end` runs when the campaign was requested, or
    /// when that has failed.
    static void LoadWnd(Text firstGetToken, DateTime firstGetTokenTime, Action<> end);
    void SetData();

protected:
    /// Shows the sign-in button when another try may help.
    void OnFrame() override;
    /// Loads the campaign anew, since no manager keeps it.
    void OnOutdated() override;

private:
    using CmdType = C2M_BeforehandCmd::CmdType;

    static inline Handle<BeforehandWnd> _instance;

    Text _bgm = "M01";
    Handle<BeforehandSelectWnd> _selectTemplate, _beforehandSelectWnd;
    Handle<BeforehandShowcase> _showcase;
    Handle<SceneObject> _createMask, _wndObj, _showDrawOn, _showMusucOn, _logo, _logoR;
    Handle<ShowHeroInfo> _keepHero;
    Handle<Label> _totalDrawCountText;
    Array<Handle<Image>> _drawCountNumberImagess;           // the last digit first
    Array<Handle<SceneObject>> _drawCountNumberDotImagess;  // the one for thousands first
    Array<Asset<Sprite>> _drawCountNumberSprites;           // of the digits from 0
    Handle<Button> _showDrawBtn, _showMusucBtn, _detailedBtn, _signInBtn;
    DrawBtnInfo _drawBtnInfo;
    bool _showDraw = true, _showMusic = true, _hasPick = false;
    RoutineHandle _signIn;
    Busy _busy;
    MissedNews _news;

    static Routine Load(Action<> end);
    /// Stops a sign-in that is under way, and begins anew.
    void SignIn();
    Routine BeforehandStart();
    void BeforehandLoadRecv(Ref<M2C_BeforehandLoad> reply);
    void SetDrawInfo(const Ref<BeforehandDrawData>& data, int32_t total);
    void SetTotalDrawCountNum(int32_t total);
    void SetShowDraw(bool on);
    void SetShowMusic(bool on);
    void Send(CmdType cmd, uint32_t selectHeroId = 0);
    void BeforehandCmdRecv(Ref<M2C_BeforehandCmd> reply);
    void Perform(const Ref<M2C_BeforehandCmd>& reply);
    void DrawCardPerformEndDo(const M2C_BeforehandCmd& reply);
    void OpenChoice(const Ref<BeforehandDrawData>& data);
    void CloseChoice();
    void OpenHeroViewBtn(Row<HeroBookSetting> book);
};

}  // namespace game
