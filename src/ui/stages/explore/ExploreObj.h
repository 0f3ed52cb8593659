#pragma once

#include "engine/assets/Asset.h"
#include "engine/scroll/ScrollList.h"
#include "ui/stages/explore/ExploreFacts.h"
#include "ui/widgets/lists/RecycleList.h"

namespace game {

class HeroObj;
class SuperIcon;

/// A hero of an explore, marked if that earns its bonus.
class ExploreHeroObj final : public Component {
    COMPONENT(ExploreHeroObj)

public:
    /// 0 empties it.
    void SetData(uint32_t heroId, Row<IExploreSetting> explore);

private:
    Handle<HeroObj> _heroObj;
    Handle<SceneObject> _heroBonusUpObj;
};

/// One explore of the list: what it brings, who is on it, and the buttons that fit its state. It hands every press to its window.
class ExploreObj final : public ListCell {
    COMPONENT(ExploreObj)

public:
    enum class ActionType : int32_t { SelectHero, BtnDo, Skip, AddAmount };

    Row<ExploreSetting> Xml;

    /// Once. `getSelectHeros` tells who is chosen for an explore, or out on it.
    void InitObj(std::shared_ptr<const IExploreHelper> exploreHelper, Func<Array<Guid>(Row<ExploreSetting>)> getSelectHeros,
                 Action<ExploreObj&, ActionType> clickAction);
    void SetData(Row<ExploreSetting> xml);
    /// What follows from the record and the time.
    void SetDataWithExploreData();

private:
    Asset<SpriteAtlas> _exploreEventBgAtlas;
    Handle<Image> _eventBg;
    Handle<Label> _name, _eventTime, _costTime, _countdownTime, _bonus, _lockText, _btnExplore_end_Text, _getProficiency;
    Handle<SceneObject> _awardTrans, _complete, _lockObj, _setHero;
    Handle<SuperIcon> _iconTemplate;
    Handle<ExploreHeroObj> _heroTemplate;
    Handle<SceneObject> _heroTrans;
    Handle<Button> _btnExplore_start, _btnExplore_runing, _btnExplore_end, _btnSelectHero, _btnSkip, _btnAddAmount;

    std::shared_ptr<const IExploreHelper> _exploreHelper;
    Func<Array<Guid>(Row<ExploreSetting>)> _getSelectHeros;
    RecycleList<SuperIcon> _showAwards;
    RecycleList<ExploreHeroObj> _showHeros;
    bool _lockExplore = false;

    void SetXmlData();
    void SetShowHero(const Array<Guid>& selectHeros);
};

}  // namespace game
