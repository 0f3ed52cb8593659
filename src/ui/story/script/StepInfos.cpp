#include "ui/story/script/StepInfos.h"

#include "ui/story/script/DialogSettingContext.h"

namespace game {

ENUM_NAMES("NX.Dialog.ShowInfoBase+SolutionType", ShowInfoBase::SolutionType, No, Yes)
ENUM_NAMES("NX.Dialog.ShowInfoBase+SwitchType", ShowInfoBase::SwitchType, Close, Open)
ENUM_NAMES("NX.Dialog.ShowInfoBase+PositionType", ShowInfoBase::PositionType, None, Left6, Left5, Left4, Left3, Left2, Left1, Center,
           Right1, Right2, Right3, Right4, Right5, Right6)
ENUM_NAMES("NX.Dialog.ShowInfoBase+RemoveType", ShowInfoBase::RemoveType, None, Immediately, FadeOut, OutskirtOut, RemoteOut, SlideOut,
           ShakeOut)
ENUM_NAMES("NX.Dialog.ShowInfoBase+DirectionType", ShowInfoBase::DirectionType, None, Left, Right, Top, Lower, LeftTop, RightTop, LeftLower,
           RightLower)
ENUM_NAMES("NX.Dialog.ShowInfoBase+ZoomType", ShowInfoBase::ZoomType, None, SuperFar, OverFar, Far, General, Near, OverNear, SuperNear)
ENUM_NAMES("NX.Dialog.ShowInfoBase+TitleType", ShowInfoBase::TitleType, ChapterTitle, SectionTitle)
ENUM_NAMES("NX.Dialog.InsertDialogInfo+SpeakerType", InsertDialogInfo::SpeakerType, Hero, Aside, Player, Narration)
ENUM_NAMES("NX.Dialog.DialogEffectInfo+TextEffectType", DialogEffectInfo::TextEffectType, None, NoEffect, Big, Small, OverBig)
ENUM_NAMES("NX.Dialog.DialogEffectInfo+FrameShakeType", DialogEffectInfo::FrameShakeType, NoEffect, Small, Big, Custom)
ENUM_NAMES("NX.Dialog.SkipButtonInfo+ControlType", SkipButtonInfo::ControlType, Hide, Show)
ENUM_NAMES("NX.Dialog.InsertHeroInfo+EnterMethodType", InsertHeroInfo::EnterMethodType, None, Immediately, FadeIn, OutskirtIn, RemoteIn,
           SlideIn, ShakeIn)
ENUM_NAMES("NX.Dialog.HeroColorInfo+ColorType", HeroColorInfo::ColorType, None, Black, Gray, BlackAlpha75, Alpha75, Alpha25)
ENUM_NAMES("NX.Dialog.HeroDistanceInfo+DistanceType", HeroDistanceInfo::DistanceType, None, Far, Mid, Near, VeryNear)
ENUM_NAMES("NX.Dialog.HeroEmoticonInfo+EmoticonType", HeroEmoticonInfo::EmoticonType, None, Like, Angry, Happy, Awkward, Marvel, Question,
           Surprised, Idea, Light, Low, Shock, Upset, Shy, Note, Sleep, Dot, Dizz, Revel, Cry, Smoke, Sweat, Look)
ENUM_NAMES("NX.Dialog.HeroShakeInfo+ShakeType", HeroShakeInfo::ShakeType, None, UpDown, LeftRight)
ENUM_NAMES("NX.Dialog.SceneEnterInfo+TransitionsEffect", SceneEnterInfo::TransitionsEffect, None, OpenEyes, StepBlackToClockwise,
           LeftBrushIn, RightBrushIn, TopBrushIn, LowerBrushIn, LeftFadeIn, RightFadeIn, TopFadeIn, LowerFadeIn, BlackFadeIn, WhiteFadeIn,
           PresceneFadeIn)
ENUM_NAMES("NX.Dialog.SceneLeaveInfo+TransitionsEffect", SceneLeaveInfo::TransitionsEffect, None, CloseEyes, StepBlackToClockwise,
           LeftBrushOut, RightBrushOut, TopBrushOut, LowerBrushOut, LeftFadeOut, RightFadeOut, TopFadeOut, LowerFadeOut, BlackFadeOut,
           WhiteFadeOut)
ENUM_NAMES("NX.Dialog.SceneSituationInfo+SituationType", SceneSituationInfo::SituationType, None, Close, Dream, Memories, Rain, Snow)
ENUM_NAMES("NX.Dialog.SceneShakeInfo+ShakeType", SceneShakeInfo::ShakeType, None, UpDown, LeftRight, Fall)

namespace {

template <class N>
N ToNumber(const Text& parameter, N otherwise) {
    N number;
    return TryParse(parameter, number) ? number : otherwise;
}

/// Reads a member's name or any number of eight bits. The step warns of an unknown number when it is played.
template <class E>
E ToEnum(const Text& parameter, E otherwise) {
    if (parameter.IsEmpty()) return otherwise;
    if (uint8_t number; TryParse(parameter, number)) return static_cast<E>(number);
    const Text name = parameter.Trim();
    const auto members = TypeOf<E>().Members;
    auto member = std::ranges::find(members, name.View(), &MemberInfo::Name);
    return member == members.end() ? otherwise : static_cast<E>(member->Value);
}

template <class E>
bool ToFlag(const Text& parameter, bool otherwise) {
    return ToEnum(parameter, static_cast<E>(otherwise)) == static_cast<E>(1);
}

bool ToShow(const Text& parameter, bool otherwise) {
    return ToFlag<SkipButtonInfo::ControlType>(parameter, otherwise);
}

Text ToText(const Text& parameter, const Text&) {
    return parameter;
}

float ToMoveTime(const Text& parameter, float otherwise) {
    return parameter.IsEmpty() ? otherwise : ToNumber(parameter, 0.0f);
}

/// Adds the action unless it is empty. The first is always added.
Array<Text> AddAction(const Text& parameter, Array<Text> actions) {
    if (actions.IsEmpty() || !parameter.IsEmpty()) actions.Add(parameter);
    return actions;
}

}  // namespace

uint32_t ShowInfoBase::ToUInt(const Text& parameter, uint32_t otherwise) {
    return ToNumber(parameter, otherwise);
}
int32_t ShowInfoBase::ToInt(const Text& parameter, int32_t otherwise) {
    return ToNumber(parameter, otherwise);
}
float ShowInfoBase::ToFloat(const Text& parameter, float otherwise) {
    return ToNumber(parameter, otherwise);
}
bool ShowInfoBase::ToSolution(const Text& parameter, bool otherwise) {
    return ToFlag<SolutionType>(parameter, otherwise);
}
bool ShowInfoBase::ToSwitch(const Text& parameter, bool otherwise) {
    return ToFlag<SwitchType>(parameter, otherwise);
}
ShowInfoBase::PositionType ShowInfoBase::ToPosition(const Text& parameter, PositionType otherwise) {
    return ToEnum(parameter, otherwise);
}
ShowInfoBase::RemoveType ShowInfoBase::ToRemove(const Text& parameter, RemoveType otherwise) {
    return ToEnum(parameter, otherwise);
}
ShowInfoBase::DirectionType ShowInfoBase::ToDirection(const Text& parameter, DirectionType otherwise) {
    return ToEnum(parameter, otherwise);
}
ShowInfoBase::ZoomType ShowInfoBase::ToZoom(const Text& parameter, ZoomType otherwise) {
    return ToEnum(parameter, otherwise);
}

float ShowInfoBase::GetZoomAdd(ZoomType zoom) {
    constexpr float kAdded[] {0, 160, 100, 40, 0, -40, -100, -160};
    const auto index = static_cast<size_t>(zoom);
    return index < std::size(kAdded) ? kAdded[index] : 0;
}

bool SceneEnterInfo::IsDrawn() const {
    using enum TransitionsEffect;
    return Effect == None || Effect == StepBlackToClockwise || Effect == BlackFadeIn || Effect == WhiteFadeIn || Effect == PresceneFadeIn;
}

bool SceneLeaveInfo::IsDrawn() const {
    using enum TransitionsEffect;
    return Effect == None || Effect == StepBlackToClockwise || Effect == BlackFadeOut || Effect == WhiteFadeOut;
}

#define STEP_FIELDS(Class, ...)                                                                       \
    std::span<const StepParameter> Class::Parameters() {                                              \
        using Info = Class;                                                                           \
        static constexpr StepParameter parameters[] {__VA_ARGS__};                                    \
        return parameters;                                                                            \
    }                                                                                                 \
    Class::Class(const DialogShowSetting& step) {                                                     \
        for (const StepParameter& each : Parameters()) each.Read(*this, step.Parameter(each.Number)); \
    }

// The parameter with this number fills the field; `read` converts it.
#define P(number, field, read)                                       \
    {number, #field, [](ShowInfoBase& info, const Text& parameter) { \
        auto& value = static_cast<Info&>(info).field;                \
        value = read(parameter, value);                              \
    }}

