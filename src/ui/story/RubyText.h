#pragma once

#include "core/Prelude.h"
#include "engine/scene/SceneObject.h"

namespace game {

/// A text with small words above some of its own, written as "[base]<ruby>". It stands beside its label.
class RubyText final : public Component {
    COMPONENT(RubyText)

public:
    struct RubyPos {
        int32_t Start = 0, End = 0;  // the first and the last code point of the base, in the text without markup
        Text Ruby;

        bool operator==(const RubyPos&) const = default;
    };
    struct Parsed {
        Text Main;  // without the marks, with its markup
        Array<RubyPos> Marks;
    };

    static Parsed Parse(std::string_view content);
    /// Makes a player's words safe inside such a text: they show as they are.
    static Text Escape(const Text& words);

    /// With its marks.
    const Text& text() const { return _recordContent; }
    void SetText(Text content);
    float fontSize() const;
    void SetFontSize(float size);
    /// Shows the present text anew.
    void SetString();

protected:
    void OnLateFrame() override;

private:
    /// What the places of the small words depend on beside the text. Layout and language change it without a call.
    struct Setting {
        Rect Area;
        const void* Font = nullptr;

        bool operator==(const Setting&) const = default;
    };

    Handle<Label> _textTemplate, _showText;
    float _rubyHeight = 0.7f, _rubySizeScale = 0.5f;
    Text _recordContent = "";
    Array<RubyPos> _marks;
    Array<Handle<Label>> _texts;
    Setting _placedFor;

    Setting PresentSetting() const;
    void PlaceAll();
    void PlaceRuby(float x, float y, const Text& content);
};

/// Lets a writer try out a text.
class RubyTest final : public Component {
    COMPONENT(RubyTest)

public:
    void ClickShowBtn();

protected:
    void OnCreated() override;

private:
    Handle<TextInput> _inputText;
    Handle<Button> _showBtn;
    Handle<RubyText> _rubyText;
};

}  // namespace game
