#include "server/Wording.h"

#include "settings/Captions.h"
#include "settings/StringWrap.h"

namespace server {
namespace {

constexpr Phrase kFolders {"/en/", "/tw/", "/jp/"};

/// `Reword` takes the first that fits, so of two phrases that begin alike the longer one comes first.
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
     "The lanterns by the lake are lit. The stalls and games open at Keeper level 10.//sp:LoadData/BannerActivityList/banner_festival//"
     "Festival tokens can be traded in the shop.",
     "灰雨帶走了夏天，所以緋花要把它還給大家，不管月曆翻到哪一頁。\n"
     "湖邊的燈籠已經點亮。玩家等級達到10後，攤位和遊戲就會開放。//sp:LoadData/BannerActivityList/banner_festival//祭典代幣可以在商店交換。",
     "灰雨が持っていった夏を、ヒバナがみんなに返してくれます。こよみなんて気にしません。\n"
     "湖のほとりに、ちょうちんが灯りました。屋台とゲームは、プレイヤーレベル10で開きます。"
     "//sp:LoadData/BannerActivityList/banner_festival//"
     "縁日メダルはショップで交換できます。"},
    {"A new day begins at five", "新的一天從5點開始", "新しい一日は5時から"},
    {"Daily quests, gifts and tries of Weekly Stages start afresh every day at 5:00 (UTC+8).",
     "每日任務、禮物和每週關卡的次數，都在每天5:00（UTC+8）重新開始。",
     "デイリークエスト、おくりもの、ウィークリーステージの挑戦回数は、毎日5:00（UTC+8）に新しくなります。"},
    {"A diary for everyone", "日記人人有份", "日記はみんなで"},
    {"Enhance All plans as many levels as you can pay for. Its minus button leaves some diaries for the others.",
     "「一鍵強化」會用掉所有能用的日記。按減號，就能留一些給其他夥伴。",
     "「まとめて強化」は、あるだけの日記を使おうとします。マイナスボタンで、ほかの仲間の分を残せます。"},
    {"Who grows first?", "先培養誰？", "だれから育てる？"},
    {"Under Heroes, Growth Support lets you choose a hero who gets more EXP from every diary.",
     "在「夥伴」的「重點培養」選一名夥伴，每本日記都會帶來更多經驗值。",
     "「仲間」の「重点育成」で選んだ仲間は、日記からもらえる経験値が増えます。"},
    {"The best team at one press", "一鍵編出最強隊伍", "最強チームをワンタップで"},
    {"Suggest, under Teams, picks your strongest heroes and puts their gear on.",
     "「編隊」裡的「推薦編隊」會選出最強的夥伴，並替他們穿好裝備。", "「編成」の「おすすめ」は、いちばん強い仲間を選び、装備もつけます。"},
    {"Fire, Wood, Water", "火、木、水", "火と木と水"},
    {"Fire beats Wood, Wood beats Water, and Water beats Fire. A stage shows its foes before the fight.",
     "火克木，木克水，水克火。出發前，關卡資訊會顯示敵人的屬性。",
     "火は木に、木は水に、水は火に強いです。ステージの情報で、戦う前に相手がわかります。"},
    {"Three stars save time", "三顆星更省時", "星3つで時短"},
    {"A stage won with three stars can be done again with Quick Battle, without a fight.",
     "以三顆星通過的關卡，可以用「快速戰鬥」直接完成。", "星3つでクリアしたステージは、「クイック戦闘」ですぐに終わります。"},
    {"A walk before bed", "睡前散個步", "寝る前のさんぽ"},
    {"Send heroes exploring before you leave. They bring something home while you sleep.",
     "離開前派夥伴去探索，睡一覺起來，他們就帶著禮物回來了。",
     "寝る前に、仲間を探索に出しましょう。眠っているあいだに、おみやげを持って帰ってきます。"},
    {"Time for tea", "下午茶時間到", "お茶にしましょう"},
    {"Tea Time gives Stamina several times a day. It costs nothing.", "「下午茶」每天能免費領取好幾次行動力。",
     "「お茶の時間」では、1日に何度か無料でAPがもらえます。"},
    {"Always open", "全年開放", "常時開催"},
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
