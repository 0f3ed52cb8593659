#pragma once

#include "ui/shared/explores/ExploreSlot.h"
#include "ui/widgets/lists/ListView.h"

namespace game {

/// The list of explores that a window offers: in which order they stand, who is chosen for each, and what a press leads to. The window says
/// which explores there are, and sends the requests.
///
///     _board.Init(_scroller, _exploreObjTemplate, std::make_shared<ExploreHelper>());
///     _board.Start = {this, &ExploreWnd::ExploreStartSend};
///     _board.Show(RowsWhere(Tables().Explore, isListed));
class ExploreBoard final : public Node {
public:
    struct ShowData {
        Row<IExploreSetting> Xml;
        Array<Guid> SelectHeros;  // chosen for the explore, or already on it
        bool AreOut = false;
    };

    /// Starts an explore that is not running, with heroes who are all at home.
    Action<Row<IExploreSetting>, Array<Guid>> Start;
    Action<uint32_t> Cancel, Collect;
    /// Shortens an explore. Gets its id, the item's id and the number of items.
    Action<uint32_t, uint32_t, uint32_t> Skip;
    Action<Row<IExploreSetting>, Ref<IExploreData>> AddAmount;
    /// Runs when the player declines to send heroes who were chosen.
    Action<> Declined;

    void Init(const Handle<ScrollList>& scroller, const Handle<ExploreSlot>& slotTemplate, std::shared_ptr<const IExploreHelper> helper);
    /// Lists the explores from the top, and forgets heroes who were chosen but not sent.
    template <class T>
    void Show(const Array<Row<T>>& rows) {
        _showDatas.Clear();
        for (Row<T> row : rows) _showDatas.Add({row});
        _list.Show(Arrange());
    }
    /// Lists the explores anew without scrolling. Chosen heroes who are still at home stay chosen.
    template <class T>
    void Update(const Array<Row<T>>& rows) {
        Array<ShowData> datas;
        for (Row<T> row : rows) datas.Add({row, StillChosen(row)});
        _showDatas = std::move(datas);
        _list.Update(Arrange());
    }

    const Array<ShowData>& Shown() const { return _showDatas; }
    bool IsRunning(Row<IExploreSetting> xml) const { return _exploreHelper->IsRuningExplore(xml->Id); }
    bool IsFinished(Row<IExploreSetting> xml) const;
    /// If heroes are chosen for another explore but not sent, asks whether to send them, and returns true.
    bool CheckNoGoButHaveHero(uint32_t selectExploreId);
    void ExploreStartSend(Row<IExploreSetting> xml, const Array<Guid>& selectHeros);
    void AskToCancel(uint32_t exploreId);

private:
    std::shared_ptr<const IExploreHelper> _exploreHelper;
    Array<ShowData> _showDatas;
    ListView<Row<IExploreSetting>, ExploreSlot> _list;

    Array<Row<IExploreSetting>> Arrange();
    Array<Guid> StillChosen(Row<IExploreSetting> xml) const;
    Array<Guid> GetExploreSelectHero(Row<IExploreSetting> xml) const;
    void ClickExploreObj(ExploreSlot& obj, ExploreSlot::ActionType actionType);
    void SelectHeroes(Row<IExploreSetting> xml);
    void Proceed(Row<IExploreSetting> xml);
    void AskToSkip(Row<IExploreSetting> xml);
};

}  // namespace game
