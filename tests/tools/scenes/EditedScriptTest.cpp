#include "engine/platform/Files.h"
#include "tests/driver/SampleContent.h"
#include "tools/scenes/story/DialogMonitorShowList.h"
#include "tools/scenes/story/EditedScript.h"
#include "tools/sources/MadeFiles.h"
#include "tools/sources/StepTable.h"
#include "ui/story/script/StepInfos.h"

using namespace game;

namespace {

EditedScript ScriptOf(const Text& steps) {
    EditedScript script;
    script.Read("<root>" + steps + "</root>", "<root/>");
    return script;
}

Text LineOf(const DialogShowSetting& step) {
    std::string line;
    DialogMonitorShowList::AppendCopyLine(line, 9, step);
    return line;
}

/// The frames in the order of the lines, an empty one as ".".
Text FramesOf(const EditedScript& script) {
    Text frames = "";
    for (const Text& line : script.ToLines(9).Split("\n")) frames += line.IsEmpty() ? Text(".") : line.Split("\t")[1];
    return frames;
}

struct LineCase {
    const char* What;
    DialogShowSetting Step;
    const char* Line;
};
const LineCase kLines[] {
    {"nothing", {.Id = 3}, "9\t3\t\t\t\t\t\t\t\t\t\t\t\t\t\n"},
    {"a pick by its label",
     {.Id = 3,
      .Show = ShowType::InsertSound,
      .Parameter1 = "101",
      .Parameter2 = "0.5",
      .Parameter3 = "1",
      .Parameter4 = "1",
      .Delay = 0.5f},
     "9\t3\t插入物件\t插入音效\t\"101\"\t\"0.5\"\t\"1\"\t\"開\"\t\t\t\t\t\t\t0.5\n"},
    {"a value that the list lacks",
     {.Id = 3, .Show = ShowType::SkipButton, .Parameter1 = "7"},
     "9\t3\tSKIP選項\tSKIP按鈕\t\t\t\t\t\t\t\t\t\t\t\n"},
    {"quotes",
     {.Id = 3, .Show = ShowType::NextDialog, .Parameter1 = "say \"no\""},
     "9\t3\t對話選項\t下一句對話\t\"say \"\"no\"\"\"\t\t\t\t\t\t\t\t\t\t\n"},
    {"an unknown kind", {.Id = 3, .Show = ShowType {777}, .Parameter1 = "1"}, "9\t3\t\t777\t\t\t\t\t\t\t\t\t\t\t\n"},
};

}  // namespace

TEST(StepTable, WritesLines) {
    for (const LineCase& line : kLines) EXPECT_EQ(LineOf(line.Step), line.Line) << line.What;
}

TEST(StepTable, KnowsEveryKind) {
    const auto members = TypeOf<ShowType>().Members;
    ASSERT_EQ(StepKinds().size(), members.size());
    for (size_t i = 0; i < members.size(); ++i) {
        const StepKind& kind = StepKinds()[i];
        EXPECT_EQ(kind.Member, members[i].Name);
        const auto value = static_cast<ShowType>(members[i].Value);
        EXPECT_EQ(DialogMonitorShowList::ParseShowType(kind.Name), value);
        EXPECT_EQ(DialogMonitorShowList::ParseShowType(kind.Member), value);
    }
    EXPECT_EQ(DialogMonitorShowList::ParseShowType("說話"), std::nullopt);
}

