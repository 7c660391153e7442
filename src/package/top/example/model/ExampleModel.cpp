/*
 * Keeps the checked names, newest first, and sends NAMES_CHANGE after each one added.
 */
#include "package/top/example/model/ExampleModel.h"

namespace corvanth {

void ExampleModel::add(CheckedName checked) {
    // Dropping the older entry first moves a name checked again to the front without doubling it.
    std::erase_if(_names, [&](const CheckedName& known) { return known.name == checked.name; });
    _names.insert(_names.begin(), std::move(checked));
    dispatchEvent(NAMES_CHANGE);
}

}  // namespace corvanth
