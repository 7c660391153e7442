// Writes what a world holds, and reads it again in a later process, which may have other code and other tables. Only
// the .cpp files that keep something include this.
//
//     KEPT(Player, Hospital)  // in Hospital.cpp: a player's state that is saved
//
// Members go by their names. One that is new keeps its default, one that is gone is skipped. What is named by an id
// that nobody knows any more is lost and logged, with the list entry that it stands in and no more than that. The bytes
// are those of CBOR (RFC 8949), a record being a list of its type's number and its members.
#pragma once

#include <boost/pfr.hpp>
#include <concepts>
#include <cstring>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <tuple>
#include <type_traits>
#include <typeindex>
#include <utility>
#include <variant>
#include <vector>

#include "protocol/Names.h"
#include "server/Content.h"
#include "server/Errand.h"
#include "server/World.h"

namespace corvanth {

// Something that the saved world names is no more.
struct Lost : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Players, alliances, marches and things on the map are saved by name: whatever points to one finds it again. Each kind
// has its
//     std::int64_t savedName(const Guild&);
//     Guild* findSaved(SaveReader&, std::int64_t name, const Guild*);
// Rows of the tables go by their key.
template <class T>
concept TableRow = requires(const T& row) {
    T::TABLE;
    row.key;
};

struct Members {
    template <class T>
    static constexpr bool ARE_LISTED = requires(T& value) {
        value.eachSaved([](auto&&...) {});
    };

    // Calls visit(their names in one text, each member...).
    template <class T, class Visitor>
    static void visit(const T& value, Visitor&& visit) {
        T& open = const_cast<T&>(value);  // the visitor knows whether it reads or writes
        if constexpr (ARE_LISTED<T>) {
            open.eachSaved(std::forward<Visitor>(visit));
        } else {
            static const std::string names = [] {
                std::string all;
                for (const std::string_view name : wire::memberNames<T>()) (all += all.empty() ? "" : ", ") += name;
                return all;
            }();
            [&]<std::size_t... I>(std::index_sequence<I...>) {
                visit(std::string_view(names), boost::pfr::get<I>(open)...);
            }
            (std::make_index_sequence<boost::pfr::tuple_size_v<T>>());
        }
    }

    // Fails when the class has members that are neither SAVED nor UNSAVED.
    template <class T>
    static void check(const T& value, std::string_view saved);
};

namespace saving {

template <class T>
concept Number = std::integral<T> || std::is_enum_v<T>;
template <class T>
inline constexpr bool IS_FIELD_INT = false;
template <class T>
inline constexpr bool IS_FIELD_INT<FieldInt<T>> = true;
template <class T>
inline constexpr bool IS_REF = false;
template <class Row>
inline constexpr bool IS_REF<Ref<Row>> = true;
template <class T>
concept Range = requires(T& range) {
    range.begin();
    range.size();
};
template <class T>
concept Growing = Range<T> && requires(T& range) {
    range.emplace_back();
};
template <class T>
concept Keyed = Range<T> && requires {
    typename T::key_type;
};
template <class T>
concept MapLike = Keyed<T> && requires {
    typename T::mapped_type;
};
template <class T>
concept TupleLike = requires {
    std::tuple_size<T>::value;
};
template <class T>
concept Writes = requires(const T& value, SaveWriter& out) {
    value.write(out);
};
template <class T, template <class...> class Template>
inline constexpr bool IS = false;
template <template <class...> class Template, class... T>
inline constexpr bool IS<Template<T...>, Template> = true;

enum Major : unsigned { WHOLE, NEGATIVE, BYTES, LIST = 4, SIMPLE = 7 };
enum Simple : unsigned { NOTHING = 22, REAL = 27 };

std::vector<std::string_view> split(std::string_view names);

// Takes what the compiler tells of an object: a call for each member, and for each of theirs with more blanks before
// it.
struct MemberList {
    std::vector<std::pair<std::string_view, std::string_view>>& found;  // types and names

