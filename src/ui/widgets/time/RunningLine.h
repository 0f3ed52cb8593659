#pragma once

#include "core/Prelude.h"
#include "engine/scene/SceneObject.h"

namespace game {

/// One line in which texts take turns: every few seconds one slides out and the next one in.
class RunningLine final : public Component {
    COMPONENT(RunningLine)

public:
    struct ShowText {
        Handle<Label> _text;
        Handle<PositionTween> _tween;

        void PlayTween(Vector2 targetPos);
        void SetPos(Vector2 pos);
        void SetText(const Text& showText);
        RECORD(ShowText)
    };

    /// Starts with the first text, unless the texts are the same. A single one stands still, and without any the line hides itself.
    void SetData(Array<Text> shows);

protected:
    void OnFrame() override;

private:
    Vector2 _nextShowPos {200, 0};  // where a text comes from
    float _waitNext = 4;
    ShowText _show1, _show2;
    Array<Text> _shows;
    uint32_t _showIndex = 0;
    bool _isFirstShown = true;
    double _updateSecTime = 0;

    void InitShows();
};

/// The bonuses of events that apply to a window; the piece of this name is a running line on a banner.
using PeriodActivityShow = RunningLine;

}  // namespace game
