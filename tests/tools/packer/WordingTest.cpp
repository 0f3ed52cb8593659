#include "engine/platform/Files.h"
#include "settings/Captions.h"

#include <filesystem>
#include <gtest/gtest.h>
#include <pugixml.hpp>
#include <regex>

// Whether the Chinese and Japanese texts keep to docs/terms.md.

namespace game {
namespace {

struct Wording {
    std::string Place;
    Text Words;
};

/// The Chinese and Japanese texts of a table. A column with a translation beside it holds texts.
void Collect(const std::string& file, pugi::xml_node table, std::vector<Wording>& texts) {
    constexpr std::string_view kJapanese = ".jp";
    for (pugi::xml_node row : table.children()) {
        const std::string place = file + " " + (row.attribute("caption") ? row.attribute("caption") : row.first_attribute()).value();
        for (pugi::xml_attribute words : row.attributes()) {
            const std::string column = words.name();
            if (!column.ends_with(kJapanese)) continue;
            texts.push_back({place, words.value()});
            texts.push_back({place, row.attribute(column.substr(0, column.size() - kJapanese.size()).c_str()).value()});
        }
        for (pugi::xml_node item : row.children()) texts.push_back({place, item.child_value()});
    }
}

std::vector<Wording> AllTexts() {
    const std::string folder = "content/Assets/Resources/setting/tw";
    std::vector<Wording> texts;
    for (const auto& entry : std::filesystem::directory_iterator(folder)) {
        const std::string file = entry.path().filename().string();
        if (entry.path().extension() != ".xml") continue;
        const Text xml = ReadTableFile(folder, file);
        pugi::xml_document table;
        table.load_buffer(xml.View().data(), xml.Length());
        Collect(file, table.document_element(), texts);
    }
    for (const char* stories : {"content/Art", "content/Assets/DialogXml"}) {  // and the words in drawings
        for (const auto& entry : std::filesystem::recursive_directory_iterator(stories)) {
            pugi::xml_document table;
            if (entry.path().extension() == ".xml" && table.load_file(entry.path().c_str()))
                Collect(entry.path().string(), table.document_element(), texts);
        }
    }
    for (const std::string language : {"tw", "jp"}) {
        pugi::xml_document table;
        table.load_file(("content/Assets/Resources/LocalSetting/" + language + "/string.xml").c_str());
        for (pugi::xml_node row : table.document_element().children()) {
            texts.push_back({"LocalSetting " + language + " " + row.first_attribute().value(), row.attribute("text").value()});
        }
    }
    return texts;
}

/// A blank or a half-width sign beside one of their letters or full-width signs. Only hashtags need the blank.
bool HasNarrowSign(const Text& words) {
    static const std::regex marks("<[^>]*>|\\{[^}]*\\}");
    // In UTF-8 these begin with the bytes E3 to E9, or EF for the signs of full width.
    static const std::regex narrow("([\xE3-\xE9\xEF][\x80-\xBF]{2}( (?!#)|[,.:;?!()]))|([ ,:;?!()][\xE3-\xE9\xEF][\x80-\xBF]{2})");
    return std::regex_search(std::regex_replace(std::string(words), marks, "0"), narrow);
}

TEST(Wording, HasNoSignOfHalfWidthBesideChineseOrJapanese) {
    EXPECT_TRUE(HasNarrowSign("剩餘 {0}"));
    EXPECT_TRUE(HasNarrowSign("本当に?"));
    EXPECT_FALSE(HasNarrowSign("HP {0}/{1}、Lv. 3（残り<b>2</b>）"));
    for (const Wording& text : AllTexts()) EXPECT_FALSE(HasNarrowSign(text.Words)) << text.Place << ": " << text.Words;
}

TEST(Wording, HasNoWordThatTheListOfTermsForbids) {
    const std::string list(engine::AsText(engine::ReadFile("docs/terms.md")));
    const std::regex bold("\\*\\*([^*]+)\\*\\*");
    std::vector<std::string> forbidden;
    for (std::sregex_iterator word(list.begin(), list.end(), bold), end; word != end; ++word) forbidden.push_back((*word)[1]);
    ASSERT_GT(forbidden.size(), 20u);
    const std::vector<Wording> texts = AllTexts();
    ASSERT_GT(texts.size(), 10000u);
    for (const Wording& text : texts) {
        for (const std::string& word : forbidden)
            EXPECT_FALSE(text.Words.Contains(word)) << word << " in " << text.Place << ": " << text.Words;
    }
}

}  // namespace
}  // namespace game