    template <class... Told>
    void operator()(const char*, const Told&... told) const {
        if constexpr (sizeof...(Told) >= 3) {
            const auto note = [this](const char* blanks, [[maybe_unused]] const char* type,
                                     [[maybe_unused]] const char* name, const auto&...) {
                if (std::string_view(blanks).size() == 2) found.emplace_back(type, name);
            };
            if constexpr (std::is_invocable_v<decltype(note), const Told&...>) note(told...);
        }
    }
};
void checkMembers(std::string_view type, const std::vector<std::pair<std::string_view, std::string_view>>& members,
                  std::string_view saved, std::string_view unsaved);

}  // namespace saving

template <class T>
void Members::check([[maybe_unused]] const T& value, [[maybe_unused]] std::string_view saved) {
#if defined(__clang__) && !defined(NDEBUG)
    static const bool isChecked = [&] {
        std::vector<std::pair<std::string_view, std::string_view>> members;
        __builtin_dump_struct(&value, saving::MemberList{members});
        std::string_view unsaved;
        if constexpr (requires { T::UNSAVED_MEMBERS; }) unsaved = T::UNSAVED_MEMBERS;
        saving::checkMembers(wire::typeName<T>(), members, saved, unsaved);
        return true;
    }();
    static_cast<void>(isChecked);
#endif
}

class SaveWriter {
public:
    template <class T>
    void put(const T& value) {
        using namespace saving;
        if constexpr (Writes<T>) {
            value.write(*this);
        } else if constexpr (Number<T>) {
            number(static_cast<std::int64_t>(value));
        } else if constexpr (IS_FIELD_INT<T> || std::is_same_v<T, Id64>) {
            if constexpr (IS_FIELD_INT<T>)
                number(value.value());
            else
                number(value.value);
        } else if constexpr (IS_REF<T> || std::derived_from<T, TextID>) {
            number(value.id);
        } else if constexpr (std::floating_point<T>) {
            real(value);
        } else if constexpr (std::is_same_v<T, std::string> || std::is_same_v<T, std::string_view>) {
            text(value);
        } else if constexpr (std::is_array_v<T>) {
            list(std::size(value));
            for (const auto& item : value) put(item);
        } else if constexpr (Range<T>) {
            list(value.size());
            for (const auto& item : value) put(item);
        } else if constexpr (TupleLike<T>) {
            std::apply(
                [&](const auto&... items) {
                    list(sizeof...(items));
                    (put(items), ...);
                },
                value);
        } else if constexpr (IS<T, std::optional> || IS<T, std::unique_ptr>) {
            value ? put(*value) : nothing();
        } else if constexpr (IS<T, std::variant>) {
            list(2);
            number(value.index());
            std::visit([&](const auto& held) { put(held); }, value);
        } else if constexpr (std::is_pointer_v<T> || IS<T, std::shared_ptr>) {
            value ? name(*value) : nothing();
        } else {
            Members::visit(value, [&](std::string_view names, const auto&... members) {
                list(1 + sizeof...(members));
                number(typeOf(value, names));
                (put(members), ...);
            });
        }
    }

    void number(std::int64_t value) {
        value < 0 ? head(saving::NEGATIVE, ~static_cast<std::uint64_t>(value))
                  : head(saving::WHOLE, static_cast<std::uint64_t>(value));
    }
    void real(double value);
    void text(std::string_view text) {
        head(saving::BYTES, text.size());
        _bytes += text;
    }
    void list(std::size_t size) { head(saving::LIST, size); }
    void nothing() { _bytes += static_cast<char>(saving::SIMPLE << 5 | saving::NOTHING); }

    std::string finish() &&;  // all that was put, with the types before it

private:
    struct Type {
        std::string_view members;
        int number = -1;
    };

    template <class T>
    void name(const T& thing) {
        if constexpr (TableRow<std::remove_const_t<T>>)
            number(thing.key);
        else
            number(savedName(thing));
    }
    template <class T>
    int typeOf(const T& value, std::string_view names) {
        const std::size_t type = TypeNumbers<SaveWriter>::of<T>();
        if (type >= _types.size()) _types.resize(type + 1);
        if (_types[type].number < 0) {
            if constexpr (Members::ARE_LISTED<T>) Members::check(value, names);
            _types[type] = {names, static_cast<int>(_used.size())};
            _used.push_back(names);
        }
        return _types[type].number;
    }
    void head(unsigned major, std::uint64_t number);

