#pragma once

#include "core/Window.h"
#include "ui/widgets/lists/ListView.h"

namespace game {

class SuperIcon;
struct ItemSetting;
struct TreasureSetting;

/// The name of the row's item, gear or hero.
Text TreasureName(const TreasureSetting& xml);
/// True for a hero whom the player doesn't have.
bool HoldsNewHero(const TreasureSetting& xml);
/// Like "12.5%", with two decimals at most. Empty if the total is 0.
Text TreasureChanceText(int32_t weights, int32_t totalWeights);

/// One thing that a treasure may hold, with its chance.
class TreasureInfoObj final : public ListCell {
    COMPONENT(TreasureInfoObj)

public:
    void InitObj();
    void SetData(const TreasureSetting& xml, int32_t totalWeights);

private:
    Handle<SuperIcon> _superIcon;
    Handle<Label> _articleName, _prob;
};

/// Lists what a treasure holds.
class TreasureInfoWnd final : public Window {
    COMPONENT(TreasureInfoWnd)

public:
    static const WindowSetup Setup;
    static void Create(Row<ItemSetting> itemXml);
    /// Lists a group of the treasure table under the heading `content`.
    static void Create(const Text& content, uint32_t treasureId);
    void SetData(const Text& content, uint32_t treasureId);

private:
    Handle<Label> _content;
    Handle<ScrollList> _scroller;
    Handle<TreasureInfoObj> _treasureInfoObjTemplate;

    ListView<Row<TreasureSetting>, TreasureInfoObj> _list;
    int32_t _totalWeights = 0;
};

}  // namespace game
