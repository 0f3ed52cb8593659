#include "engine/render/SpriteView.h"
#include "engine/render/Stage.h"
#include "engine/render/Surface.h"
#include "engine/testing/TestEngine.h"
#include "engine/text/TextLayout.h"

#include <benchmark/benchmark.h>
#include <pango/pangocairo.h>

using namespace engine;

// A window as players see it most: a background, a hundred icons and a hundred texts, in full HD.
namespace {

constexpr int kWidth = 1920, kHeight = 1080;
constexpr float kScale = 1.5f;  // from the canvas to the screen
constexpr int kItems = 100;

Picture MakeBackground(uint32_t blue) {
    Picture picture(1280, 720);
    for (int y = 0; y < 720; ++y) {
        for (int x = 0; x < 1280; ++x) picture.RowAt(y)[x] = 0xFF000000 | uint32_t(x / 8) << 16 | uint32_t(y / 4) << 8 | blue;
    }
    return picture;
}

Picture MakeIcon() {
    Picture picture(64, 64);
    for (int y = 0; y < 64; ++y) {
        for (int x = 0; x < 64; ++x) {
            auto alpha = static_cast<uint32_t>(std::clamp(32 - std::hypot(float(x) - 31.5f, float(y) - 31.5f), 0.0f, 1.0f) * 255);
            picture.RowAt(y)[x] = alpha << 24 | alpha << 16 | alpha / 2;
        }
    }
    return picture;
}

Vector2 PlaceOf(int item) {
    return {float(item % 10) * 126 + 10, float(item / 10) * 70 + 5};
}

NX::Text TextOf(int item, int count) {
    return "勇者等級 " + NX::Text(std::to_string(item + count));
}

struct Window {
    Picture Backgrounds[2] {MakeBackground(0), MakeBackground(99)};
    Picture Icon = MakeIcon();
    Drawing Frame;

    void Record(int background, int count) {
        Frame.Begin(kWidth, kHeight);
        Pen pen(Frame, {{kScale, 0}, {0, -kScale}, {0, kHeight}}, Frame.Area(), {});
        pen.Put(Backgrounds[background], {0, 0, 1280, 720});
        for (int i = 0; i < kItems; ++i) {
            Vector2 place = PlaceOf(i);
            pen.Put(Icon, {place.X, place.Y, 60, 60});
            TextLayout(TextOf(i, i == 0 ? count : 0), {.Size = 14}, 120).Draw(pen, {place.X, place.Y, 120, 20});
        }
    }
};

void Frame_WholeChanged(benchmark::State& state) {
    Window window;
    Surface surface;
    int frame = 0;
    for (auto _ : state) {
        window.Record(++frame % 2, 0);
        surface.Show(window.Frame);
    }
}
BENCHMARK(Frame_WholeChanged)->UseRealTime()->Unit(benchmark::kMillisecond);

void Frame_OneTextChanged(benchmark::State& state) {
    Window window;
    Surface surface;
    int frame = 0;
    for (auto _ : state) {
        window.Record(0, ++frame % 500);
        surface.Show(window.Frame);
    }
}
BENCHMARK(Frame_OneTextChanged)->UseRealTime()->Unit(benchmark::kMillisecond);

/// A frame in which nothing changes. It still has to find that out.
void Frame_Unchanged(benchmark::State& state) {
    TestEngine engine;
    Handle<SceneObject> camera = World::Make("Camera");
    camera->SetTag("MainCamera");
    camera->Add<Camera>();
    auto sprite = std::make_shared<Sprite>(MakeIcon());
    for (int i = 0; i < 20; ++i) {
        Handle<SceneObject> row = World::Make("row");
        row->SetPosition({0, float(i * 36 - 360)});
        for (int j = 0; j < 10; ++j) {
            Handle<SceneObject> cell = World::Make("cell", row);
            cell->SetPosition({float(j * 100 - 500), 0});
            cell->Add<SpriteView>()->sprite = sprite;
        }
    }
    engine.Step();
    Drawing drawing;
    Surface surface;
    for (auto _ : state) {
        DrawAll(drawing);
        surface.Show(drawing);
    }
}
BENCHMARK(Frame_Unchanged)->Unit(benchmark::kMillisecond);

/// The frame of `Frame_WholeChanged`, drawn with Cairo.
void Frame_Cairo(benchmark::State& state) {
    Window window;
    Picture screen(kWidth, kHeight);
    auto open = [](const Picture& picture) {
        return cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(picture.Pixels().data()), CAIRO_FORMAT_ARGB32,
                                                   picture.Width(), picture.Height(), picture.Width() * 4);
    };
    cairo_surface_t *target = open(screen), *icon = open(window.Icon);
    cairo_surface_t* backgrounds[] {open(window.Backgrounds[0]), open(window.Backgrounds[1])};
    cairo_t* cairo = cairo_create(target);
    cairo_scale(cairo, kScale, kScale);
    std::vector<PangoLayout*> texts;
    for (int i = 0; i < kItems; ++i) {
        PangoLayout* text = pango_cairo_create_layout(cairo);
        pango_layout_set_text(text, std::string(TextOf(i, 0)).c_str(), -1);
        PangoFontDescription* font = pango_font_description_from_string("Noto Sans CJK TC");
        pango_font_description_set_absolute_size(font, 14 * PANGO_SCALE);
        pango_layout_set_font_description(text, font);
        pango_font_description_free(font);
        texts.push_back(text);
    }
    auto put = [&](cairo_surface_t* picture, float x, float y, float scale) {
        cairo_save(cairo);
        cairo_translate(cairo, x, y);
        cairo_scale(cairo, scale, scale);
        cairo_set_source_surface(cairo, picture, 0, 0);
        cairo_pattern_set_filter(cairo_get_source(cairo), CAIRO_FILTER_BILINEAR);
        cairo_paint(cairo);
        cairo_restore(cairo);
    };
    int frame = 0;
    for (auto _ : state) {
        put(backgrounds[++frame % 2], 0, 0, 1);
        for (int i = 0; i < kItems; ++i) {
            Vector2 place = PlaceOf(i);
            put(icon, place.X, place.Y, 60.0f / 64);
            cairo_set_source_rgb(cairo, 1, 1, 1);
            cairo_move_to(cairo, place.X, place.Y);
            pango_cairo_show_layout(cairo, texts[size_t(i)]);
        }
    }
    for (PangoLayout* text : texts) g_object_unref(text);
    cairo_destroy(cairo);
    for (cairo_surface_t* surface : {target, icon, backgrounds[0], backgrounds[1]}) cairo_surface_destroy(surface);
}
BENCHMARK(Frame_Cairo)->UseRealTime()->Unit(benchmark::kMillisecond);

}  // namespace
