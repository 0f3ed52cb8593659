#include "rules/explores/ExploreRows.h"

#include "libs/settings/Zip.h"
#include "settings/References.h"

namespace game {

ENUM_NAMES("GameCore.Explores.ExploreOpenCond", ExploreOpenCond, None, As("通過關卡", ClearStage), As("通過任務", ClearQuest),
           As("擁有角色", HaveHero), As("玩家等級", PlayerLevel))

ROW_FIELDS("GameCore.Explores.ExploreSetting", ExploreSetting, Id, Open, Name, EventBg, AniBgStart, AniBgEnd, OpenCond1, OpenCondPar1,
           OpenCond2, OpenCondPar2, CostTime, SkillProficiencyAdd, DropRateAdd, ItemDropIds, ItemDropAmounts, ItemDropProbs,
           ConformsElement, Features, StartTimeString, EndTimeString)
ROW_REFERENCES(ExploreSetting, {"Features", "Feature"}, {"ItemDropIds", "Item"}, {"OpenCondPar*", "Hero", {"OpenCond*", "HaveHero"}},
               {"OpenCondPar*", "Quest", {"OpenCond*", "ClearQuest"}}, {"OpenCondPar*", "Stage", {"OpenCond*", "ClearStage"}},
               {"AniBg*", "LoadData/{0}.png"}, {"EventBg", "GUI/ExploreWnd/ExploreEventBg.spriteatlas#{0}"})
TIME_FIELDS(IExploreSetting, {StartTimeString, StartTime}, {EndTimeString, EndTime})

void IExploreSetting::ReadDropItems() {
    DropItems = Zip<ExploreDropItem>(SameLength {"探索表 Id:{0} 道具掉落設定有誤，請檢查", Id}, Zeros::SkipFirst, ItemDropIds,
                                     ItemDropAmounts, ItemDropProbs);
}

bool ExploreSetting::OnLoadFinished() {
    if (Id == 0) return false;
    ReadDropItems();
    return true;
}

}  // namespace game
