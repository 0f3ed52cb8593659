#include "core/Game.h"

#include "core/BuildSettings.h"
#include "engine/platform/Application.h"
#include "engine/platform/Platform.h"
#include "libs/settings/SettingContextSeriailization.h"
#include "libs/utilities/Logger.h"
#include "libs/utilities/WorkerPool.h"
#include "settings/GameSettingContext.h"

namespace game {

namespace {

struct Registry {
    std::multimap<std::type_index, void* (*)()> Services;  // those of one type in the order in which they were registered
    std::map<std::type_index, void*> Lent;
    std::vector<void (*)()> Ends;
};

// Made on first use, since other files register their services before `main`.
Registry& TheRegistry() {
    static Registry registry;
    return registry;
}

const AutoInjectService<GameSettingContext> settings;

/// The options with which the packer writes the data file.
struct DataFileOptions : SettingContextSeriailizationOptions {
    DataFileOptions() {
        SerializeSecret = BuildSettings::Get().DataFileSecret;
        SerializerOptions.LocalDateTimeTransform = NX::Serialization::LocalDateTimeTransform::KindAndTicks;
    }
};
const AutoInjectService<DataFileOptions, SettingContextSeriailizationOptions> dataFileOptions;

}  // namespace

void Game::Register(std::type_index service, void* (*get)()) {
    TheRegistry().Services.emplace(service, get);
}

void Game::Lend(std::type_index type, void* service) {
    TheRegistry().Lent[type] = service;
}

void Game::OnClear(void (*end)()) {
    TheRegistry().Ends.push_back(end);
}

void Game::Clear() {
    WorkerPool::Instance().WaitUntilIdle();  // a worker may still fill the tables
    auto& ends = TheRegistry().Ends;
    while (!ends.empty()) {
        auto end = ends.back();
        ends.pop_back();
        end();
    }
    TheRegistry().Lent.clear();
}

void* Game::Find(std::type_index service) {
    if (auto lent = TheRegistry().Lent.find(service); lent != TheRegistry().Lent.end()) return lent->second;
    auto found = TheRegistry().Services.find(service);
    return found == TheRegistry().Services.end() ? nullptr : found->second();
}

std::vector<void*> Game::FindAll(std::type_index service) {
    std::vector<void*> services;
    auto [first, last] = TheRegistry().Services.equal_range(service);
    for (; first != last; ++first) services.push_back(first->second());
    return services;
}

void Game::ThrowMissing(const std::type_info& service) {
    throw InvalidOperation(Format("No service is registered for {0}; see AutoInjectService.", service.name()));
}

void Game::BeforeSceneLoad() {
    NxLogger::Init();
    Application::SetFrameRate(30);
    Application::SetRunInBackground(true);
}

void Game::NxLogger::Init() {
    static bool isAttached = false;
    if (std::exchange(isAttached, true)) return;
    Logger::Instance().AttachTarget(&CallBack);
}

void Game::NxLogger::CallBack(const LogRecord& log) {
    switch (log.Level) {
        case NX::LogLevel::Debug:
            if (Platform::IsDebugBuild()) Log::Info(log.Content);
            break;
        case NX::LogLevel::Notice: Log::Info(log.Content); break;
        case NX::LogLevel::Warning: Log::Warning(log.Content); break;
        case NX::LogLevel::Severe:
        case NX::LogLevel::Error: Log::Error(log.Content); break;
    }
}

}  // namespace game
