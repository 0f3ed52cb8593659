#pragma once

#include "core/Busy.h"
#include "core/Window.h"

namespace engine {
class StatePlayer;
}
namespace protocol {
struct HeroData;
struct M2C_SetMainHero;
}  // namespace protocol

namespace game {

class BattleUnit;
class HeroPicObj;
class SkeletonAnimationMutiControl;
struct HeroBookSetting;
struct VoiceSetting;

/// Celebrates the highest rank, which unlocks the hero's moving picture. Each hero has a template of its own.
class UnlockHeroSkeletonShow final : public Window {
    COMPONENT(UnlockHeroSkeletonShow)

public:
    /// Where an object lies when the show begins.
    struct TransformSet {
        Handle<SceneObject> _transform;
        Vector3 _position;
        float _scale = 1;
        RECORD(TransformSet)
    };
    struct HeroPicConfig {
        Handle<HeroPicObj> _heroPicObj;
        bool useSkeleton = false, skeletonOffset = true;
        /// Lets events of the animation play the model.
        OptionalHandle<SkeletonAnimationMutiControl> setSkeletonAniMutiControl;
        int32_t skeletonAniMutiControlKey = 0;
        RECORD(HeroPicConfig)
    };

    static const WindowSetup Setup;
    /// Nothing shows for a hero without a template.
    static void Create(Guid heroId, uint32_t heroBookId);
    /// Opens the show if this step has brought the highest rank, and returns whether it has.
    static bool CreateAtMaxRank(const Ref<HeroData>& oldHero, const BattleUnit& hero);
    void SetData(Guid heroId, const Asset<AudioClip>& audioClip, Row<VoiceSetting> voiceXml);

protected:
    void OnOutdated() override;

private:
    uint32_t _heroBookId = 0;
    Array<TransformSet> _transformSets;
    Array<HeroPicConfig> _heroPicConfigs;
    Array<Handle<Label>> _heroTexts;
    Handle<StatePlayer> _ani;
    Handle<Button> _setMainHeroBtn, _sureBtn;
    Handle<SceneObject> _mainHeroMark;

    Guid _heroId;
    Row<HeroBookSetting> _xml;
    Array<AssetHold> _holds;
    Busy _busy;

    static Routine Load(Guid heroId, uint32_t heroBookId);
    Routine Animate();
    bool IsMainHero() const;
    void SetMainHero();
    void SetMainHeroRecv(Ref<M2C_SetMainHero> reply);
    void WelcomeMainHero();
    void ClickSure();
};

}  // namespace game
