// One data table: its rows in the order of the file, found by id.
#pragma once

#include <stdexcept>
#include <string>
#include <unordered_map>
#include <utility>
#include <vector>

namespace corvanth {

template <class Row>
class Table {
public:
    Table(std::string name, std::vector<Row> rows) : _name(std::move(name)), _rows(std::move(rows)) {
        _index.reserve(_rows.size());
        for (std::size_t i = 0; i < _rows.size(); ++i) _index[_rows[i].key] = i;
    }

    const std::string& name() const { return _name; }
    auto begin() const { return _rows.begin(); }
    auto end() const { return _rows.end(); }
    std::size_t size() const { return _rows.size(); }

    // For ids that come from outside: nothing when there is no such row.
    const Row* find(int id) const {
        auto found = _index.find(id);
        return found == _index.end() ? nullptr : &_rows[found->second];
    }

    // For ids that code and data name: a missing row is a mistake and throws.
    const Row& require(int id) const {
        if (const Row* row = find(id)) return *row;
        throw std::out_of_range(_name + "has no config:" + std::to_string(id));
    }

    // The length of the run 1, 2, 3 ...: row 0 and rows after a gap do not count.
    int count() const {
        int last = 0;
        while (_index.contains(last + 1)) ++last;
        return last;
    }

private:
    std::string _name;
    std::vector<Row> _rows;
    std::unordered_map<int, std::size_t> _index;
};

}  // namespace corvanth
