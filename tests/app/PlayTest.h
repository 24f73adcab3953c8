#pragma once
#include "data/progress/AppModel.h"
#include "data/state/UserDataContainer.h"
#include "engine/rules/AutoPlayer.h"
#include "match3/session/GameController.h"
#include "platform/core/Files.h"
#include "platform/interface/Touch.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Template.h"
#include "tests/driver/Driver.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace Tallow {

/// A test that plays the whole game. A warning or error that it didn't expect fails it.
struct PlayTest : testing::Test, Driver {
    void TearDown() override {
        Quit();
        for (const std::string& complaint : Complaints.Take()) ADD_FAILURE() << complaint;
    }
};

} // namespace Tallow
