#pragma once
#include <string>

/// Which game server this run talks to, and what goes with it. There is none until one is chosen.
namespace Tallow::DefaultServerSettings {

/// The server that "services.json" names, else the sandbox at that address, if there is one. None when the
/// file can't be read: a typing error must not count as a change of server.
void Choose(const std::string& sandboxAddress);
void ChooseNone();

bool HasServer();
bool IsSandbox();
bool IsOnThisMachine();
/// The base of all its addresses; ends in "/".
const std::string& Path();
/// What credentials remember it by: its path, or "sandbox" on whichever port.
std::string Identity();
/// "develop", "master" or "prod".
std::string ServerType();
/// Mixed into the token with which a device proves itself.
const std::string& DeviceTokenSalt();

// Pages for the browser: the server's, else the shipped copies.
std::string TermOfUsePath();
std::string PrivatePolicyPath();
std::string StorePagePath();
/// Shows one of them.
void OpenPage(const std::string& path);

/// As the build wrote it.
const std::string& ClientVersion();

} // namespace Tallow::DefaultServerSettings
