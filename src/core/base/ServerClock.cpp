/*
 * Server time is the device's clock plus the offset setNow() last measured, or plus zero before
 * that.
 */
#include "core/base/ServerClock.h"

#include "platform/device/Clock.h"

namespace corvanth {

std::int64_t ServerClock::now() const { return _device.deviceSeconds() + _offset; }

void ServerClock::setNow(std::int64_t serverTime) { _offset = serverTime - _device.deviceSeconds(); }

}  // namespace corvanth
