// Makes the calls of Errand.h. Included by Saving.h.
#pragma once

#include "server/Saving.h"

namespace corvanth {
namespace saving {

// Rebuilds a call from a save. The late parameters are part of the type, so each set of them has
// its own table below.
template <class... Late>
using ErrandReader = std::shared_ptr<const typename Errand<Late...>::Call> (*)(SaveReader&);

// By the names of their functions.
template <class... Late>
std::map<std::string_view, ErrandReader<Late...>>& errandKinds() {
    // A local static is made at first use. The IS_KNOWN members fill it while the program starts,
    // in no fixed order, so it must exist for whichever comes first.
    static std::map<std::string_view, ErrandReader<Late...>> kinds;
    return kinds;
}

// "... FUNCTION = &corvanth::City::timeIsOver]" or "... FUNCTION = &corvanth::(anonymous namespace)::joinRally]"
constexpr std::string_view functionIn(std::string_view text) {
    // Skips the 11 characters of "FUNCTION = " too. The name ends at "]" or, where the compiler
    // lists more after it, at ";".
    text.remove_prefix(text.find("FUNCTION = ") + 11);
    text = text.substr(0, text.find_first_of(";]"));
    // Whatever stands before a match goes with it, also the "&": "&corvanth::City::timeIsOver"
    // becomes "City::timeIsOver". Compilers spell an unnamed namespace in two ways, and both are
    // cut.
    for (const std::string_view before : {"corvanth::", "(anonymous namespace)::", "{anonymous}::"})
        if (const std::size_t at = text.find(before); at != text.npos) text.remove_prefix(at + before.size());
    return text;
}
template <auto FUNCTION>
constexpr std::string_view functionName() {
    return functionIn(__PRETTY_FUNCTION__);
}

// How an argument waits: what it refers to is kept by its name, everything else is copied.
template <class T>
struct Held {
    using Type = std::decay_t<T>;
    static const Type& use(const Type& held) { return held; }
};
// A reference that may change its thing, or one to a table row, means that very thing. Other const
// references, such as one to a string, fall to the copy above.
template <class T>
requires(!std::is_const_v<T> || TableRow<std::remove_const_t<T>>) struct Held<T&> {
    // A thing that can share itself is kept alive by the waiting call. Any other is held by a bare
    // pointer and must outlive the call.
    static constexpr bool IS_SHARED = requires(T & thing) { thing.shared_from_this(); };
    struct Type {
        std::conditional_t<IS_SHARED, std::shared_ptr<T>, T*> thing = nullptr;

        Type() = default;
        Type(T& thing) {
            if constexpr (IS_SHARED)
                this->thing = std::static_pointer_cast<T>(thing.shared_from_this());
            else
                this->thing = &thing;
        }
        void write(SaveWriter& out) const {
            // The world itself is not written, only a gap in its place. read() skips the gap and
            // takes the world that is being read.
            if constexpr (std::is_same_v<T, World>)
                out.nothing();
            else
                out.put(thing);
        }
        void read(SaveReader& in) {
            if constexpr (std::is_same_v<T, World>) {
                in.skip();
                thing = &in.world;
            } else {
                in.get(thing);
            }
        }
    };
    static T& use(const Type& held) { return *held.thing; }
};

template <class Function>
struct Signature;
template <class Result, class... P>
struct Signature<Result (*)(P...)> {
    using Parameters = std::tuple<P...>;
};
template <class Result, class C, class... P>
struct Signature<Result (C::*)(P...)> {
    using Class = C;
    using Parameters = std::tuple<P...>;
};
template <class Result, class C, class... P>
struct Signature<Result (C::*)(P...) const> : Signature<Result (C::*)(P...)> {};

// Only declared: the specialisation below takes the two tuples apart, to have both parameter packs
// at once.
template <auto FUNCTION, class Owner, class Bound, class Late>
class BoundCall;

// An Owner of void has a free function.
template <auto FUNCTION, class Owner, class... Bound, class... Late>
class BoundCall<FUNCTION, Owner, std::tuple<Bound...>, std::tuple<Late...>> : public Errand<Late...>::Call {
    using OwnerType = std::conditional_t<std::is_void_v<Owner>, World, Owner>;

public:
    using Errand = corvanth::Errand<Late...>;

    BoundCall() = default;
    explicit BoundCall(OwnerType* owner, typename Held<Bound>::Type... bound) : _bound(std::move(bound)...) {
        if (owner) _owner = *owner;
    }

