#pragma once

#include "ui/story/parts/StoryPart.h"

namespace game {

class RubyText;

/// Belongs on a title, whose closing animation calls `Hide` at its end.
class TitleEvent final : public Component {
    COMPONENT(TitleEvent)

public:
    void Hide() { Component::Hide(); }
};

/// The titles of chapters and of their sections.
class StoryTitles final : public StoryPart {
    COMPONENT(StoryTitles)

public:
    void InsertTitle(const InsertTitleInfo& info);
    void RemoveTitle(const RemoveTitleInfo& info);
    void SkipRemoveTitle(const RemoveTitleInfo& info) {
        HideArea();
        RemoveTitle(info);
    }
    /// Hides any title.
    void HideArea() { _titleArea->Hide(); }

private:
    Handle<SceneObject> _titleArea;
    Handle<StatePlayer> _chapterTitle, _sectionTitle;
    Handle<Image> _chapterTotem, _sectionTotem;
    Handle<RubyText> _chapterMainText, _chapterSubText, _sectionMainText, _sectionSubText;
};

}  // namespace game
