/*
 * Reads loosely typed JSON records into typed fields and turns the device part back into JSON for
 * error reports. Each reader offers the field's present value as the default, which is how a
 * partial record leaves the rest alone. The device record is also kept whole as text, and
 * describeDevice lays the current fields over it, so a value changed since, such as the IP, wins.
 */
#include "core/sdk/SdkInfo.h"

#include "platform/io/Json.h"

namespace corvanth {
namespace {

namespace json = boost::json;

// Native code is free with its types: numbers come as text, and texts as numbers.
void take(const json::object& record, std::string_view key, int& field) {
    field = static_cast<int>(nx::jsonNumber(record, key, field));
}
void take(const json::object& record, std::string_view key, bool& field) {
    // The inner call reads the flag as a number, and its result is the default for the typed
    // reading outside it.
    field = nx::jsonMember(record, key, nx::jsonNumber(record, key, field) != 0);
}
void take(const json::object& record, std::string_view key, std::string& field) {
    field = nx::jsonText(record, key, field);
}

}  // namespace

void SdkInfo::setSdkInfo(const json::object& record) {
    take(record, "isSdkLogin", platform.isSdkLogin);
    take(record, "isCustomQuit", platform.isCustomQuit);
    take(record, "isDebugMode", platform.isDebugMode);
    take(record, "pf_id", platform.pf_id);
    take(record, "channel", platform.channel);
    take(record, "subChannel", platform.subChannel);
}

void SdkInfo::setDeviceInfo(const json::object& record) {
    take(record, "IP", device.IP);
    take(record, "deviceId", device.deviceId);
    take(record, "model", device.model);
    take(record, "versionRelease", device.versionRelease);
    take(record, "versionCode", device.versionCode);
    take(record, "versionName", device.versionName);
    take(record, "phoneNumber", device.phoneNumber);
    // Replaces the earlier text and does not merge with it, unlike the fields above.
    device.reported = json::serialize(record);
}

std::string SdkInfo::describeDevice() const {
    // as_object throws on anything but an object; the default "{}" and the text from setDeviceInfo
    // both are one.
    json::object record = nx::parseJson(device.reported).as_object();
    record["IP"] = device.IP;
    record["deviceId"] = device.deviceId;
    record["model"] = device.model;
    record["versionRelease"] = device.versionRelease;
    record["versionCode"] = device.versionCode;
    record["versionName"] = device.versionName;
    record["phoneNumber"] = device.phoneNumber;
    // The native report may have carried a code of its own, so leaving out the field is not
    // enough.
    record.erase("phoneCode");
    return json::serialize(record);
}

}  // namespace corvanth
