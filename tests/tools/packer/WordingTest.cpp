#include "engine/platform/Files.h"
#include "libs/utilities/Format.h"
#include "settings/Captions.h"

#include <cmath>
#include <cstring>
#include <filesystem>
#include <fstream>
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

/// Calls `read` for each table of the sample world, and for the texts of stories, drawings and the start.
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
    for (const char* stories : {"content/Art", "content/Assets/DialogXml", "content/Assets/Resources/LocalSetting"}) {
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

/// A blank or a half-width sign beside a Chinese or Japanese letter or a full-width sign. A blank before a hashtag is fine.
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

TEST(Wording, HasTheSamePlaceholdersInEveryLanguage) {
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

TEST(Wording, HasPlaceholdersThatCanBeFilled) {
    const std::vector<FormatArg> numbers(10, FormatArg(1));
    ForEachTable([&](const std::string& file, pugi::xml_node table) {
        for (pugi::xml_node row : table.children()) {
            for (pugi::xml_attribute words : row.attributes()) {
                if (file != "string.xml" && PlaceholdersIn(words.value()).empty()) continue;  // other braces are no placeholders
                EXPECT_NO_THROW(FormatList(words.value(), numbers)) << file << ": " << words.value();
            }
        }
    });
}

pugi::xml_document OpenTable(std::string_view file) {
    pugi::xml_document table;
    table.load_string(std::string(ReadTableFile("content/Assets/Resources/setting/tw", file)).c_str());
    return table;
}

/// Both "1,000,000" and "100萬" are 1000000.
std::set<std::string> NumbersIn(const std::string& words) {
    static const std::regex comma(",(?=\\d{3})"), tenThousand("萬|万"), number("\\d+");
    const std::string figures = std::regex_replace(std::regex_replace(words, comma, ""), tenThousand, "0000");
    return {std::sregex_token_iterator(figures.begin(), figures.end(), number), {}};
}

TEST(Wording, PromisesWhatTheTablesGiveAndAsk) {
    const pugi::xml_document items = OpenTable("item.xml"), goods = OpenTable("shop.xml"), quests = OpenTable("quest.xml"),
                             stories = OpenTable("asmr_item.xml"), bonuses = OpenTable("asmr_unlock_hero_effect.xml");
    const std::set<std::string> counted {"AP道具", "BP道具", "角色經驗道具", "裝備經驗道具", "探索Skip"};
    for (const std::string language : {"", ".jp", ".en"}) {
        const auto text = [&](pugi::xml_node row, const std::string& column) -> std::string {
            return row.attribute((column + language).c_str()).value();
        };
        const auto expectNumber = [](const std::string& words, double number) {
            EXPECT_TRUE(NumbersIn(words).contains(std::to_string(std::lround(number)))) << words << " lacks " << number;
        };
        std::map<std::string, std::string> names;
        for (pugi::xml_node item : items.document_element()) {
            names[item.attribute("Id").value()] = text(item, "Name");
            if (counted.contains(item.attribute("ItemFeature").value()))
                expectNumber(text(item, "Comment"), item.attribute("Parameter1").as_int());
        }
        for (pugi::xml_node good : goods.document_element()) {
            if (std::string_view(good.attribute("Effect").value()) != "給予道具") continue;
            const int amount = good.attribute("Parameter2").as_int();
            const std::string times = amount > 1 ? (language == ".en" ? " ×" : "×") + std::to_string(amount) : "";
            EXPECT_EQ(text(good, "Name"), names[good.attribute("Parameter1").value()] + times) << good.attribute("Id").value();
        }
        for (pugi::xml_node quest : quests.document_element()) {
            const int amount = quest.attribute("FinishNum").as_int();
            if (amount > 1) expectNumber(text(quest, "Content"), amount);
        }
        for (pugi::xml_node story : stories.document_element()) {
            const pugi::xml_node bonus =
                bonuses.document_element().find_child_by_attribute("Id", story.attribute("UnlockHeroEffectId").value());
            for (pugi::xml_attribute part : bonus.attributes()) {
                const double value = part.as_double();
                if (part != bonus.first_attribute()) expectNumber(text(story, "UnlockBubText"), value < 1 ? value * 100 : value);
            }
        }
    }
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

/// Numbers that look like the id of a text and are none: sizes, times, ids of heroes, bases to which a kind is added. A round number is
/// never taken for one.
const std::set<uint32_t> kNoTexts {999,   1001,  1280,  1430,  1630,  2048,  2065,  3650,
                                   10001, 10003, 10098, 10099, 20001, 20002, 50001, 12205 /* an address that only some deployments have */};

/// The numbers of four or five digits. Wherever they stand alone, they are taken for ids of texts.
std::vector<std::string> LongNumbersIn(const std::string& source) {
    const std::string digits = "0123456789";
    const auto isWord = [](char sign) { return std::isalnum(static_cast<unsigned char>(sign)) || std::strchr("_.'\"", sign); };
    std::vector<std::string> numbers;
    for (size_t end = 0, first; (first = source.find_first_of(digits, end)) != source.npos;) {
        end = source.find_first_not_of(digits, first);
        const bool isLong = end - first == 4 || end - first == 5;
        if (isLong && !isWord(source[first - 1]) && !isWord(source[end])) numbers.push_back(source.substr(first, end - first));
    }
    return numbers;
}

/// The texts that a source names, by their ids.
std::map<uint32_t, std::string> TextsIn(const std::string& source) {
    // Places where shorter numbers are ids of texts, too.
    static const struct {
        const char *Start, *End;
        std::regex Id;
    } places[] {{"GetString(", ")", std::regex("(\\d+)")},
                {"->Format(", ",", std::regex("(\\d+)")},
                {"{", "}", std::regex("[A-Za-z][\\w:]*, (\\d{3})(, .*)?")},
                {"{", "}", std::regex("(\\d{3}), [A-Z].*")}};
    static const std::regex run(".*, (\\d+), (\\d+)"), constant("(\\w+) = (\\d+)");
    std::map<uint32_t, std::string> texts;
    const auto add = [&](const std::string& digits, uint32_t offset = 0) {
        const uint32_t id = static_cast<uint32_t>(std::stoul(digits)) + offset;
        if (id % 100 != 0 && !kNoTexts.contains(id)) texts.emplace(id, std::to_string(id));
    };
    std::smatch found;
    for (const std::string& caption : PartsOf(source, "TextId(\"", "\"")) texts.emplace(TextId(caption), caption);
    for (const std::string& number : LongNumbersIn(source)) add(number);
    for (const auto& place : places) {
        for (const std::string& part : PartsOf(source, place.Start, place.End)) {
            if (std::regex_match(part, found, place.Id)) add(found[1]);
        }
    }
    for (const std::string& codes : PartsOf(source, "Run(", ")")) {
        if (!std::regex_match(codes, found, run)) continue;
        for (int i = 0; i < std::stoi(found[2]); ++i) add(found[1], static_cast<uint32_t>(i));
    }
    for (const std::string& row : PartsOf(source, "constexpr uint32_t ", ";")) {
        for (std::sregex_iterator each(row.begin(), row.end(), constant), end; each != end; ++each) {
            const bool isShown = source.find("GetString(" + (*each)[1].str()) != source.npos;
            if (isShown || (*each)[2].length() > 2) add((*each)[2]);
        }
    }
    return texts;
}

/// Reads a source file without its comments.
std::string ReadSource(const std::filesystem::path& path) {
    std::ifstream file(path);
    std::string source;
    for (std::string line; std::getline(file, line); source += '\n') source += line.substr(0, line.find("//"));
    return source;
}

TEST(Wording, HasEveryTextThatTheCodeNames) {
    std::set<uint32_t> known;
    for (const char* folder : {"content/Assets/Resources/setting/tw", "content/Assets/Resources/LocalSetting/en"}) {
        pugi::xml_document table;
        table.load_string(std::string(ReadTableFile(folder, "string.xml")).c_str());
        for (pugi::xml_node row : table.document_element().children()) known.insert(row.attribute("id").as_uint());
    }
    size_t named = 0;
    for (const char* folder : {"src/app", "src/core", "src/rules", "src/state", "src/timeline", "src/ui"}) {
        for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
            if (!entry.is_regular_file() || entry.path().filename() == "WndGroupValueType.h") continue;  // which has numbers of its own
            for (const auto& [id, text] : TextsIn(ReadSource(entry.path()))) {
                EXPECT_TRUE(known.contains(id)) << entry.path() << " names text " << text << " (or a number for `kNoTexts`)";
                ++named;
            }
        }
    }
    EXPECT_GT(named, 1500u);
}

}  // namespace
}  // namespace game
