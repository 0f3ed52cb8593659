#pragma once

#include "core/Busy.h"
#include "ui/shared/screens/ScreenWindow.h"
#include "ui/stages/explore/ExploreObj.h"
#include "ui/widgets/lists/ListView.h"

namespace protocol {
struct M2C_ExploreEnd;
struct M2C_ExploreGetAll;
struct M2C_ExploreSkip;
struct M2C_ExploreStart;
}  // namespace protocol

namespace game {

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
    class ExploreHelper;

    struct ShowData {
        Row<ExploreSetting> Xml;
        Array<Guid> SelectHeros;  // chosen for it, or out on it
    };

    uint32_t _heroBookId = 0;
    bool _heroUseSkeleton = false;
    Handle<HeroPicObj> _heroPicObj;
    Handle<RunningLine> _periodActivityShow;
    Handle<ScrollList> _scroller;
    Handle<ExploreObj> _exploreObjTemplate;
    Handle<Button> _goAllBtn, _getAllBtn;
    Handle<SceneObject> _goAllBtnMask, _getAllBtnMask;

    std::shared_ptr<const IExploreHelper> _exploreHelper;
    std::shared_ptr<HeroVoicePlayAni> _heroVoicePlayAni;
    Array<ShowData> _showDatas;
    ListView<Row<ExploreSetting>, ExploreObj> _list;
    double _nextUpdateTime = 0;
    Busy _busy;

    void OnFrame() override;
    bool CanClose() override { return !CheckNoGoButHaveHero(0); }

    void ShowEventBonuses();
    void ReloadData();
    void UpdateCovers();
    bool IsFinished(Row<ExploreSetting> xml) const;
    Array<Row<ExploreSetting>> FreeExplores() const;
    Array<uint32_t> FinishedIds() const;
    Array<Guid> GetExploreSelectHero(Row<ExploreSetting> xml) const;
    /// Asks whether to send heroes who were chosen for another explore; false when there are none.
    bool CheckNoGoButHaveHero(uint32_t selectExploreId);

    void ClickExploreObj(ExploreObj& obj, ExploreObj::ActionType actionType);
    void SelectHeroes(Row<ExploreSetting> xml);
    void Proceed(Row<ExploreSetting> xml);
    void ExploreStartSend(Row<ExploreSetting> xml, const Array<Guid>& selectHeros);
    void AskToCancel(uint32_t exploreId);
    void Collect(uint32_t exploreId);
    void Skip(Row<ExploreSetting> xml);
    void AddReservations(Row<ExploreSetting> xml);
    void GoAllClick();
    void GetAllClick();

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
