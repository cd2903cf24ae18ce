/*
 * Checks that the connection without graphics makes the tracked gestures by itself. Each test
 * hands over a callback, lets time pass with managers.Frame and counts the calls. Gestures on
 * containers are the exception, as they wait for an explicit report.
 */
#include "game/headless/ConnectionToGfxDummy.h"
#include "support/core/CoreManagers.h"

#include <gtest/gtest.h>

using namespace kt7;

namespace {

class HeadlessGestures : public testing::Test {
protected:
    // The managers don't own the connection. They are declared after it and so destroyed before
    // it, which keeps the registration valid.
    HeadlessGestures() { managers.injection.RegisterUnowned<IConnectionToGfx>(connection); }

    Action<> Count() {
        return Fn([this] { ++calls; });
    }

    ConnectionToGfxDummy connection;
    IConnectionToGfxIInteractions& gestures = connection.Interactions();
    tests::CoreManagers managers;
    int calls = 0;
};

TEST_F(HeadlessGestures, AreMadeAfterAWhile) {
    // The frames add up to 1.9, 2.1 and 5.1 seconds: one gesture comes at about two seconds, the
    // other by 5.1, and neither comes again.
    gestures.StartTrackingMoveDecoration3D(Count());
    gestures.StartTrackingMoveInHabitat(Count());
    managers.Frame(1.9);
    EXPECT_EQ(calls, 0);
    managers.Frame(0.2);
    EXPECT_EQ(calls, 1);
    managers.Frame(3);
    EXPECT_EQ(calls, 2);
    managers.Frame(10);
    EXPECT_EQ(calls, 2);
}

TEST_F(HeadlessGestures, AreNotToldOnceStopped) {
    gestures.StartTrackingRotateDecoration(Count());
    managers.Frame(1);
    gestures.StopTrackingRotateDecoration();
    managers.Frame(2);
    EXPECT_EQ(calls, 0);
}

TEST_F(HeadlessGestures, GoToTheLatestCallback) {
    int first = 0;
    gestures.StartTrackingRotateInHabitat(Fn([&] { ++first; }));
    managers.Frame(1);
    // Replaces the first callback, which must then never be called, and must not lead to a second
    // gesture.
    gestures.StartTrackingRotateInHabitat(Count());
    managers.Frame(4.1);
    EXPECT_EQ(calls, 1);
    managers.Frame(5);
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(first, 0);
}

TEST_F(HeadlessGestures, CanBeAskedForAnewByTheirOwnCallback) {
    // The new request is made while the old one is being reported, so the old one must be cleared
    // before its callback runs, or the new one would be lost.
    gestures.StartTrackingPaintScatteredItems(Fn([this] { gestures.StartTrackingPaintScatteredItems(Count()); }));
    managers.Frame(5.1);
    EXPECT_EQ(calls, 0);
    managers.Frame(5.1);
    EXPECT_EQ(calls, 1);
}

TEST_F(HeadlessGestures, OfContainersAreToldWhenTheyAreMade) {
    gestures.StartTrackingZoomAquariumInAllDirections(Count());
    managers.Frame(10);
    EXPECT_EQ(calls, 0);
    connection.Interactions().HackReportingZoom();
    // The first report ends the tracking, so the second reaches nobody.
    connection.Interactions().HackReportingZoom();
    EXPECT_EQ(calls, 1);
}

} // namespace
