#pragma once

#include "engine/scroll/ScrollList.h"
#include "ui/shared/explores/ExploreFacts.h"
#include "ui/widgets/lists/RecycleList.h"

namespace game {

class HeroObj;
class SuperIcon;

/// A hero on an explore, with a mark when the hero earns its bonus.
class ExploreHeroObj final : public Component {
    COMPONENT(ExploreHeroObj)

public:
    /// 0 shows an empty place.
    void SetData(uint32_t heroId, Row<IExploreSetting> explore);

private:
    Handle<HeroObj> _heroObj;
    Handle<SceneObject> _heroBonusUpObj;
};

/// One explore of a list: what it brings, who is on it, and the buttons that fit its state. It hands every press to its `ExploreBoard`.
/// Subclasses show what only their rows have.
class ExploreSlot : public ListCell {
    COMPONENT(ExploreSlot)

public:
    enum class ActionType : int32_t { SelectHero, BtnDo, Skip, AddAmount };

    Row<IExploreSetting> Xml;

    /// `getSelectHeros` gives the heroes who are chosen for an explore or already on it. Later calls do nothing.
    void InitObj(std::shared_ptr<const IExploreHelper> exploreHelper, Func<Array<Guid>(Row<IExploreSetting>)> getSelectHeros,
                 Action<ExploreSlot&, ActionType> clickAction);
    void SetData(Row<IExploreSetting> xml);

protected:
    /// Shows what the row says, and whether the explore is locked.
    virtual void SetXmlData();

private:
    Handle<Label> _name, _costTime, _countdownTime, _bonus, _lockText, _btnExplore_end_Text;
    Handle<SceneObject> _awardTrans, _complete, _lockObj, _setHero;
    Handle<SuperIcon> _iconTemplate;
    Handle<ExploreHeroObj> _heroTemplate;
    Handle<SceneObject> _heroTrans;
    Handle<Button> _btnExplore_start, _btnExplore_runing, _btnExplore_end, _btnSelectHero, _btnSkip;
    OptionalHandle<Button> _btnAddAmount;  // without it, heroes are only ever sent for one run

    std::shared_ptr<const IExploreHelper> _exploreHelper;
    Func<Array<Guid>(Row<IExploreSetting>)> _getSelectHeroes;
    RecycleList<SuperIcon> _showAwards;
    RecycleList<ExploreHeroObj> _showHeroes;
    bool _lockExplore = false;

    void SetDataWithExploreData();
    void SetShowHero(const Array<Guid>& selectHeros);
};

}  // namespace game