// What a writer copies and pastes plays like what stood there before.
TEST(StepTable, ReadsItsOwnLines) {
    const auto content = RecipesOf(SampleContent());
    auto read = [&](const Text& name) { return content.at("Assets/DialogXml/en/" + name)(); };
    for (const Text& group : {Text("65001"), Text("1")}) {
        EditedScript script, pasted;
        script.Read(AsText(read(group + "/dialog_show.xml")), AsText(read(group + "/dialog_text.xml")));
        const Text lines = script.ToLines(65001);
        pasted.Read(ReadStepLines("<root>\n" + lines + "</root>\n"), "<root/>");
        EXPECT_EQ(pasted.ToLines(65001), lines);
        EXPECT_EQ(pasted.FrameIds(), script.FrameIds());
        if (group != "65001") continue;  // the other uses more than the lists of the table have
        for (uint32_t id : script.FrameIds()) {
            const auto before = ValuesOf(script.FrameOf(id)), after = ValuesOf(pasted.FrameOf(id));
            for (size_t i = 0; i < before.Count(); ++i) {
                for (int number = 1; number <= 10; ++number)
                    EXPECT_EQ(after[i].Parameter(number), before[i].Parameter(number)) << id << " " << number;
            }
        }
    }
}

TEST(StepTable, LeavesOtherLinesAlone) {
    const Text script = "<root>\r\n  <!-- 1\t2 -->\n<dialog_show id=\"1\"/>\n12\tx\n</root>";
    EXPECT_EQ(ReadStepLines(script), script);
    EXPECT_EQ(ReadStepLines("9\t3\t\t下一句對話\t\"a\tb\n<\"\"\"\r\n<x/>"),
              "<dialog_show id=\"3\" show_type=\"NextDialog\" parameter1=\"a&#09;b&#10;&lt;&quot;\"/>\n<x/>");
}

TEST(EditedScript, ChangesFramesAndSteps) {
    EditedScript script = ScriptOf("<dialog_show id='4'/><dialog_show id='6'/><dialog_show id='6'/><dialog_show id='1'/>");
    EXPECT_EQ(FramesOf(script), "4.66.1.");
    script.InsertFrame(6);
    EXPECT_EQ(FramesOf(script), "4.5.66.1.");
    script.InsertFrame(6);  // 5 is there
    script.InsertFrame(1);
    EXPECT_EQ(FramesOf(script), "4.5.66.1.");
    script.AppendFrame();
    EXPECT_EQ(FramesOf(script), "4.5.66.1.7.");
    script.DeleteFrame(5);
    script.AppendStep(4);
    script.InsertStep(script.FrameOf(6)[1]);
    EXPECT_EQ(FramesOf(script), "44.666.1.7.");
    script.DeleteStep(script.FrameOf(1)[0]);
    EXPECT_TRUE(script.HasFrame(1));
    script.AppendStep(1);  // there is no step after which it could stand
    script.AppendStep(5);
    EXPECT_EQ(FramesOf(script), "44.666.7.");
    EXPECT_EQ(script.FrameIds(), (Array<uint32_t> {1, 4, 6, 7}));
}

TEST(EditedScript, FindsTheWayToAFrame) {
    const EditedScript script = ScriptOf(R"(
        <dialog_show id='1'/><dialog_show id='2'/><dialog_show id='3' show_type='InsertOption' parameter3='5' parameter6='7'/>
        <dialog_show id='7' show_type='InsertOption' parameter3='8'/><dialog_show id='8' show_type='InsertOption' parameter9='7'/>
        <dialog_show id='10'/><dialog_show id='20' show_type='InsertOption' parameter3='21'/>
        <dialog_show id='21' show_type='InsertOption' parameter3='20'/>)");
    auto way = [&](uint32_t id) {
        Array<uint32_t> frames = Empty;
        for (const DialogShowSetting& step : script.StepsBefore(id)) frames.Add(step.Id);
        return frames;
    };
    EXPECT_EQ(way(7), (Array<uint32_t> {1, 2, 3}));
    EXPECT_EQ(way(8), (Array<uint32_t> {1, 2, 3, 7}));
    EXPECT_EQ(way(10), Array<uint32_t>());
    EXPECT_EQ(way(21), (Array<uint32_t> {20})) << "a ring";
}

TEST(EditedScript, KeepsWhatItHadWhenAFileIsBroken) {
    EditedScript script = ScriptOf("<dialog_show id='4'/>");
    EXPECT_ANY_THROW(script.Read("<root><dialog_show id='5'/></root>", "<root"));
    EXPECT_EQ(script.FrameIds(), (Array<uint32_t> {4}));
}
