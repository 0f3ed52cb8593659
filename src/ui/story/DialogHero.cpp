#include "ui/story/DialogHero.h"

#include "core/Widgets.h"
#include "engine/tween/Tween.h"
#include "engine/ui/AlphaGroup.h"
#include "engine/ui/ClipArea.h"
#include "rules/heroes/HeroRows.h"

namespace game {

COMPONENT_FIELDS(DialogHero, _picBlock, _scaleSetArea, _body, _face, _blockAlpha, _decolorShader, _tweenA, _tweenP, _shakeTweenP,
                 _canvasGroup, _emoticonPart)

namespace {

constexpr float kSlots[] {-1280, -640, -560, -480, -280, -160, 0, 160, 280, 480, 560, 640, 1280};  // from `Left6` on
constexpr int kSlotCount = std::size(kSlots), kOutskirtSlots = 2;
constexpr float kOffStageY = 1200;

struct Heading {
    int X, Y;
};
// By `DirectionType`.
constexpr Heading kHeadings[] {{1, 0}, {-1, 0}, {1, 0}, {0, 1}, {0, -1}, {-1, 1}, {1, 1}, {-1, -1}, {1, -1}};

struct Distance {
    float Scale, Y;
};
constexpr Distance kDistances[] {{0.8f, 25}, {1, 0}, {1.2f, -30}, {1.5f, -80}};  // from `Far` on

struct Tint {
    float Brightness, BodyAlpha, FaceAlpha;
};
// By `ColorType`, whose names say other numbers.
constexpr Tint kTints[] {{1, 1, 1}, {0, 1, 1}, {1, 1, 1}, {0, 0.8f, 0}, {1, 0.8f, 0.8f}, {1, 0.5f, 0.5f}};
constexpr float kDimmed = 0.6f;

constexpr float kFadeLead = 0.2f;  // how many seconds a fade ends before its move
constexpr float kFadeBeforeShake = 0.25f;
constexpr Vector3 kWalkingSwing {20, 0};
constexpr float kEmoticonSeconds = 4;
constexpr Vector3 kEmoticonShift {-40, -120}, kMirroredEmoticonShift {35, -120};

}  // namespace

Vector3 DialogHero::FacePosition() const {
    return _face->Object().WorldPosition();
}

// Entries and exits

bool DialogHero::InsertHero(const InsertHeroInfo& info) {
    _picBlock->Hide();
    _insertInfo = info;
    _pictures = Story().ResourceManager->GetHeroLoadInfo(info.HeroGroupId);
    if (!_pictures || !_pictures->HeroBookSetting) {
        Log::Warning(Format(_pictures ? "Insert Hero fail, heroGroup is null. hero group id = {0}"
                                      : "Insert Hero fail, heroLoadInfo is null. hero group id = {0}",
                            info.HeroGroupId));
        Delete();
        return false;
    }
    TakePlace(info);
    _canvasGroup->alpha = 0;
    PlayEntry(info);
    return true;
}

bool DialogHero::SkipInsertHero(const InsertHeroInfo& info) {
    InsertHeroInfo atOnce = info;
    atOnce.EnterMethod = InsertHeroInfo::EnterMethodType::Immediately;
    return InsertHero(atOnce);
}

void DialogHero::TakePlace(const InsertHeroInfo& info) {
    const HeroBookSetting& book = *_pictures->HeroBookSetting;
    _body->Object().SetAnchorPosition({book.BodyX, book.BodyY});
    _face->Object().SetAnchorPosition({book.FaceX, book.FaceY});
    ShowPicture(*_body, _pictures->Body);
    ShowPicture(*_face, _pictures->GetFace(info.ExpressionId));
    Mirror(info.IsFlipX);
    Object().SetPosition(GetPosition(info.Position));
    Object().SetIndex(info.Depth);
    SetMask(info.IsMaskOpen);
}

void DialogHero::PlayEntry(const InsertHeroInfo& info) {
    using enum InsertHeroInfo::EnterMethodType;
    const Action<Tween&> end {this, &DialogHero::PlayEnd};
    auto prepareWalk = [&] { SetMove(GetEnterStartPosition(info), Object().Position(), info.EnterTime); };
    switch (info.EnterMethod) {
        case None: return;
        case Immediately:
            _canvasGroup->alpha = 1;
            _picBlock->Show();
            return;
        case FadeIn:
            _tweenA->Finished.Add(end);
            Fade(/*isIn=*/true, info.EnterTime);
            break;
        case OutskirtIn:
        case RemoteIn:
        case SlideIn:
            prepareWalk();
            _tweenP->Finished.Add(end);
            _tweenP->Play();
            if (info.EnterMethod == SlideIn) {
                _canvasGroup->alpha = 1;
            } else {
                Fade(/*isIn=*/true, info.EnterTime - kFadeLead);
            }
            break;
        case ShakeIn:
            prepareWalk();
            SetSwing(kWalkingSwing);
            _tweenA->Finished.Add({this, &DialogHero::ShakeIn});
            Fade(/*isIn=*/true, kFadeBeforeShake);
            break;
        default: return Log::Warning(Format("InsertHero, Unknow EnterMethod = {0}", info.EnterMethod));
    }
    _isPlaying = true;
    _picBlock->Show();
}

void DialogHero::RemoveHero(DirectionType direction, RemoveType removeType, float offsetX, float offsetY, float showTime) {
    using enum ShowInfoBase::RemoveType;
    if (removeType == None) return;
    if (removeType == Immediately) return Delete();
    if (removeType > ShakeOut) return Log::Warning(Format("RemoveHero, Unknow RemoveType = {0}", removeType));

    _isPlaying = true;
    _tweenA->to = _body->color.A;
    _tweenA->Finished.Clear();  // of an entry that still runs
    const Action<Tween&> end {this, [this](Tween&) { Delete(); }};
    if (removeType == FadeOut) {
        _tweenA->Finished.Add(end);
        return Fade(/*isIn=*/false, showTime);
    }

    SetMove(Object().Position(), GetOutEndPosition(direction, removeType) + Vector3(offsetX, offsetY), showTime);
    _tweenP->Finished.Add(end);
    if (removeType == ShakeOut) {
        SetSwing(kWalkingSwing);
        _tweenA->Finished.Add({this, &DialogHero::ShakeIn});
        return Fade(/*isIn=*/false, kFadeBeforeShake);
    }
    _tweenP->Play();
    if (removeType != SlideOut) return Fade(/*isIn=*/false, showTime - kFadeLead);
    _tweenA->Stop();
    _canvasGroup->alpha = 1;
}

// Places and ways

Vector3 DialogHero::GetPosition(PositionType slot) const {
    if (slot == PositionType::None) return Object().Position();
    if (slot <= PositionType::Right6) return {kSlots[static_cast<size_t>(slot) - 1], 0};
    Log::Warning(Format("DialogHero GetPosition, Unknow Position Type : {0}", slot));
    return {};
}

Vector3 DialogHero::GetEnterStartPosition(const InsertHeroInfo& info) const {
    if (info.Direction <= DirectionType::RightLower) {
        return Along(info.Direction, -1, info.EnterMethod == InsertHeroInfo::EnterMethodType::OutskirtIn);
    }
    Log::Warning(Format("GetEnterStartPosition, Unknow Direction = {0}", info.Direction));
    return Object().Position();
}

Vector3 DialogHero::GetOutEndPosition(DirectionType direction, RemoveType removeType) const {
    if (direction > DirectionType::RightLower) {
        Log::Warning(Format("GetOutEndPosition, Unknow Direction = {0}", direction));
    } else if (direction != DirectionType::None) {
        return Along(direction, 1, removeType == RemoveType::OutskirtOut);
    }
    return Object().Position();
}

Vector3 DialogHero::Along(DirectionType direction, int sense, bool isNear) const {
    const Heading heading = kHeadings[static_cast<size_t>(direction)];
    Vector3 point = Object().Position();
    if (heading.Y) point.Y = float(heading.Y * sense) * kOffStageY;
    if (heading.X) {
        const int side = heading.X * sense;
        const int slot = isNear ? static_cast<int>(Position()) + side * kOutskirtSlots : side * kSlotCount;
        point.X = kSlots[std::clamp(slot, 1, kSlotCount) - 1];
    }
    return point;
}

void DialogHero::HeroPosition(const HeroPositionInfo& info) {
    Object().SetIndex(info.Depth);
    if (info.Position == PositionType::None) return;
    SetMove(Object().Position(), GetPosition(info.Position) + Vector3(info.OffsetX, info.OffsetY), info.MoveTime);
    _isPlaying = true;
    _tweenP->Finished.Add({this, &DialogHero::PlayEnd});
    _tweenP->Play();
}

void DialogHero::SetMove(Vector3 from, Vector3 to, float seconds) {
    _tweenP->Stop();
    _tweenP->Finished.Clear();
    _tweenP->from = from;
    _tweenP->to = to;
    _tweenP->duration = seconds;
    _tweenP->Reset();
    _isHeroPosition = true;
}

void DialogHero::Fade(bool isIn, float seconds) {
    _tweenA->duration = seconds;
    _tweenA->Restart(isIn);
}

void DialogHero::SetSwing(Vector3 to) {
    _shakeTweenP->from = -to;
    _shakeTweenP->to = to;
    _shakeTweenP->Reset();
}

void DialogHero::PlayEnd(Tween& tweener) {
    _isPlaying = _isHeroPosition = false;
    tweener.Finished.Clear();
    StopShake();
}

void DialogHero::ShakeIn(Tween& tweener) {
    tweener.Finished.Clear();
    _shakeTweenP->Play();
    _tweenP->Finished.Add({this, &DialogHero::PlayEnd});
    _tweenP->Play();
}

// Looks

void DialogHero::ShowPicture(Image& image, const Asset<Sprite>& picture) {
    image.sprite = picture;
    image.UseNativeSize();
    image.Show(bool(picture));
}

void DialogHero::Mirror(bool isMirrored) {
    _scaleSetArea->SetScale({isMirrored ? -1.0f : 1.0f, 1, 1});
}

void DialogHero::HeroExpressionChange(const HeroExpressionChangeInfo& info) {
    if (!_pictures) return Log::Warning("HeroExpression Change Fail, heroLoadInfo is null");
    ShowPicture(*_face, _pictures->GetFace(info.Expression));
}

void DialogHero::HeroColor(const HeroColorInfo& info) {
    _picBlock->GetOrAdd<ClipArea>()->Enable(info.IsSideTransparent);
    _body->material = _face->material = info.IsSideTransparent ? _blockAlpha : nullptr;
    _heroColor = info.Color;
    SetMask(info.IsMaskOpen);
}

void DialogHero::SetMask(bool isMaskOpen) {
    _isMaskOpen = isMaskOpen;
    SetHeroColorAndMask();
}

void DialogHero::SetHeroColorAndMask() {
    const auto kind = static_cast<size_t>(_heroColor);
    const bool isKnown = kind < std::size(kTints);
    if (!isKnown) Log::Warning(Format("Set HeroColor, Unknow color type = {0}", _heroColor));
    const Tint tint = kTints[isKnown ? kind : 0];
    const float light = tint.Brightness * (_isMaskOpen ? kDimmed : 1);
    _body->color = {light, light, light, tint.BodyAlpha};
    _face->color = {light, light, light, tint.FaceAlpha};
    if (_heroColor == HeroColorInfo::ColorType::Gray) _body->material = _face->material = Material::Make(_decolorShader);
}

void DialogHero::HeroDistance(const HeroDistanceInfo& info) {
    const auto kind = static_cast<size_t>(info.Distance);
    if (kind == 0) return;
    if (kind > std::size(kDistances)) return Log::Warning(Format("Set HeroDistance, Unknow Distance Type = {0}", info.Distance));
    const Distance goal = kDistances[kind - 1];
    auto approach = [=, this, position = _scaleSetArea->Position(), scale = Object().Scale()](float share) {
        _scaleSetArea->SetPosition(Mix(position, Vector3(0, goal.Y), share));
        Object().SetScale(Mix(scale, Vector3(goal.Scale, goal.Scale, 1), share));
    };
    StartRamp(info.ShowTime, TimeBase::Game, {this, approach});
}

// What passes by itself

void DialogHero::HeroEmoticon(const HeroEmoticonInfo& info) {
    RemoveEmoticon();
    _emoticonPart->SetAngles({0, info.IsFlipX ? 180.0f : 0.0f, 0});
    _emoticonPart->SetAnchorPosition(_face->Object().AnchorPosition() + Vector3(info.OffsetX, info.OffsetY) +
                                     (info.IsFlipX ? kMirroredEmoticonShift : kEmoticonShift));
    _emoticon = Place(Story().ResourceManager->GetEmoticon(info.Emoticon), _emoticonPart);
    if (_emoticon) _emoticon->Destroy(kEmoticonSeconds);
}

void DialogHero::RemoveEmoticon() {
    if (_emoticon) _emoticon->Destroy();
}

void DialogHero::HeroShake(const HeroShakeInfo& info) {
    using enum HeroShakeInfo::ShakeType;
    if (info.Shake == None) return;
    if (info.Shake == UpDown) SetSwing({0, -2 * info.ShakeAmplitude});
    if (info.Shake == LeftRight) SetSwing({2 * info.ShakeAmplitude, 0});
    _shakeTweenP->Play();
    _shakeRoutine.Stop();
    _shakeRoutine = Start(EndShakeAfter(info.ShowTime));
}

Routine DialogHero::EndShakeAfter(float seconds) {
    co_await Seconds {seconds};
    StopShake();
}

void DialogHero::StopShake() {
    _shakeRoutine.Stop();
    _shakeTweenP->Stop();
    _shakeTweenP->SetValue({});
}

void DialogHero::SkipHandle() {
    EndSideRoutines();
    if (_isPlaying) {
        if (_isHeroPosition) _tweenP->ToEnd();
        _tweenA->Stop();
        _canvasGroup->alpha = 1;
        PlayEnd(*_tweenP);
    }
    RemoveEmoticon();
    StopShake();
}

}  // namespace game
