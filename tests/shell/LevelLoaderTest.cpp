#include "game/shell/levels/LevelLoader.h"

#include <gtest/gtest.h>

#include <atomic>

#include "framework/ui/Widget.h"
#include "platform/system/Threads.h"
#include "platform/system/Time.h"

namespace {

std::atomic<int> boardsAlive{0}, deletedElsewhere{0};

struct TestBoard : Lumo::Widget {
    explicit TestBoard(const std::string& name) : name(name) { ++boardsAlive; }
    ~TestBoard() override {
        --boardsAlive;
        if (!platform::IsMainThread()) ++deletedElsewhere;
    }
    std::string name;
};

std::string NameOf(const Board& board) { return board ? static_cast<TestBoard&>(*board).name : ""; }

class LoaderThreadTest : public testing::Test {
protected:
    ~LoaderThreadTest() override {
        loader.reset();
        EXPECT_EQ(boardsAlive, 0);
        EXPECT_EQ(deletedElsewhere, 0);
        EXPECT_LE(mostBuilders, 1);
    }
    Board Build(const std::string& name) {
        mostBuilders = std::max(mostBuilders.load(), ++builders);
        while (name == "Slow" && !mayFinish) platform::Sleep(1);
        ++built;
        --builders;
        return name == "Broken" ? nullptr : std::make_unique<TestBoard>(name);
    }
    void Wait() const {
        while (!loader->IsDone()) platform::Sleep(1);
    }
    void WaitForBuilder() const {
        while (builders == 0) platform::Sleep(1);
    }

    std::atomic<int> builders{0}, mostBuilders{0}, built{0};
    std::atomic<bool> mayFinish{false};
    std::unique_ptr<LevelLoader> loader =
        std::make_unique<LevelLoader>([this](const std::string& name) { return Build(name); });
};

}

TEST_F(LoaderThreadTest, BuildsWhatIsAskedFor) {
    EXPECT_TRUE(loader->IsDone());
    EXPECT_TRUE(loader->Start("Quay", true, 0.1f));
    Wait();
    EXPECT_EQ(loader->GetName(), "Quay");
    EXPECT_TRUE(loader->GetReplay());
    EXPECT_EQ(NameOf(loader->TakeBoard()), "Quay");
    EXPECT_EQ(loader->TakeBoard(), nullptr);
    loader->Reset();
    EXPECT_EQ(loader->GetName(), "");
}

TEST_F(LoaderThreadTest, AWaitingRequestIsReplacedAndABuildingOneIsNot) {
    EXPECT_TRUE(loader->Start("Harbour", false, 600));
    EXPECT_TRUE(loader->Start("Slow", false, 0));
    WaitForBuilder();
    EXPECT_FALSE(loader->Start("Quay", false, 0));
    mayFinish = true;
    Wait();
    EXPECT_EQ(NameOf(loader->TakeBoard()), "Slow");
    EXPECT_EQ(built, 1);
}

TEST_F(LoaderThreadTest, WhatThePlayerWantsComesFirst) {
    loader->Start("Slow", false, 0);
    WaitForBuilder();
    const unsigned harbour = loader->Request("Harbour", false, 600);
    EXPECT_TRUE(loader->IsCurrent(harbour));
    EXPECT_FALSE(loader->IsDone(harbour));
    EXPECT_EQ(loader->Request("Harbour", true, 0), harbour);  // the same board once more
    EXPECT_TRUE(loader->GetReplay());
    const unsigned quay = loader->Request("Quay", false, 600);
    EXPECT_TRUE(loader->IsDone(harbour));
    mayFinish = true;
    loader->Hurry();
    Wait();
    EXPECT_TRUE(loader->IsCurrent(quay));
    EXPECT_EQ(NameOf(loader->TakeBoard()), "Quay");
}

TEST_F(LoaderThreadTest, AFailedBoardIsTriedAgain) {
    const unsigned first = loader->Request("Broken", false, 0);
    Wait();
    EXPECT_TRUE(loader->IsCurrent(first));
    EXPECT_EQ(loader->TakeBoard(), nullptr);
    EXPECT_NE(loader->Request("Broken", false, 0), first);
    Wait();
    EXPECT_EQ(built, 2);
}

TEST_F(LoaderThreadTest, BuildsOnThisThreadInItsTurn) {
    loader->Start("Slow", false, 0);
    WaitForBuilder();
    platform::StartThread("finish", [this] {
        platform::Sleep(30);
        mayFinish = true;
    });
    EXPECT_EQ(NameOf(loader->BuildNow("Quay")), "Quay");
    EXPECT_EQ(loader->GetName(), "");

    loader->Start("Harbour", false, 600);
    EXPECT_EQ(NameOf(loader->BuildNow("Harbour")), "Harbour");
    EXPECT_EQ(built, 3);
}

TEST_F(LoaderThreadTest, CancelLeavesNothingBehind) {
    for (int round = 0; round < 50; ++round) {
        loader->Start(round % 2 ? "Quay" : "Broken", false, round % 3 ? 0 : 600);
        if (round % 5 == 0) loader->Reset();
        if (round % 7 == 0) platform::Sleep(1);
        loader->Cancel();
        ASSERT_EQ(boardsAlive, 0);
        ASSERT_EQ(builders, 0);
    }
}

TEST_F(LoaderThreadTest, WorksWithoutThreads) {
    platform::RefuseThreads(true);
    loader->Start("Quay", false, 600);
    platform::RefuseThreads(false);
    EXPECT_EQ(NameOf(loader->TakeBoard()), "Quay");
}
