// Compiles the reading of a feature's tables once, in its ...Rows.cpp:
//
//     CORVANTH_TABLE(ItemRow);
//
// The build collects these lines into config/AllTables.h for the content check and the tools.
#pragma once

#include <boost/pfr/tuple_size.hpp>
#include <memory>

#include "config/ConfigManager.h"
#include "config/TableReader.h"

namespace corvanth {

template <class Row>
std::shared_ptr<const Table<Row>> parseTable(const std::string& name, std::string_view text) {
    // A member that its field list forgets would never be read. The key stands outside the list.
    if constexpr (boost::mp11::mp_empty<boost::describe::describe_bases<Row, boost::describe::mod_public>>::value)
        static_assert(boost::pfr::tuple_size_v<Row> == FIELD_COUNT<Row> + 1, "the row's field list lacks a member");
    return std::make_shared<const Table<Row>>(name, readTable<Row>(name, text));
}

}  // namespace corvanth

#define CORVANTH_TABLE(Row)                                                                                 \
    template std::shared_ptr<const corvanth::Table<corvanth::Row>> corvanth::parseTable(const std::string&, \
                                                                                        std::string_view)
