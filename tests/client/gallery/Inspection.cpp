#include "tests/client/gallery/Inspection.h"

#include "core/PermanentControl.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "core/audio/AudioManager.h"
#include "libs/utilities/Format.h"
#include "tests/client/HomeCheck.h"
#include "tests/driver/Sight.h"
#include "ui/shared/screens/ScreenWindow.h"

#include <set>

namespace game {

namespace {

Handle<Component> FindOfClass(const Text& name) {
    for (const Handle<Component>& component : World::FindAll<Component>()) {
        if (component->ClassName() == name) return component;
    }
    return {};
}

std::multiset<Text> ListTaken(const Driver& client) {
    std::multiset<Text> taken = game::ListTaken();
    for (const Text& path : client.HeldAssets()) taken.insert("the hold on " + path);
    return taken;
}

template <class T>
void DestroyAll() {
    for (const Handle<T>& open : World::FindAll<T>()) {
        if (open) open->Object().Destroy();
    }
}

void CheckClosing(Driver& client, const Handle<Component>& shown, const std::multiset<Text>& before, Array<Fault>& faults) {
    CloseAll(client, shown);
    std::vector<Text> left;
    auto isAllBack = [&] {
        left.clear();
        std::ranges::set_difference(ListTaken(client), before, std::back_inserter(left));
        return left.empty();
    };
    client.PassUntil(isAllBack, 2);
    for (const Text& what : left) faults.Add({FaultKind::NotGivenBack, what});
}

void Visit(GalleryClient& client, const GalleryEntry& entry, bool takesPictures, Inspection& found) {
    constexpr double kEntrance = 0.5;  // seconds in which things fade and slide in
    if (NeedsMainBar(entry)) client.ShowMainBar();
    const std::multiset<Text> before = ListTaken(client);
    entry.Open(client);
    client.Settle();
    if (!entry.IsPage) client.Pass(kEntrance);
    found.Faults = FindScreenFaults();
    if (takesPictures) found.Pictures = client.Frames().empty() ? std::vector {Capture()} : client.Frames();
    if (entry.IsPage) return;
    Handle<Component> shown = FindOfClass(entry.WindowClass());
    if (!shown) found.Faults.Add({FaultKind::Error, entry.WindowClass() + " is not on the screen."});
    CheckClosing(client, shown, before, found.Faults);
}

}  // namespace

bool NeedsMainBar(const GalleryEntry& entry) {
    const ComponentInfo* kind = ComponentInfo::Find(entry.WindowClass());
    return entry.Options.HasMainBar || (kind && kind->IsA(ScreenWindow::StaticInfo()));
}

void CloseAll(Driver& client, const Handle<Component>& shown) {
    const Array<Handle<Window>> windows = World::FindAll<Window>();
    for (uint32_t i = windows.Count(); i-- > 0;) {
        if (windows[i] && !windows[i].As<ScreenWindow>()) windows[i]->CloseWnd();
    }
    client.Settle();
    if (shown) shown->Object().Destroy();
    DestroyAll<Window>();
    DestroyAll<AlertWnd>();
    DestroyAll<AlertYesNoWnd>();
    DestroyAll<AudioManager>();  // music plays on by design
    client.Settle();
}

Inspection Inspect(const GalleryEntry& entry, const GalleryLook& look, bool takesPictures) {
    const GalleryOptions& options = entry.Options;
    GalleryClient client(
        {.Player = options.Player, .Language = look.Language, .ScreenSize = options.Size.X > 0 ? options.Size : look.ScreenSize},
        takesPictures);
    Inspection found;
    Guard(entry.Name, "Open", [&] { Visit(client, entry, takesPictures, found); });
    World::Clear();
    for (const Fault& fault : FindLogFaults(client.Engine.TakeLog())) {
        if (!found.Faults.Contains(fault)) found.Faults.Add(fault);
    }
    found.Faults.RemoveIf([&](const Fault& fault) {
        return std::ranges::any_of(options.Except, [&](const Text& intended) { return fault.ToText().Contains(intended); });
    });
    return found;
}

Array<Fault> FindUnlisted(std::span<const GalleryEntry> entries) {
    Array<Fault> faults;
    const auto classes = ComponentInfo::All();
    for (const ComponentInfo* kind : classes) {
        if (!kind->Make || !kind->IsA(Window::StaticInfo())) continue;
        const bool isBase = std::ranges::find(classes, kind, &ComponentInfo::Base) != classes.end();
        const bool opensItself = std::ranges::find(Window::Kinds(), kind, &Window::Kind::Class) != Window::Kinds().end();
        if ((opensItself || !isBase) && std::ranges::find(entries, kind->Name, &GalleryEntry::WindowClass) == entries.end()) {
            faults.Add({FaultKind::NotListed, kind->Name});
        }
    }
    std::set<Text> names;
    for (const GalleryEntry& entry : entries) {
        if (!names.insert(entry.Name).second) faults.Add({FaultKind::Error, "Two lines of the gallery are named " + entry.Name});
    }
    return faults;
}

}  // namespace game
