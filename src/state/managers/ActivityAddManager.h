#pragma once

#include "protocol/records/Activities.h"
#include "state/LoginManager.h"
#include "state/RecordStore.h"

namespace game {

class ActivityAddStageAdd;
struct StageAreaSetting;

/// The event bonuses that the server grants for some time, and the lines that describe them.
class ActivityAddManager final : public LoginManager<ActivityAddManager> {
public:
    void LoadData(const Array<Ref<ActivityAddData>>& datas);
    void UpdateData(const Array<Ref<ActivityAddData>>& updateDatas, const Array<Guid>& removeIds);

    /// The bonuses in force now.
    ActivityAddStageAdd GetActivityAddStageAdd() const;

    // One line for each bonus that applies to the given area, exploration, hero or expedition, sorted by kind. `addTypes` are the kinds to
    // list.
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
