/*
 * Sets up the log with its targets and ships its lines to a listener where one is configured.
 * SetUpLog configures log4cxx, adds the targets by level and makes the shipper; this has to happen
 * before a LogIniter is created, since OnCreated starts no flushing without a shipper. The shipper
 * collects lines from then on, but Flush lets them out only after SetProperties has found consent
 * and while the device is online.
 */
#include "framework/logging/LogIniter.h"
#include "framework/container/DIContainerShell.h"
#include "framework/helpers/DeviceInfo.h"
#include "framework/logging/CrashReportInit.h"
#include "framework/logging/DebugLog.h"
#include "framework/logging/LogTargets.h"
#include "framework/logging/ServiceSettings.h"
#include "platform/core/Files.h"
#include "platform/core/Preferences.h"
#include "platform/core/QLog/LogConfig.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Waits.h"
#include <log4cxx/logmanager.h>
#include <log4cxx/xml/domconfigurator.h>

namespace Tallow {

REGISTER_COMPONENT(LogIniter);

namespace {

constexpr float FlushPeriod = 5; // seconds

/// Made with the log, where an address is set.
std::shared_ptr<LogShipper>& Shipper() {
    // Never freed, and empty where no listener is set, which callers have to test.
    static auto& shipper = *new std::shared_ptr<LogShipper>;
    return shipper;
}

void ConfigureFramework() {
    // log4cxx fills placeholders in its configuration from the environment, so both variables have
    // to be set before the file is read.
    setenv("PersistentDataPath", Files::DataFolder().c_str(), 1);
    setenv("LogFileName", "client.log", 1);
    log4cxx::xml::DOMConfigurator::configure(Files::Asset("Settings/Log.xml").string());
    // Never destroyed: lines are written through at once, and the framework frees its rolling appender with
    // the wrong size.
    [[maybe_unused]] static const auto* volatile kept = new auto(log4cxx::LogManager::getLoggerRepository());
}

/// Those of the last run. A text that is no JSON counts as empty.
Properties StoredProperties() try {
    return FromJson<Properties>(Preferences::GetString(LogIniter::USER_PROPERTIES_KEY));
} catch (const JsonError&) {
    return {};
}

void Store(std::string_view properties) {
    Preferences::SetString(LogIniter::USER_PROPERTIES_KEY, properties);
    Preferences::Save();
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
    config->AddTarget(LogLevel::Error, LogLevel::Fatal, CrashSdkStarter::LogTarget());
    config->AddTarget(LogLevel::Debug, LogLevel::Fatal, DebugLog::LogTarget());
    if (auto listener = ServiceSettings::Read().LogListener; !listener.Url.empty()) {
        Shipper() = std::make_shared<LogShipper>(listener.Url, listener.Token);
        config->AddTarget(LogLevel::Debug, LogLevel::Fatal, Shipper());
    }
    LogManager::Init(config);
    // What reaches this sink becomes an entry of level Error, so the crash targets above get it
    // too.
    SetErrorSink([](const std::exception_ptr& error, std::string_view where) {
        LoggerOf<"Engine">().Error(std::string(where) + " failed", error);
    });
}

void LogIniter::OnCreated() {
    if (!InitInstance(true) || !Shipper()) return;
    // The properties of the last run serve until SetProperties brings new ones; nothing is sent
    // before that, as _acceptsGdpr starts false.
    Shipper()->SetProperties(StoredProperties());
    Tasks().Run(FlushNowAndThen());
}

void LogIniter::OnDestroyed() { Flush(); }

void LogIniter::SetProperties() {
    auto* self = Instance();
    if (!self || !Shipper()) return;
    // Fills Consent, which the next line reads.
    DIContainerShell::BuildUp(*self);
    self->_acceptsGdpr = self->Consent->GdprAccept();
    Properties properties = KnownProperties();
    // Has to come before the move below, which takes the properties away.
    Store(ToJson(properties));
    Shipper()->SetProperties(std::move(properties));
}

void LogIniter::ClearUserProperties() {
    // Lines that wait stay in the shipper, but Flush holds them back until SetProperties finds
    // consent again.
    if (auto* self = Instance()) self->_acceptsGdpr = false;
    if (Shipper()) Shipper()->SetProperties({});
    Store("");
}

Task<> LogIniter::FlushNowAndThen() {
    for (;;) {
        co_await Seconds(FlushPeriod);
        Flush();
    }
}

void LogIniter::Flush() {
    // The flag becomes true only in SetProperties, and not without a shipper, so the pointer isn't
    // empty once the flag has been tested.
    if (_acceptsGdpr && DeviceInfo::Current().IsOnline()) Shipper()->Flush();
}

} // namespace Tallow
