#pragma once
#include "framework/container/Container.h"

/// The testers' checkpoints; nothing is registered while the tools are off.
namespace Tallow {

/// Their files, for the whole run.
void BuildDeveloperSaves(Container& container);
void BuildTownCheckpoints(Container& container);
void BuildKitchenCheckpoints(Container& container);

} // namespace Tallow