STEP_FIELDS(InsertDialogInfo, P(1, HeroGroupId, ToUInt), P(2, Speaker, ToEnum), P(3, HeroUniqueId, ToUInt), P(4, DialogTextId, ToUInt),
            P(6, Voice, ToText), P(7, ShowHeadPic, ToSolution), P(8, ShowSpeakerName, ToText))
STEP_FIELDS(InsertTitleInfo, P(1, MainTitleTextId, ToUInt), P(3, Title, ToEnum), P(4, SubTitleTextId, ToUInt), P(6, Totem, ToText))
STEP_FIELDS(InsertOptionInfo, P(1, OptionTextId1, ToUInt), P(3, OptionDialogId1, ToUInt), P(4, OptionTextId2, ToUInt),
            P(6, OptionDialogId2, ToUInt), P(7, OptionTextId3, ToUInt), P(9, OptionDialogId3, ToUInt))
STEP_FIELDS(RemoveTitleInfo, P(1, Title, ToEnum))
STEP_FIELDS(DialogEffectInfo, P(1, TextEffect, ToEnum), P(2, FrameShake, ToEnum), P(3, WaitTime, ToFloat), P(4, MoveX, ToFloat),
            P(5, Duration, ToFloat))
STEP_FIELDS(NextDialogInfo, P(1, NextDialogId, ToUInt))
STEP_FIELDS(SkipButtonInfo, P(1, IsShow, ToShow))
STEP_FIELDS(InsertHeroInfo, P(1, HeroUniqueId, ToUInt), P(2, Position, ToPosition), P(3, HeroGroupId, ToUInt), P(4, ExpressionId, ToText),
            P(5, Depth, ToInt), P(6, EnterMethod, ToEnum), P(7, IsFlipX, ToSolution), P(8, Direction, ToDirection),
            P(9, EnterTime, ToFloat), P(10, IsMaskOpen, ToSwitch))
