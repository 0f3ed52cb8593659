#include <algorithm>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <sstream>

namespace {

std::string Trimmed(const std::string& line) {
    const size_t first = line.find_first_not_of(' ');
    return first == line.npos ? "" : line.substr(first);
}

std::vector<std::string> LinesOf(const std::filesystem::path& path) {
    std::ifstream file(path);
    std::vector<std::string> lines;
    for (std::string line; std::getline(file, line);) lines.push_back(Trimmed(line));
    return lines;
}

/// When an example names its source file, each of its lines must still be in that file.
TEST(Docs, ShowCodeAsItIs) {
    const std::string mark = "Shortened from ";
    int examples = 0;
    for (const auto& page : std::filesystem::directory_iterator("docs")) {
        std::vector<std::string> source;
        std::string from;
        for (const std::string& line : page.is_regular_file() ? LinesOf(page.path()) : std::vector<std::string>()) {
            if (const size_t at = line.find(mark); at != line.npos) {
                from = line.substr(at + mark.size());
                from = from.substr(0, from.find(' '));
                source = LinesOf(from);
                EXPECT_FALSE(source.empty()) << page.path() << ": " << from << " is gone";
                ++examples;
            } else if (line.starts_with("```")) {
                source.clear();
            } else if (!source.empty() && !line.empty()) {
                EXPECT_NE(std::ranges::find(source, line), source.end()) << page.path() << ": " << from << " has no line " << line;
            }
        }
    }
    EXPECT_GT(examples, 5);
}

}  // namespace
