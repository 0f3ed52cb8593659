#include "server/people/GuildTalk.h"

#include "settings/Settings.h"

namespace server {
namespace {

constexpr Phrase kMorning[] {
    {"Good morning! The kettle is on.", "早安！水已經在燒了。", "おはよう！お湯をわかしてます。"},
    {"First one up again?", "又是我最早起嗎？", "また一番乗りかな？"},
    {"Checked in. Same seat as always.", "簽到了，還是老位子。", "チェックイン。いつもの席です。"},
    {"My seat was lucky today!", "今天坐到幸運座位了！", "今日はラッキー席でした！"},
    {"Training before breakfast. Who is in?", "早餐前先訓練，誰要一起？", "朝ごはんの前に訓練、行く人？"},
    {"Fresh rolls on the table, help yourselves.", "桌上有剛出爐的麵包，自己拿。", "焼きたてパンがあります。どうぞ。"},
    {"It rained all night. The valley will be muddy.", "下了一夜的雨，山谷會很泥濘。", "一晩中の雨。谷はぬかるんでそう。"},
    {"New day, new quests. Slowly, now.", "新的一天，新的任務。慢慢來。", "新しい日、新しいクエスト。ゆっくりね。"},
    {"I have ten minutes before work.", "上班前還有十分鐘。", "仕事まであと10分。"},
    {"Morning, all. The lamps burned well.", "大家早，昨晚的燈火很亮。", "みんなおはよう。灯りはよく燃えました。"},
};
constexpr Phrase kDay[] {
    {"Donated a little. Every coin helps.", "捐了一點，積少成多。", "少しだけ寄付。ちりも積もれば。"},
    {"We are close to the next chest!", "快到下一個寶箱了！", "次の宝箱までもうすぐ！"},
    {"Does anybody know a good team for the tower?", "有人知道爬塔的好隊伍嗎？", "塔にいいパーティーを知りませんか？"},
    {"Put a healer in the back row. It worked for me.", "後排放一位補師，我這樣就過了。", "後列に回復役を。わたしはそれで勝てました。"},
    {"I finally beat the dragon. Third try.", "終於打贏龍了，第三次。", "やっとドラゴンに勝った。3回目。"},
    {"Lunch break, then the war map.", "吃完午飯就去公會戰地圖。", "お昼のあと、ギルド戦マップへ。"},
    {"The festival stall has a new lantern.", "祭典的攤位有新燈籠。", "縁日の屋台に新しいちょうちんが。"},
    {"Who took my umbrella?", "誰拿了我的傘？", "わたしの傘、だれか知らない？"},
    {"Drew ten cards, got ten spoons.", "抽了十張，拿到十根湯匙。", "10枚引いて、スプーン10本。"},
    {"Sent two heroes exploring. Back by evening.", "派了兩位夥伴去探索，傍晚回來。", "仲間をふたり探索へ。夕方に戻ります。"},
    {"The second chapter made me cry a little.", "第二章讓我有點想哭。", "第2章でちょっと泣きました。"},
    {"Save your morale for the evening raid.", "戰意留著晚上討伐用。", "BPは夜の討伐に取っておいて。"},
};
constexpr Phrase kEvening[] {
    {"Good evening! What did I miss?", "晚安！我錯過什麼了嗎？", "こんばんは！何かありました？"},
    {"One more fight, then bed.", "再打一場就睡。", "あと一戦したら寝ます。"},
    {"Soup is ready. Bring your own bowl.", "湯好了，自備碗。", "スープができました。お椀は持参で。"},
    {"Lamps are lit. See you tomorrow.", "燈點好了，明天見。", "灯りをつけました。また明日。"},
    {"Well fought today, everybody.", "大家今天打得很好。", "みんな、今日もおつかれさま。"},
    {"Nobody poked me today. I feel forgotten.", "今天沒人戳我，好像被遺忘了。", "今日はだれもつついてくれない。さみしい。"},
    {"Somebody please tell me how the story ends.", "誰來告訴我故事的結局。", "だれか、お話の結末を教えて。"},
    {"The stars over the valley are lovely tonight.", "今晚山谷的星星好美。", "今夜は谷の星がきれいです。"},
    {"My team naps more than it fights.", "我的隊伍睡覺比打架多。", "うちのチーム、戦うより寝てる。"},
    {"Thanks for the help earlier!", "謝謝剛才的幫忙！", "さっきは手伝ってくれてありがとう！"},
    {"Quiet night. I like it.", "安靜的夜晚，我喜歡。", "静かな夜。好きです。"},
};
constexpr Phrase kAnswers[] {
    {"Well said.", "說得好。", "いいこと言うね。"},
    {"Ha! Agreed.", "哈！同意。", "はは、同感。"},
    {"Good to hear from you.", "很高興看到你的留言。", "声が聞けてうれしい。"},
    {"I was thinking the same.", "我也這麼想。", "同じこと考えてた。"},
    {"Let us talk about it over tea.", "喝茶時再聊吧。", "お茶を飲みながら話そう。"},
    {"Count me in!", "算我一份！", "わたしも入れて！"},
};

template <size_t N>
const Phrase& Choose(const Phrase (&phrases)[N], uint32_t choice) {
    return phrases[choice % N];
}

}  // namespace

const Phrase& GuildTalk(DateTime time, uint32_t choice) {
    const int hour = game::Settings::UtcToGame(time).Hour();
    if (hour >= 5 && hour < 11) return Choose(kMorning, choice);
    if (hour >= 11 && hour < 18) return Choose(kDay, choice);
    return Choose(kEvening, choice);
}

const Phrase& GuildAnswer(uint32_t choice) {
    return Choose(kAnswers, choice);
}

}  // namespace server
