/*
 * Holds the state of the explore screen and the steps from a click to the reply. The board shows
 * the slots, the helper gives it data, and the requests take turns on one Busy. Replies that need
 * only a reload share a template; the others have handlers of their own, two of which go on into
 * routines that play an animation.
 */
#pragma once

#include "core/Busy.h"
#include "ui/shared/explores/ExploreBoard.h"
#include "ui/shared/screens/ScreenWindow.h"
#include "ui/widgets/time/Pulse.h"

namespace protocol {
struct M2C_ExploreEnd;
struct M2C_ExploreGetAll;
struct M2C_ExploreSkip;
struct M2C_ExploreStart;
}  // namespace protocol

namespace game {

class ExploreObj;
class HeroPicObj;
class HeroVoicePlayAni;
class RunningLine;

/// Sends heroes out to explore, and collects what they bring back.
class ExploreWnd final : public ScreenWindow {
    COMPONENT(ExploreWnd)

public:
    static const WindowSetup Setup;
    static void Create();
    void SetData();

private:
    // Defined in the source file; users of this header see only the interface.
    class ExploreHelper;

    // This id and the flag below are component fields; SetData reads them and does not set them.
    uint32_t _heroBookId = 0;
    bool _heroUseSkeleton = false;
    Handle<HeroPicObj> _heroPicObj;
    Handle<RunningLine> _periodActivityShow;
    Handle<ScrollList> _scroller;
    Handle<ExploreObj> _exploreObjTemplate;
    Handle<Button> _goAllBtn, _getAllBtn;
    Handle<SceneObject> _goAllBtnMask, _getAllBtnMask;

    // Null until SetData, which OnFrame tests for. The board is given the same helper.
    std::shared_ptr<const IExploreHelper> _exploreHelper;
    std::shared_ptr<HeroVoicePlayAni> _heroVoicePlayAni;
    ExploreBoard _board;
    // Spaces out the refresh of the covers, so the slots are not searched on each frame.
    Pulse _pulse {0.5};
    Busy _busy;

    void OnFrame() override;
    void OnOutdated() override;
    // The window stays open as long as the board's check returns true.
    bool CanClose() override { return !_board.CheckNoGoButHaveHero(0); }

    void ShowEventBonuses();
    Array<Row<ExploreSetting>> Listed() const;
    void ReloadData();
    void UpdateCovers();
    Array<Row<IExploreSetting>> FreeExplores() const;
    Array<uint32_t> FinishedIds() const;

    void ExploreStartSend(Row<IExploreSetting> xml, Array<Guid> selectHeros);
    void Cancel(uint32_t exploreId);
    void Collect(uint32_t exploreId);
    void Skip(uint32_t exploreId, uint32_t itemId, uint32_t amount);
    void AddReservations(Row<IExploreSetting> xml, Ref<IExploreData> data);
    void GoAllClick();
    void GetAllClick();

    // The body is in the source file, so it can be instantiated only there.
    template <class Reply>
    void ReloadRecv(Ref<Reply> reply);
    void ExploreStartRecv(Ref<M2C_ExploreStart> reply);
    void ExploreSkipRecv(Ref<M2C_ExploreSkip> reply);
    void ExploreEndRecv(Ref<M2C_ExploreEnd> reply);
    void ExploreGetAllRecv(Ref<M2C_ExploreGetAll> reply);
    void SayFarewell(const Array<Guid>& heroes);
    Routine PlayStartAni(Ref<M2C_ExploreStart> reply);
    Routine PlayEndAni(Ref<M2C_ExploreEnd> reply);
};

}  // namespace game
