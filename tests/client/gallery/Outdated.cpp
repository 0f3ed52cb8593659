#include "tests/client/gallery/Outdated.h"

#include "core/Resume.h"
#include "core/Window.h"
#include "engine/scroll/ScrollList.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "libs/utilities/Format.h"
#include "server/GameServer.h"
#include "server/Player.h"
#include "state/managers/IAPShopManager.h"
#include "state/managers/LoginGiftManager.h"
#include "tests/client/gallery/Inspection.h"
#include "tests/driver/Sight.h"
#include "ui/home/MainWnd.h"

#include <regex>
#include <set>

namespace game {

namespace {

void Charge(server::Player& player) {
    player.Coins().Money /= 3;
    player.Coins().FreePoint /= 3;
    player.SetAP(player.AP() / 3);
    player.SetBP(player.BP() / 3);
    for (const Ref<ItemData>& stack : player.Items()) stack->Amount = stack->Amount / 3 + 1;
}

void Grant(server::Player& player) {
    player.GrantMoney(2'000'000);
    player.GrantPoints(5'000);
    player.GrantAP(30);
    player.GrantExp(100);
    for (const Ref<ItemData>& stack : player.Items()) stack->Amount += 20;
    for (const Ref<HeroData>& hero : player.Heroes()) ++hero->Level;
    for (const MemberInfo& type : TypeOf<QuestTargetType>().Members) player.Count(QuestTargetType(type.Value), 1000);
    player.SendGift(GiftBoxType::Item, player.Parameter(ParameterDefine::ItemShow_FreePointItemId), 30, "");
}

struct Change {
    const char* Name;
    void (*Make)(SampleClient& client);
};
const Change kChanges[] {
    // What differs after this one is chance, or a choice that opening makes anew.
    {"nothing", [](SampleClient&) {}},
    {"charged", [](SampleClient& client) { client.Server.Change(&Charge); }},
    {"granted", [](SampleClient& client) { client.Server.Change(&Grant); }},
    {"next day", [](SampleClient& client) { client.Engine.Advance(0, 86400); }},
};

Routine ResumeSession() {
    co_await Resume({.FullCheck = true});
    // The home window would begin with these, which cover it.
    Service<LoginGiftManager>().m_GetGiftTargets.Clear();
    Service<IAPShopManager>().GetOpenTimeTargets.Clear();
}

/// What can be seen of the window on top, by its path. Pictures only count as there or not: the texts beside them tell the rest.
struct View {
    Text Window;
    std::map<Text, std::multiset<Text>> Places;
};

Text WithoutTime(const Text& words) {
    static const std::regex clock(R"(\d+(:\d\d)+)");
    return Text(std::regex_replace(std::string(words), clock, "0:00"));
}

View Look() {
    View view;
    for (const Handle<Window>& wnd : World::FindAll<Window>()) {
        if (wnd->IsOnTop()) view.Window = wnd->ClassName();
    }
    const Sight sight;
    for (const Seen& seen : sight.All()) {
        const SceneObject& object = seen.What->Object();
        const Handle<Window> owner = object.Above<Window>();
        // The main bar counts as a part of the home window.
        if (!(owner ? owner->IsOnTop() : view.Window == MainWnd::StaticInfo().Name) || Sight::IsFadedOut(seen)) continue;
        if (const auto* label = dynamic_cast<const Label*>(seen.What)) {
            if (!label->text.IsEmpty() && sight.CanRead(*label)) view.Places[Sight::PathOf(object)].insert(WithoutTime(label->text));
        } else if (const auto* image = dynamic_cast<const Image*>(seen.What); image && image->sprite) {
            view.Places[Sight::PathOf(object)].insert("a picture");
        }
    }
    return view;
}

Text Join(const std::vector<Text>& texts) {
    Text all = "";
    for (const Text& text : texts) all += (all.IsEmpty() ? "" : ", ") + text.Replace("\n", " ");
    return all.IsEmpty() ? Text("nothing") : all;
}

/// Returns the places that differ, with the difference. Of a part that only one view has, only the outermost place is returned.
std::map<Text, Text> Compare(const View& kept, const View& anew) {
    std::map<Text, Text> differences;
    Text whole;
    std::set<Text> places;
    for (const View* view : {&kept, &anew}) {
        for (const auto& [place, texts] : view->Places) places.insert(place);
    }
    const std::multiset<Text> none;
    auto at = [&](const View& view, const Text& place) -> const std::multiset<Text>& {
        const auto found = view.Places.find(place);
        return found == view.Places.end() ? none : found->second;
    };
    for (const Text& place : places) {
        const bool isOnlyInOne = at(kept, place).empty() != at(anew, place).empty();
        if (isOnlyInOne && !whole.IsEmpty() && place.StartsWith(whole + "/")) continue;
        if (isOnlyInOne) whole = place;
        std::vector<Text> wrong, missing;
        std::ranges::set_difference(at(kept, place), at(anew, place), std::back_inserter(wrong));
        std::ranges::set_difference(at(anew, place), at(kept, place), std::back_inserter(missing));
        if (!wrong.empty() || !missing.empty()) differences[place] = Format("{0}; anew: {1}", Join(wrong), Join(missing));
    }
    return differences;
}

/// Leaves out the window and each step that is no field, except for the last one: "_scroller/Title".
Text ShortPath(const Text& place) {
    const Array<Text> steps = place.Split("/");
    Text path = "";
    for (uint32_t i = 1; i < steps.Count(); ++i) {
        if (steps[i].StartsWith("_") || i + 1 == steps.Count()) path += (path.IsEmpty() ? "" : "/") + steps[i];
    }
    return path;
}

class Comparison {
public:
    explicit Comparison(const GalleryEntry& entry) : _entry(entry) {}

    Array<Text> Run() {
        Open();
        NoteLostPlaces();
        CloseAll(_client, {});
        Open();
        for (const Change& change : kChanges) {
            change.Make(_client);
            _client.Settle();
            _client.Await(ResumeSession());
            const View kept = LookAtRest();
            CloseAll(_client, {});
            const Bytes before = _client.Server.Player().Save();
            Open();
            const View anew = LookAtRest();
            _setsUpPlayer |= _client.Server.Player().Save() != before;
            // An entry that leads on by itself, or to an alert, can't be compared.
            if (!kept.Window.IsEmpty() && kept.Window == anew.Window) Note(change, Compare(kept, anew));
        }
        Array<Text> lines;
        for (const auto& [place, found] : _found) {
            lines.Add(
                Format("{0}{1} ({2}): {3}: {4}", _entry.Name, _setsUpPlayer ? "*" : "", found.Changes, ShortPath(place), found.Difference));
        }
        return lines;
    }

private:
    struct Finding {
        Text Changes, Difference;
    };
    const GalleryEntry& _entry;
    GalleryClient _client {{.Player = _entry.Options.Player, .HasMainBar = NeedsMainBar(_entry)}, false};
    std::set<Text> _differsAnyway;
    bool _setsUpPlayer = false;      // opening the entry changes the player
    std::map<Text, Finding> _found;  // by the place

    void Open() { _entry.Open(_client); }

    View LookAtRest() {
        _client.Settle();
        _client.Pass(1);
        return Look();
    }

    /// A list must stay where the player has moved it.
    void NoteLostPlaces() {
        std::vector<std::pair<Handle<ScrollList>, float>> places;
        for (const Handle<ScrollList>& list : World::FindAll<ScrollList>()) {
            const Handle<Window> owner = list->Object().Above<Window>();
            if (!owner || !owner->IsOnTop() || !list->Object().IsVisible()) continue;
            list->spacing += list->ViewSize() / 2;  // many of the sample's lists have room
            list->Rebind();
            list->SetPosition(list->ScrollSize() / 2);
            places.emplace_back(list, list->Position());
        }
        _client.Await(ResumeSession());
        _client.Settle();
        _client.Pass(1);
        for (const auto& [list, position] : places) {
            if (!list || std::abs(list->Position() - position) < 1) continue;
            _found[Sight::PathOf(list->Object())] = {"nothing", Format("the list goes from {0:0} to {1:0}", position, list->Position())};
        }
    }

    void Note(const Change& change, const std::map<Text, Text>& differences) {
        for (const auto& [place, difference] : differences) {
            if (&change == kChanges) _differsAnyway.insert(place);
            if (_differsAnyway.contains(place)) continue;
            Finding& finding = _found[place];
            finding = {finding.Changes + (finding.Changes.IsEmpty() ? "" : ", ") + change.Name, difference};
        }
    }
};

}  // namespace

Array<Text> FindOutdated(const GalleryEntry& entry) {
    Array<Text> found;
    if (!Guard(entry.Name, "compare", [&] { found = Comparison(entry).Run(); })) found.Add(entry.Name + " cannot be compared.");
    World::Clear();
    return found;
}

}  // namespace game
