#pragma once

#include "ui/team/copies/PassClearTeamWnd.h"

namespace game {

/// Asks before one wave of another player's team is copied for a tower, an expedition or a damage battle.
class AlertCopyHPClearTeamWnd final : public AnswerWindow<> {
    COMPONENT(AlertCopyHPClearTeamWnd)

public:
    struct Target {
        PassClearTeamProcessType ProcessType {};
        uint32_t TowerId = 0, TeamId = 0;
        int32_t Wave = 1;
    };

    static const WindowSetup Setup;
    /// Nothing opens for `Normal`. `callBack` runs after an accepted save.
    static void Create(PassClearTeamProcessType processType, uint32_t targetTowerId, uint32_t targetTeamId, int32_t wave,
                       const TeamClearShowData& data, Action<> callBack);
    void SetData(const Target& target, const TeamClearShowData& data);

protected:
    /// Stays open until the reply, since the opener has to hear of a success.
    bool CanClose() override { return !_busy; }

private:
    ClearFacts _facts;
    Handle<PassClearTeamWaveHero> _heroLine;
    Handle<Button> _sureBtn;
    Busy _busy;

    void SureBtnClick(const Target& target, const TeamClearShowData& data);
    template <class Request>
    void Send(const Ref<Request>& request);
    template <class Reply>
    void EditTeamRecv(Ref<Reply> reply);
};

}  // namespace game
