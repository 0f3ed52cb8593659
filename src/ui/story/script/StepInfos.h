#pragma once

#include "core/Prelude.h"
#include "libs/utilities/Describe.h"

// What the ten parameters of each kind of step mean. StepInfos.cpp says which parameter fills which field. One that is absent or makes no
// sense leaves the value that stands here. Times are seconds.

namespace game {

struct DialogShowSetting;
struct ShowInfoBase;

struct StepParameter {
    int Number;
    std::string_view Field;
    void (*Read)(ShowInfoBase& info, const Text& parameter);
};

/// Inside a struct: it is made from a step, by the table of its STEP_FIELDS.
#define STEP(Class)                       \
    Class(const DialogShowSetting& step); \
    static std::span<const StepParameter> Parameters();

struct ShowInfoBase {
    enum class SolutionType : uint8_t { No, Yes };
    enum class SwitchType : uint8_t { Close, Open };
    // clang-format off
    enum class PositionType : uint8_t {
        None, Left6, Left5, Left4, Left3, Left2, Left1, Center, Right1, Right2, Right3, Right4, Right5, Right6,
    };
    // clang-format on
    enum class RemoveType : uint8_t { None, Immediately, FadeOut, OutskirtOut, RemoteOut, SlideOut, ShakeOut };
    enum class DirectionType : uint8_t { None, Left, Right, Top, Lower, LeftTop, RightTop, LeftLower, RightLower };
    enum class ZoomType : uint8_t { None, SuperFar, OverFar, Far, General, Near, OverNear, SuperNear };
    enum class TitleType : uint8_t { ChapterTitle, SectionTitle };

    static uint32_t ToUInt(const Text& parameter, uint32_t otherwise);
    static int32_t ToInt(const Text& parameter, int32_t otherwise);
    static float ToFloat(const Text& parameter, float otherwise);
    static bool ToSolution(const Text& parameter, bool otherwise);
    static bool ToSwitch(const Text& parameter, bool otherwise);
    static PositionType ToPosition(const Text& parameter, PositionType otherwise);
    static RemoveType ToRemove(const Text& parameter, RemoveType otherwise);
    static DirectionType ToDirection(const Text& parameter, DirectionType otherwise);
    static ZoomType ToZoom(const Text& parameter, ZoomType otherwise);

    /// What is added to half the height that the camera sees.
    static float GetZoomAdd(ZoomType zoom);
};
ENUM(ShowInfoBase::SolutionType)
ENUM(ShowInfoBase::SwitchType)
ENUM(ShowInfoBase::PositionType)
ENUM(ShowInfoBase::RemoveType)
ENUM(ShowInfoBase::DirectionType)
ENUM(ShowInfoBase::ZoomType)
ENUM(ShowInfoBase::TitleType)

// Texts and the way through the story

struct InsertDialogInfo : ShowInfoBase {
    enum class SpeakerType : uint8_t { Hero, Aside, Player, Narration };

    uint32_t HeroGroupId = 0;  // whose name and head are shown
    SpeakerType Speaker {};
    uint32_t HeroUniqueId = 0;  // the portrait that speaks
    uint32_t DialogTextId = 0;
    Text Voice;
    bool ShowHeadPic = false;
    Text ShowSpeakerName;  // in place of the hero's own
    STEP(InsertDialogInfo)
};
ENUM(InsertDialogInfo::SpeakerType)

struct InsertTitleInfo : ShowInfoBase {
    uint32_t MainTitleTextId = 0;
    TitleType Title {};
    uint32_t SubTitleTextId = 0;
    Text Totem;
    STEP(InsertTitleInfo)
};

struct InsertOptionInfo : ShowInfoBase {
    uint32_t OptionTextId1 = 0, OptionDialogId1 = 0, OptionTextId2 = 0, OptionDialogId2 = 0, OptionTextId3 = 0, OptionDialogId3 = 0;
    STEP(InsertOptionInfo)
};

struct RemoveTitleInfo : ShowInfoBase {
    TitleType Title {};
    STEP(RemoveTitleInfo)
};

struct DialogEffectInfo : ShowInfoBase {
    enum class TextEffectType : uint8_t { None, NoEffect, Big, Small, OverBig };
    enum class FrameShakeType : uint8_t { NoEffect, Small, Big, Custom };

    TextEffectType TextEffect {};
    FrameShakeType FrameShake {};
    float WaitTime = 0, MoveX = 0;
    float Duration = 0;  // of one swing
    STEP(DialogEffectInfo)
};
ENUM(DialogEffectInfo::TextEffectType)
ENUM(DialogEffectInfo::FrameShakeType)

struct NextDialogInfo : ShowInfoBase {
    uint32_t NextDialogId = 0;
    STEP(NextDialogInfo)
};

struct SkipButtonInfo : ShowInfoBase {
    enum class ControlType : uint8_t { Hide, Show };

