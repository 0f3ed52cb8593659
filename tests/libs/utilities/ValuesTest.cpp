#include "libs/utilities/Action.h"
#include "libs/utilities/Values.h"

#include <gtest/gtest.h>

namespace {

using namespace NX;

TEST(Array, NullReadsAsEmpty) {
    Array<int> null, empty {};
    empty.Clear();
    EXPECT_TRUE(null.IsNull());
    EXPECT_FALSE(empty.IsNull());
    EXPECT_EQ(null, empty);
    EXPECT_THROW(null[0], IndexOutOfRange);
    EXPECT_THROW(null.Last(), IndexOutOfRange);
    EXPECT_THROW(null.Insert(1, 5), IndexOutOfRange);
    Array<int> copy = empty;
    EXPECT_FALSE(copy.IsNull());
}

TEST(Array, KeepsItsElementsWhileItChanges) {
    Array<Text> texts {"a", "b", "c"};
    for (int i = 0; i < 10; ++i) texts.Add(texts[0]);  // an element of its own, also when it grows
    texts.Insert(1, texts.Last());
    texts.RemoveAt(2);
    EXPECT_EQ(texts.RemoveIf([](const Text& text) { return text == "a"; }), 12u);
    EXPECT_EQ(texts, Array<Text> {"c"});
    texts.Resize(3);
    EXPECT_TRUE(texts[2].IsNull());
    EXPECT_EQ(texts.IndexOf("c"), 0);
}

struct Node {
    Ref<Node> Next;
    int Value = 3;
    RECORD(Node)
};
RECORD_FIELDS("Test.Node", Node, Next, Value)

TEST(Ref, SharesOneRecord) {
    Ref<Node> first = New<Node>({.Value = 5});
    Ref<Node> second = New<Node>({.Next = first});
    second->Next->Value = 6;
    EXPECT_EQ(first->Value, 6);
    EXPECT_EQ(New(*first)->Value, 6);
    EXPECT_NE(New(*first), first);
    EXPECT_THROW(first->Next->Value = 1, NullReference);
}

struct Window : Owner {
    int Clicks = 0;
    void Click(int times) { Clicks += times; }
};

TEST(Action, EndsWithItsOwner) {
    auto window = std::make_unique<Window>();
    Action<int> click {window.get(), &Window::Click};
    Func<int()> count {window.get(), [window = window.get()] { return window->Clicks; }};
    click(2);
    EXPECT_EQ(count(), 2);
    window = nullptr;
    EXPECT_FALSE(click);
    click(2);
    EXPECT_EQ(count(), 0);
}

TEST(Action, MayReplaceItself) {
    Window window;
    Action<> action;
    action = {&window, [&action, &window, text = std::string(100, 'x')] {
        action = nullptr;
        window.Clicks = static_cast<int>(text.size());
    }};
    action();
    EXPECT_EQ(window.Clicks, 100);
    EXPECT_FALSE(action);
    action();
}

}  // namespace