STEP_FIELDS(RemoveHeroInfo, P(1, HeroUniqueId, ToUInt), P(2, Remove, ToRemove), P(3, Direction, ToDirection), P(4, OffsetX, ToFloat),
            P(5, OffsetY, ToFloat), P(6, ShowTime, ToFloat))
STEP_FIELDS(RemoveAllHeroInfo, P(1, Remove, ToRemove), P(2, Direction, ToDirection), P(3, ShowTime, ToFloat))
STEP_FIELDS(HeroColorInfo, P(1, HeroUniqueId, ToUInt), P(2, Color, ToEnum), P(3, IsSideTransparent, ToSwitch), P(4, IsMaskOpen, ToSwitch))
STEP_FIELDS(HeroDistanceInfo, P(1, HeroUniqueId, ToUInt), P(2, Distance, ToEnum), P(3, ShowTime, ToFloat))
STEP_FIELDS(HeroExpressionChangeInfo, P(1, HeroUniqueId, ToUInt), P(2, Expression, ToText))
STEP_FIELDS(HeroEmoticonInfo, P(1, HeroUniqueId, ToUInt), P(2, Emoticon, ToEnum), P(3, IsFlipX, ToSolution), P(4, OffsetX, ToFloat),
            P(5, OffsetY, ToFloat))
STEP_FIELDS(HeroShakeInfo, P(1, HeroUniqueId, ToUInt), P(2, Shake, ToEnum), P(3, ShowTime, ToFloat), P(4, ShakeAmplitude, ToFloat))
STEP_FIELDS(HeroPositionInfo, P(1, HeroUniqueId, ToUInt), P(2, Position, ToPosition), P(3, OffsetX, ToFloat), P(4, OffsetY, ToFloat),
            P(5, MoveTime, ToFloat), P(6, Depth, ToInt))
