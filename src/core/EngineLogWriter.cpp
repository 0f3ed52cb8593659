#include "core/EngineLogWriter.h"

#include "engine/log/Log.h"

namespace game {

COMPONENT_FIELDS(SvnRevisionStub, m_Revision)

void EngineLogWriter::Write(std::string_view text) {
    Buffer += text;
    if (text.ends_with('\n')) Flush();
}

void EngineLogWriter::Flush() {
    engine::Log::Info(std::exchange(Buffer, {}));
}

void EngineLogWriter::Log(const LogRecord& record) {
    Text line = Format("[{0}]: {1}", record.Level, record.Content);
    switch (record.Level) {
        case LogLevel::Debug:
        case LogLevel::Notice: engine::Log::Info(line); break;
        case LogLevel::Warning: engine::Log::Warning(line); break;
        case LogLevel::Severe:
        case LogLevel::Error: engine::Log::Error(line); break;
    }
}

}  // namespace game
