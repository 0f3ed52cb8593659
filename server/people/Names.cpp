#include "server/people/Names.h"

namespace server {
namespace {

constexpr Introduction kNeighbourWords[] {
    // The first guild.
    {{"Marigold", "金盞", "マリーゴールド"},
     {"Lamps on at dusk. Tea is always hot.", "天黑點燈，茶永遠是熱的。", "日が暮れたら灯りを。お茶はいつも熱いよ。"}},
    {{"OldBarnaby", "老巴納比", "バーナビー翁"},
     {"I was here before the stairs were.", "我來的時候，這裡還沒有樓梯。", "階段ができる前からおるよ。"}},
    {{"Quill", "羽毛筆", "はねペン"},
     {"I write everything down. Everything.", "什麼都記下來，什麼都記。", "なんでも書きとめます。なんでも。"}},
    {{"Tansy", "艾菊", "タンジー"}, {"Up early, asleep early.", "早起早睡。", "早寝早起き。"}},
    {{"Bramblefoot", "荊棘腳", "いばら足"}, {"Lost again. Send biscuits.", "又迷路了，請寄餅乾來。", "また迷子です。ビスケットください。"}},
    {{"Pip", "小皮", "ピップ"}, {"Small, but first in line!", "個子小，但排第一！", "小さいけど、いちばんのり！"}},
    {{"Wendeline", "溫德琳", "ウェンデリン"}, {"Please don’t feed the slimes.", "請不要餵史萊姆。", "スライムにえさをやらないでね。"}},
    {{"Hobnail", "鐵釘靴", "びょうぐつ"}, {"Left boot, right boot, and off we go.", "左腳，右腳，出發。", "左、右、さあ行こう。"}},
    {{"Clover7", "幸運草7", "クローバー7"}, {"Seventh time’s the charm.", "第七次就會成功。", "七度目の正直。"}},
    {{"Oswin", "奧斯溫", "オズウィン"}, {"Plays after the children are asleep.", "孩子睡了才上線。", "子どもが寝てから遊んでます。"}},
    {{"MoonBaker", "月亮麵包師", "月のパン屋"}, {"Fresh rolls at four in the morning.", "凌晨四點，麵包出爐。", "朝4時、パンが焼けます。"}},
    {{"Fennel", "茴香", "フェンネル"}, {"Collecting every title, one by one.", "正在一個一個收集稱號。", "称号をひとつずつ集めています。"}},
    {{"Tinker", "修補匠", "いかけ屋"}, {"It only looks broken.", "只是看起來壞了。", "こわれて見えるだけです。"}},
    {{"Isolde", "伊索德", "イゾルデ"}, {"Second row, always.", "永遠站後排。", "いつも後列です。"}},
    {{"GrayOwl", "灰鴞", "灰ふくろう"}, {"Who? Me.", "誰？是我。", "ホウ？ わたしです。"}},
    {{"Saffron", "番紅花", "サフラン"}, {"Ask me about soup.", "想喝湯就問我。", "スープのことなら聞いて。"}},
    {{"Cricket", "蟋蟀", "こおろぎ"}, {"I hum while I wait for my turn.", "等回合的時候會哼歌。", "順番待ちは鼻歌で。"}},
    {{"Thistle", "薊花", "あざみ"}, {"Friendly, once you know me.", "熟了就很好相處。", "慣れればやさしいです。"}},
    {{"Mortimer", "莫蒂默", "モーティマー"}, {"One more run, then dinner.", "再打一場就吃晚飯。", "あと一回やったら夕飯。"}},
    {{"Lark", "雲雀", "ひばり"}, {"Good morning, everybody!", "大家早安！", "みなさん、おはよう！"}},
    {{"Inkwell", "墨水瓶", "インクつぼ"}, {"Here for the stories.", "我是來看故事的。", "物語を読みに来ています。"}},
    {{"Dunstan", "鄧斯坦", "ダンスタン"}, {"My shield has a name. It’s Gerald.", "我的盾有名字，叫傑拉德。", "盾の名前はジェラルドです。"}},
    {{"Peppermint", "薄荷", "ペパーミント"}, {"Back after exams!", "考完試就回來！", "試験が終わったら戻ります！"}},
    {{"Rook", "城堡", "ルーク"}, {"Thinking three turns ahead.", "想著三回合以後的事。", "三手先を考え中。"}},
    {{"Gooseberry", "醋栗", "グーズベリー"}, {"Honk.", "嘎。", "ガー。"}},
    {{"Ferrier", "擺渡人", "渡し守"}, {"I take the late shift on the boss.", "晚班的首領交給我。", "ボスの遅番はおまかせを。"}},
    {{"Sable", "黑貂", "セーブル"}, {"Quiet, but always reading.", "話少，但都有在看。", "無口ですが、ぜんぶ読んでます。"}},
    {{"Yarrow", "蓍草", "のこぎりそう"}, {"Need healing? Just shout.", "需要治療就喊一聲。", "回復がいるなら呼んでね。"}},
    // Each leads another guild.
    {{"Lysander", "萊桑德", "ライサンダー"}, {"Try to keep up.", "跟得上就來吧。", "ついてこられるかな。"}},
    {{"CaptainElm", "榆樹船長", "エルム船長"}, {"All hands on deck at nine.", "九點全員集合。", "9時に全員集合。"}},
    {{"Violetta", "薇歐蕾塔", "ヴィオレッタ"}, {"Beauty first, damage second.", "美麗第一，傷害第二。", "美しさが一番、ダメージは二番。"}},
    {{"Hammerby", "漢默比", "ハンマービー"}, {"Hit it until it opens.", "敲到它開為止。", "開くまでたたく。"}},
    {{"Snowdrop", "雪花蓮", "スノードロップ"}, {"Slow and steady.", "慢慢來，穩穩走。", "ゆっくり、着実に。"}},
    {{"DrPockets", "口袋博士", "ポケット博士"}, {"I have a chart for that.", "這個我有做表格。", "それならグラフがあります。"}},
    {{"Ember", "餘燼", "のこり火"}, {"Still glowing.", "還亮著呢。", "まだ光ってます。"}},
    {{"Rosalind", "羅莎琳", "ロザリンド"}, {"New members get cake.", "新成員有蛋糕吃。", "新メンバーにはケーキを。"}},
    {{"Tidewater", "潮水", "しおどき"},
     {"Gone with the tide, back with the tide.", "隨潮水去，隨潮水回。", "潮とともに去り、潮とともに帰る。"}},
    {{"Granby", "格蘭比", "グランビー"}, {"Set your watch by me.", "照我的腳步對錶就行。", "わたしを見て時計を合わせて。"}},
    {{"Honeywick", "蜜燭", "はちみつろう"}, {"Burning at one end only.", "只燒一頭的蠟燭。", "片方だけ燃やしています。"}},
    {{"SirNap", "午睡爵士", "ひるね卿"}, {"Awake between two and three.", "兩點到三點醒著。", "2時から3時まで起きてます。"}},
    {{"Mirabel", "米拉貝爾", "ミラベル"}, {"We win some, we picnic some.", "有時贏，有時野餐。", "勝つ日も、ピクニックの日も。"}},
    {{"Foxglove", "毛地黃", "キツネの手袋"}, {"Every hero deserves a turn.", "每位夥伴都該上場。", "どの仲間にも出番を。"}},
    {{"Cobalt", "鈷藍", "コバルト"}, {"Water first. Don’t ask.", "水屬性優先，別問。", "水属性が最優先。理由は聞かないで。"}},
    {{"GrandmaSue", "蘇奶奶", "スーばあちゃん"}, {"Have you eaten, dear?", "吃飽了沒呀？", "ちゃんと食べたかい？"}},
    {{"Tempo", "節拍", "テンポ"}, {"On the beat, on the boss.", "跟著節拍打首領。", "リズムよくボス戦。"}},
    {{"Bellwether", "領頭羊", "鈴つき羊"}, {"Follow the bell.", "跟著鈴聲走。", "鈴の音についてきて。"}},
    {{"Ottoline", "奧托琳", "オトライン"}, {"Looking for calm people.", "想找個性平和的人。", "おだやかな人を募集中。"}},
    {{"Sundial", "日晷", "日時計"}, {"Only counts the sunny hours.", "只記晴天的時刻。", "晴れた時間だけ数えます。"}},
    {{"Paprika", "紅椒", "パプリカ"}, {"A little spice never hurts.", "加點辣更有味。", "ちょっと辛いくらいがいい。"}},
    {{"Wickham", "威克姆", "ウィッカム"}, {"I read the help pages. All of them.", "說明頁我全部看完了。", "ヘルプは全部読みました。"}},
    {{"Juno", "朱諾", "ジュノー"}, {"Arena at noon, garden at dusk.", "中午競技場，傍晚花園。", "昼は闘技場、夕方は庭。"}},
    {{"Halfmoon", "半月", "はんげつ"}, {"Half asleep, wholly here.", "半睡半醒，但人在。", "半分ねむい、でもいます。"}},
    // These have no guild.
    {{"Sprout", "新芽", "ふたば"},
     {"Here for the tea. What are levels for?", "我是來喝茶的，等級是做什麼的？", "お茶を飲みに来てます。レベルって何？"}},
    {{"Wanderer", "流浪者", "さすらい人"}, {"Just passing through.", "只是路過。", "通りすがりです。"}},
    {{"Nettle", "蕁麻", "いらくさ"}, {"Looking for a guild that likes mornings.", "在找喜歡早晨的公會。", "朝型のギルドを探しています。"}},
    {{"Boots", "小靴子", "ブーツ"}, {"My sister showed me this game.", "這遊戲是姊姊教我的。", "姉に教わって始めました。"}},
    {{"Jasper", "賈斯珀", "ジャスパー"}, {"Back after a long voyage.", "遠航歸來。", "長い船旅から戻りました。"}},
    {{"Dewdrop", "露珠", "つゆ"}, {"A few minutes every morning.", "每天早上玩幾分鐘。", "毎朝すこしだけ。"}},
    {{"Magpie", "喜鵲", "かささぎ"}, {"Ooh, shiny.", "哇，亮晶晶。", "わあ、きらきら。"}},
    {{"Ludwig", "路德維希", "ルートヴィヒ"}, {"Solo, but open to offers.", "獨行中，歡迎邀請。", "ソロですが、お誘い歓迎。"}},
};
static_assert(std::size(kNeighbourWords) == 60);

constexpr Introduction kGuildWords[] {
    {{"Lamplighters", "點燈人", "灯りの番人"},
     {"Everybody is welcome. Check in, have a cup of tea, and tell us about your day.", "歡迎所有人。來簽到、喝杯茶，說說今天過得如何。",
      "どなたでも歓迎。チェックインして、お茶を飲んで、今日の話を聞かせてください。"}},
    {{"FirstPlace", "第一名", "いちばん星"},
     {"Wars are for winning. Three attacks a day, no excuses.", "公會戰就是要贏。每天三次攻擊，不許找藉口。",
      "ギルド戦は勝つためのもの。一日3回の攻撃、言いわけなし。"}},
    {{"Evergreens", "常青", "ときわ木"},
     {"Here since the first spring, and still growing.", "從第一個春天到現在，還在長大。", "最初の春から、今ものびています。"}},
    {{"SalonViolet", "紫羅蘭沙龍", "すみれサロン"}, {"Good taste, good company.", "好品味，好夥伴。", "よい趣味と、よい仲間。"}},
    {{"Anvils", "鐵砧", "かなとこ団"}, {"Heavy hitters wanted.", "徵求重擊手。", "力じまん募集中。"}},
    {{"SlowSnails", "慢慢蝸牛", "のんびり蝸牛"},
     {"No hurry. We get there in the end.", "不急，最後總會到的。", "急がなくても、いつか着きます。"}},
    {{"NumbersClub", "數字研究會", "数字の会"}, {"Spreadsheets every Sunday.", "每週日分享試算表。", "日曜は表計算の日。"}},
    {{"Campfire", "營火", "たき火"},
     {"Bring a story and something to toast.", "帶個故事，再帶點可以烤的。", "お話と、あぶるものを持ってきて。"}},
    {{"CakeAndCards", "蛋糕與卡牌", "ケーキとカード"}, {"Free cake for new members.", "新成員免費吃蛋糕。", "新メンバーはケーキ無料。"}},
    {{"HighTide", "漲潮", "みちしお"}, {"Active in the evenings.", "晚上比較熱鬧。", "夜に活動しています。"}},
    {{"OnTime", "準時", "時間厳守"}, {"Check in before eight, please.", "請在八點前簽到。", "8時までにチェックインを。"}},
    {{"CandleClub", "蠟燭俱樂部", "ろうそく部"}, {"A small light is still a light.", "小小的光也是光。", "小さくても灯りは灯り。"}},
    {{"NapSociety", "午睡協會", "ひるね協会"}, {"Please whisper.", "請小聲說話。", "お静かに。"}},
    {{"Picnickers", "野餐隊", "ピクニック隊"}, {"Rain or shine.", "風雨無阻。", "晴れても降っても。"}},
    {{"FairTurns", "輪流上場", "かわりばんこ"}, {"Everybody gets to lead once.", "每個人都能當一次隊長。", "みんな一度は隊長に。"}},
    {{"DeepBlue", "深海", "ふかい青"},
     {"Water teams, and whoever likes them.", "水隊，以及喜歡水隊的人。", "水パーティーと、その友だち。"}},
    {{"WarmStove", "蘇奶奶廚房", "スーの台所"}, {"Dinner is ready.", "開飯了。", "ごはんですよ。"}},
    {{"DrumLine", "鼓隊", "たいこ隊"}, {"Keep the beat and nobody gets lost.", "跟著節拍，就不會走散。", "拍子に合わせれば迷いません。"}},
    {{"BellTower", "鐘樓", "鐘の塔"}, {"Three rings mean a boss.", "三聲鐘響就是首領來了。", "鐘が三つ鳴ったらボスです。"}},
    {{"QuietHour", "安靜時光", "しずかな時間"},
     {"No rush, no noise, good company.", "不趕、不吵，只有好夥伴。", "急がず騒がず、よい仲間と。"}},
    {{"SunnySide", "向陽處", "ひなた"}, {"We play while the sun is up.", "太陽在的時候一起玩。", "日がのぼっている間に遊びます。"}},
    {{"SpiceRack", "香料架", "スパイス棚"}, {"All flavours welcome.", "各種口味都歡迎。", "どんな味も歓迎。"}},
    {{"FinePrint", "小字條款", "ちいさな字"},
     {"Please read this notice twice.", "這則公告請讀兩遍。", "このお知らせは二回読んでください。"}},
    {{"NoonDuel", "正午決鬥", "まひるの決闘"}, {"Arena practice every day at noon.", "每天中午練習競技場。", "毎日お昼に闘技場の練習。"}},
    {{"HalfAwake", "半睡半醒", "ゆめうつつ"},
     {"Somebody is always up. Probably.", "總有人醒著。大概吧。", "だれかは起きています。たぶん。"}},
};

// English names are written in one word, so both parts are short.

constexpr Phrase kKinds[] {
    {"Shy", "害羞的", "てれやの"},         {"Tiny", "小小的", "ちいさな"},     {"Merry", "開心的", "ごきげん"},
    {"Neat", "整潔的", "こぎれいな"},      {"Quick", "敏捷的", "すばやい"},    {"Lazy", "懶洋洋的", "だらだら"},
    {"Brave", "勇敢的", "いさましい"},     {"Calm", "冷靜的", "しずかな"},     {"Lucky", "幸運的", "ついてる"},
    {"Misty", "霧中的", "霧の"},           {"Jolly", "快樂的", "ようきな"},    {"Kind", "親切的", "しんせつな"},
    {"Eager", "熱心的", "ねっしんな"},     {"Blue", "藍色", "青い"},           {"Gold", "金色", "金の"},
    {"Wild", "野生的", "野生の"},          {"Sly", "狡猾的", "ずるい"},        {"Noble", "高貴的", "気高い"},
    {"Dizzy", "頭暈的", "ふらふら"},       {"Proud", "驕傲的", "ほこり高き"},  {"Rainy", "雨天的", "雨の日の"},
    {"Sunny", "晴天的", "晴れの日の"},     {"Silly", "傻傻的", "とぼけた"},    {"Royal", "皇家", "王立"},
    {"Late", "遲到的", "ちこくした"},      {"Early", "早起的", "早起きの"},    {"Snowy", "雪中的", "雪の"},
    {"Dusty", "灰撲撲的", "ほこりっぽい"}, {"Loud", "大聲的", "おおごえの"},   {"Soft", "軟軟的", "ふわふわ"},
    {"Warm", "溫暖的", "あたたかい"},      {"Lost", "迷路的", "まいごの"},     {"Sleek", "光滑的", "つやつや"},
    {"Spry", "活潑的", "げんきな"},        {"Wise", "聰明的", "かしこい"},     {"Fuzzy", "毛茸茸的", "もふもふ"},
    {"Hasty", "急忙的", "せっかちな"},     {"Humble", "謙虛的", "ひかえめな"}, {"Witty", "機智的", "きのきいた"},
    {"Young", "年輕的", "若い"},
};
constexpr Phrase kThings[] {
    {"Otter", "水獺", "カワウソ"}, {"Fox", "狐狸", "キツネ"},      {"Owl", "貓頭鷹", "フクロウ"},  {"Hare", "野兔", "ノウサギ"},
    {"Bear", "熊", "クマ"},        {"Wren", "鷦鷯", "ミソサザイ"}, {"Toad", "蟾蜍", "ヒキガエル"}, {"Lynx", "山貓", "ヤマネコ"},
    {"Mole", "鼴鼠", "モグラ"},    {"Newt", "蠑螈", "イモリ"},     {"Crane", "鶴", "ツル"},        {"Finch", "雀鳥", "ヒワ"},
    {"Moth", "飛蛾", "ガ"},        {"Goat", "山羊", "ヤギ"},       {"Seal", "海豹", "アザラシ"},   {"Swan", "天鵝", "ハクチョウ"},
    {"Lamp", "提燈", "ランプ"},    {"Kite", "風箏", "たこ"},       {"Bell", "鈴鐺", "すず"},       {"Book", "書本", "本"},
    {"Boot", "長靴", "長ぐつ"},    {"Drum", "大鼓", "たいこ"},     {"Leaf", "葉子", "葉っぱ"},     {"Acorn", "橡實", "ドングリ"},
    {"Cloud", "雲朵", "くも"},     {"Comet", "彗星", "すい星"},    {"River", "小河", "川"},        {"Stone", "石頭", "石"},
    {"Pear", "梨子", "洋ナシ"},    {"Plum", "李子", "スモモ"},     {"Bun", "小圓麵包", "丸パン"},  {"Tea", "茶", "お茶"},
    {"Cat", "貓", "ネコ"},         {"Dog", "狗", "イヌ"},          {"Duck", "鴨子", "アヒル"},     {"Crow", "烏鴉", "カラス"},
    {"Wolf", "狼", "オオカミ"},    {"Deer", "鹿", "シカ"},         {"Bee", "蜜蜂", "ミツバチ"},    {"Star", "星星", "ほし"},
};

}  // namespace

std::span<const Introduction> NeighbourWords() {
    return kNeighbourWords;
}

std::span<const Introduction> GuildWords() {
    return kGuildWords;
}

Text PlainName(Player& player, uint32_t number) {
    constexpr uint32_t kNames = std::size(kKinds) * std::size(kThings);
    constexpr uint32_t kStep = 617;  // shares no factor with the amount of names, so that neighbours in the count sound different
    const uint32_t mixed = number % kNames * kStep % kNames;
    const Text name = Say(player, kKinds[mixed % std::size(kKinds)]) + Say(player, kThings[mixed / std::size(kKinds)]);
    return number < kNames ? name : Format("{0}{1}", name, number / kNames + 1);
}

}  // namespace server
