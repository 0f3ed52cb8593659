#pragma once

#include "protocol/records/Account.h"
#include "ui/home/MainWnd.h"
#include "ui/shared/heroes/HomeVoices.h"

namespace game {

class HeroPicObj;
class HeroVoicePlayAni;
struct HeroBookSetting;

/// The heroes of the home window: where they stand, and how the main one answers a touch.
class MainWnd::HeroPicShowObj final : public Component {
    COMPONENT(HeroPicShowObj)

public:
    /// True while the interface is hidden. Lines then show only if the player wants them.
    bool HideMode = false;

    void Init(Func<bool()> canPlayVoice);
    /// The heroes slide in from the right with 1, from the left with -1, and not at all with 0.
    void SetData(int32_t side, const MainWndAniSetData& set);
    /// Below 0, the heroes get the depth of the layout.
    void BgSetToHeroPosZ(float z);
    /// True when the main hero has touch areas with lines of their own.
    bool IsExHeroAni() const { return _isExHeroAni; }
    bool IsExR18PicType() const { return _isExR18PicType; }
    void SetExR18PicType(bool isChosen);

    void PlayVoice(Row<VoiceSetting> voice);
    void PlayGreetVoice() { PlayBackToMainWndVoice(true); }
    void PlayBackToMainWndVoice(bool loginIn);
    void SetHeroName(const Text& heroName);

protected:
    void OnDestroyed() override;

private:
    /// A touch area; without a row, the whole picture.
    struct HeroTouchBtn {
        Row<HeroTouchAniSetting> AniXml;
        Array<Row<VoiceSetting>> ExVoices;
    };
    struct LoadedSound {
        Asset<AudioClip> Clip;
        AssetHold Hold;
    };

    Handle<SceneObject> _obj, _heroPosZ, _heroPicTrans;
    Handle<PositionTween> _heroPicTP;
    Handle<StatePlayer> _breathe;
    Handle<HeroPicObj> _heroPicObjTemplate;
    Handle<SceneObject> _herpPicBtn, _touchBaseArea, _touchTemp;
    Handle<SceneObject> _hartPar01, _hartPar02, _hartParTrans;
    Handle<SceneObject> _dialogVoiceObj;
    Handle<Label> _dialogVoiceText, _dialogHeroNameText;

    Row<HeroBookSetting> _heroBookXml;
    Handle<HeroPicObj> _mainHeroPicObj;
    Array<Handle<HeroPicObj>> _heroPicObjs;
    Array<Handle<SceneObject>> _heroTouchBtns;
    std::shared_ptr<HeroVoicePlayAni> _heroVoicePlayAni;
    std::map<Text, LoadedSound> _loadVoiceDatas;
    bool _isExHeroAni = false, _isExR18PicType = false;
    float _picMoveAniX = 0, _basePosZ = 500;

    Handle<HeroPicObj> MakePicture();
    void PlaceHeroes(const MainWndAniSetData& set);
    void SlideOut(int32_t side);
    void SlideIn(int32_t side);
    HeroTouchPicType PicType() const;
    void CreateTouchBtn(HeroTouchPicType picType);
    Routine LoadSound(Text path);

    /// Asks the server to raise the hero's affinity if it can still grow today, and then reacts.
    void TouchClickAdd(const HeroTouchBtn& btn, const PointerEvent& touch);
    void PlayClickAni(bool spPar, const HeroTouchBtn& btn, Vector3 touchPos);
};

}  // namespace game
