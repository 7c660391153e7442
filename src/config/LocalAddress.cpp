/*
 * Turns the address into JSON and back. A file that cannot be opened reads as empty text, which
 * fails to parse and so gives port 0.
 */
#include "config/LocalAddress.h"

#include <fstream>
#include <iterator>

#include "config/TableReader.h"

namespace corvanth {

std::string printAddress(const LocalAddress& address) {
    return boost::json::serialize(boost::json::value_from(address));
}

LocalAddress parseAddress(const std::string& text) {
    LocalAddress address;
    try {
        readValue(boost::json::parse(text), address);
    } catch (const std::exception&) {
        // A fresh value, since `address` may be partly filled by then.
        return {};
    }
    return address;
}

LocalAddress readAddress(const std::string& file) {
    std::ifstream stream(file);
    return parseAddress({std::istreambuf_iterator<char>(stream), {}});
}

}  // namespace corvanth