    std::string _bytes;
    std::vector<Type> _types;
    std::vector<std::string_view> _used;
};

class SaveReader {
public:
    SaveReader(World& world, std::string_view bytes);

    World& world;

    template <class T>
    void get(T& value) {
        using namespace saving;
        if constexpr (Writes<T>) {
            value.read(*this);
        } else if constexpr (Number<T>) {
            const std::int64_t read = number();
            value = static_cast<T>(read);
            if (static_cast<std::int64_t>(value) != read) throw Lost("a number is too large");
        } else if constexpr (IS_FIELD_INT<T>) {
            value = number();
        } else if constexpr (std::is_same_v<T, Id64>) {
            value.value = number();
        } else if constexpr (IS_REF<T> || std::derived_from<T, TextID>) {
            value.id = static_cast<int>(number());
            checkRow(value);
        } else if constexpr (std::floating_point<T>) {
            value = static_cast<T>(real());
        } else if constexpr (std::is_same_v<T, std::string>) {
            value = text();
        } else if constexpr (std::is_array_v<T> || (Range<T> && TupleLike<T>)) {
            getFixed(value);
        } else if constexpr (Keyed<T>) {
            getKeyed(value);
        } else if constexpr (Growing<T>) {
            getList(value);
        } else if constexpr (TupleLike<T>) {
            const std::size_t size = list();
            std::apply([&](auto&... items) { getMembers(size, items...); }, value);
        } else if constexpr (IS<T, std::optional> || IS<T, std::unique_ptr>) {
            getOptional(value);
        } else if constexpr (IS<T, std::variant>) {
            getVariant(value);
        } else if constexpr (IS<T, std::shared_ptr>) {
            if (!isNothing())
                findFor<typename T::element_type>(number(), [&value](auto& found) {
                    value = std::static_pointer_cast<typename T::element_type>(found.shared_from_this());
                });
        } else if constexpr (std::is_pointer_v<T>) {
            value = nullptr;
            if (!isNothing()) findFor<std::remove_pointer_t<T>>(number(), [&value](auto& found) { value = &found; });
        } else {
            getRecord(value);
        }
    }
    // Of a state each member is a part by itself.
    template <class T>
    void getState(T& state) {
        _state = wire::typeName<T>();
        _isState = true;
        get(state);
        _isState = false;
    }
    template <class T>
    T take() {
        T value{};
        get(value);
        return value;
    }

    std::int64_t number();
    double real();
    std::string_view text();
    std::size_t list();
    bool isNothing();  // and then it is behind us
    void skip();

    // For a part that the whole can do without: false when it is lost, and logged.
    template <class Read>
    bool tryTo(Read&& read) {
        const char* const begin = _at;
        const std::size_t sought = _sought.size();
        try {
            read();
            return true;
        } catch (const Lost& loss) {
            lose(loss.what());
        }
        _sought.resize(sought);
        _at = begin;
        skip();
        return false;
    }
    void lose(std::string_view what);

    // The world's own state of that type. It is read now, if its turn has not come yet.
    template <class T>
    T& state() {
        if (const auto waiting = _waiting.extract(wire::typeName<T>())) readState(waiting.key(), waiting.mapped());
        return world.state<T>();
    }
    void readStates();  // all of the world's own
    void findSought();  // what had not been read yet when something pointed to it; from now on all is there

    // For what has to be read in two rounds.
    using Place = const char*;
    Place skipped() {
        const Place begin = _at;
        skip();
        return begin;
    }
    template <class Read>
    void readAt(Place place, Read&& read) {
        const Place before = std::exchange(_at, place);
        read();
        _at = before;
    }

private:
    struct Type {
        std::string_view members;
        const void* known = nullptr;  // the members of the type that it was last read as
        std::vector<int> order;       // for each saved member the one that it is now; empty when they are the same
    };

