#include "engine/log/Log.h"
#include "engine/render/Surface.h"

#include <SDL.h>

namespace engine {

namespace {

class Window final : public Surface {
public:
    Window(SDL_Window* window, int width, int height) : Surface(width, height), _window(window) {}
    ~Window() override { SDL_DestroyWindow(_window); }

    PixelRect Area() const override {
        int width = 0, height = 0;
        SDL_GetWindowSize(_window, &width, &height);
        return {0, 0, std::clamp(width, 1, Picture::kMaxSide), std::clamp(height, 1, Picture::kMaxSide)};
    }

protected:
    void Present(std::span<const PixelRect> parts) override {
        SDL_Surface* screen = SDL_GetWindowSurface(_window);  // a new one after the size has changed
        if (!screen) return;
        const Picture& shown = Shown();
        SDL_Surface* pixels = SDL_CreateRGBSurfaceWithFormatFrom(shown.Pixels().data(), shown.Width(), shown.Height(), 32,
                                                                 shown.Width() * 4, SDL_PIXELFORMAT_RGB888);
        if (!pixels) return;
        std::vector<SDL_Rect> places;
        for (const PixelRect& part : parts) {
            SDL_Rect from {part.Left, part.Top, part.Width(), part.Height()}, to = from;
            SDL_BlitSurface(pixels, &from, screen, &to);
            places.push_back(to);
        }
        SDL_FreeSurface(pixels);
        SDL_UpdateWindowSurfaceRects(_window, places.data(), static_cast<int>(places.size()));
    }

private:
    SDL_Window* _window;
};

}  // namespace

std::unique_ptr<Surface> Surface::OpenWindow(const Text& title, int width, int height) {
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return nullptr;
    SDL_Window* window =
        SDL_CreateWindow(std::string(title).c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height, SDL_WINDOW_RESIZABLE);
    if (window) return std::make_unique<Window>(window, width, height);
    Log::Warning("No window: " + Text(SDL_GetError()));
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    return nullptr;
}

}  // namespace engine
