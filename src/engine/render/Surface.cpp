#include "engine/render/Surface.h"

#include "engine/routine/Work.h"

namespace engine {

namespace {

std::unique_ptr<Surface> current;

/// Each row of tiles gives its own parts, so that several threads have something to do.
std::vector<PixelRect> ChangedParts(const std::vector<uint64_t>& before, const std::vector<uint64_t>& now, const PixelRect& area) {
    constexpr int kTile = Drawing::kTile;
    std::vector<PixelRect> parts;
    size_t tile = 0;
    for (int y = 0; y < area.Bottom; y += kTile) {
        for (int x = 0; x < area.Right; x += kTile, ++tile) {
            if (tile < before.size() && before[tile] == now[tile]) continue;
            PixelRect part = PixelRect {x, y, x + kTile, y + kTile}.Within(area);
            if (!parts.empty() && parts.back().Top == y && parts.back().Right == x) {
                parts.back().Right = part.Right;
            } else {
                parts.push_back(part);
            }
        }
    }
    return parts;
}

}  // namespace

void RunTogether(int count, const std::function<void(int)>& run) {
    struct State {
        std::atomic<int> Next {0}, Done {0};
    };
    auto state = std::make_shared<State>();
    auto help = [state, count, &run] {  // one that comes too late finds nothing to do and never looks at `run`
        for (int i; (i = state->Next.fetch_add(1)) < count;) {
            run(i);
            if (state->Done.fetch_add(1) + 1 == count) state->Done.notify_all();
        }
    };
    constexpr int kHelpers = 3;
    for (int i = 0; i < std::min(kHelpers, count - 1); ++i) RunOnWorker(help);
    help();
    for (int done; (done = state->Done.load()) < count;) state->Done.wait(done);
}

PixelRect ScreenArea() {
    return current ? current->Area() : PixelRect {0, 0, 1280, 720};
}

std::unique_ptr<Surface> Surface::InMemory(int width, int height) {
    struct Memory : Surface {
        Memory(int width, int height) : Surface(width, height) {}
    };
    return std::make_unique<Memory>(width, height);
}

Surface* Surface::Current() {
    return current.get();
}

void Surface::SetCurrent(std::unique_ptr<Surface> surface) {
    current = std::move(surface);
}

int64_t Surface::Show(const Drawing& drawing) {
    if (drawing.Area() != _shown.Area()) {
        _shown = Picture(drawing.Area().Right, drawing.Area().Bottom);
        _marks.clear();
    }
    std::vector<uint64_t> marks = drawing.TileMarks();
    std::vector<PixelRect> parts = ChangedParts(_marks, marks, _shown.Area());
    _marks = std::move(marks);
    if (parts.empty()) return 0;

    int64_t pixels = 0;
    for (const PixelRect& part : parts) pixels += int64_t(part.Width()) * part.Height();
    constexpr int64_t kWorthSharing = 100'000;
    if (pixels < kWorthSharing) {
        for (const PixelRect& part : parts) drawing.Paint(_shown, part);
    } else {
        RunTogether(static_cast<int>(parts.size()), [&](int i) { drawing.Paint(_shown, parts[size_t(i)]); });
    }
    _shown.Changed();
    Present(parts);
    return pixels;
}

}  // namespace engine
