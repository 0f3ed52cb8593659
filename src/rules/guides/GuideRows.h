#pragma once

#include "settings/Prelude.h"

namespace game {

/// The edition that shows a step.
enum class RVersionTyoe : uint8_t { None, Normal, R18 };
ENUM(RVersionTyoe)

enum class GuideActionType : uint8_t { Normal, Dialog, Help, EmprySet };
ENUM(GuideActionType)

enum class ArrowType : uint8_t { UpArrow, DownArrow, LeftArrow, RightArrow, LeftUpArrow, LeftDownArrow, RightUpArrow, RightDownArrow };
ENUM(ArrowType)

enum class AnchorPresetType : int32_t {
    MiddleCenter,
    TopLeft,
    TopCenter,
    TopRight,
    MiddleLeft,
    MiddleRight,
    BottomLeft,
    BottonCenter,
    BottomRight
};
ENUM(AnchorPresetType)

/// A step of the tutorial.
struct GuideSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"guide.xml"}};

    uint32_t Id = 0, GroupId = 0;
    RVersionTyoe RVersion {};
    GuideActionType ActionType {};
    uint32_t ActionParameter_1 = 0, ActionParameter_2 = 0;  // the story, or the help page's group and sub-group
    NX::Text CallFunction, Text;
    float TextPosX = 0, TextPosY = 0;
    bool ArrowShow = false;
    game::ArrowType ArrowType {};
    bool SltShow = false;  // the highlighted area
    AnchorPresetType SltPosAnchor {};
    float SltPosX = 0, SltPosY = 0, SltWeight = 0, SltHight = 0, SltAngle = 0;
    bool SltClick = false, SltMask = false;

    uint32_t DialogId() const { return ActionParameter_1; }
    uint32_t HelpWnd_GroupId() const { return ActionParameter_1; }
    uint32_t HelpWnd_SubGroupId() const { return ActionParameter_2; }

    uint32_t Index() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    ROW(GuideSetting)
};

}  // namespace game