    bool IsShow = false;
    STEP(SkipButtonInfo)
};
ENUM(SkipButtonInfo::ControlType)

// Portraits. `HeroUniqueId` is the number by which a script knows one; `HeroGroupId` is a row of the hero book.

struct InsertHeroInfo : ShowInfoBase {
    enum class EnterMethodType : uint8_t { None, Immediately, FadeIn, OutskirtIn, RemoteIn, SlideIn, ShakeIn };

    uint32_t HeroUniqueId = 0;
    PositionType Position {};
    uint32_t HeroGroupId = 0;
    Text ExpressionId;
    int32_t Depth = 0;
    float EnterTime = 0;
    bool IsFlipX = false;
    DirectionType Direction {};
    EnterMethodType EnterMethod {};
    bool IsMaskOpen = true;  // dimmed
    STEP(InsertHeroInfo)
};
ENUM(InsertHeroInfo::EnterMethodType)

struct RemoveHeroInfo : ShowInfoBase {
    uint32_t HeroUniqueId = 0;
    DirectionType Direction {};
    RemoveType Remove {};
    float OffsetX = 0, OffsetY = 0, ShowTime = 0;
    STEP(RemoveHeroInfo)
};

struct RemoveAllHeroInfo : ShowInfoBase {
    DirectionType Direction {};
    RemoveType Remove {};
    float ShowTime = 0;
    STEP(RemoveAllHeroInfo)
};

struct HeroColorInfo : ShowInfoBase {
    enum class ColorType : uint8_t { None, Black, Gray, BlackAlpha75, Alpha75, Alpha25 };

    uint32_t HeroUniqueId = 0;
    ColorType Color {};
    bool IsSideTransparent = false, IsMaskOpen = true;
    STEP(HeroColorInfo)
};
ENUM(HeroColorInfo::ColorType)

struct HeroDistanceInfo : ShowInfoBase {
    enum class DistanceType : uint8_t { None, Far, Mid, Near, VeryNear };

    uint32_t HeroUniqueId = 0;
    DistanceType Distance {};
    float ShowTime = 0;
    STEP(HeroDistanceInfo)
};
ENUM(HeroDistanceInfo::DistanceType)

struct HeroExpressionChangeInfo : ShowInfoBase {
    uint32_t HeroUniqueId = 0;
    Text Expression;
    STEP(HeroExpressionChangeInfo)
};

struct HeroEmoticonInfo : ShowInfoBase {
    // clang-format off
    enum class EmoticonType : uint8_t {
        None, Like, Angry, Happy, Awkward, Marvel, Question, Surprised, Idea, Light, Low, Shock, Upset, Shy, Note, Sleep, Dot, Dizz,
        Revel, Cry, Smoke, Sweat, Look,
    };
    // clang-format on

    uint32_t HeroUniqueId = 0;
    EmoticonType Emoticon {};
    bool IsFlipX = false;
    float OffsetX = 0, OffsetY = 0;
    STEP(HeroEmoticonInfo)
};
ENUM(HeroEmoticonInfo::EmoticonType)

struct HeroShakeInfo : ShowInfoBase {
    enum class ShakeType : uint8_t { None, UpDown, LeftRight };

