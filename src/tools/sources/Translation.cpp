/*
 * Reduces an XML tree to one language, in place. `Translate` treats an element's attributes, then
 * its child lists, and only then descends, so it spends no time on lists that have just been
 * removed. `TranslatedName` splits at the first dot for both steps.
 */
#include "tools/sources/Translation.h"

#include <set>
#include <string>

namespace game {

namespace {

/// "Name" and "jp" of "Name.jp". Both are empty without a dot, since that is no translation.
struct TranslatedName {
    std::string Column;
    std::string_view Language;

    explicit TranslatedName(std::string_view name) {
        const size_t dot = name.find('.');
        if (dot == name.npos) return;
        Column = name.substr(0, dot);
        Language = name.substr(dot + 1);
    }
};

void TranslateAttributes(pugi::xml_node element, std::string_view language) {
    for (pugi::xml_attribute attribute = element.first_attribute(), next; attribute; attribute = next) {
        // Fetched first, since the attribute may be removed below.
        next = attribute.next_attribute();
        const TranslatedName name(attribute.name());
        if (name.Column.empty()) continue;
        if (name.Language == language) element.attribute(name.Column.c_str()).set_value(attribute.value());
        element.remove_attribute(attribute);
    }
}

// The first pass finds which lists have a translation, because the plain list may stand before or
// after it. With `option`, `option.jp` and `option.en`, "jp" keeps the second, renamed to
// `option`; "fr" keeps the plain one.
void TranslateLists(pugi::xml_node element, std::string_view language) {
    std::set<std::string> translated;
    for (pugi::xml_node item : element.children()) {
        if (const TranslatedName name(item.name()); name.Language == language) translated.insert(name.Column);
    }
    for (pugi::xml_node item = element.first_child(), next; item; item = next) {
        next = item.next_sibling();
        const TranslatedName name(item.name());
        if (!name.Column.empty() && name.Language == language) {
            item.set_name(name.Column.c_str());
        } else if (!name.Column.empty() || translated.contains(item.name())) {
            element.remove_child(item);
        }
    }
}

}  // namespace

void Translate(pugi::xml_node element, std::string_view language) {
    TranslateAttributes(element, language);
    TranslateLists(element, language);
    for (pugi::xml_node child : element.children()) Translate(child, language);
}

}  // namespace game
