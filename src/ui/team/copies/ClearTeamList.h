#pragma once

#include "core/Busy.h"
#include "core/Window.h"
#include "protocol/Teams.h"
#include "state/teams/TeamClearShowData.h"
#include "ui/team/copies/HeroLines.h"
#include "ui/widgets/lists/ListView.h"

namespace game {

/// A row with another player's team. It shows one wave, or three in a `PassClearTeamExObj`.
class PassClearTeamObj : public ListCell {
    COMPONENT(PassClearTeamObj)

public:
    enum class ActionType : uint8_t { Copy, Use };
    struct WaveCelearTeamSet {
        Handle<PassClearTeamWaveHero> _heroLine;
        Handle<Button> _copyBtn;
        Handle<SceneObject> _autoObj, _manualObj;
        OptionalHandle<SceneObject> _winObj, _notUsedObj;
        RECORD(WaveCelearTeamSet)
    };

    /// The action gets the number of the wave; 1 for `Use`.
    void InitObj(Action<ActionType, TeamClearShowData, int32_t> action);
    void SetData(const TeamClearShowData& data);

protected:
    bool _marksTheFallen = false;

private:
    ClearFacts _facts;
    Array<WaveCelearTeamSet> _waves;
    Handle<Button> _useBtn;
    std::optional<TeamClearShowData> _data;
};

class PassClearTeamExObj final : public PassClearTeamObj {
    COMPONENT(PassClearTeamExObj)

protected:
    void OnAdded() override { _marksTheFallen = true; }
};

/// The base of the lists of teams that have cleared a stage, the newest first. Scrolling to the end loads more.
class ClearTeamList : public Window {
    COMPONENT(ClearTeamList)

public:
    /// Also runs `UpdateTeamInfo` if a team was copied.
    void CloseWnd() override;

protected:
    /// The player's team that a copy replaces.
    struct Target {
        uint32_t TowerId = 0, TeamId = 0;
        Action<> UpdateTeamInfo;
    };

    Target _target;

    /// Asks for the newest teams. `open` runs only after a success.
    static void AskFirstPage(uint32_t stageId, std::function<void(Ref<M2C_GetTeamClear>)> open);
    void ShowFirstPage(const Ref<M2C_GetTeamClear>& page, Target target);
    virtual void Use(const TeamClearShowData& data) {}
    virtual void Copy(const TeamClearShowData& data, int32_t wave) {}
    void SetWaitUpdateTeamInfo() { _waitUpdateTeamInfo = true; }

private:
    using Record = std::shared_ptr<const TeamClearShowData>;

    Handle<ScrollList> _scroller;
    Handle<PassClearTeamObj> _cellTemplate;
    Handle<SceneObject> _emptyObj;

    ListView<Record, PassClearTeamObj> _list;
    Record _lastRecord;  // of the server's last page, also when it cannot be shown
    Busy _lockLoad;
    bool _loadEnd = false, _waitUpdateTeamInfo = false;

    void PassClearTeamObjCallBact(PassClearTeamObj::ActionType actionType, TeamClearShowData data, int32_t wave);
    void ScrollerScrolledDo(ScrollList& scroller);
    void GetTeamClearRecv(Ref<M2C_GetTeamClear> reply);
};

}  // namespace game