    template <class T>
    T* find(std::int64_t name) {
        if constexpr (TableRow<std::remove_const_t<T>>)
            return content(world).getConfig<std::remove_const_t<T>>().find(static_cast<int>(name));
        else
            return dynamic_cast<T*>(findSaved(*this, name, static_cast<const T*>(nullptr)));
    }
    template <class T, class Take>
    void findFor(std::int64_t name, Take take) {
        if (T* found = find<T>(name)) return take(*found);
        const auto gone = [name] { return std::string(wire::typeName<T>()) + " " + std::to_string(name) + " is gone"; };
        if (TableRow<std::remove_const_t<T>> || _isAllThere) throw Lost(gone());
        _sought.push_back([this, name, take, gone] {
            T* found = find<T>(name);
            found ? take(*found) : lose(gone());
        });
    }
    template <class Row>
    void checkRow(const Ref<Row>& id) {
        if constexpr (std::is_same_v<Row, ItemRow>)
            if (id.id && !content(world).getConfig<Row>().find(id.id))
                throw Lost("item " + std::to_string(id.id) + " is gone");
    }

    template <class T>
    void getFixed(T& items) {
        std::size_t left = list();
        for (auto& item : items)
            if (left) {
                get(item);
                --left;
            }
        for (; left; --left) skip();
    }
    // Each item is read where it stays, since others may come to point to it.
    template <class T>
    void getList(T& items) {
        items.clear();
        for (std::size_t left = list(); left; --left)
            if (!tryTo([&] { get(items.emplace_back()); })) items.pop_back();
    }
    template <class T>
    void getKeyed(T& items) {
        items.clear();
        for (std::size_t left = list(); left; --left) {
            if constexpr (saving::MapLike<T>) {
                std::optional<typename T::key_type> key;
                const bool isWhole = tryTo([&] {
                    const std::size_t size = list();
                    get(key.emplace());
                    getMembers(size - 1, items[*key]);
                });
                if (!isWhole && key) items.erase(*key);
            } else {
                tryTo([&] { items.insert(take<typename T::key_type>()); });
            }
        }
    }
    template <class T>
    void getOptional(T& value) {
        value.reset();
        if (isNothing()) return;
        const bool isWhole = tryTo([&] {
            if constexpr (saving::IS<T, std::optional>)
                get(value.emplace());
            else
                get(*(value = std::make_unique<typename T::element_type>()));
        });
        if (!isWhole) value.reset();
    }
    template <class... T>
    void getVariant(std::variant<T...>& value) {
        list();
        const std::int64_t index = number();
        std::int64_t at = 0;
        const bool isKnown = ((at++ == index ? (get(value.template emplace<T>()), true) : false) || ...);
        if (!isKnown) throw Lost("it is of a kind that is gone");
    }

    template <class T>
    void getRecord(T& value) {
        const bool isState = std::exchange(_isState, false);
        const std::size_t size = list();
        Members::visit(value, [&](std::string_view names, auto&... members) {
            const Type& type = typeFor(number(), names);
            if (type.order.empty() && !isState) return getMembers(size - 1, members...);
            for (std::size_t saved = 0; saved + 1 < size; ++saved) {
                const int now = type.order.empty() ? static_cast<int>(saved) : type.order.at(saved);
                if (isState) _member = now < 0 ? std::string_view() : saving::split(names)[now];
                int at = 0;
                const bool isKnown =
                    ((at++ == now ? (isState ? tryTo([&] { get(members); }) : (get(members), true), true) : false) ||
                     ...);
                if (!isKnown) skip();
            }
        });
    }
    template <class... T>
    void getMembers(std::size_t size, T&... members) {
        if (size != sizeof...(members)) throw Lost("it has another shape");
        (get(members), ...);
    }
    const Type& typeFor(std::int64_t number, std::string_view names);
    void readState(std::string_view name, const char* at);
    std::pair<unsigned, std::uint64_t> head();

