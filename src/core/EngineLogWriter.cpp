#include "core/EngineLogWriter.h"

#include "engine/log/Log.h"

namespace game {

COMPONENT_FIELDS(SvnRevisionStub, m_Revision)

void EngineLogWriter::Write(std::string_view text) {
    _buffer += text;
    if (text.ends_with('\n')) Flush();
}

void EngineLogWriter::Flush() {
    engine::Log::Info(std::exchange(_buffer, {}));
}

void EngineLogWriter::Log(const LogRecord& record) {
    Text line = Format("[{0}]: {1}", record.Level, record.Content);
    switch (record.Level) {
        case NX::LogLevel::Debug:
        case NX::LogLevel::Notice: engine::Log::Info(line); break;
        case NX::LogLevel::Warning: engine::Log::Warning(line); break;
        case NX::LogLevel::Severe:
        case NX::LogLevel::Error: engine::Log::Error(line); break;
    }
}

}  // namespace game