    void run(Late... late) const override {
        // The bound arguments come first and are not moved away, so the same call can run more
        // than once.
        std::apply([&](const auto&... bound) { call(Held<Bound>::use(bound)..., late...); }, _bound);
    }
    void write(SaveWriter& out) const override {
        // A static member of a template is initialised only if something uses it. Taking its
        // address here enters every call that can be written into errandKinds(), where a later
        // start looks for it.
        static_cast<void>(&IS_KNOWN);
        // Name, owner and bound arguments: City::timeIsOver with a land makes 3 entries.
        // Errand::read takes the name, then read() below the others in the same order.
        out.list(2 + sizeof...(Bound));
        out.text(functionName<FUNCTION>());
        std::is_void_v<Owner> ? out.nothing() : out.put(_owner);
        std::apply([&](const auto&... bound) { (out.put(bound), ...); }, _bound);
    }

private:
    template <class... Arguments>
    void call(Arguments&&... arguments) const {
        if constexpr (std::is_void_v<Owner>) {
            FUNCTION(std::forward<Arguments>(arguments)...);
        } else {
            using Class = typename Signature<decltype(FUNCTION)>::Class;
            // A method of the owner's own class or a base is called on the owner. Otherwise Class
            // is one of its states, fetched when the call runs: City::timeIsOver on a player goes
            // through state<City>().
            Owner& owner = Held<Owner&>::use(_owner);
            if constexpr (std::is_base_of_v<Class, Owner>)
                (owner.*FUNCTION)(std::forward<Arguments>(arguments)...);
            else
                (owner.template state<Class>().*FUNCTION)(std::forward<Arguments>(arguments)...);
        }
    }
    static std::shared_ptr<const typename Errand::Call> read(SaveReader& in) {
        const auto call = std::make_shared<BoundCall>();
        std::is_void_v<Owner> ? in.skip() : in.get(call->_owner);
        std::apply([&](auto&... bound) { (in.get(bound), ...); }, call->_bound);
        return call;
    }
    // emplace keeps the first of two equal names, so the shortened names must differ among
    // functions with the same late parameters.
    static inline const bool IS_KNOWN = errandKinds<Late...>().emplace(functionName<FUNCTION>(), read).second;

    typename Held<OwnerType&>::Type _owner;
    std::tuple<typename Held<Bound>::Type...> _bound;
};

// The first `Count` parameters, and the others.
template <std::size_t Count, class Parameters>
struct Split {
    // Never defined, only asked for its type. With Count 1, the parameters (int, int) give Bound =
    // tuple<int> and, from First = 1, Late = tuple<int>: an Errand<int>.
    template <std::size_t First, std::size_t... I>
    static std::tuple<std::tuple_element_t<First + I, Parameters>...> part(std::index_sequence<I...>);
    using Bound = decltype(part<0>(std::make_index_sequence<Count>()));
    using Late = decltype(part<Count>(std::make_index_sequence<std::tuple_size_v<Parameters> - Count>()));
};

}  // namespace saving

// errand<joinRally>(world, id) calls a free function. errand<&City::timeIsOver>(player, land) calls one of the player's
// state, errand<&Field::bringHome>(field) one of the thing itself.
template <auto FUNCTION, class... Arguments>
requires(!std::is_member_function_pointer_v<decltype(FUNCTION)>) auto errand(Arguments&&... arguments) {
    using Parts = saving::Split<sizeof...(Arguments), typename saving::Signature<decltype(FUNCTION)>::Parameters>;
    using Call = saving::BoundCall<FUNCTION, void, typename Parts::Bound, typename Parts::Late>;
    return typename Call::Errand(std::make_shared<Call>(nullptr, std::forward<Arguments>(arguments)...));
}
template <auto FUNCTION, class Owner, class... Arguments>
requires(std::is_member_function_pointer_v<decltype(FUNCTION)>) auto errand(Owner& owner, Arguments&&... arguments) {
    using Parts = saving::Split<sizeof...(Arguments), typename saving::Signature<decltype(FUNCTION)>::Parameters>;
    using Call = saving::BoundCall<FUNCTION, std::remove_const_t<Owner>, typename Parts::Bound, typename Parts::Late>;
    // Owner is deduced as const when the caller has a const reference, while the call holds its
    // owner without const.
    return typename Call::Errand(
        std::make_shared<Call>(const_cast<std::remove_const_t<Owner>*>(&owner), std::forward<Arguments>(arguments)...));
}

template <class... Late>
void Errand<Late...>::write(SaveWriter& out) const {
    _call ? _call->write(out) : out.nothing();
}

// One that cannot be done any more is nothing.
template <class... Late>
void Errand<Late...>::read(SaveReader& in) {
    // Emptied first and set last, so an entry that fails on the way leaves no old call behind.
    _call = nullptr;
    if (in.isNothing()) return;
    in.tryTo([&] {
        in.list();
        const std::string name(in.text());
        // Looks only among calls with these late parameters, so a name that was saved with others
        // is not found here.
        const auto kind = saving::errandKinds<Late...>().find(name);
        if (kind == saving::errandKinds<Late...>().end()) throw Lost("nobody can do " + name);
        _call = kind->second(in);
    });
}

}  // namespace corvanth
