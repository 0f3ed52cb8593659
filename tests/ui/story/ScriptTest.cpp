#include "engine/platform/Files.h"
#include "rules/heroes/HeroRows.h"
#include "rules/residents/ResidentRows.h"
#include "tests/client/TestClient.h"
#include "tests/driver/SampleContent.h"
#include "tests/ui/story/Theater.h"
#include "tools/sources/MadeFiles.h"
#include "tools/sources/StepTable.h"
#include "ui/story/RubyText.h"

#include <pugixml.hpp>

using namespace game;
using enum game::ShowType;

namespace {

DialogSettingContext Read(const Text& rows) {
    DialogSettingContext script;
    script.LoadShowSetting(Theater::File("<root>" + rows + "</root>"));
    script.LoadTextSetting(Theater::File("<root>" + rows + "</root>"));
    return script;
}

DialogShowSetting With(Array<Text> parameters) {
    return StepOf(1, None, parameters);
}

TEST(StoryScript, GroupsStepsByIdAndBeginsWithTheSmallest) {
    const DialogSettingContext script = Read(R"(
        <dialog_show id="5" parameter1="a"/><dialog_show id="3" parameter10="b" delay="0.5"/><dialog_show id="0"/>
        <dialog_show id="5" show_type="Flash"/><dialog_show id="3"/>
        <dialog_text id="7" text="first"/><dialog_text id="7" text="second&#10;line"/>)");
    EXPECT_EQ(script.GetStartDialogId(), 3u);
    EXPECT_EQ(script.GetShowSettings(3)[0].Parameter(10), "b");
    EXPECT_EQ(script.GetShowSettings(3)[0].Delay, 0.5f);
    EXPECT_EQ(script.GetShowSettings(5)[1].Show, Flash);
    EXPECT_TRUE(script.GetShowSettings(0).IsEmpty());
    EXPECT_EQ(script.GetText(7), "second\nline");
    EXPECT_EQ(script.GetText(8), "");
}

TEST(StoryScript, OneBadRowRefusesTheFile) {
    for (std::string_view bad : {R"(id="2" show_type="flash")", R"(id="2" show_type="205")", R"(id="x")", R"(id="2)"}) {
        Log::Capture log;
        EXPECT_EQ(Read(Format(R"(<dialog_show id="1"/><dialog_show {0}/>)", bad)).GetStartDialogId(), 0u) << bad;
        EXPECT_TRUE(log.Lines()[0].Message.StartsWith("Read dialog_show fail: ")) << bad;
    }
}

TEST(StoryScript, RowsFromMemoryEndAtOneWithoutAnId) {
    DialogSettingContext script;
    script.LoadShowSetting({StepOf(2, None), StepOf(0, None), StepOf(1, None)});
    EXPECT_EQ(script.GetStartDialogId(), 2u);
}

TEST(StoryScript, ReadsParametersOrKeepsTheirDefaults) {
    using Position = ShowInfoBase::PositionType;
    for (auto [text, position] : std::initializer_list<std::pair<Text, int>> {
             {"7", 7}, {" Center ", 7}, {"14", 14}, {"center", 0}, {"256", 0}, {"-1", 0}, {{}, 0}}) {
        EXPECT_EQ(InsertHeroInfo(With({"1", text})).Position, Position(position)) << text;
    }
    for (auto [text, loops] : std::initializer_list<std::pair<Text, bool>> {
             {"1", true}, {"Open", true}, {"0", false}, {"2", false}, {"Close", false}, {"No", true}, {"", true}}) {
        EXPECT_EQ(InsertBGMInfo(With({"", "", "", text})).IsLoop, loops) << text;
    }
    EXPECT_EQ(NextDialogInfo(With({" +7 "})).NextDialogId, 7u);
    EXPECT_EQ(NextDialogInfo(With({"-7"})).NextDialogId, 0u);
    EXPECT_TRUE(InsertHeroInfo(With({})).IsMaskOpen);
    EXPECT_EQ(InsertBackgroundInfo(With({})).Scale, 1);
    EXPECT_EQ(BackgroundMoveInfo(With({})).Scale, 0);
    EXPECT_EQ(CameraMovePositionInfo(With({"", "", "", ""})).MoveTime, 1);
    EXPECT_EQ(CameraMovePositionInfo(With({"", "", "", "x"})).MoveTime, 0);
    EXPECT_EQ(InsertDynamicCGInfo(With({"cg", {}, "", "", "", "idle", ""})).ActionNames, (Array<Text> {{}, "idle"}));
}

TEST_F(TestClient, StoryAsksForEachAssetOnce) {
    DialogSettingContext script;
    EXPECT_TRUE(DialogLoadScreen::GetDialogLoadInfo(server::SampleTables(), {}, script.GetNeedResourceInfo()).IsEmpty());
    script.LoadShowSetting({StepOf(1, HeroExpressionChange, {"1", "early"}), StepOf(1, InsertHero, {"1", "", "10001", "011"}),
                            StepOf(1, InsertHero, {"2", "", "10001", "021"}), StepOf(1, HeroExpressionChange, {"1", "031"}),
                            StepOf(1, InsertHero, {"3", "", "9"}), StepOf(2, InsertBGM, {"story"}), StepOf(2, InsertBGM, {"story"}),
                            StepOf(2, InsertBackground), StepOf(2, SceneEnter, {"", "LeftBrushIn"}),
                            StepOf(2, SceneEnter, {"", "BlackFadeIn"}), StepOf(2, HeroEmoticon, {"1", "Question"}),
                            StepOf(2, SceneShake, {"Fall"})});
    const DialogNeedResourceInfo need = script.GetNeedResourceInfo();
    EXPECT_EQ(need.Heros.ValueOf(10001), (Array<Text> {"011", "021", "031"}));
    EXPECT_EQ(need.ResourceAmount(), 7u);

    Array<Text> paths;
    for (auto& info : DialogLoadScreen::GetDialogLoadInfo(server::SampleTables(), DialogLoadScreen::InitDialogTypePath(), need)) {
        paths.Add(info.Path);
    }
    EXPECT_EQ(paths, (Array<Text> {DialogLoadScreen::HeroIconAtlasPath, "Assets/Bundles/HeroPic/10001/10001.spriteatlas",
                                   "Assets/Bundles/BGM/story.mp3", "Assets/Dialog/Mood/Template/Mood_Ques"}));
}

TEST(RubyText, FindsMarksAndCountsWhatIsShown) {
    struct Case {
        Text Content, Main;
        Array<RubyText::RubyPos> Marks;
    };
    const Case cases[] {
        {"[a]<x>[b]<y>", "ab", {{0, 0, "x"}, {1, 1, "y"}}},
        {"ここは[東京]<とうきょう>へ", "ここは東京へ", {{3, 4, "とうきょう"}}},
        {"<b>to</b> [<i>be</i>]<or not>", "<b>to</b> <i>be</i>", {{3, 4, "or not"}}},
        {"[a] [b]<c>", "a] [b", {{0, 4, "c"}}},
        {"[a\nb]<c> [d]<e\nf>", "[a\nb]<c> [d]<e\nf>", {}},
        {RubyText::Escape("[a]<b>[") + "[c]<d>", "[a]<<x>b>[c", {{7, 7, "d"}}},
    };
    for (const auto& [content, main, marks] : cases) {
        EXPECT_EQ(RubyText::Parse(content).Main, main) << content;
        EXPECT_TRUE(RubyText::Parse(content).Marks == marks) << content;
    }
}

/// The texts that a step shows, and the ids that it leads to.
std::pair<Array<uint32_t>, Array<uint32_t>> ReferencesOf(const DialogShowSetting& step) {
    const InsertOptionInfo options = step;
    switch (step.Show) {
        case InsertDialog: return {{InsertDialogInfo(step).DialogTextId}, {}};
        case InsertTitle: return {{InsertTitleInfo(step).MainTitleTextId, InsertTitleInfo(step).SubTitleTextId}, {}};
        case NextDialog: return {{}, {NextDialogInfo(step).NextDialogId}};
        case InsertOption:
            return {{options.OptionTextId1, options.OptionTextId2, options.OptionTextId3},
                    {options.OptionDialogId1, options.OptionDialogId2, options.OptionDialogId3}};
        default: return {};
    }
}

/// The columns of the writers' table that hold any text. The others hold a word of a list, a number or a colour.
const std::set<std::string_view> kTextColumns {"顯示文字", "播放語音", "顯示名稱", "表情ID",     "圖騰",     "背景圖片ID", "音效ID",
                                               "BGMID",    "語音ID",   "特效ID",   "動態CG圖ID", "動作名稱", "預設動作2",  "預設動作3"};

bool Knows(const StepColumn& column, const Text& parameter) {
    if (!column.Defines) {
        double number;
        Color color;
        HeroDistanceInfo::DistanceType distance;  // the table lacks its list
        if (column.Title == "色碼") return Color::TryParse(parameter, color);
        return column.Title == "立繪距離" ? TryParse(parameter, distance) : TryParse(parameter, number);
    }
    const Text name = "NX.Dialog." + Text(column.Defines->Enumeration);
    const auto type = std::ranges::find_if(AllTypes(), [&](const TypeInfo* type) { return type->Name == name; });
    int64_t value;
    return ParseMember(**type, parameter, value);
}

/// The parameters that are none of the words, numbers or colours which their kind of step knows. They would count as not set.
Array<Text> FindUnknownWords(const DialogShowSetting& step) {
    Array<Text> unknown = Empty;
    const StepKind* kind = FindStepKind(NameOf(step.Show));
    for (int number = 1; number <= 10; ++number) {
        const StepColumn& column = kind->Columns[number - 1];
        const Text& parameter = step.Parameter(number);
        if (!parameter.IsEmpty() && !kTextColumns.contains(column.Title) && !Knows(column, parameter)) unknown.Add(parameter);
    }
    return unknown;
}

/// The voice in "Clear/Tell".
Text SpeakerOf(const Text& voice) {
    return voice.Split("/").First();
}

TEST_F(TestClient, SampleStoriesNameOnlyWhatExists) {
    const std::map<Text, Recipe> files = RecipesOf(SampleContent());
    const Text drawnFaces = AsText(files.at("Assets/Bundles/HeroPic/10001/10001.spriteatlas")());  // all heroes have the same
    std::set<std::string_view> columns;
    for (const FieldInfo& column : TypeOf<DialogShowSetting>().Fields) columns.insert(column.FileName);
    std::set<ShowType> rehearsed;
    for (const auto& [path, recipe] : files) {
        if (!path.EndsWith("/dialog_show.xml")) continue;
        SCOPED_TRACE(path);
        const Bytes shows = recipe();
        DialogSettingContext script;
        script.LoadShowSetting(Theater::File(AsText(shows)));
        script.LoadTextSetting(Theater::File(AsText(files.at(path.Replace("_show", "_text"))())));
        ASSERT_NE(script.GetStartDialogId(), 0u);

        const DialogNeedResourceInfo need = script.GetNeedResourceInfo();
        for (const auto& [hero, faces] : need.Heros) {
            EXPECT_TRUE(server::SampleTables().HeroBook.Find(hero)) << hero;
            for (const Text& face : faces)
                EXPECT_TRUE(face.IsEmpty() || drawnFaces.Contains(Format(" name=\"{0}\"", face))) << "face " << face;
        }
        for (auto& info : DialogLoadScreen::GetDialogLoadInfo(server::SampleTables(), DialogLoadScreen::InitDialogTypePath(), need)) {
            EXPECT_TRUE(files.contains(info.Path) || files.contains(info.Path + ".xml")) << info.Path;
        }
        pugi::xml_document document;
        document.load_buffer(shows.begin(), shows.Count());
        for (pugi::xml_node step : document.document_element().children()) {  // the load ignores names that it doesn't know
            EXPECT_STREQ(step.name(), "dialog_show");
            for (pugi::xml_attribute column : step.attributes()) EXPECT_TRUE(columns.contains(column.name())) << column.name();
        }
        for (const DialogShowSetting& step : SettingIO::ReadXmlStream<DialogShowSetting>(shows, "dialog_show")) {
            const auto [texts, ids] = ReferencesOf(step);
            for (const Text& word : FindUnknownWords(step))
                ADD_FAILURE() << NameOf(step.Show) << " of id " << step.Id << " doesn't know " << word;
            for (uint32_t text : texts) EXPECT_TRUE(!text || !script.GetText(text).IsEmpty()) << "text " << text;
            for (uint32_t id : ids) EXPECT_TRUE(!id || !script.GetShowSettings(id).IsEmpty()) << "id " << id;
            if (path.EndsWith(Format("/{0}/dialog_show.xml", Theater::kRehearsal))) rehearsed.insert(step.Show);
            if (const InsertDialogInfo line = step; step.Show == InsertDialog && line.Speaker == InsertDialogInfo::SpeakerType::Hero) {
                const auto own = server::SampleTables().Voice.Find(line.HeroGroupId);
                EXPECT_EQ(SpeakerOf(line.Voice), SpeakerOf(own.First()->VoiceFile)) << "id " << step.Id;
            }
        }
    }
    for (const MemberInfo& kind : TypeOf<ShowType>().Members.subspan(1)) EXPECT_TRUE(rehearsed.contains(ShowType(kind.Value))) << kind.Name;
}

TEST_F(TestClient, StoriesOfTheRoomsShowTheirRoom) {
    using enum ResidentShowType;
    const std::map<ResidentShowType, Text> places {{大廳, "Fireside"},  {廚房, "Kitchen"},  {農場, "Garden"},
                                                   {溫泉, "HotSpring"}, {工作, "Workshop"}, {溫室, "Greenhouse"}};
    for (Row<ResidentHeroEventSetting> row : server::SampleTables().ResidentHeroEvent) {
        Array<uint32_t> stories {row->LinkedDialog};
        for (const HeroEvent& event : row->HeroEvents) stories.Add(event.DialogId);
        for (uint32_t story : stories) {
            if (story == 0) continue;
            DialogSettingContext script;
            script.LoadShowSetting(Theater::FileOf(story, "dialog_show"));
            EXPECT_EQ(script.GetNeedResourceInfo().Backgrounds, Array<Text> {"DialogBackground/" + places.at(row->ShowType)}) << story;
        }
    }
}

}  // namespace
