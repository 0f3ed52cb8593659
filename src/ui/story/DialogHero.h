#pragma once

#include "engine/render/Material.h"
#include "ui/story/parts/StoryPart.h"

namespace game {

/// A portrait on the stage of a story: a body and a face that come, move and go.
class DialogHero final : public StoryPart {
    COMPONENT(DialogHero)

public:
    using PositionType = ShowInfoBase::PositionType;
    using DirectionType = ShowInfoBase::DirectionType;
    using RemoveType = ShowInfoBase::RemoveType;

    /// True while it enters, leaves or changes its place.
    bool IsPlaying() const { return _isPlaying; }
    /// Where it entered; a move does not change this.
    PositionType Position() const { return _insertInfo->Position; }
    /// In the world.
    Vector3 FacePosition() const;

    /// If there is no such hero, destroys the portrait and returns false.
    bool InsertHero(const InsertHeroInfo& info);
    bool SkipInsertHero(const InsertHeroInfo& info);
    /// Destroys the portrait after its exit. With `None` it stays.
    void RemoveHero(DirectionType direction, RemoveType removeType, float offsetX, float offsetY, float showTime);
    void Delete() { Object().Destroy(); }

    void HeroColor(const HeroColorInfo& info);
    void HeroDistance(const HeroDistanceInfo& info);
    void HeroExpressionChange(const HeroExpressionChangeInfo& info);
    void HeroEmoticon(const HeroEmoticonInfo& info);
    void HeroShake(const HeroShakeInfo& info);
    void HeroPosition(const HeroPositionInfo& info);
    void HeroFlip(const HeroFlipInfo& info) { Mirror(info.IsFlipX); }

    /// True dims the portrait.
    void SetMask(bool isMaskOpen);
    void SetTopLayer() { Object().MoveToLast(); }
    void SkipHandle() override;

private:
    Handle<SceneObject> _picBlock, _scaleSetArea;
    Handle<Image> _body, _face;
    Asset<Material> _blockAlpha;
    Text _decolorShader = "Grey";
    Handle<AlphaTween> _tweenA;
    Handle<PositionTween> _tweenP, _shakeTweenP;
    Handle<AlphaGroup> _canvasGroup;
    Handle<SceneObject> _emoticonPart;

    bool _isPlaying = false;
    std::shared_ptr<const DialogHeroResourceInfo> _pictures;
    Handle<SceneObject> _emoticon;
    bool _isMaskOpen = false;
    HeroColorInfo::ColorType _heroColor = HeroColorInfo::ColorType::None;
    RoutineHandle _shakeRoutine;
    bool _isHeroPosition = false;  // on its way to a place
    std::optional<InsertHeroInfo> _insertInfo;

    void TakePlace(const InsertHeroInfo& info);
    void PlayEntry(const InsertHeroInfo& info);
    void ShowPicture(Image& image, const Asset<Sprite>& picture);
    void Mirror(bool isMirrored);
    void SetHeroColorAndMask();

    Vector3 GetPosition(PositionType slot) const;
    Vector3 GetEnterStartPosition(const InsertHeroInfo& info) const;
    Vector3 GetOutEndPosition(DirectionType direction, RemoveType removeType) const;
    /// The end of a move in this direction, or with a `sense` of -1 its start: off the stage, or sideways with `isNear` two slots away.
    Vector3 Along(DirectionType direction, int sense, bool isNear) const;

    void SetMove(Vector3 from, Vector3 to, float seconds);
    void Fade(bool isIn, float seconds);
    void SetSwing(Vector3 to);
    void PlayEnd(Tween& tweener);
    /// Starts the walk of `ShakeIn` or `ShakeOut`, after the fade.
    void ShakeIn(Tween& tweener);

    void RemoveEmoticon();
    Routine EndShakeAfter(float seconds);
    void StopShake();
};

}  // namespace game
