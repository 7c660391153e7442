/*
 * Checks how EventDispatcher delivers events to member functions of listeners, above all when the
 * set of listeners changes in the middle of a dispatch. Each Ear writes its sign to the shared
 * text heard, so one string shows who was called and in which order. The fixture empties that text
 * before each test and points its three ears at the same dispatcher.
 */
#include "core/base/EventDispatcher.h"

#include <gtest/gtest.h>

#include <memory>
#include <optional>
#include <stdexcept>
#include <string>

#include "platform/ProtectedCall.h"

using namespace corvanth;

namespace {

struct Paid {
    int coins;
};
constexpr EventName<> CLOSED{"CLOSED"};
constexpr EventName<Paid> PAID{"PAID"};

// Outside the fixture, because an Ear writes to it without knowing the test.
std::string heard;

struct Ear : EventListener {
    explicit Ear(char sign) : name(sign) {}
    void onClosed() { heard += name; }
    void onPaid(const Paid& paid) { heard += name + std::to_string(paid.coins); }
    void onFail() { throw std::runtime_error("deaf"); }
    // Runs inside a dispatch of CLOSED and changes the very list that is being worked through:
    // others leave it and this ear joins a second time with another method.
    void onRemoveOthers() {
        for (Ear* ear : others) from->removeEventListener(CLOSED, &Ear::onClosed, ear);
        from->addEventListener(CLOSED, &Ear::onClosed, this);
    }
    // Destroys another listener while the dispatch that would reach it is still going on.
    void onDestroy() {
        heard += '!';
        victim->reset();
    }
    // The brackets show that the inner event is delivered completely before the outer one goes on.
    void onNest() {
        heard += '(';
        from->dispatchEvent(PAID, {1});
        heard += ')';
    }

    char name;
    EventDispatcher* from = nullptr;
    std::vector<Ear*> others;
    std::optional<Ear>* victim = nullptr;
};

struct EventDispatcherTest : testing::Test {
    EventDispatcher events;
    Ear a{'a'}, b{'b'}, c{'c'};
    EventDispatcherTest() {
        heard.clear();
        a.from = b.from = c.from = &events;
    }
};

TEST_F(EventDispatcherTest, EachObjectIsAListenerOfItsOwnAndCountsOnce) {
    events.addEventListener(CLOSED, &Ear::onClosed, &a);
    events.addEventListener(CLOSED, &Ear::onClosed, &a);
    events.addEventListener(CLOSED, &Ear::onClosed, &b);
    events.addEventListener(PAID, &Ear::onPaid, &b);
    events.addEventListener(PAID, &Ear::onClosed, &a);  // whoever does not care for the data leaves it out
    events.dispatchEvent(CLOSED);
    events.dispatchEvent(PAID, {5});
    // CLOSED gives "ab", as the second subscription of a is not counted, and PAID gives "b5" and
    // then "a".
    EXPECT_EQ(heard, "abb5a");

    events.removeEventListener(CLOSED, &Ear::onClosed, &a);
    // Removing what is no longer there does nothing.
    events.removeEventListener(CLOSED, &Ear::onClosed, &a);
    EXPECT_FALSE(events.hasEventListener(CLOSED, &Ear::onClosed, &a));
    EXPECT_TRUE(events.hasEventListener(CLOSED, &Ear::onClosed, &b));
    EXPECT_TRUE(events.hasEventListener(PAID, &Ear::onClosed, &a));
}

TEST_F(EventDispatcherTest, SubscriptionsEndWithTheirOwnerAndSurviveTheDispatcher) {
    {
        Ear shortLived('s');
        events.addEventListener(CLOSED, &Ear::onClosed, &shortLived);
        auto record = std::make_unique<EventDispatcher>();
        record->addEventListener(CLOSED, &Ear::onClosed, &shortLived);
        // Both orders of destruction are tried: this dispatcher goes before its listener, while
        // events outlives it. Neither side may touch the other afterwards.
        record.reset();
    }
    events.dispatchEvent(CLOSED);
    EXPECT_EQ(heard, "");
}

TEST_F(EventDispatcherTest, RemovedDuringADispatchIsNotCalledAndAddedWaits) {
    a.others = {&b, &c};
    events.addEventListener(CLOSED, &Ear::onRemoveOthers, &a);
    events.addEventListener(CLOSED, &Ear::onClosed, &b);
    events.addEventListener(CLOSED, &Ear::onClosed, &c);
    events.dispatchEvent(CLOSED);
    // a removes b and c before their turn, and its own new subscription does not take part in the
    // dispatch that is running.
    EXPECT_EQ(heard, "");
    events.dispatchEvent(CLOSED);
    // The second dispatch runs onRemoveOthers again, whose repeated subscription counts once, and
    // then the waiting onClosed.
    EXPECT_EQ(heard, "a");
}

TEST_F(EventDispatcherTest, AListenerMayDestroyAnotherFireFurtherEventsAndFail) {
    int errors = 0;
    // The handler is shared by the whole process, so the former one is put back before the checks.
    auto former = nx::setErrorHandler([&](std::exception_ptr) { ++errors; });
    std::optional<Ear> victim('v');
    a.victim = &victim;
    events.addEventListener(CLOSED, &Ear::onDestroy, &a);
    events.addEventListener(CLOSED, &Ear::onClosed, &*victim);
    events.addEventListener(CLOSED, &Ear::onFail, &b);
    events.addEventListener(CLOSED, &Ear::onNest, &b);
    events.addEventListener(CLOSED, &Ear::onClosed, &c);
    events.addEventListener(PAID, &Ear::onPaid, &c);
    events.dispatchEvent(CLOSED);
    nx::setErrorHandler(former);
    // a destroys v, which is never heard; b's first method throws and is only reported; its second
    // wraps c1 in brackets; c comes last. The failure stops nobody after it.
    EXPECT_EQ(heard, "!(c1)c");
    EXPECT_EQ(errors, 1);
}

}  // namespace
