#pragma once

#include "core/Window.h"
#include "protocol/records/Residents.h"
#include "ui/widgets/lists/ListView.h"

namespace protocol {
struct M2C_ResidentGetAward;
}

namespace game {

class HeroObj;
class HeroSDObj;
class SlotRow;

/// What a hero has gained in a room.
class HeroShowResult final : public Component {
    COMPONENT(HeroShowResult)

public:
    void SetData(const ResidentHeroResult& result, bool isFavorability);

private:
    Handle<HeroObj> _heroObj;
    Array<Handle<SceneObject>> _titles;  // favourability, experience
    Handle<Label> _value;
    Handle<SceneObject> _bonus;
};

/// The report of one room: for how long, and what everybody has gained.
class ResidentSimpleResultObj final : public ListCell {
    COMPONENT(ResidentSimpleResultObj)

public:
    void SetData(const ResidentShowResult& result);

private:
    Array<Handle<SceneObject>> _typeObjs;  // favourability, experience
    Handle<Label> _name, _time;
    Array<Handle<HeroShowResult>> _heroResults;
};

/// What heroes have earned in one room, with their figures.
class ResidentResultWnd final : public Window {
    COMPONENT(ResidentResultWnd)

public:
    static const WindowSetup Setup;
    static void Create(const Ref<M2C_ResidentGetAward>& protocol);
    void SetData(const Ref<M2C_ResidentGetAward>& protocol);

private:
    Handle<ResidentSimpleResultObj> _resultObj;
    Array<Handle<HeroSDObj>> _heroSDObjs;
    Handle<SlotRow> _awards;
    Handle<SceneObject> _noAward;
};

/// What heroes have earned in several rooms.
class ResidentResultAllWnd final : public Window {
    COMPONENT(ResidentResultAllWnd)

public:
    static const WindowSetup Setup;
    static void Create(const Ref<M2C_ResidentGetAward>& protocol);
    void SetData(const Ref<M2C_ResidentGetAward>& protocol);

private:
    Handle<ScrollList> _scroller;
    Handle<ResidentSimpleResultObj> _cellTemplate;
    Handle<SlotRow> _awards;
    ListView<Ref<ResidentShowResult>, ResidentSimpleResultObj> _list;
};

}  // namespace game
