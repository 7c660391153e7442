// The few values that outlive a run: language, last account, "do not ask again" ticks.
#pragma once

#include <boost/json/fwd.hpp>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

namespace nx {

// Every read names what an absent value (or one of another kind) counts as.
class StoredValues {
public:
    explicit StoredValues(std::string file);
    ~StoredValues();

    std::string text(std::string_view key, std::string_view absent = "") const;
    bool flag(std::string_view key, bool absent = false) const;
    std::int64_t number(std::string_view key, std::int64_t absent = 0) const;

    void setText(std::string_view key, std::string_view value);
    void setFlag(std::string_view key, bool value);
    void setNumber(std::string_view key, std::int64_t value);
    void remove(std::string_view key);

    // Changes reach the disk here and when this object ends. False when they could not be written.
    bool flush();

private:
    void set(std::string_view key, boost::json::value value);

    std::string _file;
    std::unique_ptr<boost::json::object> _values;
    bool _changed = false;
};

}  // namespace nx
