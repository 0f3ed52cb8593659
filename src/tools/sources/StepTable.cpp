/*
 * Holds the vocabulary of the writers' table: the kinds of story steps, the titles of their
 * parameters and, for parameters with a fixed choice, the labels and the values that scripts store
 * for them. The kinds point to the pick lists above them, and several kinds may share one list.
 * All of it is constant data, so the spans and pointers that the functions at the end return stay
 * valid for the whole run. A column's place in its kind is the number of the parameter: the second
 * column describes `parameter2`.
 */
#include "tools/sources/StepTable.h"

#include <algorithm>

namespace game {

namespace {

// Same values as `kSwitch`, but with other labels. Since labels are what the table is searched
// for, a column must point to the list with the words its writers use.
constexpr PickList kYesNo {"ShowInfoBase+SolutionType", {{"0", "否"}, {"1", "是"}}};
constexpr PickList kSwitch {"ShowInfoBase+SwitchType", {{"0", "關"}, {"1", "開"}}};
constexpr PickList kShown {"SkipButtonInfo+ControlType", {{"0", "隱藏"}, {"1", "顯示"}}};
// Counts from 0, so an empty field and the first choice differ: the label `角色` is stored as "0",
// while an empty field matches no entry.
constexpr PickList kSpeaker {"InsertDialogInfo+SpeakerType", {{"0", "角色"}, {"1", "旁白"}, {"2", "玩家"}, {"3", "敘述"}}};
constexpr PickList kTitle {"ShowInfoBase+TitleType", {{"0", "章節標題"}, {"1", "小節標題"}}};
// Runs from the far left to the far right with the middle at 7. The labels count outwards from
// there, so `左2` is 7 - 2 = 5 and `右2` is 7 + 2 = 9.
constexpr PickList kPlace {"ShowInfoBase+PositionType",
                           {{"1", "左6"},
                            {"2", "左5"},
                            {"3", "左4"},
                            {"4", "左3"},
                            {"5", "左2"},
                            {"6", "左1"},
                            {"7", "中"},
                            {"8", "右1"},
                            {"9", "右2"},
                            {"10", "右3"},
                            {"11", "右4"},
                            {"12", "右5"},
                            {"13", "右6"}}};
// Numbered in parallel with `kHeroExit`: `淡入` here and `淡出` there are both 2. The labels differ,
// so the two cannot share a list.
constexpr PickList kHeroEntry {"InsertHeroInfo+EnterMethodType",
                               {{"1", "立即播放"}, {"2", "淡入"}, {"3", "近入"}, {"4", "遠入"}, {"5", "滑入"}, {"6", "晃入"}}};
constexpr PickList kHeroExit {"ShowInfoBase+RemoveType",
                              {{"1", "立即退出"}, {"2", "淡出"}, {"3", "近出"}, {"4", "遠出"}, {"5", "滑出"}, {"6", "晃出"}}};
// Names the same enumeration as `kHeroExit` but offers only its first two members, so a label like
// `滑出` is not translated in a sound's column.
constexpr PickList kSoundExit {"ShowInfoBase+RemoveType", {{"1", "立即退出"}, {"2", "淡出"}}};
// The four straight directions come first, then the four diagonals, and the middle last.
constexpr PickList kDirection {"ShowInfoBase+DirectionType",
                               {{"1", "往左"},
                                {"2", "往右"},
                                {"3", "往上"},
                                {"4", "往下"},
                                {"5", "往左上"},
                                {"6", "往右上"},
                                {"7", "往左下"},
                                {"8", "往右下"},
                                {"9", "中間"}}};
constexpr PickList kHeroColor {"HeroColorInfo+ColorType", {{"1", "黑影"}, {"2", "黑白"}, {"3", "黑透"}, {"4", "微透"}, {"5", "高透"}}};
// Fills all 22 places of `PickList::Entries`. One more entry needs a larger array in the header,
// or it does not compile. Labels are compared byte for byte, so another form of the same character
// does not match.
constexpr PickList kEmoticon {"HeroEmoticonInfo+EmoticonType",
                              {{"1", "喜歡"},  {"2", "生氣"},       {"3", "開心音符"}, {"4", "冒汗"},     {"5", "驚嘆號"}, {"6", "問號"},
                               {"7", "吃驚"},  {"8", "好點子燈泡"}, {"9", "自信閃光"}, {"10", "三條線"},  {"11", "嚇到"},  {"12", "煩躁"},
                               {"13", "害羞"}, {"14", "強調發聲"},  {"15", "睡著"},    {"16", "無言"},    {"17", "頭暈"},  {"18", "陶醉"},
                               {"19", "難過"}, {"20", "冒煙"},      {"21", "汗颜"},    {"22", "強調關注"}}};
constexpr PickList kHeroShake {"HeroShakeInfo+ShakeType", {{"1", "上下"}, {"2", "左右"}}};
// The values have a gap between 2 and 11, so they must be written out and cannot be taken from an
// entry's place in the list.
constexpr PickList kSceneEntry {"SceneEnterInfo+TransitionsEffect",
                                {{"1", "睜眼"}, {"2", "黑轉入出"}, {"11", "由黑淡入"}, {"12", "由白淡入"}, {"13", "前場景淡入"}}};
// Follows the numbers of `kSceneEntry`, with labels for leaving, but has no counterpart to its 13.
constexpr PickList kSceneExit {"SceneLeaveInfo+TransitionsEffect",
                               {{"1", "閉眼"}, {"2", "黑轉入出"}, {"11", "由黑淡出"}, {"12", "由白淡出"}}};
constexpr PickList kSituation {"SceneSituationInfo+SituationType", {{"1", "關閉情境"}, {"2", "夢境"}, {"3", "回憶"}}};
constexpr PickList kSceneShake {"SceneShakeInfo+ShakeType", {{"1", "上下震動"}, {"2", "左右震動"}, {"3", "重物落地"}}};
// The label for no effect is 1 here but 0 in `kBoxShake`, though both lists belong to the same
// kind of step. Each column has to be looked up in its own list.
constexpr PickList kTextSize {"DialogEffectInfo+TextEffectType", {{"1", "無效果與還原"}, {"2", "放大"}, {"3", "縮小"}, {"4", "最大"}}};
constexpr PickList kBoxShake {"DialogEffectInfo+FrameShakeType", {{"0", "無效果與還原"}, {"1", "小震"}, {"2", "大震"}, {"3", "自定義"}}};
// A higher number is nearer: 1 is the farthest, 4 the middle and 7 the nearest.
constexpr PickList kZoom {"ShowInfoBase+ZoomType",
                          {{"1", "最遠"}, {"2", "很遠"}, {"3", "遠"}, {"4", "適中"}, {"5", "近"}, {"6", "很近"}, {"7", "最近"}}};

// clang-format off
constexpr StepKind kKinds[] {
    {"None", "", "無"},
    {"InsertDialog", "插入物件", "插入對話",
     {{"發話者ID"}, {"發話者類型", &kSpeaker}, {"角色流水號"}, {"文字ID"}, {"顯示文字"}, {"播放語音"}, {"頭像是否顯示", &kYesNo}, {"顯示名稱"}}},
    {"InsertHero", "插入物件", "插入角色",
     {{"角色流水號"}, {"站位", &kPlace}, {"角色群組ID"}, {"表情ID"}, {"圖層數字"}, {"角色進入方式", &kHeroEntry}, {"X軸是否反轉", &kYesNo},
      {"方向", &kDirection}, {"進入演出時間"}, {"明暗開關", &kSwitch}}},
    {"InsertTitle", "插入物件", "插入標題",
     {{"主文字ID"}, {"顯示文字"}, {"標題種類", &kTitle}, {"副文字ID"}, {"顯示文字"}, {"圖騰"}}},
    {"InsertOption", "插入物件", "插入選項",
     {{"文字ID1"}, {"顯示文字"}, {"下一段對話ID1"}, {"文字ID2"}, {"顯示文字"}, {"下一段對話ID2"}, {"文字ID3"}, {"顯示文字"}, {"下一段對話ID3"}}},
    {"InsertBackground", "插入物件", "插入背景",
     {{"背景圖片ID"}, {"X軸偏移值"}, {"Y軸偏移值"}, {"放大倍率"}, {"是否左右翻轉", &kYesNo}, {"是否上下反轉", &kYesNo}}},
    {"InsertSound", "插入物件", "插入音效", {{"音效ID"}, {"淡入秒數"}, {"音量"}, {"循環開／關", &kSwitch}}},
    {"InsertBGM", "插入物件", "插入BGM", {{"BGMID"}, {"淡入秒數"}, {"音量"}, {"循環開／關", &kSwitch}}},
    {"InsertBackgroundVoice", "插入物件", "插入背景語音", {{"語音ID"}, {"淡入秒數"}, {"音量"}, {"循環開／關", &kSwitch}}},
    {"InsertEffect", "插入物件", "插入特效",
     {{"特效ID"}, {"特效流水號"}, {"X軸偏移值"}, {"Y軸偏移值"}, {"Z軸偏移值"}, {"特效持續時間"}}},
    {"InsertDynamicCG", "插入物件", "插入動態CG",
     {{"動態CG圖ID"}, {"動作名稱"}, {"播放速度"}, {"循環開／關", &kSwitch}, {"換衣按鈕開／關", &kSwitch}, {"預設動作2"}, {"預設動作3"}}},
    {"RemoveHero", "退出物件", "退出角色",
     {{"角色流水號"}, {"角色退出方式", &kHeroExit}, {"方向", &kDirection}, {"X軸偏移值"}, {"Y軸偏移值"}, {"演出時間"}}},
    {"RemoveAllHero", "退出物件", "退出所有角色", {{"角色退出方式", &kHeroExit}, {"方向", &kDirection}, {"演出時間"}}},
    {"RemoveSound", "退出物件", "退出所有音效", {{"音效退出方式", &kSoundExit}, {"演出時間"}}},
    {"RemoveBGM", "退出物件", "退出所有BGM", {{"BGM退出方式", &kSoundExit}, {"演出時間"}}},
    {"RemoveBackgroundVoice", "退出物件", "退出所有背景語音", {{"背景語音退出方式", &kSoundExit}, {"演出時間"}}},
    {"RemoveEffect", "退出物件", "退出特效", {{"特效流水號"}}},
    {"RemoveAllEffect", "退出物件", "退出所有特效"},
    {"RemoveDynamiceCG", "退出物件", "退出動態CG"},
    {"RemoveDialog", "退出物件", "退出對話"},
    {"RemoveTitle", "退出物件", "退出標題", {{"標題種類", &kTitle}}},
    {"HeroColor", "角色選項", "角色著色",
     {{"角色流水號"}, {"著色狀態", &kHeroColor}, {"兩側透明開關", &kSwitch}, {"明暗開關", &kSwitch}}},
    {"HeroDistance", "角色選項", "角色距離", {{"角色流水號"}, {"立繪距離"}, {"演出時間"}}},
    {"HeroExpressionChange", "角色選項", "角色表情更換", {{"角色流水號"}, {"表情ID"}}},
    {"HeroEmoticon", "角色選項", "角色表情符號",
     {{"角色流水號"}, {"表情選項", &kEmoticon}, {"X軸是否反轉", &kYesNo}, {"X軸偏移值"}, {"Y軸偏移值"}}},
    {"HeroShake", "角色選項", "角色震動", {{"角色流水號"}, {"人物震動選項", &kHeroShake}, {"演出時間"}, {"震動幅度"}}},
    {"HeroPosition", "角色選項", "角色位置",
     {{"角色流水號"}, {"移動後站位", &kPlace}, {"X軸偏移值"}, {"Y軸偏移值"}, {"移動時間"}, {"圖層數字"}}},
    {"HeroFlip", "角色選項", "角色反轉", {{"角色流水號"}, {"X軸是否反轉", &kYesNo}}},
    {"BackgroundColor", "背景選項", "背景染色", {{"色碼"}, {"透明度"}, {"覆蓋英雄開／關", &kSwitch}, {"演出時間"}}},
    {"BackgroundMove", "背景選項", "背景移動", {{"放大倍率"}, {"X軸偏移值"}, {"Y軸偏移值"}, {"演出時間"}}},
    {"SceneEnter", "場景選項", "場景進入轉場", {{"演出速度"}, {"進入轉場", &kSceneEntry}, {"過場時間"}}},
    {"SceneLeave", "場景選項", "場景退出轉場", {{"演出速度"}, {"退出轉場", &kSceneExit}, {"過場時間"}}},
    {"SceneSituation", "場景選項", "場景情境", {{"場景情境", &kSituation}}},
    {"SceneShake", "場景選項", "場景震動", {{"場景震動類型", &kSceneShake}}},
    {"Flash", "場景選項", "瞬閃特效", {{"色碼"}, {"次數"}, {"速度"}, {"CD"}, {"透明度"}}},
    {"FlashFadeOut", "場景選項", "閃後淡出", {{"色碼"}, {"次數"}, {"速度"}, {"CD"}, {"透明度"}}},
    {"FlashFadeInOut", "場景選項", "淡閃淡出", {{"色碼"}, {"次數"}, {"速度"}, {"CD"}, {"透明度"}}},
    {"DialogEffect", "對話選項", "對話特效",
     {{"對話文字變動", &kTextSize}, {"對話框震動", &kBoxShake}, {"震動時間"}, {"震動大小"}, {"震動速度"}}},
    {"NextDialog", "對話選項", "下一句對話", {{"下一段對話ID"}}},
    {"CameraMoveHero", "鏡頭位移", "指定人物鏡頭位移",
     {{"運鏡目標點", &kPlace}, {"X軸偏移值"}, {"Y軸偏移值"}, {"運鏡縮放", &kZoom}, {"移動時間"}}},
    {"CameraMovePosition", "鏡頭位移", "指定座標鏡頭位移", {{"X座標"}, {"Y座標"}, {"運鏡縮放", &kZoom}, {"移動時間"}}},
    {"DynamicCGChangeAction", "動態CG選項", "動態CG更改動作",
     {{"動作名稱"}, {"播放速度"}, {"循環開／關", &kSwitch}, {"換衣按鈕開／關", &kSwitch}, {"預設動作2"}, {"預設動作3"}}},
    {"SkipButton", "SKIP選項", "SKIP按鈕", {{"顯示／隱藏", &kShown}}},
    {"SkipInterrput", "SKIP選項", "SKIP斷點"},
};
// clang-format on

}  // namespace

// Entries that a list does not set have an empty value, and the first of those ends the span.
// `kYesNo` thus gives 2 entries of 22, and a full list gives them all, since the search then stops
// at the end of the array. An entry with an empty value would hide those behind it.
std::span<const PickEntry> PickList::All() const {
    return {Entries, std::ranges::find(Entries, "", &PickEntry::Value)};
}

// Includes kinds without parameters, whose columns all have empty titles. Callers that search by
// the table's words compare `Name`, which differs from kind to kind, while `Group` is shared by
// many.
std::span<const StepKind> StepKinds() {
    return kKinds;
}

// Compares the whole name exactly, upper and lower case included, with one kind after the other.
// The result points into the constant table, so the caller must not free it.
const StepKind* FindStepKind(std::string_view member) {
    auto kind = std::ranges::find(kKinds, member, &StepKind::Member);
    return kind == std::end(kKinds) ? nullptr : kind;
}

}  // namespace game
