#pragma once

#include "engine/scene/Fields.h"

#include <array>

namespace engine {

/// Up to four numbers over time, in straight lines between their keys and constant outside them.
class KeyLine {
public:
    using Value = std::array<float, 4>;
    struct Key {
        float Time = 0;
        KeyLine::Value Value {};
    };

    /// Reads keys like "0 10 5; 0.3 20 5": a time, then a value, which `parse` reads. False when one is wrong or out of order.
    template <class F>
    static bool TryParse(std::string_view text, KeyLine& line, F&& parse) {
        line._keys.clear();
        for (const Text& part : Text(text).Split(";")) {
            Text pair = part.Trim();
            size_t blank = std::min<size_t>(pair.View().find(' '), pair.Length());
            Key key;
            if (!ParseValue(TypeOf<float>(), pair.View().substr(0, blank), &key.Time)) return false;
            if (!parse(Text(pair.View().substr(blank)).Trim().View(), key.Value)) return false;
            if (!line._keys.empty() && key.Time < line._keys.back().Time) return false;
            line._keys.push_back(key);
        }
        return true;
    }

    bool IsEmpty() const { return _keys.empty(); }
    Value At(float time) const;
    /// Like `At`, but the value leaves each key slowly and slows down before the next.
    Value SmoothAt(float time) const;
    /// Like `At`, but the value of each key stays until the next one.
    Value StepAt(float time) const;

private:
    std::vector<Key> _keys;

    /// The first key after this time, or the end of the list.
    const Key* Next(float time) const;
};

}  // namespace engine