    std::vector<Type> _types;
    const char *_at, *_end;
    bool _isState = false;
    std::string_view _state, _member;                  // that is being read, for the log
    std::map<std::string_view, const char*> _waiting;  // the world's own states
    std::vector<std::function<void()>> _sought, _soughtByStates;
    bool _isAllThere = false;
};

// How one state is saved.
template <class Owner>
struct Keeper {
    std::string_view name;
    void* (*ask)(Owner& owner);
    void (*write)(const void* state, SaveWriter& out);
    void (*read)(void* state, SaveReader& in);
    void (*tidy)(void* state);  // nothing when there is nothing to do
};

// All states that an Owner can have kept, by their names.
template <class Owner>
struct KeptStates {
    static std::map<std::string_view, Keeper<Owner>>& all() {
        static std::map<std::string_view, Keeper<Owner>> keepers;
        return keepers;
    }
    static std::map<std::type_index, const Keeper<Owner>*>& byType() {
        static std::map<std::type_index, const Keeper<Owner>*> keepers;
        return keepers;
    }
    template <class T>
    static bool add() {
        constexpr std::string_view NAME = wire::typeName<T>();
        const auto ask = [](Owner& owner) -> void* { return &owner.template state<T>(); };
        const auto write = [](const void* state, SaveWriter& out) { out.put(*static_cast<const T*>(state)); };
        const auto read = [](void* state, SaveReader& in) { in.getState(*static_cast<T*>(state)); };
        void (*tidy)(void*) = nullptr;
        if constexpr (requires(T & state) { state.tidyAfterLoading(); })
            tidy = [](void* state) { static_cast<T*>(state)->tidyAfterLoading(); };
        const auto [keeper, isNew] = all().emplace(NAME, Keeper<Owner>{NAME, ask, write, read, tidy});
        if (!isNew) throw std::logic_error("two states are saved as " + std::string(NAME));
        byType()[typeid(T)] = &keeper->second;
        return true;
    }

    static void write(const Owner& owner, SaveWriter& out);
    static void read(Owner& owner, SaveReader& in);
    static void tidy(Owner& owner);
};

template <class Owner>
void KeptStates<Owner>::write(const Owner& owner, SaveWriter& out) {
    std::map<const Keeper<Owner>*, const void*> held;
    owner.eachKept([&](const std::type_info& type, const void* state) {
        const auto keeper = byType().find(type);
        if (keeper == byType().end())
            throw std::logic_error(std::string(type.name()) + " is neither KEPT nor made anew");
        held[keeper->second] = state;
    });
    out.list(2 * held.size());
    for (const auto& [keeper, state] : held) {
        out.text(keeper->name);
        keeper->write(state, out);
    }
}

template <class Owner>
void KeptStates<Owner>::read(Owner& owner, SaveReader& in) {
    for (std::size_t left = in.list() / 2; left; --left) {
        const std::string_view name = in.text();
        const auto keeper = all().find(name);
        if (keeper == all().end()) {
            in.lose("the state " + std::string(name) + " is gone");
            in.skip();
            continue;
        }
        void* state = keeper->second.ask(owner);
        in.tryTo([&] { keeper->second.read(state, in); });
    }
}

template <class Owner>
void KeptStates<Owner>::tidy(Owner& owner) {
    owner.eachKept([](const std::type_info& type, void* state) {
        const auto keeper = byType().find(type);
        if (keeper != byType().end() && keeper->second->tidy) keeper->second->tidy(state);
    });
}

// For `tidyAfterLoading`, where ids are plain numbers: drops what the tables no longer know, and logs it.
//     dropUnknown<SoldierRow>(world, _home);                  // a map by id
//     dropUnknown<ItemRow>(world, _items, &pt_item::tid);
template <class Row, class List, class Id = decltype(&List::value_type::first)>
void dropUnknown(World& world, List& list, Id id = &List::value_type::first) {
    const auto& rows = content(world).getConfig<Row>();
    std::erase_if(list, [&](const auto& entry) {
        const int named = std::invoke(id, entry);
        if (rows.find(named)) return false;
        world.log("lost from the saved world: " + std::string(Row::TABLE) + " has no " + std::to_string(named));
        return true;
    });
}

#define KEPT(OWNER, STATE) [[maybe_unused]] static const bool IS_##STATE##_KEPT = KeptStates<OWNER>::add<STATE>();

#define KEPT_KIND(KIND)                                        \
    void KIND::save(SaveWriter& out) const { out.put(*this); } \
    void KIND::load(SaveReader& in) { in.get(*this); }

}  // namespace corvanth

#include "server/Errands.h"
