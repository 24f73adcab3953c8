#include "framework/logging/LogIniter.h"
#include "framework/container/DIContainerShell.h"
#include "framework/logging/CrashReportInit.h"
#include "framework/logging/DebugLog.h"
#include "framework/logging/LogTargets.h"
#include "framework/logging/ServiceSettings.h"
#include "platform/core/Files.h"
#include "platform/core/Preferences.h"
#include "platform/core/QLog/LogConfig.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Waits.h"
#include <log4cxx/xml/domconfigurator.h>

namespace Tallow {

REGISTER_COMPONENT(LogIniter);

namespace {

constexpr float FlushPeriod = 5; // seconds

/// Made with the log, where an address is set.
std::shared_ptr<LogShipper>& Shipper() {
    static auto& shipper = *new std::shared_ptr<LogShipper>;
    return shipper;
}

void ConfigureFramework() {
    setenv("PersistentDataPath", Files::DataFolder().c_str(), 1);
    setenv("LogFileName", "client.log", 1);
    log4cxx::xml::DOMConfigurator::configure(Files::Asset("Settings/Log.xml").string());
}

} // namespace

void SetUpLog() {
    static bool isSetUp = false;
    if (std::exchange(isSetUp, true)) return;
    ConfigureFramework();

    using namespace QLog;
    auto categories = std::make_shared<LogCategoryRegistrar>();
    auto formatter =
        std::make_shared<LineFormatter>(std::make_shared<DefaultCategoryFormatter>(categories), true);
    auto config = std::make_shared<LogConfig>(formatter, categories);
    config->AddTarget(LogLevel::Debug, LogLevel::Fatal, std::make_shared<LogFrameworkTarget>());
    config->AddTarget(LogLevel::Error, LogLevel::Fatal, CrashReportInit::LogTarget());
    config->AddTarget(LogLevel::Debug, LogLevel::Fatal, DebugLog::LogTarget());
    if (auto listener = ServiceSettings::Read().LogListener; !listener.Url.empty()) {
        Shipper() = std::make_shared<LogShipper>(listener.Url, listener.Token);
        config->AddTarget(LogLevel::Debug, LogLevel::Fatal, Shipper());
    }
    LogManager::Init(config);
    SetErrorSink([](const std::exception_ptr& error, std::string_view where) {
        LoggerOf<"Engine">().Error(std::string(where) + " failed", error);
    });
}

void LogIniter::OnCreated() {
    if (!InitInstance(true)) return;
    SetUpLog();
    std::string stored = Preferences::GetString(USER_PROPERTIES_KEY);
    if (!stored.empty())
        Guarded("Reading the log's properties", [&] { Apply(FromJson<Properties>(stored)); });
    Tasks().Run(FlushNowAndThen());
}

void LogIniter::OnDestroyed() {
    if (Shipper() && _accaptGDPR) Shipper()->Flush();
}

void LogIniter::Apply(Properties properties) {
    if (!Shipper()) return;
    _userProperties = std::move(properties);
    Shipper()->SetProperties(_userProperties);
}

void LogIniter::SetProperties() {
    auto* self = Instance();
    if (!self) return;
    DIContainerShell::BuildUp(*self);
    Properties properties = self->UserProperties->GetUserInfo();
    for (const auto& [key, value] : self->UserProperties->GetDeviceInfo()) properties[key] = value;
    self->_accaptGDPR = self->Consent->GdprAccept();
    self->Apply(std::move(properties));
    Preferences::SetString(USER_PROPERTIES_KEY, ToJson(self->_userProperties));
    Preferences::Save();
}

void LogIniter::ClearUserProperties() {
    if (auto* self = Instance()) {
        self->Apply({});
        self->_accaptGDPR = false;
    }
    Preferences::SetString(USER_PROPERTIES_KEY, "");
    Preferences::Save();
}

Task<> LogIniter::FlushNowAndThen() {
    for (;;) {
        co_await Seconds(FlushPeriod);
        if (Shipper() && _accaptGDPR) Shipper()->Flush();
    }
}

} // namespace Tallow
