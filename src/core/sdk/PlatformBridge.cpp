/*
 * Converts records by system(): JSON text on Android, the object itself elsewhere. unpack throws
 * if the record is not in the form its system uses.
 */
#include "core/sdk/PlatformBridge.h"

#include "platform/io/Json.h"

namespace corvanth {

PlatformBridge::Record PlatformBridge::pack(boost::json::object record) const {
    if (system() == nx::System::Android) return Record(boost::json::serialize(record));
    return Record(std::move(record));
}

boost::json::object PlatformBridge::unpack(const Record& record) const {
    if (system() == nx::System::Android) return nx::parseJson(record.as_string()).as_object();
    return record.as_object();
}

}  // namespace corvanth
