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
        Array<Guid> SelectHeros;  // chosen for it, or out on it
        bool AreOut = false;
    };

    /// Heroes who are all at home set out for a free explore.
    Action<Row<IExploreSetting>, Array<Guid>> Start;
    Action<uint32_t> Cancel, Collect;
    /// The explore, the item that shortens it, and how many of that.
    Action<uint32_t, uint32_t, uint32_t> Skip;
    Action<Row<IExploreSetting>, Ref<IExploreData>> AddAmount;
    /// Heroes who were chosen are not to go after all.
    Action<> Declined;

    void Init(const Handle<ScrollList>& scroller, const Handle<ExploreSlot>& slotTemplate, std::shared_ptr<const IExploreHelper> helper);
    /// From the start. Whoever was chosen but not sent is forgotten.
    template <class T>
    void Show(const Array<Row<T>>& rows) {
        _showDatas.Clear();
        for (Row<T> row : rows) _showDatas.Add({row});
        _list.Show(Arrange());
    }
    /// After a change from elsewhere. It keeps its place, and whoever was chosen and is still at home.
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
    /// Asks whether to send heroes who were chosen for another explore than this; false when there are none.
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
