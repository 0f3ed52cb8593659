#pragma once

#include "engine/scroll/ScrollList.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

namespace game {

using namespace engine;

/// Asks something. The answer comes once, and not at all when the player declines.
class StartAlert final : public Component {
    COMPONENT(StartAlert)

public:
    /// Without `hasCancel` there is nothing to decline.
    void SetData(const Text& title, const Text& comment, const Text& sure, bool hasCancel, Action<> answer);

protected:
    void OnCreated() override;

private:
    Handle<Label> _title, _comment, _sureText;
    Handle<Button> _sureBtn, _cancelBtn;
    Action<> _answer;
};

class LanternRow final : public ListCell {
    COMPONENT(LanternRow)

public:
    /// For the number of the lantern.
    Event<int> LightClick;

    void SetData(int number, bool isLit);

protected:
    void OnCreated() override;

private:
    Handle<Label> _name, _place;
    Handle<SceneObject> _dark, _lit;
    Handle<Button> _lightBtn;
};

/// What the program shows until it has a title screen: a picture, and a thousand lanterns that can be lit.
class StartScreen final : public Component, public ListSource {
    COMPONENT(StartScreen)

public:
    int CellCount(ScrollList&) override { return static_cast<int>(_isLit.size()); }
    float CellSize(ScrollList&, int) override { return 76; }
    Handle<ListCell> CellAt(ScrollList& list, int index) override;

protected:
    void OnCreated() override;
    Routine OnStart() override;

private:
    Handle<ScrollList> _list;
    Handle<LanternRow> _row;
    Handle<StartAlert> _alert;
    Handle<Label> _count;
    std::vector<bool> _isLit = std::vector<bool>(1000);

    void AskToLight(int number);
    void Light(int number);
};

}  // namespace game