STEP_FIELDS(HeroFlipInfo, P(1, HeroUniqueId, ToUInt), P(2, IsFlipX, ToSolution))
STEP_FIELDS(InsertBackgroundInfo, P(1, Background, ToText), P(2, OffsetX, ToFloat), P(3, OffsetY, ToFloat), P(4, Scale, ToFloat),
            P(5, IsFlipX, ToSolution), P(6, IsFlipY, ToSolution))
STEP_FIELDS(BackgroundColorInfo, P(1, ColorCode, ToText), P(2, Alpha, ToFloat), P(3, IsHeroMask, ToSwitch), P(4, ShowTime, ToFloat))
STEP_FIELDS(BackgroundMoveInfo, P(1, Scale, ToFloat), P(2, OffsetX, ToFloat), P(3, OffsetY, ToFloat), P(4, ShowTime, ToFloat))
STEP_FIELDS(InsertSoundInfo, P(1, Sound, ToText), P(2, FadeInSecond, ToFloat), P(3, Volume, ToFloat), P(4, IsLoop, ToSwitch))
STEP_FIELDS(InsertBGMInfo, P(1, BGM, ToText), P(2, FadeInSecond, ToFloat), P(3, Volume, ToFloat), P(4, IsLoop, ToSwitch))
STEP_FIELDS(InsertBackgroundVoiceInfo, P(1, BackgroundVoice, ToText), P(2, FadeInSecond, ToFloat), P(3, Volume, ToFloat),
            P(4, IsLoop, ToSwitch))
STEP_FIELDS(RemoveSoundInfo, P(1, Remove, ToRemove), P(2, ShowTime, ToFloat))
STEP_FIELDS(InsertEffectInfo, P(1, Effect, ToText), P(2, EffectUniqueId, ToUInt), P(3, OffsetX, ToFloat), P(4, OffsetY, ToFloat),
            P(5, OffsetZ, ToFloat), P(6, AliveTime, ToFloat))
STEP_FIELDS(RemoveEffectInfo, P(1, EffectUniqueId, ToUInt))
STEP_FIELDS(SceneEnterInfo, P(1, ShowSpeed, ToFloat), P(2, Effect, ToEnum), P(3, ShowTime, ToFloat))
STEP_FIELDS(SceneLeaveInfo, P(1, ShowSpeed, ToFloat), P(2, Effect, ToEnum), P(3, ShowTime, ToFloat))
STEP_FIELDS(SceneSituationInfo, P(1, Situation, ToEnum))
STEP_FIELDS(SceneShakeInfo, P(1, Shake, ToEnum))
STEP_FIELDS(FlashInfo, P(1, ColorCode, ToText), P(2, Times, ToUInt), P(3, Speed, ToFloat), P(4, CD, ToFloat), P(5, Alpha, ToFloat))
STEP_FIELDS(CameraMoveHeroInfo, P(1, Position, ToPosition), P(2, OffsetX, ToFloat), P(3, OffsetY, ToFloat), P(4, Zoom, ToZoom),
            P(5, MoveTime, ToMoveTime))
STEP_FIELDS(CameraMovePositionInfo, P(1, X, ToFloat), P(2, Y, ToFloat), P(3, Zoom, ToZoom), P(4, MoveTime, ToMoveTime))
STEP_FIELDS(InsertDynamicCGInfo, P(1, DynamicCGId, ToText), P(2, ActionNames, AddAction), P(3, Speed, ToFloat), P(4, IsLoop, ToSwitch),
            P(5, IsCanChangeActionName, ToSwitch), P(6, ActionNames, AddAction), P(7, ActionNames, AddAction))
STEP_FIELDS(DynamicCGChangeActionInfo, P(1, ActionNames, AddAction), P(2, TimeScale, ToFloat), P(3, IsLoop, ToSwitch),
            P(4, IsCanChangeActionName, ToSwitch), P(5, ActionNames, AddAction), P(6, ActionNames, AddAction))

}  // namespace game
