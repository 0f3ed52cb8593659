#include "engine/platform/Files.h"
#include "settings/Captions.h"

#include <filesystem>
#include <gtest/gtest.h>
#include <pugixml.hpp>
#include <regex>
#include <set>

// Whether the texts keep to docs/terms.md, and are all there.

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

/// With the texts of the stories and those in drawings.
template <class F>
void ForEachTable(F read) {
    const std::string folder = "content/Assets/Resources/setting/tw";
    for (const auto& entry : std::filesystem::directory_iterator(folder)) {
        const std::string file = entry.path().filename().string();
        if (entry.path().extension() != ".xml") continue;
        const Text xml = ReadTableFile(folder, file);
        pugi::xml_document table;
        table.load_buffer(xml.View().data(), xml.Length());
        read(file, table.document_element());
    }
    for (const char* stories : {"content/Art", "content/Assets/DialogXml"}) {
        for (const auto& entry : std::filesystem::recursive_directory_iterator(stories)) {
            pugi::xml_document table;
            if (entry.path().extension() == ".xml" && table.load_file(entry.path().c_str()))
                read(entry.path().string(), table.document_element());
        }
    }
}

std::vector<Wording> AllTexts() {
    std::vector<Wording> texts;
    ForEachTable([&](const std::string& file, pugi::xml_node table) { Collect(file, table, texts); });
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

std::set<std::string> PlaceholdersIn(const std::string& words) {
    static const std::regex placeholder("\\{(\\d+)");
    return {std::sregex_token_iterator(words.begin(), words.end(), placeholder, 1), {}};
}

TEST(Wording, FillsInTheSameInEveryLanguage) {
    ForEachTable([](const std::string& file, pugi::xml_node table) {
        for (pugi::xml_node row : table.children()) {
            for (pugi::xml_attribute words : row.attributes()) {
                const std::string column = words.name(), own = column.substr(0, column.rfind('.'));
                if (!column.ends_with(".jp") && !column.ends_with(".en")) continue;
                EXPECT_EQ(PlaceholdersIn(words.value()), PlaceholdersIn(row.attribute(own.c_str()).value()))
                    << file << ": " << words.value();
            }
        }
    });
}

/// What stands in a source between each `start` and the next `end`.
std::vector<std::string> PartsOf(const std::string& source, const std::string& start, const std::string& end) {
    std::vector<std::string> parts;
    for (size_t at = source.find(start); at != source.npos; at = source.find(start, at)) {
        at += start.size();
        parts.push_back(source.substr(at, source.find(end, at) - at));
    }
    return parts;
}

/// Of the texts that a source names: captions, refusals, and each row of constants of which one is shown.
std::set<uint32_t> TextIdsIn(const std::string& source) {
    static const std::regex refusal("::\\w+, (\\d+)(, (\\d+))?"), constant("(\\w+) = (\\d+)");
    const auto number = [](const std::ssub_match& digits) { return static_cast<uint32_t>(std::stoul(digits)); };
    std::set<uint32_t> ids;
    for (const std::string& caption : PartsOf(source, "TextId(\"", "\"")) ids.insert(TextId(caption));
    for (const std::string& refusals : PartsOf(source, "ResultTexts<", "};")) {
        for (std::sregex_iterator found(refusals.begin(), refusals.end(), refusal), end; found != end; ++found) {
            const uint32_t first = number((*found)[1]), count = (*found)[3].matched ? number((*found)[3]) : 1;
            for (uint32_t id = first; id < first + count; ++id) ids.insert(id);
        }
    }
    for (const std::string& row : PartsOf(source, "constexpr uint32_t ", ";")) {
        std::set<uint32_t> numbers;
        bool isShown = false;
        for (std::sregex_iterator found(row.begin(), row.end(), constant), end; found != end; ++found) {
            numbers.insert(number((*found)[2]));
            for (const char* use : {"GetString(", "FormatString("}) isShown |= source.find(use + (*found)[1].str()) != source.npos;
        }
        if (isShown) ids.merge(numbers);
    }
    return ids;
}

TEST(Wording, HasEveryTextThatTheCodeNames) {
    std::set<uint32_t> known;
    for (const char* folder : {"content/Assets/Resources/setting/tw", "content/Assets/Resources/LocalSetting/en"}) {
        pugi::xml_document table;
        table.load_string(std::string(ReadTableFile(folder, "string.xml")).c_str());
        for (pugi::xml_node row : table.document_element().children()) known.insert(row.attribute("id").as_uint());
    }
    size_t named = 0;
    for (const auto& entry : std::filesystem::recursive_directory_iterator("src")) {
        if (entry.path().extension() != ".cpp") continue;
        for (uint32_t id : TextIdsIn(std::string(engine::AsText(engine::ReadFile(entry.path().string()))))) {
            EXPECT_TRUE(known.contains(id)) << entry.path() << " names text " << id;
            ++named;
        }
    }
    EXPECT_GT(named, 1000u);
}

}  // namespace
}  // namespace game
