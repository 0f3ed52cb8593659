#include "server/Wording.h"

#include "settings/Captions.h"
#include "settings/StringWrap.h"

namespace server {
namespace {

constexpr Phrase kFolders {"/en/", "/tw/", "/jp/"};

/// A phrase stands before those that it begins with.
constexpr Phrase kPhrases[] {
    {"The Keeper's Calendar", "館主的日曆", "館主のカレンダー"},
    {"A gift for every day you drop by.", "每天回來，都有一份禮物。", "顔を出すたび、毎日おくりものを。"},
    {"Seven Festival Nights", "祭典七夜", "縁日の七夜"},
    {"Hibana has a surprise for each night.", "緋花每晚都準備了驚喜。", "ヒバナが毎晩サプライズを用意しています。"},
    {"Welcome to Lindenhall", "歡迎來到椴樹館", "リンデン館へようこそ"},
    {"The lamps are lit and the kettle is on.\nGather your friends and follow the Gray Rain.\n"
     "Ten more invitations are on the house: you'll find them under Recruit.",
     "燈已點亮，茶也燒好了。\n召集夥伴，追著灰雨出發吧。\n「招募」裡還有十封免費的邀請函。",
     "灯りがともり、お湯もわきました。\n仲間を集めて、灰雨を追いかけましょう。\n「仲間さがし」に、無料の招待状があと10通あります。"},
    {"The summer night festival is on!", "夏夜祭典熱鬧舉行中！", "夏の夜の縁日、開催中！"},
    {"The summer night festival", "夏夜祭典", "夏の夜の縁日"},
    {"The Gray Rain took the summer, so Hibana gives it back, whatever the calendar says.\n"
     "Stalls, games and lanterns wait by the lake.//sp:LoadData/BannerActivityList/banner_festival//"
     "Festival tokens can be traded in the shop.",
     "灰雨帶走了夏天，所以緋花要把它還給大家，不管月曆翻到哪一頁。\n"
     "攤位、遊戲和燈籠都在湖邊等你。//sp:LoadData/BannerActivityList/banner_festival//祭典代幣可以在商店交換。",
     "灰雨が夏を持っていったので、ヒバナがもう一度ひらきます。こよみは気にしません。\n"
     "湖のほとりで、屋台とゲームとちょうちんが待っています。//sp:LoadData/BannerActivityList/banner_festival//"
     "縁日メダルはショップで交換できます。"},
    {"A new day begins at five", "新的一天從五點開始", "新しい一日は5時から"},
    {"Daily quests, gifts and training runs start afresh at 5:00 every morning.", "每日任務、禮物和訓練次數，都在每天早上5:00重新開始。",
     "デイリークエスト、おくりもの、訓練の回数は、毎朝5:00に新しくなります。"},
    {"Open all year", "全年開放", "一年中開催"},
    {"Letter from the hall, no. ", "館裡的來信 No.", "館からの手紙 No."},
    {"All is well in Lindenhall. The lamps were lit on time.", "椴樹館一切安好，燈火準時點亮了。",
     "リンデン館は今日も平和です。灯りは時間どおりにともりました。"},
};

struct Reader {
    uint32_t Language = 0;  // a column of the phrases
    RECORD(Reader)
};
RECORD_FIELDS("Server.Reader", Reader, Language)

}  // namespace

Text Say(Player& player, const Phrase& phrase) {
    return phrase[player.Kept<Reader>().Language % phrase.size()];
}

Text CaptionToken(std::string_view caption) {
    return StringWrap::CreateStringIdToken(TextId(caption));
}

std::optional<size_t> LanguageOfPath(std::string_view path) {
    for (size_t language = 0; language < kFolders.size(); ++language) {
        if (path.starts_with(kFolders[language])) return language;
    }
    return {};
}

void NoteLanguage(Player& player, size_t language) {
    player.Kept<Reader>().Language = static_cast<uint32_t>(language);
    OnLanguage::Run(player);
}

void Reword(Player& player, Text& text) {
    const size_t language = player.Kept<Reader>().Language % kFolders.size();
    for (const Phrase& phrase : kPhrases) {
        const auto said = std::ranges::find_if(phrase, [&](std::string_view words) { return text.StartsWith(words); });
        if (said == phrase.end()) continue;
        text = Text(std::string(phrase[language]).append(text.View().substr(said->size())));
        return;
    }
}

}  // namespace server
