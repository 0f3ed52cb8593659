#include "rules/stages/StageRows.h"

#include "libs/settings/Zip.h"
#include "libs/utilities/Probability.h"
#include "settings/References.h"

namespace game {

ENUM_NAMES("GameCore.Stages.StagePlayType", StagePlayType, As("一般關卡", Normal), As("劇情關卡", Story))
ENUM_NAMES("GameCore.Stages.StageDegreeType", StageDegreeType, As("一般", Normal), As("困難", Hard), As("非常困難", Very_Hard))
ENUM_NAMES("GameCore.Stages.MainMapType", MainMapType, As("日", Daytime), As("夜", Night))

ROW_FIELDS("GameCore.Stages.StageSetting", StageSetting, Id, PlayType, Degree, Chapter, Name, AreaStage, StagePic, MainMap, InfoBg,
           PositionX, PositionY, BeforePlayerLv, BeforeStage, NextStage, MaxRound, CostAP, MonsterGroup, RecommendPower, BattleMap, BGM,
           BossBGM, StartDialog, EndDialog, FirstPassItemIds, FirstPassItemAmounts, ItemDropProbs, ItemDropIds, ItemDropAmounts, Money,
           PlayerExp, DailyTimes, FastPass, FastPassGainSkillProficiency, NotUpdateStage, StartPeriodString, EndPeriodString,
           StartTimeString, EndTimeString, NeedHeros, NoNeedHeros, LimitInOriData, LimitOutOriData, GuildWarGuerrillaRes)
ROW_REFERENCES(StageSetting, {"AreaStage", "StageArea"}, {"BeforeStage", "Stage"}, {"FirstPassItemIds", "Item"}, {"ItemDropIds", "Item"},
               {"MonsterGroup", "MonsterGroup.GroupId"}, {"NextStage", "Stage"}, {"EndDialog", "Assets/DialogXml/{0}/dialog_show.xml"},
               {"StartDialog", "Assets/DialogXml/{0}/dialog_show.xml"}, {"BattleMap", "BattleMap/{0}/{0}.scene"}, {"BGM", "BGM/{0}.mp3"},
               {"BossBGM", "BGM/{0}.mp3"}, {"NeedHeros", "Hero"}, {"NoNeedHeros", "Hero"}, {"InfoBg", "LoadData/{0}.png"})

StageLimitTypeCheck::StageLimitTypeCheck(const Array<int32_t>& codes) {
    for (int32_t code : codes) {
        if (code >= 1 && code <= 6) LimitElements.Add(ElementType(code));
        if (code >= 11 && code <= 19) LimitArmses.Add(ArmsType(code - 10));
        if (code >= 31 && code <= 33) LimitRares.Add(RareType(code - 30));
    }
}

bool StageSetting::OnLoadFinished() {
    if (Id == 0) return false;
    FirstPassItems = Zip<StageDropItem>(SameLength {"關卡表 Id:{0} 初次通關道具掉落設定有誤，請檢查", Id}, Zeros::SkipFirst,
                                        FirstPassItemIds, FirstPassItemAmounts);
    DropItems = Zip<StageDropItem>(SameLength {"關卡表 Id:{0} 道具掉落設定有誤，請檢查", Id}, Zeros::SkipFirst, ItemDropIds,
                                   ItemDropAmounts, ItemDropProbs);
    LimitInTypeCheck = StageLimitTypeCheck(LimitInOriData);
    LimitOutTypeCheck = StageLimitTypeCheck(LimitOutOriData);
    return true;
}

bool StageSetting::IsOpen(DateTime utcTime) const {
    TimeSpan time = Settings::UtcToGame(utcTime).TimeOfDay();
    return time >= StartPeriod && time <= EndPeriod && InWindow(utcTime, StartTime, EndTime, Bounds::Literal);
}

Array<StageDropItem> StageSetting::GetStageDropItems(float addRatio) const {
    Array<StageDropItem> dropped = DropItems;
    dropped.RemoveIf([&](const StageDropItem& item) {
        float chance = item.Probability * addRatio;
        return chance < 1 && Probability::GetRandomFloat(0, 1) > chance;
    });
    return dropped;
}

void StageSetting::TimeInitialize(const Text& timeZone) {
    ReadTimes(timeZone, {{StartTimeString, StartTime}, {EndTimeString, EndTime}});
    StartPeriod = StartPeriodString.IsEmpty() ? TimeSpan() : TimeSpan::Parse(StartPeriodString);
    EndPeriod = EndPeriodString.IsEmpty() ? TimeSpan::Days(1) : TimeSpan::Parse(EndPeriodString);
}

ENUM_NAMES("GameCore.Stages.StageAreaType", StageAreaType, None, As("主線", Main), As("活動", Event), As("訓練物資", Week),
           As("高塔", Tower), As("公會戰游擊", GuildWarGuerrilla), As("活動事件", Arrive), As("訓練物資AP", ChallengeAP),
           As("活動刷材料事件", ArriveBrushMaterial))

ROW_FIELDS("GameCore.Stages.StageAreaSetting", StageAreaSetting, Id, Name, AreaType, TypeParam1, PositionX, PositionY, OpenDaysOfWeekBytes,
           DailyTimes, StartTimeString, EndTimeString, Hide)
ROW_REFERENCES(StageAreaSetting, {"TypeParam1", "Arrive", {"AreaType", "Arrive"}},
               {"TypeParam1", "ArriveBrushMaterial", {"AreaType", "ArriveBrushMaterial"}})
TIME_FIELDS(StageAreaSetting, {StartTimeString, StartTime}, {EndTimeString, EndTime})

bool StageAreaSetting::OnLoadFinished() {
    OpenDaysOfWeek.Clear();
    for (int32_t day : OpenDaysOfWeekBytes) OpenDaysOfWeek.Add(DayOfWeek(day));
    return Id != 0;
}

bool StageAreaSetting::IsOpen(DateTime utcTime, TimeSpan refreshTimeSpan) const {
    if (Hide || !InWindow(utcTime, StartTime, EndTime, Bounds::Literal)) return false;
    return OpenDaysOfWeek.IsEmpty() || OpenDaysOfWeek.Contains(GameDay(utcTime, refreshTimeSpan).Weekday());
}

ENUM_NAMES("GameCore.Stages.StageAreaIconType", StageAreaIconType, As("主線", Main), As("活動事件", Arrive), As("訓練物資", Week),
           As("地下城", Expedition), As("高塔", Tower), PVP, As("訓練物資AP", ChallengeAP))

ROW_FIELDS("GameCore.Stages.StageAreaIconSettings", StageAreaIconSettings, TarType, TarPar1, TarPar2, Icon)
ROW_REFERENCES(StageAreaIconSettings, {"TarPar1", "Arrive", {"TarType", "Arrive"}}, {"TarPar1", "Stage", {"TarType", "Main"}},
               {"Icon", "GUI/StageAreaWnd/StageAreaIcon.spriteatlas#{0}"})

}  // namespace game
