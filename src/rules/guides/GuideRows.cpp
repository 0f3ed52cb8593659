#include "rules/guides/GuideRows.h"

#include "settings/References.h"

namespace game {

ENUM_NAMES("GameCore.Guides.RVersionTyoe", RVersionTyoe, As("共用", None), As("一般版限定", Normal), As("R18版限定", R18))
ENUM_NAMES("GameCore.Guides.GuideActionType", GuideActionType, As("一般", Normal), As("對話", Dialog), As("幫助說明", Help),
           As("空設定", EmprySet))
ENUM_NAMES("GameCore.Guides.ArrowType", ArrowType, As("上箭頭", UpArrow), As("下箭頭", DownArrow), As("左箭頭", LeftArrow),
           As("右箭頭", RightArrow), As("左上箭頭", LeftUpArrow), As("左下箭頭", LeftDownArrow), As("右上箭頭", RightUpArrow),
           As("右下箭頭", RightDownArrow))
ENUM_NAMES("GameCore.Guides.AnchorPresetType", AnchorPresetType, As("中間", MiddleCenter), As("左上", TopLeft), As("上", TopCenter),
           As("右上", TopRight), As("左", MiddleLeft), As("右", MiddleRight), As("左下", BottomLeft), As("下", BottonCenter),
           As("右下", BottomRight))

ROW_FIELDS("GameCore.Guides.GuideSetting", GuideSetting, Id, GroupId, RVersion, ActionType, ActionParameter_1, ActionParameter_2,
           CallFunction, Text, TextPosX, TextPosY, ArrowShow, ArrowType, SltShow, SltPosAnchor, SltPosX, SltPosY, SltWeight, SltHight,
           SltAngle, SltClick, SltMask)
ROW_REFERENCES(GuideSetting, {"ActionParameter_1", "Help.GroupId", {"ActionType", "Help"}},
               {"ActionParameter_2", "Help.SubGroupId", {"ActionType", "Help"}},
               {"ActionParameter_1", "Assets/DialogXml/{0}/dialog_show.xml", {"ActionType", "Dialog"}},
               {"ActionParameter_1", "Assets/DialogXml/{0}/dialog_show.xml", {"CallFunction", "OpenBattle_1_"}})

}  // namespace game
