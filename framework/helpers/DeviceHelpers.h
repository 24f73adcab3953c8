#pragma once

namespace Tallow {

namespace DeviceHelper {

/// Whether the screen is large and broad enough for a tablet's layouts.
bool IsTablet();

} // namespace DeviceHelper

/// Keeps notifications out of the night. Delays are in whole seconds from now, hours those of the device.
namespace NotificationsHelper {

/// Whether the time after the delay is from 9 to before 22 o'clock.
bool CheckTimeRange(int delay);
/// The delay to the next morning after a time in the night.
int CorrectTimeRange(int delay);

} // namespace NotificationsHelper
} // namespace Tallow
