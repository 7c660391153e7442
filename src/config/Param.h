// The value of a tuning parameter: a number, or a list of numbers and lists.
#pragma once

#include <cstddef>
#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

namespace corvanth {

class Param {
public:
    Param(int number = 0) : _number(number) {}
    Param(std::vector<Param> list) : _list(std::move(list)), _isList(true) {}

    bool isList() const { return _isList; }
    std::size_t size() const { return _list.size(); }
    auto begin() const { return _list.begin(); }
    auto end() const { return _list.end(); }
    // Counted from 0.
    const Param& operator[](std::size_t i) const {
        if (i >= _list.size()) throw std::out_of_range("parameter list has no entry " + std::to_string(i));
        return _list[i];
    }
    operator int() const {
        if (_isList) throw std::logic_error("parameter is a list, not a number");
        return _number;
    }

private:
    int _number = 0;
    std::vector<Param> _list;
    bool _isList = false;
};

}  // namespace corvanth
