// A call that waits, and that a saved world keeps: a named function with plain arguments. What it is given late comes
// after those. Saving.h makes one:
//
//     clock.at(job.end, errand<&City::timeIsOver>(_player, land));
//     Errand<int> done = errand<&Sciences::raise>(_player, science);  // ... done(land)
//
// The function's name stands in the saves: under a new one, what waits in them is lost.
#pragma once

#include <memory>
#include <utility>

namespace corvanth {

class SaveReader;
class SaveWriter;

template <class... Late>
class Errand {
public:
    struct Call {
        virtual ~Call() = default;
        virtual void run(Late... late) const = 0;
        virtual void write(SaveWriter& out) const = 0;
    };

    Errand() = default;
    explicit Errand(std::shared_ptr<const Call> call) : _call(std::move(call)) {}

    explicit operator bool() const { return _call != nullptr; }
    void operator()(Late... late) const {
        const auto kept = _call;  // it may end whoever holds it
        kept->run(late...);
    }

    void write(SaveWriter& out) const;
    void read(SaveReader& in);

private:
    std::shared_ptr<const Call> _call;
};

}  // namespace corvanth
