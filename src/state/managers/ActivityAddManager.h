#pragma once

#include "protocol/records/Activities.h"
#include "state/LoginManager.h"
#include "state/RecordStore.h"

namespace game {

class ActivityAddStageAdd;
struct StageAreaSetting;

/// The event bonuses that the server grants for some time, and the lines by which windows tell of them.
class ActivityAddManager final : public LoginManager<ActivityAddManager> {
public:
    void LoadData(const Array<Ref<ActivityAddData>>& datas);
    void UpdateData(const Array<Ref<ActivityAddData>>& updateDatas, const Array<Guid>& removeIds);

    /// Those in force at this moment.
    ActivityAddStageAdd GetActivityAddStageAdd() const;

    // A line for each bonus of `data` that concerns the thing, by their kinds.
    static Array<Text> GetActivityAddStageAddText(const ActivityAddStageAdd& data, const Array<ActivityAddType>& addTypes,
                                                  Row<StageAreaSetting> stageAreaXml);
    static Array<Text> GetActivityAddExploreAddText(const ActivityAddStageAdd& data, const Array<ActivityAddType>& addTypes,
                                                    uint32_t exploreId);
    static Array<Text> GetActivityAddHeroAddText(const ActivityAddStageAdd& data, const Array<ActivityAddType>& addTypes, uint32_t heroId);
    static Array<Text> GetActivityAddQuestDailyAddText(const ActivityAddStageAdd& data);
    static Array<Text> GetActivityAddExpeditionNormalAddText(const ActivityAddStageAdd& data);
    static Array<Text> GetActivityAddExpeditionActivityAddText(const ActivityAddStageAdd& data, uint32_t expeditionId);

private:
    RecordStore<&ActivityAddData::Id> _bonuses;
};

}  // namespace game