    uint32_t HeroUniqueId = 0;
    ShakeType Shake {};
    float ShowTime = 0, ShakeAmplitude = 0;
    STEP(HeroShakeInfo)
};
ENUM(HeroShakeInfo::ShakeType)

struct HeroPositionInfo : ShowInfoBase {
    uint32_t HeroUniqueId = 0;
    PositionType Position {};
    float OffsetX = 0, OffsetY = 0, MoveTime = 0;
    int32_t Depth = 0;
    STEP(HeroPositionInfo)
};

struct HeroFlipInfo : ShowInfoBase {
    uint32_t HeroUniqueId = 0;
    bool IsFlipX = false;
    STEP(HeroFlipInfo)
};

// Backgrounds, sound and effects

struct InsertBackgroundInfo : ShowInfoBase {
    Text Background;
    float OffsetX = 0, OffsetY = 0, Scale = 1;
    bool IsFlipX = false, IsFlipY = false;
    STEP(InsertBackgroundInfo)
};

struct BackgroundColorInfo : ShowInfoBase {
    Text ColorCode;
    float Alpha = 0;
    bool IsHeroMask = false;  // the tint lies over the portraits too
    float ShowTime = 0;
    STEP(BackgroundColorInfo)
};

struct BackgroundMoveInfo : ShowInfoBase {
    float Scale = 0, OffsetX = 0, OffsetY = 0, ShowTime = 0;
    STEP(BackgroundMoveInfo)
};

struct InsertSoundInfo : ShowInfoBase {
    Text Sound;
    float FadeInSecond = 0, Volume = 1;
    bool IsLoop = false;
    STEP(InsertSoundInfo)
};

struct InsertBGMInfo : ShowInfoBase {
    Text BGM;
    float FadeInSecond = 0, Volume = 1;
    bool IsLoop = true;
    STEP(InsertBGMInfo)
};

struct InsertBackgroundVoiceInfo : ShowInfoBase {
    Text BackgroundVoice;
    float FadeInSecond = 0, Volume = 1;
    bool IsLoop = true;
    STEP(InsertBackgroundVoiceInfo)
};

struct RemoveSoundInfo : ShowInfoBase {
    RemoveType Remove {};
    float ShowTime = 0;
    STEP(RemoveSoundInfo)
};

using RemoveBGMInfo = RemoveSoundInfo;
using RemoveBackgroundVoiceInfo = RemoveSoundInfo;

struct InsertEffectInfo : ShowInfoBase {
    Text Effect;
    uint32_t EffectUniqueId = 0;
    float OffsetX = 0, OffsetY = 0, OffsetZ = 0;
    float AliveTime = 0;  // 0: until it is removed
    STEP(InsertEffectInfo)
};

struct RemoveEffectInfo : ShowInfoBase {
    uint32_t EffectUniqueId = 0;
    STEP(RemoveEffectInfo)
};

struct RemoveAllEffectInfo : ShowInfoBase {};

// The scene, the camera and moving pictures

struct SceneEnterInfo : ShowInfoBase {
    // clang-format off
    enum class TransitionsEffect : uint8_t {
        None, OpenEyes, StepBlackToClockwise, LeftBrushIn, RightBrushIn, TopBrushIn, LowerBrushIn, LeftFadeIn, RightFadeIn, TopFadeIn,
        LowerFadeIn, BlackFadeIn, WhiteFadeIn, PresceneFadeIn,
    };
    // clang-format on

    float ShowSpeed = 0;  // seconds, but for a template its speed
    TransitionsEffect Effect {};
    float ShowTime = 0;  // how long the screen stays covered first

    /// True when the effect needs no template.
    bool IsDrawn() const;
    STEP(SceneEnterInfo)
};
ENUM(SceneEnterInfo::TransitionsEffect)

struct SceneLeaveInfo : ShowInfoBase {
    // clang-format off
    enum class TransitionsEffect : uint8_t {
        None, CloseEyes, StepBlackToClockwise, LeftBrushOut, RightBrushOut, TopBrushOut, LowerBrushOut, LeftFadeOut, RightFadeOut,
        TopFadeOut, LowerFadeOut, BlackFadeOut, WhiteFadeOut,
    };
    // clang-format on

    float ShowSpeed = 0;
    TransitionsEffect Effect {};
    float ShowTime = 0;  // how long the cover is held until it turns black

    bool IsDrawn() const;
    STEP(SceneLeaveInfo)
};
ENUM(SceneLeaveInfo::TransitionsEffect)

struct SceneSituationInfo : ShowInfoBase {
    enum class SituationType : uint8_t { None, Close, Dream, Memories, Rain, Snow };

    SituationType Situation {};
    STEP(SceneSituationInfo)
};
ENUM(SceneSituationInfo::SituationType)

struct SceneShakeInfo : ShowInfoBase {
    enum class ShakeType : uint8_t { None, UpDown, LeftRight, Fall };

    ShakeType Shake {};
    STEP(SceneShakeInfo)
};
ENUM(SceneShakeInfo::ShakeType)

struct FlashInfo : ShowInfoBase {
    Text ColorCode;
    uint32_t Times = 0;
    float Speed = 0;  // a hard flash lasts 0.5 / Speed seconds, one that fades Speed / 2
    float CD = 0;     // the pause between two
    float Alpha = 0;  // in percent
    STEP(FlashInfo)
};

struct CameraMoveHeroInfo : ShowInfoBase {
    PositionType Position {};
    float OffsetX = 0, OffsetY = 0;
    ZoomType Zoom {};
    float MoveTime = 1;

    float GetZoomAdd() const { return ShowInfoBase::GetZoomAdd(Zoom); }
    STEP(CameraMoveHeroInfo)
};

struct CameraMovePositionInfo : ShowInfoBase {
    float X = 0, Y = 0;
    ZoomType Zoom {};
    float MoveTime = 1;

    float GetZoomAdd() const { return ShowInfoBase::GetZoomAdd(Zoom); }
    STEP(CameraMovePositionInfo)
};

struct InsertDynamicCGInfo : ShowInfoBase {
    Text DynamicCGId;
    Array<Text> ActionNames;
    float Speed = 0;
    bool IsLoop = false, IsCanChangeActionName = false;
    STEP(InsertDynamicCGInfo)
};

struct DynamicCGChangeActionInfo : ShowInfoBase {
    Array<Text> ActionNames;
    float TimeScale = 0;
    bool IsLoop = false, IsCanChangeActionName = false;
    STEP(DynamicCGChangeActionInfo)
};

}  // namespace game
