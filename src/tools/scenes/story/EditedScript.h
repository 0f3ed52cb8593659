#pragma once

#include "ui/story/script/DialogSettingContext.h"

#include <memory>

namespace game {

/// The script of a story while a writer works on it. A frame is all steps of one id; they play together.
class EditedScript {
public:
    using Step = Ref<DialogShowSetting>;
    using Steps = Array<Step>;

    /// Replaces the script. Throws `FormatError` for a broken file, and then nothing changes.
    void Read(std::string_view shows, std::string_view texts);
    /// A copy of the script, for the story screen to play.
    std::shared_ptr<DialogSettingContext> CreateContext() const;

    Array<uint32_t> FrameIds() const;
    bool HasFrame(uint32_t id) const { return _frameShowXmls.contains(id); }
    /// Empty when there is no such frame.
    Steps FrameOf(uint32_t id) const;
    /// The steps of the frames that lead to this one, from the first on.
    Array<DialogShowSetting> StepsBefore(uint32_t id) const;

    void DeleteFrame(uint32_t id);
    /// Adds a frame with the id below this one, unless that is taken.
    void InsertFrame(uint32_t beforeId);
    void AppendFrame();
    void AppendStep(uint32_t frame);
    void InsertStep(const Step& before);
    void DeleteStep(const Step& step);

    /// Lines of the writers' table, with an empty one between the frames.
    Text ToLines(uint32_t group) const;

private:
    Steps _showXmls;  // in the order of the file
    Array<DialogTextSetting> _textXmls;
    std::map<uint32_t, Steps> _frameShowXmls;  // the same steps by frame

    /// The frame whose choice leads to this one, else the one with the id below it, if any.
    std::optional<uint32_t> FrameBefore(uint32_t id) const;
};

Array<DialogShowSetting> ValuesOf(const EditedScript::Steps& steps);

}  // namespace game
